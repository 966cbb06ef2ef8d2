using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using ScenarioWriter.Brelk.Markup;
using ScenarioWriter.Markup;

namespace ScenarioWriter.Brelk.Components;

public enum HorizontalOverflow { Wrap, Overflow }

public enum VerticalOverflow { Truncate, Overflow }

/// <summary>A spoken line with ruby, colours and sizes. It is laid out whole and then uncovered, so its lines never jump.</summary>
public partial class ScenarioWriterText : Graphic, ILayoutElement
{
    private const int EndlessWidth = 99999;

    [Stored] private string _text = "";
    [Stored] private int _fontSize = ScenarioGlyphProvider.DefaultFontSize;
    [Stored] private bool _isLineHeightFixed;
    [Stored] private float _lineHeight = 1;
    [Stored] private int _visibleLength = -1;
    [Stored] private bool _isHeightDependingOnVisibleLength;
    [Stored] private HorizontalOverflow _horizontalOverflow;
    [Stored] private VerticalOverflow _verticalOverflow = VerticalOverflow.Overflow;
    [Stored] private bool _treatNewLineAsLineBreak = true;

    private ScenarioWriterMarkupParser? _markupParser;
    private TextSource? _textSource;
    private string? _prevText;
    private int largestSizeTag;
    private TextFormatter? _cachedTextFormatter;
    private TextLine[] _formattedTextLines = [];

    /// <summary>What the lines were made from. They are made anew when they are needed and any of it differs.</summary>
    private (TextSource Source, int Width, int FontSize, Color32 Color)? formattedFor;

    public Font Font => Host.Current.Font;

    /// <summary>With tags. None counts as empty.</summary>
    [AllowNull]
    public string Text { get => _text; set => Change(ref _text, value ?? ""); }

    public int FontSize { get => _fontSize; set => Change(ref _fontSize, value); }

    /// <summary>Otherwise a line with readings is taller by their size.</summary>
    public bool IsLineHeightFixed { get => _isLineHeightFixed; set => Change(ref _isLineHeightFixed, value); }

    /// <summary>A factor. What it adds lies half above and half below each line.</summary>
    public float LineHeight { get => _lineHeight; set => Change(ref _lineHeight, value); }

    /// <summary>Glyphs with a lower index are drawn. At −1, and from the length of the text on, all are.</summary>
    public int VisibleLength { get => _visibleLength; set => Change(ref _visibleLength, value); }

    public bool IsHeightDepenedingOnVisibleLength
    {
        get => _isHeightDependingOnVisibleLength;
        set => _isHeightDependingOnVisibleLength = value;
    }

    public HorizontalOverflow HorizontalOverflow { get => _horizontalOverflow; set => Change(ref _horizontalOverflow, value); }

    public VerticalOverflow VerticalOverflow { get => _verticalOverflow; set => Change(ref _verticalOverflow, value); }

    public bool TreatNewLineAsLineBreak { get => _treatNewLineAsLineBreak; set => Change(ref _treatNewLineAsLineBreak, value); }

    public int MaxIndex => Lines.Select(LastIndex).DefaultIfEmpty().Max();

    /// <summary>Of the first line alone.</summary>
    public float PreferredWidth =>
        FormatText(EndlessWidth) is [{ PlacedGlyphs: [_, ..] first }, ..] ? first.Max(placed => placed.X + placed.Glyph.AdvanceWidth) : 0;

    public float PreferredHeight
    {
        get
        {
            if (GameObject.Size.X < 0) return 0;
            var height = 0f;
            foreach (var line in HorizontalOverflow == HorizontalOverflow.Wrap ? Lines : FormatText((int)GameObject.Size.X))
            {
                height += HeightOf(line, FontSize) * LineHeight;
                if (IsHeightDepenedingOnVisibleLength && !IsVisible(LastIndex(line))) break;
            }

            return height;
        }
    }

    /// <summary>As they are set, uncovered or not.</summary>
    public TextLine[] Lines
    {
        get
        {
            var width = HorizontalOverflow == HorizontalOverflow.Wrap ? (int)GameObject.Size.X : EndlessWidth;
            var wanted = (RefreshTextSourceIfNeeded(), width, FontSize, OpaqueColor);
            if (formattedFor != wanted) (_formattedTextLines, formattedFor) = (FormatText(width), wanted);
            return _formattedTextLines;
        }
    }

    /// <summary>The size that the lines make room for.</summary>
    private int OriginalFontSize => Math.Max(FontSize, largestSizeTag);

