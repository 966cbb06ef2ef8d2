/// <summary>Outlines the graphic on its object with copies of it, set in a circle behind it.</summary>
public sealed class CircleOutLine : MeshEffect
{
    [Stored] private Color m_EffectColor = new(0, 0, 0, 0.5f);
    [Stored] private float m_EffectDistance = 1;
    [Stored] private int m_nEffectNumber = 8;
    [Stored] private bool m_UseGraphicAlpha = true;

    /// <summary>The larger of the two is the radius.</summary>
    public Vector2 effectDistance
    {
        get => new(m_EffectDistance);
        set => SetDistance(MathF.Max(MathF.Abs(value.X), MathF.Abs(value.Y)));
    }

    public Color effectColor { get => m_EffectColor; set => SetColor(value); }

    public void SetDistance(float distance) => Change(ref m_EffectDistance, distance);

    public void SetColor(Color color) => Change(ref m_EffectColor, color);

    public void SetEffectNumber(int number) => Change(ref m_nEffectNumber, number);

    public int GetEffectNumber() => m_nEffectNumber;

    /// <summary>Where copy n lies; the first is to the right.</summary>
    public Vector2 GetVector(int n)
    {
        var (sin, cos) = MathF.SinCos(n * MathF.Tau / m_nEffectNumber);
        return new Vector2(cos, sin) * m_EffectDistance;
    }

    public override void Modify(List<Quad> quads)
    {
        var count = quads.Count;
        for (var n = 0; n < m_nEffectNumber; n++) CastBehind(quads, count, GetVector(n), m_EffectColor, m_UseGraphicAlpha);
    }
}
