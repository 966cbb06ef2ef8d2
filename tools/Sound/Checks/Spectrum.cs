namespace ContentBuilder.Sound;

/// <summary>Which frequencies a sound holds. Of two ears, the left one counts.</summary>
internal static class Spectrum
{
    private const int Hop = 8192;

    /// <summary>The power of each of size / 2 frequencies, in the samples from one place on.</summary>
    public static double[] At(Wave wave, int from, int size)
    {
        var values = new Complex[size];
        for (var i = Math.Max(0, -from); i < Math.Min(size, wave.Length - from); i++)
            values[i] = wave.Channels[0][from + i] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / size));
        return [.. Transform(values).Take(size / 2).Select(value => Math.Pow(value.Magnitude * 4 / size, 2))];
    }

    /// <summary>The middle of what sounds, in Hz: below 1,500 is warm, above 3,000 shrill.</summary>
    public static double Centre(Wave wave)
    {
        var bins = Throughout(wave, size: 2048).ToList();
        return bins.Sum(bin => Math.Sqrt(bin.Power) * bin.Frequency) / bins.Sum(bin => Math.Sqrt(bin.Power));
    }

    /// <summary>The octaves from 63 Hz to 8 kHz, in decibels beside the one at 500 Hz.</summary>
    public static IEnumerable<double> Octaves(Wave wave)
    {
        var octaves = Throughout(wave, size: 8192).ToLookup(bin => Math.Round(Math.Log2(bin.Frequency / 62.5)), bin => bin.Power);
        return Enumerable.Range(0, 8).Select(octave => 10 * Math.Log10(octaves[octave].Sum() / octaves[3].Sum()));
    }

    private static IEnumerable<(double Frequency, double Power)> Throughout(Wave wave, int size) =>
        from hop in Enumerable.Range(0, (wave.Length + Hop - 1) / Hop)
        from bin in At(wave, hop * Hop, size).Index()
        select ((double)bin.Index * wave.Rate / size, bin.Item);

    /// <summary>The fast Fourier transform.</summary>
    private static Complex[] Transform(Complex[] values)
    {
        if (values.Length == 1) return values;
        var half = values.Length / 2;
        Complex[] even = new Complex[half], odd = new Complex[half];
        for (var i = 0; i < half; i++) (even[i], odd[i]) = (values[2 * i], values[2 * i + 1]);
        (even, odd) = (Transform(even), Transform(odd));
        for (var i = 0; i < half; i++)
        {
            var turned = Complex.FromPolarCoordinates(1, -Math.PI * i / half) * odd[i];
            (values[i], values[i + half]) = (even[i] + turned, even[i] - turned);
        }

        return values;
    }
}
