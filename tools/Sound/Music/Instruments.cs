using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>One note as a player is asked for it.</summary>
/// <param name="Seconds">How long the key is down.</param>
/// <param name="Force">From 0 to 1.</param>
internal readonly record struct Stroke(int Pitch, double Seconds, double Force, int Seed)
{
    public double Frequency => Pitches.Frequency(Pitch);

    /// <summary>Low notes ring longer: so many seconds at one pitch, and half as long so many half tones higher.</summary>
    public double Rings(double seconds, int halvesEvery, int at = 60) => seconds * Math.Pow(2, (double)(at - Pitch) / halvesEvery);
}

/// <summary>The instruments that a score may name, each as the sound of one note.</summary>
internal static class Instruments
{
    /// <summary>Its pitches are letters: k a soft foot, s brushes, t wood, h a shaker, d a drum of skin.</summary>
    public const string Drums = "drums";

    public static IReadOnlyDictionary<string, Func<Stroke, float[]>> ByName { get; } = new Dictionary<string, Func<Stroke, float[]>>
    {
        ["piano"] = Piano,
        ["epiano"] = ElectricPiano,
        ["guitar"] = new PluckedString(Bright: 0.32, Ring: 3.2).Play,
        ["koto"] = new PluckedString(Bright: 0.6, Ring: 2.4).Play,
        ["bass"] = Bass,
        ["bells"] = Bells,
        ["marimba"] = Marimba,
        ["melodica"] = new HeldTone([1, 0.6, 0.5, 0.28, 0.24, 0.15, 0.12, 0.08, 0.07, 0.05, 0.04, 0.03], Attack: 0.035, Release: 0.09, Breath: 0.008).Play,
        ["recorder"] = new HeldTone([1, 0.14, 0.12, 0.04, 0.03, 0.01], Attack: 0.03, Release: 0.07, Breath: 0.035).Play,
        ["strings"] = new HeldTone([1, 0.55, 0.42, 0.3, 0.24, 0.19, 0.15, 0.12, 0.1, 0.08, 0.07, 0.06, 0.05, 0.04], Attack: 0.12, Release: 0.3, Breath: 0.006, IsSection: true).Play,
        ["pad"] = new HeldTone([1, 0.34, 0.17, 0.09, 0.05, 0.03], Attack: 0.5, Release: 0.9, IsSection: true).Play,
        [Drums] = Drum,
    };

    /// <summary>Partials above it are left out: the stored sound can hold no more.</summary>
    public const double Highest = 13000;

    /// <summary>Gives a note a soft start and its force. With a release, what rings when the key goes up dies away in that time.</summary>
    public static float[] Shape(float[] sound, Stroke stroke, double attack, double? release = null)
    {
        var rise = Math.Min(sound.Length, (int)(attack * Rate));
        for (var i = 0; i < rise; i++) sound[i] *= 0.5f - 0.5f * MathF.Cos(MathF.PI * i / rise);
        if (release != null) Damp(sound, stroke.Seconds, release.Value);

        var level = (float)(0.35 + 0.65 * stroke.Force);
        foreach (ref var sample in sound.AsSpan()) sample *= level * level;
        return sound;
    }

    private static void Damp(float[] sound, double from, double seconds)
    {
        const int LastSamples = 400;
        var (level, keep) = (1.0, Math.Exp(-3 / (seconds * Rate)));
        for (var i = (int)(from * Rate); i < sound.Length; i++)
        {
            level *= keep;
            sound[i] *= (float)level;
        }

        for (var i = 0; i < Math.Min(sound.Length, LastSamples); i++) sound[^(i + 1)] *= (float)i / LastSamples;
    }

    private static float[] Piano(Stroke stroke)
    {
        var ring = stroke.Rings(7, halvesEvery: 20);
        var sound = Silence(Math.Min(stroke.Seconds, ring) + 0.5);
        for (var n = 1; n <= 22; n++)
        {
            var partial = stroke.Frequency * n * Math.Sqrt(1 + 0.0003 * n * n);     // a stiff string's lie a little high
            if (partial > Highest) break;

            // Felt swallows the upper partials, a strong finger brings some of them back.
            var level = 0.42 * Math.Exp(-(n - 1) * (0.74 - 0.44 * stroke.Force)) * Math.Abs(double.SinPi(n / 7.4)) / 0.41;
            Ring(sound, partial * 0.9996, level * 0.62, ring * 0.3 / (1 + 0.4 * n));
            Ring(sound, partial * 1.0005, level * 0.38, ring / (1 + 0.25 * n));
        }

        // The hammer: a thump in the wood, and the felt on the string.
        Noise(sound, stroke.Seed, 0.05 + 0.06 * stroke.Force, seconds: 0.03, below: 500);
        Noise(sound, stroke.Seed + 1, 0.1 + 0.35 * stroke.Force, seconds: 0.018, below: 9000, above: 2200, attack: 0.001);
        return Shape(sound, stroke, attack: 0.003, release: 0.16);
    }

