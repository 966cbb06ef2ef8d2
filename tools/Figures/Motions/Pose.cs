using Engine;

namespace ContentBuilder.Figures;

/// <summary>What a pose can say. From <see cref="HandAt"/> on, each exists on both sides, and its x counts outwards.</summary>
internal enum Part { BodyAt, ToolAt, HipsAt, Hips, Spine, Spine1, Spine2, Neck, Head, HandAt, Elbow, Palm, Wrist, Fingers, FootAt, Foot }

/// <summary>Up to four numbers for each part of the body; a pose may leave parts open.</summary>
internal sealed class Pose
{
    private const int Parts = (int)Part.Foot + 1;

    /// <summary>Right and middle parts first, then the left ones.</summary>
    public Vector4?[] Values { get; } = new Vector4?[2 * Parts];

    public Vector4 this[Part part] => this[part, Side.Right];

    public Vector4 this[Part part, Side side] => Values[Slot(part, side)] ?? default;

    public Vector3 HandAt(Side side) => Unrolled(this[Part.HandAt, side]).OnSide(side.Sign);

    public Vector3 Palm(Side side) => Unrolled(this[Part.Palm, side]).OnSide(-side.Sign);

    public static Part PartAt(int slot) => (Part)(slot % Parts);

    /// <summary>A posture, with the rest pose in all that it leaves open.</summary>
    public static Pose Whole(Script script, string name)
    {
        var pose = new Pose();
        pose.Read(script.Find("pose", "rest"), script, own: pose);
        pose.Read(script.Find("pose", name), script, own: pose);
        return pose;
    }

    /// <summary>Takes over the poses that a line names after its first argument, then its settings.</summary>
    /// <param name="own">What "own" means, and what a part with a plus is added to.</param>
    public Pose Read(TreeLine line, Script script, Pose own)
    {
        foreach (var word in line.Words().Skip(1))
        {
            var name = word[(word.IndexOf(':') + 1)..];
            var other = name == "own" ? own : new Pose().Read(script.Find("pose", name), script, own);
            var (from, to) = word.StartsWith("right:") ? (0, Parts) : word.StartsWith("left:") ? (Parts, 2 * Parts) : (0, 2 * Parts);
            for (var slot = from; slot < to; slot++) Values[slot] = other.Values[slot] ?? Values[slot];
        }

        foreach (var key in line.Settings.Keys.Where(key => key != Movement.EventKey)) Set(line, key, own);
        return this;
    }

    public Pose Mirrored()
    {
        var mirrored = new Pose();
        for (var slot = 0; slot < Values.Length; slot++)
        {
            var part = PartAt(slot);
            if (part >= Part.HandAt) mirrored.Values[slot] = Values[(slot + Parts) % Values.Length];
            else mirrored.Values[slot] = Values[slot] * (part <= Part.HipsAt ? new Vector4(-1, 1, 1, 1) : new Vector4(1, -1, -1, 1));
        }

        return mirrored;
    }

    private static Vector3 Unrolled(Vector4 kept) => new(MathF.Cos(kept.X) * kept.Z, kept.Y, MathF.Sin(kept.X) * kept.Z);

    private static int Slot(Part part, Side side) => (int)part + (side.Sign < 0 && part >= Part.HandAt ? Parts : 0);

    private void Set(TreeLine line, string key, Pose own)
    {
        var name = key.TrimStart('+');
        var sides = Array.FindAll(Side.Both, side => name.StartsWith(side.Name));
        if (!Enum.TryParse<Part>(sides is [var one] ? name[one.Name.Length..] : name, out var part))
            throw line.Mistake($"no part of a figure is called {name}");

        var value = new Vector4([.. line.Numbers(key), 0, 0, 0]);

        // These two are kept as angle, height and distance. Between keys a hand then moves round the body and not through it, and a
        // palm turns by the inner side, as a forearm does.
        if (part == Part.HandAt) value = new(MathF.Atan2(value.Z, value.X), value.Y, float.Hypot(value.X, value.Z), 0);
        if (part == Part.Palm) value = new(MathF.Atan2(value.Z, -value.X), value.Y, float.Hypot(value.X, value.Z), 0);
        foreach (var side in sides is [] ? Side.Both : sides) Values[Slot(part, side)] = key[0] == '+' ? own[part, side] + value : value;
    }
}
