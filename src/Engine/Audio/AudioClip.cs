namespace Engine;

/// <summary>A sound, ready to play. A frame is one sample of each channel.</summary>
/// <param name="samples">Frame by frame, the channels side by side.</param>
public sealed class AudioClip(short[] samples, int channels, int frequency, int loopStart = 0) : Asset
{
    public ReadOnlySpan<short> Samples => samples;

    public int Channels => channels;

    /// <summary>Frames a second.</summary>
    public int Frequency => frequency;

    public int Frames => samples.Length / channels;

    /// <summary>In seconds.</summary>
    public float Length => (float)Frames / frequency;

    /// <summary>The frame that follows the last one when it is looped. What lies before is heard once.</summary>
    public int LoopStart => loopStart;

    /// <summary>A copy of all samples, from −1 to 1.</summary>
    public float[] GetSamples() => Array.ConvertAll(samples, sample => sample / 32768f);
}
