using ZevLib;
using ZevLib.SpriteStudioEngine;

/// <summary>Lets the player choose one filter and one order for a list. The list learns of them only when OK is pressed.</summary>
/// <remarks>Filters and orders go by the numbers of their buttons. Those that the list does not offer are hidden in the template.</remarks>
public abstract class DialogPartsFilterChoice(DialogPartsFilterChoice.Form form) : DialogPartsContent(2, form.TagName)
{
    public const string BT_NAME_HEADER = "BT_002_";

    public static readonly Form Badges = new("Filter001", DefaultFilter: 1, DefaultSort: 15, FirstSort: 15, Reset: 28);
    public static readonly Form Dyes = new("Filter003", DefaultFilter: 2, DefaultSort: 23, FirstSort: 22, Reset: 29);

    /// <summary>Called once the choice is applied and the dialog closed.</summary>
    public DialogManager.CbFuncBtEvent? func;

    private bool isClose;

    public override bool TagForce => false;

    /// <summary>To begin with, what the list has now.</summary>
    protected (int Filter, int Sort) Chosen { get; set; } = (form.DefaultFilter, form.DefaultSort);

    public override void Build()
    {
        base.Build();
        MarkChosen();
    }

    public void SetButtonAnim(int number)
    {
        var name = $"{BT_NAME_HEADER}{number:D3}";
        if (!_m_tagMgr.HasButton(name)) return;
        var look = number == Chosen.Filter || number == Chosen.Sort ? "select_on" : Define.BUTTON_ANIMATION_DEFAULT;
        _m_tagMgr.GetButtonObject(name)?.GetPlayerManager()?.PlayAnimation(look, loop: false);
    }

    public override bool CbBtEvent(EventInfo info)
    {
        if (isClose || ClickedButton(info) is not { } button) return false;
        if (button.StartsWith(BT_NAME_HEADER)) return Choose(int.Parse(button[BT_NAME_HEADER.Length..]));
        if (button != "BtQs_C") return false;

        isClose = true;
        Apply(Chosen.Filter, Chosen.Sort);
        return CloseOn(info, button, func);
    }

    protected abstract void Apply(int filter, int sort);

    private bool Choose(int number)
    {
        if (number == form.Reset) Chosen = (form.DefaultFilter, form.DefaultSort);
        else Chosen = number < form.FirstSort ? (number, Chosen.Sort) : (Chosen.Filter, number);
        MarkChosen();
        return true;
    }

    private void MarkChosen()
    {
        for (var number = 1; number < form.Reset; number++) SetButtonAnim(number);
    }

    /// <summary>A view of the template and its numbers. Those below <paramref name="FirstSort"/> are filters.</summary>
    public sealed record Form(string TagName, int DefaultFilter, int DefaultSort, int FirstSort, int Reset);
}
