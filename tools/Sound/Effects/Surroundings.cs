using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>What is heard all round a place, for as long as one likes.</summary>
internal static class Surroundings
{
    /// <summary>For a noise that doesn't fade.</summary>
    private const double Forever = 1000;

    /// <summary>An even hiss, and single drops that are nearer.</summary>
    public static void Rain(Span<float> sound, double seconds, double force, int seed)
    {
        Noise(sound, seed, 0.5 * force, Forever, below: 2400, above: 350);
        var random = new Random(seed);
        for (var drop = 0; drop < seconds * 40; drop++)
        {
            var later = sound[(int)(random.NextDouble() * seconds * Rate)..];
            var near = Math.Pow(random.NextDouble(), 3);
            Noise(later, random.Next(), 1.6 * force * near, seconds: 0.02, below: 1200 + 2400 * random.NextDouble(), above: 700);
        }
    }

    /// <summary>Still air outdoors or in a room, which has a colour of its own.</summary>
    public static void Air(Span<float> sound, double colour, double seconds, double force, int seed) =>
        Noise(sound[..Length(seconds)], seed, 0.8 * force, Forever, below: colour, above: colour / 6);

    /// <summary>Each wave draws itself up, breaks and runs out in foam. No two are alike.</summary>
    public static void Waves(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        for (var at = -3.0; at < seconds; at += 3.4 + 2.2 * random.NextDouble())
        {
            var (high, near) = (0.6 + 0.4 * random.NextDouble(), 1 + 0.4 * random.NextDouble());
            Swell(sound, at, 2.6 * near, 5, random.Next(), 2.4 * force * high, below: 420, above: 50);
            Swell(sound, at + 1.1, 1.5 * near, 4.5, random.Next(), 0.75 * force * high, below: 1700, above: 300);
            Swell(sound, at + 2, 1.2 * near, 6, random.Next(), 0.28 * force * high, below: 5200, above: 1700);
        }
    }

    /// <summary>Two that saw far away, and one nearer that calls in turns.</summary>
    public static void Cicadas(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        foreach (var (colour, beat, level) in (ReadOnlySpan<(double, double, double)>)[(4700, 113, 0.1), (5600, 131, 0.07)])
        {
            double air = 0, deep = 0;
            for (var i = 0; i < Length(seconds); i++)
            {
                var time = (double)i / Rate;
                var saw = Math.Pow(0.5 + 0.5 * double.SinPi(2 * beat * time), 2);
                var swell = 0.6 + 0.4 * double.SinPi(2 * time / 11 + colour);
                air += 0.75 * (random.NextDouble() * 2 - 1 - air);
                deep += 0.3 * (air - deep);
                sound[i] += (float)(force * level * swell * saw * (double.SinPi(2 * colour * time) + 2 * (air - deep)));
            }
        }

        for (var at = 2.5; at + 5 < seconds; at += 9) Call(sound[(int)(at * Rate)..], 4100 + 150 * random.NextDouble(), 0.1 * force);
    }

    /// <summary>A few sparrows, in no hurry, and a breath of wind in the leaves.</summary>
    public static void Birds(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        for (var at = 0.0; at < seconds; at += 4 + 4 * random.NextDouble())
            Swell(sound, at, 2.5, 6, random.Next(), 0.35 * force, below: 2600, above: 500);
        for (var at = 1.5; at < seconds; at += 2.5 + 4 * random.NextDouble())
        {
            var (high, near, notes) = (3400 + 1400 * random.NextDouble(), 0.04 * force * (0.3 + random.NextDouble()), 1 + random.Next(4));
            for (var note = 0; note < notes; note++)
                Drop(From(sound, at + 0.16 * note), high * 1.3, high * (0.9 + 0.2 * random.NextDouble()), fall: 0.03, near, seconds: 0.09);
        }
    }

