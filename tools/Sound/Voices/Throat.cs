using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>A pulse like that of the vocal cords, through four resonances that glide from vowel to vowel.</summary>
internal sealed class Throat(Speaker speaker, Random random)
{
    /// <summary>The share of each period for which the cords are open.</summary>
    private const double Opening = 0.6;

    /// <summary>The three lower resonances of each vowel, in a throat of size 1.</summary>
    private static readonly Dictionary<char, double[]> Vowels = new()
    {
        ['a'] = [800, 1320, 2750],
        ['i'] = [340, 2350, 3050],
        ['u'] = [390, 1350, 2600],
        ['e'] = [520, 1980, 2800],
        ['o'] = [510, 930, 2700],
        ['n'] = [290, 1150, 2400],
    };

    private static readonly double Glide = 1 - Math.Exp(-1 / (0.022 * Rate));

    private readonly Resonance[] resonances = [new(500, width: 90), new(1500, 130), new(2700, 220), new(3900 / speaker.Throat, 400)];

    /// <summary>Between tongue and teeth.</summary>
    private readonly Resonance teeth = new(3000, width: 1500);

    private double phase, height, drift, loudness, hiss, teethHiss, lastNoise, lastOutput;

    /// <summary>It begins with a moment of silence.</summary>
    public List<float> Sound { get; } = [.. new float[Rate / 50]];

    /// <summary>One sample of speech. Everything moves towards what is asked for, nothing jumps.</summary>
    /// <param name="closed">The lips are together for a consonant.</param>
    /// <param name="halfTones">Above the speaker's own pitch.</param>
    public void Voice(char vowel, bool closed, double open, double halfTones, double breath, double bright)
    {
        var centres = Vowels[vowel];
        for (var k = 0; k < centres.Length; k++)
            resonances[k].Centre += Glide * ((closed && k == 0 ? 300 : centres[k]) / speaker.Throat - resonances[k].Centre);
        loudness += (open - loudness) / (0.009 * Rate);
        height += (halfTones - height) / (0.04 * Rate);
        AddSample(breath, bright);
    }

    /// <summary>The noise of an s or a t, for the next samples.</summary>
    public void Hiss(double colour, double strength)
    {
        teeth.Centre = colour;
        teethHiss += (strength - teethHiss) / (0.003 * Rate);
    }

    public void Rest(double seconds)
    {
        for (var i = 0; i < seconds * Rate; i++)
        {
            Hiss(teeth.Centre, 0);
            loudness -= loudness / (0.018 * Rate);
            AddSample(breath: 0, bright: 1);
        }
    }

    private void AddSample(double breath, double bright)
    {
        // The cords open slowly, close quickly and rest. No voice holds its pitch exactly.
        drift += (random.NextDouble() - 0.5) * 0.012 - drift * 0.0004;
        phase += speaker.Frequency * double.Exp2((height + drift) / 12) / Rate;
        if (phase >= 1) phase--;
        var opened = phase / Opening;

        var white = random.NextDouble() * 2 - 1;
        hiss += (breath - hiss) / (0.006 * Rate);
        var noise = (white - lastNoise) * hiss;
        var output = opened < 1 ? 2 * opened - 3 * opened * opened + 0.5 * noise : 0.2 * noise;
        foreach (var resonance in resonances) output = resonance.Pass(output);

        // Leaving the lips, high tones gain. Without this, voices sound as if from the next room.
        Sound.Add((float)((output + 7 * bright * (output - lastOutput)) * loudness + 0.03 * noise + 0.3 * teethHiss * teeth.Pass(white)));
        (lastNoise, lastOutput) = (white, output);
    }

    private sealed class Resonance(double centre, double width)
    {
        /// <summary>The centre glides slowly, so it is followed once in so many samples.</summary>
        private const int TuneEvery = 8;

        private readonly double keep = Math.Exp(-Math.PI * width / Rate);
        private double turn, last, beforeLast;
        private int age;

        public double Centre { get; set; } = centre;

        public double Pass(double input)
        {
            if (age++ % TuneEvery == 0) turn = 2 * keep * Math.Cos(Math.Tau * Centre / Rate);
            (last, beforeLast) = ((1 - turn + keep * keep) * input + turn * last - keep * keep * beforeLast, last);
            return last;
        }
    }
}
