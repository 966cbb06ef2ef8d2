namespace ContentBuilder.Sound;

/// <summary>How a syllable begins: with a vowel, a hum, a breath, or with the noise of s, sh, k or t.</summary>
internal enum Onset { None, Soft, Breathed, S, Sh, K, T }

/// <param name="Vowel">One of a, i, u, e, o, or n for a hum.</param>
/// <param name="Length">In usual syllables.</param>
internal readonly record struct Syllable(char Vowel, Onset Onset, double Length);

/// <summary>What is said in one breath.</summary>
/// <param name="Mark">The sign that ends it.</param>
internal sealed record Phrase(List<Syllable> Syllables, char Mark)
{
    /// <summary>The last syllable is drawn out by so much.</summary>
    public const double Lingering = 0.5;

    /// <summary>Seconds of silence after it, long enough for lips to close.</summary>
    public double Pause => Mark switch { '、' => 0.23, '…' => 0.36, _ => 0.28 };
}

/// <summary>Turns a line of Japanese into the syllables of its murmur.</summary>
internal static class Phrasing
{
    private const double LongestSeconds = 2.8;

    /// <summary>Fewer syllables are a name or an "ah".</summary>
    private const int Call = 5;

    /// <summary>More pauses sound like a stutter.</summary>
    private const int MostPhrases = 3;

    private static readonly (char Vowel, string Kana)[] Vowels =
    [
        ('a', "あかさたなはまやらわがざだばぱゃぁ"),
        ('i', "いきしちにひみりぎじぢびぴぃ"),
        ('u', "うくすつぬふむゆるぐずづぶぷゅぅ"),
        ('e', "えけせてねへめれげぜでべぺぇ"),
    ];

    private static readonly (Onset Onset, string Kana)[] Onsets =
    [
        (Onset.None, "あいうえおやゆよわをぁぃぅぇぉ"),
        (Onset.S, "さすせそ"),
        (Onset.Sh, "しちじぢ"),
        (Onset.K, "かきくけこ"),
        (Onset.T, "たつてと"),
        (Onset.Breathed, "はひふへほぱぴぷぺぽ"),
    ];

    private static readonly Onset[] FirstOnsets = [Onset.K, Onset.Soft, Onset.None, Onset.S, Onset.Soft, Onset.T, Onset.Sh];
    private static readonly Onset[] SecondOnsets = [Onset.Soft, Onset.None, Onset.K, Onset.None];

    /// <summary>Of a long line only the first phrase is murmured, or two if that is a mere call: the reader has long gone on.</summary>
    /// <param name="syllableSeconds">How long a usual syllable lasts.</param>
    /// <returns>The phrases, and the seconds that the line takes with the silence behind them.</returns>
    public static (List<Phrase> Phrases, double Seconds) Of(string text, double syllableSeconds)
    {
        var phrases = Phrases(text);
        var shortened = Shortened(Joined([.. phrases]), syllableSeconds);
        if (SecondsOf(phrases, syllableSeconds) <= LongestSeconds) return (shortened, 0);
        var first = phrases[..(phrases[0].Syllables.Count < Call ? 2 : 1)];
        return (Shortened(first, syllableSeconds), SecondsOf(shortened, syllableSeconds));
    }

    private static double SecondsOf(List<Phrase> phrases, double syllableSeconds) =>
        phrases.Sum(phrase => phrase.Syllables.Sum(syllable => syllable.Length) + Phrase.Lingering) * syllableSeconds
        + phrases.SkipLast(1).Sum(phrase => phrase.Pause);

    private static List<Phrase> Phrases(string text)
    {
        List<Phrase> phrases = [];
        List<Syllable> open = [];
        foreach (var letter in text + '。')
        {
            if (!"、。！？…".Contains(letter))
            {
                Add(open, letter is >= 'ァ' and <= 'ヶ' ? (char)(letter - 'ァ' + 'ぁ') : letter);
                continue;
            }

            if (open.Count > 0) phrases.Add(new Phrase(open, letter));
            else if (phrases.Count > 0 && letter is '？' or '！') phrases[^1] = phrases[^1] with { Mark = letter };
            open = [];
        }

        return phrases.Count > 0 ? phrases : [new Phrase([new Syllable('n', Onset.None, 2)], '…')];
    }

    private static void Add(List<Syllable> syllables, char letter)
    {
        switch (letter)
        {
            case 'っ' or 'ー':
                if (syllables.Count > 0) syllables[^1] = syllables[^1] with { Length = letter == 'ー' ? 1.8 : 1.3 };
                break;
            case 'ゃ' or 'ゅ' or 'ょ' or 'ぁ' or 'ぃ' or 'ぅ' or 'ぇ' or 'ぉ' when syllables.Count > 0:
                syllables[^1] = syllables[^1] with { Vowel = VowelOf(letter) };
                break;
            case 'ん':
                syllables.Add(new Syllable('n', Onset.None, 0.9));
                break;
            case >= 'ぁ' and <= 'ゖ':
                syllables.Add(new Syllable(VowelOf(letter), OnsetOf(letter), 1));
                break;
            case var _ when char.IsLetterOrDigit(letter):
                // A kanji counts as two syllables, and the same kanji always sounds the same.
                syllables.Add(new Syllable("aoieu"[letter % 5], FirstOnsets[letter / 5 % 7], 1));
                syllables.Add(new Syllable("iuaon"[letter / 7 % 5], SecondOnsets[letter / 3 % 4], 0.9));
                break;
        }
    }

    private static char VowelOf(char kana) => Vowels.Where(row => row.Kana.Contains(kana)).Select(row => row.Vowel).FirstOrDefault('o');

    private static Onset OnsetOf(char kana) =>
        Onsets.Where(row => row.Kana.Contains(kana)).Select(row => row.Onset).FirstOrDefault(Onset.Soft);

    /// <summary>Commas go first.</summary>
    private static List<Phrase> Joined(List<Phrase> phrases)
    {
        while (phrases.Count > MostPhrases)
        {
            var at = Math.Max(0, phrases.FindIndex(0, phrases.Count - 1, phrase => phrase.Mark == '、'));
            phrases[at + 1] = phrases[at + 1] with { Syllables = [.. phrases[at].Syllables, .. phrases[at + 1].Syllables] };
            phrases.RemoveAt(at);
        }

        return phrases;
    }

    /// <summary>The longer a line, the more is left out. Every phrase keeps its share and its end.</summary>
    private static List<Phrase> Shortened(List<Phrase> phrases, double syllableSeconds)
    {
        var syllables = phrases.Sum(phrase => phrase.Syllables.Sum(syllable => syllable.Length));
        var lingering = Phrase.Lingering * phrases.Count;
        var spoken = (syllables + lingering) * syllableSeconds;
        if (spoken < 0.6) return phrases;

        var pauses = phrases.SkipLast(1).Sum(phrase => phrase.Pause);
        var allowed = LongestSeconds * (1 - Math.Exp(-(spoken + pauses) / LongestSeconds)) - pauses;
        var share = (allowed / syllableSeconds - lingering) / syllables;
        return phrases.ConvertAll(phrase => phrase with { Syllables = Thinned(phrase.Syllables, share) });
    }

    private static List<Syllable> Thinned(List<Syllable> syllables, double share)
    {
        var count = Math.Clamp((int)Math.Round(syllables.Count * share), 1, syllables.Count);
        return [.. Enumerable.Range(1, count).Select(i => syllables[i * syllables.Count / count - 1])];
    }
}
