using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public class MyRoomTests
{
    [Test]
    public void Sample_rows_lead_to_the_studio_and_back()
    {
        using var game = TestGame.Start(nameof(S800_1_MyRoomHome));
        game.Press("BT_MyRoomHome_CharaView");
        game.Expect("Text/SceneTxt", "シーン0");
        game.Press("BT_SceneSelect", id: 3);
        game.Press("BT_SequencePlay", id: 1);
        game.WaitForScene(nameof(S801_1_1_CharaView));
        foreach (var back in (string[])["BT_Return", "BT_CharaViewMenu_Return", "BT_CharaViewSelect_Return"]) game.Press(back);
        game.WaitForScene(nameof(S800_1_MyRoomHome));
    }

    [Test]
    public void The_words_come_after_half_a_second_in_which_nothing_is_heard()
    {
        using var game = TestGame.Start(nameof(S803_1_2_Evaluation));
        game.Press("BT_Evaluation");
        game.Press("BT_Return");
        Assert.That(game.Read("BT_fukidasi6"), Is.Null);
        game.Press("BT_fukidasi6");
        game.Pause(0.6f);
        Assert.That((game.Read("BT_fukidasi6"), game.Read("BT_Evaluation")), Is.EqualTo(((string?)null, "ひとこと贈る")));
    }

    [Test]
    public void A_photo_of_the_gallery_shows_the_partner_in_place_of_the_side_menu()
    {
        using var game = TestGame.Start(nameof(S803_2_1_PhotoView));
        Assert.That(Shown(), Is.EqualTo((false, true)));
        game.Press("BT_Picture");
        game.Pause(0.6f);
        Assert.That((Shown(), ShownParts.FindAll("Icon/StampIcon1").Count), Is.EqualTo(((true, false), 0)));
        game.Press("BT_Return");
        game.Pause(0.6f);
        Assert.That(Shown(), Is.EqualTo((false, true)));

        static (bool Partner, bool Menu) Shown() => (ViewCharacterManager.Instance.GetCharaMain.Active, SideMenuManager.Instance.Active);
    }

    [Test]
    public void A_menu_leads_away_from_either_layout()
    {
        using var game = TestGame.Start(nameof(S803_2_1_PhotoView));
        game.Press("BT_Picture");
        game.Pause(0.6f);
        game.Scene<VeskSceneBase>().MenuNext(VeskSceneDefine.eSCENE.S100_Home);
        game.WaitForScene(nameof(S100_Home));
    }
}
