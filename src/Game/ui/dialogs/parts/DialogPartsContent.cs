using ZevLib;

/// <summary>A body with a template of its own, which keeps it clear of title and buttons: it stands on the window's centre.</summary>
public abstract class DialogPartsContent(int template, string tagName) : DialogPartsCenter
{
    public override int DialogID => template;

    public override string TagName => tagName;

    /// <summary>What it claims beyond its pictures and texts.</summary>
    protected virtual Vector2 ExtraRoom => Vector2.Zero;

    /// <summary>Whether it takes its place among other rows instead.</summary>
    protected virtual bool Stacked => false;

    public override Vector2 GetInnerSize() => base.GetInnerSize() + ExtraRoom;

    public override float LayoutWindow(Rect window, float height)
    {
        if (Stacked) return base.LayoutWindow(window, height);
        MoveTo(Vector2.Zero);
        return height;
    }

    /// <summary>A click of that button closes the dialog and then calls back, so the callback may open the next one.</summary>
    /// <returns>The callback's answer; false without one.</returns>
    protected static bool CloseOn(EventInfo info, string buttonName, DialogManager.CbFuncBtEvent? then = null)
    {
        if (ClickedButton(info) != buttonName) return false;
        DialogManager.Instance.Close();
        return then?.Invoke() ?? false;
    }
}
