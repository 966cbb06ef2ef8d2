using Desktop;
using Microsoft.Data.Sqlite;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>Somebody plays at random, while answers come late, the server restarts and midnight passes.</summary>
/// <remarks><c>SEED=1000 GAMES=200 INPUTS=1000 ./test --filter CarelessPlayerTests</c> plays for longer.</remarks>
public sealed class CarelessPlayerTests
{
    private const int InputsAtATime = 200;
    private const float SecondsWithoutReaction = 150;

    private SlowWire wire = null!;
    private TestGame game = null!;
    private CarelessPlayer player = null!;
    private double lastReaction;

    [Test]
    public void Whatever_is_pressed_the_game_goes_on_and_leaves_nothing_behind()
    {
        var (seed, inputs) = (Setting("SEED", 1), Setting("INPUTS", 400));
        SortedDictionary<string, int> visits = [];
        for (var end = seed + Setting("GAMES", 3); seed < end; seed++)
        {
            try
            {
                Play(seed, inputs);
            }
            catch (Exception fault) when (player != null)
            {
                var replay = $"SEED={seed} GAMES=1 INPUTS={inputs} ./test --filter {nameof(CarelessPlayerTests)}";
                Assert.Fail($"{replay}\n{fault.Message}\nThe last inputs were:\n{player.LastInputs}");
            }

            foreach (var (screen, count) in player.Visits) visits[screen] = visits.GetValueOrDefault(screen) + count;
        }

        TestContext.Out.WriteLine(string.Join('\n', visits.Select(visit => $"{visit.Key}: {visit.Value} inputs")));
    }

    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out var value) ? value : usual;

    private void Play(int seed, int inputs)
    {
        var random = new Random(seed);
        wire = new SlowWire(random);
        using var started = game = TestGame.Start(new TestGame.Setup
        {
            Scene = nameof(S100_Home),
            Screens = [typeof(AllScreensTests.Porch)],
            OpensHelp = random.Next(4) == 0,
            Server = options => options with { Seed = seed },
            Host = options => options with { Transport = wire, Seed = seed },
        });
        player = new CarelessPlayer(game, random);
        EventManager.Instance.Consumed += _ => lastReaction = Time.SinceStart;

        GoToPorch();
        game.Click(0, 0);       // the first one makes the effect of all others
        var before = Traces().ToHashSet();
        for (var input = 0; input < inputs; input++)
        {
            if (input % InputsAtATime == 0) GoHome();
            MakeTrouble(random);
            player.DoSomething();
            CheckGame();
            if (input % InputsAtATime < InputsAtATime - 1) continue;

            GoToPorch();
            var left = string.Join('\n', Traces().Except(before));
            if (left != "") throw new PlayException($"Left behind:\n{left}");
        }
    }

    private void MakeTrouble(Random random)
    {
        switch (random.Next(400))
        {
            case 0:
                player.Note("the server restarts");
                wire.Cut();
                game.StopServer();
                game.Pause(5 * random.NextSingle());
                game.StartServer();
                break;
            case 1:
                player.Note("midnight comes");
                WaitForTomorrow(TimeSpan.FromSeconds(-5 * random.NextSingle()));
                break;
        }
    }

    private void WaitForTomorrow(TimeSpan timeOfDay) =>
        game.Clock.Advance(TimeSpan.FromDays(1) - game.Clock.GetLocalNow().TimeOfDay + timeOfDay);

    private void CheckGame()
    {
        if (game.TakeExceptions() is [var exception, ..]) throw new PlayException(exception);
        if (Time.SinceStart - lastReaction > SecondsWithoutReaction) throw new PlayException("Nothing reacts any more.");

        // The map shows no balance, and hears of what a rematch has cost only at the quest's end.
        var isInQuest = SceneManager.Instance.ActiveSceneName is nameof(S201_1_StageSelect_) or nameof(S203_1_Adventure) or nameof(Battle);
        if (isInQuest || ShownBalance() == RealBalance()) return;

        // An answer may still be on its way, or the call that follows from it.
        for (var quietFrames = 0; quietFrames < Host.StepsPerSecond; quietFrames = wire.IsQuiet ? quietFrames + 1 : 0) game.Step();
        var (shown, real) = (ShownBalance(), RealBalance());
        if (shown != real) throw new PlayException($"The game counts {shown}, the server {real}.");
    }

    /// <summary>Coins, follow points, and paid and free jewels.</summary>
    private static string? ShownBalance() => ApiCaller.Instance.cache.player_pack is { wallet: var jewels, db_player: var player }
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

    /// <summary>Away from wherever the game is, as after an error. Always in the afternoon, as the hour decides about the background.</summary>
    private void GoToPorch()
    {
        WaitForTomorrow(TimeSpan.FromHours(15));
        DialogManager.Instance.Close();
        VeskSceneBase.SceneOffhandClearSet(VeskSceneManager.Instance.FindScene(nameof(AllScreensTests.Porch))!.Value);
        game.WaitForScene(nameof(AllScreensTests.Porch));
        game.WaitUntil(() => wire.IsQuiet);
        game.Pause(3);
    }

    /// <summary>A quest that still runs leads to its map instead.</summary>
    private void GoHome()
    {
        VeskSceneBase.SceneOffhandClearSet(eSCENE.S100_Home);
        game.WaitUntil(() => VeskGame.RunningScene is not (null or nameof(AllScreensTests.Porch)));
        lastReaction = Time.SinceStart;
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
