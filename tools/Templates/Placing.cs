using Engine;

namespace ContentBuilder.Templates;

/// <summary>Where a line puts its object. All boxes count from the centre of the parent, with y up.</summary>
internal static class Placing
{
    public static Rect Around(Vector2 size) => new(-size / 2, size);

    public static Vector2 Middle(this Rect box) => box.Min + box.Size / 2;

    /// <summary>Takes size and position from the line.</summary>
    /// <param name="room">What its distances count from, and what it fills unless it says otherwise.</param>
    public static Rect TakeBox(this TreeLine line, Rect room)
    {
        var (size, at, inset) = (line.TakePair("size"), line.TakePair("at"), line.TakePair("inset") ?? Vector2.Zero);
        var (from, to) = (room.Min + inset, room.Max - inset);
        var (x, width) = Along(0, "left", "right", "x", "width");
        var (y, height) = Along(1, "bottom", "top", "y", "height");
        return width >= 0 && height >= 0 ? new Rect(x, y, width, height) : throw line.Mistake("there is no room left for this");

        (float Start, float Length) Along(int axis, string lowKey, string highKey, string offsetKey, string lengthKey)
        {
            var (low, high) = (line.TakeNumber(lowKey), line.TakeNumber(highKey));
            var (offset, wanted) = (line.TakeNumber(offsetKey) ?? at?[axis] ?? 0, line.TakeNumber(lengthKey) ?? size?[axis]);
            var free = to[axis] - from[axis] - (low ?? 0) - (high ?? 0);
            var length = low != null && high != null ? free : wanted ?? free;
            if (low != null) return (from[axis] + low.Value, length);
            if (high != null) return (to[axis] - high.Value - length, length);
            return ((from[axis] + to[axis] - length) / 2 + offset, length);
        }
    }

    /// <summary>One of the equal cells that a box is split into, in reading order.</summary>
    public static Rect Cell(Vector2 size, int columns, int count, int index)
    {
        var cell = size / new Vector2(columns, (count + columns - 1) / columns);
        var (row, column) = Math.DivRem(index, columns);
        return new Rect(new Vector2(column * cell.X - size.X / 2, size.Y / 2 - (row + 1) * cell.Y), cell);
    }
}
