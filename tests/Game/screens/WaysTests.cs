using Desktop;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>The scripts of a player's first days press their way to every screen, and on from there.</summary>
public class WaysTests
{
    private static readonly (string Reason, eSCENE[] Screens)[] Unreached =
    [
        ("it leads on within a frame", [eSCENE.LOGIN]),
        ("only a server in maintenance leads there", [eSCENE.MAINTENANCE]),
        ("home shows the card itself", [eSCENE.S105_1_LoginBonus]),
        ("they are complete alone, but the game shows other screens in their place",
        [
            eSCENE.S106_3_CharaSelect2, eSCENE.S112_ItemShop, eSCENE.BattleBegin, eSCENE.S201_1_StageSelect,
            eSCENE.S301_0_BattleResultHome, eSCENE.S701_1_Messenger, eSCENE.S803_2_3_EvaluationView,
        ]),
    ];

    [Test]
    public void Every_screen_can_be_reached_by_presses_or_has_a_reason()
    {
        using var game = TestGame.Start();
        var reached = Directory.GetFiles(Path.Combine(Folders.Root, "tests", "scripts"), "day_*.txt")
            .SelectMany(File.ReadLines)
            .Where(line => line.StartsWith("wait "))
            .Select(line => Enum.Parse<eSCENE>(line[5..], ignoreCase: true));
        Assert.That(VeskSceneManager.Instance.PlayerScenes.Except(reached), Is.EquivalentTo(Unreached.SelectMany(row => row.Screens)));
    }
}
