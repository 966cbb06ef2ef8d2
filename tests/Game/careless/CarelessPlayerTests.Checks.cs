using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Desktop;
using Microsoft.Data.Sqlite;
using VeskJ.UI;
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static ConstData;
using static VeskSceneDefine;

namespace Game.Tests;

// What must hold after every input, and what may be left after a walk.
public partial class CarelessPlayerTests
{
    /// <summary>More than a call may take.</summary>
    private const float Patience = 150;

    /// <summary>So long music and figures may take to come.</summary>
    private const float LongestWait = 15;

    /// <summary>The server may refuse what the game cannot know, or what it leaves to the server to judge.</summary>
    private static readonly Error[] FairRefusals =
    [
        Error.BirthInFuture, Error.ForbiddenName, Error.NameTooShort, Error.NoAccount, Error.NoPlayer, Error.NoFirstDraw,
        Error.QuestRunning, Error.SpendingLimit, Error.TooFewJewels, Error.TooFewJewelsForAp, Error.TooFewJewelsToContinue,
    ];

    private readonly ConcurrentQueue<string> mistakes = [];
    private readonly ConcurrentQueue<string> refusals = [];
    private readonly HashSet<(string Path, byte[]? Body)> calls = [];
    private double lastReaction;
    private double lastMusic;
    private double lastFigure;
    private string? lastScreen;

    /// <summary>What the game shows of the player, and where the server keeps it. The game may not know all of it.</summary>
    private static List<(int? Known, string Column)> PurseOf(Packdata.Player player) =>
    [
        (player.db_player.credit, "coins"),
        (player.db_player.follow_point, "follow_points"),
        (player.wallet.hasPaidCoins, "paid_jewels"),
        (player.wallet.hasFreeCoins, "free_jewels"),
        (player.db_player.experience, "experience"),
        (player.db_player.fav_character, "partner"),
        (player.db_player.max_costume_weight, "wardrobe"),
    ];

    private static List<(int? Known, string Column)> StocksIn(ApiCache cache) =>
    [
        (cache.characters?.Count, Total("1", "characters")),
        (cache.costumes?.Count, Total("1", "costumes")),
        (cache.badges?.Sum(badge => badge.db_badge.level + 1), Total("level + 1", "badges")),
        (cache.materials?.Sum(stock => stock.db_material.amount), Total("amount", "goods", $"category = {PresentItemCategory.Material:D}")),
        (cache.supplies?.Sum(stock => stock.db_supply.amount), Total("amount", "goods", $"category = {PresentItemCategory.Supply:D}")),
    ];

    private static string Total(string of, string table, string condition = "true") =>
        $"(SELECT coalesce(sum({of}), 0) FROM {table} WHERE nuid = players.nuid AND {condition})";

    /// <summary>From now on the player waits for something to happen, to be seen and to be heard.</summary>
    private void BeginToWait() => lastReaction = lastMusic = lastFigure = Time.SinceStart;

    /// <summary>Menus may react while their screen never comes in, and a tap may be heard below the wait overlay: that is none.</summary>
    private void NoteReaction()
    {
        if (VeskGame.RunningScene != null && !UIConnectionManager.Instance.IsOpen()) lastReaction = Time.SinceStart;
    }

    private void CheckGame()
    {
        if (game.TakeExceptions() is [var exception, ..]) throw new PlayException(exception);
        if (mistakes.TryDequeue(out var mistake) || refusals.TryDequeue(out mistake)) throw new PlayException(mistake);
        CheckScreen();
        CheckBalance();
        CheckMusic();
        CheckFigure();
        CheckTexts();
    }

    /// <summary>The server's line of a call ends with its outcome and its body.</summary>
    private void NoteCall(string line)
    {
        if (line.Split(' ') is not [var path, _, "400", var code, ..]) return;
        var error = Enum.Parse<Error>(code);
        var isFair = (path, error) switch
        {
            ("/native/session" or "/system/new_user", Error.Session) => true,   // the clock was moved during the handshake
            ("/home", Error.Session) => Ask("SELECT 1 FROM accounts") is [],    // a walk may begin there before the first login
            _ => FairRefusals.Contains(error),
        };
        if (!isFair) refusals.Enqueue($"The server refuses {path}: {error}.");
    }

    private static void CheckTexts()
    {
        foreach (var part in Host.Current.World.FindComponents<Component>())
        {
            var text = part switch { Text label => label.Value, SpriteStudioEngineCustomImageText digits => digits.text, _ => "" };
            if (NonsenseInText().IsMatch(text)) throw new PlayException($"{part.GameObject.Path} says \"{text}\".");
        }
    }

    [GeneratedRegex(@"\{\d|NaN|∞|ERROR CODE|null|(あと|[|])-")]
    private static partial Regex NonsenseInText();

