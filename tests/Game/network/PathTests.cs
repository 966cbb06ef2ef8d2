using System.Text.Json.Nodes;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class PathTests : NetworkTest
{
    private const string Home = "player_pack gacha_info banner pbox information login_bonus server_time order_count present_count "
        + "flags characters costumes communication emblems supplies materials events";

    private const string Quest = "cache update_result user_resources";
    private const string Received = "all success failed after new_badge_ids convergence item_convert new_character new_emblem overflow";
    private const string Drawn = "receive_event fp_use jewel_use player badges characters supplies materials omake";

    private const string AfterDraw = "time player_pack characters badges supplies materials "
        + "-responseQuestList -responseQuestExec responseGacha -responseAdventureList -responseHomeVrTalk";

    // What the cache drops has a minus. The quest replies here bring resources that are empty, which drops only the player.
    private static readonly (string Path, string Request, string Reply, string Cache)[] Paths =
    [
        ("/system/cdn_version", "app_ver", "version is_judge", ""),
        ("/system/version", "app_ver", "is_judge version", ""),
        ("/system/login_prepare", "", "nativeToken", ""),
        ("/native/session", "nativeToken uuid deviceType", "nativeSessionId sharedSecurityKey", ""),
        ("/system/login", "nsid device_type name", "nsid", ""),
        ("/system/new_user", "nsid device_type name", "nsid", ""),
        ("/system/internalid", "", "tagname k", ""),
        ("/system/asset_bundles", "device_type", "asset_bundles", ""),
        ("/dbg/skip_tutorial", "", "", ""),
        ("/dbg/present", "", "", ""),
        ("/echo", "", "", ""),
        ("/home", "", Home, "time player_pack characters flags costumes emblems supplies materials events"),
        ("/home/communication", "character_id", "communication", ""),
        ("/home/vr_talk", "", "vr_talks", "responseHomeVrTalk"),
        ("/player/new_player", "name", "", ""),
        ("/player/update", "fav_character fav_main_badge fav_sub_badge tutorial nickname name msg", "playerdb user", "db_player db_user"),
        ("/player/find", "visible_nuid", "target", ""),
        ("/follow/list", "", "follows recommends", ""),
        ("/follow/new", "follow_ids", "follows recommends", ""),
        ("/follow/remove", "follow_ids", "follows recommends", ""),
        ("/event/home", "", "events", "events"),
        ("/quest/list", "", "new_quests progress", "time responseQuestList"),
        ("/quest/start", "quest_id cache_key members", Quest, "time -player_pack responseQuestExec"),
        ("/quest/get_cache", "", Quest, "responseQuestExec"),
        ("/quest/resume", "resume_node", Quest, "responseQuestExec"),
        ("/quest/retire", "", Quest, "time -responseQuestExec"),
        ("/quest/continue", "", Quest, "responseQuestExec"),
        ("/quest/end", "", Quest, "time -player_pack responseQuestExec"),
        ("/collection/adventure_list", "", "adventures", "responseAdventureList"),
        ("/member/list", "", "player_pack characters badges", "time player_pack characters badges"),
        ("/badge/list", "", "badges db_player", ""),
        ("/badge/enhance", "badge_id level_plus", "badges db_player", "badges db_player"),
        ("/badge/sell", "badge_ids", "badges db_player", "badges db_player"),
        ("/badge/lock", "badge_id is_lock", "badges db_player", "badges"),
        ("/pbox/list", "", "presents", ""),
        ("/pbox/receive", "present_ids", Received, "-badges"),
        ("/order/list", "", "orders", ""),
        ("/order/receive", "order_ids", "presents orders", ""),
        ("/gacha/list", "", "list", "time responseGachaList"),
        ("/gacha/jewel", "gacha_code count use_ticket", Drawn, AfterDraw),
        ("/gacha/friend", "gacha_code count use_ticket", Drawn, AfterDraw),
        ("/tutorial/character_select_info", "", "character_masters", ""),
        ("/tutorial/gacha", "character_id", Received, ""),
        ("/shop/jewel", "device_type", "contents characters player_pack", "time player_pack characters"),
        ("/payment/prepare", "device_type product_id", "dravik_trans_id", ""),
        ("/payment/submit", "device_type dravik_tran_id payment_data payment_signature", "wallet db_player", "time wallet"),
        ("/birthmonth/get", "", "birth_year_month", ""),
        ("/birthmonth/update", "birth_year_month", "", ""),
        ("/coin/get_summary", "", "has_coins has_paid_coins has_free_coins", ""),
        ("/trade/list", "", "trades", ""),
        ("/trade/exec", "shop_content_id", "trades materials events", "materials events"),
        ("/supply/ap_recover", "use_rj", "supplies player_pack", "player_pack supplies"),
        ("/costume/update", "character_id costume_ids", "characters", "characters"),
        ("/costume/trans_kit", "item_ids", "costumes materials", "costumes materials"),
        ("/costume/sell_kit", "items", "player materials", "materials db_player"),
        ("/costume/dye", "costume_id materials", "costumes materials", "costumes materials"),
        ("/costume/delete", "costume_ids", "costumes", "costumes"),
        ("/costume/pallet_trade", "item_ids", "receive_event materials", "materials"),
        ("/costume/increase_capacity", "", "player", "player_pack"),
        ("/pallet_shop/list", "", "player pallet_shop change_price change_recover_time", "db_player"),
        ("/pallet_shop/buy", "content_id", "player materials pallet_shops", "player_pack materials"),
        ("/pallet_shop/change", "use_jewel", "player pallet_shops", "player_pack"),
    ];

    [Test]
    public void Every_path_has_its_keys_and_changes_its_part_of_the_cache() =>
        Assert.That(AllCalls().Select(api => Describe((dynamic)api)), Is.EqualTo(Paths));

    [Test]
    public void The_server_knows_every_path_and_opens_its_body_and_the_game_maps_every_good_reply()
    {
        SignUp();

        // The steps of a login need the platform's keys, and are tested with their chains.
        foreach (var api in AllCalls().Where(api => api is not (ApiLoginVerify or ApiLoginFinal)))
        {
            Watch((dynamic)api);
            var end = TakeEnds();

            // An empty request may well be refused, but not for its session or its cipher.
            Assert.That(end == "success" || (Wire.Sent[^1].Status == 400 && end != "fatal 1001"), $"{PathOf(api)}: {end}");
        }
    }

    [Test]
    public void Every_line_that_home_asks_for_has_its_voice()
    {
        SignUp();
        var silent = from speaker in Enumerable.Range(1, 16)
                     from line in Call(Calls.API_HomeCommunication, request => request.character_id = speaker).communication
                     let voice = $"s{line.character_id:000}_{line.voice_id}"
                     where !File.Exists(Path.Combine(Desktop.Folders.Archives, $"{voice}.bundle"))
                     select voice;
        Assert.That(silent, Is.Empty);
    }

    [Test]
    public void A_quest_brings_back_everything_that_it_has_changed()
    {
        var won = new Packdata.UserResources
        {
            badges = [new()], characters = [new()], flags = [new()], costumes = [new()], emblems = [new()], supplies = [new()], materials = [new()],
        };
        Calls.API_QuestEnd.CacheResult(new ResponseQuestExec { user_resources = won });

        var cache = Session.cache;
        object?[] kept = [cache.badges, cache.characters, cache.flags, cache.costumes, cache.emblems, cache.supplies, cache.materials];
        object?[] all = [won.badges, won.characters, won.flags, won.costumes, won.emblems, won.supplies, won.materials];
        Assert.That(kept, Is.EqualTo(all));
    }

    private static IEnumerable<ApiBase> AllCalls() =>
        typeof(ApiFactory).GetProperties().Select(path => path.GetValue(Calls)).OfType<ApiBase>();

    private static string PathOf(ApiBase api) => api.GetURL()[Config.ApiBaseURL.Length..];

    private static (string, string, string, string) Describe<TRequest, TResponse>(ApiBase<TRequest, TResponse> api)
        where TRequest : RequestBase, new() where TResponse : ResponseBase, new()
    {
        Session.cache = Filled(new ApiCache());
        Filled(Session.cache.player_pack!);
        Session.cache.UpdateCacheTime(long.MaxValue);
        var before = CacheParts();
        var pack = Session.cache.player_pack;
        api.CacheResult(Filled(new TResponse()));

        var changes = CacheParts(pack)
            .Where(part => !Equals(part.Value, before[part.Key]))
            .Select(part => (part.Value == null ? "-" : "") + part.Key);
        var requestKeys = Keys(api.GetJSON() ?? "{}").Except(["current_time", "device"]);
        return (PathOf(api), string.Join(' ', requestKeys), string.Join(' ', Keys(Json.Write(new TResponse()))), string.Join(' ', changes));
    }

    private static IEnumerable<string> Keys(string json) => JsonNode.Parse(json)!.AsObject().Select(member => member.Key);

    private static Dictionary<string, object?> CacheParts(Packdata.Player? pack = null) =>
        new object[] { Session.cache, pack ?? Session.cache.player_pack! }
            .SelectMany(record => record.GetType().GetFields().Select(field => (field.Name, Value: field.GetValue(record))))
            .ToDictionary(part => part.Name.Replace("lastUpdateUt", "time"), part => part.Value);

    /// <summary>Gives every field that is none a new, empty record.</summary>
    private static T Filled<T>(T record) where T : class
    {
        foreach (var field in typeof(T).GetFields().Where(field => field.GetValue(record) == null))
            field.SetValue(record, Activator.CreateInstance(field.FieldType));
        return record;
    }
}
