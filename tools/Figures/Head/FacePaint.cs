/*
 * Paints the picture that a head wears, and a small second one, Flush, over the same area. The
 * constructor does all the painting in layers: skin, the hair's shadow, cheeks, nose and lips,
 * traits, and last the swatches in the corners, so that nothing drawn earlier can stain them.
 * After that, Skull and Features only look up places: Uv and MouthUv lead drawn lines and the
 * mouth to their swatches. Places are in the head's own measures, with y rising from the chin, and
 * follow the FaceForm.
 */
using SkiaSharp;
using static ContentBuilder.Figures.Geometry;
using static ContentBuilder.Figures.Painting;
using static ContentBuilder.Figures.Paints;

namespace ContentBuilder.Figures;

/// <summary>The plain colours that features are drawn with.</summary>
internal enum Pencil
{
    /// <summary>
    /// The value of a member sets the height of its strip, so a sixth would take y 30 to 40.
    /// </summary>
    Lash,
    LowerLash,
    Brow,
    Fold,
    Lip,
}

/// <summary>The picture of a face. The lower corners, which no skin uses, hold the pencils and the inside of the mouth.</summary>
internal sealed class FacePaint
{
    private const float PencilHeight = 10;

    private readonly Character who;
    private readonly FaceForm form;

    public FacePaint(Character who, Sculpture hair)
    {
        this.who = who;
        form = who.Form;
        Skin.Clear(who.Skin);
        PaintShadowOf(hair);
        PaintCheeks();
        PaintNoseAndLips();
        PaintTraits();
        PaintPencils();
        PaintInsideOfMouth();

        Flush.Blend(Box(-100, 60, 100, 240), fromY: 70, toY: 135, (0, SKColors.Black), (1, Rgb((uint)Dye.Trim)));
        Flush.Fill(Oval(0, CheekY, 76, 11), Rgb((uint)Dye.Main, 0x90), soft: 7);
        Flush.Fill(Mirrored(Oval(56, CheekY, 22, 12)), Rgb((uint)Dye.Main), soft: 6);
    }

    /// <summary>
    /// Skull gives both ears the colour at (0, 50), so paint laid there tints them too.
    /// </summary>
    public Painting Skin { get; } = new(512, 512, left: -130, top: 240, width: 260);

    /// <summary>Red where a face blushes, green where it turns pale.</summary>
    public Painting Flush { get; } = new(64, 64, left: -130, top: 240, width: 260);

    private float CheekY => form.Height(58);

    /// <summary>
    /// The middle of the strip, away from its neighbours' colours: Lash, 0, fills y -20 to -10 and
    /// is read at -15.
    /// </summary>
    public Vector2 Uv(Pencil pencil) => Skin.Uv(-120, -20 + PencilHeight * ((int)pencil + 0.5f));

    /// <summary>
    /// Both run from 0 to 1 and stay inside the red box: x 94 to 128 of 90 to 130, y 12 to -18 of
    /// 16 to -20.
    /// </summary>
    public Vector2 MouthUv(float across, float down) => Skin.Uv(94 + 34 * across, 12 - 30 * down);

    // The fringe's shadow is its own triangles, moved down a little.
    private void PaintShadowOf(Sculpture hair)
    {
        // Triangles of many locks overlap. Those kept below all turn the same way, so with this
        // rule they join into one shape instead of cutting holes in each other.
        using var shadow = new SKPathBuilder { FillType = SKPathFillType.Winding };
        foreach (var triangle in hair.Triangles.Chunk(3))
        {
            var (a, b, c) = (hair.Corners[triangle[0]].Position, hair.Corners[triangle[1]].Position, hair.Corners[triangle[2]].Position);
            if (a.Z > 20 && Vector3.Cross(b - a, c - a).Z > 0) shadow.AddPoly([Fallen(a), Fallen(b), Fallen(c)], true);
        }

        using var path = shadow.Detach();
        Skin.Fill(path, who.Skin.Times(0.95f, 0.81f, 0.78f));

        static SKPoint Fallen(Vector3 point) => new(point.X * 0.985f - 1.5f, point.Y - 8);
    }

