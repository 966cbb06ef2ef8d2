namespace ContentBuilder.Sound;

internal enum Onset { None, Soft, Breathed }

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

    /// <summary>More pauses sound like a stutter.</summary>
    private const int MostPhrases = 3;

    private static readonly (char Vowel, string Kana)[] Vowels =
    [
        ('a', "あかさたなはまやらわがざだばぱゃぁ"),
        ('i', "いきしちにひみりぎじぢびぴぃ"),
        ('u', "うくすつぬふむゆるぐずづぶぷゅぅ"),
        ('e', "えけせてねへめれげぜでべぺぇ"),
    ];

    private static readonly Onset[] FirstOnsets = [Onset.Breathed, Onset.Soft, Onset.None, Onset.Breathed];
    private static readonly Onset[] SecondOnsets = [Onset.Soft, Onset.None, Onset.Breathed, Onset.None];

    public static List<Phrase> Of(string text, double syllableSeconds) => Shortened(Joined(Phrases(text)), syllableSeconds);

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
                syllables.Add(new Syllable("aoieu"[letter % 5], FirstOnsets[letter / 5 % 4], 1));
                syllables.Add(new Syllable("iuaon"[letter / 7 % 5], SecondOnsets[letter / 3 % 4], 0.9));
                break;
        }
    }

    private static char VowelOf(char kana) => Vowels.Where(row => row.Kana.Contains(kana)).Select(row => row.Vowel).FirstOrDefault('o');

    private static Onset OnsetOf(char kana)
    {
        if ("あいうえおやゆよわをぁぃぅぇぉ".Contains(kana)) return Onset.None;
        return "かきくけこさしすせそたちつてとはひふへほぱぴぷぺぽ".Contains(kana) ? Onset.Breathed : Onset.Soft;
    }

    /// <summary>Commas go first.</summary>
    private static List<Phrase> Joined(List<Phrase> phrases)
    {
        while (phrases.Count > MostPhrases)
        {
            var at = Math.Max(0, phrases.FindIndex(0, phrases.Count - 1, phrase => phrase.Mark == '、'));
            phrases[at + 1].Syllables.InsertRange(0, phrases[at].Syllables);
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
