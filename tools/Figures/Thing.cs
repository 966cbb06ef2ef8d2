/*
 * Builds one sculpted object from a line of the things script. The constructor finds the bone to
 * hang it on, works out Place, and sends the borrowed child lines and then the line's own through
 * AddAllCopies to Add. Add builds a patch of Shape, gives it line weight and binding, and moves it
 * into place. Swatch paints palette and mask on the way, and the position of a name in colours
 * links the two. Bending over the head comes last, because it works on corners already placed.
 */
using Engine;
using SkiaSharp;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Something to wear or to hold, put together from the few shapes of things.txt. Its first three colours take dye.</summary>
internal sealed class Thing
{
    private const int Swatches = 8;
    private const int SwatchSize = 8;

    /// <summary>
    /// The order matters: the first colour used takes the first dye, and colours from the fourth on
    /// get the enum's zero value in the mask.
    /// </summary>
    private static readonly Dye[] Dyes = [Dye.Main, Dye.Trim, Dye.Detail];

    private readonly Script things;
    private readonly Character who;
    private readonly Skull skull;
    /// <summary>
    /// Colour names in the order of first use; the index of a name is its column in palette and
    /// mask.
    /// </summary>
    private readonly List<string> colours = [];
    private readonly Painting palette = new(Swatches * SwatchSize, SwatchSize, left: 0, top: 1, width: Swatches);
    private readonly Painting mask = new(Swatches * SwatchSize, SwatchSize, left: 0, top: 1, width: Swatches);

    public Thing(TreeLine line, Script things, Character who, Skeleton skeleton, Skull skull)
    {
        this.things = things;
        this.who = who;
        this.skull = skull;
        Coat = new(line.Name, Shading.MaskColor, palette, (Coat.Mask, mask));
        Bone = skeleton.Bones.FirstOrDefault(bone => bone.Name == line.Text("on")) ?? throw line.Mistake("on= names no bone");

        // The index is -1 when the bone ends neither arm, and then no grip is applied. Otherwise
        // the thing's own frame acts first and the grip second, as the left factor of a product
        // comes first here.
        var hand = Array.FindIndex(Side.Both, side => skeleton.Arm(side).End == Bone);
        Place = FrameOf(line) * (hand < 0 ? Matrix4x4.Identity : Grip(skeleton, Side.Both[hand]));
        // Shapes borrowed from other things use this line's Place, not their own thing's. They are
        // added first, so their colours also claim the first swatches and the dyes.
        var borrowed = line.Words().Skip(1).SelectMany(other => things.Find("thing", other).Children);
        foreach (var shape in borrowed.Concat(line.Children)) AddAllCopies(shape, Place);
        if (line.Text("at")?.StartsWith("scalp:") == true) BendOverHead();
    }

    public Sculpture Shape { get; } = new();
    public Coat Coat { get; }
    public Bone Bone { get; }

    /// <summary>From the measures of its shapes to those of the body, or of the head.</summary>
    public Matrix4x4 Place { get; }

    /// <summary>Some corners are bound to a second bone, which leaves the hand.</summary>
    public bool Flies => Shape.Corners.Exists(corner => corner.Binding.Weights.Y > 0);

    /// <summary>The middle of a fist: y leaves at the thumb, z at the knuckles, x at the back of the hand.</summary>
    private static Matrix4x4 Grip(Skeleton skeleton, Side side)
    {
        var (hand, palm) = (skeleton.Arm(side).End, skeleton.Hand(side).Palm);
        // The origin lies 12 short of the hand's length along Way and 18 out on the palm side:
        // with a length of 40 it is 28 from the root.
        return Frame(-palm, Vector3.UnitZ, hand.Way, hand.Root + hand.Way * (hand.Length - 12) + palm * 18);
    }

    /// <summary>
    /// The rows are the images of the axes: a local x runs along right, y along up, z along front,
    /// and the local origin lands on at.
    /// </summary>
    private static Matrix4x4 Frame(Vector3 right, Vector3 up, Vector3 front, Vector3 at) =>
        Matrix4x4.Create(new Vector4(right, 0), new Vector4(up, 0), new Vector4(front, 0), new Vector4(at, 1));

