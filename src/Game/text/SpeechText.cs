namespace ScenarioWriter.Brelk.Components;

/// <summary>A balloon's text. It is set narrower whenever its last line would hold only a letter or two.</summary>
public sealed class SpeechText : ScenarioWriterText
{
    private const int FewestLetters = 3;

    protected override TextLine[] FormatText(int width)
    {
        var wide = base.FormatText(width);
        if (wide.Length < 2 || HasEnough(wide[^1])) return wide;

        TextLine[]? first = null;
        for (var narrower = width - FontSize; narrower > width / 2; narrower -= FontSize)
        {
            var lines = base.FormatText(narrower);
            if (lines.Length > wide.Length) break;
            if (!HasEnough(lines[^1])) continue;
            if (BeginsWithWord(lines)) return lines;
            first ??= lines;
        }

        return first ?? wide;
    }

    private static bool HasEnough(TextLine line) => line.Characters.Count(char.IsLetterOrDigit) >= FewestLetters;

    private static bool BeginsWithWord(TextLine[] lines) =>
        (lines[^2].Characters, lines[^1].Characters) is ([.., var before], [var after, ..]) && LineRules.SeemsToBeginWord(before, after);
}
