using Desktop;
using Microsoft.Data.Sqlite;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

// What must hold after every input, and what may be left after a walk.
public partial class CarelessPlayerTests
{
    /// <summary>More than a call may take.</summary>
    private const float Patience = 150;

    private readonly List<string> mistakes = [];
    private double lastReaction;
    private string? lastScreen;

    /// <summary>Coins, follow points, and paid and free jewels.</summary>
    private static string? KnownBalance() => ApiCaller.Instance.cache.player_pack is { wallet: var jewels, db_player: var player }
        ? $"{player.credit} {player.follow_point} {jewels.hasPaidCoins} {jewels.hasFreeCoins}"
        : null;

    private string? RealBalance()
    {
        if (ApiCaller.Instance.cache.player_pack is not { db_player.nuid: var nuid }) return null;
        using var connection = new SqliteConnection($"Data Source={Path.Combine(game.Host.Options.DataFolder, "server.db")};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(
            $"SELECT format('%d %d %d %d', coins, follow_points, paid_jewels, free_jewels) FROM players WHERE nuid = {nuid}", connection);
        return (string?)command.ExecuteScalar();
    }

    /// <summary>Menus may react while their screen never comes in, and a tap may be heard below the wait overlay: that is none.</summary>
    private void NoteReaction()
    {
        if (VeskGame.RunningScene != null && !UIConnectionManager.Instance.IsOpen()) lastReaction = Time.SinceStart;
    }

    private void CheckGame()
    {
        if (game.TakeExceptions() is [var exception, ..]) throw new PlayException(exception);
        if (mistakes is [var mistake, ..]) throw new PlayException(mistake);
        CheckScreen();
        CheckBalance();
    }

    private void CheckScreen()
    {
        // The download has nothing to press, and shows how far it is.
        if (VeskGame.RunningScene != lastScreen || lastScreen == nameof(S109_1_Load)) NoteReaction();
        lastScreen = VeskGame.RunningScene;
        if (Time.SinceStart - lastReaction > Patience) throw new PlayException("Nothing reacts any more.");
    }

    private void CheckBalance()
    {
        // The map shows no balance, and hears of what a rematch has cost only at the quest's end.
        var isInQuest = SceneManager.Instance.ActiveSceneName is nameof(S201_1_StageSelect_) or nameof(S203_1_Adventure) or nameof(Battle);
        if (isInQuest || FaultOfBalance() == null) return;

        WaitForQuiet();
        if (FaultOfBalance() is { } fault) throw new PlayException(fault);
    }

    private string? FaultOfBalance()
    {
        var (known, real) = (KnownBalance(), RealBalance());
        if (known != real) return $"The game counts {known}, the server {real}.";
        if (known == null || VeskGame.RunningScene == null) return null;

        var pack = ApiCaller.Instance.cache.player_pack!;
        int[] amounts = [pack.db_player.credit, pack.db_player.follow_point, pack.wallet.hasCoins];
        var purses = ShownParts.FindAll($"ImageText/{UIStatusAllParam001.TAG_USER_COIN}").ConvertAll(ShownParts.Read);
        var wrong = purses.Except(amounts.Select(ParamUtility.GetCoinImageText)).ToList();
        return wrong is [] ? null : $"A purse shows {string.Join(" and ", wrong)}, though the player has {string.Join(", ", amounts)}.";
    }

    /// <summary>An answer may still be on its way, or the call that follows from it.</summary>
    private void WaitForQuiet()
    {
        for (var quietFrames = 0; quietFrames < Host.StepsPerSecond; quietFrames = wire.IsQuiet ? quietFrames + 1 : 0) game.Step();
    }

    /// <summary>What is loaded, there and heard. The menus and the tools keep what they have made once.</summary>
    private IEnumerable<string> Traces()
    {
        foreach (var item in ResourceManager.Instance.Items) yield return $"{item.fileName} ×{item.GetReferenceCount()}";
        foreach (var component in game.Host.World.FindComponents<Component>())
        {
            if (component.GameObject.Path is var path && path != "Menus/WebView" && !path.StartsWith("Gui")) yield return path;
            if (component is AudioSource { IsPlaying: true } source && source != SoundManager.Instance.audioSources["BGM"])
                yield return $"the sound {source.Clip?.Name}";
        }
    }
}
