using VeskNetwork.Api.Instance;
using ZevLib;

/// <summary>The player exchanges coupons and what events bring for goods.</summary>
public sealed class S111_Coupon : ShopScreen
{
    private ModelS111_Coupon model = null!;
    private ViewS111_Coupon view = null!;

    /// <summary>What is said after the exchange that is under way.</summary>
    private string _m_responceDialog = "";

    protected override void RequestNetworkAPI() => Send(Calls.API_TradeList, reply =>
    {
        reply.Dump();
        (model, APIRequestComplete) = (ModelS111_Coupon.CreateModel(reply.trades, Cache), true);
    });

    protected override void LoadEntry()
    {
        LoadUI(ViewS111_Coupon.Template, main: true);
        LoadPartner(model.player, model.characters);
    }

    protected override void LoadFinish()
    {
        view = new ViewS111_Coupon(uiObjTable[ViewS111_Coupon.Template]);
        view.SetCharaImage(PartnerPicture);
        ViewRefresh();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_111_Return": Pop(); return true;
            case "BT_GetItem": AskToTrade(view.GetListID(info.buttonID)); return true;
            case "BT_Info": return true;
            default: return false;
        }
    }

    private void ViewRefresh()
    {
        view.SetCrystal(model.player?.wallet.hasCoins ?? 0);
        view.ClearList();
        foreach (var trade in model.Displayed) view.AddList(RowOf(trade));
        view.SelectTab(view._m_selectTab, model.Tabs);
    }

    private ViewS111_Coupon.TItemInfo RowOf(Packdata.Trade trade)
    {
        var (offer, cost) = (trade.master_shop_content, model.GetMaterialInfo(trade));
        return new()
        {
            _m_id = offer.id,
            _m_tabID = offer.tab_id,
            _m_title = offer.name,
            _m_assetID = offer.asset_id,
            _m_restNum = trade.EnableCount,
            _m_couponName = cost.Name,
            _m_couponNum = cost.Needed,
            _m_ownedNum = cost.Owned,
            _m_numExp01 = offer.suffix,
            _m_numExp02 = cost.Unit,
        };
    }

    private void AskToTrade(int id)
    {
        var dialogs = DialogManager.Instance;
        if (model.IsTrade(id, out var cost, out var goods))
            dialogs.OpenText("交換確認", $"{cost.Name} {cost.Needed}枚と{goods}を交換しますか？", "キャンセル", null, "交換", () => ApiExecTrade(id));
        else
            dialogs.OpenText("素材が足りません", $"素材が足りないため交換できません。\n\n「{cost.Name}」\n必要数{cost.Needed} , 所持数{cost.Owned} ", null);
    }

    private bool ApiExecTrade(int id)
    {
        _m_responceDialog = model.Find(id)!.master_shop_content.description;
        var api = Calls.API_TradeExec;
        api.Request.shop_content_id = id;
        SendCovered(api, reply => CbAPExecTrade(id, reply));
        ShopVoice.PlayVoice(ShopVoice.VOICE_TYPE.SELECT);
        return true;
    }

    private void CbAPExecTrade(int id, ResponseTradeExec reply)
    {
        model = ModelS111_Coupon.CreateModel(reply.trades, Cache);
        ViewRefresh();
        ShopVoice.PlayVoice(model.Find(id) is { EnableCount: > 0 } ? ShopVoice.VOICE_TYPE.BUY : ShopVoice.VOICE_TYPE.SOLD_OUT);
        if (_m_responceDialog != "") DialogManager.Instance.OpenText("解放", _m_responceDialog, null);
    }
}
