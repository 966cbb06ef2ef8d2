/// <summary>The help pages of one screen.</summary>
public sealed class MiniTutorialData : Component
{
    /// <summary>A note for authors.</summary>
    public string memo = "";

    /// <summary>One picture for each page.</summary>
    public Texture[] bg = [];

    /// <summary>What is said when a page comes; a page may have none.</summary>
    public AudioClip?[] audio = [];

    /// <summary>The name of a set's archive, under which it is also marked as seen.</summary>
    public static string NameOf(string set) => $"MiniTutorial/mini_tutorial_data_{set}";
}
