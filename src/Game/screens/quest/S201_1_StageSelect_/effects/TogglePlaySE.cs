namespace StageSelect;

/// <summary>Gives the toggle on its object a resident sound for each way that it is switched. 0 is silent.</summary>
public sealed class TogglePlaySE : Component
{
    public int on;
    public int off;

    public void Play(bool isOn)
    {
        if ((isOn ? on : off) is > 0 and var sound) SoundManager.Instance.playSEResident(sound);
    }

    protected override void OnCreated() => GetComponent<Toggle>()?.Changed += Play;
}
