using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>A short sound of the interface, the map or a contest: layers of wood, paper, bells, drums and clicks.</summary>
/// <param name="Loud">In LUFS.</param>
internal sealed record Effect(string Name, string Meaning, string Loud, string Layers)
{
    public const string Table = "content/sound/effects.tsv";

    private const int StoredRate = 22050;
    private const double Longest = 2.5;

    public static IEnumerable<Effect> All(Sources sources) =>
        sources.Table(Table).Select(row => new Effect(row["name"], row["meaning"], row["loud"], row["sound"]));

    public Wave Play() => Words.At($"{Table}, {Name}", () =>
    {
        var sound = Silence(Longest);
        var end = Layers.Split(" + ").Index().Max(layer => AddLayer(sound, new Words(layer.Item), seed: layer.Index + 1));
        sound = sound[..(int)(end * Rate)];

        // It ends in silence, whatever still rings.
        var fade = Math.Min(sound.Length / 3, Rate / 10);
        for (var i = 0; i < fade; i++) sound[^(i + 1)] *= (float)Math.Pow((double)i / fade, 2);

        // Loudness is counted over at least 0.4 s, so that a short sound isn't pulled up to a long one.
        var measured = Loudness.Of(Wave.Of([.. sound, .. new float[Math.Max(0, Silence(0.4).Length - sound.Length)]]));
        return Wave.Of(sound).AtLoudness(double.Parse(Loud), measured).Resample(StoredRate);
    });

    /// <returns>When the layer ends.</returns>
    private static double AddLayer(float[] whole, Words words, int seed)
    {
        var start = words.Option("at", 0) / 1000;
        var force = words.Option("force", 5) / 10;
        var seconds = words.Option("long", words[0] switch { "bell" => 160, "wood" => 90, "drum" => 220, _ => 20 }) / 1000;
        if (start < 0 || seconds <= 0 || start + seconds > Longest) throw new FormatException($"An effect lasts from 0 to {Longest} s.");

        var sound = whole.AsSpan((int)(start * Rate));
        switch (words[0])
        {
            case "bell": Bell(sound, Frequency(), seconds, force); break;
            case "wood": Wood(sound, Frequency(), seconds, force, seed); break;
            case "drum": Drum(sound, Frequency(), seconds, force, seed); break;
            case "paper": Paper(sound, rises: words[1] == "up", seconds, force, seed); break;
            case "click": Noise(sound, seed, level: 0.5, seconds: 0.006, below: 2600, above: 500, attack: 0.0008); break;
            default: throw new FormatException($"There is no material called \"{words[0]}\".");
        }

        return start + seconds;

        double Frequency() => Pitches.Frequency(Pitches.Parse(words[1]));
    }

    private static void Bell(Span<float> sound, double frequency, double seconds, double force)
    {
        Ring(sound, frequency, 0.4 * force, seconds * 1.5);
        Ring(sound, frequency * 2, 0.07 * force, seconds * 0.8);
        Ring(sound, frequency * 2.76, 0.08 * force * force, seconds * 0.35);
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
