/*
 * Downloads the archives that the server lists and shows the progress. StartScene deals the list
 * out to three workers and starts a task for each. EventUpdate then adds up their progress, lets
 * Advance update the display, and ends the screen through Pop or GiveUp. GiveUp sets
 * openErrorDialog, after which EventUpdate does nothing more.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;

/// <summary>Brings every archive of the server into the cache, three at a time, and returns when all are there or nothing moves.</summary>
public sealed class S109_1_Load : VeskSceneBase
{
    public const long LeastFreeBytes = 100 * 1024 * 1024;

    private const int LoadNum = 3;
    private const float waitSecMax = 120;
    private const float TipSeconds = 10;
    private const int Android = 2;
    private const int SchoolGate = 3;

    private ViewS109_1_Load view = null!;
    private AssetBundleDownloadInstance[] loadInc = [];
    private FrameTask[] downloads = [];
    private int downloadNow;
    /// <summary>
    /// The number of finished archives at which unused assets are next released: first 5, then 20
    /// beyond the count reached.
    /// </summary>
    private int downloadGC = 5;

    /// <summary>Seconds since the last archive came.</summary>
    private float waitSec;

    private double nextLookAtDisk;
    private bool openErrorDialog;

    public ResponseAssetBundleList response { get; private set; } = null!;

    private int Total => response.asset_bundles.Count;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("quest home result");
        // The parameter hides the property of the same name, hence "this". A reply of another type
        // would throw at the cast.
        this.response = (ResponseAssetBundleList)response;
        response.Dump();
        APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI()
    {
        var api = Calls.API_AssetBundle;
        api.Request.device_type = Android;
        Send(api, CbRequestSuccess);
    }

    protected override void LoadEntry()
    {
        LoadUI(ViewS109_1_Load.Template, main: true);
        LoadBG(SchoolGate);
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        view = new ViewS109_1_Load(uiObjTable[ViewS109_1_Load.Template]);
        view.SetLoadInit(ViewS109_1_Load.LOADTYPE.Long);
        view.SetPersent(0, Total);
        StartTask(ShowTips());
    }

    protected override void StartScene()
    {
        // Deals the archives out in turn: of seven, the workers get positions 0, 3, 6, then 1, 4,
        // then 2, 5. With fewer than three archives, some worker has an empty list.
        loadInc = [.. Enumerable.Range(0, LoadNum).Select(worker =>
            new AssetBundleDownloadInstance([.. response.asset_bundles.Where((_, position) => position % LoadNum == worker)]))];
        // The tasks are kept so that GiveUp can stop them.
        downloads = Array.ConvertAll(loadInc, worker => StartTask(worker.Download()));
    }

    protected override void EventUpdate()
    {
        // Without this, a lasting failure would open another dialog on every update.
        if (openErrorDialog) return;
        var (done, hasFailed) = (0, false);
        foreach (var worker in loadInc) (done, hasFailed) = (done + worker.m_loadIndex, hasFailed || worker.m_error);
        if (hasFailed) Log.Info("exit : True");
        if (done != downloadNow) Advance(done);
        waitSec += Time.Delta;

        // The end is tested before any failure, and an empty list pops at once, since 0 equals 0.
        // Waiting more than 120 seconds without a new archive also pops, without a message. The
        // disk comes before the general failure, so that a full one gets its own text.
        if (waitSec > waitSecMax || done == Total) Pop();
        else if (IsDiskFull(mustLook: hasFailed)) GiveUp("容量エラー", "ストレージの容量が足りなくなりました。\nタイトルにもどります。");
        else if (hasFailed) GiveUp(IApiErrorScreen.Title, "エラーが発生しました。\nタイトルにもどります。");
    }

    private IEnumerator ShowTips()
    {
        var tips = VeskStringDefine.GetDownloadTips();
        // The loop has no exit of its own and lasts as long as its task.
        while (true)
        {
            view.SetTipsText(tips[Chance.Below(0, tips.Length)]);
            yield return Wait.Seconds(TipSeconds);
        }
    }

    private void Advance(int done)
    {
        (downloadNow, waitSec) = (done, 0);
        view.SetPersent(done, Total);
        // The count can jump past the mark: reaching 6 releases assets and sets the next mark to
        // 26.
        if (done < downloadGC) return;
        downloadGC = done + 20;
        Host.Current.ReleaseUnusedAssets();
    }

    /// <summary>The system is asked once a second, and after a failure, which may be one of writing.</summary>
    private bool IsDiskFull(bool mustLook)
    {
        if (!mustLook && Time.SinceStart < nextLookAtDisk) return false;
        nextLookAtDisk = Time.SinceStart + 1;
        return Host.Current.Archives.FreeSpace < LeastFreeBytes;
    }

    private void GiveUp(string title, string text)
    {
        openErrorDialog = true;
        // All workers are stopped before the dialog opens, so none goes on downloading behind it.
        foreach (var download in downloads) download.Stop();
        DialogManager.Instance.OpenText(title, text, CbNextTitle);
    }
}
