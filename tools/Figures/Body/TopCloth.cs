using SkiaSharp;
using static ContentBuilder.Figures.Painting;
using static ContentBuilder.Figures.Paints;

namespace ContentBuilder.Figures;

/// <summary>
/// The picture of the upper clothes. The front stands at its own place and the back beside it; below them runs a strip with sleeve,
/// collar, shirt and ribbon.
/// </summary>
internal sealed class TopCloth
{
    private const float BackShift = 320;
    private const float ShoulderInStrip = -120;

    private static readonly SKColor Shirt = Rgb(0xFFFDF9);

    private readonly Character who;

    public TopCloth(Character who)
    {
        this.who = who;
        Cloth = new(left: -160, top: 1340, width: 640, who.Top);
        Cloth.Fill(Box(-160, 700, 480, 1340), who.Top, Dye.Main);
        if (who.Uniform == Uniform.Sailor) PaintBlouse();
        else PaintOpenFront();
        if (who.Uniform == Uniform.Cardigan) PaintKnitting();
        if (who.WearsBlazer) PaintBlazer();
        if (who.Has(Trait.Apron)) PaintApron();
        PaintFolds();
        PaintSleeve();
        PaintCollarsAndRibbon();
    }

    public Cloth Cloth { get; }

    /// <summary>The height of the lower edge.</summary>
    public static float Hem(Character who) => who.Uniform switch
    {
        _ when who.IsAdult => 815,
        Uniform.Sailor => 958,
        Uniform.Trousers => 862,
        Uniform.Cardigan => 925,
        _ => 938,
    };

    /// <summary>The height at which the jacket closes.</summary>
    public static float Opening(Character who) => who.Uniform switch
    {
        Uniform.Cardigan => 1140,
        Uniform.Trousers => 1092,
        _ => 1112,
    };

    public Vector2 BodyUv(Spot spot) => Cloth.Uv(spot.Position.X + (spot.IsFront ? 0 : BackShift), spot.Position.Y);

    public Vector2 SleeveUv(float fromShoulder, float across) => StripUv(ShoulderInStrip + fromShoulder, across);

    public Vector2 CollarUv(float along, float across) => StripUv(280 + 82 * along, across);

    public Vector2 ShirtUv(float along, float across) => StripUv(385 + 30 * along, across);

    public Vector2 RibbonUv(float along, float across) => StripUv(430 + 40 * along, across);

    private Vector2 StripUv(float x, float across) => Cloth.Uv(x, 705 + 90 * across);

    private void PaintBlouse()
    {
        Cloth.Fill(Box(-160, 1262, 480, 1340), who.Trim, Dye.Trim);

        // The throat covers this, but at its upper corners the blouse peeps out.
        Cloth.Fill(Box(-35, 1262, 35, 1340), who.Skin.Times(0.97f, 0.83f, 0.81f), Dye.None);
        Cloth.Line("M-34,1226 H34", who.Trim, Dye.Trim, 4);
        Cloth.Ink("M0,1160 V900", 1.6f, 0.3f);
        Cloth.Ink("M-84,1140 h30 v-4 h-30 Z", 1.4f, 0.35f);
    }

    private void PaintOpenFront()
    {
        var low = Opening(who);
        Cloth.Fill($"M0,{low} Q36,{low + 60} 50,1340 H-50 Q-36,{low + 60} 0,{low} Z", Shirt, Dye.None);
        Cloth.Fold(Mirrored("M2,1284 L38,1226 L54,1240 V1284 Z"), 0.26f, soft: 3);
        Cloth.Ink(Mirrored($"M0,{low} Q30,{low + 52} 50,1290"), 9, 0.24f, soft: 3);
        Cloth.Ink($"M0,{low} V1300", 1.4f, 0.22f);
        Cloth.Ink($"M0,{low} V800", 2.2f, 0.6f);

        var shadowOfTie = $"M-19,1262 L-22,{low + 6} L8,{low - 8} L17,1262 Z";
        const string shadowOfBow = "M-40,1262 Q-44,1236 -26,1240 L-32,1194 L-14,1188 L0,1226 L26,1190 L24,1240 Q36,1240 38,1262 Z";
        Cloth.Fold(who.IsBoy ? shadowOfTie : shadowOfBow, 0.34f, soft: 2.5f);
    }

    private void PaintKnitting()
    {
        var hem = Hem(who);
        for (var x = -152; x < 480; x += 8) Cloth.Ink($"M{x},{hem} v22", 1.2f, 0.25f);
        Cloth.Line($"M-160,{hem + 30} H480", who.Trim, Dye.Trim, 3.2f);
        Cloth.Ink($"M-160,{hem + 23} H480", 1.5f, 0.38f);
        Cloth.Ink(Mirrored($"M46,{hem + 84} h40 v-34 q0,-8 -8,-8 h-24 q-8,0 -8,8 Z"), 1.5f, 0.35f);
        PaintButtons(count: 4, pitch: 44);
    }

