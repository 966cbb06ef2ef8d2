/*
 * Defines the two trunk shapes that Character.Torso chooses between: Straight for whoever wears
 * the Trousers uniform, Waisted for the rest. Each shape is a set of profiles, written as pairs
 * whose first number, the height, rises along the list. A Relief function then adds detail that
 * the profiles cannot hold. Both shapes share ShoulderBlades for the back and have a front formula
 * of their own.
 */
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The dressed trunk, which jackets are cut to, things are pinned on and hands stay out of.</summary>
internal static class Torsos
{
    /// <summary>A high waist makes long legs.</summary>
    public static readonly Surface Waisted = new(
        Width: new(
            (780, 140), (880, 131), (945, 118), (990, 97), (1035, 85), (1080, 89), (1130, 99), (1175, 105),
            (1215, 107), (1240, 101), (1258, 85), (1275, 63), (1290, 47), (1302, 36)),
        Middle: new((840, 0), (1300, -12)),
        Front: new((800, 122), (900, 109), (945, 96), (990, 76), (1035, 67), (1080, 74), (1150, 88), (1190, 80), (1240, 55), (1305, 26)),
        Back: new((800, -136), (900, -118), (945, -104), (1035, -64), (1100, -72), (1200, -81), (1250, -70), (1305, -47)),
        Squareness: 2.3f)
    {
        Relief = (x, y, back) => back ? ShoulderBlades(x, y) : 7 * Bell(MathF.Abs(x) - 40, 38) * Bell(y - 1150, 36),
    };

    public static readonly Surface Straight = new(
        Width: new(
            (840, 128), (920, 117), (1000, 105), (1060, 106), (1140, 119), (1200, 128),
            (1238, 122), (1258, 103), (1275, 74), (1290, 53), (1302, 40)),
        Middle: new((800, 0), (1300, -12)),
        Front: new((840, 96), (1000, 81), (1150, 90), (1220, 76), (1260, 52), (1305, 30)),
        Back: new((840, -104), (1000, -76), (1200, -92), (1250, -78), (1305, -50)),
        Squareness: 2.4f)
    {
        Relief = (x, y, back) => back ? ShoulderBlades(x, y) : 5 * Bell(MathF.Abs(x) - 52, 36) * Bell(y - 1175, 34),
    };

    /// <summary>
    /// Taking the absolute value of x gives both sides the same relief, so one term serves the pair
    /// at 50 to either side. The second term has the opposite sign and is centred on the spine.
    /// </summary>
    private static float ShoulderBlades(float x, float y) =>
        -7 * Bell(MathF.Abs(x) - 50, 32) * Bell(y - 1185, 44) + 4 * Bell(x, 15) * Bell(y - 1130, 100);
}
