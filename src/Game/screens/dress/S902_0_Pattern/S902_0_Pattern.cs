/*
 * Shows the player's coins and wardrobe room and leads on to the screens for making, clearing out
 * and selling. RefreshParameter fills in the figures, once when loading is done and again as the
 * callback handed to WardrobeRoom.Offer; it writes to the view, so LoadFinish creates that first.
 */
using ZevLib;
using static VeskSceneDefine;
using static ViewS902_0_Pattern;
using static WardrobeHomeView;

/// <summary>The door to the wardrobe: making clothes, throwing them away, selling kits, and buying room.</summary>
public sealed class S902_0_Pattern : WardrobeScene
{
    private const string Template = "902_0_Pattern";

    private ViewS902_0_Pattern view = null!;

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        Load(Keeper, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new(uiObjTable[Template]);
        RefreshParameter(wardrobe.Player);
        view.SetCharaImage(GetResourceSprite(Keeper));
        foreach (var way in (string[])[BT_PATTERN_TOP, BT_PATTERN_CLEAR, BT_PATTERN_SELL])
            view.SetButton(way, UIStatusBTSpL001.IconType.NONE, enable: true);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_PATTERN_TOP: Push(eSCENE.S902_1_PatternTop); return true;
            case BT_PATTERN_CLEAR: Push(eSCENE.S902_4_PatternClear); return true;
            case BT_PATTERN_SELL: Push(eSCENE.S902_5_PatternSell); return true;
            case BT_PLUS: WardrobeRoom.Offer(this, wardrobe.Player, RefreshParameter); return true;
            default: return false;
        }
    }

    private void RefreshParameter(Packdata.Player player)
    {
        // Kept in the wardrobe data too, so that the next offer starts from this player and not
        // from the older one.
        wardrobe = wardrobe with { Player = player };
        // Counts only what can be dyed, as ModelCostumeDye leaves other holdings out of its sum.
        var weight = ModelCostumeDye.CreateModel(wardrobe.Characters, wardrobe.Costumes).CostumeWeight;
        view.SetParam(player.db_player.credit);
        view.SetCostumeParam(weight, player.db_player.max_costume_weight);
    }
}
