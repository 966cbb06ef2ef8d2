using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static UIStatusAllParamBadge004;

namespace Game.Tests;

public class WidgetTests : ControlTest
{
    private const string Face = "2DCharacter/Character_sd/minichr2d_0005";
    private const string OtherFace = "2DCharacter/Character_sd/minichr2d_0006";

    [TestCase(12, 2, true, "12  +2")]     // the label is a picture, and says nothing
    [TestCase(1, 0, true, "1  -")]
    [TestCase(0, 1, true, "- - +1")]
    [TestCase(12, 0, false, "- - -")]
    public void A_badge_shows_level_and_convergence_only_when_it_has_them(int level, int convergence, bool showsLevel, string shown)
    {
        var icon = Show("use badge_icon").CreateParamTag<UIStatusAllParamBadge>();
        icon.SetParam(null);
        Assert.That(Shown("ico_rea"), Is.EqualTo("-"));

        icon.SetParam(new() { _m_level = level, _m_syuusoku = convergence, _m_levelFlag = showsLevel, _m_rarity = 3 });
        Assert.That(Shown("ico_rea", "ImageText/BadgeLvImgTxt", "Badge/LvText", "ImageText/BadgeShuImgTxt"), Is.EqualTo($"2 {shown}"));
    }

    [Test]
    public void An_item_cell_is_hidden_until_the_picture_that_was_asked_for_last_has_come()
    {
        var view = Show("use item_cell");
        UIStatusWdItemM001 Cell() => view.CreateParamTag<UIStatusWdItemM001>();
        Cell().SetParam(UIStatusWdItemM001.NoStamp, image: null, Face);
        Cell().SetParam(UIStatusWdItemM001.NoStamp, image: null, assetID: "");
        game.WaitUntil(() => TagManager.GetResourceSprite(Face) != null);
        Assert.That(Shown("Icon/DummyImg"), Is.EqualTo("-"));

        Cell().SetParam(UIStatusWdItemM001.ReceivedStamp, image: null, OtherFace);
        Assert.That(Shown("ico_stamp"), Is.EqualTo("-"));
        game.WaitUntil(() => Shown("ico_stamp") == "1");
        Assert.That(Cell().GetImage(), Is.SameAs(TagManager.GetResourceSprite(OtherFace)));
    }

    [Test]
    public void A_dye_cell_heeds_what_it_was_told_last_and_does_without_an_icon_that_fails()
    {
        var view = Show("use dye_cell");
        UISensyokuzai004 Cell() => view.CreateParamTag<UISensyokuzai004>();
        void Fill(string icon) => Cell().SetParamOnNoSync("赤", icon, default, default, UISensyokuzai.TOPIC.PT, soldout: false);
        Fill(Face);
        Cell().Hide();
        game.WaitUntil(() => TagManager.GetResourceSprite(Face) != null);
        Assert.That(Shown("Text/On_Txt"), Is.EqualTo("-"));

        Fill(OtherFace);
        Fill("Icon/Item/item_9999");
        game.WaitUntil(() => Shown("Text/On_Txt") == "赤" && TagManager.GetResourceSprite(OtherFace) != null);
        Assert.That(Cell().GetImage("Icon", "Icon_Item"), Is.Null);
        Assert.That((Cell().IsActive("Icon", "Icon_PT_R"), Cell().IsActive("Icon", "Icon_PT_L")), Is.EqualTo((true, false)));
    }

    [Test]
    public void The_purse_changes_between_an_amount_and_a_pair()
    {
        var purse = Show("use purse").CreateParamTag<UIStatusAllParam001>();
        string[] parts = ["ico_para", "ImageText/ImageTxt_UserCoin", "ImageText/ImageTxt_UserAp", "ImageText/ImageTxt_UserMaxAP"];
        purse.SetParamBadge(25, 100);
        Assert.That(Shown(parts), Is.EqualTo("2 - 25 100"));
        purse.SetParamCoin(999_999_999);
        Assert.That(Shown(parts), Is.EqualTo("0 999_999_999 - -"));
        var coins = purse.GetGameObject("ImageText", "ImageTxt_UserCoin")!.GetComponent<SpriteStudioEngineCustomImageText>()!;
        Assert.That(coins.limitNum, Is.AtLeast(coins.text.Length));
    }

