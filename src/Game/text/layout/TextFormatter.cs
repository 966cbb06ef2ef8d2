using System.Runtime.InteropServices;

namespace ScenarioWriter;

/// <summary>Breaks runs into lines by the Japanese rules and sets readings over their words, one line a call.</summary>
/// <remarks>
/// A line is filled with pieces, each a glyph or a whole ruby group. Every piece remembers the pointer and the style before it,
/// so taking pieces back to the next line is only a return to that point.
/// </remarks>
public abstract class TextFormatter
{
    private const int MaxRunsPerLine = 100;

    private readonly List<IGlyph> _rubyTextRunGlyphs = [];
    private readonly List<IGlyph> _rubyTextRunRubyGlyphs = [];
    private readonly List<IGlyph> _textRunGlyphs = [];
    private readonly List<GlyphPlacement> _glyphPlacements = [];
    private readonly List<Piece> pieces = [];

    /// <summary>Whose glyphs <see cref="_textRunGlyphs"/> holds. A long run is looked up once, not once for each of its lines.</summary>
    private (TextRun Run, TextModifierScope Scope) lookedUp;

    private TextRunPointer pointer;
    private FONT_WIDTH_DATA line;
    private int _glyphIndex;

    public LineBreakRule LineBreakRule { get; private set; } = null!;

    public GlyphProvider GlyphProvider { get; private set; } = null!;

    /// <param name="textModifier">None for the style of the whole text.</param>
    public abstract TextModifierScope CreateTextModifierScope(TextModifierScope? parent, TextModifier? textModifier);

    /// <summary>The next line; none at the end. It is wider than asked only if a single glyph or ruby group is.</summary>
    public TextLine? FormatLine(TextSource textSource, int paragraphWidth, TextLineBreakState state)
    {
        var runs = textSource.TextRuns;
        if (state.TextRunIndex == runs.Length) return null;
        (pointer, _glyphIndex) = (new TextRunPointer(state.TextRunIndex, state.Position, state.TextModifierScope), state.GlyphLastIndex);
        line = new FONT_WIDTH_DATA { room = paragraphWidth, _spacing = pointer.Scope.Spacing ?? 0 };
        _glyphPlacements.Clear();
        pieces.Clear();

        for (var pass = 0; pass < MaxRunsPerLine && pointer.TextRunIndex < runs.Length; pass++)
        {
            if (TextRunPointerCheck(runs[pointer.TextRunIndex])) break;
        }

        if (line.isFull || line._isOverflow) BreakTextLineCheck();
        (state.TextRunIndex, state.Position, state.TextModifierScope) = pointer;
        state.GlyphLastIndex = _glyphIndex;

        var placed = CollectionsMarshal.AsSpan(_glyphPlacements);
        return new TextLine([.. placed is [var first, .. var rest] && first == GlyphPlacement.Empty ? rest : placed]);
    }

    /// <summary>Derived constructors call it when their own settings are stored.</summary>
    protected virtual void Initialize() => (LineBreakRule, GlyphProvider) = (new LineBreakRule(), CreateGlyphProvider());

    protected abstract GlyphProvider CreateGlyphProvider();

    protected virtual GlyphPlacement CreateGlyphPlacement(IGlyph glyph, int x, int y, int index) => new(glyph, x, y, index);

    /// <summary>Takes as much of a run as the line has room for.</summary>
    /// <returns>The line ends here.</returns>
    private bool TextRunPointerCheck(TextRun run)
    {
        switch (run)
        {
            case TextModifier modifier: pointer.Scope = CreateTextModifierScope(pointer.Scope, modifier); break;
            case TextEndOfSegment: pointer.Scope = pointer.Scope.Parent ?? pointer.Scope; break;
            case TextCharactersRubyGroup group: PlaceRuby(group); break;
            case { Length: > 0 }: PlaceCharacters(run); break;
        }

        if (line.isFull) return true;
        pointer = new TextRunPointer(pointer.TextRunIndex + 1, Position: -1, pointer.Scope);
        return run is LineBreak;
    }

    private void PlaceCharacters(TextRun run)
    {
        if (lookedUp != (run, pointer.Scope))
        {
            lookedUp = (run, pointer.Scope);
            _textRunGlyphs.Clear();
            run.GetCharacters(GlyphProvider, pointer.Scope, _textRunGlyphs);
        }

        while (!line.isFull && pointer.Position + 1 < run.Length) LineBreakCheck(_textRunGlyphs[pointer.Position + 1]);
    }

    private void LineBreakCheck(IGlyph glyph)
    {
        var overflows = pieces.Count > 0 && line._width + Advance(glyph, gap: 0) > line.room;
        var staysInWord = !LineBreakRule.IsWordWrapBreakword && LineBreakRule.IsInWord(glyph);
        if (overflows && !staysInWord)
        {
            BackOff(glyph);
            return;
        }

        line._isOverflow |= overflows;
        line._hasWrapPoint |= !staysInWord;
        pieces.Add(new Piece(pointer, _glyphPlacements.Count, glyph));
        if (pieces.Count == 1 && glyph.IsWhiteSpaceOrControl) _glyphPlacements.Add(GlyphPlacement.Empty);
        else Place(glyph, gap: 0);
        pointer.Position++;
    }

