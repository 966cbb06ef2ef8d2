using MasterData;

namespace Server;

/// <summary>Wearing, sewing and clearing out. Characters and costumes are named by row id here, kits by master id.</summary>
internal static class Wardrobe
{
    private const string Outfit = "cos_normal";
    private const int EnlargePrice = 100;

    public static ResponseCostumeUpdate Dress(Player player, RequestCostumeUpdate request)
    {
        var row = player.Characters.Find(row => row.id == request.character_id) ?? throw new Refusal(Error.WrongCostume);
        var chosen = Refusal.Distinct(request.costume_ids).ConvertAll(id => (Id: id, Master: MasterOf(player, id, Error.WrongCostume)));
        var outfits = chosen.FindAll(piece => piece.Master.type == Outfit);
        var accessories = chosen.FindAll(piece => piece.Master.type != Outfit);
        Refusal.Unless(chosen.All(piece => piece.Master.character_id == row.character_id), Error.WrongCostume);
        Refusal.Unless(outfits.Count <= 1 && accessories.Count < Database.Character.Slots, Error.WrongCostume);
        Refusal.Unless(accessories.DistinctBy(piece => piece.Master.tag_name).Count() == accessories.Count, Error.WrongCostume);

        if (outfits is [var outfit]) row.costume1 = outfit.Id;
        (row.costume2, row.costume3, row.costume4, row.costume5) = (Worn(0), Worn(1), Worn(2), Worn(3));
        (row.costume6, row.costume7, row.costume8, row.costume9) = (Worn(4), Worn(5), Worn(6), Worn(7));
        return new() { characters = player.CharacterPacks() };

        int Worn(int index) => accessories.ElementAtOrDefault(index).Id;
    }

    public static ResponseCostumeTransKit Sew(Player player, RequestCostumeTransKit request)
    {
        foreach (var kit in Refusal.Distinct(request.item_ids).Select(id => Kit(player, id)))
        {
            player.UseStock(kit, 1, Error.TooFewMaterials);
            player.AddCostume(player.Data.Costumes[(int)kit.value]);
        }
        Refusal.Unless(player.WardrobeRoom >= 0, Error.WardrobeFull);
        Orders.Count(player, Deed.Sew, request.item_ids.Count);
        return new() { costumes = player.CostumePacks(), materials = player.MaterialPacks() };
    }

    public static ResponseCostumeSellKit SellKits(Player player, RequestCostumeSellKit request)
    {
        foreach (var sale in Refusal.Distinct(request.items, sale => sale.item_id))
        {
            var kit = Kit(player, sale.item_id);
            player.UseStock(kit, sale.amount, Error.TooFewMaterials);
            player.Purse.AddCoins(sale.amount * kit.price);
        }
        return new() { player = player.PlayerRecord(), materials = player.MaterialPacks() };
    }

    /// <summary>Uniforms stay, and so does what is worn: the reply could not undress anyone.</summary>
    public static ResponseCostumeDelete Delete(Player player, RequestCostumeDelete request)
    {
        var ids = Refusal.Distinct(request.costume_ids);
        var worn = player.Characters.SelectMany(character => character.CostumeIDList());
        Refusal.Unless(ids.All(id => MasterOf(player, id, Error.CostumeKept).weight > 0) && !worn.Any(ids.Contains), Error.CostumeKept);
        player.Costumes.RemoveAll(row => ids.Contains(row.id));
        return new() { costumes = player.CostumePacks() };
    }

    public static ResponseCostumeIncreaseCapacity Enlarge(Player player)
    {
        player.Purse.PayJewels(EnlargePrice);
        player.Row.wardrobe += player.Balance.WardrobeStep;
        return new() { player = player.Pack() };
    }

    private static Costume MasterOf(Player player, int rowId, Error whenUnknown) =>
        player.Data.Costumes[player.Costumes.Find(row => row.id == rowId)?.item_id ?? throw new Refusal(whenUnknown)];

    private static Material Kit(Player player, int id) =>
        player.Data.Materials.GetValueOrDefault(id) is { type: Material.TYPE_KIT_COS or Material.TYPE_KIT_ACCE } kit
            ? kit
            : throw new Refusal(Error.WrongKit);
}