    /// <summary>Nothing is paid for that was not asked for, and nothing twice.</summary>
    private void CheckPayments()
    {
        foreach (var row in Ask("SELECT reason, currency, count(*) FROM ledger WHERE amount < 0 GROUP BY reason, currency"))
        {
            var asked = calls.Count(call => call.Path.EndsWith((string)row[0]));
            if ((long)row[2] > asked) throw new PlayException($"{row[0]} was called {asked} times, and has taken {row[1]} {row[2]} times.");
        }
    }

    private void CheckScreen()
    {
        // The download has nothing to press, and shows how far it is.
        if (VeskGame.RunningScene != lastScreen || lastScreen == nameof(S109_1_Load)) NoteReaction();
        lastScreen = VeskGame.RunningScene;
        if (Time.SinceStart - lastReaction > Patience) throw new PlayException("Nothing reacts any more.");
    }

    /// <summary>Stories and talks are quiet where they want to be, and all is when the server has not given the piece.</summary>
    private void CheckMusic()
    {
        var music = SoundManager.Instance.audioSources["BGM"];
        var isMeantQuiet = VeskGame.RunningScene is null or nameof(S203_1_Adventure) or nameof(S701_1_Messenger_) or nameof(S851_VRTalkRoom)
            || SoundManager.Instance.BGMVolume == 0;
        var mayBeAway = music.Clip == null && AssetBundleManager.Instance.UnansweredCount > 0;
        if (isMeantQuiet || mayBeAway || music is { IsPlaying: true, Volume: > 0 }) lastMusic = Time.SinceStart;
        if (Time.SinceStart - lastMusic > LongestWait) throw new PlayException("The music has gone.");
    }

    /// <summary>A screen leaves the place empty when the server has not given the figure.</summary>
    private void CheckFigure()
    {
        var figure = SceneManager.Instance.GetActiveScene<VeskSceneBase>() switch
        {
            S100_Home home when ShownParts.FindAll("BtLoginBonusNext") is [] => home.condition._m_partner,
            { ViewCharaActive: true } => ViewCharacterManager.Instance.GetCharaMain,
            _ => null,
        };
        var isSeen = figure is { Active: true, RootObject: { } root }
            && root.GetComponentsBelow<ModelRenderer>().Exists(part => part.Materials[0].GetFloat("_Fade", otherwise: 1) == 1);
        var mayBeAway = figure == null || AssetBundleManager.Instance.UnansweredCount > 0;
        if (VeskGame.RunningScene == null || isSeen || mayBeAway) lastFigure = Time.SinceStart;
        if (Time.SinceStart - lastFigure > LongestWait) throw new PlayException("Nobody is to be seen.");
    }

    private void CheckBalance()
    {
        if (FaultOfBalance() == null) return;

        WaitForQuiet();
        if (FaultOfBalance() is { } fault) throw new PlayException(fault);
    }

    private string? FaultOfBalance()
    {
        // These show no balance. A map hears only at the quest's end what a rematch has cost, and the title at the next login what is new.
        if (SceneManager.Instance.ActiveSceneName is nameof(S201_1_StageSelect_) or nameof(S203_1_Adventure) or nameof(Battle)
            or nameof(eSCENE.TITLE) or nameof(eSCENE.LOGIN) or nameof(eSCENE.MAINTENANCE)) return null;

        var cache = ApiCaller.Instance.cache;
        if (cache.player_pack is not { } player) return null;
        // The server tells of the stocks only after a quest.
        var holdings = Ask("SELECT 1 FROM runs") is [] ? [.. PurseOf(player), .. StocksIn(cache)] : PurseOf(player);
        var columns = string.Join(", ", holdings.Select(holding => holding.Column));
        var row = Ask($"SELECT {columns} FROM players WHERE nuid = {player.db_player.nuid}").Single();
        foreach (var ((known, column), real) in holdings.Zip(row))
        {
            if (known != null && known != (long)real) return $"The game counts {known} {column}, the server {real}.";
        }

        return VeskGame.RunningScene == null ? null : FaultOfPurses(player);
    }

    private static string? FaultOfPurses(Packdata.Player player)
    {
        foreach (var purse in ShownParts.FindAll($"ImageText/{UIStatusAllParam001.TAG_USER_COIN}"))
        {
            // It stands before the number. In the main menu it is always the coins'.
            var icon = Enum.Parse<eICO_PARA>(ShownParts.Read(purse.Parent!));
            var amount = icon switch
            {
                eICO_PARA.DIAMOND => player.wallet.hasCoins,
                eICO_PARA.FOLLOW => player.db_player.follow_point,
                _ => player.db_player.credit,
            };
            var shown = ShownParts.Read(purse);
            if (shown != ParamUtility.GetCoinImageText(amount)) return $"The purse for {icon} shows {shown}, though the player has {amount}.";
        }

        return null;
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

    private List<object[]> Ask(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "server.db")};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        using var reader = command.ExecuteReader();
        List<object[]> rows = [];
        while (reader.Read())
        {
            var row = new object[reader.FieldCount];
            reader.GetValues(row);
            rows.Add(row);
        }

        return rows;
    }
}
