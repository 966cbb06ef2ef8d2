/// <summary>A button that is decided by looking at it for a while. It calls its actions or, if it has none, raises a flag.</summary>
public abstract class GazeButton : Component, IGazeHandler
{
    public float m_fDecideTime = 2;
    public bool m_bTimeBar = true;
    public bool m_bDecideVanish;
    public List<BoundAction> m_decideEvent = [];

    private bool m_bGaze;
    private float m_fGazeTime;
    private bool m_bDestroy = true;

    /// <summary>Whoever reads it clears it.</summary>
    public bool m_bDecide { get; set; }

    public void OnGazeEnter() => SetGaze(true);

    public void OnGazeExit() => SetGaze(false);

    public void OnGazeTrigger() => m_fGazeTime = 0;

    public float GetTimeRate() => m_fGazeTime / m_fDecideTime;

    public void SetActiveBar(bool active)
    {
        if (m_bTimeBar && !m_bDestroy) ResetBar(active);
    }

    protected abstract void ResetBar(bool active);

    protected virtual void PlayDecideSound() => SoundManager.Instance.playSEResident(ResidentSound.Decide);

    protected override void OnCreated() => m_bDestroy = false;

    protected override void OnDestroyed() => m_bDestroy = true;

    protected override void Update()
    {
        if (m_bGaze) m_fGazeTime += Time.Delta;
        if (m_fGazeTime < m_fDecideTime) return;

        SetGaze(false);
        m_bDecide = m_decideEvent is [];
        BoundAction.InvokeAll(m_decideEvent);
        PlayDecideSound();
        if (m_bDecideVanish) GameObject.SetActive(false);
    }

    private void SetGaze(bool on)
    {
        (m_bGaze, m_fGazeTime) = (on, 0);
        SetActiveBar(on);
    }
}

/// <summary>The gaze button whose bar, if it has one, is an image that fills.</summary>
public sealed class GazeDecideButton : GazeButton
{
    protected override void ResetBar(bool active)
    {
        if (GameObject.FindChild("TimeBar") is not { } bar) return;
        bar.GetComponent<ButtonTimeBar>()?.Reset();
        bar.SetActive(active);
    }
}

/// <summary>The gaze button whose bar grows over a base, and which may have a sound of its own.</summary>
public sealed class GazeDecideButton2 : GazeButton
{
    public AudioClip? m_clipSE;

    protected override void ResetBar(bool active)
    {
        var bar = GameObject.FindChild("TimeBar")!;
        bar.GetComponent<ButtonTimeBar2>()?.Reset();
        bar.SetActive(active);
        GameObject.FindChild("TimeBarBase")!.SetActive(active);
    }

    protected override void PlayDecideSound()
    {
        if (m_clipSE == null) base.PlayDecideSound();
        else SoundManager.Instance.playSE(m_clipSE, loop: false, volume: 1);
    }
}

/// <summary>Fills its image as far as the <see cref="GazeDecideButton"/> above has been looked at.</summary>
public sealed class ButtonTimeBar : Component
{
    public void Reset() => Draw(0);

    protected override void Update()
    {
        if (GameObject.Parent?.GetComponent<GazeDecideButton>() is { } button) Draw(button.GetTimeRate());
    }

    private void Draw(float rate) => GetComponent<Image>()?.FillAmount = rate;
}

/// <summary>Widens its object as far as the <see cref="GazeDecideButton2"/> above has been looked at.</summary>
public sealed class ButtonTimeBar2 : Component
{
    public int m_nBarW = 40;

    public void Reset() => Draw(0);

    protected override void Update()
    {
        if (GameObject.Parent?.GetComponent<GazeDecideButton2>() is { } button) Draw(button.GetTimeRate());
    }

    private void Draw(float rate) => GameObject.Size = GameObject.Size with { X = m_nBarW * rate };
}
