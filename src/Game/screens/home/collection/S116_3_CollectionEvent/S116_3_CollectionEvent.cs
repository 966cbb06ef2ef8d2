/// <summary>A friend's stories, to be read again.</summary>
public sealed class S116_3_CollectionEvent() : ReplayListScene("\n会話イベントが１つもありません\n")
{
    /// <summary>
    /// The goal in the status may still be the chats from an earlier visit, and the inherited rule
    /// would then skip the stories.
    /// </summary>
    protected override bool NeedsStories => true;

    protected override IEnumerable<(string ID, string Title)> Entries =>
        stories.GetViewList(Friend).Select(story => (story.asset_id, story.name));

    protected override void LoadEntry()
    {
        base.LoadEntry();
        SceneBGM = "003_home";      // a story leaves its music playing
    }

    protected override void Replay(string id)
    {
        // The story screen takes no argument from here: the ID and the collection mode go into the
        // quest status before the push.
        var quest = StatusManager.Instance.SceneData.Quest;
        (quest._m_scenarioID, quest._m_collectionMode) = (id, true);
        Push(VeskSceneDefine.eSCENE.S203_1_Adventure);
    }
}
