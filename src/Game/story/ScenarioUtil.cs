/*
 * Gives story nodes one place to find the managers of the running world and to put the player's
 * names into text. Each finder passes its static field to Find, which searches the world only
 * while that field is null. The result may be null, and callers must expect that.
 */
using System.Text.RegularExpressions;
using ZevLib;

namespace CutSceneMaker;

/// <summary>How the nodes of a story find its managers, and what the story calls the player.</summary>
public static partial class ScenarioUtil
{
    /// <summary>
    /// Must stay a constant, since the pattern in the attribute below is built from it.
    /// </summary>
    private const string NamePlaceholder = "主人公";

    private static SceneCamera? sceneCamera;
    private static BaloonManager? baloonManager;
    private static NodeRoot? nodeRoot;
    private static ScenePlayer? scenePlayer;
    private static ScenarioAudioManager? audioManager;
    private static ScenarioTransManager? transManager;
    private static ImageEffectManager? imageEffectManager;

    public static string playerName { get; set; } = "プレイヤー名";

    public static string playerNicName { get; set; } = "ニックネーム";

    public static ImageEffectManager? FindImageEffectManager => Find(ref imageEffectManager, "ImageEffectManagerが存在しません");

    public static SceneCamera? FindSceneCamera() => Find(ref sceneCamera, "SceneCameraが存在しません");

    public static BaloonManager? FindBaloonManager() => Find(ref baloonManager, "BaloonManagerが存在しません");

    public static ScenePlayer? FindScenePlayer() => Find(ref scenePlayer, "ScenePlayerが存在しません。");

    public static ScenarioAudioManager? FindAudioManager() => Find(ref audioManager, "ScenarioAudioManagerが存在しません");

    public static ScenarioTransManager? FindTransManager() => Find(ref transManager, "ScenarioFadeMAnagerが存在しません");

    /// <summary>
    /// Goes through the player, so without one it is null and the player's warning is logged.
    /// </summary>
    public static Backlog? FindBacklog() => FindScenePlayer()?.backlog;

    public static ResourceManager FindResouceManager() => ResourceManager.Instance;

    public static NodeRoot? FindNodeRoot()
    {
        // The object of this name comes first; only without it does Find take any NodeRoot, and it
        // does so silently.
        if (nodeRoot == null) nodeRoot = GameObject.Find("CutSceneRoot")?.GetComponent<NodeRoot>();
        return Find(ref nodeRoot, warning: null);
    }

    /// <summary>A line with the player's names put in. It takes one pass, so a name that looks like a placeholder stays.</summary>
    public static string WithNames(string line, bool inMarkup = false) => Placeholders().Replace(line, found =>
    {
        // Only this word stands for the full name; the circles and the other word give the
        // nickname.
        var name = found.Value == NamePlaceholder ? playerName : playerNicName;
        return inMarkup ? TextMarkup.Escape(name) : name;
    });

    /// <summary>Questions and answers know only the circles.</summary>
    public static string WithNickname(string text) => Circles().Replace(text, _ => playerNicName);

    /// <summary>
    /// The ref writes a find back into the caller's field. A miss is not remembered, so the next
    /// call searches and warns again.
    /// </summary>
    private static T? Find<T>(ref T? known, string? warning) where T : Component
    {
        if (known == null) known = Host.Current.World.FindComponent<T>();
        if (known == null && warning != null) Log.Warning(warning);
        return known;
    }

    /// <summary>
    /// Six circles must come before four, as the first alternative that fits wins: otherwise six
    /// would become the name followed by two circles.
    /// </summary>
    [GeneratedRegex($"○○○○○○|○○○○|ニックネーム|{NamePlaceholder}")]
    private static partial Regex Placeholders();

    /// <summary>
    /// The longer run comes first here too.
    /// </summary>
    [GeneratedRegex("○○○○○○|○○○○")]
    private static partial Regex Circles();
}
