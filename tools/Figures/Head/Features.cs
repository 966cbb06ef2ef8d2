using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>
/// Lids, lashes, brows and mouth: flat drawings laid on the face, each a function of the expression. No blend shape is modelled; it is
/// the difference between two results. Along an eye, brow or mouth, k runs from −1 (inner end) to 1.
/// </summary>
internal sealed class Features(Character who, Skull skull, FacePaint paint)
{
    /// <summary>A brow hidden by the fringe is a lost expression.</summary>
    private const float SeenThroughHair = -1;

    private static readonly Expression Wide = new(EyesWide: 1);
    private static readonly Expression Shut = new(EyesShut: 1);

    private readonly FaceForm form = who.Form;
    private readonly Temper temper = who.Temper;
    private readonly float slant = who.EyeTilt + who.Temper.EyeSlant;

    public Sculpture Draw(Expression look)
    {
        var shape = new Sculpture();
        foreach (var (_, side) in Side.Both)
        {
            AddLids(shape, look, side);
            AddLashes(shape, look, side);
        }

        AddMouth(shape, look);
        shape.All.Line(_ => 0);
        foreach (var (_, side) in Side.Both) AddBrow(shape, look, side).Line(_ => SeenThroughHair);
        shape.All.Calm(1, Skull.Ball);
        return shape;
    }

    /// <summary>An eyeball is a plain picture, so that a gaze is nothing but a shifted texture.</summary>
    public Sculpture Eyeball(int side, Painting iris)
    {
        var shape = new Sculpture();
        shape.Grid(4, 25, (row, column) =>
        {
            var place = Opening(column / 24f, Wide) * (1.08f * row / 3);
            return (AtEye(place, side, lift: 0.6f), iris.Uv(side * place.X * 28.5f / form.Iris, place.Y / form.EyeHeight));
        }, Vector3.UnitZ).Line(_ => 0);
        return shape;
    }

    private static float Round(float k, float squareness, float fullness) => Power(1 - Power(MathF.Abs(k), squareness), fullness);

    /// <summary>A line of changing thickness, given by its two edges.</summary>
    private static Patch Stroke(Sculpture shape, int points, Vector2 colour, Func<float, int, Vector3> edgeAt) =>
        shape.Grid(2, points, (edge, point) => (edgeAt(point / (points - 1f), edge), colour), Vector3.UnitZ);

    private Vector3 AtEye(Vector2 place, int side, float lift) => skull.On(side * (form.EyeX + place.X), FaceForm.EyeY + place.Y, lift);

    private float CornerLine(float k) => -3.5f + (2.8f + 3 * slant) * k;

    private Vector2 Lid(float k, float open, Expression look)
    {
        var shut = -9.5f - 7.5f * (1 - k * k);
        var glad = -8.5f + 15.5f * Round(k, 2.2f, 0.9f);
        return new(form.Iris * temper.EyeWidth * k, Mix(Mix(open, shut, look.EyesShut), glad, look.EyesGlad));
    }

    private Vector2 UpperLid(float k, Expression look)
    {
        var arch = Round(k, 2.5f, 0.66f);
        arch -= temper.Lid * (1 - look.EyesWide) * arch * arch * arch;
        var pressedByBrow = 7.8f * (1 - k) * look.BrowsAngry + 6.2f * (1 + k) * look.BrowsSad;
        return Lid(k, CornerLine(k) + (24 + 6.5f * look.EyesWide - pressedByBrow) * arch * form.EyeHeight, look);
    }

    private Vector2 LowerLid(float k, Expression look)
    {
        var depth = 20.5f + 3 * look.EyesWide - 3.5f * look.BrowsAngry;
        return Lid(k, CornerLine(k) - depth * Round(k, 2.6f, 0.7f) * form.EyeHeight, look);
    }

    // Once round the eye: first the upper lid, then back along the lower one.
    private Vector2 Opening(float turn, Expression look)
    {
        var k = -MathF.Cos(MathF.Tau * turn);
        return turn <= 0.5f ? UpperLid(k, look) : LowerLid(k, look);
    }

    // Skin round the opening hides the rest of the eyeball. It is painted as if shut: open, that picture is pressed into a strip below
    // the lashes; shut, it continues the face without a seam.
    private void AddLids(Sculpture shape, Expression look, int side) => shape.Grid(6, 33, (row, column) =>
    {
        // The last row dips into the face. It is narrow, or the eyeball's edge would show through it when a smile stretches the lid.
        var (turn, outward) = (column / 32f, MathF.Min(1, row * 0.24f));
        var rim = Opening(turn, Wide) * 1.16f;
        var place = Vector2.Lerp(Opening(turn, look), rim, outward);
        var painted = Vector2.Lerp(Opening(turn, Shut), rim, outward);
        return (AtEye(place, side, outward == 1 ? 0.2f : 1.5f), paint.Skin.Uv(side * (form.EyeX + painted.X), FaceForm.EyeY + painted.Y));
    }, Vector3.UnitZ);

