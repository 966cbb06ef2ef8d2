/*
 * Animates a banner made of an optional background and an optional text. Play resets it, sets the
 * caption, shows both parts and starts an engine tween for each entry whose target has a setter.
 * Stop and OnCreated use the same Reset, which leaves the banner hidden with its values at 0.
 */
namespace StageSelect;

/// <summary>The banner at the end of a road.</summary>
public sealed class LoopEffect : Component
{
    public Image? background;
    public Text? text;
    public Tween[] tweens = [];

    public enum Target { None, BackgroundAlpha, TextAlpha, TextLetterSpacing }

    public void Play(string caption)
    {
        Reset();
        text?.Value = caption;
        // Both alphas are still 0 from Reset, so a part stays invisible until a tween raises its
        // alpha.
        Show(true);
        foreach (var tween in tweens)
        {
            var time = new TweenTime(tween.time, tween.easeType, tween.delay);
            // Target.None has no setter and is skipped. Tweens are tied to this GameObject, which
            // is how StopAll finds them.
            if (ChangeOf(tween.target) is { } change) Engine.Tween.Value(GameObject, tween.from, tween.to, time, change);
        }
    }

    public void Stop() => Reset();

    public void Reset()
    {
        // Comes first, or a running tween could overwrite the zeros set below.
        Engine.Tween.StopAll(GameObject);
        Show(false);
        ChangeBackgroundAlpha(0);
        ChangeTextAlpha(0);
        ChangeTextLetterSpacing(0);
    }

    public void ChangeBackgroundAlpha(float alpha) => background?.Color = background.Color with { A = alpha };

    public void ChangeTextAlpha(float alpha) => text?.Color = text.Color with { A = alpha };

    public void ChangeTextLetterSpacing(float spacing) => text?.LetterSpacing = spacing;

    protected override void OnCreated() => Reset();

    private void Show(bool shown)
    {
        background?.GameObject.SetActive(shown);
        text?.GameObject.SetActive(shown);
    }

    private Action<float>? ChangeOf(Target target) => target switch
    {
        Target.BackgroundAlpha => ChangeBackgroundAlpha,
        Target.TextAlpha => ChangeTextAlpha,
        Target.TextLetterSpacing => ChangeTextLetterSpacing,
        _ => null,
    };

    /// <summary>How one value of the banner moves. Times are seconds.</summary>
    public sealed class Tween
    {
        /// <summary>
        /// Defaults to None, so an entry moves nothing until a target is chosen.
        /// </summary>
        public Target target;
        public float delay;
        public float time = 1;
        public float from;
        public float to = 1;
        public Ease easeType = Ease.Linear;
    }
}
