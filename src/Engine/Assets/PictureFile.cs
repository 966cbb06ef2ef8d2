using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>How a picture is meant to be shown.</summary>
/// <param name="Scale">Pixels for one canvas unit.</param>
/// <param name="Slice">The borders that keep their size when it stretches, in canvas units.</param>
public readonly record struct PictureInfo(float Scale = 1, Borders Slice = default, TextureUse Use = TextureUse.Flat);

/// <summary>The bytes of a built picture: its <see cref="PictureInfo"/>, then a PNG, WebP or JPEG image.</summary>
public static class PictureFile
{
    public const string Extension = ".picture";

    public static AssetFile Write(string name, PictureInfo info, ReadOnlySpan<byte> image) =>
        new(name + Extension, [.. MemoryMarshal.AsBytes([info]), .. image]);

    internal static unsafe Texture Read(byte[] bytes)
    {
        if (!MemoryMarshal.TryRead(bytes, out PictureInfo info) || bytes.Length == sizeof(PictureInfo)) throw Damaged();
        var image = bytes.AsMemory(sizeof(PictureInfo));
        var size = SKBitmap.DecodeBounds(image.Span);
        if (size.IsEmpty) throw Damaged();

        var layout = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var host = Host.Current;
        if (host is { Options.DecodesOnDemand: true }) return new Texture(layout.Width, layout.Height, () => Decode(image, layout), info);

        var texture = new Texture(layout.Width, layout.Height, Decode(image, layout), info);
        if (host?.Renderer is { DrawsEveryFrame: true } renderer) renderer.Textures.Expect(texture);
        return texture;
    }

    private static unsafe byte[] Decode(ReadOnlyMemory<byte> image, SKImageInfo layout)
    {
        using var data = SKData.CreateCopy(image.Span);
        using var codec = SKCodec.Create(data) ?? throw Damaged();
        var pixels = GC.AllocateUninitializedArray<byte>(layout.BytesSize);
        fixed (byte* target = pixels)
        {
            return codec.GetPixels(layout, (nint)target) == SKCodecResult.Success ? pixels : throw Damaged();
        }
    }

    private static InvalidDataException Damaged() => new("the picture is damaged");
}
