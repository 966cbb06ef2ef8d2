/*
 * Yields a character's pictures one by one from a single Sitting, so pose, face and turn agree and
 * only the framing differs. Close views are placed relative to the posed eyes, the last one at a
 * fixed height. As an iterator, it poses and draws nothing until the caller enumerates it.
 */
using Engine;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>The six pictures of a character, all of the same figure in its own posture.</summary>
internal static class Portraits
{
    /// <summary>
    /// Pictures are drawn larger than their stated size: 128 by 128 becomes 256 by 256 pixels, and
    /// PictureInfo carries the scale along.
    /// </summary>
    private const int PixelsPerUnit = 2;
    private const int Quality = 92;

    public static IEnumerable<AssetFile> Of(Figure figure, AnimationClip stand, Face face)
    {
        var sitting = new Sitting(figure, stand, seconds: 0, face, turn: -8);
        var (id, eyes) = (figure.Who.Id, sitting.Eyes);
        yield return Draw($"minichr2d_{id:0000}", 128, 128, eyes + new Vector2(0, 0.055f), viewHeight: 0.41f);
        yield return Draw($"chara_s_{id:000}", 160, 160, eyes + new Vector2(0, 0.04f), viewHeight: 0.43f);
        yield return Draw($"chara_battle_{id:000}", 256, 256, eyes - new Vector2(0, 0.02f), viewHeight: 0.49f);
        // Half of the eyes' sideways offset centres the view between the head and the body's axis.
        yield return Draw($"chara_m_{id:0000}", 256, 384, new(eyes.X / 2, eyes.Y - 0.25f), viewHeight: 1.06f);
        yield return Draw($"chara_l_{id:0000}", 512, 640, new(eyes.X / 2, eyes.Y - 0.235f), viewHeight: 1.03f);

        // Whole figures share one scale, so that the tall look tall.
        yield return Draw($"chara_ll_{id:000}", 512, 640, new(0, 0.87f), viewHeight: 1.82f);

        AssetFile Draw(string name, int width, int height, Vector2 centre, float viewHeight)
        {
            using var picture = sitting.Draw(new(width * PixelsPerUnit, height * PixelsPerUnit, centre, viewHeight));
            using var image = picture.Encode(SKEncodedImageFormat.Webp, Quality);
            return PictureFile.Write(name, new PictureInfo(Scale: PixelsPerUnit, Use: TextureUse.Shrunk), image.AsSpan());
        }
    }
}
