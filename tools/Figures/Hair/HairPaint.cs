using SkiaSharp;
using static ContentBuilder.Figures.Painting;

namespace ContentBuilder.Figures;

/// <summary>Four locks side by side, each from root to tip: dark roots, a band of light, tinted tips, a thin dark edge.</summary>
internal sealed class HairPaint
{
    public const int Kinds = 4;
    public const float BandOfLight = 205;
    public const float Tip = -670;

    private const float LockWidth = 125;

    private readonly Character who;
    private readonly SKColor light;

    public HairPaint(Character who)
    {
        this.who = who;
        who.Hair.ToHsl(out var hue, out var saturation, out var lightness);
        light = SKColor.FromHsl(hue, MathF.Min(100, saturation * 1.1f), MathF.Min(95, lightness + 27));

        PaintLock(0, who.Hair, shine: 1);
        PaintLock(1, who.Hair.Towards(light, 0.07f), shine: 0.6f);
        PaintLock(2, who.Hair.Times(0.96f, 0.94f, 0.97f), shine: 1.2f);
        PaintLock(3, who.Hair, shine: 0.75f);
        Paint.Fill(Box(0, -700, LockWidth, -684), who.School.Ribbon);
    }

    public Painting Paint { get; } = new(384, 768, left: 0, top: 300, width: Kinds * LockWidth);
    public Vector2 RibbonUv => Paint.Uv(60, -694);

    public Vector2 Uv(int kind, float across, float y) => Paint.Uv(LockWidth * (kind + across), Math.Clamp(y, Tip, 298));

    private void PaintLock(int kind, SKColor colour, float shine)
    {
        var left = LockWidth * kind;
        var dark = colour.Times(0.74f, 0.66f, 0.76f);
        Paint.Blend(
            Box(left, -700, left + LockWidth, 300), fromY: 296, toY: Tip,
            (0, dark), (0.06f, colour), (0.3f, colour), (0.6f, colour.Towards(who.HairTip, 0.5f)), (0.9f, who.HairTip));

        // The band is smooth above and has a few soft points below, longer on one lock than on the next.
        var points = $"L104,{206 - 6 * shine} L94,{204 - 16 * shine} L80,{203 - 5 * shine} L62,{200 - 26 * shine} L44,{203 - 5 * shine}";
        var band = $"M4,212 Q62,{218 + 12 * shine} 121,212 {points} L28,{204 - 14 * shine} Z";
        var gleam = $"M22,213 Q62,{217 + 10 * shine} 103,213 Q62,{208 + 3 * shine} 22,213 Z";
        Paint.Fill(Moved(band, left), light.WithAlpha(who.IsBoy ? (byte)0x68 : (byte)0x98), soft: 1.2f);
        Paint.Fill(Moved(gleam, left), light.Paler(0.55f).WithAlpha(who.IsBoy ? (byte)0x58 : (byte)0xB8), soft: 0.6f);

        var strand = left + 34 + 17 * kind;
        Paint.Fill(Moved("M-3,120 L3,-200 L1,-560 L-6,-200 Z", strand), dark.WithAlpha(0x60));
        Paint.Fill(Moved("M14,-60 L21,-240 L13,-420 L8,-240 Z", strand), light.WithAlpha(0x48));
        Paint.Line($"M{left},300 V-700 m{LockWidth},0 V300", dark.Times(0.86f, 0.82f, 0.88f), 8);
    }
}
