using VeskNetwork.Manager;
using ZevLib;

namespace Game.Tests;

public sealed class BadgeAlbumTests : BadgeTest
{
    private static readonly Vector2 Left = new(-40, 0);

    private int[] Page => [.. Enumerable.Range(1, 15).Select(frame => IdOf(Icon(frame)))];

    private string? FirstNumber => View.CreateParamTag("ALL_WAKU_BADGE_003_2_01").GetComponent<Text>("Text", "TxtBadgeNo")!.Value;

    [Test]
    public void Flick_wheel_and_arrows_turn_the_pages_and_open_nothing()
    {
        Start("S600_2_1_BadgeView");
        var (firstPage, badge) = (Page, PointOf(Icon(8)));
        Game.Drag(badge, badge - Left);
        Assert.That(FirstNumber, Is.EqualTo("1"));
        Game.Drag(badge, badge + Left);
        Game.Click(badge.X, badge.Y);       // the page is still turning
        Game.Pause(1);
        Game.Wheel(badge, 1);
        Game.Pause(1);
        Assert.That((FirstNumber, IsDialogOpen), Is.EqualTo(("16", false)));
        Assert.That(Page.Concat(firstPage), Is.EquivalentTo(Cache.badges!.Select(owned => (int)owned.master_badge.id)));

        foreach (var notches in (int[])[-1, 1, -1]) Game.Wheel(badge, notches);
        Game.Pause(1);
        Assert.That(Page, Is.EqualTo(firstPage));
        Answer("BT_Album_Next");
        Game.Click(badge.X, badge.Y);
        Game.Expect("Text/TXT_BadgeName", $"　{Owned(Page[7])!.master_badge.name}");
    }

    [Test]
    public void A_filter_that_matches_nothing_leaves_one_empty_page()
    {
        Start("S600_2_1_BadgeView");
        Answer("BT_Album_Next");
        Sort("BT_BadgeView_Sort", 3);
        Assert.That(Page, Is.All.Zero);
        Assert.That(FirstNumber, Is.EqualTo("1"));
        Assert.That((Game.Read("ImageText/ImageTxt_UserAp"), Game.Read("ImageText/ImageTxt_UserMaxAP")), Is.EqualTo(("0", "30")));
    }

    [Test]
    public void Protection_is_sent_at_once_and_outlasts_a_new_sort()
    {
        Start("S600_2_1_BadgeView");
        var id = Page[0];
        Game.Press("BadgeRect", id: 0);
        foreach (var expected in (int[])[0, 1, 0, 1])
        {
            Answer("BT_Lock");
            Assert.That((Owned(id)!.db_badge.is_lock, Icon(1).IsActive("Badge", "Lock")), Is.EqualTo((expected, expected == 1)));
        }

        Answer("BT_CLOSE");
        Sort("BT_BadgeView_Sort");
        Assert.That(Icon(1).IsActive("Badge", "Lock"));
    }

    [TestCase("7003", "S600_2_1_BadgeView")]
    [TestCase("1007", "MAINTENANCE")]
    public void Input_is_on_again_however_the_call_ends(string code, string scene)
    {
        Start("S600_2_1_BadgeView");
        Wire.Disturb("/badge/lock", Wire.Refusal(code));
        Game.Press("BadgeRect", id: 0);
        Answer("BT_Lock");
        Game.WaitForScene(scene);
        Assert.That(EventManager.Instance.Disable, Is.False);
    }

    [Test]
    public void The_counter_takes_off_badges_that_are_gone_and_all_ways_lead_back_to_it()
    {
        Start("S600_1_1_BadgeHome");
        ApiCaller.Instance.SetEquipData(5, 2, 9999, index: 0);
        foreach (var button in (string[])["BT_BadgeHome_BadgeEdit", "BT_BadgeEdit_Sell", "BT_BadgeBuy_Return"]) Game.Press(button);
        Game.WaitForScene("S600_1_1_BadgeHome");

        ApiCaller.Instance.LoadLocaldata();
        var equip = ApiCaller.Instance.GetDataSet(0).FindEquip(5)!;
        Assert.That((equip.main_badge, equip.sub_badge), Is.EqualTo((2, 0)));
    }

    [Test]
    public void Without_its_keepers_picture_the_counter_says_so_and_leads_back()
    {
        Start("S100_Home");
        // It is installed with the game, so no cut wire keeps it away.
        var picture = ResourceManager.Instance.Load(Portrait.Large(2), isBundle: true);
        Game.WaitUntil(() => picture.IsComplete);
        typeof(ResourceItem).GetProperty(nameof(picture.resource))!.SetValue(picture, null);
        Game.Press("BT_Home_Badge");
        Game.WaitForScene("S600_1_1_BadgeHome");
        Answer("BtQs_C");
        Game.WaitForScene("S100_Home");
    }

    private UIStatusAllParamBadge Icon(int frame) => IconOn(View.GetGameObject("PARAM", $"ALL_WAKU_BADGE_003_2_{frame:D2}")!.Children[^1]);
}
