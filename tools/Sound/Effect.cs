/*
 * Renders one row of the effects table into a finished wave. Play mixes the layers into one silent
 * buffer: AddLayer reads a layer's words and hands the buffer, from the layer's start on, to a
 * material. Play then cuts the buffer where the latest layer ends. A loop goes through Closed,
 * another sound is faded out, and both are set to their loudness before they are resampled.
 * Materials add to the samples already there, so layers may overlap.
 */
using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>A short sound of the interface, the map or a contest: layers of wood, paper, bells, drums and clicks.</summary>
/// <remarks>One whose name begins with <c>env_</c> is an ambient sound, and closes into a loop.</remarks>
/// <param name="Loud">In LUFS.</param>
internal sealed record Effect(string Name, string Meaning, string Loud, string Layers)
{
    public const string Table = "content/sound/effects.tsv";

    private const int StoredRate = 22050;

    /// <summary>The seconds at the end of a loop that are laid over its beginning.</summary>
    private const double Seam = 0.5;

    private bool Loops => Name.StartsWith("env_", StringComparison.Ordinal);

    /// <summary>
    /// Both the size of Play's buffer and the limit AddLayer sets for a layer's end, so the two
    /// can't drift apart.
    /// </summary>
    private double Longest => Loops ? 8 : 2.5;

    public static IEnumerable<Effect> All(Sources sources) =>
        sources.Table(Table).Select(row => new Effect(row["name"], row["meaning"], row["loud"], row["sound"]));

    public Wave Play() => Words.At($"{Table}, {Name}", () =>
    {
        var sound = Silence(Longest);
        // Max also does the rendering, since looking for the latest end runs AddLayer on each
        // layer. Ends at 0.16 s and 0.36 s leave 0.36 s of sound. Seeds follow the order of the
        // text, so swapping two layers changes their noise.
        var end = Layers.Split(" + ").Index().Max(layer => AddLayer(sound, new Words(layer.Item), seed: layer.Index + 1));
        sound = sound[..(int)(end * Rate)];

        // Closed works on a copy, so the loudness is measured on the sound as it was before the
        // blend.
        if (Loops) return Closed(sound).AtLoudness(double.Parse(Loud), Loudness.Of(Wave.Of(sound))).Resample(StoredRate);

        // It ends in silence, whatever still rings.
        var fade = Math.Min(sound.Length / 3, Rate / 10);
        // The last sample becomes 0, and the gain rises with the square going back from it. A
        // sound of 90 ms fades over its last 30 ms, one of 0.3 s or more over 100 ms.
        for (var i = 0; i < fade; i++) sound[^(i + 1)] *= (float)Math.Pow((double)i / fade, 2);

        // Loudness is counted over at least 0.4 s, so that a short sound isn't pulled up to a long one.
        var measured = Loudness.Of(Wave.Of([.. sound, .. new float[Math.Max(0, Silence(0.4).Length - sound.Length)]]));
        return Wave.Of(sound).AtLoudness(double.Parse(Loud), measured).Resample(StoredRate);
    });

    /// <summary>
    /// Shortens the sound by the seam: 8 s become a loop of 7.5 s. The sound has to last two seams,
    /// 1 s, because what is left after the cut must hold the whole blend.
    /// </summary>
    private static Wave Closed(float[] sound)
    {
        var seam = (int)(Seam * Rate);
        var loop = sound[..^seam];
        for (var i = 0; i < seam; i++)
        {
            // The squares of both gains add up to 1, which keeps the power of unrelated noises
            // even. At i = 0 only the tail counts, and its first sample is the one that followed
            // the loop's last, so the jump back runs on unbroken.
            var (rising, falling) = MathF.SinCos(MathF.PI / 2 * i / seam);
            loop[i] = loop[i] * rising + sound[loop.Length + i] * falling;
        }

        return Wave.Of(loop) with { LoopStart = 0 };
    }

