/*
 * Measures the text engine without a screen: the time to break a long text with readings into
 * lines, and the bytes a frame allocates while a text appears. Layout parses the text and makes
 * the formatter outside the measured part, so that its ratio compares only line building with a
 * bare lookup and placing of glyphs. Reveal steps a host with a text in it and has the quads built
 * each time.
 */
using Engine;
using ScenarioWriter;
using ScenarioWriter.Brelk;
using ScenarioWriter.Brelk.Components;
using ScenarioWriter.Brelk.Markup;

namespace Benchmarks;

internal static class TextFigures
{
    private const int Width = 840;

    /// <summary>Ten times 40 characters, with three readings each.</summary>
    private static readonly string Story = string.Concat(Enumerable.Repeat(
        "「ねえ、<ruby=ほうかご>放課後</ruby>ちょっと<ruby=おくじょう>屋上</ruby>へ行かない？」と、<ruby=かのじょ>彼女</ruby>は窓の外を見ながらそっと笑った。", 10));

    /// <summary>Breaking and placing a parsed text, over looking up the same glyphs and putting them in one row.</summary>
    [Measures("text.layout")]
    public static IEnumerable<Figure> Layout()
    {
        using var host = NewHost();
        var source = new ScenarioMarkupParser().Parse(Story);
        var formatter = new ScenarioTextFormatter(host.Font, 28, Color.Black);
        var plain = formatter.CreateTextModifierScope(null, null);
        // The readings need a scope of their own, which the plain one supplies through this
        // interface.
        var small = ((IRubyTextModifierScope)plain).RubyScope;
        List<IGlyph> glyphs = [];
        return [new Figure("text.layout", Measure.Ratio(WithRules, InOneRow), "x")];

        void WithRules()
        {
            // The state remembers how far the text has been broken, so each run needs a new one.
            // With an old one FormatLine would not begin at the start of the text.
            var state = new TextLineBreakState { TextModifierScope = formatter.CreateTextModifierScope(null, null) };
            while (formatter.FormatLine(source, Width, state) is { } line) GC.KeepAlive(line);
        }

        // The yardstick: the same characters and readings, but no line breaks, and the readings
        // stand in the row with the rest.
        void InOneRow()
        {
            glyphs.Clear();
            foreach (var run in source.TextRuns)
            {
                run.GetCharacters(formatter.GlyphProvider, plain, glyphs);
                if (run is TextCharactersRubyGroup group)
                    formatter.GlyphProvider.GetGlyphsFromString(small, group.RawRubyCharacters, glyphs);
            }

            var row = new GlyphPlacement[glyphs.Count];
            // The step adds the width of the glyph just placed and only then moves on: widths of
            // 28, 28 and 14 give x = 0, 28 and 56.
            for (int i = 0, x = 0; i < row.Length; x += glyphs[i++].AdvanceWidth) row[i] = new GlyphPlacement(glyphs[i], x, 0, i);
            // Keeps the result in use, so that the work on it cannot be optimised away.
            GC.KeepAlive(row);
        }
    }

    /// <summary>Allocated by a frame, with the rebuild of the quads, while letters appear.</summary>
    [Measures("text.reveal.bytes")]
    public static IEnumerable<Figure> Reveal()
    {
        using var host = NewHost();
        var text = new GameObject("Line") { Size = new Vector2(Width, 600) }.AddComponent<ScenarioWriterText>();
        text.ShowText(Story, showTime: 0.05f);
        return [new Figure("text.reveal.bytes", Measure.Bytes(Frame), "bytes")];

        void Frame()
        {
            host.Step();
            // Read only for its effect, as the rebuild of the quads is to count in the frame.
            _ = text.Quads;
        }
    }

    private static Host NewHost() => new(new HostOptions { BuiltInFolder = Desktop.Folders.BuiltIn, DataFolder = Path.GetTempPath() });
}
