/*
 * Checks how mouse and wheel become touches. The helpers read the current touches afresh from the
 * host's input, and the tests step frame by frame through the phases until no touch is left.
 */
using static Engine.TouchPhase;

namespace Engine.Tests;

public class TouchTests : UiTest
{
    private Touch[] Touches => [.. Enumerable.Range(0, Host.Input.TouchCount).Select(Host.Input.GetTouch)];

    private IEnumerable<TouchPhase> Phases => Touches.Select(touch => touch.Phase);

    private float Gap => Vector2.Distance(Touches[0].Position, Touches[1].Position);

    [TestCase(false, 1)]
    [TestCase(true, 2)]
    public void A_drag_is_one_finger_and_with_shift_two_that_move_together(bool shift, int fingers)
    {
        // The delta stays in canvas units although the screen has twice as many pixels each way.
        Host.ScreenSize = Canvas.Size * 2;
        Host.Input.Shift(shift);
        Press(0);
        Assert.That(Phases, Is.EqualTo(Enumerable.Repeat(Began, fingers)));
        Move(71, -20);
        Assert.That(Touches.Select(touch => (touch.Phase, touch.Delta)), Has.Exactly(fingers).EqualTo((Moved, new Vector2(71, -20))));
        Step();
        Assert.That(Phases, Is.EqualTo(Enumerable.Repeat(Stationary, fingers)));
        Release(71, -20);
        Assert.That(Phases, Is.EqualTo(Enumerable.Repeat(Ended, fingers)));
        Step();
        Assert.That(Touches, Is.Empty);
    }

    [TestCase(new[] { 1f }, 100)]
    [TestCase(new[] { -7f }, -700)]
    [TestCase(new[] { 0.1f, 0.1f, 0.1f }, 30)]
    public void The_wheel_is_a_pinch_of_100_a_notch(float[] turns, float change)
    {
        // Turns add up: three of 0.1 make 30. A distance is never negative, so for -700 the
        // fingers must begin at least 700 apart.
        foreach (var notches in turns)
        {
            Host.Input.Turn(new Vector2(0, notches));
            Step();
        }

        Assert.That(Phases, Is.EqualTo([Began, Began]));
        // The pinch begins with its starting gap and changes it one frame later.
        var before = Gap;
        Step();
        Assert.That(Phases, Is.EqualTo([Moved, Moved]));
        Assert.That(Gap - before, Is.EqualTo(change).Within(0.01));
        Step(2);
        Assert.That(Touches, Is.Empty);
    }
}