    /// <returns>When the layer ends.</returns>
    private double AddLayer(float[] whole, Words words, int seed)
    {
        // Times are written in milliseconds and force in tenths. A bell at 200 with no other
        // option has force 0.5 and lasts from 0.2 to 0.36 s.
        var start = words.Option("at", 0) / 1000;
        var force = words.Option("force", 5) / 10;
        var seconds = words.Option("long", words[0] switch { "bell" => 160, "wood" => 90, "drum" => 220, _ => 20 }) / 1000;
        if (start < 0 || seconds <= 0 || start + seconds > Longest) throw new FormatException($"An effect lasts from 0 to {Longest} s.");

        // The span shares the buffer and runs to its end, not to the layer's. What rings past the
        // layer is cut off by Play unless another layer ends later.
        var sound = whole.AsSpan((int)(start * Rate));
        switch (words[0])
        {
            case "bell": Bell(sound, Frequency(), seconds, force); break;
            case "tower": Tower(sound, Frequency(), seconds, force); break;
            case "rain": Rain(sound, seconds, force, seed); break;
            case "wood": Wood(sound, Frequency(), seconds, force, seed); break;
            case "drum": Drum(sound, Frequency(), seconds, force, seed); break;
            case "paper": Paper(sound, rises: words[1] == "up", seconds, force, seed); break;
            // Force does nothing here, and "long" moves only the layer's end.
            case "click": Noise(sound, seed, level: 0.5, seconds: 0.006, below: 2600, above: 500, attack: 0.0008); break;
            default: throw new FormatException($"There is no material called \"{words[0]}\".");
        }

        return start + seconds;

        // Only materials with a pitch call this, so rain and click need no second word, and paper
        // can read a direction there.
        double Frequency() => Pitches.Frequency(Pitches.Parse(words[1]));
    }

    private static void Bell(Span<float> sound, double frequency, double seconds, double force)
    {
        Ring(sound, frequency, 0.4 * force, seconds * 1.5);
        Ring(sound, frequency * 2, 0.07 * force, seconds * 0.8);
        Ring(sound, frequency * 2.76, 0.08 * force * force, seconds * 0.35);
    }

    /// <summary>A large bell far away: no stroke is heard, close partials beat, and the houses answer twice.</summary>
    private static void Tower(Span<float> sound, double frequency, double seconds, double force)
    {
        foreach (var (delay, echo) in (ReadOnlySpan<(double, double)>)[(0, 1), (0.19, 0.3), (0.43, 0.14)])
        {
            var stroke = Silence(seconds);
            foreach (var (ratio, level, rings) in (ReadOnlySpan<(double, double, double)>)
                [(0.5, 0.25, 2.4), (1, 1, 2), (1.004, 0.35, 2), (2, 0.3, 1.2), (3, 0.1, 0.6), (4.2, 0.04, 0.3)])
                Ring(stroke, frequency * ratio, 0.3 * force * level * echo, seconds * rings);

            // The span must reach at least 0.43 s past the stroke, or this slice throws; an echo
            // that runs over the end is clipped.
            var later = sound[(int)(delay * Rate)..];
            for (var i = 0; i < Math.Min(stroke.Length, later.Length); i++) later[i] += stroke[i] * Math.Min(1, i / (0.012f * Rate));
        }
    }

    /// <summary>An even hiss, and single drops that are nearer.</summary>
    private static void Rain(Span<float> sound, double seconds, double force, int seed)
    {
        // The 1,000 s outlast any buffer, so the hiss doesn't fade within it.
        Noise(sound, seed, 0.5 * force, seconds: 1000, below: 2400, above: 350);
        var random = new Random(seed);
        for (var drop = 0; drop < seconds * 40; drop++)
        {
            var later = sound[(int)(random.NextDouble() * seconds * Rate)..];
            // The cube leaves most drops faint: a draw of 0.5 gives only 0.125.
            var near = Math.Pow(random.NextDouble(), 3);
            Noise(later, random.Next(), 1.6 * force * near, seconds: 0.02, below: 1200 + 2400 * random.NextDouble(), above: 700);
        }
    }

    private static void Wood(Span<float> sound, double frequency, double seconds, double force, int seed)
    {
        Ring(sound, frequency, 0.8 * force, seconds);
        Ring(sound, frequency * 2.57, 0.3 * force * force, seconds * 0.5);
        Noise(sound, seed, 0.9 * force, seconds: 0.008, below: 1800, above: 200, attack: 0.001);
    }

    private static void Drum(Span<float> sound, double frequency, double seconds, double force, int seed)
    {
        Drop(sound, frequency * 1.5, frequency * 0.8, fall: 0.03, 0.9 * force, seconds);
        Noise(sound, seed, force, seconds: 0.03, below: 600, attack: 0.001);
    }

    /// <summary>A sheet moves: the noise swells, and its colour rises or falls.</summary>
    private static void Paper(Span<float> sound, bool rises, double seconds, double force, int seed)
    {
        for (var part = 0; part <= 5; part++)
        {
            var share = part / 5.0;
            var colour = 500 + 1300 * (rises ? share : 1 - share);
            var level = 1.3 * force * (0.35 + double.SinPi(share));
            var later = sound[(int)(seconds * 0.11 * part * Rate)..];
            Noise(later, seed * 10 + part, level, seconds * 0.45, below: colour * 1.3, above: colour * 0.5, attack: seconds * 0.22);
        }
    }
}
