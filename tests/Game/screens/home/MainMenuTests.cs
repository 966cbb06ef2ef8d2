/*
 * Opens the main menu from home or from the side drawer and checks what it shows, which pages it
 * leads to and whether it stays open beneath them. Most tests work on the shared menu and the
 * shared cache of server data, which they change before the menu opens.
 */
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class MainMenuTests : HomeTest
{
    private static bool IsOpen => MainMenuManager.Instance.Active;

    [Test]
    public void The_menu_shows_the_player_as_of_now_and_counts_AP_up()
    {
        Start(nameof(S103_1_UserStatus));
        var cache = ApiCaller.Instance.cache;
        // The pack is replaced, not just altered, so a menu that kept the earlier object would
        // show the old coins.
        cache.player_pack = Json.Copy(cache.player_pack!);
        cache.player_pack.db_player.credit = 1234;
        game.Press("BT_SIDE");
        game.Press("BT_SideMenu_Menu");
        game.Expect("ImageText/ImageTxt_UserCoin", "1_234");
        game.Expect("ImageText/ImageTxt_UserFollowPoint", "1_000");
        game.Expect("ImageText/ImageTxt_UserAp", "20");
        game.Clock.Advance(TimeSpan.FromMinutes(10));
        // Ten minutes bring two points, from 20 to 22, while the menu stays open.
        game.Expect("ImageText/ImageTxt_UserAp", "22");

        Choose("Home");
        game.WaitForScene(Home);
        Assert.That(IsOpen, Is.False);
    }

    [Test]
    public void The_event_has_its_button_only_while_it_runs([Values] bool runs)
    {
        Start();
        if (!runs) ApiCaller.Instance.cache.events = [];
        game.Press("BT_Home_Menu");
        game.Pause(1);
        Assert.That(game.PixelOf(MainMenuManager.GetButtonIndex("BT_Menu_GoMenu")!) != null, Is.EqualTo(runs));
    }

    [Test]
    public void A_double_click_on_the_drawers_handle_only_opens_it()
    {
        Start(nameof(S103_1_UserStatus));
        var handle = Canvas.ToUnits(game.PixelOf("BT_SIDE")!.Value);
        game.Click(handle.X, handle.Y);
        // Three frames lie between the clicks, so the second hits while the drawer has barely
        // begun to move. It must neither shut the drawer nor press what slides under it.
        game.Step(3);
        game.Click(handle.X, handle.Y);
        game.Pause(1);
        Assert.That((VeskGame.RunningScene, game.PixelOf("BT_SideMenu_Badge") != null), Is.EqualTo((nameof(S103_1_UserStatus), true)));
    }

    [Test]
    public void Pages_open_above_the_menu_and_the_legal_notices_in_its_place()
    {
        Start();
        game.Press("BT_Home_Menu");
        // The inquiry is opened twice because each opening has to send its own request with both
        // parameters filled.
        foreach (var (entry, title) in new[] { ("Help", "ヘルプ"), ("Inquiry", "お問い合わせ"), ("Inquiry", "お問い合わせ") })
        {
            Choose(entry);
            game.Expect("Text/Title", title);
            game.Press("BT_WebViewClose");
            Assert.That(IsOpen);
        }

        Assert.That(wire.SentTo("inquiry.html").Select(request => request.Url.Query), Has.Exactly(2).Matches(@"^\?tagname=[^&]+&k=[^&]+$"));

        Choose("LawInfo");
        game.Press("BtSP_C_CENTER", id: 4);
        game.Expect("Text/Txt_NumToll", "400ジュエル");
        game.Expect("Text/Txt_NumFree", "600ジュエル");
        Assert.That(IsOpen, Is.False);
    }

    /// <summary>
    /// Both values are escaped: &amp; becomes %26, = becomes %3D, # becomes %23 and a space %20. A
    /// page that already has a query is continued with &amp; instead of a second question mark.
    /// </summary>
    [TestCase("page", "page?tagname=a%26k%3D&k=%23%20")]
    [TestCase("page?lang=ja", "page?lang=ja&tagname=a%26k%3D&k=%23%20")]
    public void What_the_server_says_cannot_change_the_address_of_the_support_page(string page, string address) =>
        Assert.That(MainMenuManager.InquiryAddress(page, "a&k=", "# "), Is.EqualTo(address));

    /// <summary>
    /// Needs the menu to be open already.
    /// </summary>
    private void Choose(string entry) => game.Press(MainMenuManager.GetButtonIndex($"BT_Menu_{entry}")!);
}
