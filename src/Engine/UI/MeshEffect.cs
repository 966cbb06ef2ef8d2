namespace Engine;

/// <summary>Changes the quads of the graphic on its object while it is enabled, and has them rebuilt when its settings change.</summary>
public abstract class MeshEffect : Component, IMeshEffect
{
    public abstract void Modify(List<Quad> quads);

    /// <summary>Has the graphic rebuilt, so that the effect runs again.</summary>
    public void Refresh() => GetComponent<Graphic>()?.MarkStale();

    /// <summary>Gives every corner a new colour.</summary>
    protected static void Recolor(List<Quad> quads, Func<UiVertex, Color32> colorOf)
    {
        for (var i = 0; i < quads.Count; i++)
        {
            var quad = quads[i];
            quads[i] = new Quad(Paint(quad.LowerLeft), Paint(quad.UpperLeft), Paint(quad.UpperRight), Paint(quad.LowerRight), quad.Texture);
        }

        UiVertex Paint(UiVertex vertex) => vertex with { Color = colorOf(vertex) };
    }

    /// <summary>Puts a shifted copy in one colour right behind the last <paramref name="count"/> quads.</summary>
    /// <param name="followsAlpha">Whether the copy is fainter where they are.</param>
    protected static void CastBehind(List<Quad> quads, int count, Vector2 offset, Color color, bool followsAlpha = true)
    {
        for (int i = quads.Count - count, end = quads.Count; i < end; i++)
        {
            var quad = quads[i];
            quads.Add(quad);
            quads[i] = new Quad(Cast(quad.LowerLeft), Cast(quad.UpperLeft), Cast(quad.UpperRight), Cast(quad.LowerRight), quad.Texture);
        }

        UiVertex Cast(UiVertex vertex) => vertex with
        {
            Position = vertex.Position + offset,
            Color = followsAlpha ? color with { A = color.A * vertex.Color.A / 255 } : color,
        };
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnDisabled() => Refresh();

    protected void Change<T>(ref T target, T value) where T : IEquatable<T>
    {
        if (target.Equals(value)) return;
        target = value;
        if (IsActive) Refresh();
    }
}

/// <summary>Draws the graphic on its object once more behind itself, shifted and in one colour.</summary>
public sealed class Shadow : MeshEffect
{
    [Stored] public Vector2 Offset { get; set => Change(ref field, value); } = new(1, -1);

    [Stored] public Color Color { get; set => Change(ref field, value); } = new(0, 0, 0, 0.5f);

    public override void Modify(List<Quad> quads) => CastBehind(quads, quads.Count, Offset, Color);
}
