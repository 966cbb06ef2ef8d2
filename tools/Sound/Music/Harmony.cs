namespace ContentBuilder.Sound;

/// <summary>A chord of a score, from one beat to another. Root, bass and tones are places in the octave.</summary>
internal sealed record Chord(string Name, double Start, double End, int Root, int Bass, int[] Tones)
{
    // Ninths leave the root to the bass.
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["6"] = [0, 4, 7, 9], ["69"] = [2, 4, 7, 9], ["add9"] = [0, 2, 4, 7],
        ["maj7"] = [0, 4, 7, 11], ["maj9"] = [2, 4, 7, 11],
        ["7"] = [0, 4, 7, 10], ["9"] = [2, 4, 7, 10], ["13"] = [2, 4, 9, 10], ["7b9"] = [1, 4, 7, 10],
        ["m"] = [0, 3, 7], ["m6"] = [0, 3, 7, 9], ["m7"] = [0, 3, 7, 10], ["m9"] = [2, 3, 7, 10], ["madd9"] = [0, 2, 3, 7],
        ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["7sus4"] = [0, 5, 7, 10], ["9sus4"] = [2, 5, 7, 10],
        ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10],
    };

    /// <summary>Four pitches from low to high, once <see cref="Harmony.Lead"/> has chosen them.</summary>
    public int[] Voices { get; init; } = [];

    public int BassNote { get; init; }

    /// <summary>The bass player's second note: the fifth, or the root if the fifth is already there.</summary>
    public int BassFifth
    {
        get
        {
            var fifth = Tones.Contains((Root + 6) % 12) ? Root + 6 : Root + 7;
            var above = BassNote + ((Bass == fifth % 12 ? Root : fifth) - Bass + 24) % 12;
            return above > 48 ? above - 12 : above;
        }
    }

    /// <summary>Such as <c>Am7</c> or <c>C/E</c>.</summary>
    public static Chord Parse(string name, double start, double end)
    {
        var halves = name.Split('/');
        var rootLength = halves[0] is [_, '#' or 'b', ..] ? 2 : Math.Min(1, halves[0].Length);
        if (!Kinds.TryGetValue(halves[0][rootLength..], out var kind)) throw new FormatException($"There is no chord called \"{name}\".");
        var root = Pitches.Step(halves[0][..rootLength]);
        var bass = halves is [_, var below] ? Pitches.Step(below) : root;
        return new Chord(name, start, end, root, bass, [.. kind.Select(step => (root + step) % 12)]);
    }
}

/// <summary>Gives chords a bass note and four voices that move as little as they can and keep out of the melody's way.</summary>
internal static class Harmony
{
    // E3 to C5: lower, chords get muddy; higher, they cover the melody.
    private const int Lowest = 52;
    private const int Highest = 72;

    private const int BassHome = 40;
    private const int MinorNinth = 13;

    /// <summary>Goes round twice, so that the last chord also leads well into the first.</summary>
    public static void Lead(List<Chord> chords, IReadOnlyList<Note> melody)
    {
        Chord? before = null;
        for (var turn = 0; turn < 2 * chords.Count; turn++)
            before = chords[turn % chords.Count] = Voiced(chords[turn % chords.Count], before, melody);
    }

    /// <summary>Two voices that walk in fifths or octaves sound like one.</summary>
    public static bool AreParallel(int low, int high, int lowBefore, int highBefore) =>
        low != lowBefore && Math.Abs(high - low) % 12 is 0 or 7 && low - lowBefore == high - highBefore;

    /// <summary>The pairs that walk in parallel from a chord to the next five pitches. The bass is 0.</summary>
    public static IEnumerable<(int Low, int High)> Parallels(Chord before, int[] now)
    {
        int[] old = [before.BassNote, .. before.Voices];
        return from high in Enumerable.Range(1, now.Length - 1)
               from low in Enumerable.Range(0, high)
               where AreParallel(now[low], now[high], old[low], old[high])
               select (low, high);
    }

    private static Chord Voiced(Chord chord, Chord? before, IReadOnlyList<Note> melody)
    {
        var bass = Enumerable.Range(35, 14)
            .Where(pitch => pitch % 12 == chord.Bass)
            .MinBy(pitch => Math.Abs(pitch - (before?.BassNote ?? BassHome)) + 0.6 * Math.Abs(pitch - BassHome));
        var above = melody.Where(note => note.Start < chord.End - 0.01 && note.End > chord.Start + 0.01).ToArray();
        var voices = Voicings(chord).MinBy(voices => Harshness(voices, bass, above) + Clumsiness(voices, bass, before));
        return chord with { BassNote = bass, Voices = voices ?? throw new FormatException($"There is no room for {chord.Name}.") };
    }

    private static IEnumerable<int[]> Voicings(Chord chord)
    {
        // With four tones the root may stay with the bass, and another tone is doubled.
        var needed = chord.Tones.Where(tone => chord.Tones.Length < 4 || tone != chord.Root).ToArray();
        var places = Enumerable.Range(Lowest, Highest - Lowest + 1).Where(pitch => chord.Tones.Contains(pitch % 12)).ToArray();
        return from a in places
               from b in places where b - a is >= 3 and <= 9
               from c in places where c - b is >= 2 and <= 7
               from d in places where d - c is >= 2 and <= 7
               let voices = new[] { a, b, c, d }
               where needed.All(tone => voices.Any(voice => voice % 12 == tone))
               select voices;
    }

    /// <summary>What speaks against the chord as it stands.</summary>
    private static double Harshness(int[] voices, int bass, Note[] melody)
    {
        var cost = 0.25 * Math.Abs(voices.Average() - (Lowest + Highest) / 2.0);
        foreach (var voice in voices)
        {
            if (voices.Contains(voice - MinorNinth)) cost += 40;
            if (voice - bass == MinorNinth) cost += 20;
            cost += melody.Where(note => Math.Abs(note.Pitch - voice) is 1 or MinorNinth).Sum(note => 20 * Math.Min(1, note.Length));
            cost += 3 * melody.Count(note => voice > note.Pitch - 2);
        }

        return cost;
    }

    /// <summary>What speaks against the step from the chord before.</summary>
    private static int Clumsiness(int[] voices, int bass, Chord? before) => before == null
        ? 0
        : voices.Zip(before.Voices, (now, old) => Math.Abs(now - old)).Sum() + 12 * Parallels(before, [bass, .. voices]).Count();
}
