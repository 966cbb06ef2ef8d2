
namespace Game.Tests;

/// <summary>Home's frame, and what stands around most screens: side menu, hint line and wait overlay.</summary>
public class HomeFrameTests
{
    [TestCase(15, 1)]
    [TestCase(21, 2)]
    public void Home_shows_the_hour_and_counts_AP_up(int hour, int background)
    {
        using var game = TestGame.Start(new TestGame.Setup { Scene = "S100_Home", Now = new DateTime(2026, 5, 13, hour, 0, 0) });
        Assert.That((BackgroundManager.Instance._m_bg_id, SoundManager.Instance.isPlayBGM()), Is.EqualTo((background, true)));
        game.Expect("ImageText/ImageTxt_UserLv", "5");
        game.Expect("ImageText/ImageTxt_UserAp", "20");
        game.Expect("ImageText/ImageTxt_Refresh", "あと00|24|55");
        game.Clock.Advance(TimeSpan.FromMinutes(25));
        game.Expect("ImageText/ImageTxt_UserAp", "25");
        game.Expect("ImageText/ImageTxt_Refresh", "");
        game.Clock.Advance(TimeSpan.FromHours(-3));
        game.Expect("ImageText/ImageTxt_UserAp", "0");
    }

    [TestCase(0, null, null)]
    [TestCase(99, "99", null)]
    [TestCase(100, "99", "+")]
    public void A_count_ends_at_99_and_a_plus(int count, string? number, string? plus)
    {
        using var game = TestGame.Start("S100_Home");
        new ViewS100_Home(game.Scene<S100_Home>().uiObjTable[S100_Home.Template]).SetPboxNum(count);
        Assert.That((game.Read("Text/Num"), game.Read("Text/Plus")), Is.EqualTo((number, plus)));
    }

    [Test]
    public void The_side_menu_tells_the_time_leads_home_and_is_shut_on_return()
    {
        using var game = TestGame.Start(nameof(Hinting), typeof(Hinting));
        Assert.That(game.PixelOf("BT_SideMenu_Home"), Is.Null);
        game.Press("BT_SIDE");
        game.Expect("ImageText/ImgTxtTime", "15|00");
        game.Press("BT_SideMenu_Home");
        game.WaitForScene("S100_Home");
        Assert.That(SideMenuManager.Instance.Active, Is.False);

        game.Scene<S100_Home>().Next(VeskSceneManager.Instance.FindScene(nameof(Hinting))!.Value);
        game.WaitForScene(nameof(Hinting));
        Assert.That(game.PixelOf("BT_SideMenu_Home"), Is.Null);
        Assert.That(game.PixelOf("BT_SIDE"), Is.Not.Null);
    }

    [Test]
    public void Hints_take_turns_and_a_screen_without_any_hides_their_panel()
    {
        using var game = TestGame.Start(nameof(Hinting), typeof(Hinting));
        var label = game.Host.World.FindComponents<Text>().Single(text => text.Value == "ひとつめ");
        game.WaitUntil(() => label.Value == "ふたつめ");
        var framesToCross = game.WaitUntil(() => label.Value == "ひとつめ");
        Assert.That(framesToCross * Host.StepSeconds * 50, Is.EqualTo(label.GameObject.Parent!.Size.X + label.PreferredWidth).Within(10));

        game.Scene<Hinting>().SetSceneTitle();
        game.WaitForScene("TITLE");
        Assert.That(label.IsActive, Is.False);
    }

    [Test]
    public void The_wait_overlay_blocks_at_once_but_is_not_seen_during_a_usual_change_of_screen()
    {
        using var game = TestGame.Start("TITLE");
        var sign = game.Host.World.FindComponents<Text>(includeInactive: true).Single(text => text.Value == "よみこみ中…");
        game.Scene<Title>().Next(VeskSceneDefine.eSCENE.TITLE);
        game.WaitUntil(() => sign is { IsActive: true, Alpha: > 0 } || VeskGame.RunningScene != null);
        Assert.That(VeskGame.RunningScene, Is.Not.Null, "It flashed.");

        UIConnectionManager.Instance.Open();
        UIConnectionManager.Instance.Open();
        Assert.That(game.PixelOf("BT_Title_Start"), Is.Null);
        game.Pause(1.5f);
        Assert.That((sign.IsActive, sign.Alpha), Is.EqualTo((true, 1f)));
        UIConnectionManager.Instance.Close();
        game.Step(3);
        Assert.That(sign.IsActive, Is.False);
    }

    public class Hinting : VeskSceneBase
    {
        protected override void LoadEntry() => SetInfoText(["ひとつめ", "ふたつめ"]);
    }
}
