/*
 * Exercises dressing, dyeing, kits and the dye shop through the API of a sample account, and the
 * naming of colours directly. Each server test takes its own client from Sample and adds goods
 * where it needs them. Its calls then build on what the earlier ones left behind, so their order
 * matters. Local functions wrap the repeated requests and pick out the part of the reply to
 * compare.
 */
using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class WardrobeTests : ServerTest
{
    [Test]
    public async Task Dressing_keeps_the_outfit_unless_another_is_named_and_worn_pieces_cannot_be_thrown_away()
    {
        var client = await Sample();
        // Adds a head piece, so that hats can name two of them at once, which is refused with 8001
        // below.
        await Give(client, "acc_head_005");
        var home = await client.Call<ResponseHome>("/home");
        var character_id = home.player_pack.db_player.fav_character;
        int[] RowsOf(string code) => [.. home.costumes.Where(pack => pack.master.code == code).Select(pack => pack.db.id)];
        var (yukata, hats, fan) = (RowsOf("cos_yukata_005")[0], RowsOf("acc_head_005"), RowsOf("acc_hand_005")[0]);
        async Task<List<int>> Wear(params int[] costume_ids) =>
            (await client.Call<ResponseCostumeUpdate>("/costume/update", new { character_id, costume_ids }))
            .characters.Single(pack => pack.db_character.id == character_id).db_character.CostumeIDList();

        // The reply lists the yukata first although it was sent second, so the order is the
        // server's and not the request's.
        Assert.That(await Wear(hats[0], yukata, fan), Is.EqualTo(new[] { yukata, hats[0], fan }));
        Assert.That(await client.ErrorOf("/costume/update", new { character_id, costume_ids = hats }), Is.EqualTo("8001"));
        Assert.That(await client.ErrorOf("/costume/delete", new { costume_ids = new[] { fan } }), Is.EqualTo("13003"));
        // With no ids given the yukata stays, while the hat and the fan come off. This has to
        // precede the deletion, which failed with 13003 while the fan was worn.
        Assert.That(await Wear(), Is.EqualTo(new[] { yukata }));
        var left = await client.Call<ResponseCostumeDelete>("/costume/delete", new { costume_ids = new[] { fan } });
        Assert.That(left.costumes.Select(pack => pack.db.id), Is.EqualTo(home.costumes.Select(pack => pack.db.id).Except([fan])));
    }

    [Test]
    public async Task A_pattern_lies_over_the_colour_and_a_colour_washes_the_pattern_out()
    {
        var client = await Sample();
        var costume_id = (await client.Call<ResponseHome>("/home")).costumes.First(pack => pack.Dye).db.id;
        // Every call dyes the same costume, so the second one works on what the first left.
        async Task<Packdata.Costume> Dye(params (string Code, int Position)[] uses)
        {
            var materials = uses.Select(use => new { item_id = IdOf(use.Code), position = use.Position });
            var reply = await client.Call<ResponseCostumeDye>("/costume/dye", new { costume_id, materials });
            return reply.costumes.Single(pack => pack.db.id == costume_id);
        }

        var (red, flowery) = (
            await Dye(("dye_red", 1), ("pattern_dots", 2), ("dye_random", 4)),
            await Dye(("pattern_flowers", 1), ("dye_sky", 2)));
        var row = flowery.db;
        Assert.That((red.master.name, flowery.master.name), Is.EqualTo(("みさきの浴衣・赤", "みさきの浴衣・花丸")));
        // Position 1 has the flowers over the red that was there; position 2 has lost its dots,
        // hence the 0, to the sky colour.
        Assert.That((row.tex_1, (uint)row.color_1, row.tex_2, (uint)row.color_2), Is.EqualTo((4, 0xC4473AFF, 0, 0x8CC7DAFF)));
        // IsSetup counts from 0: index 2 is the third position, not dyed here, and index 3 the
        // fourth, filled by dye_random.
        Assert.That((row.IsSetup(2), row.IsSetup(3)), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_colour_goes_by_the_word_of_its_dye_and_a_leafs_by_what_people_would_call_it()
    {
        var dyes = Data.Materials.Values.Where(dye => dye.type == MasterData.Material.TYPE_FIX).ToList();
        // The expected word is the part of the dye's name after its last の, or the whole name if
        // it has none.
        Assert.That(dyes.Select(dye => ColourWord.Of(dye.value)), Is.EqualTo(dyes.Select(dye => dye.name.Split('の')[^1])));
        uint[] leaves = [0xDF6183FF, 0xE5E79BFF, 0xA8D8A0FF, 0xCEA8ECFF, 0xE4D3EBFF, 0xA0A0D2FF, 0x4853E8FF, 0xE6E2DCFF];
        Assert.That(leaves.Select(ColourWord.Of), Is.EqualTo(new[] { "桃色", "黄", "緑", "紫", "紫", "紫", "青", "白" }));
    }

    [Test]
    public async Task Kits_become_costumes_while_there_is_room()
    {
        var client = await Sample();
        await Give(client, "acc_head_005", 24);
        var request = new { item_ids = new[] { IdOf("kit_cos_006"), IdOf("kit_acc_006") } };
        // The 24 added pieces leave no room for the kits. The refusal must not use them up, as the
        // same request has to succeed once the capacity is 45.
        Assert.That(await client.ErrorOf("/costume/trans_kit", request), Is.EqualTo("8004"));
        var player = (await client.Call<ResponseCostumeIncreaseCapacity>("/costume/increase_capacity")).player;
        Assert.That((player.db_player.max_costume_weight, player.wallet.hasCoins), Is.EqualTo((45, 900)));
        var reply = await client.Call<ResponseCostumeTransKit>("/costume/trans_kit", request);
        Assert.That(reply.costumes.TakeLast(2).Select(pack => pack.master.code), Is.EqualTo(new[] { "cos_yukata_006", "acc_head_006" }));
        // The success above used the kits up, so the repeat finds too few.
        Assert.That(await client.ErrorOf("/costume/trans_kit", request), Is.EqualTo("8005"));
    }

    [Test]
    public async Task The_dye_shop_sells_each_entry_once_and_changes_free_every_eight_hours_or_ten_times_a_day_for_jewels()
    {
        var client = await Sample();
        var lineUp = (await client.Call<ResponsePalletShopList>("/pallet_shop/list")).pallet_shop;
        Assert.That((lineUp.Count(entry => entry.IsTypeCredit), lineUp.Count(entry => entry.IsTypeJewel)), Is.EqualTo((6, 4)));
        var buy = new { content_id = lineUp[1].master_content.id };
        var bought = await client.Call<ResponsePalletShopBuy>("/pallet_shop/buy", buy);
        Assert.That(bought.player.db_player.credit, Is.EqualTo(100_000 - lineUp[1].master_content.price_credit));
        // FindIndex gives the first bought entry, so this also shows that entry 0 is still for
        // sale.
        Assert.That(bought.pallet_shops.FindIndex(entry => entry.db_shop.bought == 1), Is.EqualTo(1));
        Assert.That(await client.ErrorOf("/pallet_shop/buy", buy), Is.EqualTo("6003"));

        static IEnumerable<uint> Patterns(List<Packdata.PalletShop> shop) =>
            shop.Select(entry => entry.master_material).Where(goods => goods.type == MasterData.Material.TYPE_PATTERN).Select(goods => goods.id);

        Task<Reply> Change(bool use_jewel) => client.Call("/pallet_shop/change", new { use_jewel });
        var changed = (await Change(use_jewel: false)).As<ResponsePalletShopChange>();
        Assert.That(Patterns(changed.pallet_shops).Intersect(Patterns(lineUp)), Is.Empty, "an exchange brings others");
        Assert.That(changed.player.db_player.GetPalletShopLastTime(), Is.EqualTo(new DateTime(2026, 4, 6, 20, 0, 0)));
        // Eight hours less three seconds is refused; one second later, at eight hours less two,
        // the free change is granted.
        Clock.Now += TimeSpan.FromHours(8) - TimeSpan.FromSeconds(3);
        Assert.That((await Change(use_jewel: false)).Error, Is.EqualTo("6003"));
        Clock.Now += TimeSpan.FromSeconds(1);
        Assert.That((await Change(use_jewel: false)).Error, Is.Empty, "the game's clock may be two seconds ahead");
        for (var left = 9; left >= 0; left--)
        {
            // Each change costs 50 jewels: nine left goes with 950, none left with 500. The next
            // one is therefore refused because the day's count is spent, not for lack of jewels.
            var player = (await Change(use_jewel: true)).As<ResponsePalletShopChange>().player;
            Assert.That((player.db_player.pallet_shop_change_count, player.wallet.hasCoins), Is.EqualTo((left, 500 + 50 * left)));
        }
        Assert.That((await Change(use_jewel: true)).Error, Is.EqualTo("6003"));
        Clock.Now += TimeSpan.FromDays(1);
        // A day later both ways are open again: the count is restored and the eight hours have
        // passed.
        Assert.That(new[] { (await Change(use_jewel: true)).Error, (await Change(use_jewel: false)).Error }, Has.All.Empty);
    }
}
