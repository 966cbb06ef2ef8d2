/*
 * Hands out calls to the game server, addressed and ready to be filled with a request. Each
 * property pairs a call type with a path and passes both to Call, which adds the base address,
 * lets Create make and set up the object, and then settles whether the body needs the session's
 * key. The token kept here is copied into a call when it is made, so SetAuthToken has to come
 * before the property is read. Nothing is sent until the call's ExecApi runs.
 */
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

namespace VeskNetwork.Api;

/// <summary>Every path of the game server. Each read of a property makes a new call, which serves one request.</summary>
public sealed class ApiFactory
{
    private string authToken = "";

    public ApiCaller nwm => ApiCaller.Instance;

    /// <summary>
    /// With useKey false the body is sealed under a null key, so the session needs none yet. The
    /// empty token is only a starting value: for a call without a key, ApiBase's Post puts
    /// Session.NativeSessionID in its place.
    /// </summary>
    public ApiCdnVersion Api_CdnVersion => Call<ApiCdnVersion>("/system/cdn_version", useKey: false, useToken: false);
    public ApiAppVerCheck Api_AppVerCheck => Call<ApiAppVerCheck>("/system/version", useKey: false, useToken: false);
    public ApiLoginPrepare API_LoginPrepare => Call<ApiLoginPrepare>("/system/login_prepare", useKey: false, useToken: false);
    /// <summary>
    /// Starts without a token but keeps the key, so GetEncryptedPayload throws and nothing is sent
    /// unless the session already holds a SharedSecurityKey.
    /// </summary>
    public ApiLoginVerify API_LoginVerify => Call<ApiLoginVerify>("/native/session", useToken: false);
    /// <summary>
    /// Login and registration share one call type and differ only in the path, so a change to
    /// ApiLoginFinal reaches both.
    /// </summary>
    public ApiLoginFinal API_Login => Call<ApiLoginFinal>("/system/login", useKey: false);
    public ApiLoginFinal API_Register => Call<ApiLoginFinal>("/system/new_user", useKey: false);
    public ApiInternalID API_InternalID => Call<ApiInternalID>("/system/internalid");
    public ApiAssetBundleList API_AssetBundle => Call<ApiAssetBundleList>("/system/asset_bundles", useKey: false);
    public ApiTest DebugAPI_TutorialCharacterInsert => Call<ApiTest>("/dbg/skip_tutorial");
    public ApiTest DebugAPI_InsertPreset => Call<ApiTest>("/dbg/present");
    public ApiTest DebugAPI_Echo => Call<ApiTest>("/echo");

    /// <summary>
    /// From here to the end of the list the defaults of Call hold: each call starts with the
    /// factory's token and needs the session's key.
    /// </summary>
    public ApiHome API_Home => Call<ApiHome>("/home");
    public ApiHomeCommunication API_HomeCommunication => Call<ApiHomeCommunication>("/home/communication");
    public ApiHomeVrTalk API_HomeVrTalk => Call<ApiHomeVrTalk>("/home/vr_talk");
    public ApiNewPlayer API_NewPlayer => Call<ApiNewPlayer>("/player/new_player");
    public ApiPlayerUpdate API_PlayerUpdate => Call<ApiPlayerUpdate>("/player/update");
    public ApiPlayerFind API_PlayerFind => Call<ApiPlayerFind>("/player/find");
    public ApiFollowList API_FollowList => Call<ApiFollowList>("/follow/list");
    public ApiFollowNew API_FollowNew => Call<ApiFollowNew>("/follow/new");
    public ApiFollowRemove API_FollowRemove => Call<ApiFollowRemove>("/follow/remove");
    public ApiEventHome API_EventHome => Call<ApiEventHome>("/event/home");

    public ApiQuestList API_QuestList => Call<ApiQuestList>("/quest/list");
    public ApiQuestStart API_QuestStart => Call<ApiQuestStart>("/quest/start");
    public ApiGetQuestCache API_QuestCache => Call<ApiGetQuestCache>("/quest/get_cache");
    public ApiQuestResume API_QuestResume => Call<ApiQuestResume>("/quest/resume");
    public ApiQuestRetire API_QuestRetire => Call<ApiQuestRetire>("/quest/retire");
    public ApiQuestContinue API_QuestContinue => Call<ApiQuestContinue>("/quest/continue");
    public ApiQuestEnd API_QuestEnd => Call<ApiQuestEnd>("/quest/end");
    public ApiAdventureList API_AdventureList => Call<ApiAdventureList>("/collection/adventure_list");

