using ZevLib;
using static ViewS903_2_1_DyeingListView;

/// <summary>The player looks through the dyes that they hold.</summary>
public sealed class S903_2_1_DyeingListView : WardrobeScene
{
    private const string Template = "903_2_1_DyeingListView";

    private ModelMaterial modelMaterial = null!;
    private ViewS903_2_1_DyeingListView view = null!;

    protected override void LoadEntry()
    {
        modelMaterial = ModelMaterial.CreateModel(wardrobe.Materials, summary: true);
        LoadUI(Template, main: true);
        foreach (var icon in ModelMaterial.CreateAssetIDList(modelMaterial.allModelList)) Load(icon, isBundle: true);
        Load(WardrobeHomeView.Keeper, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new(uiObjTable[Template], modelMaterial);
        view.SetCharaImage(GetResourceSprite(WardrobeHomeView.Keeper));
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_SORT: view.SortChange(); return true;
            default: return false;
        }
    }
}
