/*
 * Builds the sounds of single objects by adding rings, gliding tones and filtered noise to a span
 * of samples. The caller passes a span that begins where the sound does and may run on past its
 * length, and it does the cutting itself. Nothing is kept between calls: what varies comes from
 * the seed, so the same arguments give the same samples. Force scales the level, and in several
 * materials it also changes the balance of the partials.
 */
using static ContentBuilder.Sound.Tones;

namespace ContentBuilder.Sound;

/// <summary>What an effect's layers are made of.</summary>
internal static class Materials
{
    /// <summary>
    /// Higher partials are given shorter times, so the tone grows duller as it dies away. The last
    /// one follows the square of force and stands out more in a hard stroke.
    /// </summary>
    public static void Bell(Span<float> sound, double frequency, double seconds, double force)
    {
        Ring(sound, frequency, 0.4 * force, seconds * 1.5);
        Ring(sound, frequency * 2, 0.07 * force, seconds * 0.8);
        Ring(sound, frequency * 2.76, 0.08 * force * force, seconds * 0.35);
    }

    /// <summary>A large bell far away: no stroke is heard, close partials beat, and the houses answer twice.</summary>
    public static void Tower(Span<float> sound, double frequency, double seconds, double force)
    {
        foreach (var (delay, echo) in (ReadOnlySpan<(double, double)>)[(0, 1), (0.19, 0.3), (0.43, 0.14)])
        {
            // Each stroke gets a buffer of its own, because the 12 ms ramp below must soften only
            // the stroke and not what the span already holds. The partials at 1 and 1.004 beat
            // slowly: at 200 Hz they lie 0.8 Hz apart.
            var stroke = Silence(seconds);
            foreach (var (ratio, level, rings) in (ReadOnlySpan<(double, double, double)>)
                [(0.5, 0.25, 2.4), (1, 1, 2), (1.004, 0.35, 2), (2, 0.3, 1.2), (3, 0.1, 0.6), (4.2, 0.04, 0.3)])
                Ring(stroke, frequency * ratio, 0.3 * force * level * echo, seconds * rings);

            var later = sound[(int)(delay * Rate)..];
            for (var i = 0; i < Math.Min(stroke.Length, later.Length); i++) later[i] += stroke[i] * Math.Min(1, i / (0.012f * Rate));
        }
    }

    /// <summary>
    /// At force 0.5 the two rings have levels 0.4 and 0.075, at force 1 they have 0.8 and 0.3, so a
    /// harder knock is also brighter.
    /// </summary>
    public static void Wood(Span<float> sound, double frequency, double seconds, double force, int seed)
    {
        Ring(sound, frequency, 0.8 * force, seconds);
        Ring(sound, frequency * 2.57, 0.3 * force * force, seconds * 0.5);
        Noise(sound, seed, 0.9 * force, seconds: 0.008, below: 1800, above: 200, attack: 0.001);
    }

    /// <summary>
    /// The pitch falls from 1.5 to 0.8 times the frequency, from 150 to 80 Hz for a drum of 100 Hz.
    /// </summary>
    public static void Drum(Span<float> sound, double frequency, double seconds, double force, int seed)
    {
        Drop(sound, frequency * 1.5, frequency * 0.8, fall: 0.03, 0.9 * force, seconds);
        Noise(sound, seed, force, seconds: 0.03, below: 600, attack: 0.001);
    }

    /// <summary>A sheet moves: the noise swells, and its colour rises or falls.</summary>
    public static void Paper(Span<float> sound, bool rises, double seconds, double force, int seed)
    {
        for (var part = 0; part <= 5; part++)
        {
            var share = part / 5.0;
            var colour = 500 + 1300 * (rises ? share : 1 - share);
            var level = 1.3 * force * (0.35 + double.SinPi(share));
            // Six parts overlap: over 100 ms they begin 11 ms apart and last 45 ms each, so the
            // last one ends just at 100 ms.
            var later = sound[(int)(seconds * 0.11 * part * Rate)..];
            // Ten seeds are set aside for each layer, so the six parts of neighbouring layers
            // don't share one.
            Noise(later, seed * 10 + part, level, seconds * 0.45, below: colour * 1.3, above: colour * 0.5, attack: seconds * 0.22);
        }
    }

