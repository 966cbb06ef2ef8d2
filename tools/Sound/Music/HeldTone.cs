using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>Whatever sounds for as long as it is held: reeds, flutes, strings, pads.</summary>
/// <param name="IsSection">Three play it together.</param>
internal sealed record HeldTone(double[] Partials, double Attack, double Release, double Breath = 0, bool IsSection = false)
{
    private const int TableSize = 2048;

    /// <summary>Swell, colour and vibrato move slowly: they are worked out once for so many samples.</summary>
    private const int ControlStep = 8;

    private static readonly double[] Sine = [.. Enumerable.Range(0, TableSize).Select(i => Math.Sin(Math.Tau * i / TableSize))];

    private static readonly Player[] Alone = [new(Share: 0.3, Detune: 1, VibratoRate: 5.1)];

    // The first leads; if all were equal, they would cancel each other out now and then.
    private static readonly Player[] Section = [new(0.17, 1, 5.1), new(0.075, 1.0024, 4.75), new(0.075, 0.9969, 4.4)];

    public float[] Play(Stroke stroke)
    {
        // A tone begins dull and finds its colour while it swells; played softly, it finds less of it.
        var dark = Period(stroke.Frequency, keep: 0.25);
        var bright = Period(stroke.Frequency, keep: Math.Pow(0.6 + 0.4 * stroke.Force, 2));
        var sound = Silence(stroke.Seconds + Release * 3);
        var random = new Random(stroke.Seed);
        foreach (var player in IsSection ? Section : Alone) Add(sound, stroke, player, dark, bright, random);
        return Instruments.Shape(sound, stroke, attack: 0.004, Release);
    }

    private static double Look(double[] period, double phase) =>
        double.Lerp(period[(int)phase], period[(int)phase + 1], phase - (int)phase);

    private void Add(float[] sound, Stroke stroke, Player player, double[] dark, double[] bright, Random random)
    {
        var phase = IsSection ? random.NextDouble() * TableSize : 0;
        var sway = random.NextDouble() * 6;
        var speed = TableSize * stroke.Frequency / Rate * player.Detune;
        double air = 0;
        for (var start = 0; start < sound.Length; start += ControlStep)
        {
            var time = (start + (ControlStep - 1) / 2.0) / Rate;
            var vibrato = Math.Clamp((time - 0.25) * 2.5, 0, 1) * Math.Sin(Math.Tau * player.VibratoRate * time + sway);
            var swell = (1 - Math.Exp(-time * 3 / Attack)) * (0.85 + 0.15 * double.SinPi(Math.Min(1, time / stroke.Seconds)));
            var colour = (1 - Math.Exp(-time * 1.5 / Attack)) * (0.92 + 0.08 * vibrato);
            foreach (ref var sample in sound.AsSpan(start, Math.Min(ControlStep, sound.Length - start)))
            {
                phase += speed * (1 + 0.0028 * vibrato);
                if (phase >= TableSize) phase -= TableSize;
                if (Breath > 0) air += 0.25 * (random.NextDouble() * 2 - 1 - air);
                sample += (float)(swell * player.Share * (double.Lerp(Look(dark, phase), Look(bright, phase), colour) + Breath * 6 * air));
            }
        }
    }

    /// <param name="keep">How much is left of each partial beside the one below.</param>
    private double[] Period(double frequency, double keep)
    {
        var period = new double[TableSize + 1];
        for (var n = 1; n <= Partials.Length && n * frequency <= Instruments.Highest; n++)
        {
            var level = Partials[n - 1] * Math.Pow(keep, n - 1);
            for (var i = 0; i < period.Length; i++) period[i] += level * Sine[n * i % TableSize];
        }

        return period;
    }

    private sealed record Player(double Share, double Detune, double VibratoRate);
}
