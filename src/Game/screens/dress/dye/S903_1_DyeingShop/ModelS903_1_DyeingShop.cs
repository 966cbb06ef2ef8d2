/// <summary>The shop's goods, the player's money, and the dyes that the player holds already.</summary>
public sealed record ModelS903_1_DyeingShop(
    Packdata.Player player, List<Packdata.PalletShop> pallet_shop, List<Packdata.Material> materials)
{
    public List<Packdata.PalletShop> pallet_shop_fix => GetTypeList(MasterData.Material.TYPE_FIX);

    public List<Packdata.PalletShop> pallet_shop_pattern => GetTypeList(MasterData.Material.TYPE_PATTERN);

    public int Held(MasterData.Material dye) => materials.Find(stock => stock.master_material.id == dye.id)?.db_material.amount ?? 0;

    private List<Packdata.PalletShop> GetTypeList(string type) => pallet_shop.FindAll(entry => entry.master_material.type == type);
}
