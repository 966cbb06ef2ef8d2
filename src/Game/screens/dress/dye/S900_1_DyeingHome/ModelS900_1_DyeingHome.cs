/// <summary>The player's money, and the clothes that take room in the wardrobe.</summary>
public sealed record ModelS900_1_DyeingHome(Packdata.Player player, ModelCostumeDye modelCostumeDye)
{
    public static ModelS900_1_DyeingHome CreateModel(WardrobeData wardrobe) =>
        new(wardrobe.Player, ModelCostumeDye.CreateModel(wardrobe.Characters, wardrobe.Costumes));
}
