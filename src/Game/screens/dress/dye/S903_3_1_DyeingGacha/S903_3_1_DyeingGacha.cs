using VeskNetwork.Api.Instance;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static ViewS903_3_1_DyeingGacha;

/// <summary>The player trades five random dyes for one colour, which the server chooses.</summary>
public sealed class S903_3_1_DyeingGacha : WardrobeScene
{
    private const string Template = "903_3_1_DyeingGacha";

    private readonly MaterialDragDropEvent ddEvent = new(UISensyokuzai004.BUTTON_ON, TagManager.Bind<UISensyokuzai004>);
    private ViewS903_3_1_DyeingGacha view = null!;

    private List<ModelMaterial.ModelMaterialData> Randoms => ModelMaterial.CreateModel(wardrobe.Materials, summary: false).randoms;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        foreach (var icon in ModelMaterial.CreateAssetIDList(Randoms)) Load(icon, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new(uiObjTable[Template], ddEvent);
        view.SetParam(wardrobe.Player.wallet.hasCoins);
        ReflashList();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return ddEvent.OnGUIEvent(info);
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_OK: Trade(); return true;
            case BT_SORT:
                view.ChangeSort();
                ReflashList();
                return true;
            default: return false;
        }
    }

    protected override void Term() => ddEvent.DestroyDragObj();

    private void ReflashList() => view.BuildListMaterialItem(Randoms);

    private void Trade()
    {
        var api = Calls.API_CostumePalletTrade;
        api.Request.item_ids = view.GetSelectMaterialTable();
        SendCovered(api, ShowResult);
    }

    private void ShowResult(ResponseCostumePalletTrade reply)
    {
        wardrobe = wardrobe with { Materials = reply.materials };
        ReflashList();
        if (reply.receive_event?.success is [var prize, ..])
            DialogManager.Instance.OpenDialog903_3_5(prize.Name, prize.materials?.asset_id_icon, DialogManager.Instance.CbEventClose);
    }
}
