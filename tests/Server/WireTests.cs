/*
 * Checks the wire contract of the game's API: which keys a path answers, which tables it changes
 * and how it refuses bad requests. The Calls table drives two of the tests. One plays it in order
 * on a new account and sends most letters twice; the other takes its paths and requests as a base
 * for damaged bodies. The last test sends readable requests that break a rule. All three compare
 * snapshots from Stored, taken before and after, so an unwanted write shows up as a difference in
 * rows.
 */
using System.Text;
using System.Text.Json;
using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class WireTests : ServerTest
{
    /// <summary>
    /// Serves both /tutorial/gacha and /pbox/receive, so a key added to that reply has to be added
    /// here once.
    /// </summary>
    private const string Received = "all success failed after new_badge_ids convergence item_convert new_character new_emblem overflow";
    private const string Drawn = "receive_event fp_use jewel_use player badges characters supplies materials omake";
    /// <summary>
    /// Inserted into both /quest/start requests. It names badges 3 and 62 of the account, so
    /// earlier rows of the table must not sell them.
    /// </summary>
    private const string Party = """[{"character_id":5,"main_badge_id":3,"sub_badge_id":62}]""";

    // In an order in which the first sample account of a server can make them all. The last column names the tables that change.
    private static readonly (string Path, string Request, string Reply, string Changes)[] Calls =
    [
        ("/system/cdn_version", """{"app_ver":"1.1.2"}""", "version is_judge", ""),
        ("/system/version", """{"app_ver":"1.1.2"}""", "version is_judge", ""),
        ("/system/asset_bundles", """{"device_type":2}""", "asset_bundles", ""),
        ("/system/login_prepare", "{}", "nativeToken", ""),
        ("/system/new_user", """{"nsid":"SESSION","device_type":2,"name":"なまえ"}""", "nsid", "tokens"),
        ("/system/login", """{"nsid":"SESSION","device_type":2,"name":""}""", "nsid", "tokens"),
        ("/system/internalid", "{}", "tagname k", ""),
        ("/player/new_player", """{"name":""}""", "", ""),
        ("/tutorial/character_select_info", "{}", "character_masters", ""),
        ("/tutorial/gacha", """{"character_id":5}""", Received, ""),
        ("/home", """{"current_time":"2026/04/06 0:00:00","device":"pc"}""",
            "player_pack gacha_info banner pbox information login_bonus server_time order_count present_count flags characters costumes " +
            "communication emblems supplies materials events", "orders paid_periods players presents"),
        ("/home/communication", """{"character_id":2}""", "communication", ""),
        ("/home/vr_talk", "{}", "vr_talks", ""),
        ("/event/home", "{}", "events", ""),
        ("/player/update", """{"name":"","nickname":"にっく","msg":"やあ","fav_main_badge":2,"tutorial":-1}""",
            "playerdb user", "accounts players"),
        ("/player/find", """{"visible_nuid":200000101}""", "target", ""),
        ("/follow/list", "{}", "follows recommends", ""),
        ("/follow/new", """{"follow_ids":[4]}""", "follows recommends", "follows"),
        ("/follow/remove", """{"follow_ids":[1]}""", "follows recommends", "follows"),
        ("/member/list", "{}", "player_pack characters badges", ""),
        ("/badge/list", "{}", "badges db_player", ""),
        ("/badge/enhance", """{"badge_id":3,"level_plus":5}""", "badges db_player", "badges ledger orders players"),
        ("/badge/lock", """{"badge_id":4,"is_lock":1}""", "badges db_player", "badges"),
        ("/badge/sell", """{"badge_ids":[45,47]}""", "badges db_player", "badges ledger players"),
        ("/pbox/list", "{}", "presents", ""),
        ("/pbox/receive", """{"present_ids":[3,4]}""", Received, "goods presents"),
        ("/order/list", "{}", "orders", ""),
        ("/order/receive", """{"order_ids":[1,2]}""", "presents orders", "orders paid_periods presents"),
        ("/supply/ap_recover", """{"use_rj":0}""", "supplies player_pack", "goods players"),
        ("/shop/jewel", """{"device_type":2}""", "contents characters player_pack", ""),
        ("/coin/get_summary", "{}", "has_coins has_paid_coins has_free_coins", ""),
        ("/birthmonth/update", """{"birth_year_month":"1990-03"}""", "", "players"),
        ("/birthmonth/get", "{}", "birth_year_month", ""),
        ("/payment/prepare", """{"device_type":2,"product_id":"jewel_100"}""", "dravik_trans_id", "payments"),
        ("/payment/submit", """{"device_type":2,"dravik_tran_id":1,"payment_data":"RECEIPT","payment_signature":"SIGNATURE"}""",
            "wallet db_player", "ledger payments players"),
        ("/trade/list", "{}", "trades", ""),
        ("/trade/exec", """{"shop_content_id":7}""", "trades materials events", "goods trades"),
        ("/quest/list", "{}", "new_quests progress", ""),
        ("/collection/adventure_list", "{}", "adventures", ""),
        ("/quest/start", $$"""{"quest_id":1,"cache_key":"","members":{{Party}}}""", "cache update_result user_resources", "players runs"),
        ("/quest/get_cache", "{}", "cache user_resources", ""),
        ("/quest/resume", """{"resume_node":2}""", "cache user_resources", ""),
        ("/quest/end", "{}", "cache update_result user_resources", "characters crests ledger orders players quests runs"),
        ("/quest/start", $$"""{"quest_id":39,"cache_key":"","members":{{Party}}}""", "cache update_result user_resources", "players runs"),
        ("/quest/continue", "{}", "cache user_resources", "ledger players runs"),
        ("/quest/retire", "{}", "cache user_resources", "runs"),
        ("/costume/trans_kit", """{"item_ids":[17]}""", "costumes materials", "costumes goods orders"),
        ("/costume/sell_kit", """{"items":[{"item_id":18,"amount":2}]}""", "player materials", "goods ledger players"),
        ("/costume/update", """{"character_id":5,"costume_ids":[14]}""", "characters", "characters"),
        ("/costume/dye", """{"costume_id":14,"materials":[{"item_id":1,"position":1}]}""", "costumes materials", "costumes goods orders"),
        ("/costume/delete", """{"costume_ids":[15]}""", "costumes", "costumes"),
        ("/costume/pallet_trade", """{"item_ids":[11,11,11,11,11]}""", "receive_event materials", "goods"),
        ("/costume/increase_capacity", "{}", "player", "ledger players"),
        ("/pallet_shop/list", "{}", "player pallet_shop change_price change_recover_time", ""),
        ("/pallet_shop/buy", """{"content_id":11}""", "player materials pallet_shops", "dye_shop goods ledger players"),
        ("/pallet_shop/change", """{"use_jewel":false}""", "player pallet_shops", "dye_shop players"),
        ("/gacha/list", "{}", "list", ""),
        ("/gacha/jewel", """{"gacha_code":"jewel_gacha","count":1,"use_ticket":0}""", Drawn, "badges ledger orders players"),
        ("/gacha/friend", """{"gacha_code":"","count":1,"use_ticket":0}""", Drawn, "badges ledger orders players"),
    ];

    /// <summary>
    /// The first sending of each row is checked for its keys and tables, the second for having no
    /// effect.
    /// </summary>
    [Test]
    public async Task Every_path_answers_its_keys_changes_its_tables_and_has_no_second_effect()
    {
        // Routes and table must name the same paths, so a new route fails here until it has a row.
        // Distinct is needed because /quest/start stands there twice, once to be ended and once to
        // be continued and retired.
        Assert.That(Calls.Select(call => call.Path).Distinct(), Is.EquivalentTo(Routes.Game.Keys));
        var client = new Client(Address);
        var session = await client.Handshake();
        // The token must be set before the loop, so that its letters belong to this account. The
        // session is kept because it replaces the word SESSION in the rows.
        client.Token = (await client.Call<ResponseLoginFinal>("/system/new_user", new { nsid = session, name = "なまえ" })).nsid;
        await client.Do("/dbg/skip_tutorial");
        // Payment 1 is the number that the submit row sends as dravik_tran_id, so /payment/prepare
        // has to make the first payment of this database.
        var receipt = StandInStore.Charge(Options.DataFolder, "jewel_100", payment: 1);

        foreach (var (path, request, keys, changes) in Calls)
        {
            var before = Stored();
            var json = request.Replace("SESSION", session)
                .Replace("RECEIPT", receipt.payment_data).Replace("SIGNATURE", receipt.payment_signature);
            // The letter is written once and kept, because the repeat below must send the very
            // same one.
            var letter = client.Write(path, json);
            var reply = await client.Send(letter);
            var after = Stored();
            // A changed row shows up twice, as its old text and its new one, and the part before
            // the first | names its table. Except also drops duplicates, so a table with ten
            // changed rows is listed once. The tables answers and sqlite_sequence are left out for
            // all paths, and those that depend on luck for theirs.
            var tables = before.Except(after).Concat(after.Except(before)).Select(row => row.Split('|')[0])
                .Except(["answers", "sqlite_sequence", .. Words(ChangedByLuck(path))]);
            Assert.That(reply.As<Dictionary<string, JsonElement>>().Keys, Is.EquivalentTo(Words(keys)), path);
            Assert.That(tables, Is.EquivalentTo(Words(changes)), path);

            if (path.StartsWith("/system")) continue;
            // The repeated letter must get the same text and leave the stored rows as they were,
            // so a client that lost a reply can send again without paying or drawing twice. Unlike
            // the check above, this one leaves no table out.
            Assert.That((await client.Send(letter)).Text, Is.EqualTo(reply.Text), path);
            Assert.That(Stored(), Is.EqualTo(after), path);
        }

        // A drawn badge may bring its character, and a chest may hold goods.
        static string ChangedByLuck(string path) =>
            path switch { "/gacha/jewel" or "/gacha/friend" => "characters costumes goods", "/quest/end" => "goods", _ => "" };

        // Without RemoveEmptyEntries an empty text would give one empty word, and the rows that
        // change nothing would fail.
        static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    /// <summary>
    /// Two kinds of damage are told apart: a letter that cannot be opened gives 1001, and one that
    /// opens but holds no readable request gives 9999. The undamaged letter itself is not sent.
    /// </summary>
    [Test]
    public async Task Damaged_bodies_are_refused_on_every_path_and_change_nothing()
    {
        var (client, stranger, random) = (await Sample(), await Sample(), new Random(1));
        var before = Stored();
        // 1 << 20 is 1,048,576 characters, and with the JSON around them the body passes 1 MiB. It
        // is sealed with the right key, so its size is what gets it refused.
        var tooLarge = Encoding.UTF8.GetBytes($$"""{"device":"{{new string('x', 1 << 20)}}"}""");
        foreach (var (path, request, _, _) in Calls)
        {
            var good = client.Write(path, request);
            // A first byte of 1 marks a body sealed with the client's key; for the others key is
            // null, and Seal then works without it.
            var key = good.Body[0] == 1 ? client.Key : null;
            var flipped = good.Body.ToArray();
            // XOR with 0x10 turns exactly one bit, so the body surely differs. With a key any byte
            // may be hit; without one it is the second.
            flipped[key == null ? 1 : random.Next(flipped.Length)] ^= 0x10;
            // In order: nothing, the byte 1 alone, one turned bit, a true first byte before 80
            // bytes picked from the body, plain JSON, a stranger's key, the kind of sealing that
            // the path does not take, and too much data.
            byte[][] unopenable =
            [
                [], [1], flipped, [good.Body[0], .. random.GetItems<byte>([.. good.Body], 80)], Encoding.UTF8.GetBytes(request),
                Client.Seal([.. "{}"u8], stranger.Key), Client.Seal([.. "{}"u8], key == null ? client.Key : null),
                Client.Seal(tooLarge, key),
            ];
            foreach (var body in unopenable) await ExpectRefusal(good with { Body = body }, "1001");
            // The body is intact here, so the refusal has to come from the token. Paths without a
            // key are left out.
            if (key != null) await ExpectRefusal(good with { Token = "unknown" }, "1001");

            string[] unreadable = [" ", "null", "[]", "emptyjson", request[..^1], """{"device":null}""", """{"device":"\ud800"}"""];
            foreach (var json in unreadable) await ExpectRefusal(client.Write(path, json), "9999");
        }
        Assert.That(Stored(), Is.EqualTo(before));

        async Task ExpectRefusal(Letter letter, string error)
        {
            var reply = await client.Send(letter);
            Assert.That((reply.Status, reply.Error), Is.EqualTo((400, error)), letter.Path);
            // The pattern is anchored at both ends, so a refusal carries a number and one word and
            // no further detail.
            Assert.That(reply.Text, Does.Match("""^\{"error":"\d+","msg":"\w+"\}$"""));
        }
    }

    /// <summary>
    /// Lists that begin with an acceptable id, such as [5,999], make sure that nothing is left
    /// behind for the 5 when the 999 is refused. Negative amounts and 2147483647, the greatest int,
    /// probe the ends of the range, where an overflowing sum could pass for a small or negative
    /// one.
    /// </summary>
    [TestCase("/follow/new", """{"follow_ids":null}""", "9999")]
    [TestCase("/follow/new", """{"follow_ids":[5,5]}""", "9999")]
    [TestCase("/follow/new", """{"follow_ids":[5,999]}""", "15002")]
    [TestCase("/follow/new", """{"follow_ids":[5,1]}""", "15003")]
    [TestCase("/follow/new", """{"follow_ids":[1001]}""", "15004")]
    [TestCase("/player/find", """{"visible_nuid":4294967295}""", "4001")]
    [TestCase("/player/update", """{"nickname":"ななもじのなまえ"}""", "1003")]
    [TestCase("/player/update", """{"fav_main_badge":6}""", "9999")]
    [TestCase("/badge/enhance", """{"badge_id":6,"level_plus":1}""", "7001")]
    [TestCase("/badge/enhance", """{"badge_id":1,"level_plus":1}""", "7004")]
    [TestCase("/badge/enhance", """{"badge_id":2,"level_plus":2147483647}""", "7004")]
    [TestCase("/badge/enhance", """{"badge_id":2,"level_plus":-1}""", "9999")]
    [TestCase("/badge/enhance", """{"badge_id":62,"level_plus":50}""", "7002")]
    [TestCase("/badge/sell", """{"badge_ids":[2,3]}""", "7003")]
    [TestCase("/badge/lock", """{"badge_id":2,"is_lock":2}""", "9999")]
    [TestCase("/gacha/jewel", """{"gacha_code":"friend_gacha","count":1}""", "9004")]
    [TestCase("/gacha/jewel", """{"gacha_code":"jewel_gacha","count":-1}""", "9999")]
    [TestCase("/gacha/jewel", """{"gacha_code":"jewel_gacha","count":9,"use_ticket":1}""", "9999")]
    [TestCase("/gacha/jewel", """{"gacha_code":"pickup_gacha","count":1,"use_ticket":1}""", "9001")]
    [TestCase("/gacha/friend", """{"gacha_code":"jewel_gacha","count":1}""", "9999")]
    [TestCase("/birthmonth/update", """{"birth_year_month":"2026-05"}""", "11001")]
    [TestCase("/birthmonth/update", """{"birth_year_month":"1990-13"}""", "9999")]
    [TestCase("/payment/prepare", """{"product_id":"jewel_100"}""", "12002")]
    [TestCase("/payment/submit", """{"payment_data":"*","payment_signature":""}""", "9999")]
    [TestCase("/trade/exec", """{"shop_content_id":99}""", "6001")]
    [TestCase("/trade/exec", """{"shop_content_id":6}""", "6002")]
    [TestCase("/supply/ap_recover", """{"use_rj":-100}""", "9999")]
    [TestCase("/quest/start", """{"quest_id":2,"members":[{"character_id":5}]}""", "10011")]
    [TestCase("/quest/start", """{"quest_id":10,"members":[{"character_id":5}]}""", "10011")]
    [TestCase("/quest/start", """{"quest_id":1,"members":[{"character_id":8}]}""", "9999")]
    [TestCase("/quest/start", """{"quest_id":1,"members":[{"character_id":5},{"character_id":5}]}""", "9999")]
    [TestCase("/quest/start", """{"quest_id":1,"members":[null]}""", "9999")]
    [TestCase("/quest/end", "{}", "10001")]
    [TestCase("/costume/update", """{"character_id":1,"costume_ids":[14]}""", "8001")]
    [TestCase("/costume/update", """{"character_id":5,"costume_ids":[14,17]}""", "8001")]
    [TestCase("/costume/dye", """{"costume_id":5,"materials":[{"item_id":1,"position":1}]}""", "8001")]
    [TestCase("/costume/dye", """{"costume_id":14,"materials":[{"item_id":1,"position":0}]}""", "8002")]
    [TestCase("/costume/dye", """{"costume_id":14,"materials":[{"item_id":17,"position":1}]}""", "8003")]
    [TestCase("/costume/dye", """{"costume_id":14,"materials":[{"item_id":5,"position":1},{"item_id":5,"position":2}]}""", "8005")]
    [TestCase("/costume/trans_kit", """{"item_ids":[1]}""", "13001")]
    [TestCase("/costume/sell_kit", """{"items":[{"item_id":18,"amount":-1}]}""", "9999")]
    [TestCase("/costume/sell_kit", """{"items":[{"item_id":18,"amount":2147483647}]}""", "8005")]
    [TestCase("/costume/delete", """{"costume_ids":[15,5]}""", "13003")]
    [TestCase("/costume/pallet_trade", """{"item_ids":[11,11,11,11,1]}""", "8003")]
    [TestCase("/pallet_shop/buy", """{"content_id":99}""", "6001")]
    public async Task A_request_that_breaks_a_rule_gets_its_code_and_changes_nothing(string path, string request, string error)
    {
        var client = await Sample();
        // The snapshot is taken after Sample, whose new account would otherwise count as a change.
        var before = Stored();
        Assert.That(await client.ErrorOf(path, request), Is.EqualTo(error));
        Assert.That(Stored(), Is.EqualTo(before));
    }
}
