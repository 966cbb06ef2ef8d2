namespace Engine;

/// <summary>Counts the wheel for what moves by whole pages: each notch of a mouse, but a swipe over a touchpad only once.</summary>
public struct WheelTurns
{
    /// <summary>In seconds. A swipe sends crumbs of a notch, and pauses no longer than this.</summary>
    private const double LongestGap = 0.15;

    private double swipeEnds;

    /// <summary>In notches, and never more than one, so that a swipe back counts as soon as it has undone that.</summary>
    private float swiped;

    /// <param name="notches">Those of this frame.</param>
    /// <returns>How many pages to turn. It has the sign of the notches.</returns>
    public int Count(float notches)
    {
        var before = Time.SinceStart < swipeEnds ? swiped : 0;
        if (before == 0 && notches % 1 == 0) return (int)notches;
        swipeEnds = Time.SinceStart + LongestGap;
        swiped = Math.Clamp(before + notches, -1, 1);
        return before * notches <= 0 && swiped * notches > 0 ? MathF.Sign(notches) : 0;
    }
}
