namespace Engine;

/// <summary>What a UI object hears of the pointer. Positions are pixels from the lower left of the drawing area.</summary>
/// <param name="Delta">The movement since the last frame; for the wheel, its notches.</param>
/// <param name="Camera">The one that shows the object.</param>
public readonly record struct PointerEvent(Vector2 Position, Vector2 PressPosition, Vector2 Delta, Camera? Camera);

/// <summary>Hears of presses on its object, and on objects below that have no such component of their own.</summary>
public interface IPointerHandler
{
    void OnPointerEnter(PointerEvent pointer) { }

    /// <summary>The held pointer has left the object. The release alone sends none.</summary>
    void OnPointerExit(PointerEvent pointer) { }

    void OnPointerDown(PointerEvent pointer) { }

    void OnPointerUp(PointerEvent pointer) { }

    /// <summary>After the up, if it was released over the pressed object and no drag was taken.</summary>
    void OnPointerClick(PointerEvent pointer) { }

    /// <summary>After the up, to the object under the pointer, if the release is no click.</summary>
    void OnDrop(PointerEvent pointer) { }
}

/// <summary>Takes drags that begin on its object or below. A drag that is taken cancels the click.</summary>
public interface IDragHandler
{
    void OnBeginDrag(PointerEvent pointer);

    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer);
}
