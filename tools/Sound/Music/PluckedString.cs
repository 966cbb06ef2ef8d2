using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>A plucked string: its shape runs round a loop and loses its edges on every turn.</summary>
/// <param name="Ring">Seconds for which C4 rings.</param>
internal sealed record PluckedString(double Bright, double Ring)
{
    /// <summary>How much of each sample is mixed into the next on every turn. It also delays them by that much.</summary>
    private const double Soften = 0.35;

    public float[] Play(Stroke stroke)
    {
        // The loop holds whole samples; a filter that only delays makes up the rest of the period, or it would be out of tune.
        var period = Rate / stroke.Frequency - Soften;
        var loop = Plucked(stroke, length: (int)(period - 0.1));
        var rest = period - loop.Length;
        var tune = (1 - rest) / (1 + rest);
        var keep = Math.Pow(10, -3 / (stroke.Frequency * stroke.Rings(Ring, halvesEvery: 30)));

        var sound = Silence(Math.Min(stroke.Seconds, Ring * 1.2) + 0.3);
        double last = 0, lastSoftened = 0, tuned = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            ref var place = ref loop[i % loop.Length];
            sound[i] = (float)place;
            var softened = keep * double.Lerp(place, last, Soften);
            tuned = tune * (softened - tuned) + lastSoftened;
            (last, lastSoftened, place) = (place, softened, tuned);
        }

        // The nail or the pick, before the string is free.
        Noise(sound, stroke.Seed, (0.08 + 0.18 * stroke.Force) * (0.4 + Bright), seconds: 0.012, below: 9000, above: 2000, attack: 0.001);
        return Instruments.Shape(sound, stroke, attack: 0.002, release: 0.1);
    }

    /// <summary>Drawn aside at a sixth of its length, with a rounded edge. From noise alone, notes would differ by 4 dB.</summary>
    private double[] Plucked(Stroke stroke, int length)
    {
        var shape = new double[length];
        var edge = 2000 + 11000 * Bright * (0.3 + stroke.Force);
        for (var n = 1; n * stroke.Frequency < Instruments.Highest && n < length / 2; n++)
        {
            var level = double.SinPi(n * 0.17) / Math.Pow(n, 0.7) * Math.Exp(-n * stroke.Frequency / edge);
            for (var i = 0; i < length; i++) shape[i] += level * Math.Sin(Math.Tau * n * i / length);
        }

        var random = new Random(stroke.Seed);
        var strength = Math.Sqrt(shape.Average(x => x * x));
        var volume = 0.23 * Math.Pow(1.02, stroke.Pitch - 48);
        return Array.ConvertAll(shape, x => (x / strength + 0.6 * Bright * (random.NextDouble() - 0.5)) * volume);
    }
}
