using SkiaSharp;
using static ContentBuilder.Figures.Geometry;
using static ContentBuilder.Figures.Painting;

namespace ContentBuilder.Figures;

/// <summary>Four locks side by side, each from root to tip: dark roots, a band of light, tinted tips, and the lines of its edges.</summary>
internal sealed class HairPaint
{
    public const int Kinds = 4;

    /// <summary>Down to here the picture goes by the height on the head; below, by the way that is left to a lock's tip.</summary>
    public const float BelowBand = 172;

    public const float AboveBand = 235;

    public const float Tip = -80;

    private const float LockWidth = 50;

    // One lock catches more light than the next.
    private static readonly float[] Sizes = [1.2f, 0.65f, 1, 0.8f];

    private readonly Character who;
    private readonly SKColor light;

    public HairPaint(Character who)
    {
        this.who = who;
        who.Hair.ToHsl(out var hue, out var saturation, out var lightness);
        light = SKColor.FromHsl(hue, MathF.Min(100, saturation * 1.35f), MathF.Min(95, lightness + 26));

        PaintLock(0, who.Hair, point: 13);
        PaintLock(1, who.Hair.Towards(light, 0.05f), point: 6);
        PaintLock(2, who.Hair.Times(0.97f, 0.96f, 0.98f), point: 16);
        PaintLock(3, who.Hair, point: 9);
        Paint.Fill(Box(0, -100, LockWidth, -88), who.School.Ribbon);
    }

    public Painting Paint { get; } = new(384, 768, left: 0, top: 300, width: Kinds * LockWidth);
    public Vector2 RibbonUv => Paint.Uv(LockWidth / 2, -95);

    public Vector2 Uv(int kind, float across, float y) => Paint.Uv(LockWidth * (kind + across), Math.Clamp(y, Tip, 298));

    /// <summary>The strands of a lock that shine: long in its middle, and no two alike.</summary>
    private static string Gleam(int kind)
    {
        const int strands = 7;
        return string.Concat(Enumerable.Range(0, strands).Select(i =>
        {
            var share = (i + 0.5f) / strands;
            var length = Sizes[kind] * Arch(share) * (1 + 0.4f * Jitter(3 * i + 5 * kind));
            var (x, up, down) = (Mix(5, 45, share) + 1.5f * Jitter(i + kind), 2 + 12 * length, 3 + 26 * length);
            return $"M{x},{206 + up} q6.5,{-up} 0,{-up - down} q-6.5,{down} 0,{up + down} Z ";
        }));
    }

    /// <param name="point">How far the dark lines between strands are shifted.</param>
    private void PaintLock(int kind, SKColor colour, float point)
    {
        var left = LockWidth * kind;
        var dark = colour.Times(0.74f, 0.66f, 0.76f);
        Paint.Blend(
            Box(left, -100, left + LockWidth, 300), fromY: 296, toY: Tip,
            (0, dark), (0.15f, colour), (0.5f, colour), (0.72f, colour.Towards(who.HairTip, 0.5f)), (0.94f, who.HairTip));

        // From afar these are one band of light. Unbroken and level, it would be a ribbon tied round the head.
        var (none, strong) = (light.WithAlpha(0), light.WithAlpha(who.IsBoy ? (byte)0x90 : (byte)0xE0));
        Paint.Blend(Moved(Gleam(kind), left), fromY: 226, toY: 172, (0, none), (0.28f, strong), (0.5f, strong), (1, none));

        // Long hair is too large for one band: paler streaks lie along most of its length.
        const string streaks = "M17,165 Q21,60 19,-70 Q27,60 29,165 Z M32,150 Q34,60 33,-60 Q37,60 37,150 Z";
        var pale = light.WithAlpha((byte)(kind % 2 == 0 ? 0x50 : 0x28));
        Paint.Blend(Moved(streaks, left), fromY: 165, toY: -70, (0, none), (0.35f, pale), (0.6f, pale), (1, none));

        // Painted lines never break, as outlines do where one lock dips into the next.
        var ink = dark.Times(0.8f, 0.74f, 0.8f);
        var strand = left + (kind % 2 == 0 ? 11 : 39);
        Paint.Fill(Moved($"M0,{262 + point} Q1.9,215 0,{130 - 3 * point} Q-1.9,215 0,{262 + point} Z", strand), ink.WithAlpha(0xB0));
        Paint.Fill(Moved("M0,110 L1.2,30 L0,-60 L-1.2,30 Z", left + 15 + 6 * kind), dark.WithAlpha(0x50));
        foreach (var x in (float[])[left, left + LockWidth]) Paint.Fill(Moved("M0,285 L1.8,170 L2.6,-88 H-2.6 L-1.8,170 Z", x), ink);
    }
}
