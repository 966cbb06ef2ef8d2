namespace ZevLib.SpriteStudioEngine.Utility;

public partial class TagManager
{
    public bool HasButton(string buttonName) => buttonList.GetValueOrDefault(buttonName) != null;

    public SpriteStudioEngineCustomButton? GetButtonObject(string buttonName)
    {
        if (!buttonList.TryGetValue(buttonName, out var button)) NoteMissing(PartKind.Button, tagType: "", buttonName);
        return Living(button);
    }

    public GameObject? GetButtonGameObject(string buttonName) => GetButtonObject(buttonName)?.GameObject;

    public void SetButtonActive(string buttonName, bool active) => GetButtonGameObject(buttonName)?.SetActive(active);

    /// <summary>Switches a part inside a button, such as its count mark.</summary>
    public void SetButtonChildActive(string buttonName, string tagType, string tagName, bool active) =>
        SearchAllGameObject(GetButtonGameObject(buttonName), tagType, tagName)?.SetActive(active);

    public void SetButtonText(string buttonName, string? buttonText) =>
        GetButtonGameObject(buttonName)?.GetComponentBelow<Text>()?.Value = buttonText;

    /// <summary>The button also takes its resting or its disabled look.</summary>
    public void SetButtonEnable(string buttonName, bool enable) => GetButtonObject(buttonName)?.Enable = enable;

    /// <summary>Locks or frees all buttons without changing their look.</summary>
    public void SetButtonEnable(bool flag)
    {
        foreach (var button in buttonList.Values) button.SetEnable(flag);
    }

    /// <summary>Locks or frees a button without changing its look.</summary>
    public void SetButtonEnableFlag(string buttonName, bool enable) => GetButtonObject(buttonName)?.SetEnable(enable);

    /// <summary>For a button with the look "answer": red while it can be pressed, grey while not.</summary>
    public void SetConfirmEnable(string buttonName, bool enable)
    {
        SetImageCellBt(buttonName, "menu_qs", enable ? 0 : 2);
        SetButtonEnable(buttonName, enable);
    }

    public void SetButtonNone(string buttonName, bool enable) => GetButtonObject(buttonName)?.None = enable;

    public bool IsButtonEnable(string buttonName) => GetButtonObject(buttonName)?.Enable ?? false;

    /// <inheritdoc cref="SpriteStudioEngineCustomButton.SetStatusOn"/>
    public void SetStatusOn(string buttonName, bool select = false) => GetButtonObject(buttonName)?.SetStatusOn();

    public void SetStatusDefault(string buttonName) => GetButtonObject(buttonName)?.DefaultAct();

    public void SetButtonID(string buttonName, int buttonID) => GetButtonObject(buttonName)?.ButtonID = buttonID;

    /// <exception cref="ArgumentException">Another button has the new name.</exception>
    public void SetButtonName(string nowName, string newName)
    {
        if (GetButtonObject(nowName) is not { } button) return;
        buttonList.Remove(nowName);
        buttonList.Add(newName, button);
        button.SetButtonName(newName);
    }
}
