/*
 * Now and then something befalls the player's machine between two inputs: a server restart, a jump
 * of the clock, a power cut, another window size or a long absence. MakeTrouble draws before each
 * input and deals with the small cases itself. CutPower ends the game and opens another on the
 * files as they were, through Start, which replaces the game and wire fields while the player
 * stays the same.
 */
using Desktop;
using Engine.Platform;
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

// What happens to the player's machine while they play.
public partial class CarelessPlayerTests
{
    /// <summary>
    /// About eleven and a half days. It is the base of a random power, so an exponent of 0 gives 1
    /// second and 0.5 gives 1,000.
    /// </summary>
    private const double MostSecondsOfCorrection = 1e6;

    private void MakeTrouble(Random random)
    {
        // Draws 0 to 8 bring trouble, so on average 391 of 400 inputs pass undisturbed.
        switch (random.Next(400))
        {
            case < 2:
                player.Note("the server restarts");
                // The cut comes first, so that calls already underway fail even if the server has
                // answered them.
                wire.Cut();
                game.StopServer();
                game.Pause(5 * random.NextSingle());
                game.StartServer();
                break;
            case < 4:
                player.Note("midnight comes");
                // Stops at most 3.6 seconds short of midnight, so the date can change during the
                // next inputs.
                WaitFor(hour: 24 - 0.001f * random.NextSingle());
                break;
            case < 6:
                // By a second as often as by days.
                var seconds = Math.Pow(MostSecondsOfCorrection, random.NextDouble()) * (random.Next(2) == 0 ? 1 : -1);
                player.Note($"the clock is put right by {seconds:0} seconds");
                game.Clock.Advance(TimeSpan.FromSeconds(seconds));
                break;
            case 6:
                CutPower(random);
                break;
            case 7:
                var size = Window.AreaIn(new Vector2(random.Next(600, 2600), random.Next(400, 1500))).Size;
                player.Note($"the window becomes {size:0}");
                game.Host.ScreenSize = size;
                break;
            case 8:
                player.Note("nobody is at the desk");
                game.Pause(300 * random.NextSingle());
                BeginToWait();
                break;
        }
    }

    /// <summary>The program ends without a last word. The player starts it again, and plays on.</summary>
    private void CutPower(Random random)
    {
        player.Note("the power fails");
        var session = ApiCaller.Instance;
        // Null if no player was loaded. Then there is no account to find again, and the method
        // ends after the checks of files and rows.
        var key = session.cache.player_pack == null ? null : session.UUID;
        // What is only being written may move to its place meanwhile. After a crash nobody reads it.
        var files = Directory.GetFiles(folder).Where(file => !file.Contains(".new")).ToDictionary(file => file, File.ReadAllBytes);
        var players = Ask("SELECT * FROM players");
        var now = game.Clock.GetLocalNow().DateTime;
        // Whatever Dispose still changes in the folder is undone by the next two lines.
        game.Dispose();
        foreach (var file in Directory.GetFiles(folder)) File.Delete(file);
        foreach (var (file, bytes) in files) File.WriteAllBytes(file, bytes);

        Start(random, scene: null, now);
        Assert.That(game.Host.Files.Restored, Is.Empty);
        Assert.That(Ask("SELECT * FROM players"), Is.EqualTo(players));
        if (key == null) return;
        if (ApiCaller.Instance.UUID != key) throw new PlayException("The key to the account is lost.");
        game.Press("BT_Title_Start");
        game.WaitUntil(() => VeskGame.RunningScene is not (null or nameof(eSCENE.TITLE) or nameof(S109_1_Load)));
        BeginToWait();
    }

    private void WaitFor(float hour) =>
        game.Clock.Advance(TimeSpan.FromHours((hour - game.Clock.GetLocalNow().TimeOfDay.TotalHours + 24) % 24));
}
