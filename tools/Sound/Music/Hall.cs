using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>A small hall with wooden walls: eight echoes that feed one another.</summary>
internal static class Hall
{
    private const double RingSeconds = 1.7;

    /// <summary>In samples. They share no factor, or the hall would hum on one note.</summary>
    private static readonly int[] Delays = [1153, 1361, 1621, 1933, 2207, 2531, 2903, 3307];

    /// <summary>Adds the hall's answer to what is sent into it. A loop's end is played into it first, so that the start hears it.</summary>
    public static void Add(float[][] dry, float[][] sent, bool isLoop)
    {
        var length = dry[0].Length;
        var echoes = Array.ConvertAll(Delays, delay => new Echo(delay));
        Span<float> heard = stackalloc float[echoes.Length];
        Span<float> deep = [0, 0];
        for (var i = isLoop ? -Math.Min(length, 4 * Rate) : 0; i < length; i++)
        {
            var all = 0f;
            for (var k = 0; k < echoes.Length; k++) all += heard[k] = echoes[k].Hear();
            for (var ear = 0; ear < 2; ear++)
            {
                // The deep tones stay outside, or it would boom.
                var sample = sent[ear][i < 0 ? i + length : i];
                deep[ear] += 0.025f * (sample - deep[ear]);
                for (var k = ear; k < echoes.Length; k += 2) echoes[k].Feed(heard[k] - all / 4 + (sample - deep[ear]));
                if (i >= 0) dry[ear][i] += 0.8f * (heard[ear] - heard[ear + 2] + heard[ear + 4] - heard[ear + 6]);
            }
        }
    }

    private sealed class Echo(int delay)
    {
        private readonly float[] line = new float[delay];
        private readonly float keep = (float)Math.Pow(10, -3 * delay / (RingSeconds * Rate));
        private float dulled;
        private int at;

        /// <summary>The walls swallow the high tones.</summary>
        public float Hear()
        {
            dulled += 0.6f * (line[at] - dulled);
            return dulled * keep;
        }

        public void Feed(float sample)
        {
            line[at] = sample;
            at = at + 1 == line.Length ? 0 : at + 1;
        }
    }
}
