using SkiaSharp;

namespace Engine;

public enum TextureUse
{
    /// <summary>An interface picture or a glyph: read between 0 and 1 only, so a small one shares an atlas.</summary>
    Flat,

    /// <summary>Repeats without end.</summary>
    Tiled,

    /// <summary>Lies on a model: repeats, and has smaller levels for the distance.</summary>
    Model,

    /// <summary>An interface picture that is also shown much smaller than it is, for which it has smaller levels.</summary>
    Shrunk,
}

/// <summary>A picture. Its texture points run from (0, 0) at the lower left to (1, 1) at the upper right.</summary>
public class Texture : Asset
{
    private readonly Func<byte[]>? decode;
    private byte[]? pixels;

    /// <param name="pixels">Red, green, blue and alpha, premultiplied, the top row first.</param>
    public Texture(int width, int height, byte[] pixels, PictureInfo info) =>
        (Width, Height, this.pixels, Info) = (width, height, pixels, info);

    internal Texture(int width, int height, Func<byte[]> decode, PictureInfo info) =>
        (Width, Height, this.decode, Info) = (width, height, decode, info);

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels => pixels ??= decode!();

    public PictureInfo Info { get; }

    /// <summary>In canvas units.</summary>
    public Vector2 Size => new Vector2(Width, Height) / Info.Scale;

    /// <summary>The whole picture, with its pivot at the lower left.</summary>
    public Sprite Sprite => field ??= new Sprite(this, Rect.Unit, Info.Slice);

    internal Placement? Placement { get; set; }

    /// <summary>The picture as the bytes of a PNG file.</summary>
    public byte[] ToPng()
    {
        using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), Pixels);
        using var pixels = image.PeekPixels();
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 3));
        return png!.ToArray();
    }

    /// <summary>Lays it over black. Only for a picture that has not been drawn yet.</summary>
    internal void MakeOpaque()
    {
        for (var alpha = 3; alpha < Pixels.Length; alpha += 4) Pixels[alpha] = 255;
    }
}

/// <summary>A picture that a camera draws into.</summary>
/// <param name="use"><see cref="TextureUse.Shrunk"/> for one that is shown much smaller than it is, and would sparkle.</param>
public sealed class RenderTexture(int width, int height, TextureUse use = TextureUse.Flat)
    : Texture(width, height, [], new PictureInfo(Scale: 1, Use: use));

/// <summary>A rectangle of a picture, given in texture points, with the borders that keep their size when it stretches.</summary>
[Shared]
public sealed record Sprite(Texture Texture, Rect Source, Borders Slice)
{
    /// <summary>In canvas units.</summary>
    public Vector2 Size => Texture.Size * Source.Size;
}
