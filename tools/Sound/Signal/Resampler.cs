using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace ContentBuilder.Sound;

/// <summary>Brings a sound to a lower rate, through a windowed sinc filter that leaves out what the rate can't hold.</summary>
internal static class Resampler
{
    /// <summary>Samples on each side that have a say in a new one.</summary>
    private const int Reach = 16;

    /// <summary>Places between two samples for which the filter is worked out.</summary>
    private const int Places = 1024;

    private static readonly ConcurrentDictionary<double, float[][]> FiltersByCut = new();

    /// <summary>A loop is read round its seam, so that it stays closed.</summary>
    public static Wave Resample(this Wave wave, int rate)
    {
        var length = (int)Math.Round((double)wave.Length * rate / wave.Rate);
        var step = (double)wave.Length / length;
        var filters = FiltersByCut.GetOrAdd(Math.Min(1, 0.96 * rate / wave.Rate), cut =>
            [.. Enumerable.Range(0, Places + 1).Select(place => Filter((double)place / Places, cut))]);
        return wave.Map(Resample) with { Rate = rate };

        float[] Resample(float[] source)
        {
            var head = wave.LoopStart == 0 ? source[^Reach..] : new float[Reach];
            var tail = wave.LoopStart == null ? new float[Reach] : source.AsSpan(wave.LoopFrame, Reach);
            float[] padded = [.. head, .. source, .. tail];
            var result = new float[length];
            for (var i = 0; i < length; i++)
            {
                var before = (int)(i * step);
                var filter = filters[(int)((i * step - before) * Places + 0.5)];
                result[i] = Weigh(padded.AsSpan(before + 1, filter.Length), filter);
            }

            return result;
        }
    }

    /// <summary>Four at a time on every processor: wider steps would add in another order, and give other bytes.</summary>
    private static float Weigh(ReadOnlySpan<float> samples, ReadOnlySpan<float> weights)
    {
        var sum = Vector4.Zero;
        var fours = MemoryMarshal.Cast<float, Vector4>(samples);
        var factors = MemoryMarshal.Cast<float, Vector4>(weights);
        for (var k = 0; k < fours.Length; k++) sum += fours[k] * factors[k];
        return sum.X + sum.Y + sum.Z + sum.W;
    }

    private static float[] Filter(double place, double cut)
    {
        var weights = new double[2 * Reach];
        for (var k = 0; k < weights.Length; k++)
        {
            var distance = place + Reach - 1 - k;
            var sinc = distance == 0 ? 1 : double.SinPi(distance * cut) / (Math.PI * distance * cut);
            weights[k] = sinc * Math.Pow(double.CosPi(distance / Reach / 2), 2);
        }

        var sum = weights.Sum();
        return Array.ConvertAll(weights, weight => (float)(weight / sum));
    }
}
