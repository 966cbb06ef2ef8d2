using static ZevLib.SpriteStudioEngine.Define;

namespace ZevLib.SpriteStudioEngine.Utility;

/// <summary>The curves that lead from one key to the next.</summary>
public static class Interpolation
{
    private const int BezierSteps = 8;

    /// <summary>Only whole frames count, so a value changes once a frame however finely playback advances.</summary>
    public static float ValueGetFloat(
        INTER_KIND Kind, float FrameNow, float FrameStart, float ValueStart, float FrameEnd, float ValueEnd, Vector4 curvesValue)
    {
        var start = MathF.Truncate(FrameStart);
        if (MathF.Truncate(FrameEnd) <= start) return ValueStart;

        var point = Math.Clamp((MathF.Truncate(FrameNow) - start) / (FrameEnd - start), 0, 1);
        return Kind switch
        {
            INTER_KIND.LINEAR => Linear(ValueStart, ValueEnd, point),
            INTER_KIND.HERMITE => Hermite(ValueStart, ValueEnd, point, curvesValue.Y, curvesValue.W),
            INTER_KIND.BEZIER =>
                Bezier(FrameStart, ValueStart, FrameEnd, ValueEnd, point, curvesValue.X, curvesValue.Y, curvesValue.Z, curvesValue.W),
            INTER_KIND.ACCELERATE => Accelerate(ValueStart, ValueEnd, point),
            INTER_KIND.DECELERATE => Decelerate(ValueStart, ValueEnd, point),
            _ => ValueStart,
        };
    }

    public static float Linear(float Start, float End, float Point) => Start + (End - Start) * Point;

    public static float Accelerate(float Start, float End, float Point) => Linear(Start, End, Point * Point);

    public static float Decelerate(float Start, float End, float Point) => Linear(Start, End, 1 - (1 - Point) * (1 - Point));

    /// <summary>The two speeds are given as values: the tangents are their distances from the start and the end.</summary>
    public static float Hermite(float Start, float End, float Point, float SpeedStart, float SpeedEnd)
    {
        var square = Point * Point;
        var cube = square * Point;
        return Linear(Start, End, 3 * square - 2 * cube)
            + (cube - 2 * square + Point) * (SpeedStart - Start)
            + (cube - square) * (SpeedEnd - End);
    }

    /// <summary>X is frames and Y values; each vector is a handle, counted from its key.</summary>
    public static float Bezier(
        float StartX, float StartY, float EndX, float EndY, float Point,
        float VectorStartX, float VectorStartY, float VectorEndX, float VectorEndY)
    {
        var frame = Linear(StartX, EndX, Point);
        var along = 0.5f;
        var step = 0.5f;
        for (var i = 0; i < BezierSteps; i++)
        {
            step /= 2;
            along += Cubic(StartX, StartX + VectorStartX, EndX + VectorEndX, EndX, along) > frame ? -step : step;
        }

        return Cubic(StartY, StartY + VectorStartY, EndY + VectorEndY, EndY, along);
    }

    private static float Cubic(float a, float b, float c, float d, float along)
    {
        var rest = 1 - along;
        return rest * rest * rest * a + 3 * along * rest * rest * b + 3 * along * along * rest * c + along * along * along * d;
    }
}
