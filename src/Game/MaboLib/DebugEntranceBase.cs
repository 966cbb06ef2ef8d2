namespace MaboLib.DebugTools;

/// <summary>A developer's menu on a grid of buttons: one to show it, a row of sections, and what the chosen section draws.</summary>
public abstract class DebugEntranceBase : Component
{
    public bool showDebug;
    public string currentDebug = "";

    /// <summary>How many cells go across and down the screen.</summary>
    public Vector2 buttonBaseDivs = new(4, 8);

    /// <summary>In cells.</summary>
    public Vector2 buttonBasePos;

    /// <summary>In cells; at first below the row of sections.</summary>
    public Vector2 contentAreaOffset = new(0, 2);

    /// <summary>What each section draws while it is chosen.</summary>
    protected OrderedDictionary<string, Action> debugContents { get; } = [];

    /// <summary>In pixels from the top left.</summary>
    public Rect GetButtonRect(int column, int row, bool inContentArea)
    {
        var size = Host.Current.ScreenSize / buttonBaseDivs;
        var cell = new Vector2(column, row) + buttonBasePos + (inContentArea ? contentAreaOffset : Vector2.Zero);
        return new Rect(cell * size, size);
    }

    public Rect GetTitleButtonRect(int column, int row) => GetButtonRect(column, row, inContentArea: false);

    public Rect GetContentButtonRect(int column, int row) => GetButtonRect(column, row, inContentArea: true);

    public void SetCurrentDebug(string section) => currentDebug = section;

    protected virtual void ShowDebugContents() => debugContents.GetValueOrDefault(currentDebug)?.Invoke();

    protected override void Update()
    {
        var gui = Host.Current.Gui;
        if (gui.Button(GetTitleButtonRect(0, 0), showDebug ? "DebugOff" : "DebugOn")) showDebug = !showDebug;
        if (!showDebug) return;
        for (var column = 0; column < debugContents.Count; column++)
        {
            var section = debugContents.GetAt(column).Key;
            if (gui.Button(GetTitleButtonRect(column, 1), section)) SetCurrentDebug(section);
        }

        ShowDebugContents();
    }
}
