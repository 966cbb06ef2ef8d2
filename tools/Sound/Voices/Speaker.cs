using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>Someone who murmurs: everybody has a voice, nobody says words.</summary>
/// <param name="Pitch">1 is a girl's usual voice.</param>
/// <param name="Pace">1 is eight syllables a second.</param>
/// <param name="Throat">Its size: 1 is a girl's, 1.2 a tall boy's.</param>
/// <param name="Breath">From 0, a clear voice, to 1, nearly a whisper.</param>
/// <param name="Life">How far the melody of speech goes up and down.</param>
internal sealed record Speaker(int Id, double Pitch, double Pace, double Throat = 1, double Breath = 0.2, double Life = 1)
{
    public const double Lufs = -21;

    private const int StoredRate = 22050;

    /// <summary>What the end of a phrase rings on.</summary>
    private const double FadingSeconds = 0.2;

    /// <summary>Above and below the speaker's own pitch, all in all twice as far as one would talk: a murmur has nothing but its melody.</summary>
    private const double Melody = 2;

    public double Frequency => 212 * Math.Pow(Pitch, 1.2);

    public double HalfTones => 12 * Math.Log2(Frequency / 212);

    public double SyllableSeconds => 0.125 / Pace;

    public static Dictionary<int, Speaker> Cast(Sources sources) => sources.Table("content/world/cast.tsv")
        .Select(row => new Speaker(
            int.Parse(row["id"]), Voice(row, "pitch"), Voice(row, "pace"), Voice(row, "throat"), Voice(row, "breath"), Voice(row, "life")))
        .ToDictionary(speaker => speaker.Id);

    /// <summary>From half a second to about three. The same text always sounds the same.</summary>
    public Wave Say(string text)
    {
        var random = new Random(text.Aggregate(Id, (sum, letter) => sum * 31 + letter));
        var throat = new Throat(this, random);
        var (phrases, seconds) = Phrasing.Of(text, SyllableSeconds);
        foreach (var phrase in phrases) Say(throat, phrase, random);

        var sound = throat.Sound.ToArray();
        var end = Array.FindLastIndex(sound, sample => Math.Abs(sample) > 1e-4);
        Array.Resize(ref sound, Math.Max(end + Rate / 20, (int)(Math.Max(0.5, seconds + FadingSeconds) * Rate)));
        return Wave.Of(sound).AtLoudness(Lufs).Resample(StoredRate);
    }

    private static double Voice(TableRow row, string quality) => double.Parse(row["voice_" + quality]);

    private static Manner MannerOf(char mark) => mark switch
    {
        '！' => new Manner(Lift: 2.5, Range: 1.5, EndGlide: -1, Bright: 1.35),
        '…' => new Manner(Lift: -1, Range: 0.6, EndGlide: -1.5, Bright: 0.8),
        '？' => new Manner(Lift: 0, Range: 1, EndGlide: 6, Bright: 1),
        _ => new Manner(Lift: 0, Range: 1, EndGlide: -2, Bright: 1),
    };

    private void Sing(Throat throat, Syllable syllable, double seconds, double weight, double height, Manner manner, bool isLast)
    {
        var count = (int)(seconds * Rate);
        var consonant = Consonant.Of(syllable.Onset);
        for (var i = 0; i < count; i++)
        {
            var time = (double)i / Rate;
            var begins = time < consonant.Seconds;
            var open = begins ? consonant.Open : syllable.Vowel == 'n' ? 0.8 : 1;
            var ending = isLast ? (double)i / count : 0;
            var level = open * (1 - Math.Max(0, ending - 0.7) * 1.6) * weight;
            var breath = begins ? consonant.Breath : 0.04 + 0.4 * Breath;
            throat.Hiss(consonant.Colour, begins && time >= consonant.NoiseFrom ? consonant.Noise : 0);
            throat.Voice(syllable.Vowel, begins, level, height + manner.EndGlide * ending * ending, breath, manner.Bright * (1.2 - 0.7 * Breath));
        }
    }

    private void Say(Throat throat, Phrase phrase, Random random)
    {
        var (manner, count) = (MannerOf(phrase.Mark), phrase.Syllables.Count);
        var accent = random.Next(1, Math.Max(2, count));
        foreach (var (i, syllable) in phrase.Syllables.Index())
        {
            // The melody of speech: up after the first syllable, down after the accent, and a slow fall over the phrase.
            var height = Life * Melody * ((i == 0 ? -0.5 : i <= accent ? 2 : -0.8) * manner.Range - 1.2 * i / count) + manner.Lift;
            var isLast = i == count - 1;
            var seconds = SyllableSeconds * (syllable.Length + (isLast ? Phrase.Lingering : 0)) * (0.92 + 0.16 * random.NextDouble());
            var weight = 0.85 + 0.15 * random.NextDouble() + (i == accent ? 0.2 : 0);
            Sing(throat, syllable, seconds, weight, height, manner, isLast);
        }

        throat.Rest(phrase.Pause);
    }

    /// <summary>How the sign at its end colours a phrase. Lift and glide are in half tones.</summary>
    private sealed record Manner(double Lift, double Range, double EndGlide, double Bright);

    /// <summary>The first moment of a syllable. A k or a t is a short silence that bursts, an s is all noise.</summary>
    /// <param name="Open">How much of the voice comes through meanwhile.</param>
    /// <param name="Colour">Of the noise, in Hz.</param>
    /// <param name="NoiseFrom">In seconds.</param>
    private sealed record Consonant(double Seconds, double Open, double Breath = 0.12, double Colour = 3000, double Noise = 0, double NoiseFrom = 0)
    {
        private static readonly Dictionary<Onset, Consonant> All = new()
        {
            [Onset.None] = new(0, 1),
            [Onset.Soft] = new(0.045, 0.25),
            [Onset.Breathed] = new(0.045, 0.04, Breath: 1),
            [Onset.S] = new(0.07, 0.02, Colour: 6200, Noise: 0.8),
            [Onset.Sh] = new(0.07, 0.02, Colour: 3300, Noise: 1),
            [Onset.K] = new(0.05, 0.02, Colour: 1900, Noise: 2, NoiseFrom: 0.034),
            [Onset.T] = new(0.045, 0.02, Colour: 4200, Noise: 1.8, NoiseFrom: 0.032),
        };

        public static Consonant Of(Onset onset) => All[onset];
    }
}
