namespace Engine;

/// <summary>A component that knows how large its object would have to be to show all of it.</summary>
public interface ILayoutElement
{
    float PreferredWidth { get; }

    /// <summary>At the object's present width.</summary>
    float PreferredHeight { get; }
}

/// <summary>Gives its object the size that the text on it prefers: late in each frame, or at once with <see cref="Fit"/>.</summary>
public sealed class SizeFitter : Component
{
    [Stored] public bool FitsWidth { get; set; }

    [Stored] public bool FitsHeight { get; set; } = true;

    public void Fit()
    {
        if (GetComponent<ILayoutElement>() is not { } element) return;
        // The width comes first, since the lines break by it.
        if (FitsWidth) GameObject.Size = GameObject.Size with { X = element.PreferredWidth };
        if (FitsHeight) GameObject.Size = GameObject.Size with { Y = element.PreferredHeight };
    }

    protected internal override void LateUpdate() => Fit();
}
