/*
 * Plays sounds, writes them as WAV files with pictures of their spectra, and gives lines of
 * measurements. Print hands each word to LinesOf, which sends effects and voices to their own
 * methods and takes any other word for the name of a score. Effects and Voices are iterators, so
 * they write their files while Print takes their lines; Music has done all its work before its
 * first line is printed. Save and SaveWav rely on Print having created the folder.
 */
using System.Runtime.InteropServices;
using Localdata;

namespace ContentBuilder.Sound;

/// <summary>For whoever writes sounds: puts them into a folder to hear and to see, and prints what can be measured.</summary>
internal sealed class SoundReport(Sources sources, string folder)
{
    /// <param name="parts">Only these scores, <c>effects</c> or <c>voices</c>; none for all sounds.</param>
    /// <returns>The exit code.</returns>
    public int Print(string[] parts)
    {
        Directory.CreateDirectory(folder);
        try
        {
            if (parts.Length == 0) parts = [.. Score.Files(sources).Select(path => Path.GetFileNameWithoutExtension(path)!), "effects", "voices"];
            // This loop must stay inside the try, because the iterators do their work, and fail,
            // only while they are read. Lines and files that came before a mistake remain.
            foreach (var line in parts.SelectMany(LinesOf)) Console.WriteLine(line);
            return 0;
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    /// <summary>How far a voice lies above a piece, in decibels, with the options as they come.</summary>
    private static double VoiceAbove(Wave music)
    {
        const double BothEars = 3.01;
        const double Halved = -6.02;
        var options = new OptionData();
        // Taking away Halved adds 6.02 dB. With equal volume options the last term is 0; with the
        // music's at half the voice's it is -6.02, which widens the gap by as much. The cast keeps
        // the division from dropping fractions.
        return Speaker.Lufs + BothEars - Loudness.Of(music) - Halved - 20 * Math.Log10((double)options.BGMVolme / options.VoiceVlome);
    }

    private static string Octaves(Wave wave) =>
        "octaves from 63 Hz: " + string.Join(' ', Spectrum.Octaves(wave).Select(level => $"{level:0}"));

    private IEnumerable<string> LinesOf(string part)
    {
        if (part == "effects") return Effects();
        if (part == "voices") return Voices();
        var path = $"{Score.Folder}/{part}.score";
        return Music(Arrangement.Of(sources.Text(path), path));
    }

    /// <summary>
    /// Joins the first channels, each followed by a tenth of a second of silence. The list must not
    /// be empty, and the first wave's rate is used for the whole, so the others should share it.
    /// </summary>
    private static Wave InARow(List<Wave> waves) =>
        new(waves[0].Rate, [[.. waves.SelectMany(wave => wave.Channels[0].Concat(new float[wave.Rate / 10]))]]);

    private IEnumerable<string> Music(Arrangement piece)
    {
        var (name, wave) = (piece.Score.Name, Band.Play(piece));
        var (softest, loudest) = MusicChecks.Range(wave);
        var (onTheBeat, ties) = MusicChecks.Rhythm(piece);
        SaveWav(name, wave);
        Save(name + "_roll.png", SoundPictures.PianoRoll(piece));
        Save(name + "_spectrum.png", SoundPictures.Spectrogram(wave, size: 4096));
        // The last two entries are spread in, so they add no line when there is nothing to tell.
        return
        [
            $"{name}: {wave.Seconds:0.0} s, {Loudness.Of(wave):0.0} LUFS ({softest:0} to {loudest:0}), peak {wave.Peak:0.00}, "
                + $"{VoiceAbove(wave):0.0} dB below a voice",
            $"  centre {Spectrum.Centre(wave):0} Hz, {Octaves(wave)}",
            $"  goes round to {wave.LoopStart:0.0} s, with {MusicChecks.Seam(wave):0.0} times the sharpest bend nearby",
            $"  {piece.Score.Parts[0].Name}: {onTheBeat:P0} on the beat, {ties} notes held into the next bar",
            $"  the four bells {MusicChecks.Bells(piece)} times",
            $"  the same bar {MusicChecks.MostRepeats(piece)} times at most",
            $"  nothing new above C4 for {MusicChecks.LongestLull(piece):0.0} s at most",
            $"  parts: {string.Join(", ", MusicChecks.Balance(piece).Select(part => $"{part.Part} {part.Decibels:0}"))}",
            .. Band.WhereStoriesBegin(wave, piece.Score).Select(loudness => $"  where stories begin: {loudness:0.0} LUFS"),
            .. MusicChecks.Clashes(piece).Concat(MusicChecks.Parallels(piece)).Select(remark => "  " + remark),
        ];
    }

    private IEnumerable<string> Effects()
    {
        List<Wave> waves = [];
        foreach (var effect in Effect.All(sources))
        {
            var wave = effect.Play();
            waves.Add(wave);
            SaveWav(effect.Name, wave);
            var centre = Spectrum.Centre(wave);
            yield return $"{effect.Name}: {wave.Seconds:0.00} s, peak {wave.Peak:0.00}, centre {centre:0} Hz, {effect.Meaning}";
        }

        // Reached only after the last effect's line has been taken, since the picture needs all
        // the waves.
        Save("effects_spectrum.png", SoundPictures.Spectrogram(InARow(waves), size: 4096));
    }

    private IEnumerable<string> Voices()
    {
        var alike = VoiceChecks.Alike(Speaker.Cast(sources).Values).Select(pair => $"{pair.One} and {pair.Other}");
        yield return $"voices within half a tone and 3 dB of colour: {string.Join(", ", alike.DefaultIfEmpty("none"))}";
        foreach (var lines in VoiceLine.All(sources).GroupBy(line => line.Speaker))
        {
            // The lines are spoken in parallel, but AsOrdered keeps the waves in the order of the
            // lines. The Zip below needs that, or recordings would get each other's names.
            var waves = lines.AsParallel().AsOrdered().Select(line => line.Speaker.Say(line.Text)).ToList();
            foreach (var (line, wave) in lines.Zip(waves)) SaveWav(line.Name, wave);
            // Only the speaker's first line is drawn; a group has at least one, so the index
            // holds.
            Save($"s{lines.Key.Id:000}_spectrum.png", SoundPictures.Spectrogram(waves[0], size: 1024));

            var levels = waves.SelectMany(wave => GetAudioVolume.GetVolume(wave.ToClip())).ToList();
            // Two entries of the array count as one opening: a length of 6 gives 3.
            var openings = waves.Sum(wave => GetAudioVolume.GetLipSyncSec(wave.ToClip()).Length / 2);
            var phrases = lines.Sum(line => Phrasing.Of(line.Text, line.Speaker.SyllableSeconds).Phrases.Count);
            // The share of levels from 0.02 to 0.05, both included: 30 of 200 give 0.15. The cast
            // prevents a whole-number division, which would give 0 for any share below 1.
            var unclear = levels.Count(level => level is >= 0.02f and <= 0.05f) / (double)levels.Count;
            yield return $"voice {lines.Key.Id}: {waves.Count} lines of {waves.Min(wave => wave.Seconds):0.0} to "
                + $"{waves.Max(wave => wave.Seconds):0.0} s, lips open {openings} times in {phrases} phrases, neither open nor shut for {unclear:P0}, {Octaves(InARow(waves))}";
        }
    }

    private void Save(string fileName, byte[] bytes) => File.WriteAllBytes(Path.Combine(folder, fileName), bytes);

    private void SaveWav(string name, Wave wave)
    {
        var clip = wave.ToClip();
        // A view of the samples as bytes, in the machine's own byte order, like the header fields;
        // WAV wants the lowest byte first.
        var samples = MemoryMarshal.AsBytes(clip.Samples);
        var frameSize = sizeof(short) * clip.Channels;
        const int Pcm = 1;

        // Fields of 16 bits go in pairs: kind and channels, the bytes of a frame and the bits of a sample.
        ReadOnlySpan<int> format = [16, Pcm | clip.Channels << 16, clip.Frequency, clip.Frequency * frameSize, frameSize | 16 << 16];
        // The size after RIFF leaves out its own eight bytes: 4 for WAVE, 24 for the format block
        // and 8 for the head of the data make 36. The five numbers of format are 20 bytes, of
        // which the first, 16, is the length of the rest. Stereo at 48000 Hz has frames of 4 bytes
        // and so 192000 bytes a second.
        Save(name + ".wav",
        [
            .. "RIFF"u8, .. BitConverter.GetBytes(36 + samples.Length),
            .. "WAVEfmt "u8, .. MemoryMarshal.AsBytes(format),
            .. "data"u8, .. BitConverter.GetBytes(samples.Length), .. samples,
        ]);
    }
}
