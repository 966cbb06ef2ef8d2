using System.Reflection;
using static VeskSceneDefine;

/// <summary>Knows the name and the root class behind each scene id.</summary>
public sealed class VeskSceneManager : ZevLib.SceneManager
{
    /// <summary>Test screens get their ids from here on, clear of the game's own.</summary>
    private const int FirstTestScreen = 1000;

    private readonly List<(string Name, Type Class)> testScreens = [];

    public static new VeskSceneManager Instance => (VeskSceneManager)ZevLib.SceneManager.Instance;

    /// <summary>The names of all screens that can be opened.</summary>
    public IEnumerable<string> SceneNames => SceneIDs.Where(HasScene).Select(id => GetSceneName(id)!);

    /// <summary>The screens that a player can come to.</summary>
    public IEnumerable<eSCENE> PlayerScenes =>
        Enum.GetValues<eSCENE>().Where(scene => !IsForDevelopers(scene) && HasScene((int)scene));

    private IEnumerable<int> SceneIDs =>
        Enum.GetValues<eSCENE>().Select(scene => (int)scene).Concat(Enumerable.Range(FirstTestScreen, testScreens.Count));

    /// <summary>The root class of one of the game's own screens; null where it has none.</summary>
    public static Type? ClassOf(eSCENE scene) => Enum.GetName(scene) switch
    {
        null => null,
        var capitals when scene <= eSCENE.LOGIN => Registry.Find(capitals[0] + capitals[1..].ToLowerInvariant()),
        var name => Registry.Find(name),
    };

    /// <summary>By its own name, upper and lower case alike, or by one that it is also opened as; null for an unknown name.</summary>
    public eSCENE? FindScene(string name) =>
        FirstScene(id => name.Equals(GetSceneName(id), StringComparison.OrdinalIgnoreCase))
        ?? FirstScene(id => GetSceneClass(id)?.GetCustomAttribute<AlsoOpenedAsAttribute>()?.Matches(name) ?? false);

    public eSCENE AddTestScreen(string name, Type rootClass)
    {
        testScreens.Add((name, rootClass));
        return (eSCENE)(FirstTestScreen + testScreens.Count - 1);
    }

    public override string? GetSceneName(int sceneID) => Enum.GetName((eSCENE)sceneID) ?? TestScreen(sceneID).Name;

    protected override Type? GetSceneClass(int sceneID) =>
        IsForDevelopers((eSCENE)sceneID) && !VeskGame.Options.Dev ? null : ClassOf((eSCENE)sceneID) ?? TestScreen(sceneID).Class;

    private static bool IsForDevelopers(eSCENE scene) =>
        scene is eSCENE.TUTORIAL or eSCENE.S101_Menu or eSCENE.S1000_0_EventTest or >= eSCENE.DebugRoot;

    private eSCENE? FirstScene(Func<int, bool> fits) => SceneIDs.Where(fits).Select(id => (eSCENE?)id).FirstOrDefault();

    private (string? Name, Type? Class) TestScreen(int sceneID) => testScreens.ElementAtOrDefault(sceneID - FirstTestScreen);
}
