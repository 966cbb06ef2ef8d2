using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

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

    protected void ShowCoins(string tagName, int amount) =>
        _m_tagMgr.SetImageText("ImageText", tagName, ParamUtility.GetCoinImageText(amount));

    /// <summary>Fills a list and shortens its sheet to it. An empty one says so.</summary>
    protected void ShowRows<T>(string listName, IReadOnlyList<T> items, Action<TagManager, T> fill)
    {
        _m_tagMgr.FillList("List", listName, items, fill);
        _m_tagMgr.SetActive("Text", "Txt_Empty", items.Count == 0);
        if (_m_tagMgr.GetList("List", listName) is not { Content: { } rows } list) return;

        ShortenSheet(list, MathF.Max(rows.Size.Y, list.margin.Y));
        // Rows that need no scroll bar don't leave its room free, but stand in the middle.
        var place = list.GameObject;
        if (rows.Size.Y <= place.Size.Y) place.LocalPosition = place.LocalPosition with { X = -list.View.LocalPosition.X };
    }

    /// <summary>Takes from the height of <c>Dialog/Sheet</c> what the list on it does not need.</summary>
    protected void ShortenSheet(ScrollView list, float neededHeight)
    {
        var spare = list.GameObject.Size.Y - neededHeight;
        if (spare > 0 && _m_tagMgr.GetGameObject("Dialog", "Sheet") is { } sheet)
            _m_tagMgr.SetSize("Dialog", "Sheet", sheet.Size - new Vector2(0, spare));
    }
}
