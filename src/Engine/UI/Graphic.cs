using System.Runtime.InteropServices;

namespace Engine;

public record struct UiVertex(Vector2 Position, Vector2 TexturePoint, Color32 Color);

/// <summary>Four corners in a graphic's own space and the picture between them; without one it is a plain colour.</summary>
public record struct Quad(UiVertex LowerLeft, UiVertex UpperLeft, UiVertex UpperRight, UiVertex LowerRight, Texture? Texture)
{
    public Quad(Rect area, Texture? texture, Rect source, Color32 color) : this(
        new UiVertex(area.Min, source.Min, color),
        new UiVertex(new Vector2(area.X, area.Max.Y), new Vector2(source.X, source.Max.Y), color),
        new UiVertex(area.Max, source.Max, color),
        new UiVertex(new Vector2(area.Max.X, area.Y), new Vector2(source.Max.X, source.Y), color),
        texture)
    {
    }
}

/// <summary>A component that changes the quads of the graphic on its object each time they are rebuilt.</summary>
public interface IMeshEffect
{
    void Modify(List<Quad> quads);
}

public enum Blend { Mix, Multiply, Add, Subtract }

/// <summary>A colour that is blended into a graphic's picture. At a rate of 0 the picture is unchanged.</summary>
public readonly record struct Tint(Blend Blend, Color Color, float Rate);

/// <summary>Something that a canvas draws in its object's rectangle, made of quads that are rebuilt only when stale.</summary>
public abstract class Graphic : Component
{
    private List<Quad>? quads;
    private Rect builtFor;
    private bool isStale = true;

    /// <summary>Red, green and blue are built into the quads. Alpha is applied when they are drawn, so a fade rebuilds nothing.</summary>
    [Stored]
    public Color Color
    {
        get;
        set
        {
            isStale |= (field.R, field.G, field.B) != (value.R, value.G, value.B);
            field = value;
        }
    } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    public Tint Tint { get; set; }

    /// <summary>It takes hits however transparent it is: such graphics block what lies below.</summary>
    [Stored] public bool TakesHits { get; set; } = true;

    /// <summary>None for the plain UI shader.</summary>
    [Stored] public Material? Material { get; set; }

    public ReadOnlySpan<Quad> Quads
    {
        get
        {
            if (isStale || builtFor != GameObject.Rect) Rebuild();
            return CollectionsMarshal.AsSpan(quads);
        }
    }

    /// <summary>The colour for the vertices.</summary>
    protected Color32 OpaqueColor => Color with { A = 1 };

    public void MarkStale() => isStale = true;

    protected abstract void Build(Rect area, List<Quad> quads);

    /// <summary>For setters of what the quads are built from.</summary>
    protected void Change<T>(ref T target, T value)
    {
        if (EqualityComparer<T>.Default.Equals(target, value)) return;
        (target, isStale) = (value, true);
    }

    private void Rebuild()
    {
        (quads ??= []).Clear();
        builtFor = GameObject.Rect;
        Build(builtFor, quads);
        foreach (var component in GameObject.ComponentArray)
        {
            if (component is IMeshEffect effect && component.Enabled) effect.Modify(quads);
        }

        isStale = false;
    }
}
