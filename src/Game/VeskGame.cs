using VeskNetwork.Api;
using ZevLib;

/// <summary>What the program tells the game when it starts it.</summary>
public sealed record GameOptions
{
    /// <summary>The server that plays all roles: game, accounts and content.</summary>
    public required Uri Server { get; init; }

    /// <summary>Takes the place of <see cref="Server"/> for calls and content while the build is under store review.</summary>
    public Uri? ReviewServer { get; init; }

    /// <summary>The server's file with the key under which the stand-in store signs. Without it nothing can be bought.</summary>
    public string StoreKeyFile { get; init; } = "";

    /// <summary>The files that the built-in server has brought back from their copy.</summary>
    public IReadOnlyList<string> RestoredFiles { get; init; } = [];

    /// <summary>The built-in server had an account at its start. A player without a key has then lost it, and is no newcomer.</summary>
    public bool ServerHoldsAccount { get; init; }

    /// <summary>Switches on the test screens and the log of message bodies.</summary>
    public bool Dev { get; init; }

    /// <summary>Puts the button of the debug menu on the screens. Only together with <see cref="Dev"/>.</summary>
    public bool OffersDebugMenu { get; init; } = true;

    /// <summary>The screen to open after the boot, with a ready account and home below it; null for the usual way.</summary>
    public string? FirstScene { get; init; }

    /// <summary>No help pages open by themselves.</summary>
    public bool HelpCountsAsRead { get; init; }

    /// <summary>The boot sends nothing: no version check, no sounds, no account. For tests of what lies below the screens.</summary>
    public bool BootsOffline { get; init; }

    /// <summary>Test screens beyond the game's own, by name.</summary>
    public IReadOnlyList<(string Name, Type Class)> MoreScreens { get; init; } = [];
}

/// <summary>The door to the game: after <see cref="Start"/> the host's steps do the rest.</summary>
public static class VeskGame
{
    public static GameOptions Options { get; private set; } = null!;

    /// <summary>The name of the screen that has come in and takes presses; null during start-up and changes.</summary>
    public static string? RunningScene =>
        SceneManager.Existing is { IsEntryScene: false } scenes && scenes.GetActiveScene<SceneRootBase>() is { EventActive: true }
            ? scenes.ActiveSceneName
            : null;

    /// <summary>Makes <see cref="Start"/> quicker for a caller who has other things to do first, such as opening a window.</summary>
    public static void ReadAhead(Host host)
    {
        // The dialogs are most of what the boot reads. Workers keep their results until the first frame, so the shelf still has them.
        var names = Enumerable.Range(1, DialogManager.DIALOG_NUM).Select(DialogManager.PartTemplate).Prepend(DialogManager.WindowTemplate);
        host.Workers.Run(() =>
        {
            Registry.Add(typeof(VeskGame).Assembly);
            return names.Select(host.BuiltIn.Read).ToList();
        });
    }

    /// <returns>What is wrong, in words for whoever started it; null if the game runs.</returns>
    /// <exception cref="IOException">The player's preferences cannot be had.</exception>
    public static string? Start(Host host, GameOptions options)
    {
        if (new[] { options.Server, options.ReviewServer }.FirstOrDefault(Config.IsUnsafe) is { } server)
            return $"{server} is not on this machine, so its address must begin with https.";

        Options = options;
        host.Preferences.Load();
        host.Files.Restored.AddRange(options.RestoredFiles);
        Registry.Add(typeof(VeskGame).Assembly);
        host.World.LoadScene(ZevLibDefine.BOOT_SCENE);
        if (GameManager.Existing == null) return "The game's content is missing. ./play builds it.";

        var scenes = VeskSceneManager.Instance;
        foreach (var (name, rootClass) in options.Dev ? TestScreens.All.Concat(options.MoreScreens) : [])
            scenes.AddTestScreen(name, rootClass);
        if (options is { Dev: true, OffersDebugMenu: true }) SceneTestMenuButton.Place();
        if (options.FirstScene == null) return null;
        if (scenes.FindScene(options.FirstScene) is not { } first || !scenes.HasScene((int)first))
            return $"No screen is called {options.FirstScene}. These are: {string.Join(' ', scenes.SceneNames)}";
        GameManager.Instance.m_FirstBootScene = (int)first;
        return null;
    }
}
