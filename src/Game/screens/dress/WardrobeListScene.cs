using ZevLib;

/// <summary>
/// A screen on which the player marks kits or clothes, is asked, and is told what has changed. The marks outlast kind, tag, filter and
/// order, and count while they are hidden.
/// </summary>
public abstract class WardrobeListScene<TEntry, TModel, TView>(string template, MaterialSort<TEntry> listSort) : WardrobeScene
    where TModel : WardrobeList<TEntry>
    where TView : WardrobeListView<TEntry>
{
    private ClothesMenu menu = null!;

    protected TModel model { get; private set; } = null!;

    protected TView view { get; private set; } = null!;

    protected abstract TModel CreateModel();

    protected abstract TView CreateView(GameObject root);

    /// <summary>A cell has been tapped.</summary>
    protected abstract void SelectItem(int index);

    /// <summary>OK has been pressed; something is marked.</summary>
    protected abstract void OpenCheckDialog(List<UIStatusAllParamList018.TInfo> createList);

    protected override void LoadEntry()
    {
        model = CreateModel();
        LoadUI(template, main: true);
        foreach (var item in model.All.Select(model.Describe))
        {
            Load(item.Icon, isBundle: true);
            Load(Portrait.Small(item.Owner), isBundle: true);
        }
    }

    protected override void LoadFinish()
    {
        (view, menu) = (CreateView(uiObjTable[template]), new(uiObjTable[template], listSort, RefreshList));
        BuildMenuList();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case WardrobeListView<TEntry>.BT_RETURN: Pop(); return true;
            case WardrobeListView<TEntry>.BT_OK: OpenCheckDialog(GetDialogInfoList(model.Marked)); return true;
            case UIStatusWdItem002.BUTTON_NAME or UIStatusWdItem003.BUTTON_NAME: SelectItem(info.buttonID); return true;
            default: return menu.OnClick(info);
        }
    }

    protected List<UIStatusAllParamList018.TInfo> GetDialogInfoList(List<TEntry> entries) =>
    [
        .. from entry in entries
           let item = model.Describe(entry)
           select new UIStatusAllParamList018.TInfo
           {
               _m_charaName = model.GetCharaName(item.Owner),
               _m_charaImage = GetResourceSprite(Portrait.Small(item.Owner)),
               _m_itemName = item.Name,
               _m_itemImage = GetResourceSprite(item.Icon),
               _m_num = model.PiecesOf(entry),
           },
    ];

    /// <summary>Closes the question and starts again, at the costumes and with nothing marked.</summary>
    /// <param name="changed">Taken from the reply and not from the cache, which midnight may have emptied meanwhile.</param>
    protected void Rebuild(WardrobeData changed)
    {
        wardrobe = changed;
        model = CreateModel();
        BuildMenuList();
        CloseDialog();
    }

    protected static bool CbClose() => DialogManager.Instance.CbEventClose();

    private void BuildMenuList() => menu.BuildMenuList(model.Tags(isCostume: true), model.Tags(isCostume: false));

    private void RefreshList() => view.BuildListCostumeItem(model, listSort.SortList(model.ListItem(menu.IsCostume, menu.Tag)));
}
