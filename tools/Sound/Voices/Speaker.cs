using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>Someone who murmurs: everybody has a voice, nobody says words.</summary>
/// <param name="Pitch">1 is a girl's usual voice.</param>
/// <param name="Pace">1 is eight syllables a second.</param>
internal sealed record Speaker(int Id, double Pitch, double Pace)
{
    public const double Lufs = -21;

    private const int StoredRate = 22050;
    private const double ConsonantSeconds = 0.045;

    private double SyllableSeconds => 0.125 / Pace;

    public static Dictionary<int, Speaker> Cast(Sources sources) => sources.Table("content/world/cast.tsv")
        .Select(row => new Speaker(int.Parse(row["id"]), double.Parse(row["voice_pitch"]), double.Parse(row["voice_pace"])))
        .ToDictionary(speaker => speaker.Id);

    /// <summary>From half a second to about three. The same text always sounds the same.</summary>
    public Wave Say(string text)
    {
        var random = new Random(text.Aggregate(Id, (sum, letter) => sum * 31 + letter));
        var throat = new Throat(Pitch, random);
        foreach (var phrase in Phrasing.Of(text, SyllableSeconds)) Say(throat, phrase, random);

        var sound = throat.Sound.ToArray();
        var end = Array.FindLastIndex(sound, sample => Math.Abs(sample) > 1e-4);
        Array.Resize(ref sound, Math.Max(end + Rate / 20, Rate / 2));
        return Wave.Of(sound).AtLoudness(Lufs).Resample(StoredRate);
    }

    private static Manner MannerOf(char mark) => mark switch
    {
        '！' => new Manner(Lift: 2.5, Range: 1.5, EndGlide: -1, Bright: 1.35),
        '…' => new Manner(Lift: -1, Range: 0.6, EndGlide: -1.5, Bright: 0.8),
        '？' => new Manner(Lift: 0, Range: 1, EndGlide: 6, Bright: 1),
        _ => new Manner(Lift: 0, Range: 1, EndGlide: -2, Bright: 1),
    };

    private static void Sing(Throat throat, Syllable syllable, double seconds, double weight, double height, Manner manner, bool isLast)
    {
        var count = (int)(seconds * Rate);
        for (var i = 0; i < count; i++)
        {
            // A consonant is a short closing of the lips, never quite silent.
            var onset = (double)i / Rate < ConsonantSeconds ? syllable.Onset : Onset.None;
            var open = onset switch { Onset.Soft => 0.25, Onset.Breathed => 0.04, _ => syllable.Vowel == 'n' ? 0.8 : 1 };
            var ending = isLast ? (double)i / count : 0;
            var level = open * (1 - Math.Max(0, ending - 0.7) * 1.6) * weight;
            var breath = onset == Onset.Breathed ? 1 : 0.12;
            throat.Voice(syllable.Vowel, onset != Onset.None, level, height + manner.EndGlide * ending * ending, breath, manner.Bright);
        }
    }

    private void Say(Throat throat, Phrase phrase, Random random)
    {
        var (manner, count) = (MannerOf(phrase.Mark), phrase.Syllables.Count);
        var accent = random.Next(1, Math.Max(2, count));
        foreach (var (i, syllable) in phrase.Syllables.Index())
        {
            // The melody of speech: up after the first syllable, down after the accent, and a slow fall over the phrase.
            var height = (i == 0 ? -0.5 : i <= accent ? 2.2 : -0.8) * manner.Range - 2.5 * i / count + manner.Lift;
            var isLast = i == count - 1;
            var seconds = SyllableSeconds * (syllable.Length + (isLast ? Phrase.Lingering : 0)) * (0.92 + 0.16 * random.NextDouble());
            var weight = 0.85 + 0.15 * random.NextDouble() + (i == accent ? 0.2 : 0);
            Sing(throat, syllable, seconds, weight, height, manner, isLast);
        }

        throat.Rest(phrase.Pause);
    }

    /// <summary>How the sign at its end colours a phrase. Lift and glide are in half tones.</summary>
    private sealed record Manner(double Lift, double Range, double EndGlide, double Bright);
}
