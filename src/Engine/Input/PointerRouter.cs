namespace Engine;

/// <summary>Turns the raw pointer into callbacks on UI objects, before anything else in the frame updates.</summary>
/// <remarks>Each kind of callback goes to the nearest object, from the one that is hit upwards, that has a handler for it.</remarks>
public sealed class PointerRouter
{
    private GameObject? pressed;
    private GameObject? dragged;
    private Camera? camera;
    private Vector2 pressPosition;
    private Vector2 lastPosition;
    private bool isOverPressed;

    public GameObject? Selected { get; private set; }

    /// <summary>The present press was taken as a drag.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>Selects an object as a press on it would; none takes the selection away.</summary>
    public void Select(GameObject? target, PointerEvent pointer = default)
    {
        if (target == Selected) return;
        var before = Selected;
        Selected = target;
        Send<ISelectHandler>(before, pointer, static (handler, _) => handler.OnDeselect(), evenIfOff: true);
        Send<ISelectHandler>(target, pointer, static (handler, pointer) => handler.OnSelect(pointer));
    }

    internal static GameObject? Nearest<T>(GameObject? node) where T : class
    {
        while (node != null && Handler<T>(node) is null) node = node.Parent;
        return node;
    }

    internal void Route(Input input)
    {
        var position = input.PointerPosition;
        if (input.PointerPressed) Press(position);
        else if (input.PointerHeld) Hold(position);
        else if (input.PointerReleased) Release(position);

        Turn(position, input.Wheel);
        if (Selected == null && ArrowsOf(input) is var notches && notches != Vector2.Zero) Turn(PlaceForArrows(), notches);
        lastPosition = position;
    }

    /// <summary>An arrow key that no input field wants is a notch of the wheel.</summary>
    private static Vector2 ArrowsOf(Input input) => input.Keystrokes is not [var stroke, ..] ? Vector2.Zero : stroke.Key switch
    {
        Key.Left => -Vector2.UnitX,
        Key.Right => Vector2.UnitX,
        Key.Up => Vector2.UnitY,
        Key.Down => -Vector2.UnitY,
        _ => Vector2.Zero,
    };

    /// <summary>The middle of the screen. If nothing turns there, the largest list that is not covered.</summary>
    private static Vector2 PlaceForArrows()
    {
        var middle = Host.Current.ScreenSize / 2;
        if (Nearest<IWheelHandler>(HitTest.At(middle)?.Target) != null) return middle;
        return Host.Current.World.FindComponents<ScrollView>()
            .OrderByDescending(static list => list.View.Size.X * list.View.Size.Y)
            .Select(static list => HitTest.PixelOf(list.GameObject))
            .FirstOrDefault(static pixel => pixel != null) ?? middle;
    }

    private static void Turn(Vector2 position, Vector2 notches)
    {
        if (notches == Vector2.Zero || HitTest.At(position) is not { } hit) return;
        var turn = new PointerEvent(position, position, notches, hit.Camera);
        Send<IWheelHandler>(Nearest<IWheelHandler>(hit.Target), turn, static (handler, pointer) => handler.OnWheel(pointer));
    }

    private static T? Handler<T>(GameObject node) where T : class
    {
        foreach (var component in node.ComponentArray)
        {
            if (Listens(component) && component is T handler) return handler;
        }

        return null;
    }

    /// <summary>A locked control is passed over, so that a gauge inside a row neither swallows its click nor stops its list.</summary>
    private static bool Listens(Component component) => component.IsActive && component is not Control { AcceptsInput: false };

    private static void Send<T>(GameObject? target, PointerEvent pointer, Action<T, PointerEvent> callback, bool evenIfOff = false)
    {
        if (target == null) return;
        foreach (var component in target.ComponentArray)
        {
            if (component is not T handler || !(evenIfOff || Listens(component))) continue;
            try
            {
                callback(handler, pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }

    private PointerEvent EventAt(Vector2 position) => new(position, pressPosition, position - lastPosition, camera);

    private void Press(Vector2 position)
    {
        var hit = HitTest.At(position);
        (pressPosition, lastPosition, camera, isOverPressed) = (position, position, hit?.Camera, true);
        pressed = Nearest<IPointerHandler>(hit?.Target);
        dragged = Nearest<IDragHandler>(hit?.Target);

        var pointer = EventAt(position);
        Select(Nearest<ISelectHandler>(hit?.Target), pointer);
        Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPointerEnter(pointer));
        Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPointerDown(pointer));
        Send<IDragHandler>(dragged, pointer, static (handler, pointer) => handler.OnDragPossible(pointer));
    }

    private void Hold(Vector2 position)
    {
        var pointer = EventAt(position);
        Drag(pointer);
        if (pressed == null || isOverPressed == (HandlerAt(position) == pressed)) return;

        isOverPressed = !isOverPressed;
        if (isOverPressed) Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPointerEnter(pointer));
        else Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPointerExit(pointer));
    }

    private void Drag(PointerEvent pointer)
    {
        if (!IsDragging)
        {
            if (dragged == null || Handler<IDragHandler>(dragged) is not { } taker) return;
            if (Vector2.Distance(Canvas.ToUnits(pointer.Position), Canvas.ToUnits(pressPosition)) <= taker.DragThreshold) return;

            IsDragging = true;
            pointer = pointer with { Delta = pointer.Position - pressPosition };
            Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPressTaken(pointer));
            Send<IDragHandler>(dragged, pointer, static (handler, pointer) => handler.OnBeginDrag(pointer));
        }

        Send<IDragHandler>(dragged, pointer, static (handler, pointer) => handler.OnDrag(pointer));
    }

    private void Release(Vector2 position)
    {
        var pointer = EventAt(position);
        if (position != lastPosition) Drag(pointer);
        var below = HandlerAt(position);
        var isClick = below == pressed && !IsDragging;

        Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPointerUp(pointer));
        if (isClick) Send<IPointerHandler>(pressed, pointer, static (handler, pointer) => handler.OnPointerClick(pointer));
        else Send<IPointerHandler>(below, pointer, static (handler, pointer) => handler.OnDrop(pointer));

        // Whoever heard a drag begin hears it end, also if it was switched off meanwhile.
        if (IsDragging) Send<IDragHandler>(dragged, pointer, static (handler, pointer) => handler.OnEndDrag(pointer), evenIfOff: true);
        (pressed, dragged, camera, IsDragging) = (null, null, null, false);
    }

    private static GameObject? HandlerAt(Vector2 position) => Nearest<IPointerHandler>(HitTest.At(position)?.Target);
}
