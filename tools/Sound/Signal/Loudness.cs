/*
 * Works out one loudness for a whole wave and brings the wave to a wanted one. AtLoudness applies
 * one gain to everything, then Limit lowers the stretches around peaks that are now too high. A
 * limited sound can end a little quieter than asked, as nothing is measured again afterwards.
 */
namespace ContentBuilder.Sound;

/// <summary>Measures sounds as people hear them, and keeps them below the ceiling.</summary>
internal static class Loudness
{
    /// <summary>
    /// A sample value, about 1.5 dB below the full scale of 1.
    /// </summary>
    private const double Ceiling = 0.84;

    /// <summary>The limiter decides once for so many samples.</summary>
    private const int Block = 64;

    /// <summary>In LUFS (ITU-R BS.1770, with both gates).</summary>
    public static double Of(Wave wave)
    {
        var tenth = wave.Rate / 10;
        var power = new double[Math.Max(1, wave.Length / tenth)];
        foreach (var channel in wave.Channels)
        {
            var heard = AsHeard(channel, wave.Rate);
            for (var i = 0; i < Math.Min(heard.Length, power.Length * tenth); i++) power[i / tenth] += heard[i] * heard[i] / tenth;
        }

        // Windows of 0.4 seconds that start every tenth: 10 tenths give 7. A shorter sound gets
        // one window over what there is.
        var blocks = Enumerable.Range(0, Math.Max(1, power.Length - 3)).Select(i => power.Skip(i).Take(4).Average()).ToArray();
        // The inner call averages what lies above -70, and the outer one drops what is 10 or more
        // below that. If nothing passes, 1e-9 stands in, about -90.7.
        return MeanAbove(MeanAbove(-70) - 10);

        double MeanAbove(double gate) => Decibels(blocks.Where(block => Decibels(block) > gate).DefaultIfEmpty(1e-9).Average());
    }

    /// <summary>Brings it to a loudness, and turns down early and softly wherever a peak would then pass the ceiling.</summary>
    /// <param name="measured">What counts as its loudness now, if not that of the whole.</param>
    public static Wave AtLoudness(this Wave wave, double lufs, double? measured = null) =>
        Limit(wave.Louder(lufs - (measured ?? Of(wave))));

    private static double Decibels(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    private static Wave Limit(Wave wave)
    {
        var count = (wave.Length + Block - 1) / Block;
        var allowed = Enumerable.Range(0, count).Select(block => Math.Min(1, Ceiling / PeakOf(wave, block))).ToArray();
        if (allowed.All(gain => gain == 1)) return wave;

        // The minimum must come first and reach one block further than the average: the gains of a
        // block and its neighbours then average only minima that include that block, so blending
        // them can't exceed what it allows.
        var gains = Around(Around(allowed, reach: 4, Enumerable.Min), reach: 3, Enumerable.Average);
        return wave.Map(TurnDown);

        float[] TurnDown(float[] channel)
        {
            var result = new float[channel.Length];
            // A gain belongs to the middle of its block: sample 32 takes that of block 0 alone,
            // sample 64 half of it and half of block 1's.
            for (var i = 0; i < result.Length; i++) result[i] = (float)(channel[i] * GainAt((double)i / Block - 0.5));
            return result;
        }

        // A loop from the very start finds its neighbours across the seam, so the gain doesn't
        // jump there.
        int Place(int block) => wave.LoopStart == 0 ? (block + count) % count : Math.Clamp(block, 0, count - 1);

        double[] Around(double[] values, int reach, Func<IEnumerable<double>, double> merge) =>
        [
            .. from block in Enumerable.Range(0, count)
               select merge(Enumerable.Range(block - reach, 2 * reach + 1).Select(near => values[Place(near)])),
        ];

        double GainAt(double at)
        {
            var block = (int)Math.Floor(at);
            return double.Lerp(gains[Place(block)], gains[Place(block + 1)], at - block);
        }
    }

    private static float PeakOf(Wave wave, int block)
    {
        // One peak for all channels, so that turning down doesn't shift the sound sideways; the
        // floor keeps silence from dividing by zero.
        var peak = 1e-9f;
        foreach (var channel in wave.Channels)
        {
            for (var i = block * Block; i < Math.Min(channel.Length, (block + 1) * Block); i++) peak = Math.Max(peak, Math.Abs(channel[i]));
        }

        return peak;
    }

    /// <summary>The standard's two filters: the head lifts the high tones, and the ear hardly hears the deepest.</summary>
    private static float[] AsHeard(float[] samples, int rate)
    {
        var (k, q) = (Math.Tan(Math.PI * 1681.974450955533 / rate), 0.7071752369554196);
        var high = Math.Pow(10, 3.999843853973347 / 20);
        var band = Math.Pow(high, 0.4996667741545416) * k / q;
        var scale = 1 + k / q + k * k;
        var lifted = Filter(samples, [(high + band + k * k) / scale, 2 * (k * k - high) / scale, (high - band + k * k) / scale], k, q);
        return Filter(lifted, [1, -2, 1], Math.Tan(Math.PI * 38.13547087602444 / rate), 0.5003270373238773);
    }

    private static float[] Filter(float[] samples, ReadOnlySpan<double> forward, double k, double q)
    {
        var scale = 1 + k / q + k * k;
        var (back1, back2) = (2 * (k * k - 1) / scale, (1 - k / q + k * k) / scale);
        var result = new float[samples.Length];
        double held1 = 0, held2 = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var output = forward[0] * samples[i] + held1;
            // Reads held2 before the next line replaces it, while it still belongs to the sample
            // before.
            held1 = forward[1] * samples[i] - back1 * output + held2;
            held2 = forward[2] * samples[i] - back2 * output;
            result[i] = (float)output;
        }

        return result;
    }
}
