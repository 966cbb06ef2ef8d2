namespace GameEvent;

/// <summary>A toggle that shows one picture while it is on, and another while it is off.</summary>
public sealed class ToggleButton : Toggle
{
    public Image buttonImage = null!;
    public Sprite? onSprite;
    public Sprite? offSprite;

    protected override void Start()
    {
        Changed += Show;
        Show(IsOn);
    }

    private void Show(bool isOn) => buttonImage.Sprite = isOn ? onSprite : offSprite;
}

/// <summary>One tab of the board.</summary>
public sealed class Tab : Component
{
    public ToggleButton toggle = null!;
    public Text text = null!;
    public Image mark = null!;

    public void Init(string name, bool isMarked, Action<bool>? onChanged = null)
    {
        (text.Value, mark.Enabled) = (name, isMarked);
        toggle.Changed += onChanged;
    }

    public void Set(bool isOn) => toggle.IsOn = isOn;

    public void Set(bool isOn, bool isMarked) => (toggle.IsOn, mark.Enabled) = (isOn, isMarked);
}

/// <summary>The board's tabs, of which one is on.</summary>
public sealed class TabList : Component
{
    public Tab[] tabs = [];

    /// <summary>The first is on. Slots that are left over are hidden.</summary>
    public void Init(Pack.Tab[] records)
    {
        foreach (var (index, tab) in tabs.Index())
        {
            if (index < records.Length) tab.Init(records[index].name, isMarked: false);
            else tab.GameObject.SetActive(false);
            tab.Set(index == 0);
        }
    }

    protected override void Start()
    {
        foreach (var tab in tabs) tab.toggle.Changed += isOn => KeepOneOn(tab, isOn);
    }

    private void KeepOneOn(Tab changed, bool isOn)
    {
        if (isOn) Array.ForEach(tabs, tab => tab.Set(tab == changed));
        else if (!Array.Exists(tabs, tab => tab.toggle.IsOn)) changed.Set(true);
    }
}
