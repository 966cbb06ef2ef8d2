using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;

/// <summary>The shop for jewels. Before the first purchase the player says when they were born.</summary>
public sealed partial class S110_1_BillingShop : ShopScreen
{
    private const float SecondsForStore = 30;

    private ModelS110_1_BillingShop model = null!;
    private ViewS110_1_BillingShop view = null!;
    private UIWebViewDialog dialog = null!;
    private DialogParts_31 _m_dialogParts = null!;

    /// <summary>The server knows no month of birth.</summary>
    private bool _m_isOpenAgeSelectDialog;

    private bool _m_isSale => model.IsFirstPurchase;

    public static string GetInjectJsonForPresent(string code) => Json.Write(new Dictionary<string, string> { ["code"] = code });

    /// <summary>A month of birth that the server refuses is asked for again.</summary>
    public override void CbRequestFatalError(ApiException error)
    {
        var text = VeskErrorCode.SearchCode(error.game_errorcode)._m_text;
        if (_m_isOpenAgeSelectDialog) DialogManager.Instance.OpenText(IApiErrorScreen.Title, text, OpenDialogAgeSelect);
        else base.CbRequestFatalError(error);
    }

    protected override void RequestNetworkAPI() => Send(Calls.API_ShopJewel, reply =>
    {
        CreateModel(reply);
        RequestBirthMonth();
    });

    protected override void LoadEntry()
    {
        LoadUI(ViewS110_1_BillingShop.Template, main: true);
        LoadPartner(model.player, model.characters);
    }

    protected override bool LoadWait()
    {
        if (_m_inAppPurchase.IsInitalizeCompleted || hasStoreFailed) return true;
        if (Time.SinceStart - _m_inAppPurchaseInitializeStartTime <= SecondsForStore) return false;
        Log.Info("InAppPurchase Initialize WaitTime Over");
        CbInAppPurchaseInitializeFailure();
        return true;
    }

    protected override void LoadFinish()
    {
        view = new ViewS110_1_BillingShop(uiObjTable[ViewS110_1_BillingShop.Template]);
        view.SetCharaImage(PartnerPicture);
        OnRefresh();
        if (_m_isSale) ShopVoice.PlayVoice(ShopVoice.VOICE_TYPE.SALE);
        dialog = new UIWebViewDialog(GameObject);
    }

    public override void OnRefresh()
    {
        view.SetCrystal(model.player.wallet.hasCoins);
        view.SetPosterActive(_m_isSale);
        CreateItemList();
    }

    protected override void StartScene()
    {
        if (_m_isOpenAgeSelectDialog) OpenDialogAgeSelect();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick || dialog.IsActive) return false;
        switch (info.buttonName)
        {
            case "BT_BillingShop_Return": Pop(SceneBack); return true;
            case "BT_Item": DrawPresentBtn(view.GetSelectItem(info.buttonID)); return true;
            case "BT_BillingShop_LowInfo": OpenLawInfoDialog1(); return true;
            case "BT_BillingShop_LowInfo2": OpenLawInfoDialog2(); return true;
            case "BT_BillingShop_MoneyInfo": ApiRequestLawInfo(); return true;
            default: return false;
        }
    }

    // Maintenance may end the screen in the middle of a purchase.
    protected override void Term() => EventManager.Instance.Disable = false;

    private static void SceneBack(SceneRootBase root) => (root as Battle)?.ReturnFromShopJewel = true;

    private static void CbRequestSuccessSummary(ResponseGetSummary reply) =>
        DialogManager.Instance.OpenDialogPayInfomation(reply.has_paid_coins, reply.has_free_coins);

    private void OpenLawInfoDialog1() => dialog.Open(UIWebViewDialog.URL_PAYMENT);

    private void OpenLawInfoDialog2() => dialog.Open(UIWebViewDialog.URL_SCT);

    private void ApiRequestLawInfo() => SendCovered(Calls.API_GetSummary, CbRequestSuccessSummary);

    private void CreateModel(ResponseShopJewel reply)
    {
        model = new(reply.player_pack, reply.characters, reply.contents);
        OpenStore(reply.contents);
    }

    private void CreateItemList() => view.SetList([.. model.shopJewelContents.Where(content => content.IsDisplay).Select(content =>
        new ViewS110_1_BillingShop.TInfo
        {
            _m_shopItemID = content.id,
            _m_name = content.name,
            _m_money = (int)content.price,
            _m_sale = _m_isSale ? "初回限定" : "",
            _m_bonus = content.GetBonusText(_m_isSale),
            _m_assetID = content.assetId,
        })]);

    private void RequestBirthMonth() => Send(Calls.API_BirthMonthGet, reply =>
        (_m_isOpenAgeSelectDialog, APIRequestComplete) = (string.IsNullOrEmpty(reply.birth_year_month), true));

    private bool OpenDialogAgeSelect()
    {
        _m_dialogParts = DialogManager.Instance.OpenDialogAgeSelect(RegisterAgeSelectDialog, CbClose);
        return true;
    }

    private bool RegisterAgeSelectDialog()
    {
        RequestBirthMonthUpdate($"{_m_dialogParts.GetYear()}-{_m_dialogParts.GetMonth():D2}");
        return DialogManager.Instance.CbEventClose();
    }

    private void RequestBirthMonthUpdate(string month)
    {
        var api = Calls.API_BirthMonthUpdate;
        api.Request.birth_year_month = month;
        SendCovered(api, _ => _m_isOpenAgeSelectDialog = false);
    }

    private bool CbClose()
    {
        Pop(SceneBack);
        return DialogManager.Instance.CbEventClose();
    }
}
