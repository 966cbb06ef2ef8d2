/*
 * Checks how markup is parsed into a flat list of text runs, and how styles pass from an outer
 * scope to an inner one and to a reading. Describe turns each run into a short sign, and the
 * joined signs are compared with the expected string, where "{…" opens a style, "}" closes it and
 * "↵" is a line break.
 */
using ScenarioWriter;
using ScenarioWriter.Brelk;
using ScenarioWriter.Brelk.Markup;

namespace Game.Tests;

public sealed class MarkupTests
{
    /// <summary>
    /// Sizes are held within 1 and 200, while a value that cannot be read, such as "big" or
    /// "purple", drops the tag together with its closing one. A closing tag must match in case:
    /// &lt;/SIZE&gt; leaves &lt;size=40&gt; open until the end of the text. Two line feeds in a row
    /// leave an empty run between their breaks.
    /// </summary>
    [TestCase("<ruby value='かんじ'>漢字</ruby>です", "{|漢字(かんじ)|}|です")]
    [TestCase("<ruby=かんじ>漢<b>字</b></ruby>", "{|漢字(かんじ)|}")]
    [TestCase("<ruby value=\"か\nん\" COLOR=blue scale=0.4>漢\n字</ruby>", "{ruby#0000FFFF×0.4|漢字(かん)|}")]
    [TestCase("<color=red>赤</color>", "{#FF0000FF|赤|}")]
    [TestCase("<COLOR value='#f00'>赤</COLOR>", "{#FF0000FF|赤|}")]
    [TestCase("<color=#ff000080>x</color>", "{#FF000080|x|}")]
    [TestCase("<color=purple>x</color><color=#12345g>y</color>", "x|y")]
    [TestCase("<size=40>大</size><size=big>小</size>", "{40|大|}|小")]
    [TestCase("<size=99999999999>大</size><size=-3>小</size>", "{200|大|}|{1|小|}")]
    [TestCase("<size=40>大</SIZE>も", "{40|大|も|}")]
    [TestCase("a<br />b<br></br>c", "a|↵|b|↵|c")]
    [TestCase("a<br>b", "a|↵")]      // an open tag keeps the rest
    [TestCase("x</b>y<b>太字</b><unfinished", "x|y|太字")]
    [TestCase("&lt;&#65;&#x3042;&nope;&", "<Aあ&")]
    [TestCase("a&<x y=;>b&;c;", "a&|b&c;")]
    [TestCase("a\n\nb", "a|↵||↵|b")]
    [TestCase("a\r\nb", "ab", false)]
    [TestCase(null, "")]
    public void Markup_becomes_runs(string? markup, string runs, bool feedsBreak = true)
    {
        var source = new ScenarioMarkupParser { TreatNewLineAsLineBreak = feedsBreak }.Parse(markup);
        Assert.That(string.Join('|', source.TextRuns.Select(Describe)), Is.EqualTo(runs));
    }

    /// <summary>
    /// Half of 25 is cut to 12, and the reading takes the word's black. The inner scope sets no
    /// scale, so the root's 0.5 makes 20 of its 40.
    /// </summary>
    [Test]
    public void A_reading_inherits_from_its_word_what_no_tag_sets_for_it()
    {
        var root = new ScenarioTextModifierScope(null, new() { FontSize = 25, RubyFontScale = 0.5f, Color = Color.Black });
        var inner = new ScenarioTextModifierScope(root, new() { RubyColor = Color.White, FontSize = 40 });
        Assert.That(StyleOf(root.RubyScope), Is.EqualTo((12, Color.Black)));
        Assert.That(StyleOf(inner.RubyScope), Is.EqualTo((20, Color.White)));
        Assert.That(StyleOf(inner), Is.EqualTo((40, Color.Black)));

        static (int, Color) StyleOf(TextModifierScope scope) =>
            scope is ScenarioTextModifierScope { FontSize: { } size, Color: { } color } ? (size, color) : default;
    }

    /// <summary>
    /// The group has to be asked for before TextCharacters, since it is one too. A style without a
    /// reading's colour falls to the second style arm, where an unset size or colour prints as
    /// nothing.
    /// </summary>
    private static string Describe(TextRun run) => run switch
    {
        TextCharactersRubyGroup group => $"{group.RawCharacters}({group.RawRubyCharacters})",
        TextCharacters characters => characters.RawCharacters,
        ScenarioTextModifier { RubyColor: { } color } style => $"{{ruby{Hex(color)}×{style.RubyFontScale}",
        ScenarioTextModifier style => $"{{{style.FontSize}{(style.Color is { } color ? Hex(color) : "")}",
        TextEndOfSegment => "}",
        _ => "↵",
    };

    private static string Hex(Color32 color) => $"#{color.R:X2}{color.G:X2}{color.B:X2}{color.A:X2}";
}
