using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A page of the class album: somebody's picture, the facts about them, and a few words.</summary>
public sealed class ViewS107_TutorialProfile(GameObject root) : TagManager(root, force: true)
{
    public const string Template = "107_TutorialProfile";
    public const string TAG_TXT_INFO = "Info";

    public void SetParam(ParamInfo info, Sprite? image)
    {
        info.ShowOn(this);
        SetText("Text", TAG_TXT_INFO, info.text);
        SetImage("IMAGE", "CHARA", image);
    }

    public void AnimIn(SpriteStudioEnginePlayerManager.CbEventAnimEnd? onEnd = null) => SlideIn(onEnd);

    public void AnimOut() => SlideOut();

    /// <summary>What the page says.</summary>
    public sealed record ParamInfo : ProfileTexts
    {
        public ParamInfo(MasterData.Characters person) : base(person) => text = person.description;

        public string text { get; }
    }
}
