namespace CutSceneMaker;

/// <summary>Remembers for good every line that was shown, under its own text.</summary>
public sealed class ScenarioReadMark
{
    /// <summary>The many lines of a jump reach the disk together.</summary>
    public void Save(string text)
    {
        Preferences.Current.SetString(text, text);
        Preferences.Current.FlushAfterFrame();
    }

    /// <returns>Empty for a line that is new.</returns>
    public string Load(string text) => Preferences.Current.GetString(text);
}
