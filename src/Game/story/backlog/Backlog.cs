using MaboLib;
using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

namespace CutSceneMaker;

/// <summary>The log: every line and every answer of this reading, to read back and to hear again.</summary>
public sealed class Backlog : UIListView
{
    /// <summary>Its id is the entry's index.</summary>
    public const string VoiceButton = "BacklogVoice";

    public static bool openBackLog { get; private set; }

    /// <summary>The oldest first.</summary>
    public List<BackLogParam> backLogParams { get; set; } = [];

    /// <summary>The window; without one the log cannot open.</summary>
    public TagManager? tagManager { get; set; }

    /// <param name="content">With markup.</param>
    public void AddBacklog(string speaker, string content, int charaID, NodePuppetVoice? node) =>
        backLogParams.Add(new BackLogParam(speaker, content, node, charaID));

    /// <summary>Opens at the newest entry, and ends auto play and fast-forward.</summary>
    public void OpenBacklog()
    {
        if (tagManager == null) return;
        tagManager.SetList("List", "BackLogList", backLogParams.Count, FuncListItemEvent, CreatePotision.Bottom);
        tagManager.SetActive("Text", "Txt_Empty", backLogParams is []);
        tagManager.PlayAnim("in", next: "default");
        ScenarioUtil.FindScenePlayer()?.ManualModeSetting();
        openBackLog = true;
    }

    public void CloseBacklog() => openBackLog = false;

    public void ClearBacklog() => listContainer?.DeleteAllChild();

    /// <summary>Unless the player has switched that character's voice off.</summary>
    public void PlayVoice(int index)
    {
        var entry = backLogParams[index];
        if (LocalDataUtilty.CheckPlayVoice(entry.charaID)) SoundManager.Instance.playVoice(entry.node?.clip, volume: 1);
    }

    private void FuncListItemEvent(ItemEvent eventType, int index, GameObject item)
    {
        if (eventType != ItemEvent.Create) return;
        var (row, entry) = (new TagManager(item), backLogParams[index]);
        row.SetPlainText("Text", "SpeakerName", entry.speaker);
        row.SetText("Text", "Message", entry.content);
        row.SetButtonID(VoiceButton, index);
        row.SetButtonActive(VoiceButton, entry.node?.clip != null);
    }

    /// <param name="charaID">Whose voice option decides; 0 for an answer.</param>
    public readonly record struct BackLogParam(string speaker, string content, NodePuppetVoice? node, int charaID);
}
