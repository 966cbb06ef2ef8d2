/*
 * Turns posed triangles into an antialiased bitmap in two stages. Draw projects each triangle and
 * Fill records, for each sample, the index of the nearest one so far; Finish then shades the
 * recorded triangles and averages the samples into pixels. Several models may be drawn before
 * Finish, in nearly any order, because they share one depth buffer. The vertex arrays given to
 * Draw are kept and read again while shading, so they must stay unchanged until Finish has
 * returned.
 */
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>What a picture shows: its size in pixels, and the middle and height of the view in the game's units.</summary>
internal readonly record struct Framing(int Width, int Height, Vector2 Centre, float ViewHeight);

/// <summary>Draws posed models without a graphics card. It finds the nearest triangle of every sample, and shades only that.</summary>
internal sealed class Rasteriser
{
    private readonly Framing framing;
    /// <summary>
    /// Samples along one side of a pixel, so 2 means four to a pixel and 3 means nine. The width
    /// and height below are counted in samples too.
    /// </summary>
    private readonly int samples;
    private readonly int width;
    private readonly int height;
    private readonly float lineWidth;
    private readonly float[] depths;

    /// <summary>For each sample a place in <see cref="triangles"/>; 0 is none.</summary>
    private readonly int[] nearest;

    /// <summary>
    /// The default entry takes up index 0, so the zeros of a new array already mean that nothing
    /// was hit.
    /// </summary>
    private readonly List<Triangle> triangles = [default];

    public Rasteriser(Framing framing)
    {
        this.framing = framing;
        // Large pictures get fewer samples to limit the work: 1024 by 1280 gets 2, while 250 by
        // 370 gets 3.
        samples = framing.Width * framing.Height > 600 * 600 ? 2 : 3;
        (width, height) = (framing.Width * samples, framing.Height * samples);
        nearest = new int[width * height];
        depths = new float[width * height];
        Array.Fill(depths, float.MaxValue);

        // Below one pixel a line looks broken.
        lineWidth = MathF.Max(0.0019f, 1.1f * framing.ViewHeight / framing.Height);
    }

    /// <param name="posed">The model's vertices as the camera sees them.</param>
    /// <param name="only">Which triangles are drawn, judged by their first vertex.</param>
    public void Draw(Model model, MeshVertex[] posed, Predicate<MeshVertex>? only = null)
    {
        // Sub-meshes and coats are paired by position, so both lists must have the same order.
        foreach (var (part, coat) in model.Mesh.SubMeshes.Zip(model.Coats))
        {
            var picture = new Picture(coat.Colour.Bitmap, coat.Shading, posed);
            for (var i = part.FirstIndex; i < part.FirstIndex + part.IndexCount; i += 3)
            {
                var (a, b, c) = (model.Mesh.Indices[i], model.Mesh.Indices[i + 1], model.Mesh.Indices[i + 2]);
                // Without a predicate the comparison is null == false, which does not hold, so all
                // triangles are drawn.
                if (only?.Invoke(posed[a]) == false) continue;
                Fill(new(picture, a, b, c, IsOutline: false, Surface(a), Surface(b), Surface(c)));
                // The corners are reversed, so Fill keeps the outline triangles whose surface
                // faces away. They lie behind the model and show only where they reach past its
                // edge. Indices and points are reversed together, to keep each point with its
                // vertex.
                if (coat.Shading != Shading.Eye) Fill(new(picture, c, b, a, IsOutline: true, Outline(c), Outline(b), Outline(a)));
            }

            Vector3 Surface(int vertex) => OnScreen(Toon.SurfacePoint(posed[vertex]));

            Vector3 Outline(int vertex) => OnScreen(Toon.OutlinePoint(posed[vertex], coat.Shading, lineWidth));
        }
    }

