/*
 * Plays whole games with random inputs, each from its own seed, and reports a failure with the
 * command that replays it. For each seed one Play makes a folder and a player and calls Start,
 * then the other Play gives the inputs in walks: set out, press, find home, go to the porch, and
 * compare what is there with the traces from before the first walk. A power cut may replace game
 * and wire between two inputs, so they are read from the fields each time. The folder, the player
 * and the record of calls last for one seed.
 */
using Desktop;
using ZevLib;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>Somebody plays at random, while answers come late, server and program end at any moment, and the clock jumps.</summary>
/// <remarks><c>SEED=1000 GAMES=200 INPUTS=1000 ./test --filter CarelessPlayerTests</c> plays for longer.</remarks>
public sealed partial class CarelessPlayerTests
{
    /// <summary>
    /// Leftovers are compared after the last input of a full walk, so 400 inputs give five
    /// comparisons and fewer than 80 give none.
    /// </summary>
    private const int InputsOnOneWalk = 80;
    /// <summary>
    /// One round in FindHome is one input or, on the loading screen, one pause.
    /// </summary>
    private const int MostInputsToHome = 1000;
    private const string Defeat = "defeat_39";

    /// <summary>Where most walks begin, so that the screens behind many doors get their share. No screen leads to the samples.</summary>
    private static List<eSCENE> Places =>
    [
        .. VeskSceneManager.Instance.PlayerScenes.Where(screen => screen is > eSCENE.S100_Home
            and not (eSCENE.S105_1_LoginBonus or eSCENE.S112_ItemShop or eSCENE.S301_0_BattleResultHome)),
    ];

    private string folder = "";
    private SlowWire wire = null!;
    private TestGame game = null!;
    private CarelessPlayer player = null!;

    [Test]
    public void Whatever_is_pressed_the_game_goes_on_and_leaves_nothing_behind()
    {
        // Without any settings seeds 1, 2 and 3 are played, with 400 inputs each.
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
                // One game is enough for a replay, since each has a Random of its own that starts
                // from its seed.
                var replay = $"SEED={seed} GAMES=1 INPUTS={inputs} ./test --filter {nameof(CarelessPlayerTests)}";
                var log = string.Join('\n', game.Logged.TakeLast(20));
                Assert.Fail($"{replay}\n{fault.Message}\nThe last inputs were:\n{player.LastInputs}\nThe log ends:\n{log}");
            }

