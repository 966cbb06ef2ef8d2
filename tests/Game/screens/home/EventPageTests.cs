using GameEvent;
using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class EventPageTests : HomeTest
{
    private const string Page = nameof(S1000_1_EventHome);

    private S1000_1_EventHome Scene => game.Scene<S1000_1_EventHome>();

    [TestCase("backButton", eSCENE.S100_Home)]
    [TestCase("questButton", eSCENE.S200_1_QuestHome)]
    [TestCase("gachaButton", eSCENE.S350_1_GachaView)]
    [TestCase("orderButton", eSCENE.S111_Coupon)]
    public void A_button_leads_on_once_the_page_has_faded_in(string button, eSCENE target)
    {
        Start(Page);
        var point = Canvas.ToUnits(game.PixelOf(button) ?? default);
        game.Click(point.X, point.Y);
        Scene.MenuNext(target);
        game.Pause(2);
        Assert.That((VeskGame.RunningScene, Scene.status.lv.Text, Scene.status.maxAp.Text), Is.EqualTo((Page, "5", "25")));

        game.Click(point.X, point.Y);
        game.WaitForScene($"{target}");
    }

    [Test]
    public void The_help_opens_by_itself_only_at_the_first_visit()
    {
        Start(Page, setup => setup with { OpensHelp = true });
        game.Press("BT_CLOSE");
        GoTo(eSCENE.S1000_1_EventHome);
        game.Pause(1);
        Assert.That(MiniTutorialView.Instance.Active, Is.False);
        game.Press("explainButton");
        Assert.That(MiniTutorialView.Instance.Active);
    }

    [Test]
    public void Without_an_event_or_its_banner_the_player_is_told_and_led_back([Values] bool hasEvent)
    {
        Start();
        if (hasEvent) wire.Disturb("banner_event_1_explain.bundle", Wire.Refuse);
        else Answer("/event/home", new ResponseEventHome());
        game.Press("BT_Home_Banner");
        ExpectDialog("データのダウンロードに失敗しました。");
        Go("BtQs_C", Home);
    }

    [Test]
    public void After_midnight_it_still_knows_the_player()
    {
        Start();
        game.Clock.Advance(TimeSpan.FromDays(1));
        Go("BT_Home_Banner", Page);
        Assert.That(Scene.status.lv.Text, Is.EqualTo("5"));
    }

    [Test]
    public void A_slow_server_is_waited_for()
    {
        Start();
        wire.Disturb("/event/home", Wire.Silence);
        game.Press("BT_Home_Banner");
        game.Pause(10);
        Assert.That(Scene.ButtonActive, Is.False);
        wire.Deliver(wire.SentTo("/event/home").Single());
        game.WaitUntil(() => Scene.ButtonActive);
    }

    [Test]
    public void An_image_text_keeps_each_character_in_its_slot()
    {
        Start(Page);
        var (status, digits) = (Scene.status, Scene.status.lv);
        foreach (var (text, shown) in ((string, string)[])[("1234", "123"), ("7", "7  "), ("1x2", "1 2")])
        {
            digits.Text = text;
            var pictures = digits.images.Select(slot => slot.GameObject.ActiveSelf ? slot.image!.Sprite : null);
            Assert.That(pictures, Is.EqualTo(shown.Select(digits.data!.GetSprite)));
        }

        status.SetTimer(new TimeSpan(25, 1, 30));
        Assert.That(status.apTime.Text, Is.EqualTo("あと01:01:30"));
        Assert.That(status.apTime.images.Select(slot => slot.GameObject.ActiveSelf), Is.All.True);
    }

    [Test]
    public void The_board_shows_its_counts_and_the_orders_of_the_tab_that_is_on()
    {
        Start("Parts");
        ChooseTab(6);
        game.Step();
        var world = game.Host.World;
        var tabs = world.FindComponents<Tab>();
        Assert.That(tabs.Select(tab => tab.toggle.IsOn), Is.EqualTo([true, false]));
        Assert.That(world.FindComponent<ItemCount>()!.number.Text, Is.EqualTo("  1,234,567"));

        tabs[1].Set(true);
        world.FindComponent<OrderList>()!.Init([1]);
        Assert.That(tabs[0].toggle.IsOn, Is.False);
        Assert.That(
            world.FindComponents<Order>()
                .Select(row => (row.orderData.name.Value, row.rewardData.count.Value, row.rewardData.icon.Enabled)),
            Is.EqualTo([("夜の見まわり", "400", true), ("あとかたづけ", "500", true), ("屋台の組み立て", "100", true)]));
    }
}
