namespace ContentBuilder.Sound;

/// <summary>What a good ear would notice in a piece or an instrument, as numbers.</summary>
internal static class MusicChecks
{
    /// <summary>A rub that is over sooner is heard as a passing note.</summary>
    private const double PassingSeconds = 0.25;

    /// <summary>Half tones and minor ninths that sound together for long.</summary>
    public static IEnumerable<string> Clashes(Arrangement piece)
    {
        var notes = piece.Notes.FindAll(note => !note.Part.IsDrums);
        return from first in notes.Index()
               let a = first.Item
               from b in notes.Skip(first.Index + 1).TakeWhile(b => b.Start < a.End)
               let seconds = (Math.Min(a.End, b.End) - b.Start) * 60 / piece.Score.Tempo
               where Math.Abs(a.Pitch - b.Pitch) is 1 or 13 && seconds > PassingSeconds
               select $"clash in bar {BarOf(piece, b.Start)}: {Describe(a)} and {Describe(b)}, {seconds:0.0} s";
    }

    /// <summary>Fifths and octaves in parallel between the bass, the chords' voices and the first part.</summary>
    public static IEnumerable<string> Parallels(Arrangement piece)
    {
        var melody = piece.Notes.FindAll(note => note.Part == piece.Score.Parts[0]);
        foreach (var (before, now) in piece.Chords.Zip(piece.Chords.Skip(1)))
        {
            var place = $"parallel in bar {BarOf(piece, now.Start)}, {before.Name} to {now.Name}";
            foreach (var (low, high) in Harmony.Parallels(before, [now.BassNote, .. now.Voices]))
                yield return $"{place}: {(low == 0 ? "bass" : $"voice {low}")} and voice {high}";

            var last = melody.FindLast(note => note.Start < now.Start);
            var next = melody.Find(note => Math.Abs(note.Start - now.Start) < 0.01);
            if (last != null && next != null && Harmony.AreParallel(now.BassNote, next.Pitch, before.BassNote, last.Pitch))
                yield return $"{place}: bass and melody";
        }
    }

    /// <summary>How often one player plays the four bells, one after another from G4 up.</summary>
    public static int Bells(Arrangement piece) => piece.Score.Parts.Sum(part =>
    {
        var steps = string.Concat(piece.Notes.Where(note => note.Part == part && !part.IsDrums && note.Pitch >= 67).Select(note => (char)('a' + note.Pitch % 12)));
        return steps.Split("hcej").Length - 1;
    });

    /// <summary>How the first part moves: the share of its notes that start on a beat, and how many hold on into the next bar.</summary>
    public static (double OnTheBeat, int Ties) Rhythm(Arrangement piece)
    {
        var (beats, notes) = (piece.Score.BeatsInBar, piece.Notes.FindAll(note => note.Part == piece.Score.Parts[0]));
        var ties = notes.Count(note => Math.Floor(note.Start / beats + 1) * beats < note.End - 0.01);
        return (notes.Average(note => note.Start % 1 == 0 ? 1.0 : 0), ties);
    }

    /// <summary>How often, at most, the very same bar comes in a row.</summary>
    public static int MostRepeats(Arrangement piece)
    {
        var beats = piece.Score.BeatsInBar;
        var signs = piece.Notes.ToLookup(note => (int)(note.Start / beats), note => $"{note.Start % beats:0.00} {Describe(note)}");
        var (most, run) = (1, 1);
        for (var bar = 1; bar < piece.Score.Bars.Count; bar++)
        {
            run = signs[bar].Order().SequenceEqual(signs[bar - 1].Order()) ? run + 1 : 1;
            most = Math.Max(most, run);
        }

        return most;
    }

    /// <summary>The longest time without a new note from C4 up, in seconds.</summary>
    public static double LongestLull(Arrangement piece)
    {
        List<double> starts = [.. piece.Notes.Where(note => note.Pitch >= 60).Select(note => note.Start), piece.Score.Beats];
        return starts.Zip(starts.Skip(1), (one, next) => next - one).DefaultIfEmpty().Max() * 60 / piece.Score.Tempo;
    }

    /// <summary>Each part's loudness beside that of all together.</summary>
    public static IEnumerable<(string Part, double Decibels)> Balance(Arrangement piece)
    {
        var score = piece.Score;
        var length = (int)(score.Seconds(score.Beats) * Tones.Rate);
        var tracks = score.Parts.ConvertAll(part => Band.Track(score, part, piece.Notes, length));
        var all = Band.Stereo(length);
        foreach (var track in tracks) Band.Mix(all, track, 1);
        var whole = Loudness.Of(new Wave(Tones.Rate, all));
        return score.Parts.Zip(tracks, (part, track) => (part.Name, Loudness.Of(new Wave(Tones.Rate, track)) - whole));
    }

    /// <summary>The softest and the loudest three seconds, in LUFS.</summary>
    public static (double Softest, double Loudest) Range(Wave wave)
    {
        var size = 3 * wave.Rate;
        var levels = Enumerable.Range(0, wave.Length / size)
            .Select(i => Loudness.Of(wave.Map(channel => channel.AsSpan(i * size, size).ToArray())))
            .ToList();
        return (levels.DefaultIfEmpty().Min(), levels.DefaultIfEmpty().Max());
    }

    /// <summary>How sharply the curve bends where a loop goes round, beside the sharpest bend nearby. A click is above 1.</summary>
    public static double Seam(Wave wave)
    {
        const int Near = 100;
        float[] heard = [.. wave.Channels[0][^Near..], .. wave.Channels[0].AsSpan(wave.LoopFrame, Near)];
        var bends = Enumerable.Range(1, heard.Length - 2)
            .ToLookup(i => i is Near - 1 or Near, i => Math.Abs(heard[i - 1] - 2 * heard[i] + heard[i + 1]));

        // Below one step of the stored samples there is nothing to hear.
        return bends[true].Max() / Math.Max(bends[false].Max(), 1 / 32768f);
    }

    /// <summary>How far a note is out of tune, in hundredths of a half tone: it is compared with itself eight periods later.</summary>
    public static double Cents(string instrument, int pitch)
    {
        var note = Instruments.ByName[instrument](new Stroke(pitch, Seconds: 1, Force: 0.5, Seed: 7));
        var expected = 8 * Tones.Rate / Pitches.Frequency(pitch);
        var reach = Math.Max(2, (int)(expected * 0.03));
        var best = Enumerable.Range((int)expected - reach, 2 * reach + 1).MaxBy(Likeness);
        var (left, middle, right) = (Likeness(best - 1), Likeness(best), Likeness(best + 1));
        return 1200 * Math.Log2(expected / (best + 0.5 * (left - right) / (left - 2 * middle + right)));

        double Likeness(int lag) =>
            Enumerable.Range(Tones.Rate / 5, Tones.Rate / 4).Sum(i => i + lag < note.Length ? (double)note[i] * note[i + lag] : 0);
    }

    private static string BarOf(Arrangement piece, double beat) => $"{beat / piece.Score.BeatsInBar + 1:0.00}";

    private static string Describe(Note note) => $"{note.Part.Name} {Pitches.NameOf(note.Pitch)}";
}