    /// <summary>The narrower of word and reading is spread over the width of the other.</summary>
    private void PlaceRuby(TextCharactersRubyGroup group)
    {
        var (word, reading) = (_rubyTextRunGlyphs, _rubyTextRunRubyGlyphs);
        word.Clear();
        reading.Clear();
        group.GetCharacters(GlyphProvider, pointer.Scope, word);
        group.GetRubyCharacters(GlyphProvider, pointer.Scope, reading);

        var (wordWidth, readingWidth, height) = (0f, 0f, 0);
        foreach (var glyph in word) height = Math.Max(height, glyph.Height);
        foreach (var glyph in word) wordWidth += glyph.AdvanceWidth * (1 + line._spacing);
        foreach (var glyph in reading) readingWidth += glyph.AdvanceWidth;
        line.isFull = line._width != 0 && line._width + MathF.Max(wordWidth, readingWidth) > line.room;
        if (line.isFull) return;

        pieces.Add(new Piece(pointer, _glyphPlacements.Count, Glyph: null));
        var rubySpace = Gap(wordWidth - readingWidth, reading.Count);
        for (int k = 0, x = line._width; k < reading.Count; x += reading[k++].AdvanceWidth + (int)(2 * rubySpace))
        {
            var below = ((k + 1) * word.Count - 1) / reading.Count;
            _glyphPlacements.Add(CreateGlyphPlacement(reading[k], x + (int)rubySpace, -height, _glyphIndex + Math.Max(0, below)));
        }

        foreach (var glyph in word) Place(glyph, Gap(readingWidth - wordWidth, word.Count));

        static float Gap(float spare, int glyphs) => spare > 0 && glyphs > 0 ? spare / (2 * glyphs) : 0;
    }

    /// <param name="gap">Room on either side of it.</param>
    private void Place(IGlyph glyph, float gap)
    {
        _glyphPlacements.Add(CreateGlyphPlacement(glyph, line._width + (int)gap, 0, _glyphIndex++));
        line._width += Advance(glyph, gap);
    }

    private int Advance(IGlyph glyph, float gap) => glyph.AdvanceWidth + (int)(2 * gap) + (int)(line._spacing * glyph.AdvanceWidth);

    /// <summary>Ends the line before a glyph that has no room, and earlier still while the next line could not begin there.</summary>
    private void BackOff(IGlyph? candidate)
    {
        line.isFull = true;
        // What has no width, such as the second half of a rare kanji, belongs to the glyph before it.
        while (pieces.Count > 1 && (LineBreakRule.CanWrap(candidate) || candidate is { AdvanceWidth: 0 } || SplitsPair(candidate) || SplitsEnding(candidate)))
            candidate = TakeBack();
    }

    private bool SplitsEnding(IGlyph? candidate) =>
        (pieces[^1].Glyph, candidate) is (Glyph before, Glyph after) && LineRules.IsPoliteEnding(before.Character, after.Character);

    /// <summary>Dots and dashes are written in twos, and stay so.</summary>
    private bool SplitsPair(IGlyph? candidate)
    {
        if (candidate is not Glyph { Character: '…' or '―' } dots) return false;
        var before = 0;
        while (before < pieces.Count && pieces[^(before + 1)].Glyph is Glyph mark && mark.Character == dots.Character) before++;
        return before % 2 == 1;
    }

    /// <summary>Takes back what may not end a line: opening brackets, and a word that was let run over.</summary>
    private void BreakTextLineCheck()
    {
        if (line._isOverflow && !line._hasWrapPoint) return;
        while (pieces is [_, .., { Glyph: var last }])
        {
            if (!LineBreakRule.IsLineBreakRuleNotAllowedAtEndOfLine(last) && !(line._isOverflow && LineBreakRule.IsInWord(last))) return;
            TakeBack();
        }
    }

    private IGlyph? TakeBack()
    {
        var piece = pieces[^1];
        pieces.RemoveAt(pieces.Count - 1);
        _glyphPlacements.RemoveRange(piece.FirstPlacement, _glyphPlacements.Count - piece.FirstPlacement);
        pointer = piece.Before;
        return piece.Glyph;
    }

    /// <param name="Position">The last unit of the run that has been taken; −1 before the first.</param>
    /// <param name="Scope">The style in force there.</param>
    private record struct TextRunPointer(int TextRunIndex, int Position, TextModifierScope Scope);

    /// <param name="Glyph">None for a ruby group, which may begin and end any line.</param>
    private readonly record struct Piece(TextRunPointer Before, int FirstPlacement, IGlyph? Glyph);

    /// <summary>The line that is being filled.</summary>
    private struct FONT_WIDTH_DATA
    {
        public int room;
        public int _width;

        /// <summary>Taken once: a change inside a line holds from the next one.</summary>
        public float _spacing;

        /// <summary>Something had no room, as opposed to a line that its author ended.</summary>
        public bool isFull;

        /// <summary>A word was let run past the width.</summary>
        public bool _isOverflow;

        public bool _hasWrapPoint;
    }
}
