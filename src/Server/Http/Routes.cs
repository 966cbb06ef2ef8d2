/*
 * Ties each API path to the rule that answers it, wrapped so that most rules receive a parsed
 * request instead of bytes. Api looks a path up with Find and calls the Handle of the route inside
 * a store transaction. An open route gets a Call and JSON opened without a key; a player route
 * gets a Player and JSON opened with the session's key. Open, BeforePlayer and Play build these
 * handles and settle which checks come before the rule. After a player route returns, Api saves
 * the player, and a Refusal thrown on the way skips that save.
 */
namespace Server;

/// <summary>
/// Api.Run tests for OpenRoute and casts whatever else it gets to PlayerRoute, so a third kind of
/// route would need its own branch there.
/// </summary>
internal abstract record Route;

/// <summary>A path that is called before there is a session, and so without a key.</summary>
internal sealed record OpenRoute(Func<Call, byte[], object> Handle) : Route;

/// <summary>A path that acts for the account whose token and key the request carries.</summary>
internal sealed record PlayerRoute(Func<Player, byte[], object> Handle) : Route;

/// <summary>Every path of the API and the rule that answers it.</summary>
internal static class Routes
{
    /// <summary>
    /// Paths match in exact case and without the /api prefix. The entries are set through the
    /// indexer, so a second entry for the same path would replace the first without an error. The
    /// wrapper, not the first part of the path, decides what a call needs: /system/internalid
    /// requires a session and a player, unlike the other /system paths.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Route> Game = new Dictionary<string, Route>
    {
        ["/system/cdn_version"] = Open<RequestCdnVersion>((_, _) => new ResponseCdnVersion { version = Archives.Version }),
        ["/system/version"] = Open<RequestAppVerCheck>((_, _) => new ResponseAppVerCheck { version = Archives.Version }),
        ["/system/asset_bundles"] = Open<RequestAssetBundleList>((call, _) =>
            new ResponseAssetBundleList { asset_bundles = call.Services.Archives.Names() }),
        ["/system/login_prepare"] = Open<RequestNone>((call, _) => Accounts.PrepareLogin(call)),
        ["/system/login"] = Open<RequestLoginFinal>(Accounts.Login),
        ["/system/new_user"] = Open<RequestLoginFinal>(Accounts.Register),
        ["/system/internalid"] = Play(_ => Accounts.SupportIds()),

        ["/player/new_player"] = BeforePlayer(FirstRun.NewPlayer),
        ["/tutorial/character_select_info"] = Play(FirstRun.Choices),
        ["/tutorial/gacha"] = Play<RequestTutorialGacha>(FirstRun.Draw),

        ["/home"] = Play(Home.Visit),
        ["/home/communication"] = Play<RequestHomeCommunication>(Home.Communication),
        ["/home/vr_talk"] = Play(Home.VrTalks),
        ["/event/home"] = Play(player => new ResponseEventHome { events = player.EventPacks() }),
        ["/player/update"] = Play<RequestPlayerUpdate>(Home.UpdatePlayer),
        ["/member/list"] = Play(Home.Members),
        ["/supply/ap_recover"] = Play<RequestApRecovery>(Stamina.Recover),

        ["/player/find"] = Play<RequestPlayerFind>(Follows.Find),
        ["/follow/list"] = Play(Follows.List),
        ["/follow/new"] = Play<RequestFollowNew>(Follows.Add),
        ["/follow/remove"] = Play<RequestFollowRemove>(Follows.Remove),

        ["/badge/list"] = Play(Badges.List),
        ["/badge/enhance"] = Play<RequestBadgeEnhance>(Badges.Enhance),
        ["/badge/sell"] = Play<RequestBadgeSell>(Badges.Sell),
        ["/badge/lock"] = Play<RequestBadgeLock>(Badges.Lock),

        ["/pbox/list"] = Play(PresentBox.List),
        ["/pbox/receive"] = Play<RequestPboxReceive>(PresentBox.Receive),
        ["/order/list"] = Play(Orders.List),
        ["/order/receive"] = Play<RequestOrderReceive>(Orders.Receive),

        ["/gacha/list"] = Play(Draws.List),
        ["/gacha/jewel"] = Play<RequestGacha>(Draws.WithJewels),
        ["/gacha/friend"] = Play<RequestGacha>(Draws.WithFollowPoints),

        ["/shop/jewel"] = Play(JewelShop.List),
        ["/coin/get_summary"] = Play(JewelShop.Summary),
        ["/birthmonth/get"] = Play(player => new ResponseBirthMonthGet { birth_year_month = player.Row.birth_month }),
        ["/birthmonth/update"] = Play<RequestBirthMonthUpdate>(JewelShop.SetBirthMonth),
        ["/payment/prepare"] = Play<RequestPaymentPrepare>(JewelShop.Prepare),
        ["/payment/submit"] = Play<RequestPaymentSubmit>(JewelShop.Submit),
        ["/trade/list"] = Play(Trades.List),
        ["/trade/exec"] = Play<RequestTradeExec>(Trades.Take),

        ["/quest/list"] = Play(QuestList.Quests),
        ["/collection/adventure_list"] = Play(QuestList.Adventures),
        ["/quest/start"] = Play<RequestQuestStart>(Quests.Start),
        ["/quest/get_cache"] = Play(Quests.Current),
        ["/quest/resume"] = Play<RequestQuestResume>(Quests.Resume),
        ["/quest/continue"] = Play(Quests.Continue),
        ["/quest/retire"] = Play(Quests.Retire),
        ["/quest/end"] = Play(Quests.End),

        ["/costume/update"] = Play<RequestCostumeUpdate>(Wardrobe.Dress),
        ["/costume/trans_kit"] = Play<RequestCostumeTransKit>(Wardrobe.Sew),
        ["/costume/sell_kit"] = Play<RequestCostumeSellKit>(Wardrobe.SellKits),
        ["/costume/delete"] = Play<RequestCostumeDelete>(Wardrobe.Delete),
        ["/costume/increase_capacity"] = Play(Wardrobe.Enlarge),
        ["/costume/dye"] = Play<RequestCostumeDye>(Dyeing.Dye),
        ["/costume/pallet_trade"] = Play<RequestCostumePalletTrade>(Dyeing.TradeIn),
        ["/pallet_shop/list"] = Play(DyeShop.List),
        ["/pallet_shop/buy"] = Play<RequestPalletShopBuy>(DyeShop.Buy),
        ["/pallet_shop/change"] = Play<RequestPalletShopChange>(DyeShop.Change),
    };

