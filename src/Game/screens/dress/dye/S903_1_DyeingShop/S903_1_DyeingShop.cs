using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using static DialogDefine;
using static VeskSceneDefine;
using static ViewS903_1_DyeingShop;

/// <summary>The dye shop. Each of its goods sells once, and all are exchanged for jewels, or for free when the time has come.</summary>
public sealed class S903_1_DyeingShop : VeskSceneBase
{
    private const string Template = "903_1_DyeingShop";

    private ModelS903_1_DyeingShop model = null!;
    private ViewS903_1_DyeingShop view = null!;
    private int changeMoney;
    private long askedAt;
    private long shownSecond;

    private static DialogManager Dialogs => DialogManager.Instance;

    private TimeSpan UntilFreeChange => model.player.db_player.GetPalletShopLastTime() - VeskJ.UI.Define.GetTime(shownSecond);

    protected override void RequestNetworkAPI()
    {
        if (CachedOrHome(WardrobeData.Of(Cache)) is not { } wardrobe) return;
        model = new(wardrobe.Player, [], wardrobe.Materials);
        askedAt = ApiCaller.Instance.GetCurrentServerUT();
        Send(Calls.API_GetPalletShopList, reply =>
        {
            TakeGoods(reply);
            APIRequestComplete = true;
        });
    }

    protected override void LoadEntry() => LoadUI(Template, main: true);

    protected override void LoadFinish()
    {
        view = new(uiObjTable[Template]);
        view.SetChangeDiamond(changeMoney);
        RefreshList();
    }

    protected override void EventUpdate()
    {
        if (shownSecond == ApiCaller.Instance.GetCurrentServerUT()) return;
        UpdateChangeButton();

        // A new day brings new paid changes.
        if (!ApiCaller.Instance.IsNeedToRefresh(askedAt)) return;
        askedAt = shownSecond;
        SendCovered(Calls.API_GetPalletShopList, TakeGoods, onEnd: RefreshList);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_CHANGE_00: return ExecApiReceiveChange(paid: false);
            case BT_CHANGE_01: OpenChangeDialog(); return true;
            case UISensyokuzai004.BUTTON_ON: OpenBuyDialog(view.GetParamItem(info.buttonID)); return true;
            default: return false;
        }
    }

    private void TakeGoods(ResponsePalletShopList reply)
    {
        model.player.db_player = reply.player;
        (model, changeMoney) = (model with { pallet_shop = reply.pallet_shop }, reply.change_price);
    }

    private void RefreshList()
    {
        view.SetModel(model);
        UpdateChangeButton();
    }

    private void UpdateChangeButton()
    {
        shownSecond = ApiCaller.Instance.GetCurrentServerUT();
        var left = UntilFreeChange;
        view.SetChangeButton(paid: left > TimeSpan.Zero);
        if (left > TimeSpan.Zero) view.SetButtonTime(left);
    }

    private void OpenChangeDialog() => Dialogs.OpenDialog903_1_8(
        changeMoney, model.player.wallet.hasCoins, model.player.db_player.pallet_shop_change_count,
        Dialogs.CbEventClose, () => ExecApiReceiveChange(paid: true), CbGoShopTop);

    private bool ExecApiReceiveChange(bool paid)
    {
        CloseDialog();
        view.SetParamItem(null);
        var api = Calls.API_GetPalletShopChange;
        api.Request.use_jewel = paid && UntilFreeChange > TimeSpan.Zero;       // the question may have stood there for hours
        SendCovered(api, reply => model = model with { player = reply.player, pallet_shop = reply.pallet_shops }, onEnd: RefreshList);
        return true;
    }

    private void OpenBuyDialog(Packdata.PalletShop entry)
    {
        var (currency, price, balance) = entry.IsTypeCredit
            ? (eStrTxtIcon.Coin, (int)entry.master_content.price_credit, model.player.db_player.credit)
            : (eStrTxtIcon.Diagram, (int)entry.master_content.price_jewel, model.player.wallet.hasCoins);
        var dye = entry.master_material;
        Dialogs.OpenDialog903_1_3(
            dye.name, dye.asset_id_icon, currency, price, balance, Dialogs.CbEventClose, () => Buy(entry), CbGoShopTop);
    }

    private bool Buy(Packdata.PalletShop entry)
    {
        var (api, dye) = (Calls.API_GetPalletShopBuy, entry.master_material);
        api.Request.content_id = (int)entry.master_content.id;
        SendCovered(api, reply =>
        {
            var before = model.Held(dye);
            model = new(reply.player, reply.pallet_shops, reply.materials);
            RefreshList();
            CloseDialog();
            Dialogs.OpenDialog903_1_4(dye.name, before, model.Held(dye), dye.asset_id_icon, Dialogs.CbEventClose);
        });
        return true;
    }

    private bool CbGoShopTop()
    {
        Push(eSCENE.S109_1_Shop);
        return Dialogs.CbEventClose();
    }
}