    private static float[] ElectricPiano(Stroke stroke)
    {
        var ring = stroke.Rings(5, halvesEvery: 24);
        var sound = Silence(Math.Min(stroke.Seconds, ring) + 0.4);
        var turn = Math.Tau * stroke.Frequency / Rate;
        var bite = (0.25 + 1.1 * stroke.Force) * Math.Min(1, 500 / stroke.Frequency);
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Rate;
            var depth = bite * (0.25 + 0.75 * Math.Exp(-time * 3.2));
            var fade = 0.45 * Math.Exp(-time * 2.4) + 0.55 * Math.Exp(-time * Decay / ring);
            sound[i] = (float)(0.42 * fade * Math.Sin(i * turn + depth * Math.Sin(i * turn)));
        }

        // The little metal bar that one hears for a moment.
        Ring(sound, Math.Min(stroke.Frequency * 7, 4200), 0.035 * stroke.Force, seconds: 0.35);
        return Shape(sound, stroke, attack: 0.003, release: 0.12);
    }

    private static float[] Bass(Stroke stroke)
    {
        var sound = Silence(Math.Min(stroke.Seconds, 3) + 0.2);

        // Small speakers leave out the first partials. The ear makes them up from those above.
        for (var n = 1; n <= 12; n++)
            Ring(sound, stroke.Frequency * n, 0.42 * Math.Exp(-(n - 1) * (0.62 - 0.25 * stroke.Force)), 3.4 / (0.6 + 0.45 * n));
        Noise(sound, stroke.Seed, 0.05 * stroke.Force, seconds: 0.02, below: 700);
        Noise(sound, stroke.Seed + 1, 0.16 * stroke.Force, seconds: 0.012, below: 5000, above: 1200, attack: 0.001);
        return Shape(sound, stroke, attack: 0.006, release: 0.07);
    }

    private static float[] Bells(Stroke stroke)
    {
        var ring = stroke.Rings(2.6, halvesEvery: 24, at: 76);
        var sound = Silence(ring);
        Ring(sound, stroke.Frequency, 0.3, ring);
        Ring(sound, stroke.Frequency * 1.0015, 0.12, ring * 0.8);
        Ring(sound, stroke.Frequency * 2, 0.05, ring * 0.5);
        Ring(sound, stroke.Frequency * 2.76, 0.05 * stroke.Force, ring * 0.2);
        Ring(sound, stroke.Frequency * 5.4, 0.035 * stroke.Force, ring * 0.09);
        Ring(sound, stroke.Frequency * 8.9, 0.02 * stroke.Force, ring * 0.04);
        return Shape(sound, stroke, attack: 0.002);
    }

    private static float[] Marimba(Stroke stroke)
    {
        var ring = stroke.Rings(1.1, halvesEvery: 18);
        var sound = Silence(ring);
        Ring(sound, stroke.Frequency, 0.5, ring);
        Ring(sound, stroke.Frequency * 3.93, 0.12 * stroke.Force, ring * 0.22);
        Ring(sound, stroke.Frequency * 9.2, 0.05 * stroke.Force, ring * 0.06);
        Noise(sound, stroke.Seed, 0.1 * stroke.Force, seconds: 0.012, below: 1400);
        Noise(sound, stroke.Seed + 1, 0.12 * stroke.Force, seconds: 0.007, below: 9000, above: 2000);
        return Shape(sound, stroke, attack: 0.0015);
    }

    private static float[] Drum(Stroke stroke)
    {
        var sound = Silence(stroke.Pitch == 'd' ? 0.9 : 0.4);
        switch (stroke.Pitch)
        {
            case 'k':
                Drop(sound, high: 92, low: 46, fall: 0.035, level: 0.6, seconds: 0.26);
                Noise(sound, stroke.Seed, level: 0.1, seconds: 0.01, below: 900);
                break;
            case 'd':
                Drop(sound, high: 130, low: 72, fall: 0.05, level: 0.55, seconds: 0.6);
                Noise(sound, stroke.Seed, level: 0.25, seconds: 0.05, below: 700);
                break;
            case 's':
                Noise(sound, stroke.Seed, level: 0.9, seconds: 0.17, below: 5200, above: 700, attack: 0.005);
                Drop(sound, high: 210, low: 175, fall: 0.02, level: 0.15, seconds: 0.12);
                break;
            case 't':
                Ring(sound, 820, level: 0.16, seconds: 0.09);
                Ring(sound, 1330, level: 0.07, seconds: 0.05);
                Noise(sound, stroke.Seed, level: 0.15, seconds: 0.006, below: 2500);
                break;
            default:
                Noise(sound, stroke.Seed, level: 1.0, seconds: 0.07, below: 8500, above: 3500, attack: 0.009);
                break;
        }

        return Shape(sound, stroke, attack: 0.001);
    }
}
