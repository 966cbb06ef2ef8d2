/// <summary>Measures a voice for the lips that follow it.</summary>
public static class GetAudioVolume
{
    private const int WindowsPerSecond = 10;
    private const float VoicedFrom = 0.02f;

    /// <summary>The mean level of each whole tenth of a second.</summary>
    public static float[] GetVolume(AudioClip clip)
    {
        var samples = clip.GetSamples();
        var perSecond = (long)clip.Frequency * clip.Channels;
        var levels = new float[samples.LongLength * WindowsPerSecond / perSecond];
        for (var i = 0; i < levels.Length; i++)
        {
            var window = samples.AsSpan((int)(i * perSecond / WindowsPerSecond)..(int)((i + 1) * perSecond / WindowsPerSecond));
            foreach (var sample in window) levels[i] += Math.Abs(sample);
            levels[i] /= window.Length;
        }

        return levels;
    }

    /// <summary>Seconds of quiet and of voice in turn, quiet first. None for a clip shorter than a tenth of a second.</summary>
    public static float[] GetLipSyncSec(AudioClip clip)
    {
        var levels = GetVolume(clip);
        if (levels.Length == 0) return [];
        List<int> runs = [0];
        foreach (var level in levels)
        {
            var runIsVoiced = runs.Count % 2 == 0;
            if (level >= VoicedFrom != runIsVoiced) runs.Add(0);
            runs[^1]++;
        }

        return [.. runs.Select(windows => (float)windows / WindowsPerSecond)];
    }
}
