using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>A short sound of the interface, the map, a contest or a story, in layers of <see cref="Materials"/>.</summary>
/// <remarks>One whose name begins with <c>env_</c> is the sound of a place, and closes into a loop.</remarks>
/// <param name="Loud">In LUFS.</param>
internal sealed record Effect(string Name, string Meaning, string Loud, string Layers)
{
    public const string Table = "content/sound/effects.tsv";

    private const int StoredRate = 22050;

    /// <summary>The seconds at the end of a loop that are laid over its beginning.</summary>
    private const double Seam = 2;

    private bool Loops => Name.StartsWith("env_", StringComparison.Ordinal);

    private double Longest => Loops ? 30 : 2.5;

    public static IEnumerable<Effect> All(Sources sources) =>
        sources.Table(Table).Select(row => new Effect(row["name"], row["meaning"], row["loud"], row["sound"]));

    public Wave Play() => Words.At($"{Table}, {Name}", () => (Loops ? Surrounding() : Short()).Resample(StoredRate));

    private static float[] Closed(float[] sound)
    {
        var seam = (int)(Seam * Rate);
        var loop = sound[..^seam];
        for (var i = 0; i < seam; i++)
        {
            var (rising, falling) = MathF.SinCos(MathF.PI / 2 * i / seam);
            loop[i] = loop[i] * rising + sound[loop.Length + i] * falling;
        }

        return loop;
    }

    private Wave Short()
    {
        // It ends in silence, whatever still rings.
        var sound = Layered(seeds: 0);
        var fade = Math.Min(sound.Length / 3, Rate / 10);
        for (var i = 0; i < fade; i++) sound[^(i + 1)] *= (float)Math.Pow((double)i / fade, 2);

        // Loudness is counted over at least 0.4 s, so that a short sound isn't pulled up to a long one.
        var measured = Loudness.Of(Wave.Of([.. sound, .. new float[Math.Max(0, Silence(0.4).Length - sound.Length)]]));
        return Wave.Of(sound).AtLoudness(double.Parse(Loud), measured);
    }

    /// <summary>Each side of a place has drops, waves and people of its own, which the other ear hears too.</summary>
    private Wave Surrounding()
    {
        var (left, right) = (Closed(Layered(seeds: 0)), Closed(Layered(seeds: 100)));
        return new Wave(Rate, [Heard(left, right), Heard(right, left)], LoopStart: 0).AtLoudness(double.Parse(Loud));

        static float[] Heard(float[] near, float[] far) => [.. near.Zip(far, (one, other) => 0.9f * one + 0.4f * other)];
    }

    private float[] Layered(int seeds)
    {
        var sound = Silence(Longest);
        var end = Layers.Split(" + ").Index().Max(layer => AddLayer(sound, new Words(layer.Item), seeds + layer.Index + 1));
        return sound[..(int)(end * Rate)];
    }

    /// <returns>When the layer ends.</returns>
    private double AddLayer(float[] whole, Words words, int seed)
    {
        var start = words.Option("at", 0) / 1000;
        var force = words.Option("force", 5) / 10;
        var seconds = words.Option("long", words[0] switch { "bell" => 160, "wood" => 90, "drum" => 220, _ => 20 }) / 1000;
        if (start < 0 || seconds <= 0 || start + seconds > Longest) throw new FormatException($"An effect lasts from 0 to {Longest} s.");

        var sound = whole.AsSpan((int)(start * Rate));
        switch (words[0])
        {
            case "bell": Materials.Bell(sound, Frequency(), seconds, force); break;
            case "tower": Materials.Tower(sound, Frequency(), seconds, force); break;
            case "wood": Materials.Wood(sound, Frequency(), seconds, force, seed); break;
            case "drum": Materials.Drum(sound, Frequency(), seconds, force, seed); break;
            case "metal": Materials.Metal(sound, Frequency(), seconds, force); break;
            case "whistle": Materials.Whistle(sound, Frequency(), seconds, force, seed); break;
            case "paper": Materials.Paper(sound, rises: words[1] == "up", seconds, force, seed); break;
            case "rail": Materials.Rail(sound, seconds, force, seed); break;
            case "step": Materials.Step(sound, force, seed); break;
            case "click": Noise(sound, seed, level: 0.5, seconds: 0.006, below: 2600, above: 500, attack: 0.0008); break;
            case "rain": Surroundings.Rain(sound, seconds, force, seed); break;
            case "air": Surroundings.Air(sound, Frequency(), seconds, force, seed); break;
            case "waves": Surroundings.Waves(sound, seconds, force, seed); break;
            case "cicadas": Surroundings.Cicadas(sound, seconds, force, seed); break;
            case "birds": Surroundings.Birds(sound, seconds, force, seed); break;
            case "voices": Surroundings.Voices(sound, seconds, force, seed); break;
            case "dishes": Surroundings.Dishes(sound, seconds, force, seed); break;
            case "walkers": Surroundings.Walkers(sound, seconds, force, seed); break;
            case "cars": Surroundings.Cars(sound, seconds, force, seed); break;
            default: throw new FormatException($"There is no material called \"{words[0]}\".");
        }

        return start + seconds;

        double Frequency() => Pitches.Frequency(Pitches.Parse(words[1]));
    }
}
