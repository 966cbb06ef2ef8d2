namespace Engine;

/// <summary>Hands out rectangles of a square, side by side in rows of similar height, and takes them back.</summary>
internal sealed class RowPacker(int side)
{
    private readonly Gaps freeHeight = new(side);
    private readonly List<Row> rows = [];

    public bool IsEmpty => rows.Count == 0;

    public (int X, int Y)? Take(int width, int height)
    {
        var rowHeight = RowHeight(height);
        foreach (var row in rows)
        {
            if (row.Height == rowHeight && row.Free.Take(width) is { } x) return (x, row.Y);
        }

        if (width > side || freeHeight.Take(rowHeight) is not { } y) return null;
        rows.Add(new Row(y, rowHeight, new Gaps(side)));
        return (rows[^1].Free.Take(width)!.Value, y);
    }

    public void GiveBack(int x, int y, int width)
    {
        var row = rows.First(row => row.Y == y);
        row.Free.GiveBack(x, width);
        if (!row.Free.IsWhole) return;
        rows.Remove(row);
        freeHeight.GiveBack(y, row.Height);
    }

    /// <summary>Heights come in steps that grow with them, so that few rows stand half empty.</summary>
    private static int RowHeight(int height)
    {
        var step = Math.Max(8, (1 << int.Log2(height)) / 4);
        return (height + step - 1) / step * step;
    }

    private sealed record Row(int Y, int Height, Gaps Free);

    /// <summary>The free stretches of a line, in order.</summary>
    private sealed class Gaps(int length)
    {
        private readonly List<(int Start, int End)> gaps = [(0, length)];

        public bool IsWhole => gaps is [(0, var end)] && end == length;

        public int? Take(int size)
        {
            for (var i = 0; i < gaps.Count; i++)
            {
                var (start, end) = gaps[i];
                if (end - start < size) continue;
                if (end - start == size) gaps.RemoveAt(i);
                else gaps[i] = (start + size, end);
                return start;
            }

            return null;
        }

        public void GiveBack(int start, int size)
        {
            var index = ~gaps.BinarySearch((start, start + size));
            gaps.Insert(index, (start, start + size));
            JoinWithNext(index);
            JoinWithNext(index - 1);
        }

        private void JoinWithNext(int index)
        {
            if (index < 0 || index + 1 == gaps.Count || gaps[index].End != gaps[index + 1].Start) return;
            gaps[index] = (gaps[index].Start, gaps[index + 1].End);
            gaps.RemoveAt(index + 1);
        }
    }
}