    /// <summary>Cutlery: a small bar whose partials agree with no scale.</summary>
    public static void Metal(Span<float> sound, double frequency, double seconds, double force)
    {
        Ring(sound, frequency, 0.3 * force, seconds * 1.2);
        Ring(sound, frequency * 1.51, 0.22 * force, seconds * 0.8);
        Ring(sound, frequency * 2.43, 0.2 * force * force, seconds * 0.5);
        Ring(sound, frequency * 3.2, 0.12 * force * force, seconds * 0.3);
    }

    /// <summary>A whistle with a pea, which interrupts the tone some thirty times a second.</summary>
    public static void Whistle(Span<float> sound, double frequency, double seconds, double force, int seed)
    {
        // Samples are written by index with no clipping, so the span must hold all of seconds.
        var length = (int)(seconds * Rate);
        double phase = 0, pea = 0, air = 0;
        var random = new Random(seed);
        for (var i = 0; i < length; i++)
        {
            // Breath rises over 25 ms and falls over the last 60 ms. It also drives the pitch and
            // the speed of the pea.
            var blown = Math.Min(1, Math.Min(i / (0.025 * Rate), (length - i) / (0.06 * Rate)));
            pea += (29 + 8 * blown) / Rate;
            var turn = double.CosPi(2 * pea);
            // Phase is summed sample by sample because the frequency keeps changing; multiplying
            // it by the time would make the wave jump. At 2,000 Hz and full breath the pitch
            // swings between 1,976 and 2,024 Hz.
            phase += frequency * (0.94 + 0.06 * blown + 0.012 * turn) / Rate;
            air += 0.4 * (random.NextDouble() * 2 - 1 - air);
            var tone = double.SinPi(2 * phase) + 0.35 * double.SinPi(2.11 * phase) + 0.06 * double.SinPi(4 * phase);
            sound[i] += (float)(force * blown * (0.4 * (0.62 + 0.38 * turn) * tone + 0.12 * air));
        }
    }

    /// <summary>A sliding door: wheels that rattle along their rail, faster and then slower.</summary>
    public static void Rail(Span<float> sound, double seconds, double force, int seed)
    {
        var random = new Random(seed);
        Noise(sound, seed, 0.9 * force, seconds * 0.9, below: 420, above: 90, attack: seconds * 0.4);
        for (double at = 0; at < seconds;)
        {
            // Speed goes from 0.31 up to 1 in the middle and back, and sets the pitch, level and
            // spacing of the knocks.
            var speed = double.SinPi(0.1 + 0.8 * at / seconds);
            var later = sound[(int)(at * Rate)..];
            var pitch = 240 + 160 * speed + 40 * random.NextDouble();
            Ring(later, pitch, 0.1 * force * speed, seconds: 0.05);
            Ring(later, pitch * 2.7, 0.05 * force * speed, seconds: 0.03);
            Noise(later, random.Next(), 0.5 * force * speed, seconds: 0.02, below: 1900, above: 300, attack: 0.001);
            // The gap is 36 to 50 ms at the slow ends and 21 to 29 ms in the middle. It is never
            // 0, so the loop ends.
            at += (0.021 + 0.008 * random.NextDouble()) / (0.4 + 0.6 * speed);
        }
    }

    /// <summary>An indoor shoe on a wooden floor: the heel, then the sole.</summary>
    public static void Step(Span<float> sound, double force, int seed)
    {
        Drop(sound, high: 170, low: 95, fall: 0.015, level: 0.5 * force, seconds: 0.09);
        Noise(sound, seed, 0.7 * force, seconds: 0.03, below: 900, above: 120, attack: 0.001);
        // The sole starts 55 ms after the heel, so the span must reach that far. The whole step
        // takes 125 ms, whatever length its layer is given.
        Noise(sound[(int)(0.055 * Rate)..], seed + 1, 0.45 * force, seconds: 0.07, below: 2600, above: 500, attack: 0.012);
    }
}
