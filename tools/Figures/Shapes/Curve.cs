/*
 * Interpolates with one cubic per pair of neighbouring points, joined by the slope that both
 * cubics share at a point. Points must stand in ascending, distinct order of At, since the gaps
 * between them are divisors.
 */
namespace ContentBuilder.Figures;

/// <summary>A smooth line through given values that never swings beyond them.</summary>
internal sealed class Curve(params (float At, float Value)[] points)
{
    public float this[float at]
    {
        get
        {
            if (points.Length == 1) return points[0].Value;
            var i = 1;
            while (i < points.Length - 1 && at > points[i].At) i++;

            var (from, to) = (points[i - 1], points[i]);
            var width = to.At - from.At;
            // Clamping holds the first or last value for places beyond the ends.
            var t = Math.Clamp((at - from.At) / width, 0, 1);
            var u = 1 - t;
            return u * u * (1 + 2 * t) * from.Value + t * t * (1 + 2 * u) * to.Value + t * u * width * (u * Slope(i - 1) - t * Slope(i));
        }
    }

    /// <summary>The values at equal distances from 0 to 1.</summary>
    public static Curve Even(float[] values) => new([.. values.Select((value, i) => (i / Math.Max(1, values.Length - 1f), value))]);

    private float Slope(int i)
    {
        if (i == 0) return Rise(1);
        if (i == points.Length - 1) return Rise(i);
        var (before, after) = (Rise(i), Rise(i + 1));
        // The harmonic mean leans to the flatter side: rises of 1 and 3 give 1.5. A peak, valley
        // or level stretch gives 0, which prevents overshoot and 0 / 0.
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    private float Rise(int i) => (points[i].Value - points[i - 1].Value) / (points[i].At - points[i - 1].At);
}
