/*
 * Tests what the title screen offers besides the start: music, account transfer, clearing the
 * cache, notices and the help pages. Every test begins on the title, opened by the setup. Effects
 * are read where they leave the game, that is in the requests on the wire, the addresses given to
 * the browser and the saved local data.
 */
using System.Text;
using VeskNetwork.Manager;

namespace Game.Tests;

public class TitleTests : HomeTest
{
    [SetUp]
    public void OpenTitle() => Start("TITLE");

    [Test]
    public void The_title_has_its_own_music() =>
        game.WaitUntil(() => SoundManager.Instance.audioSources["BGM"] is { IsPlaying: true, Clip.Name: "title" });

    [Test]
    public void The_account_id_is_posted_only_after_a_yes_and_only_in_the_body()
    {
        game.Press("BT_RightUpper");
        game.Press("BtSP_L");
        // BtSP_L is the no of the question, after which nothing may have been sent. The same
        // question is then answered with yes.
        Assert.That(wire.SentTo("/update/top"), Is.Empty);

        game.Press("BT_RightUpper");
        game.Press("BtSP_R");
        game.Expect("Text/Title", "データのバックアップと引き継ぎ");
        var (post, id) = (wire.SentTo("/update/top").Single(), ApiCaller.Instance.UUID);
        Assert.That(Encoding.UTF8.GetString(post.Upload!), Is.EqualTo($"UUID={id}"));
        // The id must be missing from the address and from every logged line, as both may be kept
        // in places that the body doesn't reach.
        Assert.That(game.Logged.Append(post.Url.AbsoluteUri), Has.None.Contains(id));
    }

    [Test]
    public void Clearing_the_cache_resets_the_teams_and_keeps_the_account_and_all_that_it_does_not_speak_of()
    {
        var session = ApiCaller.Instance;
        // Four values are changed and saved first. Only the team name may fall back to its
        // default; volume, background and the seen tutorial must come through.
        var set = session.GetDataSet(0);
        (set.teamName, set.option.BGMVolme, set.GetCostume(5).BackGroundID) = ("放課後", 1, 3);
        set.SetMiniTutorial("101_1");
        session.SaveLocaldata();
        game.Press("BT_RightUpper2");
        game.Press("BtSP_R");
        Assert.That((session.cache.player_pack, session.IsPlayerPrefHasKeyUUID()), Is.EqualTo(((Packdata.Player?)null, true)));

        // Reading the data back shows that the reset was saved and not merely made in memory.
        session.LoadLocaldata();        // as after a restart
        set = session.GetDataSet(0);
        Assert.That((set.teamName, set.option.BGMVolme, set.GetCostume(5).BackGroundID, set.IsMiniTuroeial("101_1")),
            Is.EqualTo(("Team A", 1, 3, true)));
    }

    [TestCase("BT_RightLower", "/platform/api/information?game_id=1&device=sp")]
    [TestCase("BT_EMARK", "/about.html?utm_source=solumea&utm_medium=app")]
    public void Notices_and_the_site_open_in_the_browser(string button, string address)
    {
        game.Press(button);
        Assert.That(game.Device.OpenedAddresses.Single(), Does.EndWith(address));
    }

    [Test]
    public void A_page_covers_the_title_follows_its_links_and_goes_back()
    {
        game.Press("BT_LeftUpper");
        game.Expect("Text/Title", "お問い合わせ");
        // Null for both means that the start button can't be hit through the page, and that the
        // first page has nothing to return to.
        Assert.That((game.PixelOf("BT_Title_Start"), game.Read("BT_PageReturn")), Is.EqualTo(((Vector2?)null, (string?)null)));
        // Scrolls the page by 300 units to bring the link within reach.
        game.Drag(new Vector2(0, -100), new Vector2(0, 200));
        game.Press("BT_PageLink");
        game.Expect("Text/Title", "ヘルプ");
        game.Press("BT_PageReturn");
        game.Expect("Text/Title", "お問い合わせ");
        game.Press("BT_WebViewClose");
        Go("BT_Title_Start", "S100_Home");
    }
}
