using Engine;
using ZevLib;
using static VeskSceneDefine;

namespace Benchmarks;

internal static class Tools
{
    /// <summary>What a game without <c>--dev</c> holds of the developer tools at home: components, templates and screens to open.</summary>
    /// <remarks>Their listeners belong to their components. The same count with <c>--dev</c> shows that it finds something.</remarks>
    [Measures("tools.idle")]
    public static IEnumerable<Figure> Idle() => [new("tools.idle", Count(dev: false), ""), new("tools.idle.dev", Count(dev: true), "")];

    private static int Count(bool dev)
    {
        using var game = new DrawnGame(nameof(S100_Home), dev);
        game.Pause(2);
        var names = Directory.EnumerateFiles(Path.Combine(Desktop.Folders.Root, "src/Game/devtools"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines)
            .Select(line => System.Text.RegularExpressions.Regex.Match(line, @"\bclass (\w+)").Groups[1].Value)
            .Append(nameof(GuiArea))
            .Except([nameof(UIDebugTextManager)])
            .ToHashSet();
        string[] templates = ["101_SideMenu", "ToolFrame", "TestBadges"];
        return game.Host.World.FindComponents<Component>(includeInactive: true).Count(component => names.Contains(component.GetType().Name))
            + ResourceManager.Instance.Items.Count(item => templates.Any(item.fileName.Contains))
            + Enum.GetValues<eSCENE>().Count(scene => names.Contains($"{scene}") && SceneManager.Instance.HasScene((int)scene));
    }
}
