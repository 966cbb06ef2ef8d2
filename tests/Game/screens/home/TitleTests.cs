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
        Assert.That(wire.SentTo("/update/top"), Is.Empty);

        game.Press("BT_RightUpper");
        game.Press("BtSP_R");
        game.Expect("Text/Title", "データのバックアップと引き継ぎ");
        var (post, id) = (wire.SentTo("/update/top").Single(), ApiCaller.Instance.UUID);
        Assert.That(Encoding.UTF8.GetString(post.Upload!), Is.EqualTo($"UUID={id}"));
        Assert.That(game.Logged.Append(post.Url.AbsoluteUri), Has.None.Contains(id));
    }

    [Test]
    public void Clearing_the_cache_resets_the_teams_and_keeps_the_account()
    {
        var session = ApiCaller.Instance;
        session.SetTeamName("放課後", 0);
        session.SaveLocaldata();
        game.Press("BT_RightUpper2");
        game.Press("BtSP_R");
        Assert.That((session.GetDataSet(0).teamName, session.cache.player_pack), Is.EqualTo(("Team A", (Packdata.Player?)null)));
        Assert.That((Preferences.Current.Has(ApiCaller.localDataKey), session.IsPlayerPrefHasKeyUUID()), Is.EqualTo((false, true)));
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
        Assert.That((game.PixelOf("BT_Title_Start"), game.Read("BT_PageReturn")), Is.EqualTo(((Vector2?)null, (string?)null)));
        game.Drag(new Vector2(0, -100), new Vector2(0, 200));
        game.Press("BT_PageLink");
        game.Expect("Text/Title", "ヘルプ");
        game.Press("BT_PageReturn");
        game.Expect("Text/Title", "お問い合わせ");
        game.Press("BT_WebViewClose");
        Go("BT_Title_Start", "S100_Home");
    }
}
