using ContentBuilder.Figures;
using Engine;
using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>Where something lies: its middle, counted from the upper left, its width, and degrees clockwise.</summary>
internal readonly record struct Spot(float X, float Y, float Size, float Turn = 0)
{
    /// <summary>Reads <c>x,y,size</c> or <c>x,y,size,turn</c>.</summary>
    public static Spot Parse(string? text, Func<string, Exception> mistake) => new TreeValue.Word(text ?? "").Numbers() switch
    {
        [var x, var y, var size] => new(x, y, size),
        [var x, var y, var size, var turn] => new(x, y, size, turn),
        _ => throw mistake($"\"{text}\" is not x,y,size"),
    };
}

/// <summary>A picture that is laid together from back to front.</summary>
internal sealed class Collage : IDisposable
{
    /// <summary>From the chin to the top of the hair, in the game's units.</summary>
    private const float HeadHeight = 0.3f;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Studio studio;
    private readonly SKSurface surface;
    private readonly SKRect all;
    private readonly float scale;

    /// <param name="scale">Pixels for one unit.</param>
    public Collage(Studio studio, float width, float height, float scale)
    {
        (this.studio, this.scale, all) = (studio, scale, SKRect.Create(width, height));
        surface = SKSurface.Create(Pixels);
        Canvas.Scale(scale);
    }

    private SKCanvas Canvas => surface.Canvas;

    private SKImageInfo Pixels => new((int)MathF.Round(all.Width * scale), (int)MathF.Round(all.Height * scale));

    /// <summary>What is added until <see cref="Unclip"/> stays inside a box with round corners.</summary>
    public void Clip(SKRect box, float corners)
    {
        using var shape = new SKRoundRect(box, corners);
        Canvas.Save();
        Canvas.ClipRoundRect(shape, antialias: true);
    }

    public void Unclip() => Canvas.Restore();

    public void AddDrawing(string name, Spot spot, string css = "", params SKImageFilter[] finish) =>
        AddImage(studio.Drawing(name, spot.Size * scale, css), spot, finish);

    public void AddImage(SKImage image, Spot spot, params SKImageFilter[] finish)
    {
        var half = new Vector2(1, (float)image.Height / image.Width) * spot.Size / 2;
        Lay(spot, half.Length(), finish, () => Canvas.DrawImage(image, new SKRect(-half.X, -half.Y, half.X, half.Y), Smooth));
    }

    /// <param name="view">The part that fills the collage, in the scene's own measures.</param>
    public void AddPlace(string scene, string hour, Spot view)
    {
        var (image, zoom) = (studio.Place(scene, hour), all.Width / view.Size);
        var size = new Vector2(image.Width, image.Height) / Studio.PlaceScale;
        var middle = new Vector2(all.MidX, all.MidY) + (size / 2 - new Vector2(view.X, view.Y)) * zoom;
        AddImage(image, new(middle.X, middle.Y, size.X * zoom), Finishes.Lively());
    }

    /// <param name="eyes">Where the eyes are, and how tall the head is.</param>
    public void AddFigure(Sitting sitting, Spot eyes, params SKImageFilter[] finish) =>
        AddDrawn(sitting.Draw(FramingOf(sitting, eyes)), finish);

    /// <summary>The hands of a figure once more, over what they hold.</summary>
    public void AddHands(Sitting sitting, Spot eyes, SKImageFilter[] finish) =>
        AddDrawn(sitting.DrawHands(FramingOf(sitting, eyes)), finish);

    /// <summary>Something by itself, seen a little from above and from one side. What is long lies aslant.</summary>
    public void AddThing(Model thing, Spot spot, params SKImageFilter[] finish)
    {
        MeshVertex[] posed = [.. thing.Mesh.Vertices];
        Turn(Matrix4x4.CreateFromYawPitchRoll(float.DegreesToRadians(158), 0, 0) * Matrix4x4.CreateRotationX(float.DegreesToRadians(-14)));
        var (_, size) = Extent();
        if (size.Y > 1.5f * size.X) Turn(Matrix4x4.CreateRotationZ(float.DegreesToRadians(-40)));

        (var middle, size) = Extent();
        var unit = MathF.Max(size.X, size.Y) / spot.Size;
        var centre = middle + new Vector2(all.MidX - spot.X, spot.Y - all.MidY) * unit;
        var rasteriser = new Rasteriser(new(Pixels.Width, Pixels.Height, centre, all.Height * unit));
        rasteriser.Draw(thing, posed);
        AddDrawn(rasteriser.Finish(), finish);

        void Turn(Matrix4x4 turn)
        {
            foreach (ref var vertex in posed.AsSpan())
            {
                vertex.Position = Vector3.Transform(vertex.Position, turn);
                vertex.Normal = Vector3.TransformNormal(vertex.Normal, turn);
            }
        }

        (Vector2 Middle, Vector2 Size) Extent()
        {
            var places = posed.Select(vertex => vertex.Position.AsVector2()).ToList();
            var (low, high) = (places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
            return ((low + high) / 2, high - low);
        }
    }

    /// <summary>Heavy letters that change colour from top to bottom. The spot's size is the font's.</summary>
    public void AddWords(string text, SKTypeface typeface, Spot spot, SKColor[] colours, SKImageFilter[] finish)
    {
        var half = 0.4f * spot.Size;
        using var font = new SKFont(typeface, spot.Size) { Subpixel = true, Hinting = SKFontHinting.None };
        using var blend = SKShader.CreateLinearGradient(new(0, -half), new(0, half), colours, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = blend, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill };
        paint.StrokeWidth = MathF.Max(0, spot.Size - 22) / 22;
        Lay(spot, font.MeasureText(text) / 2, finish, () => Canvas.DrawText(text, 0, 0.37f * spot.Size, SKTextAlign.Center, font, paint));
    }

    public SKImage Snapshot() => surface.Snapshot();

    public void Dispose() => surface.Dispose();

    private Framing FramingOf(Sitting sitting, Spot eyes)
    {
        var unit = HeadHeight / eyes.Size;
        var centre = sitting.Eyes + new Vector2(all.MidX - eyes.X, eyes.Y - all.MidY) * unit;
        return new(Pixels.Width, Pixels.Height, centre, all.Height * unit);
    }

    private void AddDrawn(SKBitmap whole, SKImageFilter[] finish)
    {
        using var image = SKImage.FromBitmap(whole);
        AddImage(image, new(all.MidX, all.MidY, all.Width), finish);
        whole.Dispose();
    }

    /// <param name="reach">How far from its middle the thing is drawn. Finishes are slow, so they get only that much of the picture.</param>
    private void Lay(Spot spot, float reach, SKImageFilter[] finish, Action draw)
    {
        const float roomForFinish = 14;
        using var restore = new SKAutoCanvasRestore(Canvas, doSave: true);
        Canvas.Translate(spot.X, spot.Y);
        Canvas.ClipRect(SKRect.Inflate(default, reach + roomForFinish, reach + roomForFinish));

        // The layers are opened before the turn, so that light and shadow fall the same way on everything.
        foreach (var filter in finish.Reverse())
        {
            using var paint = new SKPaint { ImageFilter = filter };
            Canvas.SaveLayer(paint);
        }

        Canvas.RotateDegrees(spot.Turn);
        draw();
    }
}
