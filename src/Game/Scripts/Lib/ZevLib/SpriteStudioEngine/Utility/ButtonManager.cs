namespace ZevLib.SpriteStudioEngine.Utility;

/// <summary>The buttons of one or more templates, by name.</summary>
public sealed class ButtonManager
{
    private readonly Dictionary<string, SpriteStudioEngineCustomButton> tagTable = [];

    /// <summary>Adds to those it already has; of two buttons with one name the first stays.</summary>
    public void Init(GameObject root)
    {
        foreach (var button in root.GetComponentsBelow<SpriteStudioEngineCustomButton>()) tagTable.TryAdd(button.ButtonName, button);
    }

    public void SetEnable(string buttonName, bool enable) => tagTable.GetValueOrDefault(buttonName)?.Enable = enable;

    public void SetEnable(bool enable)
    {
        foreach (var button in tagTable.Values) button.Enable = enable;
    }
}

/// <summary>Gives all buttons of a template one press callback. Presses themselves arrive only as pointer events.</summary>
public sealed class ButtonEvent
{
    private SpriteStudioEngineCustomButton[] _buttonTable = [];
    private BUTTON_FUNC? _cb_button;

    public void Init(GameObject root, BUTTON_FUNC? cb_button)
    {
        _buttonTable = [.. root.GetComponentsBelow<SpriteStudioEngineCustomButton>()];
        foreach (var button in _buttonTable) button.cb_button = cbButtonPush;
        _cb_button = cb_button;
    }

    public bool cbButtonPush(int id) => _cb_button?.Invoke(id) ?? true;
}
