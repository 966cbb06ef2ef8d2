using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The title's logo, its corner buttons and its line of small print.</summary>
public sealed class ViewS090_Title : TagManager
{
    /// <summary>How many letters at the end of the logo have the second colour.</summary>
    private const int AccentLetters = 2;

    public ViewS090_Title(GameObject root) : base(root, force: true)
    {
        foreach (var notice in new[] { "sale_s", "event_s", "new_s", "campaign" }) SetActive("Icon", notice, false);
        var title = GameSettings.Title;
        SetText("Text", "Logo", $"{title[..^AccentLetters]}<color=#C2412D>{title[^AccentLetters..]}</color>");
    }

    /// <summary>The corner buttons, by their names in the template.</summary>
    public enum eTYPE { BT_LeftUpper, BT_LeftLower, BT_RightUpper, BT_RightUpper2, BT_RightLower }

    public void SetSubText(string text) => SetText("Text", "CopyLight", text);

    public void SetButtonText(eTYPE button, string text) => SetButtonText($"{button}", text);

    public void SetButtonActive(eTYPE button, bool active) => SetButtonActive($"{button}", active);

    public void SetButtonEnable(eTYPE button, bool enable) => SetButtonEnable($"{button}", enable);
}
