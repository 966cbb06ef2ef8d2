using ZevLib.SpriteStudioEngine;

namespace ScenarioWriter.Brelk.Components;

public partial class ScenarioWriterText
{
    private SpriteStudioEnginePlayer? player;
    private FrameTask? reveal;
    private bool endText;

    protected override int LateUpdateOrder => LateOrder.UiControls;

    /// <summary>Shows a text letter by letter. Tags count as letters, so a text with tags rests a little at its end.</summary>
    /// <param name="showTime">Seconds for each letter.</param>
    /// <param name="textInTag">Has no effect.</param>
    public void ShowText(string? text, float showTime, bool textInTag = false)
    {
        reveal?.Stop();
        (Text, endText) = (text, false);
        reveal = StartTask(Reveal(Wait.Seconds(showTime)));
    }

    public bool IsEndText() => endText;

    public void AllVisivleText()
    {
        reveal?.Stop();
        Finish();
    }

    protected override void Start() => player = GetComponent<SpriteStudioEnginePlayer>();

    /// <summary>A fade of its part hides the text, and it stays hidden until a visible length is set again.</summary>
    protected override void LateUpdate()
    {
        if (player != null && player.Opacity < 1) VisibleLength = 0;
    }

    private IEnumerator Reveal(object pause)
    {
        for (var shown = 0; shown < Text.Length; shown++)
        {
            VisibleLength = shown;
            yield return pause;
        }

        Finish();
    }

    private void Finish() => (VisibleLength, endText) = (Text.Length, true);
}
