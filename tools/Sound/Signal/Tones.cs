namespace ContentBuilder.Sound;

/// <summary>What instruments and effects are made of. Each adds itself to a sound; in its seconds it sinks by 60 dB.</summary>
internal static class Tones
{
    public const int Rate = 44100;

    /// <summary>e to the minus this is 60 dB.</summary>
    public const double Decay = 6.9;

    public static float[] Silence(double seconds) => new float[(int)(seconds * Rate) + 1];

    /// <summary>One partial of something struck.</summary>
    public static void Ring(Span<float> sound, double frequency, double level, double seconds)
    {
        // A point that turns and shrinks: two multiplications in place of a sine and a power.
        var keep = Math.Pow(10, -3 / (seconds * Rate));
        var (cos, sin) = (keep * Math.Cos(Math.Tau * frequency / Rate), keep * Math.Sin(Math.Tau * frequency / Rate));
        var (x, y) = (0.0, level);
        foreach (ref var sample in sound[..Math.Min(sound.Length, (int)(seconds * 1.3 * Rate))])
        {
            sample += (float)x;
            (x, y) = (x * cos + y * sin, y * cos - x * sin);
        }
    }

    /// <summary>A tone that falls from one frequency to another, as a struck skin does.</summary>
    public static void Drop(Span<float> sound, double high, double low, double fall, double level, double seconds)
    {
        double phase = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = (double)i / Rate;
            phase += Math.Tau * (low + (high - low) * Math.Exp(-time / fall)) / Rate;
            sound[i] += (float)(level * Math.Sin(phase) * Math.Exp(-Decay * time / seconds));
        }
    }

    /// <summary>Soft noise below one frequency and above another: brushes, paper, the thump of a hammer.</summary>
    public static void Noise(Span<float> sound, int seed, double level, double seconds, double below, double above = 0, double attack = 0)
    {
        var random = new Random(seed);
        var (open, thin) = (1 - Math.Exp(-Math.Tau * below / Rate), 1 - Math.Exp(-Math.Tau * above / Rate));
        double soft = 0, softer = 0, deep = 0;
        for (var i = 0; i < Math.Min(sound.Length, (int)((attack + seconds * 1.3) * Rate)); i++)
        {
            var time = (double)i / Rate;
            soft += open * (random.NextDouble() * 2 - 1 - soft);
            softer += open * (soft - softer);
            deep += thin * (softer - deep);
            var shape = time < attack ? time / attack : Math.Exp(-Decay * (time - attack) / seconds);
            sound[i] += (float)(level * shape * (softer - deep));
        }
    }
}
