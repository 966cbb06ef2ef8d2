/*
 * Times the engine's copy of a tree of objects against a plain recursive copy of a tree of the
 * same shape. Copy grows both trees side by side, then takes one timing of each per round. The
 * first 2,000 rounds only warm up, and the medians come from the last 1,000.
 */
using Engine;

namespace Benchmarks;

internal static class Objects
{
    private const int Rows = 100;
    private const int PartsInRow = 9;

    /// <summary>Copying a template of 1,000 pictures into the scene, over constructing 1,000 plain objects with the same values.</summary>
    [Measures("objects.copy")]
    public static IEnumerable<Figure> Copy()
    {
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = Path.GetTempPath() });
        var (template, plain) = (GameObject.NewTemplate("screen"), new Plain());
        // A row is itself a part and holds nine more: 100 * (1 + 9) = 1,000 below the root.
        for (var row = 0; row < Rows; row++)
        {
            var (parent, plainParent) = (AddPart(template), plain.AddPart());
            for (var part = 0; part < PartsInRow; part++) (_, _) = (AddPart(parent), plainParent.AddPart());
        }

        List<(double Ours, double Bare)> times = [];
        for (var round = 0; round < 3000; round++)
        {
            GameObject? copy = null;
            times.Add((Measure.Seconds(() => copy = template.Copy()), Measure.Seconds(() => plain.Copy(parent: null))));
            // Outside both timings; without it the copies would pile up from round to round.
            copy!.DestroyNow();
            host.Step();
        }

        return [new("objects.copy", Measure.Ratio(times[2000..]), "ratio")];
    }

    private static GameObject AddPart(GameObject parent) =>
        new GameObject("part", parent) { Size = new Vector2(64) }.AddComponent<Image>().GameObject;

#pragma warning disable CS0649     // they are only there to be copied
    private sealed record Plain
    {
        public string Name = "part";
        public int Layer;
        public bool Active = true;
        public Vector3 Position, Angles, Scale;
        public Quaternion Rotation;
        public Vector2 AnchorMin, AnchorMax, Pivot, Size;
        public Color Color;
        public Sprite? Sprite;
        public Material? Material;
        public Plain? Parent;
        public List<Plain>? Children;

        public Plain AddPart()
        {
            (Children ??= []).Add(new Plain());
            return Children[^1];
        }

        public Plain Copy(Plain? parent)
        {
            // The copy needs a list of its own: with a shared one, the loop below would lengthen
            // the list it runs over. For a leaf, Children stays null and the loop's test is false
            // at once.
            var copy = this with { Parent = parent, Children = Children == null ? null : new List<Plain>(Children.Count) };
            for (var i = 0; i < Children?.Count; i++) copy.Children!.Add(Children[i].Copy(copy));
            return copy;
        }
    }
}
