namespace ScenarioWriter.Brelk.Components;

/// <summary>A balloon's text. Its last line but one ends early when that lets the last begin with a word, or leaves no letter alone there.</summary>
public sealed class SpeechText : ScenarioWriterText
{
    private const int FewestLetters = 3;

    /// <summary>How many letters a line gives up only to keep a word whole.</summary>
    private const int LettersToSpare = 10;

    protected override TextLine[] FormatText(int width)
    {
        var wide = base.FormatText(width);
        TextLine[]? best = null;
        for (var fewer = 0; fewer <= (best == wide ? LettersToSpare : width / FontSize / 2); fewer++)
        {
            var lines = fewer == 0 ? wide : FormatText(width, early: wide.Length - 2, by: fewer * FontSize);
            if (lines.Length < 2 || lines.Length > wide.Length) break;
            if (lines[^1].Characters.Count(char.IsLetterOrDigit) < FewestLetters) continue;
            if (BeginsWithWord(lines)) return lines;
            best ??= lines;
        }

        return best ?? wide;
    }

    private static bool BeginsWithWord(TextLine[] lines) =>
        (lines[^2].Characters, lines[^1].Characters) is ([.., var before], [var after, ..]) && LineRules.SeemsToBeginWord(before, after);
}
