using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The light of characters, as the game's shaders compute it. Normals count from the camera, which looks along +z.</summary>
internal static class Toon
{
    /// <summary>How far brows are pulled towards the camera, so that they show through hair.</summary>
    private const float ThroughHair = 0.04f;

    private static readonly Vector3 Sun = Unit(new(-0.58f, 0.5f, -0.64f));
    private static readonly Vector3 Air = new(1, 0.97f, 0.93f);

    public static Vector3 SurfacePoint(in MeshVertex vertex) =>
        vertex.Line < 0 ? vertex.Position - Vector3.UnitZ * ThroughHair : vertex.Position;

    /// <summary>The outline is the far side of a slightly larger figure. It is thin towards the light and swells away from it.</summary>
    public static Vector3 OutlinePoint(in MeshVertex vertex, Shading shading, float width)
    {
        var aside = vertex.Normal.AsVector2();
        var swell = 0.72f + 0.5f * Soft(-0.7f, 0.9f, Vector2.Dot(aside, new(0.6f, -0.8f)));
        var shift = aside / MathF.Max(aside.Length(), 0.35f) * width * swell * MathF.Max(vertex.Line, 0);

        // Set back, or lock upon lock would draw broken lines. The dome, at the top of the hair's picture, is outlined as a whole.
        return vertex.Position + new Vector3(shift, shading == Shading.Hair ? Mix(0.003f, 0.05f, Soft(0.7f, 0.8f, vertex.Uv.Y)) : 0.001f);
    }

    /// <summary>Never black: a line takes the colour of what it surrounds, and a far wall seen from within is in shadow.</summary>
    public static Vector3 Ink(Vector3 colour, Vector3 normal, Shading shading)
    {
        var darkened = colour * (shading == Shading.Hair ? new Vector3(0.46f, 0.36f, 0.44f) : colour * new Vector3(0.5f, 0.36f, 0.38f));
        var ink = Vector3.Lerp(darkened, new(0.22f, 0.12f, 0.13f), 0.42f);
        return Vector3.Lerp(ink, colour * new Vector3(0.52f, 0.43f, 0.54f), Soft(0.45f, 0.75f, normal.Z));
    }

    /// <summary>Two steps as in a drawing, over a soft gradient that keeps large areas alive.</summary>
    public static Vector3 Lit(Vector3 colour, Vector3 normal, float shade, Shading shading)
    {
        if (shading == Shading.Eye) return colour;
        var isSkin = shading == Shading.Skin;
        var (shadow, deepShadow) = shading switch
        {
            Shading.Skin => (new Vector3(0.97f, 0.83f, 0.81f), new Vector3(0.96f, 0.89f, 0.89f)),
            Shading.Hair => (new(0.78f, 0.7f, 0.82f), new(0.86f, 0.82f, 0.9f)),
            _ => (new(0.8f, 0.75f, 0.87f), new(0.86f, 0.82f, 0.9f)),
        };

        // Hair is too finely cut for hard steps: they would be stains.
        var isHair = shading == Shading.Hair;
        var light = Vector3.Dot(normal, Sun) + shade;
        var first = 0.82f * (isHair ? Soft(0.06f, 0.36f, light) : Soft(0.18f, 0.27f, light)) + 0.18f * Soft(0.1f, 1, light);
        var second = Soft(-0.36f, isHair ? 0 : -0.24f, isSkin ? light - shade : light);
        var lit = colour * Vector3.Lerp(shadow * Air, Vector3.One, first) * Vector3.Lerp(deepShadow, Vector3.One, second) * 1.02f;

        // Light from behind, on the side away from the sun, lifts a figure off its background.
        var edge = 1 + normal.Z;
        var rim = shade < -0.5f ? 0 : Soft(0.56f, 0.7f, edge) * Soft(0.3f, 0.55f, normal.X * 0.8f + normal.Y * 0.5f);
        return Vector3.Lerp(lit, new Vector3(1, 0.95f, 0.86f) * (new Vector3(0.16f) + 1.1f * colour), rim * 0.5f);
    }
}
