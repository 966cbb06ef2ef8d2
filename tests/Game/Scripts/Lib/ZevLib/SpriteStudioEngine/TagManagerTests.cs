using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public sealed class TagManagerTests : ControlTest
{
    [Test]
    public void The_first_of_two_equal_tags_wins_and_a_widget_sees_only_its_own()
    {
        var view = Show("""
            text Text/Name "outer"
            group PARAM/Card
              text Text/Name "inner"
            """);

        view.SetText("Text", "Name", "first");
        view.CreateParamTag<Card>().SetText("Text", "Name", "second");

        Assert.That(ShownParts.FindAll("Text/Name").Select(ShownParts.Read), Is.EqualTo(["first", "second"]));
    }

    [Test]
    public void Binding_takes_hidden_tags_but_neither_hidden_buttons_nor_unmanaged_tags()
    {
        var root = Show("""
            group Box/Hidden hidden
              button BT_A
            object Loose
              + SpriteStudioEngineCustomTag tagType=Box tagName=Loose isManage=false
            """).GetRootObject();
        var view = new TagManager(root);

        Assert.That((view.Has("Box", "Hidden"), view.HasButton("BT_A"), view.Has("Box", "Loose")), Is.EqualTo((true, false, false)));
        Assert.That(view.SearchGameObject("Box", "Loose"), Is.Not.Null);
        Assert.That(view.SearchGameObject("Box", "Hidden"), Is.Null);

        view.Init(root, force: true);
        view.InitButton(root);
        Assert.That((view.HasButton("BT_A"), view.Has("Box", "Loose")), Is.EqualTo((true, true)));
    }

    [Test]
    public void What_a_template_lacks_is_noted_once_and_what_was_destroyed_is_not()
    {
        var view = Show("""
            group PARAM/Card
            image Image/Face
            text Text/Gone "gone"
            """);
        view.GetGameObject("Text", "Gone")!.DestroyNow();

        view.SetButtonEnable("BT_HELP", false);
        view.SetButtonText("BT_HELP", "again");
        view.SetImageText("Image", "Face", "1");
        view.CreateParamTag<Card>().SetImageCell("ico_rea", 1);
        view.CreateParamTag<Card>("Other").SetText("Text", "Name", "bound to nothing");
        view.SetText("Text", "Gone", "late");

        string[] expected =
        [
            "Sample: no button BT_HELP", "Sample: no digits Image/Face", "Sample: no cells ico_rea in Card", "Sample: no group PARAM/Other",
        ];
        Assert.That(MissingParts.Take().Select(part => part.ToString()), Is.EqualTo(expected));
        Assert.That(game.Logged.Where(line => line.StartsWith("Sample")), Is.EqualTo(expected));
    }

    [Test]
    public void A_missing_part_fails_the_test_that_met_it()
    {
        Show("group box").SetButtonActive("BT_HELP", true);

        Assert.That(game.Dispose, Throws.Exception.Message.Contains("Sample: no button BT_HELP"));
        game = TestGame.Start();
    }

    [Test]
    public void All_cells_of_a_name_change_together_but_for_those_that_are_off()
    {
        var view = Show("""
            cells ico_rea
            group Box/Second
              cells ico_rea
            """);

        view.SetImageCell("ico_rea", 1);
        view.SetActive("Box", "Second", "ico_rea", false);
        view.SetImageCell("ico_rea", 3);
        view.SetActive("ico_rea", true);

        Assert.That(ShownParts.FindAll("ico_rea").Select(ShownParts.Read), Is.EqualTo(["3", "1"]));
    }

    [TestCase("size=200")]
    [TestCase("stretch")]
    public void A_picture_that_code_sets_fills_its_box(string place)
    {
        var view = Show($"group box size=200\n  image Image/A {place}");

        view.SetImage("Image", "A", game.Host.BuiltIn.Load<Sprite>("icon_home"));
        game.Step();

        Assert.That(view.GetGameObject("Image", "A")!.Size, Is.EqualTo(new Vector2(200)));
    }

    [Test]
    public void A_mark_in_a_button_can_be_shown_again_after_it_was_hidden()
    {
        var view = Show("""
            button BT_A
              use counter
            """);

        view.SetButtonChildActive("BT_A", "ICON", "Num", false);
        Assert.That(view.IsActive("ICON", "Num"), Is.False);
        view.SetButtonChildActive("BT_A", "ICON", "Num", true);
        Assert.That(view.IsActive("ICON", "Num"), Is.True);
    }

    [Test]
    public void A_slider_takes_a_value_together_with_its_range()
    {
        var view = Show("slider Slider/Count width=400");

        view.SetSliderValue("Slider", "Count", 30, min: 10, max: 50);

        Assert.That(view.GetSliderValue("Slider", "Count"), Is.EqualTo(30));
    }

    [Test]
    public void What_a_player_wrote_is_drawn_character_by_character()
    {
        var view = Show("text Text/Name width=600");
        var text = view.GetComponent<Text>("Text", "Name")!;

        view.SetText("Text", "Name", "<b>a</b>");
        Assert.That(text.Quads.Length, Is.EqualTo(1));
        view.SetPlainText("Text", "Name", "<b>a</b>");
        Assert.That(text.Quads.Length, Is.EqualTo(8));
    }

    [Test]
    public void A_dragged_copy_lets_the_pointer_through()
    {
        var view = Show("""
            button BT_BELOW
            group PARAM/Card x=300 size=200
              button BT_CARD "card"
            """);

        var copy = view.CreateParamTag<Card>().CopyDrag()!;
        game.Click(0, 0);

        Assert.That(copy.GetComponentBelow<SpriteStudioEngineCustomButton>(), Is.Null);
        Assert.That(Clicks, Is.EqualTo(["BT_BELOW 0"]));
    }

    [TestCase(999, 50, 200, "999", "0.25")]
    [TestCase(1000, 5, 0, "1_000", "0")]    // a gauge without a maximum is empty
    [TestCase(1234567, 0, 0, "1_234_567", "0")]
    public void Well_known_tags_show_the_players_status(int coins, int ap, int maxAp, string shownCoins, string shownAp)
    {
        var view = Show("""
            digits ImageText/ImageTxt_UserCoin max=9
            slider Slider/Slider_UserAp width=200 look=ap value=1
            digits ImageText/Text_UserName max=3 "7"
            """);
        var player = StatusManager.Instance.statusData.GetPlayer;
        (player.goldPoint, player.ap, player.maxAp) = (coins, ap, maxAp);

        StatusManager.Instance.SS_SetStateManager.Init(view.GetRootObject()!);

        Assert.That(game.Read("ImageText/ImageTxt_UserCoin"), Is.EqualTo(shownCoins));
        Assert.That(game.Read("Slider/Slider_UserAp"), Is.EqualTo(shownAp));
        Assert.That(game.Read("ImageText/Text_UserName"), Is.EqualTo("7"), "Type and name must both fit.");
    }

    [TestCase(0, "")]
    [TestCase(59, "あと00|00|59")]
    [TestCase(3725.4, "あと01|02|05")]
    [TestCase(360000, "あと100|00|00")]
    public void The_time_until_more_AP_reads_like_a_clock(double seconds, string shown)
    {
        var view = Show("digits ImageText/ImageTxt_Refresh max=11 \"0\"");
        StatusManager.Instance.debugtime = Time.LocalNow.AddSeconds(seconds);

        StatusManager.Instance.SS_SetStateManager.UpDateCheck(view.GetRootObject()!);

        Assert.That(game.Read("ImageText/ImageTxt_Refresh"), Is.EqualTo(shown));
    }

    private sealed class Card : TagManager
    {
        public override string ParamTagName => "Card";
    }
}