    private void AddLashes(Sculpture shape, Expression look, int side)
    {
        var shut = MathF.Max(look.EyesShut, look.EyesGlad);
        var (lash, fold) = (paint.Uv(Pencil.Lash), paint.Uv(Pencil.Fold));
        Stroke(shape, 25, lash, (t, edge) => AtEye(UpperLash(t, edge, look, shut), side, lift: 2.3f));

        // The fold above the eye, and a short line below its outer half.
        Stroke(shape, 11, fold, (t, edge) =>
            AtEye(UpperLid(Mix(-0.7f, 0.7f, t), look) + Vector2.UnitY * (12 - 3 * shut + edge * 1.1f * Arch(t)), side, lift: 1.8f));
        Stroke(shape, 15, paint.Uv(Pencil.LowerLash), (t, edge) =>
        {
            var below = edge == 0 ? -0.3f : 0.1f + 2.2f * Arch(Power(t, 1.3f)) * (1 - shut);
            return AtEye(LowerLid(Mix(-0.35f, 0.98f, t), look) - Vector2.UnitY * below, side, lift: 2);
        });

        if (who.IsBoy) return;

        // A second, smaller point below the wing.
        Stroke(shape, 4, lash, (t, edge) =>
            AtEye(UpperLid(0.86f, look) + new Vector2(11.5f * t, (2 * slant - 4.5f) * t + edge * 4.6f * (1 - t)), side, lift: 2.2f));
    }

    // It carries the whole look: thickest beyond the middle, and drawn out into a wing past the outer corner.
    private Vector2 UpperLash(float t, int edge, Expression look, float shut)
    {
        var k = MathF.Min(-0.985f + 2.54f * t, 0.92f);
        var wing = MathF.Max(0, 4 * t - 3);
        var along = Vector2.Normalize(UpperLid(k + 0.03f, look) - UpperLid(k - 0.03f, look));
        var up = Vector2.Normalize(Vector2.Lerp(new(-along.Y, along.X), new(0.35f, 1), 0.35f + 0.5f * wing));
        var lid = UpperLid(k, look) + new Vector2(who.IsBoy ? 5 : 10, 2.2f + 2.2f * slant - 5 * shut) * wing;
        var thickness = (who.IsBoy ? 6.2f : 8.2f) * Soft(-0.16f, 0.46f, t) * Power(1 - wing, 0.9f) * (1 - 0.36f * shut);
        return lid + up * (edge == 1 ? thickness : -1.3f * (1 - wing));
    }

    private Patch AddBrow(Sculpture shape, Expression look, int side) => Stroke(shape, 11, paint.Uv(Pencil.Brow), (t, edge) =>
    {
        var k = 2 * t - 1;
        var arch = 1 - k * k;
        var y = FaceForm.EyeY + 12 + 33 * form.EyeHeight + temper.BrowHeight + 4.2f * temper.BrowArch * arch
            + (temper.BrowTilt + 1.2f * who.EyeTilt - 1) * k
            + look.BrowsUp * (9 + 3.5f * arch)
            + look.BrowsSad * (1 - 10.5f * k - 2.5f * arch)
            + look.BrowsAngry * (-9.5f + 10.5f * k - 2 * arch);
        var x = form.EyeX + 1 + 21 * temper.BrowLength * k - 4.5f * look.BrowsAngry;
        var thickness = (who.IsBoy ? 6.2f : 5) * temper.BrowThickness * (1 + 0.3f * look.BrowsAngry) * Power(Arch(0.12f + 0.88f * t), 0.8f);
        return skull.On(side * x, y + (edge - 0.5f) * thickness, lift: 1.9f);
    });

    private void AddMouth(Sculpture shape, Expression look)
    {
        shape.Grid(5, 15, (row, column) =>
        {
            var place = InMouth(column / 7f - 1, row / 4f, look);
            return (skull.On(place.X, place.Y, lift: 1.2f), paint.MouthUv(column / 14f, row / 4f));
        }, Vector3.UnitZ);

        foreach (var (down, thickness) in ((float, float)[])[(0, 2.7f), (1, 1.5f)])
        {
            Stroke(shape, 15, paint.Uv(Pencil.Lip), (t, edge) =>
            {
                var place = InMouth(2 * t - 1, down, look);
                return skull.On(place.X, place.Y + (edge - 0.5f) * thickness * Round(2 * t - 1, 4, 0.5f), lift: 1.7f);
            });
        }
    }

    /// <summary>A place between the upper lip (down = 0) and the lower one.</summary>
    private Vector2 InMouth(float k, float down, Expression look)
    {
        var halfWidth = (14.5f + 6 * look.Smile + 1.5f * look.Frown) * temper.MouthWidth - 4.5f * look.LipsRound + 2.5f * look.MouthOpen;
        var corners = temper.MouthCorners + 4.6f * look.Smile - 9 * look.Frown;
        var rise = 3 * look.MouthOpen + 5 * look.LipsRound + 3 * look.Frown - 1.2f * look.Smile;
        var drop = 18 * look.MouthOpen + 15 * look.LipsRound - 3 * look.Frown + 1.2f * look.Smile;

        // It is never quite shut, or it would have no triangles.
        var line = form.MouthY + corners * k * k - 0.1f * down;
        return new(halfWidth * k, line + Mix(rise, -drop, down) * Round(k, 2, 0.5f));
    }
}