    private void PaintBlazer()
    {
        var low = Opening(who);
        Cloth.Fold(Mirrored($"M0,{low - 8} Q40,{low + 16} 63,{low + 62} L77,1206 L66,1226 Q76,1262 60,1310 H48 Q42,1210 0,{low - 8} Z"),
            0.5f, soft: 2.5f);
        Cloth.Ink($"M{BackShift},1262 V{Hem(who)}", 2, 0.38f);

        const string crestOnTheHeart = "M-64,1172 h-24 v-16 q0,-10 12,-15 q12,5 12,15 Z";
        Cloth.Fill(crestOnTheHeart, who.School.Ribbon, Dye.Trim);
        Cloth.Line(crestOnTheHeart, Rgb(0xF3D486), Dye.None, 2.2f);

        var pockets = Mirrored($"M48,{(who.IsBoy ? 952 : 992)} l44,5 l-1,-14 l-42,-4 Z");
        Cloth.Fold(pockets, 0.16f);
        Cloth.Ink(pockets, 1.8f, 0.5f);
        PaintButtons(count: 2, pitch: 50);
    }

    private void PaintButtons(int count, float pitch)
    {
        for (var i = 0; i < count; i++)
        {
            var y = Opening(who) - 16 - pitch * i;
            Cloth.Fill(Oval(-9, y - 1, 7, 7), Rgb(0x4A3030), Dye.None);
            Cloth.Fill(Oval(-9, y, 5.6f, 5.6f), Rgb(0xE2B058), Dye.None);
            Cloth.Fill(Oval(-10.5f, y + 1.5f, 2.2f, 2.2f), Rgb(0xFFEEB8), Dye.None);
        }
    }

    private void PaintApron()
    {
        const string bib = "M-56,1150 H56 Q58,1060 84,1030 L104,900 H-104 L-84,1030 Q-58,1060 -56,1150 Z";
        var straps = Mirrored("M49,1146 Q62,1220 66,1290");
        var strapsBehind = Moved(Mirrored("M66,1290 Q50,1150 -50,1030"), BackShift);
        Cloth.Line($"{straps} {strapsBehind} M-160,1026 H480", who.Trim, Dye.Trim, 14);
        Cloth.Fill(bib, who.Trim, Dye.Trim);
        Cloth.Ink($"{bib} M-84,1030 H84 M-86,1018 H86", 1.6f, 0.5f);
        Cloth.Line("M0,1112 l16,-27 h-32 Z", who.Top, Dye.Main, 6);
        Cloth.Fill(Box(-5, 1083, 5, 1095), Rgb(0x35324A), Dye.None);
    }

    private void PaintFolds()
    {
        var hem = Hem(who);
        var atWaist = Mirrored("M104,1068 Q72,1060 48,1038 Q76,1050 104,1052 Z M104,1022 Q78,1022 42,1006 Q74,1012 110,1008 Z");
        var atHem = Mirrored($"M62,{hem} q6,30 -4,52 q20,-26 20,-52 Z");
        foreach (var shift in (float[])[0, BackShift])
        {
            Cloth.Fold(Moved(atWaist, shift), 0.32f);
            Cloth.Fold(Moved(atHem, shift), 0.4f);
        }

        Cloth.Ink($"M-160,{hem} H480", 5, 0.75f);
    }

    // The front of a sleeve lies at the lower edge of the strip, its back at the upper one.
    private void PaintSleeve()
    {
        var end = ShoulderInStrip + Tops.SleeveLength(who);
        var isShirt = who.Sleeves == Sleeves.Shirt;
        var colour = isShirt ? Shirt : who.Top;
        if (isShirt) Cloth.Fill(Box(-160, 700, 272, 800), Shirt, Dye.None);
        Cloth.Fold("M44,703 Q72,726 104,732 Q88,716 84,703 Z M90,703 Q108,720 134,722 Q116,712 112,703 Z", 0.28f, colour: colour);
        Cloth.Fold("M180,703 Q190,728 214,738 Q204,716 204,703 Z M52,797 Q84,784 112,786 Q92,791 84,797 Z", 0.28f, colour: colour);

        if (who.Sleeves == Sleeves.Rolled)
        {
            Cloth.Fill(Box(end - 38, 700, end + 6, 800), Shirt, Dye.None);
            Cloth.Ink($"M{end - 38},700 V796", 2, 0.6f);
        }
        else if (who.Uniform == Uniform.Sailor)
        {
            Cloth.Fill(Box(end - 34, 700, end + 6, 800), who.Trim, Dye.Trim);
            Cloth.Line($"M{end - 24},700 V796 M{end - 15},700 V796", who.Top, Dye.Main, 3);
        }
        else
        {
            Cloth.Line($"M{end - 32},700 V796", who.Trim, Dye.Trim, 3);
        }

        Cloth.Ink($"M{end},700 V796", 4, 0.7f);
    }

    // The outer edge of both collars lies at the upper edge of the strip.
    private void PaintCollarsAndRibbon()
    {
        var isSailor = who.Uniform == Uniform.Sailor;
        Cloth.Fill(Box(276, 700, 376, 800), isSailor ? who.Trim : who.Top.Paler(0.08f), isSailor ? Dye.Trim : Dye.Main);
        if (isSailor) Cloth.Line("M278,772 H376 M278,783 H376", who.Top.Paler(0.6f), Dye.Main, 4);
        if (who.Uniform == Uniform.Cardigan) Cloth.Fill(Box(276, 739, 376, 765), who.Trim, Dye.Trim);
        Cloth.Ink("M278,796 H376", 5, 0.7f);

        Cloth.Fill(Box(378, 700, 424, 800), Shirt, Dye.None);
        Cloth.Ink("M378,796 H424", 11, 0.6f);
        Cloth.Ink("M415.4,700 V796", 1.6f, 0.7f);

        Cloth.Fill(Box(424, 700, 480, 800), who.School.Ribbon, Dye.Detail);
        Cloth.Fold("M424,742 L462,748 V752 L424,758 Z", 0.3f);
    }
}
