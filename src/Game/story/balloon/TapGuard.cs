namespace CutSceneMaker;

/// <summary>Lies over the answers of a choice until the reader has stopped tapping through the lines, so that none is picked unseen.</summary>
public sealed class TapGuard : Component
{
    /// <summary>Without a tap.</summary>
    public float seconds = 0.6f;

    /// <summary>However much is tapped: by then the taps are meant for an answer.</summary>
    public float secondsAtMost = 1.2f;

    private double opensAt;
    private double opensAtLatest;

    protected override void OnEnabled()
    {
        opensAtLatest = Time.SinceStart + secondsAtMost;
        Wait();
    }

    protected override void Update()
    {
        if (Host.Current.Input.PointerPressed) Wait();
        else if (Time.SinceStart >= opensAt) GameObject.SetActive(false);
    }

    private void Wait() => opensAt = Math.Min(Time.SinceStart + seconds, opensAtLatest);
}
