using SkiaSharp;

namespace ContentBuilder.Sound;

/// <summary>Pictures of sounds, as PNG files.</summary>
internal static class SoundPictures
{
    private const int Width = 1600;
    private const int Height = 480;

    private static readonly SKColor Paper = 0xFFFFF7EA;
    private static readonly SKColor Line = 0xFFE8D9C6;
    private static readonly SKColor[] PartColours = [0xFFC2412D, 0xFF2E6F9E, 0xFF2C7A62, 0xFFBE8914, 0xFF7A55A8, 0xFFC8557A, 0xFF6B6478];

    /// <summary>Each part in its colour, louder notes thicker, drums at the bottom. Lines mark the bars and every C.</summary>
    public static byte[] PianoRoll(Arrangement piece)
    {
        var score = piece.Score;
        using var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { Color = Line };
        canvas.Clear(Paper);
        for (var bar = 0; bar < score.Bars.Count; bar++) canvas.DrawRect(X(bar * score.BeatsInBar), 0, 1, Height, paint);
        for (var pitch = 36; pitch <= 96; pitch += 12) canvas.DrawRect(0, Y(pitch) + 2, Width, 1, paint);
        foreach (var note in piece.Notes)
        {
            paint.Color = PartColours[score.Parts.IndexOf(note.Part) % PartColours.Length];
            canvas.DrawRect(X(note.Start), Y(note.Part.IsDrums ? 28 : note.Pitch), X(note.Length) - 1, 2 + 4 * (float)note.Force, paint);
        }

        return Png(picture);

        float X(double beats) => (float)(beats / score.Beats * Width);

        static float Y(int pitch) => Height - 6 * (pitch - 26);
    }

    /// <summary>Time to the right, pitch upwards from 50 Hz with an octave every 60 points, 80 dB from dark to light.</summary>
    /// <param name="size">Samples for one column: more show pitch better, fewer time.</param>
    public static byte[] Spectrogram(Wave wave, int size)
    {
        var pixels = new SKColor[Width * Height];
        Parallel.For(0, Width, x =>
        {
            var power = Spectrum.At(wave, (int)((long)x * wave.Length / Width) - size / 2, size);
            for (var y = 0; y < Height; y++)
            {
                var bin = (int)(50 * double.Exp2((Height - y) / 60.0) * size / wave.Rate);
                var level = Math.Clamp(1 + Math.Log10(power.ElementAtOrDefault(bin) + 1e-12) / 8, 0, 1);
                var (red, green, blue) = (255 * level, 220 * level * level, 90 + level * (60 - 90 * level));
                pixels[y * Width + x] = new SKColor((byte)red, (byte)green, (byte)blue);
            }
        });

        using var picture = new SKBitmap(Width, Height) { Pixels = pixels };
        return Png(picture);
    }

    private static byte[] Png(SKBitmap picture)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
