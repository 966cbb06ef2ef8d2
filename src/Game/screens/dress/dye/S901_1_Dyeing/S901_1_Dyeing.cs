using ZevLib;
using static VeskSceneDefine;
using static ViewS901_1_Dyeing;

/// <summary>The player chooses what to dye, by dropping its card on the stage.</summary>
public sealed class S901_1_Dyeing : WardrobeScene
{
    private const string Template = "901_1_Dyeing";

    private readonly ItemDragDropEvent m_DDEvent = new();
    private readonly MaterialListSort_DyeModel listSort = new();
    private ModelCostumeDye modelDye = null!;
    private ViewS901_1_Dyeing view = null!;
    private ClothesMenu menu = null!;
    private DyeStage stage = null!;

    protected override void LoadEntry()
    {
        modelDye = ModelCostumeDye.CreateModel(wardrobe.Characters, wardrobe.Costumes);
        LoadUI(Template, main: true);
        foreach (var entry in modelDye._m_modelList) Load(entry.costume.master.asset_id, isBundle: true);
    }

    protected override void LoadFinish()
    {
        var root = uiObjTable[Template];
        (view, stage, menu) = (new(root, m_DDEvent), new(root), new(root, listSort, RefreshList));
        menu.BuildMenuList(modelDye.ListViewCostume(), modelDye.ListViewAccessory());
        m_DDEvent.OnRelease = Choose;
    }

    protected override void AlwaysUpdate() => stage?.Update();

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (stage.Claims(info)) return stage.OnGUIEvent(info);
        if (info.type != EventTrigger.Type.PointerClick) return m_DDEvent.OnGUIEvent(info);
        m_DDEvent.DestroyDragObj();
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_OK: Push(eSCENE.S901_4_DyeingEdit); return true;
            default: return menu.OnClick(info);
        }
    }

    protected override void Term()
    {
        m_DDEvent.DestroyDragObj();
        stage?.Clear();
    }

    private void RefreshList()
    {
        var entries = menu.IsCostume ? modelDye.ListItemCostume(menu.Tag) : modelDye.ListItemAccessory(menu.Tag);
        view.BuildListCostumeItem(listSort.SortList(entries).ConvertAll(entry =>
            ItemDragDropEvent.ItemSource.Of(entry.costume, GetResourceSprite(entry.costume.master.asset_id))));
    }

    private void Choose(Vector2 at)
    {
        if (m_DDEvent.GetDragData is not { } card || !stage.GetDropRect().Contains(at)) return;
        var costume = modelDye.GetCostumePack(card.itemID)!.costume;
        StatusManager.Instance.SceneData.Dyeing.costumeID = card.itemID;
        view.OpenInfo(costume);
        view.SelectItemEnable(card.itemID);
        stage.Load(costume);
    }
}