    /// <summary>Flat things would stand off a round head with their edges.</summary>
    private void BendOverHead()
    {
        const float headRadius = 125;
        var outward = Unit(Place.Translation - Scalp.Centre);
        Shape.All.Change(corner =>
        {
            var aside = Vector3.Cross(corner.Position - Place.Translation, outward);
            // The cross product's length is the distance from the outward axis, and d²/2r is the
            // drop of a sphere of radius r at that distance. A corner 50 away sinks by 2500 / 250
            // = 10, one on the axis stays.
            return corner with { Position = corner.Position - outward * aside.LengthSquared() / (2 * headRadius) };
        });
    }

    private Matrix4x4 FrameOf(TreeLine line)
    {
        var angles = line["turn"] is null ? default : Vector3.DegreesToRadians(line.Vector("turn"));
        // Roll about z acts first, then pitch about x, then yaw about y; without turn= the angles
        // are zero and nothing turns.
        var turn = Matrix4x4.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
        if (line.Text("at") is not { } place) return turn;

        var at = PointOf(line, place);
        // On the scalp, front points away from the head's centre. Elsewhere it is z, so right
        // becomes x, up becomes y, and the frame only shifts.
        var front = place.StartsWith("scalp:") ? Unit(at - Scalp.Centre) : Vector3.UnitZ;
        var right = Unit(Vector3.Cross(Vector3.UnitY, front));
        return turn * Frame(right, Vector3.Cross(front, right), front, at);
    }

    private Vector3 PointOf(TreeLine line, string word)
    {
        // Without a colon IndexOf gives -1, so the slice starts at 0 and the whole word is the
        // point. For "scalp:30,60,2" it is "30,60,2", read as azimuth, elevation and lift.
        var point = line.ParsePoint(word[(word.IndexOf(':') + 1)..]);
        return word.Split(':') switch
        {
            [_] => point,
            ["chest", _] => who.Torso.On(point.X, point.Y, lift: point.Z),
            ["face", _] => skull.On(point.X, point.Y, lift: point.Z),
            ["scalp", _] => Scalp.At(azimuth: point.X, elevation: point.Y, lift: point.Z),
            _ => throw line.Mistake($"\"{word}\" is no place"),
        };
    }

    private void AddAllCopies(TreeLine line, Matrix4x4 frame)
    {
        var copies = (int)line.Number("around", 1);
        for (var i = 0; i < copies; i++)
        {
            // The rotation stands left of FrameOf, so copies turn about the shape's own z axis
            // before being placed. With around=3 they stand at 0, 120 and 240 degrees.
            var own = Matrix4x4.CreateRotationZ(MathF.Tau * i / copies) * FrameOf(line);
            Add(line, own * frame);
            // The flip comes after the shape's own frame and before the thing's, so the twin
            // appears across the plane x = 0 of the thing.
            if (line.Has("mirror")) Add(line, own * Matrix4x4.CreateScale(-1, 1, 1) * frame);
        }
    }

    private void Add(TreeLine line, Matrix4x4 frame)
    {
        var uv = Swatch(line);
        // Flags are taken out first, so that the patterns below can tell the forms of a shape by
        // the number of its measures alone.
        string[] values = [.. line.Words().Skip(1).Where(word => word is not ("mirror" or "blunt" or "flies" or "trails"))];
        // Read before the patch is built, to mark where its triangles begin.
        var firstTriangle = Shape.Triangles.Count;
        var patch = (line.Word, values) switch
        {
            ("bar", [var radii, _, _, ..]) => AddBar(line, line.Parse(radii), [.. values[1..].Select(word => PointOf(line, word))], uv),
            ("ball", [var radii]) => AddBall(line.Parse(radii), Vector3.Zero, uv),
            ("ball", [var radii, var at]) => AddBall(line.Parse(radii), PointOf(line, at), uv),
            ("hoop", [var thickness]) => AddHoop(line.Parse(thickness)[0], line.Numbers("radius"), uv),
            ("plate", [_, _, _, ..]) => AddPlate([.. values.Select(word => line.ParsePoint(word + ",0"))], line.Number("thick"), uv),
            ("lathe", [_, _, ..]) => AddLathe([.. values.Select(word => line.ParsePoint(word + ",0"))], line, uv),
            ("shell", []) => AddShell(line.Numbers("front"), line.Numbers("back"), line.Numbers("lift"), uv),
            _ => throw line.Mistake($"that is no {line.Word}"),
        };

        // Count divided by Columns is the number of rows, so row / lastRow runs from 0 to 1 and
        // lets a trailing shape pass gradually to the second bone. With both flags, flies wins.
        var lastRow = patch.Count / patch.Columns - 1f;
        patch.Change((corner, row, _) => corner with
        {
            Line = line.Number("line", corner.Line),
            Binding = line.Has("flies") ? Binding.Between(0, 1, 1)
                : line.Has("trails") ? Binding.Between(0, 1, Soft(0.2f, 0.8f, row / lastRow))
                : corner.Binding,
        }).Move(frame);
        // A mirrored frame has a negative determinant and would turn the faces inside out.
        // Reversing a, b, c, d, e, f to f, e, d, c, b, a turns each winding round; earlier patches
        // stay untouched.
        if (frame.GetDeterminant() < 0) Shape.Triangles.Reverse(firstTriangle, Shape.Triangles.Count - firstTriangle);
    }