    /// <summary>The picture, on a transparent ground.</summary>
    public SKBitmap Finish()
    {
        var bitmap = new SKBitmap(framing.Width, framing.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = bitmap.GetPixelSpan();
        for (var i = 0; i < framing.Width * framing.Height; i++)
        {
            // The index is split into column and row, then scaled to samples: with a width of 100
            // and 3 samples, pixel 205 starts at sample 15, 6. Adding 0.5 makes the cast to byte
            // round instead of cutting off.
            var colour = Pixel(i % framing.Width * samples, i / framing.Width * samples) * 255 + new Vector4(0.5f);
            for (var channel = 0; channel < 4; channel++) pixels[4 * i + channel] = (byte)colour[channel];
        }

        return bitmap;
    }

    /// <summary>
    /// Twice the signed area of a triangle. As y grows downwards here, it is positive when the
    /// corners run clockwise on the screen.
    /// </summary>
    private static float Area(Vector3 from, Vector3 to, float x, float y) =>
        (to.X - from.X) * (y - from.Y) - (to.Y - from.Y) * (x - from.X);

    /// <summary>
    /// The projection has no perspective: depth passes through unchanged and does not affect the
    /// place. Y is flipped because rows count downwards.
    /// </summary>
    private Vector3 OnScreen(Vector3 point)
    {
        var place = (point.AsVector2() - framing.Centre) * height / framing.ViewHeight;
        return new((width - 1) / 2f + place.X, (height - 1) / 2f - place.Y, point.Z);
    }

    private void Fill(Triangle triangle)
    {
        var (a, b, c) = (triangle.A, triangle.B, triangle.C);
        // Leaves out triangles that face away or have no area. The sum of the areas is therefore
        // positive wherever it is a divisor later.
        if (Area(a, b, c.X, c.Y) <= 0) return;
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        // Samples lie at whole coordinates, so a span from 2.3 to 5.7 covers 3 to 5. Clamping
        // keeps the loops inside the arrays.
        var (left, right) = (Math.Max(0, (int)MathF.Ceiling(low.X)), Math.Min(width - 1, (int)MathF.Floor(high.X)));
        var (top, bottom) = (Math.Max(0, (int)MathF.Ceiling(low.Y)), Math.Min(height - 1, (int)MathF.Floor(high.Y)));
        if (left > right || top > bottom) return;

        var cornerDepths = new Vector3(a.Z, b.Z, c.Z);
        for (var y = top; y <= bottom; y++)
        {
            for (var x = left; x <= right; x++)
            {
                var areas = triangle.Areas(x, y);
                // An area of zero, on an edge, counts as inside, so neighbouring triangles leave
                // no gap between them.
                if (areas.X < 0 || areas.Y < 0 || areas.Z < 0) continue;
                var depth = Vector3.Dot(areas, cornerDepths) / Vector3.Sum(areas);
                var sample = y * width + x;
                // Count is the index that the triangle gets from the Add after the loops, so that
                // Add must not be skipped or moved. At equal depth the earlier triangle stays.
                if (depth < depths[sample]) (depths[sample], nearest[sample]) = (depth, triangles.Count);
            }
        }

        triangles.Add(triangle);
    }

    private Vector4 Pixel(int left, int top)
    {
        var sum = Vector4.Zero;
        for (var y = top; y < top + samples; y++)
        {
            for (var x = left; x < left + samples; x++)
            {
                var index = nearest[y * width + x];
                if (index != 0) sum += new Vector4(Vector3.Min(CollectionsMarshal.AsSpan(triangles)[index].ColourAt(x, y), Vector3.One), 1);
            }
        }

        // Dividing by all samples, empty ones too, gives the alpha and the premultiplied colour
        // that the bitmap expects: two white samples of four give 0.5 in all channels.
        return sum / (samples * samples);
    }

    private readonly record struct Triangle(Picture Of, int First, int Second, int Third, bool IsOutline, Vector3 A, Vector3 B, Vector3 C)
    {
        /// <summary>For each corner, the area that a point spans with the opposite edge.</summary>
        public Vector3 Areas(float x, float y) => new(Area(B, C, x, y), Area(C, A, x, y), Area(A, B, x, y));

        public Vector3 ColourAt(float x, float y)
        {
            var shares = Areas(x, y);
            // The shares now add up to 1 and weigh what the corners hold: areas of 2, 1 and 1
            // become 0.5, 0.25 and 0.25.
            shares /= Vector3.Sum(shares);
            ref readonly MeshVertex a = ref Of.Vertices[First], b = ref Of.Vertices[Second], c = ref Of.Vertices[Third];
            var colour = Of.Read(a.Uv * shares.X + b.Uv * shares.Y + c.Uv * shares.Z);
            var normal = Unit(a.Normal * shares.X + b.Normal * shares.Y + c.Normal * shares.Z);
            var shade = Vector3.Dot(new(a.Shade, b.Shade, c.Shade), shares);
            return IsOutline ? Toon.Ink(colour, normal, Of.Shading) : Toon.Lit(colour, normal, shade, Of.Shading);
        }
    }

    /// <summary>What the triangles of one sub-mesh share.</summary>
    private sealed class Picture(SKBitmap texture, Shading shading, MeshVertex[] vertices)
    {
        /// <summary>
        /// Copied once for each sub-mesh, since Texel reads from it for every shaded sample.
        /// </summary>
        private readonly byte[] pixels = texture.Bytes;
        private readonly int width = texture.Width;
        private readonly Vector2 size = new(texture.Width, texture.Height);

        public Shading Shading => shading;
        public MeshVertex[] Vertices => vertices;

        public Vector3 Read(Vector2 uv)
        {
            // V runs upwards but rows run downwards, hence 1 - V. The half moves from texel edges
            // to centres. The upper limit leaves room for the neighbour at x + 1: in a width of
            // 256, x is at most 254. Coordinates outside the texture take its edge.
            var place = Vector2.Clamp(new Vector2(uv.X, 1 - uv.Y) * size - new Vector2(0.5f), Vector2.Zero, size - new Vector2(1.001f));
            var (x, y) = ((int)place.X, (int)place.Y);
            var upper = Vector3.Lerp(Texel(x, y), Texel(x + 1, y), place.X - x);
            var lower = Vector3.Lerp(Texel(x, y + 1), Texel(x + 1, y + 1), place.X - x);
            return Vector3.Lerp(upper, lower, place.Y - y) / 255;
        }

        private Vector3 Texel(int x, int y)
        {
            var first = 4 * (y * width + x);
            return new(pixels[first], pixels[first + 1], pixels[first + 2]);
        }
    }
}
