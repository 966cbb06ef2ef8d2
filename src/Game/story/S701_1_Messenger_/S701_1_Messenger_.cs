/// <summary>The chat's screen. It only waits for the chat among its objects to load, and tells the player if that fails.</summary>
[AlsoOpenedAs(@"chat_\d+")]
public sealed class S701_1_Messenger_ : VeskSceneBase
{
    public const string SampleChat = "chat_005";

    /// <summary>Switched off until the screen loads, since it starts by itself.</summary>
    public GameObject chat = null!;

    public static S701_1_Messenger_? Instance { get; private set; }

    public bool LoadComplete { get; set; }

    public bool LoadError { get; set; }

    protected override IEnumerator PrepareAlone(string name)
    {
        StatusManager.Instance.SceneData.Collection._m_messangerAssetID = name.StartsWith("chat_") ? name : SampleChat;
        yield break;
    }

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled() => Instance = null;

    // Chats call the player by a nickname that the day's turn takes from the cache.
    protected override void RequestNetworkAPI()
    {
        if (Cache.TryGetPlayerPack() != null) APIRequestComplete = true;
        else Send(Calls.API_MemberList, _ => APIRequestComplete = true);
    }

    protected override void LoadEntry()
    {
        ViewMistActive = SideMenuManager.Instance.Active = false;
        chat.SetActive(true);
    }

    protected override bool LoadWait() => LoadComplete;

    protected override void InitFinish()
    {
        if (LoadError) OnAssetBundleDownloadError(CbPop);
    }

    // So it takes its phone back from the layer while there is still something to hold it.
    protected override void Term() => chat.SetActive(false);
}