    /// <summary>The glyphs on all lines, those of readings too.</summary>
    public int GetTextLength() => Lines.Sum(line => line.PlacedGlyphs.Length);

    public void MarkAsReformatRequired()
    {
        formattedFor = null;
        MarkStale();
    }

    protected override void OnEnabled()
    {
        Font.TextureRebuilt += MarkAsReformatRequired;
        MarkAsReformatRequired();
    }

    protected override void OnDisabled() => Font.TextureRebuilt -= MarkAsReformatRequired;

    protected virtual ScenarioWriterMarkupParser CreateMarkupParser() => new ScenarioMarkupParser();

    protected virtual TextFormatter CreateTextFormatter() => new ScenarioTextFormatter(Font, FontSize, OpaqueColor);

    protected virtual TextLine[] FormatText(int width) => FormatText(width, early: -1, by: 0);

    /// <param name="early">The index of a line that ends earlier than the others; −1 for none.</param>
    /// <param name="by">By how much.</param>
    protected TextLine[] FormatText(int width, int early, int by)
    {
        if (_cachedTextFormatter is not ScenarioTextFormatter known || (known.FontSize, known.Color) != (FontSize, (Color)OpaqueColor))
            _cachedTextFormatter = CreateTextFormatter();

        var source = RefreshTextSourceIfNeeded();
        var state = new TextLineBreakState { TextModifierScope = _cachedTextFormatter.CreateTextModifierScope(null, null) };
        List<TextLine> lines = [];
        while (_cachedTextFormatter.FormatLine(source, lines.Count == early ? width - by : width, state) is { } line) lines.Add(line);
        return [.. lines];
    }

    protected override void Build(Rect area, List<Quad> quads)
    {
        var lines = Lines;
        quads.EnsureCapacity(Text.Length);      // so that the list does not grow while letters appear
        var (size, leading) = (OriginalFontSize, (LineHeight - 1) / 2);
        var top = area.Max.Y + PlainHeight(size) - size;
        foreach (var line in lines)
        {
            var height = HeightOf(line, size);
            var baseline = top - PlainHeight(size) * leading - height;
            if (VerticalOverflow == VerticalOverflow.Truncate && baseline < area.Y) break;
            foreach (var placed in line.PlacedGlyphs)
            {
                if (IsVisible(placed.Index) && placed.Glyph is ScenarioGlyph { CharacterInfo.Texture: not null } glyph)
                    quads.Add(QuadOf(glyph, Font.Snap(new Vector2(area.X + placed.X, baseline - placed.Y))));
            }

            top = baseline - height * leading;
        }
    }

    /// <summary>Only a tag written in this way makes room for its size.</summary>
    [GeneratedRegex("<　*size　*=　*([0-9]+)　*>")]
    private static partial Regex SizeTag();

    private static float PlainHeight(int size) => (size + Font.LineHeight) / 2f;

    private static int LastIndex(TextLine line) => line.PlacedGlyphs is [.., var last] ? last.Index : 0;

    private static Quad QuadOf(ScenarioGlyph glyph, Vector2 pen)
    {
        Span<UiVertex> corners = stackalloc UiVertex[4];
        glyph.FillBaseVertices(corners);
        foreach (ref var corner in corners) corner.Position += pen;
        return new Quad(corners[0], corners[3], corners[2], corners[1], glyph.CharacterInfo.Texture);
    }

    // Indices skip a number for each glyph that moved to the next line, so the last ones can lie past the length of the text.
    private bool IsVisible(int index) => index < VisibleLength || VisibleLength == -1 || VisibleLength >= Text.Length;

    private float HeightOf(TextLine line, int size)
    {
        var reading = 0;
        foreach (var placed in line.PlacedGlyphs)
        {
            if (placed.Y < 0 && !IsLineHeightFixed) reading = Math.Max(reading, placed.Glyph.Height);
        }

        return PlainHeight(size) + reading;
    }

    private TextSource RefreshTextSourceIfNeeded()
    {
        _markupParser ??= CreateMarkupParser();
        if (_textSource is not null && _prevText == Text && _markupParser.TreatNewLineAsLineBreak == TreatNewLineAsLineBreak)
            return _textSource;

        (_prevText, _markupParser.TreatNewLineAsLineBreak) = (Text, TreatNewLineAsLineBreak);
        largestSizeTag = SizeTag().Matches(Text).Max(static tag => ScenarioMarkupParser.ToSize(tag.Groups[1].Value)) ?? 0;
        return _textSource = _markupParser.Parse(Text);
    }
}