    private Vector2 Swatch(TreeLine line)
    {
        if (!colours.Contains(line.Name))
        {
            // Checked before painting, so a ninth name fails while a repeated one goes on sharing
            // its swatch.
            if (colours.Count == Swatches) throw line.Mistake($"a thing has at most {Swatches} colours");
            var box = Painting.Box(colours.Count, 0, colours.Count + 1, 1);
            palette.Fill(box, ColourOf(line));
            mask.Fill(box, Paints.Rgb((uint)Dyes.ElementAtOrDefault(colours.Count)));
            colours.Add(line.Name);
        }

        // The middle of the swatch, away from its neighbours' colours: the third colour gives
        // (2.5, 0.5).
        return palette.Uv(colours.IndexOf(line.Name) + 0.5f, 0.5f);
    }

    /// <summary>
    /// The names listed here follow the character and win over entries of the same name in the
    /// script's colours.
    /// </summary>
    private SKColor ColourOf(TreeLine line) => line.Name switch
    {
        "crest" => who.School.Crest,
        "pale" => who.School.Crest.Paler(0.5f),
        "second" => who.School.Second,
        "hair" => who.Hair,
        var name => SKColor.Parse(things.All("colours").First().Text(name) ?? throw line.Mistake($"there is no colour {name}")),
    };

    private Patch AddBar(TreeLine line, float[] radii, Vector3[] way, Vector2 uv)
    {
        var radius = Curve.Even(radii);
        var length = way.Zip(way.Skip(1), Vector3.Distance).Sum();
        var flatness = line.Number("flat", line.Number("edge", 1));
        // The thin side must not start along the bar. One that covers more than 0.7 of its length
        // in z therefore starts with x, as does one with edge=.
        var thin = line["edge"] is not null || MathF.Abs(way[^1].Z - way[0].Z) > 0.7f * length ? Vector3.UnitX : Vector3.UnitZ;
        var isBlunt = line.Has("blunt");
        return Shape.Tube(6 + 3 * way.Length, radii.Max() < 8 ? 6 : 10, t =>
        {
            // Rows crowd towards both ends, where the rounding changes the radius fastest.
            t = Mix(t, DenseAtEnds(t), 0.9f);

            // The flat side is carried along the way, so that the bar never twists.
            var heading = way.Heading(t);
            // Each call starts from the thin side the last one left, so the result depends on t
            // being visited in order. The small nudge keeps a direction lying exactly along the
            // heading from vanishing.
            thin = Across(thin + new Vector3(0.001f), heading);
            var end = MathF.Min(isBlunt ? 0.2f : radius[t] * MathF.Max(flatness, 0.55f), length / 2);
            // The ends follow a quarter ellipse: halfway through an end the radius is the root of
            // 1 - 0.25, about 0.87 of the full one. Capping end at half the length keeps the two
            // from overlapping.
            var round = radius[t] * Power(1 - Power(1 - MathF.Min(t, 1 - t) * length / end, 2), 0.5f);
            return new(way.Along(t), Vector3.Cross(thin, heading), thin, round, round * flatness, round * flatness);
        }, _ => uv).Line(_ => LineFor(radii.Max()));
    }

