using MasterData;

namespace Server;

/// <summary>Putting colours and patterns on a costume, and trading random dyes for a known one.</summary>
internal static class Dyeing
{
    private const int Parts = 6;
    private const int TradeInCount = 5;

    public static ResponseCostumeDye Dye(Player player, RequestCostumeDye request)
    {
        var costume = player.Costumes.Find(row => row.id == request.costume_id) ?? throw new Refusal(Error.WrongCostume);
        var master = player.Data.Costumes[costume.item_id];
        Refusal.Unless(master.weight > 0, Error.WrongCostume);
        var positions = Refusal.Bounded(request.materials).DistinctBy(use => use.position).Count();
        Refusal.Unless(positions == request.materials.Count, Error.WrongDyePart);

        var partIds = Enumerable.Range(0, Parts).Select(master.GetPartsID).ToList();
        foreach (var use in request.materials)
        {
            var part = partIds.IndexOf(use.position);
            Refusal.Unless(use.position > 0 && part >= 0, Error.WrongDyePart);
            var dye = player.Data.Materials.GetValueOrDefault(use.item_id);
            Paint(costume, part, dye?.type switch
            {
                Material.TYPE_PATTERN => ((int)dye.value, costume.PackedColorOf(part)),
                Material.TYPE_FIX => (0, (int)dye.value),
                Material.TYPE_RANDOM => (0, RandomColour(player.Random)),
                _ => throw new Refusal(Error.WrongDye),
            });
            player.UseStock(dye, 1, Error.TooFewMaterials);
        }
        if (positions > 0) Orders.Count(player, Deed.Dye);
        return new() { costumes = player.CostumePacks(), materials = player.MaterialPacks() };
    }

    public static ResponseCostumePalletTrade TradeIn(Player player, RequestCostumePalletTrade request)
    {
        Refusal.Unless(request.item_ids.Count == TradeInCount, Error.WrongDye);
        foreach (var dye in request.item_ids.Select(player.Data.Materials.GetValueOrDefault))
        {
            Refusal.Unless(dye is { type: Material.TYPE_RANDOM }, Error.WrongDye);
            player.UseStock(dye, 1, Error.TooFewMaterials);
        }
        var delivery = new Delivery(player);
        delivery.Give(new(player.Random.Pick([.. player.Data.Materials.Values.Where(dye => dye.type == Material.TYPE_FIX)])));
        return new() { receive_event = delivery.Result, materials = player.MaterialPacks() };
    }

    /// <summary>The costume, with the look of its first dyed part in its name: all of one kind have one picture.</summary>
    public static Costume Named(GameData data, Database.Costume row)
    {
        var master = data.Costumes[row.item_id];
        var part = Enumerable.Range(0, Parts).FirstOrDefault(row.IsSetup, -1);
        if (part < 0) return master;

        var named = Json.Copy(master);
        named.name += $"・{LookOf(data, row, part)}";
        return named;
    }

    /// <summary>The first word of a pattern such as 水玉の型紙, or else the colour.</summary>
    private static string LookOf(GameData data, Database.Costume row, int part)
    {
        var pattern = data.Materials.Values.FirstOrDefault(dye => dye.type == Material.TYPE_PATTERN && dye.value == row.PatternOf(part));
        return pattern != null ? pattern.name.Split('の')[0] : ColourWord.Of((uint)row.PackedColorOf(part));
    }

    // Plant dyes are neither black nor glaring, so no channel goes to its end.
    private static int RandomColour(Random random) =>
        random.Next(70, 240) << 24 | random.Next(70, 240) << 16 | random.Next(70, 240) << 8 | 0xFF;

    private static void Paint(Database.Costume row, int part, (int Pattern, int Colour) look) => _ = part switch
    {
        0 => (row.tex_1, row.color_1) = look,
        1 => (row.tex_2, row.color_2) = look,
        2 => (row.tex_3, row.color_3) = look,
        3 => (row.tex_4, row.color_4) = look,
        4 => (row.tex_5, row.color_5) = look,
        _ => (row.tex_6, row.color_6) = look,
    };
}
