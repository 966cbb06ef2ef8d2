namespace CutSceneMaker;

/// <summary>Shows the chapter's title card, or a small effect beside a speaker.</summary>
public sealed partial class NodePrefabCreate : NodeBase
{
    public const string LOAD_PATH = "TalkEffect/";

    public PrefabMode prefabMode = PrefabMode.None;
    public string prefabPath = "";

    /// <summary>Seconds that an effect lives, or that the card stays in auto play.</summary>
    public float destroyTime = 5;

    public enum PrefabMode { None = -1, Title, TalkEffect }

    public override string addMessage => AddLabel("プレハブ作成");

    public override bool CheckNode() => prefabMode != PrefabMode.TalkEffect || prefabPath != "";

    public override string DebugText() => "";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        if (prefabMode == PrefabMode.Title) yield return PlayTitle();
        else SkipMySelf();
    }

    public override void SkipMySelf()
    {
        if (prefabMode == PrefabMode.TalkEffect) MyProcess();
    }

    public override void EndProcess() => CloseTitle();
}
