using VeskNetwork.Api;
using static VeskSceneDefine;

// Dialogs, and what a screen does about answers and failures unless it knows better. A handler may come long after its screen has
// gone, so none of them touches the screen itself: the change of scene releases whichever one is present.
public abstract partial class VeskSceneBase
{
    /// <summary>The id of the dialog that the screen opened last.</summary>
    public string dialogName { get; private set; } = "";

    /// <summary>
    /// Whether the screen cannot go on after a failed call, so that the error dialog leads to the title whatever the code.
    /// That holds until its first calls are answered: it would stay blank for ever.
    /// </summary>
    protected virtual bool IsLostOnError => !APIRequestComplete;

    public void OpenDialog(string id)
    {
        DialogManager.Instance.Open(id);
        OpenDialogType(id);
    }

    public void OpenDialogType(string id) => dialogName = id;

    public void CloseDialog() => DialogManager.Instance.Close();

    public virtual void OnButtonPress() { }

    /// <summary>For a screen to redraw itself after its data has changed.</summary>
    public virtual void OnRefresh() { }

    public virtual void CbRequestSuccess(ResponseBase response) { }

    public virtual void CbRequestConnectionError() { }

    public virtual void CbRequestFatalError(ApiException error) => ShowRefusal(error, IsLostOnError ? CbNextTitle : null);

    public virtual void CbRequestGameErrors() => UIConnectionManager.Instance.Close();

    public virtual void OnApiErrorEvent() => Flee(eSCENE.S100_Home);

    public virtual void OnConnectionErrror() => ShowError(IApiErrorScreen.TimedOut, CbNextTitle);

    public virtual void OnNotReachableError() => ShowError(IApiErrorScreen.NotReachable, CbNextTitle);

    /// <param name="callback">What the button does; without one it leads to the title.</param>
    public virtual void OnAssetBundleDownloadError(DialogManager.CbFuncBtEvent? callback = null) =>
        DialogManager.Instance.OpenText(IApiErrorScreen.Title, "データのダウンロードに失敗しました。", callback ?? (() =>
        {
            SetSceneTitle();
            return true;
        }));

    public virtual void OnMaintenanceError() => Flee(eSCENE.MAINTENANCE);

    public bool CbNextTitle()
    {
        SceneOffhandClearSet(eSCENE.TITLE);
        return true;
    }

    /// <summary>Leads into the quest that the player has begun and not ended.</summary>
    protected void CbGameErrorQuestProgress()
    {
        Log.Info("quest progress change scene to stageSelect");
        StageSelect.Manager.Return();
        SceneStackClear();
        SceneOffhandPush(eSCENE.S201_1_StageSelect_);
        UIConnectionManager.Instance.Close();
    }

    /// <summary>Leaves an address to the system's browser, and tells the player if that does not open.</summary>
    protected static void OpenInBrowser(string address)
    {
        if (Host.Current.Options.Device.OpenAddress(address)) return;
        DialogManager.Instance.OpenText("ブラウザー", "ブラウザーを開けませんでした。\n既定のブラウザーの設定を確かめてください。", null);
    }

    /// <summary>Tells the player what the server said; without an error, that something went wrong.</summary>
    /// <param name="onButton">What follows, unless the error is one that leads to the title.</param>
    protected void ShowRefusal(ApiException? error, DialogManager.CbFuncBtEvent? onButton)
    {
        var entry = VeskErrorCode.SearchCode(error?.game_errorcode);
        var isUnexplained = !VeskErrorCode.TABLE.Contains(entry);
        if (isUnexplained && Host.Current.Archives.FreeSpace < ArchiveCache.RoomForSaves)
            ShowError("ストレージの容量が足りなくなりました。\n空きをつくって、もう一度お試しください。", onButton, "容量エラー");
        else ShowError(entry._m_text, entry._m_title ? CbNextTitle : onButton);
    }

    /// <summary>The server refuses what cannot be done beside a quest.</summary>
    private void OfferRunningQuest()
    {
        UIConnectionManager.Instance.Close();
        DialogManager.Instance.OpenText("クエスト", "中断中のクエストがあります", "Cancel", IsLostOnError ? CbNextTitle : null, "OK", () =>
        {
            CbGameErrorQuestProgress();
            return true;
        });
    }

    private static void ShowError(string text, DialogManager.CbFuncBtEvent? onButton, string title = IApiErrorScreen.Title)
    {
        DialogManager.Instance.OpenText(title, text, onButton);
        UIConnectionManager.Instance.Close();
    }

    /// <summary>A question of the screen that is left goes with it.</summary>
    private static void Flee(eSCENE scene)
    {
        SceneOffhandClearSet(scene);
        DialogManager.Instance.Close();
        UIConnectionManager.Instance.Close();
    }
}
