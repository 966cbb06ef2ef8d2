using System.Globalization;
using MasterData;

namespace Server;

/// <summary>The capsule machines.</summary>
internal static class Draws
{
    private const int Multi = 9;
    private const int PromisedRarity = 3;
    private const int TicketRarity = 4;

    public static ResponseGachaList List(Player player) => new() { list = player.Data.Draws.ConvertAll(draw => Pack(player, draw)) };

    public static ResponseGacha WithJewels(Player player, RequestGacha request)
    {
        var draw = player.Data.Draws.Find(draw => draw.TakesJewels && draw.Code == request.gacha_code);
        Refusal.Unless(draw != null, Error.DrawClosed);
        if (request.use_ticket != 0)
        {
            Refusal.Unless(request is { use_ticket: 1, count: 1 });
            player.UseStock(draw.Ticket ?? throw new Refusal(Error.TooFewJewels), 1, Error.TooFewJewels);
            return Open(player, draw, [TicketRarity], new());
        }

        var reply = new ResponseGacha { jewel_use = PriceOf(draw, request.count) };
        player.Purse.PayJewels(reply.jewel_use);
        var rarities = Roll(player.Random, draw, request.count);
        if (request.count == Multi)
        {
            if (rarities.Max() < PromisedRarity) rarities[^1] = PromisedRarity;
            reply.omake.Add(new Delivery(player).Give(new(player.Data.Items[GameData.RandomDyeCode])));
        }
        return Open(player, draw, rarities, reply);
    }

    public static ResponseGacha WithFollowPoints(Player player, RequestGacha request)
    {
        var draw = player.Data.Draws.Find(draw => !draw.TakesJewels && (request.gacha_code == "" || request.gacha_code == draw.Code));
        Refusal.Unless(draw != null && request.use_ticket == 0);
        var reply = new ResponseGacha { fp_use = PriceOf(draw, request.count) };
        player.Purse.PayFollowPoints(reply.fp_use);
        return Open(player, draw, Roll(player.Random, draw, request.count), reply);
    }

    private static int PriceOf(Draw draw, int count) =>
        count switch { 1 => draw.Single, Multi => draw.Multi, _ => throw new Refusal(Error.Invalid) };

    private static int[] Roll(Random random, Draw draw, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => random.Pick([1, 2, 3, 4], rarity => draw.RarityRates[rarity - 1]))];

    private static ResponseGacha Open(Player player, Draw draw, int[] rarities, ResponseGacha reply)
    {
        var delivery = new Delivery(player);
        foreach (var rarity in rarities) delivery.Give(new(player.Random.Pick(draw.OfRarity(rarity), entry => entry.Weight).Badge));
        Orders.Count(player, Deed.Draw, rarities.Length);

        reply.receive_event = delivery.Result;
        (reply.player, reply.badges, reply.characters) = (player.Pack(), player.BadgePacks(), player.CharacterPacks());
        (reply.supplies, reply.materials) = (player.SupplyPacks(), player.MaterialPacks());
        return reply;
    }

    private static Packdata.Gacha Pack(Player player, Draw draw) => new()
    {
        gacha_code = draw.Code,
        banner_url = draw.Banner,
        costs = new() { single = draw.Single, multi = draw.Multi, supply_use = draw.Ticket?.code ?? "" },
        rarity_rates = [.. draw.RarityRates],
        elements = draw.Weights.ConvertAll(entry => Badges.Pack(player, Badges.Specimen(entry.Badge))),
        rates = draw.Weights.ConvertAll(entry => Odds(draw, entry.Badge, entry.Weight)),
    };

    public static Packdata.GachaRate Odds(Draw draw, Badge badge, int weight)
    {
        var rarity = (int)badge.rarity;
        var percent = (double)draw.RarityRates[rarity - 1] * weight / draw.OfRarity(rarity).Sum(entry => entry.Weight);
        var rate = percent.ToString("0.00", CultureInfo.InvariantCulture);
        return new() { name = $"{Draw.RarityNames[rarity - 1]} {badge.name}", rate = rate };
    }
}
