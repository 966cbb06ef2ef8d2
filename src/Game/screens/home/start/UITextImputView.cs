using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The window in which the player types a name. It hands on only what the game can show.</summary>
public sealed class UITextImputView : TagManager
{
    public const string Template = "106_1_UserName";

    private readonly SpriteStudioEnginePlayerManager? animManage;
    private CbChangeValue? _m_cbEvent;

    /// <summary>An accepted text is longer than this.</summary>
    private int strMinLen = 1;

    public UITextImputView(GameObject root) : base(root, force: true)
    {
        animManage = root.GetComponentBelow<SpriteStudioEnginePlayerManager>(includeInactive: true);
        Define.AddFilter(root);
        GetComponent<InputField>("INPUT", "TEXT")?.Submitted += PressOK;
    }

    public delegate void CbChangeValue(string text);

    /// <summary>Whether an accepted text also closes it.</summary>
    public bool AutoClose { get; set; } = true;

    public static bool isSurrogate(string text) => NameCheck.HasMultiUnitCharacter(text);

    public static bool isHtmlTag(string text) => NameCheck.HasMarkup(text);

    /// <param name="min">A text of just this length is still too short.</param>
    /// <param name="cancel">Whether it has a close button.</param>
    public void Open(string title, string defaultText, int min, int max, bool cancel, CbChangeValue? callback)
    {
        (strMinLen, _m_cbEvent) = (min, callback);
        SetText("Text", "TITLE", title);
        SetText("Text", "Length", $"{min + 1}〜{max}文字");
        SetInputFieldTextMax("INPUT", "TEXT", max);     // first, or the last opening's limit would cut the text
        SetInputFieldDefaultText("INPUT", "TEXT", defaultText);
        SetButtonActive("BT_CLOSE", cancel);
        if (animManage == null) return;
        SetActive(true);
        animManage.PlayAnimation("in", "default");
        GetComponent<InputField>("INPUT", "TEXT")?.Focus();
    }

    /// <summary>For the button of a dialog that refuses what was typed.</summary>
    public bool TypeAgain()
    {
        GetComponent<InputField>("INPUT", "TEXT")?.Focus();
        return true;
    }

    public void AnimOut() => animManage?.PlayAnimation("out", loop: false, () => SetActive(false));

    /// <summary>The screen passes its events through here.</summary>
    public bool EventItem(EventInfo info)
    {
        // Dialogs have a close button of the same name, and a window that is going out has had its answer.
        var isOurs = info.gameObj is { } target && GetRootObject() is { } root && target.IsBelow(root);
        if (info.type != EventTrigger.Type.PointerClick || !isOurs || animManage?.PlayAnimName == "out") return false;
        switch (info.buttonName)
        {
            case "BT_CLOSE": AnimOut(); return true;
            case "BtOK": Confirm(GetInputFieldText("INPUT", "TEXT") ?? ""); return true;
            default: return false;
        }
    }

    // As an event, so that Enter counts exactly when a click would.
    private void PressOK() =>
        EventManager.Instance.SetEventInfo(EventTrigger.Type.PointerClick, null, Vector2.Zero, GetButtonGameObject("BtOK"), "BtOK", 0);

    private void Confirm(string text)
    {
        if (ObjectionTo(text) is { } objection)
        {
            DialogManager.Instance.OpenText("不正な名前", objection, TypeAgain);
            return;
        }

        _m_cbEvent?.Invoke(text);
        if (AutoClose) AnimOut();
    }

    private string? ObjectionTo(string text)
    {
        if (isSurrogate(text)) return "絵文字は使用できません";
        if (isHtmlTag(text)) return "HTMLタグは使用できません";
        if (NameCheck.HasHiddenCharacter(text)) return "表示できない文字は使用できません";
        return text.Length <= strMinLen ? $"{strMinLen + 1}文字以上入力してください" : null;
    }
}