    public ApiMemberList API_MemberList => Call<ApiMemberList>("/member/list");
    public ApiBadgeList API_BadgeList => Call<ApiBadgeList>("/badge/list");
    public ApiBadgeEnhance API_BadgeEnhance => Call<ApiBadgeEnhance>("/badge/enhance");
    public ApiBadgeSell API_BadgeSell => Call<ApiBadgeSell>("/badge/sell");
    public ApiBadgeLock API_BadgeLock => Call<ApiBadgeLock>("/badge/lock");
    public ApiPboxList API_PboxList => Call<ApiPboxList>("/pbox/list");
    public ApiPboxReceive API_PboxReceive => Call<ApiPboxReceive>("/pbox/receive");
    public ApiOrderList API_OrderList => Call<ApiOrderList>("/order/list");
    public ApiOrderReceive API_OrderReceive => Call<ApiOrderReceive>("/order/receive");

    public ApiGachaList API_GachaList => Call<ApiGachaList>("/gacha/list");
    /// <summary>
    /// This call and the next leave the factory with the same type and differ only in the path, so
    /// mixing them up would still compile.
    /// </summary>
    public ApiGacha API_GachaJewel => Call<ApiGacha>("/gacha/jewel");
    public ApiGacha API_GachaFp => Call<ApiGacha>("/gacha/friend");
    public ApiTutorialCharaSelectInfo API_GetTutorialCharaSelectInfo => Call<ApiTutorialCharaSelectInfo>("/tutorial/character_select_info");
    public ApiTutorialGacha API_TutorialGacha => Call<ApiTutorialGacha>("/tutorial/gacha");
    public ApiShopJewel API_ShopJewel => Call<ApiShopJewel>("/shop/jewel");
    public ApiPaymentPrepare API_PaymentPrepare => Call<ApiPaymentPrepare>("/payment/prepare");
    public ApiPaymentSubmit API_PaymentSubmit => Call<ApiPaymentSubmit>("/payment/submit");
    public ApiBirthMonthGet API_BirthMonthGet => Call<ApiBirthMonthGet>("/birthmonth/get");
    public ApiBirthMonthUpdate API_BirthMonthUpdate => Call<ApiBirthMonthUpdate>("/birthmonth/update");
    public ApiGetSummary API_GetSummary => Call<ApiGetSummary>("/coin/get_summary");
    public ApiTradeList API_TradeList => Call<ApiTradeList>("/trade/list");
    public ApiTradeExec API_TradeExec => Call<ApiTradeExec>("/trade/exec");
    public ApiApRecovery API_ApRecovery => Call<ApiApRecovery>("/supply/ap_recover");

    public ApiCostumeUpdate API_CustomUpdate => Call<ApiCostumeUpdate>("/costume/update");
    public ApiCostumeTransKit API_CostumeTransKit => Call<ApiCostumeTransKit>("/costume/trans_kit");
    public ApiCostumeSellKit API_CostumeSellKit => Call<ApiCostumeSellKit>("/costume/sell_kit");
    public ApiCostumeDye API_CostumeDye => Call<ApiCostumeDye>("/costume/dye");
    public ApiCostumeDelete API_CostumeDelete => Call<ApiCostumeDelete>("/costume/delete");
    public ApiCostumePalletTrade API_CostumePalletTrade => Call<ApiCostumePalletTrade>("/costume/pallet_trade");
    public ApiCostumeIncreaseCapacity API_CostumeIncreaseCapacity => Call<ApiCostumeIncreaseCapacity>("/costume/increase_capacity");
    public ApiPalletShopList API_GetPalletShopList => Call<ApiPalletShopList>("/pallet_shop/list");
    public ApiPalletShopBuy API_GetPalletShopBuy => Call<ApiPalletShopBuy>("/pallet_shop/buy");
    public ApiPalletShopChange API_GetPalletShopChange => Call<ApiPalletShopChange>("/pallet_shop/change");

    public static ApiFactory getInstance() => ApiCaller.Instance.Factory;

    /// <summary>
    /// Takes the address as it stands, without adding the base, and leaves isUseSSK as the new
    /// object has it, since IApi does not know that field.
    /// </summary>
    public static T Create<T>(string url, string token) where T : IApi, new()
    {
        var api = new T();
        api.Setup(url, token);
        return api;
    }

    /// <summary>
    /// The url must be complete, unlike the paths above. Call is bypassed, so isUseSSK keeps
    /// ApiTest's own setting, which ApiBase starts at true.
    /// </summary>
    public ApiTest CreateApiTest(string url) => Create<ApiTest>(url, authToken);

    /// <summary>
    /// Reaches only calls made afterwards; one already handed out keeps its copy, though Post may
    /// replace it when sending.
    /// </summary>
    public void SetAuthToken(string token) => authToken = token;

    private T Call<T>(string path, bool useKey = true, bool useToken = true) where T : ApiBase, new()
    {
        // Each path starts with a slash and the base ends without one, so a base ending in /api
        // and the path /home give /api/home. The base is read now, so a later change of IsJudge
        // does not move this call.
        var api = Create<T>(Config.ApiBaseURL + path, useToken ? authToken : "");
        // Must be set before ExecApi builds the body. It settles the reply too, which is
        // deciphered with the key chosen for the body.
        api.isUseSSK = useKey;
        return api;
    }
}
