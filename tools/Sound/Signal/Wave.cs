using Engine;

namespace ContentBuilder.Sound;

/// <summary>A sound in the making: one list of samples for each ear, or a single one.</summary>
/// <param name="LoopStart">Where the second and all later rounds begin, in seconds; null plays once.</param>
internal sealed record Wave(int Rate, float[][] Channels, double? LoopStart = null)
{
    public int Length => Channels[0].Length;

    public double Seconds => (double)Length / Rate;

    public int LoopFrame => (int)Math.Round((LoopStart ?? 0) * Rate);

    public double Peak => Channels.Max(channel => channel.Max(Math.Abs));

    /// <summary>Mono, at the rate of the synthesiser.</summary>
    public static Wave Of(float[] samples) => new(Tones.Rate, [samples]);

    public Wave Louder(double decibels)
    {
        var factor = (float)Math.Pow(10, decibels / 20);
        return Map(channel => Array.ConvertAll(channel, sample => sample * factor));
    }

    public Wave Map(Func<float[], float[]> change) => this with { Channels = Array.ConvertAll(Channels, channel => change(channel)) };

    public AudioClip ToClip()
    {
        var (length, count) = (Length, Channels.Length);
        var samples = new short[length * count];
        foreach (var (ear, channel) in Channels.Index())
        {
            for (var i = 0; i < length; i++) samples[i * count + ear] = (short)Math.Clamp(Math.Round(channel[i] * 32767), -32767, 32767);
        }

        return new AudioClip(samples, count, Rate, LoopFrame);
    }
}
