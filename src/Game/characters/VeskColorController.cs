/// <summary>Dyes a body or an accessory: targets 1 to 3 lie on the upper material, 4 to 6 on the lower one.</summary>
public sealed class VeskColorController : Component
{
    private static readonly Channel[] Channels =
    [
        new("_Color_R", "_Texture_R", "_R_isTexture"),
        new("_Color_G", "_Texture_G", "_G_isTexture"),
        new("_Color_B", "_Texture_B", "_B_isTexture"),
    ];

    public GameObject[] colorObject = [];
    public int materialUpper;
    public int materialBottom;

    /// <summary>How often a pattern repeats.</summary>
    public int Tiling = 10;

    /// <summary>One for each dyed object, and no other model's.</summary>
    public Material?[]? GetMaterial(int targetID)
    {
        var index = targetID < 4 ? materialUpper : materialBottom;
        if (colorObject is not []) return [.. colorObject.Select(part => RendererOf(part)?.Materials.ElementAtOrDefault(index))];
        Log.Info("No ColorObject in Accessory");
        return null;
    }

    /// <summary>The alpha says how far the colour covers the cloth: at 0 it is undyed.</summary>
    public void SetPalet(int targetID, Color color)
    {
        foreach (var (material, channel) in PlacesOf(targetID))
        {
            material.SetColor(channel.Color, color);
            material.SetFloat(channel.IsTexture, 0);
        }
    }

    /// <summary>Without a pattern the cloth is undyed.</summary>
    public void SetPalet(int targetID, Texture? texture)
    {
        foreach (var (material, channel) in PlacesOf(targetID))
        {
            material.SetTextureScale(channel.Texture, new Vector2(Tiling));
            material.SetTexture(channel.Texture, texture);
            material.SetFloat(channel.IsTexture, 1);
        }
    }

    private static ModelRenderer? RendererOf(GameObject part) =>
        part.GetComponent<SkinnedMeshRenderer>() ?? part.GetComponent<ModelRenderer>();

    /// <summary>None for target 0, which a costume gives for each part that it lacks.</summary>
    private IEnumerable<(Material, Channel)> PlacesOf(int targetID)
    {
        if (targetID is < 1 or > 6) return [];
        var materials = GetMaterial(targetID);
        if (materials == null) Log.Info("No Material found");
        return (materials ?? []).OfType<Material>().Select(material => (material, Channels[(targetID - 1) % 3]));
    }

    private sealed record Channel(string Color, string Texture, string IsTexture);
}
