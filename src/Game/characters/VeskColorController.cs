/// <summary>Dyes a body or an accessory: targets 1 to 3 lie on the upper material, 4 to 6 on the lower one.</summary>
public sealed class VeskColorController : Component
{
    public GameObject[] colorObject = [];
    public int materialUpper;
    public int materialBottom;

    /// <summary>How often a pattern repeats.</summary>
    public int Tiling = 10;
}
