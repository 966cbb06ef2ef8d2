using ZevLib;
using static VeskSceneDefine;
using static ViewS900_1_DyeingHome;
using static WardrobeHomeView;

/// <summary>The door to the dye works: five ways on, and how full the wardrobe is.</summary>
public sealed class S900_1_DyeingHome : WardrobeScene
{
    private const string Template = "900_1_DyeingHome";

    private ModelS900_1_DyeingHome model = null!;
    private ViewS900_1_DyeingHome view = null!;

    protected override void LoadEntry()
    {
        model = ModelS900_1_DyeingHome.CreateModel(wardrobe);
        LoadUI(Template, main: true);
        Load(Keeper, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new(uiObjTable[Template]);
        RefreshParameter(model.player);
        view.SetCharaImage(GetResourceSprite(Keeper));
        foreach (var way in (string[])[BT_DYEING, BT_COSTUME, BT_PATTERN, BT_PATTERM_LIST, BT_TRADE])
            view.SetButton(way, UIStatusBTSpL001.IconType.NONE, enable: true);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_DYEING: Push(eSCENE.S901_1_Dyeing); return true;
            case BT_COSTUME: Push(eSCENE.S902_0_Pattern); return true;
            // These three are named crosswise. Their labels say where they lead.
            case BT_PATTERN: Push(eSCENE.S903_1_DyeingShop); return true;
            case BT_TRADE: Push(eSCENE.S903_2_1_DyeingListView); return true;
            case BT_PATTERM_LIST: Push(eSCENE.S903_3_1_DyeingGacha); return true;
            case BT_PLUS: WardrobeRoom.Offer(this, model.player, RefreshParameter); return true;
            default: return false;
        }
    }

    private void RefreshParameter(Packdata.Player player)
    {
        model = model with { player = player };
        view.SetParam(player.db_player.credit, player.wallet.hasCoins);
        view.SetCostumeParam(model.modelCostumeDye.CostumeWeight, player.db_player.max_costume_weight);
    }
}
