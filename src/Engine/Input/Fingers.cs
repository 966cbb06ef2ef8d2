namespace Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended }

/// <summary>One finger in one frame, in canvas units.</summary>
/// <param name="Delta">How far it has moved since the frame before.</param>
public readonly record struct Touch(TouchPhase Phase, Vector2 Position, Vector2 Delta);

/// <summary>Makes fingers of a mouse: the button is one, with Shift it is two side by side, and the wheel is a pinch.</summary>
internal sealed class Fingers
{
    private const float UnitsPerNotch = 100;
    private const float Gap = 200;

    /// <summary>A touchpad turns by crumbs, which would pass for trembling. They are saved up.</summary>
    private const float LeastPinch = 25;

    private readonly Touch[] touches = new Touch[2];
    private int down;
    private float savedUp;

    /// <summary>By how much the fingers that have just been put down will part in the next frame.</summary>
    private float pinch;

    /// <summary>A finger that is lifted counts for one more frame.</summary>
    public int Count { get; private set; }

    public Touch this[int index] => touches.AsSpan(0, Count)[index];

    public void Follow(Input input)
    {
        var pointer = Canvas.ToUnits(input.PointerPosition);
        savedUp += input.Wheel.Y * UnitsPerNotch;
        if (input.PointerHeld || input.PointerReleased)
        {
            (savedUp, pinch) = (0, 0);
            if (input.PointerPressed) down = 0;
            Put(input.PointerReleased ? 0 : input.ShiftHeld ? 2 : 1, pointer, pointer + new Vector2(Gap, 0));
        }
        else if (pinch != 0)
        {
            var half = new Vector2(pinch / 2, 0);
            pinch = 0;
            Put(2, touches[0].Position - half, touches[1].Position + half);
        }
        else if (MathF.Abs(savedUp) >= LeastPinch)
        {
            // Fingers that are to close start so far apart that they never cross.
            var half = new Vector2((Gap - MathF.Min(savedUp, 0)) / 2, 0);
            (pinch, savedUp, down) = (savedUp, 0, 0);
            Put(2, pointer - half, pointer + half);
        }
        else Put(0, touches[0].Position, touches[1].Position);
    }

    private void Put(int fingers, Vector2 first, Vector2 second)
    {
        Count = Math.Max(fingers, down);
        for (var i = 0; i < Count; i++)
        {
            var position = i == 0 ? first : second;
            var delta = i < down ? position - touches[i].Position : Vector2.Zero;
            var phase = i >= fingers ? TouchPhase.Ended
                : i >= down ? TouchPhase.Began
                : delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved;
            touches[i] = new Touch(phase, position, delta);
        }

        down = fingers;
    }
}
