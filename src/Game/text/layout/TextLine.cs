namespace ScenarioWriter;

/// <summary>A finished line. A reading stands before the glyphs that it belongs to.</summary>
public sealed record TextLine(GlyphPlacement[] PlacedGlyphs)
{
    /// <summary>Without the readings above them.</summary>
    public string Characters =>
        string.Concat(PlacedGlyphs.Where(static placed => placed.Y == 0).Select(static placed => ((Glyph)placed.Glyph).Character));

    public override string ToString() => "TextLine: " + string.Concat(PlacedGlyphs.Select(placed => (placed.Glyph as Glyph)?.Character));
}

/// <summary>Where the next line of a text begins.</summary>
public sealed class TextLineBreakState
{
    public int TextRunIndex { get; set; }

    /// <summary>The last unit of that run that is on an earlier line.</summary>
    public int Position { get; set; } = -1;

    /// <summary>The index for the next glyph. Glyphs that are taken back from a line get new ones, so numbers can be skipped.</summary>
    public int GlyphLastIndex { get; set; }

    public required TextModifierScope TextModifierScope { get; set; }
}
