using static ImageEffectFade;

namespace CutSceneMaker;

/// <summary>Fades a colour over the stage, or over the balloon too.</summary>
public sealed class NodeFade : NodeBase
{
    public FadeType fadetype;
    public Color fadeColor = Color.White;
    public float fadetime;
    public float fromvalue;
    public float tovalue;

    /// <summary>Whatever it says, a story fades the cover over the figures.</summary>
    public FadeTarget target = FadeTarget.Model;

    /// <summary>The story's own cover, which lies over the balloon. Fading it out empties the balloon.</summary>
    public bool messageOn;

    public Texture? ruleTexture;

    public override string addMessage => AddLabel("フェード");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        MyProcess(fadetime);
        while (!messageOn && Effects.Fade.IsFade) yield return null;
    }

    public override void SkipMySelf() => MyProcess(seconds: 0);

    private void MyProcess(float seconds)
    {
        if (!messageOn)
        {
            Effects.Fade.PlayFade(fromvalue, tovalue, seconds, FadeTarget.Model, fadetype, fadeColor, ruleTexture);
            return;
        }

        // A cover also reports an end as it starts, which is neither this node's nor the last one's.
        Player.Fade.CbComp = null;
        PlayFade(fromvalue, tovalue, seconds, Player.Fade, fadetype, fadeColor);
        if (Player.Fade.isFade) Player.Fade.CbComp = FadeEnd;
        else FadeEnd();
    }

    /// <summary>
    /// A fast-forward leaves the balloon to the next line. A white box that came and went with each place would flash more than three
    /// times a second, which can bring on a seizure.
    /// </summary>
    private void FadeEnd()
    {
        if (fadetype != FadeType.FadeOut_Default_ || Player.type == PlayType.Skip) return;
        Log.Info("TextClear");
        Baloon.view.Clear();
    }
}

/// <summary>Freezes the picture and wipes it away. The sub nodes behind it change the stage beneath.</summary>
public sealed class NodeTransition : NodeBase
{
    private const float SkippedSeconds = 0.01f;

    public float transTime;

    /// <summary>Its darkest pixels go first. Without one nothing happens.</summary>
    public Texture? ruleTexture;

    // For those who write stories.
    public bool moveTrans;
    public Vector2 position;

    public override float GetTime => transTime;

    public override bool WaitStop => true;

    public override string addMessage => AddLabel("トランジション");

    public override string DebugText() => ruleTexture == null ? "ルール画像が設定されていません。" : "";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        var manager = Begin(transTime);
        while (manager is { TransSetupWait: true }) yield return null;
        if (waitStop) yield return Wait.Seconds(transTime);
    }

    public override void SkipMySelf() => Begin(SkippedSeconds);

    private ScenarioTransManager? Begin(float seconds)
    {
        if (ruleTexture == null || ScenarioUtil.FindTransManager() is not { } manager) return null;
        manager.SetTransTime(seconds);
        manager.TransIn(ruleTexture);
        return manager;
    }
}

/// <summary>Fades a grainy frame over the stage, for what the player does not see with their own eyes.</summary>
public sealed class NodeSandFade : NodeBase
{
    public Color fadeColor = Color.White;
    public float fadetime;

    /// <summary>Not read: it starts from what is shown.</summary>
    public float fromvalue;

    public float tovalue;

    private static Image[] images = [];

    /// <summary>The one that is running.</summary>
    private static NodeSandFade? fade;

    private Color oldColor;
    private float timer;

    public override float GetTime => fadetime;

    public override string addMessage => AddLabel("第三者視点フェード");

    private Color EndColor => fadeColor with { A = tovalue };

    /// <param name="overlay">The first two are coloured.</param>
    public static void SetColor(IEnumerable<Image> overlay) => (images, fade) = ([.. overlay.Take(2)], null);

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        fade?.EndFade();
        (fade, timer, oldColor) = (this, fadetime, images is [var first, ..] ? first.Color : default);
        if (waitStop) yield return Wait.Seconds(fadetime);
    }

    public override void SkipMySelf() => EndFade();

    protected override void Update()
    {
        if (fade != this) return;
        timer -= Time.Delta;
        if (timer > 0) Show(Color.Lerp(EndColor, oldColor, timer / fadetime));
        else EndFade();
    }

    private static void Show(Color color)
    {
        foreach (var image in images) image.Color = color;
    }

    private void EndFade()
    {
        Show(EndColor);
        fade = null;
    }
}