    // Wide and pale, and warmer in the middle.
    private void PaintCheeks()
    {
        var strength = who.IsBoy || who.IsAdult ? 0.5f : 1;
        Skin.Fill(Mirrored(Oval(58, CheekY, 19, 9)), Rgb(0xFF8670, (byte)(0x54 * strength)), soft: 6);
        Skin.Fill(Mirrored(Oval(60, CheekY - 1, 11, 4.5f)), Rgb(0xFF6662, (byte)(0x38 * strength)), soft: 4);
        if (who.IsYoung && !who.IsBoy) Skin.Line(Mirrored($"M50,{CheekY - 4} l3,7 m4,-7 l3,7 m4,-7 l3,7"), Rgb(0xE8605C, 0x70), 0.9f);
    }

    // The nose is one small shadow and a warm tip; anything more looks old.
    private void PaintNoseAndLips()
    {
        // Skull's nose peaks at NoseY + 2, so the dark shape starts 4.5 below the tip.
        var nose = form.NoseY - 2.5f;
        Skin.Fill(Oval(0, nose + 3, 5, 4), Rgb(0xFF8A78, 0x38), soft: 2.5f);
        Skin.Fill($"M-3,{nose} q3.5,-4.6 7.5,-0.3 q-3.4,-0.6 -7.5,0.3 Z", who.Skin.Times(0.74f, 0.5f, 0.46f));

        byte lipstick = who.IsBoy ? (byte)0x18 : who.IsAdult ? (byte)0x80 : (byte)0x40;
        Skin.Fill(Oval(0, form.MouthY - 4.8f, 8, 2.9f), Rgb(0xEE7070, lipstick), soft: 1.4f);
    }

    private void PaintTraits()
    {
        if (who.Has(Trait.Mole)) Skin.Fill(Oval(-62, CheekY + 1, 1.7f, 1.7f), Rgb(0x5A3838));
        for (var i = 0; i < 6 && who.Has(Trait.Freckles); i++)
            Skin.Fill(Mirrored(Oval(26 + 7.5f * i, CheekY + 3.5f * Jitter(i + 3), 1.2f, 1.2f)), who.Skin.Times(0.8f, 0.58f, 0.48f));

        // Traits added after this return would show only on a face with a plaster.
        if (!who.Has(Trait.Plaster)) return;
        var plaster = $"M44,{CheekY - 13} l22,9";
        // The wider line goes first and leaves a rim of 0.7 on either side of the plaster.
        Skin.Line(plaster, who.Skin.Times(0.76f, 0.6f, 0.54f), 11.4f);
        Skin.Line(plaster, Rgb(0xFFF1DC), 10);
        Skin.Line($"M53,{CheekY - 9.3f} l4,1.6", Rgb(0xEAC9A4), 7);
    }

    private void PaintPencils()
    {
        var lash = who.Hair.Towards(Rgb(0x2E1A20), 0.85f);
        Fill(Pencil.Lash, lash);
        Fill(Pencil.LowerLash, lash.Towards(who.Skin.Times(0.8f, 0.5f, 0.46f), 0.55f));

        // The hair's own shadow: clear on the skin, and only a hint where it shows through the fringe.
        Fill(Pencil.Brow, who.Hair.Times(0.74f, 0.66f, 0.72f));
        Fill(Pencil.Fold, who.Skin.Times(0.76f, 0.52f, 0.48f));
        Fill(Pencil.Lip, Rgb(0x823434));

        void Fill(Pencil pencil, SKColor colour)
        {
            var bottom = -20 + PencilHeight * (int)pencil;
            Skin.Fill(Box(-130, bottom, -108, bottom + PencilHeight), colour);
        }
    }

    private void PaintInsideOfMouth()
    {
        Skin.Fill(Box(90, -20, 130, 16), Rgb(0xA23B42));
        // White down to y = 7, which is the upper sixth of MouthUv's range.
        Skin.Fill(Box(97, 7, 125, 16), SKColors.White);
        Skin.Fill(Oval(111, -17, 14, 13), Rgb(0xF08C88));
    }
}
