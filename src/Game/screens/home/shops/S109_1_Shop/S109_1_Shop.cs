/*
 * Shows the shop's menu with the player's balances and opens the screen that is chosen. LoadEntry
 * takes the player and the characters from the cache and requests the template and the partner.
 * LoadFinish builds the view from these, and OnGUIEvent turns button names into scenes.
 */
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;
using static ViewS109_1_Shop.eTYPE;

/// <summary>The shop's menu, which leads to jewels, coupons and draws.</summary>
public sealed class S109_1_Shop : ShopScreen
{
    /// <summary>
    /// Set in LoadEntry and read in LoadFinish, so it must be filled before the view is built.
    /// </summary>
    private ModelS109_1_Shop model = null!;

    protected override void LoadEntry()
    {
        // CreateModel gives null if either the player or the characters are missing from the
        // cache. Nothing is loaded then, and the field stays unset.
        if (CachedOrHome(ModelS109_1_Shop.CreateModel(Cache)) is not { } found) return;
        model = found;
        LoadUI(ViewS109_1_Shop.Template, main: true);
        LoadPartner(model.player, model.characters);
    }

    protected override void LoadFinish()
    {
        var view = new ViewS109_1_Shop(uiObjTable[ViewS109_1_Shop.Template]);
        view.SetTicket(0);
        view.SetFollowPoint(model.player.db_player.follow_point);
        view.SetCrystal(model.player.wallet.hasCoins);
        view.SetupButton(BT_Button00, $"{GameSettings.PaidCurrencyName}購入", isNew: false);
        view.SetupButton(BT_Button01, "引換券交換", isNew: false);
        view.SetupButton(BT_Button02, "ガチャ", isNew: false);
        // The menu offers buttons 00 to 02; the remaining two and BT_LowInfo are switched off.
        view.SetButtonActive(BT_Button03, false);
        view.SetButtonActive(BT_Button04, false);
        view.SetButtonActive("BT_LowInfo", false);
        // The picture belongs to the partner that LoadEntry requested, so it is read here, after
        // loading.
        view.SetCharaImage(PartnerPicture);
    }

    protected override void InitFinish()
    {
        ImageEffectManager.Instance.Fade.SetValue(0);
        base.InitFinish();
        ShopVoice.PlayWelcomVoice(isEvent: false);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_Return": Pop(); return true;
            // The enum member's name doubles as the button's name in the layout. Renaming a member
            // would change the text compared here, and the press would fall through to default.
            case nameof(BT_Button00): Push(eSCENE.S110_1_BillingShop); return true;
            case nameof(BT_Button01): Push(eSCENE.S111_Coupon); return true;
            case nameof(BT_Button02): Push(eSCENE.S350_1_GachaView); return true;
            case "BT_LowInfo": OpenLawInfoDialog(); return true;
            // The buttons of an open dialog arrive in this same handler as those of the menu.
            case "BT_OK" or "BT_Cancel": CloseDialog(); return true;
            default: return false;
        }
    }

    private void OpenLawInfoDialog() => OpenDialog("110_8");
}

/// <summary>The player, and the characters among whom the partner is.</summary>
public sealed record ModelS109_1_Shop(Packdata.Player player, List<Packdata.Character> characters)
{
    /// <returns>Null after the day's turn.</returns>
    public static ModelS109_1_Shop? CreateModel(ApiCache cache) =>
        cache.TryGetPlayerPack() is { } player && cache.characters is { } characters ? new(player, characters) : null;
}
