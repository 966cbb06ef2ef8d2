namespace Engine;

/// <summary>The shaders that the material of a graphic may name. Any other name draws as <see cref="Plain"/>.</summary>
public static class UiShaders
{
    public const string Plain = "";

    /// <summary>The picture times <c>_Color</c>.</summary>
    public const string ParticleMix = "Particle/Mix";

    /// <summary>The picture times <c>_Color</c>, added as light.</summary>
    public const string ParticleAdd = "Particle/Add";

    /// <summary>Draws as a <see cref="FadeImage"/> with the rule <c>_MaskTex</c> and the range <c>_Range</c>.</summary>
    /// <remarks>With <c>_Inverse</c> at 1 it covers just what it would otherwise leave free.</remarks>
    public const string Wipe = "UI/Wipe";
}

/// <summary>A graphic's alpha, tint and material, boiled down to what its vertices carry.</summary>
/// <param name="Rule">Takes the place of the quads' pictures.</param>
internal readonly record struct Brush(Color32 Factor, Color32 Offset, Texture? Rule = null)
{
    public static Brush Of(Graphic graphic, float alpha)
    {
        if (graphic is FadeImage fade) return Wipe(fade.Rule, fade.Range, inverse: 0, alpha);
        if (graphic.Material is not { } material) return Tinted(graphic.Tint, new Color(1, 1, 1, alpha), QuadMode.None);

        var color = material.GetColor("_Color", Color.White) * new Color(1, 1, 1, alpha);
        return material.Shader switch
        {
            UiShaders.ParticleMix => Tinted(graphic.Tint, color, QuadMode.None),
            UiShaders.ParticleAdd => Tinted(graphic.Tint, color, QuadMode.Glow),
            UiShaders.Wipe => Wipe(material.GetTexture("_MaskTex"), material.GetFloat("_Range"), material.GetFloat("_Inverse"), alpha),
            _ => Tinted(graphic.Tint, new Color(1, 1, 1, alpha), QuadMode.None),
        };
    }

    public Color32 Shade(Color32 color) => color == new Color32(255, 255, 255)
        ? Factor
        : new Color32(Times(color.R, Factor.R), Times(color.G, Factor.G), Times(color.B, Factor.B), Times(color.A, Factor.A));

    private static byte Times(byte a, byte b) => (byte)((a * b + 127) / 255);

    private static Brush Tinted(Tint tint, Color color, QuadMode mode)
    {
        if (tint.Rate <= 0) return new Brush(color, new Color32(0, 0, 0, (byte)mode));

        var factor = tint.Blend switch
        {
            Blend.Mix => Color.Lerp(Color.White, Color.Black, tint.Rate),
            Blend.Multiply => Color.Lerp(Color.White, tint.Color with { A = 1 }, tint.Rate),
            _ => Color.White,
        };
        Color32 offset = tint.Blend == Blend.Multiply ? Color.Black : Color.Lerp(Color.Black, tint.Color, tint.Rate);
        if (tint.Blend == Blend.Subtract) mode |= QuadMode.Subtract;
        return new Brush(factor * color, offset with { A = (byte)mode });
    }

    private static Brush Wipe(Texture? rule, float range, float inverse, float alpha)
    {
        if (rule == null || range <= 0) return new Brush(new Color(1, 1, 1, alpha * MathF.Abs(inverse - Math.Clamp(range, 0, 1))), default);
        Color32 spread = new Color(range, inverse, 0);
        return new Brush(new Color(1, 1, 1, alpha), spread with { A = (byte)QuadMode.Wipe }, rule);
    }
}