    private Patch AddBall(float[] radii, Vector3 at, Vector2 uv)
    {
        var size = radii is [var x, var y, var z] ? new Vector3(x, y, z) : new Vector3(radii[0]);
        // Rings lie across z, so only x and y decide how many sides they need; z just stretches
        // the ball between its poles.
        var widest = MathF.Max(size.X, size.Y);
        return Shape.Tube(widest < 20 ? 6 : 8, widest switch { < 20 => 10, < 75 => 16, _ => 24 }, t =>
        {
            var (sin, cos) = SinCos(180 * t);
            return new(at + Vector3.UnitZ * cos * size.Z, Vector3.UnitX, Vector3.UnitY, size.X * sin, size.Y * sin, size.Y * sin);
        }, _ => uv);
    }

    private Patch AddHoop(float thickness, float[] radii, Vector2 uv) => Shape.Tube(25, 8, t =>
    {
        // One radius gives a circle, two give an ellipse with the first along x and the last along
        // y.
        var (sin, cos) = SinCos(360 * t);
        return Ring.Round(new(radii[0] * cos, radii[^1] * sin, 0), new(cos, sin, 0), Vector3.UnitZ, thickness);
    }, _ => uv).Line(_ => LineFor(thickness));

    // A cushion: thick in the middle, with a thin rim.
    private Patch AddPlate(Vector3[] outline, float thickness, Vector2 uv)
    {
        var middle = outline.Aggregate(Vector3.Add) / outline.Length;
        (float Out, float Up)[] profile = [(0, 0.5f), (0.8f, 0.36f), (1, 0), (0.8f, -0.36f), (0, -0.5f)];
        // The extra column wraps to the first corner and closes the rim. With a thickness of 10
        // the middle lies at +5 and -5, and the rim at 0.
        return Shape.Grid(profile.Length, outline.Length + 1, (row, column) =>
            (Vector3.Lerp(middle, outline[column % outline.Length], profile[row].Out) + Vector3.UnitZ * thickness * profile[row].Up, uv));
    }

    private Patch AddLathe(Vector3[] profile, TreeLine line, Vector2 uv)
    {
        const int columns = 24;
        var (top, teeth) = (profile.Max(point => point.Y), line.Number("teeth", 0));
        return Shape.Grid(profile.Length, columns + 1, (row, column) =>
        {
            var ((sin, cos), point) = (SinCos(360f * column / columns), profile[row]);
            // Only rows at the very top rise. Columns 0 to 3 get 1, 0.5, 0 and 0.5 of teeth, so 24
            // columns make six points.
            var rise = point.Y == top ? teeth * MathF.Abs(column % 4 - 2) / 2 : 0;
            return (new(point.X * sin, point.Y + rise, point.X * cos), uv);
        });
    }

    /// <summary>Cloth over the hair between two elevations, which change smoothly from the front to the back of the head.</summary>
    private Patch AddShell(float[] front, float[] back, float[] lift, Vector2 uv)
    {
        var (rows, lifts) = (front[0] - front[^1] > 20 ? 10 : 3, Curve.Even(lift));
        return Shape.Grid(rows + 2, 37, (row, column) =>
        {
            // 0 at the front, 0.5 at the sides, 1 at the back; it blends the front and back
            // elevations and also picks the lift.
            var behind = (1 - SinCos(column * 10).Cos) / 2;
            // The first two rows share one elevation, as do the last two, which leaves a row at
            // each end for the edge. With rows = 3 the values are 0, 0, 0.5, 1, 1.
            var down = Math.Clamp((row - 1) / (rows - 1f), 0, 1);
            var elevation = Mix(Mix(front[0], back[0], behind), Mix(front[^1], back[^1], behind), down);

            // The first and the last row turn inwards, for an edge.
            return (Scalp.At(column * 10, elevation, lifts[behind] - (row == 0 || row > rows ? 12 : 0)), uv);
        });
    }

    // A wire would drown in a full outline.
    private static float LineFor(float radius) => Math.Clamp(radius / 5, 0.25f, 1);
}
