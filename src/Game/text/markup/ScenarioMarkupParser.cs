using System.Globalization;
using ScenarioWriter.Markup;

namespace ScenarioWriter.Brelk.Markup;

/// <summary>The game's tags: <c>ruby</c> with its own colour and scale, <c>color</c>, <c>size</c> and <c>br</c>.</summary>
/// <remarks>A value that cannot be read is ignored. What a player has typed goes through <see cref="TextMarkup.Escape"/> first.</remarks>
public sealed class ScenarioMarkupParser : ScenarioWriterMarkupParser
{
    public static bool TryConvertToColor(string value, out Color color) => TextMarkup.TryParseColor(value, out color);

    /// <summary>Any whole number is a size, brought between 1 and the largest.</summary>
    internal static int? ToSize(string value) => BigInteger.TryParse(value, NumberStyles.Integer, null, out var size)
        ? (int)BigInteger.Clamp(size, 1, ScenarioTextModifier.MaxFontSize)
        : null;

    protected override IEnumerable<TextRun> VisitMarkupElement(Element element, string tagNameUpper)
    {
        var content = base.VisitMarkupElement(element, tagNameUpper);
        ScenarioTextModifier? modifier = tagNameUpper switch
        {
            "RUBY" => new() { RubyColor = ToColor(element.GetAttribute("color")), RubyFontScale = ToScale(element.GetAttribute("scale")) },
            "COLOR" when ToColor(element.GetAttribute("value")) is { } color => new() { Color = color },
            "SIZE" when ToSize(element.GetAttribute("value")) is { } size => new() { FontSize = size },
            _ => null,
        };
        return modifier is null ? content : [modifier, .. content, TextEndOfSegment.Default];
    }

    private static Color? ToColor(string value) => TryConvertToColor(value, out var color) ? color : null;

    private static float? ToScale(string value) =>
        float.TryParse(value, CultureInfo.InvariantCulture, out var scale) && float.IsFinite(scale) ? scale : null;
}
