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

    private IEnumerable<int> SceneIDs =>
        Enum.GetValues<eSCENE>().Select(scene => (int)scene).Concat(Enumerable.Range(FirstTestScreen, testScreens.Count));

    /// <summary>The root class of one of the game's own screens; null where it has none.</summary>
    public static Type? ClassOf(eSCENE scene) => Enum.GetName(scene) switch
    {
        null => null,
        var capitals when scene <= eSCENE.LOGIN => Registry.Find(capitals[0] + capitals[1..].ToLowerInvariant()),
        var name => Registry.Find(name),
    };

    /// <summary>Upper and lower case alike; null for an unknown name.</summary>
    public eSCENE? FindScene(string name) =>
        (eSCENE?)SceneIDs.Cast<int?>().FirstOrDefault(id => name.Equals(GetSceneName(id!.Value), StringComparison.OrdinalIgnoreCase));

    public eSCENE AddTestScreen(string name, Type rootClass)
    {
        testScreens.Add((name, rootClass));
        return (eSCENE)(FirstTestScreen + testScreens.Count - 1);
    }

    public override string? GetSceneName(int sceneID) => Enum.GetName((eSCENE)sceneID) ?? TestScreen(sceneID).Name;

    protected override Type? GetSceneClass(int sceneID) => ClassOf((eSCENE)sceneID) ?? TestScreen(sceneID).Class;

    private (string? Name, Type? Class) TestScreen(int sceneID) => testScreens.ElementAtOrDefault(sceneID - FirstTestScreen);
}
