using ZevLib;

namespace Game.Tests;

public sealed class ButtonTests : ControlTest
{
    /// <summary>Apart from the tap that any press on the screen makes.</summary>
    private static IEnumerable<string> Sounding =>
        from source in Host.Current.World.FindComponents<AudioSource>()
        where source.IsPlaying && source.Clip!.Name != "se_0002"
        select source.Clip!.Name;

    [SetUp]
    public void LoadSounds()
    {
        SoundResourceManager.Instance.LoadSEResident();
        game.WaitUntil(() => SoundResourceManager.Instance.IsReadySEResident);
    }

    [TestCase("BT_OK", "se_0003")]
    [TestCase("BT_Shop_Return", "se_0004")]
    [TestCase("BT_return", "se_0003")]
    public void A_press_that_a_screen_takes_moves_and_sounds_and_comes_to_rest(string name, string sound)
    {
        var button = Show($"button {name}").GetButtonGameObject(name);

        game.Press(name);
        Assert.That(Playing(button), Is.EqualTo("on"));
        Assert.That(Sounding, Is.EqualTo([sound]));

        game.Pause(0.5f);
        Assert.That(Playing(button), Is.EqualTo("default"));
    }

    [TestCase("unheeded", 1, "default")]
    [TestCase("disabled", 0, "off")]
    [TestCase("none", 0, "none")]
    [TestCase("locked", 0, "default")]
    public void A_button_that_is_off_or_unheeded_stays_still_and_silent(string state, int clicks, string look)
    {
        var view = Show("button BT_A");
        Reacts = state != "unheeded";
        if (state == "disabled") view.SetButtonEnable("BT_A", false);
        if (state == "none") view.SetButtonNone("BT_A", false);
        if (state == "locked") view.SetButtonEnable(false);

        game.Click(0, 0);

        Assert.That(Clicks, Has.Count.EqualTo(clicks));
        Assert.That(Playing(view.GetButtonGameObject("BT_A")), Is.EqualTo(look));
        Assert.That(Sounding, Is.Empty);
    }

    [Test]
    public void A_button_that_its_own_press_switches_off_looks_off_afterwards()
    {
        var view = Show("button BT_A");
        Reacts = false;     // the listener below does
        new EventListener(info =>
        {
            if (info.type != EventTrigger.Type.PointerClick) return false;
            view.SetButtonEnable("BT_A", false);
            return true;
        }).Entry();
        game.Step();

        game.Press("BT_A");
        game.Pause(0.5f);

        Assert.That(Playing(view.GetButtonGameObject("BT_A")), Is.EqualTo("off"));
    }

    [Test]
    public void A_renamed_button_reports_its_new_name_and_id()
    {
        var view = Show("button BT_A");
        view.SetButtonName("BT_A", "BT_B");
        view.SetButtonID("BT_B", 7);

        game.Press("BT_B");

        Assert.That(Clicks, Is.EqualTo(["BT_B 7"]));
        Assert.That(view.HasButton("BT_A"), Is.False);
    }

    [Test]
    public void The_highlight_follows_the_press_and_leaves_the_button_before()
    {
        var view = Show("button BT_%each each=[0 1] x=%each00 size=80");
        var highlight = new ANIME_STATE();

        foreach (var name in (string[])["BT_0", "BT_1"])
        {
            game.Press(name);
            highlight.Init(view, name, "select_on");
            highlight.UpdateAnim();
            game.Pause(0.5f);
        }

        Assert.That(Playing(view.GetButtonGameObject("BT_0")), Is.EqualTo("default"));
        Assert.That(Playing(view.GetButtonGameObject("BT_1")), Is.EqualTo("select_on"));
    }

    [Test]
    public void A_tab_strip_answers_only_its_own_tabs()
    {
        var view = Show("""
            tabs SwitchTab/Upper y=100 size=600x54 "a" "b" "c"
            tabs SwitchTab/Lower y=-100 size=600x54 "d" "e" "f"
            """);
        List<string> chosen = [];
        var upper = view.InitSwitchTab("Upper", 1, index => chosen.Add($"upper {index}"))!;
        view.InitSwitchTab("Lower", 0, index => chosen.Add($"lower {index}"));
        game.Step();

        game.Click(200, 100);
        game.Pause(0.5f);

        Assert.That(chosen, Is.EqualTo(["upper 1", "lower 0", "upper 2"]));
        Assert.That(upper.tabList.Select(Playing), Is.EqualTo(["default", "default", "select_on"]));
        Assert.That(upper.tabList.Select(tab => tab.SiblingIndex), Is.EqualTo([1, 0, 2]), "The chosen tab is on top, then the earlier.");
        Assert.That(upper.tabList.Select(tab => tab.GetComponentBelow<Text>()!.Color == Color.White), Is.EqualTo([false, false, true]));
    }
}
