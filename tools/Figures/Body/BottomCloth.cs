using static ContentBuilder.Figures.Geometry;
using static ContentBuilder.Figures.Painting;
using static ContentBuilder.Figures.Paints;

namespace ContentBuilder.Figures;

/// <summary>
/// The picture of the lower clothes: x is the way round the body, y the height on it. Shoes fill the lowest strip, socks the part below
/// the skirt.
/// </summary>
internal sealed class BottomCloth
{
    public const int Pleats = 20;

    private const float Round = 1000;
    private const float PleatWidth = Round / Pleats;
    private const float ShoeTop = 110;

    // Every skirt is painted between the same two heights, whatever its length.
    private const float PaintedHem = 672;

    private readonly Character who;

    public BottomCloth(Character who)
    {
        this.who = who;
        var colour = who.IsBoy ? who.School.Trousers : who.School.Skirt;
        Cloth = new(left: 0, top: Round, width: Round, colour);
        Cloth.Fill(Box(0, 0, Round, Round), colour, Dye.Main);
        if (who.IsBoy) PaintTrousers();
        else PaintSkirt();
        if (!who.IsBoy) PaintSocks();
        PaintShoes();

        var jacket = TopCloth.Hem(who);
        var underJacket = who.IsBoy ? jacket : PaintedHeight((jacket - who.SkirtHem) / (Bottoms.Waist - who.SkirtHem));
        Cloth.Fold(Box(0, underJacket - 13, Round, underJacket + 30), 0.5f, soft: 3);
    }

    public Cloth Cloth { get; }
    public Vector2 LiningUv => Cloth.Uv(Round / 2, 634);

    public Vector2 SkirtUv(float around, float up) => Cloth.Uv(Round * around, PaintedHeight(up));

    public Vector2 SockUv(Spot spot) => Cloth.Uv(100 + 100 * spot.Across, MathF.Max(ShoeTop + 10, spot.Position.Y));

    public Vector2 TrousersUv(Spot spot) =>
        Cloth.Uv(Round / 2 * (spot.Across + (spot.IsFront ? 0 : 1)), MathF.Max(ShoeTop + 5, spot.Position.Y));

    public Vector2 ShoeUv(float fromHeel, float y) => Cloth.Uv(20 + 2 * fromHeel, Math.Clamp(y * 1.5f, 4, ShoeTop - 5));

    private static float PaintedHeight(float up) => Mix(PaintedHem, Bottoms.Waist, up);

    private void PaintTrousers()
    {
        const string folds = """
            M500,486 Q380,458 210,470 Q380,444 500,458 Z  M0,508 Q130,480 300,494 Q130,466 0,480 Z
            M500,190 Q380,160 200,172 Q380,142 500,158 Z  M0,160 Q140,128 320,142 Q140,112 0,128 Z
            M500,800 Q400,770 300,762 Q400,756 500,778 Z
            """;
        Cloth.Ink("M250,110 V1000 M750,110 V1000", 5, 0.3f);
        Cloth.Line("M0,110 V1000 M500,110 V1000 M1000,110 V1000", who.School.Trousers.Times(0.8f, 0.8f, 0.84f), Dye.Trim, 12);
        Cloth.Fold(folds, 0.36f);
        Cloth.Fold(Moved(folds, Round / 2), 0.36f);
    }

    private void PaintSkirt()
    {
        if (who.Uniform == Uniform.Sailor)
        {
            Cloth.Line("M0,702 H1000", who.School.Stripe, Dye.Trim, 7);
            Cloth.Line("M0,689 H1000", who.School.Stripe, Dye.Trim, 3);
        }
        else if (!who.IsAdult)
        {
            var thread = who.School.Stripe.WithAlpha(0x78);
            for (var i = 0; i < Pleats; i++) Cloth.Line($"M{PleatWidth * i + 27},650 V1000", thread, Dye.Trim, 5);
            for (var y = 692; y < Round; y += 46) Cloth.Line($"M0,{y} H1000", thread, Dye.Trim, 5);
        }

        for (var i = 0; i <= Pleats && !who.IsAdult; i++)
        {
            Cloth.Fold($"M{PleatWidth * i},660 h17 l-12,300 h-5 Z", 0.26f);
            Cloth.Ink($"M{PleatWidth * i},660 V980", 4, 0.55f);
        }

        if (who.Has(Trait.Apron)) PaintApron();
        Cloth.Ink("M0,674 H1000", 5, 0.7f);
        Cloth.Fill(Box(0, 620, Round, 650), who.School.Skirt, Dye.Main);
        Cloth.Fold(Box(0, 620, Round, 650), 0.7f, soft: 0);
    }

    // The front of the skirt lies at both edges of the picture.
    private void PaintApron()
    {
        const string apron = "M-150,1010 V760 Q-150,716 -100,716 H100 Q150,716 150,760 V1010 Z";
        var atBothEdges = $"{apron} {Moved(apron, Round)}";
        Cloth.Fill(atBothEdges, who.Trim, Dye.Trim);
        Cloth.Ink(atBothEdges, 3, 0.5f);
    }

    private void PaintSocks()
    {
        Cloth.Fill(Box(0, ShoeTop, Round, 620), who.School.Socks, Dye.Detail);
        for (var x = 96; x < 210; x += 12) Cloth.Ink($"M{x},{who.SockTop - 22} V618", 3, 0.16f);
        Cloth.Ink($"M0,{who.SockTop - 24} H1000", 3, 0.4f);
        Cloth.Ink($"M0,{who.SockTop - 1} H1000", 4, 0.55f);
    }

    // Seen from the side, heel on the left.
    private void PaintShoes()
    {
        var isSporty = who.Has(Trait.Sneakers);
        var leather = Rgb(isSporty ? 0xF7F4EEu : 0x6A3C32);
        Cloth.Fill(Box(0, 0, Round, ShoeTop), leather, Dye.None);
        Cloth.Fill("M250,30 Q330,44 396,20 V40 H250 Z", leather.Paler(0.22f), Dye.None);
        Cloth.Fill(Box(176, 0, 236, ShoeTop), isSporty ? who.School.Ribbon : leather.Times(0.78f, 0.74f, 0.74f), Dye.None);
        Cloth.Ink("M176,0 V108 M236,0 V108", 4, 0.7f);
        Cloth.Fill(Box(0, 0, Round, 17), Rgb(isSporty ? 0xC9C2BAu : 0x362424), Dye.None);
        Cloth.Fill(Box(0, 17, Round, 21), Rgb(0xA8785C), Dye.None);
    }
}
