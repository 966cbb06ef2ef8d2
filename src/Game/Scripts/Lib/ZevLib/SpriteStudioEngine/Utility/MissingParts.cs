namespace ZevLib.SpriteStudioEngine.Utility;

/// <summary>What code wants of a part, by the word that makes such a part in a template.</summary>
public enum PartKind { Group, Panel, Image, Raw, Cells, Text, Digits, Button, Slider, List, Pages, Dots, Tabs, Input, Dropdown }

/// <summary>A part that code asked for and its template does not have.</summary>
/// <param name="Within">The row, widget or button in which it was looked for; empty for the whole template.</param>
/// <param name="TagType">Empty for buttons and cells, which go by their name alone.</param>
public readonly record struct MissingPart(string Template, string Within, PartKind Kind, string TagType, string Name)
{
    /// <summary>As a template writes it: <c>Text/Title</c> or <c>BT_HELP</c>.</summary>
    public string Tag => TagType == "" ? Name : $"{TagType}/{Name}";

    public override string ToString() =>
        $"{Template}: no {Kind.ToString().ToLowerInvariant()} {Tag}{(Within == "" ? "" : $" in {Within}")}";
}

/// <summary>Every missing part of this run. A player's game logs each once and goes on; a test fails on them.</summary>
public sealed class MissingParts : Immortal<MissingParts>
{
    private readonly List<MissingPart> noted = [];

    /// <summary>In the order in which they were first asked for.</summary>
    public static IReadOnlyList<MissingPart> All => Existing?.noted ?? [];

    /// <summary>Those noted so far, which are then forgotten.</summary>
    public static List<MissingPart> Take()
    {
        List<MissingPart> taken = [.. All];
        Existing?.noted.Clear();
        return taken;
    }

    internal static void Note(GameObject root, PartKind kind, string tagType, string name)
    {
        var template = TemplateOf(root) ?? root;
        var part = new MissingPart(NameOf(template), template == root ? "" : NameOf(root), kind, tagType, name);
        if (All.Contains(part)) return;
        (Existing ?? new GameObject(nameof(MissingParts)).AddComponent<MissingParts>()).noted.Add(part);
        Log.Warning(part.ToString());
    }

    /// <summary>The outermost animated object around a part.</summary>
    private static GameObject? TemplateOf(GameObject? part) =>
        part is null ? null : TemplateOf(part.Parent) ?? part.GetComponent<SpriteStudioEnginePlayerManager>()?.GameObject;

    private static string NameOf(GameObject part) => part.Name.Replace("(Clone)", "");
}
