namespace CutSceneMaker;

/// <summary>Lies over the answers of a choice until the reader has stopped tapping through the lines, so that none is picked unseen.</summary>
public sealed class TapGuard : Component
{
    /// <summary>Without a tap.</summary>
    public float seconds = 0.6f;

    private double opensAt;

    protected override void OnEnabled() => Wait();

    protected override void Update()
    {
        if (Host.Current.Input.PointerPressed) Wait();
        else if (Time.SinceStart >= opensAt) GameObject.SetActive(false);
    }

    private void Wait() => opensAt = Time.SinceStart + seconds;
}
