/// <summary>The piece that is being dyed, and each unit of dye that could go on it.</summary>
public sealed record ModelS901_4_DyeingEdit(ModelCostumeDye.Model piece, ModelMaterial materialModel)
{
    public Packdata.Costume costume => piece.costume;

    /// <summary>Null without the wardrobe, or if that does not hold the piece.</summary>
    public static ModelS901_4_DyeingEdit? CreateModel(WardrobeData? wardrobe, int costumeID) =>
        wardrobe != null && ModelCostumeDye.CreateModel(wardrobe.Characters, wardrobe.Costumes).GetCostumePack(costumeID) is { } piece
            ? new(piece, ModelMaterial.CreateModel(wardrobe.Materials, summary: false))
            : null;

    public List<ModelMaterial.ModelMaterialData> DyesOf(string type) =>
        materialModel.allModelList.FindAll(unit => unit.pack.master_material.type == type);
}
