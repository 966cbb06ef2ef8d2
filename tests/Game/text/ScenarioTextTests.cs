/*
 * Checks line breaking, glyph placement and the letter-by-letter reveal of story text. The
 * formatter tests go through Format, which parses markup and asks for lines until none is left.
 * The component tests put a text on an object of 100 by 100 and look at its quads, stepping the
 * host where time matters. Letter widths are known, so the expected places can be worked out by
 * hand.
 */
using CsCheck;
using ScenarioWriter;
using ScenarioWriter.Brelk;
using ScenarioWriter.Brelk.Components;
using ScenarioWriter.Brelk.Markup;
using ZevLib.SpriteStudioEngine;

namespace Game.Tests;

/// <summary>Runs without font files, so that a kana is exactly as wide as its size and a Latin letter half as wide.</summary>
public sealed class ScenarioTextTests
{
    /// <summary>
    /// New for each test. The formatter takes its font from it, and a reveal moves on with its
    /// steps.
    /// </summary>
    private Host host = null!;

    [SetUp]
    public void StartHost() => host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = Path.GetTempPath() });

    [TearDown]
    public void StopHost() => host.Dispose();

    /// <summary>
    /// At size 20 a width of 100 holds five kana. A closing mark, small kana or second half of an
    /// ellipsis may not begin a line, and an opening bracket may not end one, so the letter before
    /// or the bracket itself moves down. A word with its reading stays in one piece: in "あいう漢字」" it
    /// would fit, but follows the bracket. With breaksWords off, a Latin word moves as a whole, and
    /// one of 120 stands out over the edge.
    /// </summary>
    [TestCase("あいうえおか", "あいうえお|か")]
    [TestCase("あいうえお。", "あいうえ|お。")]
    [TestCase("あいうえ𠮷。", "あいうえ|𠮷。")]
    [TestCase("あいうえ「お", "あいうえ|「お")]
    [TestCase("あいう「え」", "あいう|「え」")]
    [TestCase("ぁぁぁぁぁぁ", "ぁ|ぁぁぁぁぁ")]
    [TestCase("あいうえ……お", "あいうえ|……お")]
    [TestCase("………………", "…………|……")]
    [TestCase("あいうえ<color=red>お</color>。", "あいうえ|お。")]
    [TestCase(" あ<br />  い", "あ| い")]
    [TestCase("あ<br /><br />い<br />", "あ||い")]
    [TestCase("あ「<br />い", "あ「|い")]       // the author's own break stands
    [TestCase("あ\tい\rうえおか", "あ\tい\rうえお|か")]
    [TestCase("あいうえ<ruby=よ>漢字</ruby>", "あいうえ|よ漢字")]
    [TestCase("あいう<ruby=よ>漢字</ruby>」", "あいう|よ漢字」")]
    [TestCase("<ruby=よ>一二三四五六</ruby>。", "よ一二三四五六|。")]
    [TestCase("あいうabcdef", "あいうabcd|ef")]
    [TestCase("あいうabcdefえ", "あいう|abcdefえ", false)]
    [TestCase("abcdefghijklあ", "abcdefghijkl|あ", false)]
    [TestCase("", "")]
    public void Lines_break_where_a_reader_expects(string markup, string lines, bool breaksWords = true) =>
        Assert.That(string.Join('|', Format(markup, 100, breaksWords).Select(Characters)), Is.EqualTo(lines));

    /// <summary>
    /// Each entry is the letter, its x, "^" if it is a reading, and its turn in the reveal. A
    /// letter moved down has used up a turn on the first line, so お comes as 5 after え as 3. かんじ
    /// takes 30 of 40: the rest of 10 gives gaps of 3 and a margin of 1, thus 1, 14, 27. こころ is
    /// wider than 心, which is centred at 5 and pushes だ to 30.
    /// </summary>
    [TestCase("あいうえお。", "あ0#0 い20#1 う40#2 え60#3 お0#5 。20#6")]
    [TestCase("あいうえ「お", "あ0#0 い20#1 う40#2 え60#3 「0#5 お20#6")]
    [TestCase("<ruby=かんじ>漢字</ruby>だ", "か1^#0 ん14^#1 じ27^#1 漢0#0 字20#1 だ40#2")]
    [TestCase("<ruby=こころ>心</ruby>だ", "こ0^#0 こ10^#0 ろ20^#0 心5#0 だ30#1")]
    public void Glyphs_get_their_place_and_their_turn(string markup, string expected)
    {
        var placed = Format(markup, 100).SelectMany(line => line.PlacedGlyphs)
            .Select(glyph => $"{((Glyph)glyph.Glyph).Character}{glyph.X}{(glyph.Y == -20 ? "^" : "")}#{glyph.Index}");
        Assert.That(string.Join(' ', placed), Is.EqualTo(expected));
    }

    /// <summary>
    /// 字 would just fit, but 」 must not begin a line, so both go down. On the second line the
    /// reading keeps its blue and the word its red, and neither colour leaks into what follows.
    /// </summary>
    [Test]
    public void Styles_hold_for_their_own_stretch_when_it_moves_to_the_next_line()
    {
        var moved = Format("あいうえ<color=red><ruby value=よ color=blue>字</ruby></color>」<ruby=み>見</ruby>", 100)[1].PlacedGlyphs;
        Color[] colors = [new(0, 0, 1), new(1, 0, 0), Color.Black, Color.Black, Color.Black];
        Assert.That(moved.Select(placed => ((ScenarioGlyph)placed.Glyph).Color), Is.EqualTo(colors));
    }

    /// <summary>
    /// Each piece makes three runs: style, letter, end. 33 pieces are 99 runs, and the hundredth is
    /// the style of the 34th, which must still hold on the next line. The width of 9999 keeps it
    /// from breaking earlier.
    /// </summary>
    [Test]
    public void A_line_ends_after_a_hundred_runs_and_the_next_goes_on_in_the_same_style()
    {
        var lines = Format(string.Concat(Enumerable.Repeat("<size=10>あ</size>", 40)), 9999);
        Assert.That(lines.Select(line => line.PlacedGlyphs.Count(placed => placed.Glyph.Height == 10)), Is.EqualTo([33, 7]));
    }

    [Test]
    public void Any_markup_is_set_to_its_end_and_keeps_every_visible_character()
    {
        // The pieces include unclosed and stray tags, a scale far out of range and the first half
        // of 𠮷 alone.
        var pieces = Gen.OneOf(
            "<ruby=よみ>", "<ruby scale=1e30 value=あ>", "<ruby>", "</ruby>", "<color=red>", "</color>", "<size=40>", "</size>",
            "<br />", "<br>", "<", ">", "/", "=", "'", "&", ";", "&#", "&lt;", "\n", "\t", " ",
            "「", "」", "。", "っ", "あ", "漢字", "word", "9", "𠮷", "\uD842");
        // Widths below zero and of zero are drawn as well, where no letter fits and the formatter
        // must still move on. The samples share one host, hence the single thread.
        Gen.Select(pieces.Array[0, 60], Gen.Int[-10, 200], Gen.Bool).Sample((parts, width, breaksWords) =>
        {
            var markup = string.Concat(parts);
            // The reading goes first, as it does among the placed glyphs.
            var written = Parse(markup).TextRuns.OfType<TextCharacters>()
                .Select(run => (run as TextCharactersRubyGroup)?.RawRubyCharacters + run.RawCharacters);
            return Visible(Format(markup, width, breaksWords).Select(Characters)) == Visible(written);
        }, iter: 3000, threads: 1);

        // Blanks, tabs and breaks are left out on both sides, because a line may drop them.
        static string Visible(IEnumerable<string> texts) => string.Concat(string.Concat(texts).Where(character => character > ' '));
    }

    /// <summary>
    /// The alphabet is chosen so that tags like &lt;size=4&gt; and entities like &amp;lt; can come
    /// up by chance. Escaped, they must be set letter by letter as typed.
    /// </summary>
    [Test]
    public void Whatever_a_player_types_stays_plain_characters() =>
        Gen.String[Gen.Char["<>&;#/=ltampsize4あ"], 0, 20].Sample(
            name => string.Concat(Format(TextMarkup.Escape(name), 9999).Select(Characters)) == name, threads: 1);

    /// <summary>
    /// The default letters are 24 high, with 26 from one baseline to the next. A reading adds its
    /// 12 above the first line unless the line height is fixed, when it stands at 0, right at the
    /// top. A fourth line would come to 102 in a box of 100.
    /// </summary>
    [TestCase("あ\nい", false, new[] { 24f, 50 })]
    [TestCase("<ruby=あ>亜</ruby>\nい", false, new[] { 12f, 36, 62 })]
    [TestCase("<ruby=あ>亜</ruby>\nい", true, new[] { 0f, 24, 50 })]
    [TestCase("<size=40>あ</size>\nい", true, new[] { 40f, 74 })]
    [TestCase("あ\nい\nう\nえ", true, new[] { 24f, 50, 76 })]      // the fourth line would stand below the box
    public void Baselines_lie_this_far_below_the_top(string markup, bool isFixed, float[] depths)
    {
        var text = NewText(markup);
        (text.IsLineHeightFixed, text.VerticalOverflow) = (isFixed, VerticalOverflow.Truncate);
        // A box stands on the baseline, with a clear rim of one pixel.
        Assert.That(text.Quads.ToArray().Select(quad => 50 - 1 - quad.LowerLeft.Position.Y), Is.EqualTo(depths));
    }

    /// <summary>
    /// Three letters of 24 make 72. The box holds four, so the second paragraph takes two lines,
    /// and three lines of 26 make 78. The break counts as no letter. With three letters visible the
    /// height is already that of two lines.
    /// </summary>
    [Test]
    public void The_preferred_size_is_the_first_lines_width_and_the_height_of_the_lines_so_far()
    {
        var text = NewText("あいう\nあいうえおか");
        Assert.That((text.PreferredWidth, text.PreferredHeight, text.GetTextLength()), Is.EqualTo((72f, 78f, 9)));
        (text.IsHeightDepenedingOnVisibleLength, text.VisibleLength) = (true, 3);
        Assert.That(text.PreferredHeight, Is.EqualTo(52));
    }

    [Test]
    public void Letters_appear_at_reading_speed_where_they_will_stay()
    {
        var text = NewText("あいうえ。");      // え moves to the second line, so the last index is past the length
        // The finished layout, against which each frame of the reveal is compared.
        var whole = text.Quads.ToArray();
        // Replaced at once by the next call, and nothing of it may show up or speed up the second
        // reveal.
        text.ShowText("ながいながいことば", 0.01f);
        text.ShowText("あいうえ。", 0.05f);
        List<int> shown = [];
        for (; !text.IsEndText(); host.Step())
        {
            shown.Add(text.Quads.Length);
            Assert.That(text.Quads.ToArray(), Is.EqualTo(whole[..shown[^1]]));
        }

        // 0.05 s are one and a half frames, so the count rises after one frame and two in turn.
        // The last two letters have turns 4 and 5, past the gap at 3, and appear when the reveal
        // ends.
        Assert.That(shown, Is.EqualTo([0, 0, 1, 2, 2, 3, 3, 3]));
        Assert.That(text.Quads.ToArray(), Is.EqualTo(whole));
    }

    /// <summary>
    /// Ten letters of size 10 fill a line. With さ。 alone on the last line, けこ is brought down to
    /// join it. If a kanji stands further back, the break goes to it instead, as before 木, even
    /// when the first line is left with four letters.
    /// </summary>
    [TestCase("あいうえおかきくけこさしす", "あいうえおかきくけこ|さしす")]
    [TestCase("あいうえおかきくけこさ。", "あいうえおかきく|けこさ。")]
    [TestCase("あいうえおか木くけこ、さ", "あいうえおか|木くけこ、さ")]      // back to where a word begins
    [TestCase("あいうえおかき木くけこさし", "あいうえおかき|木くけこさし")]
    [TestCase("あいうえ木おかきくけこさし", "あいうえ|木おかきくけこさし")]
    [TestCase("あいうえおか……きくけこ", "あいうえおか……|きくけこ")]
    [TestCase("あいうえおかきくけこ<ruby=よみ>木</ruby>", "あいうえおかきく|けこ木")]
    [TestCase("あいうえおかきくけこ<br />さ", "あいうえおかきくけこ|さ")]     // the author's own break stands
    public void A_balloons_last_line_begins_with_a_word_and_holds_no_letter_alone(string markup, string lines)
    {
        var text = new GameObject("Line") { Size = new Vector2(100) }.AddComponent(new SpeechText { FontSize = 10, Text = markup });
        Assert.That(string.Join('|', text.Lines.Select(line => line.Characters)), Is.EqualTo(lines));
    }

    /// <summary>
    /// Two letters, their three readings and です make seven quads. Ending the reveal counts at once,
    /// but the quads are looked at after the next step.
    /// </summary>
    [Test]
    public void A_reveal_can_be_finished_at_once()
    {
        var text = NewText("");
        text.ShowText("<ruby=かんじ>漢字</ruby>です", 0.05f);
        host.Step();
        host.Step();
        Assert.That(text.Quads.Length, Is.EqualTo(2));      // 漢 and its か
        text.AllVisivleText();
        Assert.That(text.IsEndText());
        host.Step();
        Assert.That(text.Quads.Length, Is.EqualTo(7));
    }

    /// <summary>
    /// The player sits on the text's own object and has no effect until it is started. A hidden
    /// text gives no quads at all.
    /// </summary>
    [Test]
    public void A_fade_of_its_part_hides_the_text()
    {
        var text = NewText("あ");
        var player = text.GameObject.AddComponent<SpriteStudioEnginePlayer>();
        host.Step();
        Assert.That(text.Quads.Length, Is.EqualTo(1));
        player.StartAnimation();
        host.Step();
        Assert.That(text.Quads.Length, Is.Zero);
    }

    /// <summary>
    /// At the default size of 24 the box has room for four letters in a line.
    /// </summary>
    private static ScenarioWriterText NewText(string markup) =>
        new GameObject("Line") { Size = new Vector2(100) }.AddComponent(new ScenarioWriterText { Text = markup });

    private static TextSource Parse(string markup) => new ScenarioMarkupParser { TreatNewLineAsLineBreak = true }.Parse(markup);

    private static string Characters(TextLine line) => string.Concat(line.PlacedGlyphs.Select(placed => ((Glyph)placed.Glyph).Character));

    private List<TextLine> Format(string markup, int width, bool breaksWords = true)
    {
        var (source, formatter) = (Parse(markup), new ScenarioTextFormatter(host.Font, 20, Color.Black));
        formatter.LineBreakRule.IsWordWrapBreakword = breaksWords;
        // One state goes through all calls: it carries the open styles from each line to the next.
        var state = new TextLineBreakState { TextModifierScope = formatter.CreateTextModifierScope(null, null) };
        List<TextLine> lines = [];
        while (formatter.FormatLine(source, width, state) is { } line)
        {
            lines.Add(line);
            // A formatter that gets stuck would loop forever. No text needs more lines than it has
            // characters, plus one for an empty text.
            Assert.That(lines, Has.Count.LessThanOrEqualTo(markup.Length + 1), "The text never ends.");
        }

        return lines;
    }
}