    /// <summary>
    /// The entries built directly as PlayerRoute still need a session, but skip Play's test for an
    /// existing player, its FollowClock and its parsing. Echo therefore receives the JSON as raw
    /// bytes. A handler may also return bytes, which Envelope.Zip packs as finished text.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Route> Dev = new Dictionary<string, Route>
    {
        ["/dbg/skip_tutorial"] = new PlayerRoute((player, _) => SampleAccount.Become(player)),
        ["/dbg/present"] = Play<Development.PresentRequest>(Development.Present),
        ["/echo"] = new PlayerRoute(Development.Echo),
        ["/dbg/quest/inject"] = new PlayerRoute(Development.Echo),
        ["/dbg/sarlo_full"] = new PlayerRoute(Development.Echo),
    };

    /// <summary>
    /// Game is asked first, so a Dev entry cannot replace a path of the game. With dev false, /echo
    /// gives null, which Api answers with NotFound before it opens the body or starts a
    /// transaction.
    /// </summary>
    public static Route? Find(string path, bool dev) => Game.GetValueOrDefault(path) ?? (dev ? Dev.GetValueOrDefault(path) : null);

    /// <summary>
    /// Parsing happens before the rule is entered, so a rule never sees a request that could not be
    /// read; the call ends with Error.Invalid instead.
    /// </summary>
    private static OpenRoute Open<TRequest>(Func<Call, TRequest, ResponseBase> rule) =>
        new((call, json) => rule(call, Json.ReadRequest<TRequest>(json)));

    /// <summary>
    /// For a session that has no player yet, which Play would refuse with Error.NoPlayer.
    /// FollowClock is not called here either.
    /// </summary>
    private static PlayerRoute BeforePlayer(Func<Player, ResponseBase> rule) => new((player, json) =>
    {
        // The result is dropped; the read is there to refuse a body that does not parse before the
        // rule changes anything.
        Json.ReadRequest<RequestNone>(json);
        return rule(player);
    });

    /// <summary>
    /// A rule that takes no request still has its body parsed as RequestNone, so broken JSON is
    /// refused here as well.
    /// </summary>
    private static PlayerRoute Play(Func<Player, ResponseBase> rule) => Play<RequestNone>((player, _) => rule(player));

    private static PlayerRoute Play<TRequest>(Func<Player, TRequest, ResponseBase> rule) => new((player, json) =>
    {
        // The order matters: without a player the call ends before FollowClock touches it, and
        // FollowClock has run by the time the rule sees the player. The body is parsed last, as an
        // argument of the rule.
        Refusal.Unless(player.Exists, Error.NoPlayer);
        player.FollowClock();
        return rule(player, Json.ReadRequest<TRequest>(json));
    });
}