    /// <summary>Many people talk at once. One hears that they do, not what they say.</summary>
    public static void Voices(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        for (var person = 0; person < 14; person++)
        {
            var pitch = 110 * Math.Pow(2, 1.3 * random.NextDouble());
            var near = 0.25 + 0.75 * Math.Pow(random.NextDouble(), 2);
            for (var at = 2 * random.NextDouble(); at < seconds;)
            {
                var syllable = 0.11 + 0.09 * random.NextDouble();
                var height = pitch * (0.9 + 0.3 * random.NextDouble());
                Syllable(sound, at, syllable, height, 400 + 500 * random.NextDouble(), 0.035 * force * near);
                at += syllable + (random.Next(9) == 0 ? 0.5 + 2.5 * random.NextDouble() : 0);
            }
        }
    }

    /// <summary>Now and then a spoon, a plate, a cup.</summary>
    public static void Dishes(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        for (var at = 0.4; at < seconds; at += 0.25 + 1.6 * random.NextDouble())
        {
            var frequency = 1400 * Math.Pow(2, 1.4 * random.NextDouble());
            Materials.Metal(From(sound, at), frequency, 0.1 + 0.15 * random.NextDouble(), 0.25 * force * Math.Pow(random.NextDouble(), 1.5));
        }
    }

    /// <summary>Somebody walks along the corridor, comes nearer, and is gone.</summary>
    public static void Walkers(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        for (var begins = 1.0; begins + 4 < seconds; begins += 6 + 3 * random.NextDouble())
        {
            var (steps, pace) = (7 + random.Next(4), 0.46 + 0.1 * random.NextDouble());
            for (var step = 0; step < steps; step++)
                Materials.Step(From(sound, begins + step * pace), force * double.SinPi((step + 0.5) / steps), random.Next());
        }
    }

    /// <summary>A car or a bicycle passes at the end of the street.</summary>
    public static void Cars(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        for (var at = 0.0; at < seconds; at += 5 + 4 * random.NextDouble())
        {
            Swell(sound, at, 2.2, 5, random.Next(), 1.6 * force, below: 300 + 200 * random.NextDouble(), above: 60);
            Swell(sound, at + 0.6, 1.6, 3.4, random.Next(), 0.3 * force, below: 1500, above: 400);
        }
    }

    private static int Length(double seconds) => (int)(seconds * Rate);

    private static Span<float> From(Span<float> sound, double at) => sound[Math.Min(sound.Length, Length(at))..];

    /// <summary>A noise that comes and goes. One that has begun before the sound does is heard from there on.</summary>
    private static void Swell(
        Span<float> sound, double at, double attack, double seconds, int seed, double level, double below, double above)
    {
        if (at >= 0) Noise(From(sound, at), seed, level, seconds, below, above, attack);
        else if (attack + at > 0) Noise(sound, seed, level, seconds, below, above, attack + at);
    }

    private static void Syllable(Span<float> sound, double at, double seconds, double frequency, double mouth, double level)
    {
        var later = From(sound, at);
        var length = Math.Min(later.Length, Length(seconds));
        for (var n = 1; n <= 6; n++)
        {
            var strength = level / (1 + Math.Pow((n * frequency - mouth) / 260, 2)) + level * 0.08;
            var (turn, cos, sin) = (Math.Tau * n * frequency / Rate, 1.0, 0.0);
            var (stepCos, stepSin) = (Math.Cos(turn), Math.Sin(turn));
            for (var i = 0; i < length; i++)
            {
                (cos, sin) = (cos * stepCos - sin * stepSin, sin * stepCos + cos * stepSin);
                later[i] += (float)(strength * sin * 4 * ((double)i / length) * (1 - (double)i / length));
            }
        }
    }

    /// <summary>One long note, several short ones, and a sinking end.</summary>
    private static void Call(Span<float> sound, double frequency, double level)
    {
        double phase = 0;
        for (var i = 0; i < Length(4.6); i++)
        {
            var time = (double)i / Rate;
            var turn = time < 1 ? 1 : 0.35 + 0.65 * Math.Pow(double.SinPi(2.4 * (time - 1)), 2);
            var far = Math.Min(1, Math.Min(time / 0.4, (4.6 - time) / 0.8));
            phase += frequency * (1 - 0.05 * Math.Max(0, time - 3.6)) / Rate;
            sound[i] += (float)(level * far * turn * (double.SinPi(2 * phase) + 0.4 * double.SinPi(2.06 * phase)));
        }
    }
}
