namespace ScenarioWriter.Brelk.Components;

/// <summary>A balloon's text. It is set a little narrower when that lets its last line begin with a word, or leaves no letter alone there.</summary>
public sealed class SpeechText : ScenarioWriterText
{
    private const int FewestLetters = 3;

    /// <summary>By how many letters its lines get shorter only to keep a word whole.</summary>
    private const int LettersToSpare = 4;

    protected override TextLine[] FormatText(int width)
    {
        var wide = base.FormatText(width);
        TextLine[]? best = null;
        for (var fewer = 0; fewer <= (best == wide ? LettersToSpare : width / FontSize / 2); fewer++)
        {
            var lines = fewer == 0 ? wide : base.FormatText(width - fewer * FontSize);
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
