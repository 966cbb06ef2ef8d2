/*
 * Modify puts a shifted, tinted copy of each quad ahead of the originals in the list, so that they
 * cover it. Changed settings, enabling and disabling mark the object's Graphic stale, if it has
 * one.
 */
namespace Engine;

/// <summary>Draws the graphic on its object once more behind itself, shifted and in one colour, while it is enabled.</summary>
public sealed class Shadow : Component, IMeshEffect
{
    [Stored] public Vector2 Offset { get; set => Change(ref field, value); } = new(1, -1);

    [Stored] public Color Color { get; set => Change(ref field, value); } = new(0, 0, 0, 0.5f);

    public void Modify(List<Quad> quads)
    {
        // The count is taken first because the list grows in the loop: [a, b] becomes [a', b', a,
        // b].
        for (int i = 0, count = quads.Count; i < count; i++)
        {
            var quad = quads[i];
            quads.Add(quad);
            quads[i] = new Quad(Cast(quad.LowerLeft), Cast(quad.UpperLeft), Cast(quad.UpperRight), Cast(quad.LowerRight), quad.Texture);
        }
    }

    protected override void OnEnabled() => Refresh();

    protected override void OnDisabled() => Refresh();

    /// <summary>
    /// The copy fades with its vertex: alpha 0.5 over a vertex alpha of 128 gives about 0.25.
    /// </summary>
    private UiVertex Cast(UiVertex vertex) =>
        vertex with { Position = vertex.Position + Offset, Color = Color with { A = Color.A * vertex.Color.A / 255 } };

    private void Change<T>(ref T target, T value) where T : IEquatable<T>
    {
        if (target.Equals(value)) return;
        target = value;
        if (IsActive) Refresh();
    }

    private void Refresh() => GetComponent<Graphic>()?.MarkStale();
}
