/*
 * Lets the player look through one draw's badges and buy one or several with jewels, or one with a
 * ticket. LoadFinish builds the view and calls OnRefresh, which copies the wallet and the model
 * into it. A draw button goes through Confirm to a question, and the accept callback of that
 * question ends in CallGachaApi, where the request is filled and sent.
 */
using VeskNetwork.Api;
using ZevLib;
using static GameSettings;
using static VeskSceneDefine;

/// <summary>A draw for jewels or a ticket: the player looks through its badges, and draws one or nine.</summary>
public sealed class S350_2_GachaInfo : DrawScreen
{
    private const string TicketIcon = "Icon/Item/item_0015";
    private const string GoldenTicket = "sup_gacha_sr_ticket";

    private UIWebViewDialog? dialog;
    private int jewels;

    protected override string? DrawCode => StatusManager.Instance.SceneData.Gacha._m_gachaID;

    private Packdata.GachaCost Costs => model.gachaPack.costs;

    public static void playVoice(int count) =>
        GachaVoice.PlayVoice(count == 1 ? GachaVoice.VOICE_TYPE.GACHA_SHORT : GachaVoice.VOICE_TYPE.GACHA_LONG);

    public override void OnRefresh()
    {
        if (CachedOrHome(Cache.TryGetPlayerPack()) is not { } player) return;
        // Kept in a field because JewelQuestion shows the balance later, as it stood at the last
        // refresh.
        jewels = player.wallet.hasCoins;
        view.SetParam(player.db_player.follow_point, jewels);
        // The cost getters give null for a price below 1. Such an offer gets the number 0 here,
        // and the next lines hide its button.
        view.SetButton(model.GetGacha1Cost?.single ?? 0, model.GetGacha9Cost?.multi ?? 0, ticketUse: 1, model.GachaTicke);
        if (model.GetGacha1Cost == null) HideOffer("BT_GACHA_ONCE", "fc_bt_common_08_001");
        if (model.GetGacha9Cost == null) HideOffer("BT_GACHA_9REN", "fc_bt_common_08_002");
        view.EnableButtonTicket(model.GachaTicke > 0);
        // A draw that takes a ticket shows this button even if the player owns none; it is then
        // visible but disabled.
        view.SetActive("BUTTON", "Ticket", model.GetGachaTCost != null);
        ShowLineUp(model.badgeList);
    }

    /// <summary>The odds as a dialog. The button shows the server's page instead.</summary>
    public void ClickDialogGachaInfo()
    {
        var draw = model.gachaPack;
        // Rates and names are paired by position, so the server's list has to run from N up to SR.
        // Rates of 60, 25, 10 and 5 give SR：5％ on top and N：60％ at the bottom. Zip stops at the
        // shorter side, so a fifth rate would be left out.
        var byRarity = draw.rarity_rates.Zip(["N", "HN", "R", "SR"], (rate, name) => $"{name}：{rate}％\n").Reverse();
        var byBadge = draw.rates.Select(entry => $"{entry.name}：{entry.rate}％\n");
        DialogManager.Instance.OpenDialog110_8(
            "ガチャの提供割合", $"◆レアリティ別確率\n\n{string.Concat(byRarity)}\n\n◆提供割合一覧\n\n{string.Concat(byBadge)}\n\n");
    }

    protected override void LoadEntry()
    {
        base.LoadEntry();
        Load(TicketIcon, isBundle: true);
    }

    protected override void LoadFinish()
    {
        MakeView(ViweS350_2_GachaInfo.eTYPE.RJ, GetResourceSprite(TicketIcon));
        if (Costs.supply_use == GoldenTicket) view.ConfirmSSRTicket();
        OnRefresh();
    }

    /// <summary>
    /// OnRefresh asks for no selection, so the first badge is chosen here.
    /// </summary>
    protected override void InitFinish() => view.SelectBadge(0);

    protected override bool OnGUIEvent(EventInfo info)
    {
        // While the web page is open, presses on this screen's own buttons are ignored.
        if (info.type != EventTrigger.Type.PointerClick || dialog is { IsActive: true }) return false;
        switch (info.buttonName)
        {
            case "BT_BACK": Pop(); return true;
            case "BadgeRect": view.SelectBadge(info.buttonID); return true;
            case "BT_GACHA_ONCE": Confirm(JewelQuestion(Costs.single, times: ""), OnceGacha); return true;
            case "BT_GACHA_9REN": Confirm(JewelQuestion(Costs.multi, times: $"{Multi}回"), SameGacha); return true;
            case "BT_GACHA_TICKET": Confirm(TicketQuestion(), TicketGacha); return true;
            case "BT_GACHA_INFO": (dialog ??= new(GameObject)).Open(UIWebViewDialog.URL_GACHARETIO); return true;
            default: return false;
        }
    }

    private static void Confirm(string question, DialogManager.CbFuncBtEvent draw) =>
        DialogManager.Instance.OpenText("確認", question, "キャンセル", null, "ガチャをする", draw);

    private string JewelQuestion(int price, string times) =>
        $"{PaidCurrencyName}を{price}個消費して{times}レアガチャを回します。\nよろしいですか？　\n\n所持{PaidCurrencyName}数　{jewels}個\n";

    private string TicketQuestion() => $"ガチャチケットを1枚消費してレアガチャを回します。\nよろしいですか？\n\n所持ガチャチケット　{model.GachaTicke}枚\n";

    private void HideOffer(string button, string frame)
    {
        // The button and its frame are reached by different names, so both have to be switched
        // off.
        view.SetButtonActive(button, false);
        view.GetRootObject()?.FindBelow(frame)?.SetActive(false);
    }

    private bool OnceGacha() => CallGachaApi(count: 1);

    private bool SameGacha() => CallGachaApi(Multi);

    private bool TicketGacha() => CallGachaTicketApi(useTicket: 1);

    private bool CallGachaTicketApi(int useTicket) => CallGachaApi(count: 1, useTicket);

    private bool CallGachaApi(int count, int useTicket = 0)
    {
        // The three request fields are set on each call, so a jewel draw sends use_ticket 0 even
        // right after a ticket draw.
        var api = Calls.API_GachaJewel;
        (api.Request.gacha_code, api.Request.count, api.Request.use_ticket) = (model.gachaPack.gacha_code, count, useTicket);
        // The price is not compared with the balance before sending. If the server reports too few
        // jewels, this handler offers the way to the jewel shop.
        api.AddGameError(Error.TooFewJewels, CbGameErrorJewelShort);
        SendCovered(api, CbGachaSuccess);
        return true;
    }

    private void CbGameErrorJewelShort() => DialogManager.Instance.OpenText(
        "ガチャ失敗", $"{PaidCurrencyName}が足りないためガチャができません。\n{PaidCurrencyName}購入画面に移動しますか？\n", "いいえ", null, "はい", JewelScenePush);

    private bool JewelScenePush()
    {
        Push(eSCENE.S110_1_BillingShop);
        return true;
    }
}
