namespace Engine;

/// <summary>What a UI object hears of the pointer. Positions are pixels from the lower left of the drawing area.</summary>
/// <param name="Delta">The movement since the last frame; for the wheel, its notches.</param>
/// <param name="Camera">The one that shows the object.</param>
public readonly record struct PointerEvent(Vector2 Position, Vector2 PressPosition, Vector2 Delta, Camera? Camera)
{
    /// <summary>Where the pointer is in an object's own space.</summary>
    public Vector2 In(GameObject space) => ToLocal(space, Position);

    /// <summary>The movement since the last frame in an object's own space.</summary>
    public Vector2 DeltaIn(GameObject space) => In(space) - ToLocal(space, Position - Delta);

    private Vector2 ToLocal(GameObject space, Vector2 pixel) =>
        Camera != null && Camera.TryScreenToLocal(space, pixel, out var point) ? point : Vector2.Zero;
}

/// <summary>Hears of presses on its object, and on objects below that have no such component of their own.</summary>
public interface IPointerHandler
{
    /// <summary>Before the down, and each time the held pointer comes back. There is no hover.</summary>
    void OnPointerEnter(PointerEvent pointer) { }

    /// <summary>The held pointer has left the object. The release alone sends none.</summary>
    void OnPointerExit(PointerEvent pointer) { }

    void OnPointerDown(PointerEvent pointer) { }

    /// <summary>The press has turned into a drag, so no click will come. The up still comes with the release.</summary>
    void OnPressTaken(PointerEvent pointer) { }

    void OnPointerUp(PointerEvent pointer) { }

    /// <summary>After the up, if it was released over the pressed object and no drag was taken.</summary>
    void OnPointerClick(PointerEvent pointer) { }

    /// <summary>After the up, to the object under the pointer, if the release is no click.</summary>
    void OnDrop(PointerEvent pointer) { }
}

/// <summary>Takes drags that begin on its object or below. A drag that is taken cancels the click.</summary>
public interface IDragHandler
{
    /// <summary>How many units a press may slip and still be a click.</summary>
    float DragThreshold => 10;

    /// <summary>A press that may become its drag has begun.</summary>
    void OnDragPossible(PointerEvent pointer) { }

    void OnBeginDrag(PointerEvent pointer);

    /// <summary>Every frame of the drag, also while the pointer rests. The first delta counts from the press.</summary>
    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer);
}

/// <summary>Takes the wheel while the pointer is over its object or below.</summary>
public interface IWheelHandler
{
    void OnWheel(PointerEvent pointer);
}

/// <summary>Its object is the selected one from a press on it until a press elsewhere.</summary>
public interface ISelectHandler
{
    void OnSelect(PointerEvent pointer);

    void OnDeselect() { }
}
