using System.Text;

namespace Engine;

/// <summary>Reads an ordinary text into letters and breaks them into lines. It keeps its lists, so laying out allocates nothing.</summary>
internal sealed class TextLayout(Font font)
{
    /// <summary>A text that is exactly as wide as its box must not break for a rounding error.</summary>
    private const float Tolerance = 0.01f;

    /// <summary>Fewer letters than these look lost on a line of their own.</summary>
    private const int FewestLetters = 4;

    /// <summary>A shorter line has no letters to spare for looks.</summary>
    private const int LongLine = 12;

    private readonly TextMarkup markup = new();
    private float letterSpacing;

    public List<Letter> Letters { get; } = [];

    public List<Line> Lines { get; } = [];

    /// <summary>The font size of the last breaking.</summary>
    public int Size { get; private set; }

    /// <summary>Of the widest line.</summary>
    public float Width { get; private set; }

    public void Read(ReadOnlySpan<char> text, FontStyle style, bool withTags)
    {
        Letters.Clear();
        markup.Reset();
        for (int at = 0, length; at < text.Length; at += length)
        {
            length = withTags ? markup.TakeTag(text[at..]) : 0;
            if (length > 0) continue;

            (var character, length) = withTags ? TextMarkup.Unescape(text[at..]) : default;
            if (length == 0)
            {
                Rune.DecodeFromUtf16(text[at..], out var rune, out length);
                character = rune.Value;
            }

            var own = style | markup.OpenStyle;
            Letters.Add(new Letter(character, at, own, markup.OpenColor, font.Advance(character, own)));
        }
    }

    public void Break(int size, float spacing, float room)
    {
        (Size, letterSpacing, Width) = (size, spacing, 0);
        Lines.Clear();
        for (var start = 0; start <= Letters.Count;)
        {
            var end = EndOfLine(start, room);
            var width = 0f;
            for (var i = start; i < end; i++) width += Advance(Letters[i]);
            width = end > start ? width - spacing : 0;
            Lines.Add(new Line(start, end, width));
            Width = MathF.Max(Width, width);

            // The line feed, or the blank at which the line broke, belongs to neither line.
            start = end == Letters.Count || Letters[end].Character is '\n' or ' ' ? end + 1 : end;
        }
    }

    public bool IsWithin(float room) => Width <= room + Tolerance;

    public float Advance(Letter letter) => letter.Advance * Size + letterSpacing;

    private int EndOfLine(int start, float room)
    {
        var width = -letterSpacing;
        for (var i = start; i < Letters.Count; i++)
        {
            if (Letters[i].Character == '\n') return i;
            width += Advance(Letters[i]);
            if (i > start && width > room + Tolerance)
                return LeaveEnough(start, EndWithPhrase(start, KeepWord(start, BreakBefore(i, start)), room));
        }

        return Letters.Count;
    }

    private int BreakBefore(int overflowing, int start)
    {
        for (var i = overflowing; i > start; i--)
        {
            if (Letters[i].Character == ' ' || LineRules.MayBreakBetween(Letters[i - 1].Character, Letters[i].Character))
                return i > start + 1 && Letters[i - 1].Character == ' ' ? i - 1 : i;
        }

        return overflowing;
    }

    /// <summary>A long line leaves a katakana word whole for the next one, if it holds only the word's first letters.</summary>
    private int KeepWord(int start, int end)
    {
        var word = end;
        while (word > start && LineRules.IsInKatakana(Letters[word - 1].Character, Letters[word].Character)) word--;
        if (end - start < LongLine || end - word >= FewestLetters) return end;
        return LineRules.MayBreakBetween(Letters[word - 1].Character, Letters[word].Character) ? word : end;
    }

    /// <summary>A line gives up to a quarter of its letters to the next one to end before a word, if the paragraph gets no longer by that.</summary>
    private int EndWithPhrase(int start, int end, float room)
    {
        var best = end;
        while (!LineRules.SeemsToBeginWord(Letters[best - 1].Character, Letters[best].Character))
        {
            if (--best <= end - (end - start) / 4 - 1 || best == start) return end;
        }

        var (rest, moved) = (WidthOfParagraph(end), 0f);
        for (var i = best; i < end; i++) moved += Advance(Letters[i]);
        var lines = MathF.Ceiling(rest / room);
        var spared = (lines - 1) * (FewestLetters - 1) * Size;      // further lines may end early, too
        return rest + moved + spared <= lines * room ? best : end;
    }

    private float WidthOfParagraph(int start)
    {
        var width = 0f;
        for (var i = start; i < Letters.Count && Letters[i].Character != '\n'; i++) width += Advance(Letters[i]);
        return width;
    }

    /// <summary>When only the last letters of a paragraph are left, a long line ends earlier, before what seems to be its last word.</summary>
    private int LeaveEnough(int start, int end)
    {
        var rest = end;
        while (rest < Letters.Count && rest - end < FewestLetters && Letters[rest].Character != '\n') rest++;
        if (rest - end == FewestLetters || end - start < LongLine) return end;

        for (var i = rest - FewestLetters; i > (start + end) / 2; i--)
        {
            if (LineRules.SeemsToBeginWord(Letters[i - 1].Character, Letters[i].Character)) return i;
        }

        return end;
    }

    /// <param name="Index">Where it stands in the text.</param>
    /// <param name="Advance">As a share of the font size.</param>
    public readonly record struct Letter(int Character, int Index, FontStyle Style, Color32? Color, float Advance);

    public readonly record struct Line(int Start, int End, float Width);
}
