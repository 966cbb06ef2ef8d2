namespace ContentBuilder.Sound;

/// <summary>A note of a piece. Start and length are in beats; drums have their letter as pitch.</summary>
/// <param name="Order">Its place among the notes that are struck together.</param>
internal sealed record Note(Part Part, double Start, double Length, int Pitch, double Force, int Order, int Seed)
{
    public double End => Start + Length;
}

/// <summary>A score worked out: every chord with its voices, and every note that is played.</summary>
internal sealed class Arrangement
{
    private const string Hold = "_";
    private const string Rest = ".";

    private Arrangement(Score score)
    {
        Score = score;
        foreach (var (name, start, length) in Signs("chords"))
        {
            if (name == Hold && Chords.Count > 0) Chords[^1] = Chords[^1] with { End = start + length };
            else Chords.Add(Chord.Parse(name, start, start + length));
        }

        // The written notes come first: the chords make room for them.
        Harmony.Lead(Chords, [.. score.Parts.Where(part => !part.IsDrums).SelectMany(part => Play(part, onlyWritten: true))]);
        Notes = [.. score.Parts.SelectMany(part => Play(part, onlyWritten: false)).Select(WithAnticipation).Select(WithPedal).OrderBy(note => note.Start)];
    }

    public Score Score { get; }

    public List<Chord> Chords { get; } = [];

    /// <summary>In the order of their starts.</summary>
    public List<Note> Notes { get; }

    public static Arrangement Of(string text, string path) => Words.At(path, () => new Arrangement(Score.Parse(text, path)));

    private static bool IsWritten(string sign) => char.IsUpper(sign[0]);

    /// <summary>A note that begins early and holds over the beat takes that beat's weight along.</summary>
    private static Note WithAnticipation(Note note) =>
        note.Start % 1 > 0 && note.End > Math.Ceiling(note.Start) + 0.1 ? note with { Force = Math.Min(1, note.Force * 1.14) } : note;

    /// <summary>A bar in which the line is missing is a rest.</summary>
    private IEnumerable<(string Sign, double Start, double Length)> Signs(string line)
    {
        foreach (var (index, bar) in Score.Bars.Index())
        {
            var passed = 0.0;
            foreach (var (sign, share) in bar.GetValueOrDefault(line) ?? [new Sign(Rest, 1)])
            {
                yield return (sign, BeatAt(index + passed), BeatAt(index + passed + share) - BeatAt(index + passed));
                passed += share;
            }
        }

        // Thirds don't add up to whole beats by themselves.
        double BeatAt(double bars) => Math.Round(bars * Score.BeatsInBar * 240) / 240;
    }

    private List<Note> Play(Part part, bool onlyWritten)
    {
        List<Note> notes = [];
        var (held, firstHeld) = (Rest, 0);
        foreach (var (sign, start, length) in Signs(part.Name))
        {
            // What is held as part of a chord moves on with the harmony.
            var movesOn = firstHeld < notes.Count && !IsWritten(held) && ChordAt(start) != ChordAt(notes[^1].Start);
            if (sign == Hold && !movesOn)
            {
                for (var i = firstHeld; i < notes.Count; i++) notes[i] = notes[i] with { Length = notes[i].Length + length };
                continue;
            }

            (held, firstHeld) = (sign == Hold ? held : sign, notes.Count);
            if (held == Rest || (onlyWritten && !IsWritten(held))) continue;
            foreach (var (order, pitch) in held.TrimEnd('!', ',').Split('+').SelectMany(one => PitchesOf(one, part, start)).Index())
                notes.Add(new Note(part, start, length, pitch, ForceOf(held, start), order, Score.Seed * 10000 + notes.Count));
        }

        return notes;
    }

    private int[] PitchesOf(string sign, Part part, double start) => sign switch
    {
        "k" or "s" or "t" or "h" or "d" when part.IsDrums => [sign[0]],
        _ when part.IsDrums => throw new FormatException($"There is no drum called \"{sign}\"."),
        "x" => ChordAt(start).Voices,
        "r" => [ChordAt(start).BassNote],
        "f" => [ChordAt(start).BassFifth],
        "1" or "2" or "3" or "4" => [ChordAt(start).Voices[sign[0] - '1']],
        "5" or "6" => [ChordAt(start).Voices[sign[0] - '5'] + 12],
        _ => [Pitches.Parse(sign)],
    };

    private Note WithPedal(Note note) =>
        note.Part.Pedal ? note with { Length = Math.Max(note.Length, ChordAt(note.Start).End - note.Start) } : note;

    private Chord ChordAt(double beat) => Chords.Last(chord => chord.Start <= beat + 0.001);

    /// <summary>The line "loud" gives one number a bar, and between two bars it slides. Beats weigh more than what lies between.</summary>
    private double ForceOf(string sign, double start)
    {
        var (bar, beat) = ((int)(start / Score.BeatsInBar), start % Score.BeatsInBar);
        var accent = beat == 0 ? 1.06 : beat % 1 == 0 ? 1 : 0.9;
        var stress = sign[^1] switch { '!' => 1.25, ',' => 0.7, _ => 1 };
        return Math.Clamp(double.Lerp(Loud(bar), Loud(bar + 1), beat / Score.BeatsInBar) * accent * stress, 0.05, 1);
    }

    private double Loud(int bar) =>
        Score.Bars[bar % Score.Bars.Count].TryGetValue("loud", out var signs) ? double.Parse(signs[0].Text) / 10 : 0.5;
}
