/// <summary>A friend's chats, to be had again.</summary>
public sealed class S116_5_CollectionEventMessenger() : ReplayListScene("\nメッセンジャーが１つもありません\n")
{
    /// <summary>
    /// Only the flags are needed, so the base completes without asking for the stories.
    /// </summary>
    protected override bool NeedsStories => false;

    protected override IEnumerable<(string ID, string Title)> Entries =>
        flagModel.GetOpenMessangerList(Friend).Select(flag => (flag.master_flag.asset_id, flag.master_flag.name));

    protected override void LoadFinish()
    {
        // The base makes the view, so it must run before the title can be changed.
        base.LoadFinish();
        view.SetMessangerText();
    }

    protected override void Replay(string id)
    {
        // The messenger finds its chat through the status, so the ID is stored before the push.
        Status._m_messangerAssetID = id;
        Push(VeskSceneDefine.eSCENE.S701_1_Messenger_);
    }
}