            foreach (var (screen, count) in player.Visits) visits[screen] = visits.GetValueOrDefault(screen) + count;
        }

        TestContext.Out.WriteLine(string.Join('\n', visits.Select(visit => $"{visit.Key}: {visit.Value} inputs")));
    }

    /// <summary>
    /// Takes the usual number if the variable is missing or is no whole number.
    /// </summary>
    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out var value) ? value : usual;

    private void Play(int seed, int inputs)
    {
        var random = new Random(seed);
        // Depends on the seed alone: of seeds 1 to 3 only the third loses a battle. One in five of
        // the others begins as a newcomer, without a scene.
        var hasLostBattle = seed % 3 == 0;
        var isNewcomer = !hasLostBattle && random.Next(5) == 0;
        folder = Directory.CreateTempSubdirectory("solumea-test-").FullName;
        player = new CarelessPlayer(random);
        // The wires before and after a power cut share this set, so it is emptied only here,
        // between games.
        calls.Clear();
        try
        {
            Start(random, isNewcomer ? null : nameof(S100_Home), new DateTime(2026, 5, 13, 15, 0, 0));
            Play(random, inputs, hasLostBattle);
        }
        finally
        {
            // The game works in the folder, so it must end before that is deleted. After a power
            // cut this is the later game, as CutPower has disposed of the earlier one.
            game.Dispose();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Needs folder and player to be set. It serves the beginning of a game as well as the restart
    /// after a power cut, when the player keeps its inputs and visits and only gets another game.
    /// </summary>
    private void Start(Random random, string? scene, DateTime now)
    {
        wire = new SlowWire(random, calls);
        player.Game = game = TestGame.Start(new TestGame.Setup
        {
            Scene = scene,
            Screens = [typeof(AllScreensTests.Porch)],
            OpensHelp = random.Next(4) == 0,
            Folder = folder,
            Now = now,
            Server = options => options with { Seed = random.Next(), LogMistake = mistakes.Enqueue, Log = NoteCall },
            Wire = wire,
            Host = options => options with { Seed = random.Next() },
        });
        EventManager.Instance.Consumed += _ => NoteReaction();
        game.WaitUntil(() => VeskGame.RunningScene is nameof(S100_Home) or nameof(eSCENE.TITLE));
        BeginToWait();
    }

    private void Play(Random random, int inputs, bool hasLostBattle)
    {
        GoToPorch();
        game.Click(0, 0);       // the first one makes the effect of all others
        // Taken on the porch, where each walk ends too, so that a difference comes from the walk
        // and not from the screen.
        var before = Traces().ToHashSet();
        for (var input = 0; input < inputs; input++)
        {
            // The lost battle replaces only the first setting out. From input 80 on this player
            // walks like the others.
            if (input == 0 && hasLostBattle) GoShoppingAfterDefeat();
            else if (input % InputsOnOneWalk == 0) SetOut(random);
            // Trouble strikes before the input, so that the player acts in the middle of it and
            // CheckGame sees the outcome of both.
            MakeTrouble(random);
            player.DoSomething();
            CheckGame();
            if (input % InputsOnOneWalk < InputsOnOneWalk - 1) continue;

            FindHome();
            GoToPorch();
            CheckPayments();
            // Except compares as sets: it finds a trace that was not there before, but neither a
            // second copy of an old one nor one that has gone.
            var left = string.Join('\n', Traces().Except(before));
            if (left != "") throw new PlayException($"Left behind:\n{left}");
        }
    }

    /// <summary>From every place some way leads back.</summary>
    private void FindHome()
    {
        player.IsTired = true;
        for (var tries = 0; VeskGame.RunningScene is not (nameof(S100_Home) or nameof(eSCENE.TITLE)); tries++)
        {
            if (tries == MostInputsToHome) throw new PlayException($"After {tries} more inputs the player is not home.");
            if (VeskGame.RunningScene == nameof(S109_1_Load)) game.Pause(60);
            else player.DoSomething();
            CheckGame();
        }

        player.IsTired = false;
    }

    private void SetOut(Random random)
    {
        var (scenes, places) = (SceneManager.Instance, Places);
        var home = new SceneManager.TEntryData((int)eSCENE.S100_Home, 0);
        // This draw and the next are independent. On average 4 of 16 walks begin at home, 3 aim at
        // the stage selection and 9 at a screen drawn from Places.
        var place = random.Next(4) == 0 ? eSCENE.S201_1_StageSelect_ : places[random.Next(places.Count)];      // to leave quests unfinished
        scenes.ResetSceneStack(null);
        if (random.Next(4) == 0)
        {
            scenes.OffhandNext(home);
        }
        else
        {
            player.Note($"goes to {place}");
            scenes.ResetSceneStack(home);
            scenes.OffhandNext(new((int)place, 0), VeskSceneBase.Alone($"{place}"));
            // A dialog ends the wait too, because a screen that lacks something may not open.
            game.WaitUntil(() => VeskGame.RunningScene != null || DialogManager.Instance.GetActive());
            refusals.Clear();       // a newcomer has not all that the screen needs
        }

        BeginToWait();
    }

    /// <summary>From there the drawer leads everywhere, while the quest runs.</summary>
    private void GoShoppingAfterDefeat()
    {
        player.Note("has lost a battle, and goes shopping");
        var scenes = SceneManager.Instance;
        scenes.ResetSceneStack(new((int)eSCENE.S100_Home, 0));
        scenes.OffhandNext(new((int)eSCENE.Battle, 0), VeskSceneBase.Alone(Defeat));
        foreach (var button in (string[])["Skip", "BtSP_R", "BtSP_L"]) game.Press(button);
        game.WaitForScene(nameof(S110_1_BillingShop));
        BeginToWait();
    }

    /// <summary>Away from wherever the game is, as after an error. Always by day, since the background follows the hour.</summary>
    private void GoToPorch()
    {
        // From 12:00 to 17:59 the clock is left alone. At 18:00 it goes on by 18 hours, to the
        // next noon.
        if (game.Clock.GetLocalNow().Hour is < 12 or > 17) WaitFor(hour: 12);
        DialogManager.Instance.Close();
        VeskSceneBase.SceneOffhandClearSet(VeskSceneManager.Instance.FindScene(nameof(AllScreensTests.Porch))!.Value);
        game.WaitForScene(nameof(AllScreensTests.Porch));
        // The caller reads the traces next, so what is still underway has to end first.
        WaitForQuiet();
        game.Pause(2);
    }
}
