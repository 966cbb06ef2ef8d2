using System.Runtime.InteropServices;
using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>Plays a piece: the players, their places in the hall, and the loudness of the whole.</summary>
internal static class Band
{
    public const double Lufs = -14;

    private const int StoredRate = 32000;

    /// <summary>Most stories play a piece for about as long.</summary>
    private const double HeardSeconds = 20;

    /// <summary>In seconds. Round a head it is twice that, but two loudspeakers should still agree.</summary>
    private const double EarsApart = 0.0003;

    public static Wave Play(Arrangement piece)
    {
        // What follows an opening must end as it begins: its first two bars are played again, and the loop lies between.
        var score = piece.Score;
        var (loopBeat, again) = score.LoopBar > 0 ? (score.LoopBar * score.BeatsInBar, 2 * score.BeatsInBar) : (0, 0);
        var repeated = piece.Notes.Where(note => note.Start >= loopBeat && note.Start < loopBeat + again);
        List<Note> notes = [.. piece.Notes, .. repeated.Select(note => note with { Start = note.Start + score.Beats - loopBeat })];

        var length = (int)Math.Round(score.Seconds(score.Beats + again) * Rate);
        float[][] dry = Stereo(length), sent = Stereo(length);
        foreach (var part in score.Parts)
        {
            var track = Track(score, part, notes, length);
            Mix(dry, track, 1);
            Mix(sent, track, (float)part.Room);
        }

        Hall.Add(dry, sent, isLoop: score.LoopBar == 0);
        foreach (var ear in dry) Brighten(ear);
        var whole = new Wave(Rate, dry, LoopStart: score.Seconds(loopBeat + again));
        var measured = score.Entrances is [] ? (double?)null : WhereStoriesBegin(whole, score).Average();
        var wave = whole.AtLoudness(Lufs, measured).Resample(StoredRate);
        if (score.LoopBar > 0) BlendEndIntoLoop(wave);
        return wave;
    }

    /// <summary>One part alone. In a piece that loops as a whole, what rings beyond the end is heard at the start.</summary>
    public static float[][] Track(Score score, Part part, IEnumerable<Note> notes, int length)
    {
        var track = Stereo(length);
        var volume = Math.Pow(10, part.Level / 20);
        foreach (var note in notes.Where(note => note.Part == part))
        {
            // Nobody is exact: a little late, a little off in force, and the notes of a chord one after another.
            // Nor do two players agree on the beat: each has a place beside it, and sways round that.
            var human = new Random(note.Seed);
            var sway = 0.004 * (1 + Math.Sin(note.Start / 5 + 2.4 * score.Parts.IndexOf(part)));
            var late = (human.NextDouble() + human.NextDouble()) * 0.006 + note.Order * 0.007 + sway + part.Late / 1000;
            var force = Math.Clamp(note.Force * (0.94 + 0.12 * human.NextDouble()), 0, 1);
            var start = score.Seconds(note.Start);
            var stroke = new Stroke(part.IsDrums ? note.Pitch : note.Pitch + score.Key, score.Seconds(note.End) - start, force, note.Seed);

            // High notes sit further right, as on a piano. What comes from one side reaches the other ear a little later.
            var pan = Math.Clamp(part.Pan + (part.IsDrums ? 0 : (note.Pitch - 62) * 0.013), -0.85, 0.85);
            var (lateLeft, lateRight) = (EarsApart * Math.Max(0, pan), EarsApart * Math.Max(0, -pan));
            var (right, left) = double.SinCosPi((pan + 1) / 4);
            foreach (var instrument in part.Instruments)
            {
                var sound = Instruments.ByName[instrument](stroke);
                Place(track[0], sound, (int)((start + late + lateLeft) * Rate), (float)(volume * left), wraps: score.LoopBar == 0);
                Place(track[1], sound, (int)((start + late + lateRight) * Rate), (float)(volume * right), wraps: score.LoopBar == 0);
            }
        }

        return part.Wide ? [Widened(track[0], phase: 0), Widened(track[1], phase: Math.PI)] : track;
    }

    /// <summary>How loud it is behind each of its entrances, in LUFS.</summary>
    public static IEnumerable<double> WhereStoriesBegin(Wave wave, Score score) => score.Entrances.Select(seconds =>
    {
        var (start, length) = ((int)(seconds * wave.Rate), (int)(HeardSeconds * wave.Rate));
        return Loudness.Of(wave.Map(channel => [.. channel.Skip(start).Concat(channel).Take(length)]));
    });

    public static float[][] Stereo(int length) => [new float[length], new float[length]];

    public static void Mix(float[][] into, float[][] track, float volume)
    {
        for (var ear = 0; ear < into.Length; ear++) Place(into[ear], track[ear], at: 0, volume, wraps: false);
    }

    /// <summary>Bars played twice differ by what rings from before. So the end turns into what precedes the loop's start.</summary>
    private static void BlendEndIntoLoop(Wave wave)
    {
        var count = wave.Rate / 10;
        foreach (var ear in wave.Channels)
        {
            for (var back = 1; back <= count; back++) ear[^back] = float.Lerp(ear[wave.LoopFrame - back], ear[^back], (back - 1f) / count);
        }
    }

    /// <summary>Opens the window: from 2 kHz up all gains, in the end 6 dB. The filter hears the end of a loop before its start.</summary>
    private static void Brighten(float[] ear)
    {
        var (open, deep) = (1 - MathF.Exp(-MathF.Tau * 3000 / Rate), 0f);
        foreach (var sample in ear.AsSpan(Math.Max(0, ear.Length - Rate / 100))) deep += open * (sample - deep);
        foreach (ref var sample in ear.AsSpan())
        {
            deep += open * (sample - deep);
            sample += sample - deep;
        }
    }

    private static void Place(float[] ear, ReadOnlySpan<float> sound, int at, float volume, bool wraps)
    {
        var fitting = Math.Clamp(ear.Length - at, 0, sound.Length);
        if (fitting > 0) Add(ear.AsSpan(at, fitting), sound[..fitting], volume);
        if (wraps && fitting < sound.Length) Place(ear, sound[fitting..], Math.Max(0, at - ear.Length), volume, wraps);
    }

    private static void Add(Span<float> into, ReadOnlySpan<float> sound, float volume)
    {
        var sums = MemoryMarshal.Cast<float, Vector4>(into);
        var added = MemoryMarshal.Cast<float, Vector4>(sound);
        for (var i = 0; i < sums.Length; i++) sums[i] += volume * added[i];
        for (var i = 4 * sums.Length; i < into.Length; i++) into[i] += volume * sound[i];
    }

    /// <summary>Adds a copy whose delay sways slowly. A whole number of sways fits into the piece, so a loop stays closed.</summary>
    private static float[] Widened(float[] ear, double phase)
    {
        var sways = Math.Round(ear.Length * 0.4 / Rate);
        var result = new float[ear.Length];
        for (var i = 0; i < ear.Length; i++)
        {
            var at = i + ear.Length - Rate * (0.011 + 0.0022 * Math.Sin(Math.Tau * sways * i / ear.Length + phase));
            var before = (int)at;
            result[i] = 0.75f * ear[i] + 0.5f * float.Lerp(ear[before % ear.Length], ear[(before + 1) % ear.Length], (float)(at - before));
        }

        return result;
    }
}
