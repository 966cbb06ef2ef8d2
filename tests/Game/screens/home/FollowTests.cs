using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class FollowTests : HomeTest
{
    private const string Follows = nameof(S500_1_FollowHome);
    private const string Act = ViewS500_1_FollowHome.BT_FOLLOW;
    private const string Names = "Text/UserName";
    private const string Count = "ImageText/ImgFollowNum";

    [Test]
    public void Marked_players_are_followed_and_let_go()
    {
        Start();
        ChooseInMenu("Follow", Follows);
        var followed = Rows(Names);
        game.Press("BT_SelectUser", id: 0);     // the other tab's mark, which must not be sent
        ChooseTab(1);
        var recommended = Rows(Names);
        foreach (var row in (int[])[0, 1, 0]) game.Press("BT_SelectUser", id: row);
        game.Press(Act);
        game.Expect(Count, "04/20");
        Assert.That(Rows(Names), Is.EqualTo(followed.Append(recommended[1])));

        game.Press("BT_SelectUser", id: 1);
        game.Press(Act);
        game.Expect(Count, "03/20");
        Assert.That(Rows(Names), Is.EqualTo([followed[0], followed[2], recommended[1]]));
        Go("BT_FollowHome_Return", Home);
    }

    [Test]
    public void A_full_list_is_told_and_the_marks_stay()
    {
        Start(Follows);
        wire.Disturb("/follow/new", Wire.Refusal("15001"));
        ChooseTab(1);
        game.Press("BT_SelectUser", id: 0);
        game.Press(Act);
        ExpectDialog("フォロー人数が最大になっています。");
        game.Press("BtQs_C");
        wire.Intercept = null;
        game.Press(Act);
        game.Expect(Count, "04/20");
    }

    [Test]
    public void A_search_refuses_ones_own_number_and_letters_and_finds_another_player()
    {
        Start(Follows);
        ChooseTab(2);
        game.Press("BT_FollowHome_Copy");
        Search(() => game.Hit(Key.Paste), "入力されたIDは自分のIDです。", "BtQs_C");
        Assert.That(wire.SentTo("/player/find"), Is.Empty);
        Search(() => game.Type("abc"), "当該IDのユーザーは存在しません。", "BtQs_C");

        var other = TestGame.Sources.Table("content/server/follows.tsv")[^1];
        Search(() => game.Type(other["visible_nuid"]), other["name"], "BtSP_R");
        game.Expect(Count, "04/20");
        Assert.That(Rows(Names)[^1], Is.EqualTo(other["name"]));

        void Search(Action enter, string answer, string button)
        {
            game.Press("InputField/Txt_UserID");
            game.Hit(Key.SelectAll);
            enter();
            game.Hit(Key.Enter);
            ExpectDialog(answer);
            game.Press(button);
        }
    }

    [Test]
    public void A_player_without_a_badge_has_a_row_without_one()
    {
        Start(Follows);
        Answer("/follow/list", new ResponseFollowList { follows = [new() { name = "てぶら", member = new() }] });
        GoTo(eSCENE.S500_1_FollowHome);
        Assert.That(Rows(Names), Is.EqualTo(["てぶら"]));
        Assert.That(Rows("PARAM/ALL_PARA_BADGE"), Is.Empty);
    }

    [Test]
    public void The_last_login_is_told_beyond_january_2038()
    {
        Start(Follows, setup => setup with { Now = new(2038, 2, 1, 12, 0, 0) });
        Assert.That(Rows("Text/LoginDate"), Has.All.StartsWith("2038"));
    }

    [Test]
    public void An_answer_after_midnight_leads_home()
    {
        Start(Follows, setup => setup with { Now = new(2026, 5, 13, 23, 58, 0) });
        game.Press("BT_SelectUser", id: 0);
        game.Clock.Advance(TimeSpan.FromMinutes(5));
        Go(Act, Home);
    }
}