    [TestCase(2, 3, "達成度 2/3 0.667", false)]
    [TestCase(3, 3, "達成済 3/3 1", true)]
    [TestCase(0, 0, "達成度 0/0 0", true)]
    public void An_order_is_stamped_at_its_goal(int done, int goal, string shown, bool isStamped)
    {
        var row = Show("use order_row").CreateParamTag<UIStatusAllParamList002>();
        row.SetParam(new() { orderComp = done, orderCompMax = goal });
        Assert.That(Shown("Text/Txt_Complete", "ImageText/ImgTextAchive", "Slider/Value"), Is.EqualTo(shown));
        Assert.That(row.IsActive("Icon", "OrderStamp"), Is.EqualTo(isStamped));
    }

    [TestCase("1.02:59:00", "受取期限　あと1日02時間")]
    [TestCase("00:59:00", "受取期限　あと1時間未満")]
    public void A_present_says_how_long_it_waits(TimeSpan left, string text)
    {
        var row = Show("text Text/Name_Txt\ntext Text/Date_Txt\ntext Text/Get_Txt width=280\nuse item_cell");
        row.As<UIStatusAllParamList001>().SetParam(new() { _m_span = left });
        Assert.That(Shown("Text/Get_Txt"), Is.EqualTo(text));
    }

    [TestCase(eMODE.MEMBER, "みさき - 7 100 - 9 -")]
    [TestCase(eMODE.QUEST, "みさき - 7 - 2章 - つづく")]
    [TestCase(eMODE.COMMON, "- みさき - - - - -")]
    public void A_member_card_shows_what_its_mode_is_about(eMODE mode, string shown)
    {
        var page = new UIStatusAllParamChara001.TInfoPage();
        page._m_members = [.. page._m_members.Select(_ => new UIStatusAllParamChara001.TInfoMember
        {
            _m_open = true, _m_name = "みさき", _m_love = 7, _m_hp = 100, _m_text = "2章", _m_to_be_continue = true,
            _m_badge_sub = new() { _m_level = 9, _m_rarity = 1 },
        })];
        Show("use member_page").As<UIStatusAllParamChara001>().SetParam(page, mode);
        Assert.That(Shown("Text/TxtName", "Text/TxtNameForce", "ImageText/ImgTxtHeart", "ImageText/ImgTxtHp", "Text/TxtKaihou",
            "ImageText/BadgeLvImgTxt", "Icon/Continue_00"), Is.EqualTo(shown));
    }

    [TestCase(eMODE.MEMBER, "みさき 70 100 - 9")]
    [TestCase(eMODE.QUEST, "みさき 70 - 4章まで開放済み -")]
    [TestCase(eMODE.COMMON, "- - - - 9")]
    public void A_member_card_can_be_filled_from_a_member(eMODE mode, string shown)
    {
        var member = new Packdata.Member
        {
            master_character = new() { name = "みさき" }, db_character = new() { love_exp = 70 }, total_hp = 100,
            db_main_badge = new() { level = 9 }, master_main_badge = new() { rarity = 1, asset_id = "Badge/badge_00001.bundle" },
        };
        Show("use member_card").As<UIStatusAllParamBadge004>().SetParam(member, mode);
        Assert.That(Shown("Text/TxtName", "ImageText/ImgTxtHeart", "ImageText/ImgTxtHp", "Text/TxtKaihou", "ImageText/BadgeLvImgTxt"),
            Is.EqualTo(shown));
    }

    [Test]
    public void Only_people_who_were_met_can_be_pressed_and_a_badge_comes_back_into_a_place_that_was_empty()
    {
        var view = Show("use member_page");
        var page = new UIStatusAllParamChara001.TInfoPage();
        page._m_members[2]._m_open = true;
        view.As<UIStatusAllParamChara001>().SetParam(page, eMODE.MEMBER);
        page._m_members[2]._m_badge_main = new() { _m_level = 1, _m_rarity = 1 };
        view.As<UIStatusAllParamChara001>().SetParam(page, eMODE.MEMBER);

        game.Step();
        game.Click(-140, 100);
        game.Click(140, 100);
        game.Press("BadgeRect");
        Assert.That(Clicks.Where(click => click.StartsWith('B')), Is.EqualTo(["BT_CharaSelect02 2", "BadgeRect 2"]));
    }

    /// <summary>What the parts say, with a dash for each that is hidden.</summary>
    private string Shown(params string[] parts) => string.Join(' ', parts.Select(part => game.Read(part) ?? "-"));
}
