namespace Engine;

public enum Key { None, Backspace, Delete, Enter, Escape, Tab, Left, Right, Up, Down, Home, End, SelectAll, Copy, Cut, Paste }

/// <summary>One stroke of the keyboard: a key, or finished text.</summary>
public readonly record struct Keystroke(Key Key, string Text = "");

/// <summary>Pointer and keyboard as one frame sees them. The window, a script or a test feeds it.</summary>
/// <remarks>A frame takes at most one press or release, so a click between two frames is held for one, and none is lost.</remarks>
public sealed class Input
{
    private readonly Queue<Signal> signals = new();
    private readonly List<Keystroke> keystrokes = [];
    private readonly Fingers fingers = new();
    private readonly HashSet<char> heldLetters = [];

    private enum Kind { Move, Press, Release, Wheel, ShiftDown, ShiftUp, RightDown, RightUp, LetterDown, LetterUp, Keystroke, Composition }

    /// <summary>In pixels from the lower left of the drawing area; outside it over the bars.</summary>
    public Vector2 PointerPosition { get; private set; }

    public bool PointerHeld { get; private set; }

    /// <summary>It went down in this frame.</summary>
    public bool PointerPressed { get; private set; }

    /// <summary>It came up in this frame.</summary>
    public bool PointerReleased { get; private set; }

    /// <summary>The right button, of which the interface takes no notice.</summary>
    public bool RightHeld { get; private set; }

    /// <summary>The right button went down in this frame.</summary>
    public bool RightPressed { get; private set; }

    public bool ShiftHeld { get; private set; }

    /// <summary>The left button is one finger, with Shift two that move together. A notch of the wheel parts two by 100 units.</summary>
    public int TouchCount => fingers.Count;

    /// <summary>Notches turned in this frame: x to the right, y away from the player.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>Those of this frame, in order.</summary>
    public IReadOnlyList<Keystroke> Keystrokes => keystrokes;

    /// <summary>What the input method is still composing; it becomes a keystroke when the player accepts it.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>The field that takes text, in pixels. The window runs the input method only while there is one.</summary>
    public Rect? TextArea { get; set; }

    /// <summary>Some of what was fed has not reached a frame yet.</summary>
    public bool HasBacklog => signals.Count > 0;

    public Touch GetTouch(int index) => fingers[index];

    /// <param name="letter">The capital on a key.</param>
    public bool IsHeld(char letter) => heldLetters.Contains(letter);

    public void Move(Vector2 position) => signals.Enqueue(new Signal(Kind.Move, position));

    public void Press(Vector2 position) => signals.Enqueue(new Signal(Kind.Press, position));

    public void Release(Vector2 position) => signals.Enqueue(new Signal(Kind.Release, position));

    public void Turn(Vector2 notches) => signals.Enqueue(new Signal(Kind.Wheel, notches));

    public void Shift(bool held) => signals.Enqueue(new Signal(held ? Kind.ShiftDown : Kind.ShiftUp));

    public void HoldRight(bool held) => signals.Enqueue(new Signal(held ? Kind.RightDown : Kind.RightUp));

    public void Hold(char letter, bool held) => signals.Enqueue(new Signal(held ? Kind.LetterDown : Kind.LetterUp, Letter: letter));

    public void Hit(Key key) => signals.Enqueue(new Signal(Kind.Keystroke, Stroke: new Keystroke(key)));

    public void Type(string text) => signals.Enqueue(new Signal(Kind.Keystroke, Stroke: new Keystroke(Key.None, text)));

    public void Compose(string text) => signals.Enqueue(new Signal(Kind.Composition, Stroke: new Keystroke(Key.None, text)));

    internal void BeginFrame()
    {
        (PointerPressed, PointerReleased, RightPressed, Wheel) = (false, false, false, Vector2.Zero);
        keystrokes.Clear();
        while (!PointerPressed && !PointerReleased && signals.TryDequeue(out var signal)) Take(signal);
        fingers.Follow(this);
    }

    /// <summary>The field has lost the focus, and the input method ends without a word.</summary>
    internal void DropComposition() => Composition = "";

    private void Take(Signal signal)
    {
        switch (signal.Kind)
        {
            case Kind.Move:
                PointerPosition = signal.Value;
                break;
            case Kind.Press:
                (PointerPosition, PointerPressed, PointerHeld) = (signal.Value, !PointerHeld, true);
                break;
            case Kind.Release:
                (PointerPosition, PointerReleased, PointerHeld) = (signal.Value, PointerHeld, false);
                break;
            case Kind.Wheel:
                Wheel += signal.Value;
                break;
            case Kind.ShiftDown or Kind.ShiftUp:
                ShiftHeld = signal.Kind == Kind.ShiftDown;
                break;
            case Kind.RightDown or Kind.RightUp:
                RightPressed = RightHeld = signal.Kind == Kind.RightDown;
                break;
            case Kind.LetterDown:
                heldLetters.Add(signal.Letter);
                break;
            case Kind.LetterUp:
                heldLetters.Remove(signal.Letter);
                break;
            case Kind.Keystroke:
                keystrokes.Add(signal.Stroke);
                if (signal.Stroke.Key == Key.None) Composition = "";
                break;
            case Kind.Composition:
                Composition = signal.Stroke.Text;
                break;
        }
    }

    private readonly record struct Signal(Kind Kind, Vector2 Value = default, Keystroke Stroke = default, char Letter = default);
}
