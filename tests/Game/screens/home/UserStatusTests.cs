/*
 * Tests the player's status screen: editing the two names, the strength shown for partner and
 * team, and the school crests. Each test opens that screen by itself and compares its texts with
 * what was typed or with the cached badges. The Enter helper goes through the edit dialog as a
 * player would, replacing the old name as a whole.
 */
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class UserStatusTests : HomeTest
{
    private const string Status = nameof(S103_1_UserStatus);

    [Test]
    public void New_names_show_in_the_menu_and_outlast_a_restart()
    {
        Start(Status);
        Enter("EDIT_USERNAME", "辻浦ひなた");
        game.Expect("Text/USERNAME", "辻浦ひなた");
        Enter("EDIT_ALIAS", "ひな");
        game.Expect("Text/ALIAS", "ひな");
        MainMenuManager.Instance.Open();
        game.Expect("Text/Text_UserName", "辻浦ひなた");

        // A new game on the same account has to fetch the names again, so they can't come from the
        // screen's memory.
        game.Dispose();
        Start(Status);
        Assert.That((game.Read("Text/USERNAME"), game.Read("Text/ALIAS")), Is.EqualTo(("辻浦ひなた", "ひな")));
    }

    /// <summary>
    /// Three wide spaces are long enough for the game's own check, so it's the server that refuses
    /// them. The dialog must then still take typing.
    /// </summary>
    [TestCase("EDIT_USERNAME", "　　　")]
    [TestCase("EDIT_ALIAS", "　　　")]
    [TestCase("EDIT_USERNAME", "運営です")]
    public void A_name_that_the_server_refuses_can_be_corrected(string button, string name)
    {
        Start(Status);
        Enter(button, name);
        game.Press("BtQs_C");
        game.Pause(1);
        game.Hit(Key.SelectAll);        // without a click into the field
        game.Type("ひなた");
        game.Press("BtOK");
        game.Expect(button == "EDIT_ALIAS" ? "Text/ALIAS" : "Text/USERNAME", "ひなた");
    }

    [Test]
    public void Partner_and_team_are_as_strong_as_the_badges_that_they_wear()
    {
        Start(Status);
        var (badges, team) = (ApiCaller.Instance.cache.badges!, LocalDataUtilty.LoadDataSet(0));
        team.party.character_ids = [5, 1, 2, 3];
        // Character 5 wears two badges and character 1 one; -1 leaves a slot empty.
        team.equip = [new(5, (int)badges[0].master_badge.id, (int)badges[1].master_badge.id), new(1, (int)badges[2].master_badge.id, -1)];
        // Opens the screen anew, since the team was changed behind its back.
        GoTo(eSCENE.S103_1_UserStatus);

        // HP counts the two badges of the partner, character 5, while ALLATK adds up all three
        // worn in the team.
        game.Expect("ImageText/HP", $"{badges[0].status.hp + badges[1].status.hp}");
        game.Expect("ImageText/ALLATK", $"{badges.Take(3).Sum(badge => badge.status.atk)}");
    }

    [Test]
    public void Each_crest_tells_of_its_own_school()
    {
        Start(Status);
        // Index pairs each school with its position, so the buttons run from BtSchool00 to
        // BtSchool02 in the order of this list.
        foreach (var (slot, school) in new[] { "竜ヶ浜学園", "芽吹野高校", "朝月学院" }.Index())
        {
            game.Press($"BtSchool0{slot}");
            game.Expect("Text/Title", school);
            Assert.That(game.Read("Text/Info"), Does.Contain("ダメージ"));
            game.Press("BT_CLOSE");
        }
    }

    private void Enter(string button, string name)
    {
        game.Press(button);
        game.Press("INPUT/TEXT");
        game.Hit(Key.SelectAll);
        game.Type(name);
        game.Press("BtOK");
    }
}
