using ScenarioWriter.Brelk.Components;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A template that home brings in and out by itself, with a balloon that is hidden until somebody speaks.</summary>
public abstract class ViewWithBalloon : TagManager
{
    private readonly SpriteStudioEnginePlayerManager? animManage;

    protected ViewWithBalloon(GameObject root) : base(root, force: true)
    {
        animManage = root.GetComponentBelow<SpriteStudioEnginePlayerManager>(includeInactive: true);
        HideBalloon();
    }

    public Text? SpeakerName => GetComponent<Text>("Text", "SpeakerName");

    public ScenarioWriterText? Speech => GetComponent<ScenarioWriterText>("Scenario", "ScenarioText");

    public void HideBalloon() => SpeakerName?.GameObject.Parent?.SetActive(false);

    /// <param name="onEnd">At once, if the template is missing.</param>
    public void AnimIn(SpriteStudioEnginePlayerManager.CbEventAnimEnd? onEnd = null)
    {
        if (animManage == null)
        {
            onEnd?.Invoke();
            return;
        }

        animManage.PlayAnimation("in", loop: false, onEnd);
        SetActive(true);
    }

    public void AnimOut() => animManage?.PlayAnimation("out", loop: false, () => SetActive(false));
}
