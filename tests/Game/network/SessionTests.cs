using VeskNetwork.Api;

namespace Game.Tests;

public sealed class SessionTests : NetworkTest
{
    [Test]
    public void A_player_is_known_again_after_a_restart_and_no_secret_reaches_the_log()
    {
        SignUp();
        var id = Call(Calls.API_Home).player_pack.visible_nuid;
        Assert.That(Game.Logged, Has.Some.Contains("\"nsid\":\"\""));
        foreach (var secret in new[] { Session.UUID, Session.NativeSessionID, Session.SharedSecurityKey! })
            Assert.That(Game.Logged, Has.None.Contains(secret));

        Restart();
        LogIn();
        Assert.That(Call(Calls.API_Home).player_pack.visible_nuid, Is.EqualTo(id));
    }

    [Test]
    public void An_unknown_installation_is_sent_to_register_and_is_on_the_disk_before_the_server_hears_its_name()
    {
        Session.GenerateUUID();
        Session.LoginChain(onAccountError: () => Ends.Add("no account"));
        Assert.That(TakeEnds(), Is.EqualTo("no account"));

        var onDisk = "";
        Wire.Disturb("/system/new_user", request =>
        {
            onDisk = File.ReadAllText(Game.Host.Files.PathOf(Preferences.FileName));
            Wire.Deliver(request);
        });
        Session.RegisterChain(null, new Dictionary<string, Action> { ["1005"] = () => Ends.Add("too short") }, null, null, "あ");
        Assert.That(TakeEnds(), Is.EqualTo("too short"));
        Assert.That(onDisk, Does.Contain(Session.UUID));
    }

    [Test]
    public void A_key_that_is_replaced_is_kept()
    {
        Session.SaveUUID();
        var first = Session.UUID;
        Session.GenerateUUID();
        Session.SaveUUID();
        Game.Step();
        Assert.That(File.ReadAllText(Game.Host.Files.PathOf(Preferences.FileName)), Does.Contain(first).And.Contain(Session.UUID));
    }

    [Test]
    public void No_account_is_made_whose_password_cannot_be_saved()
    {
        Directory.CreateDirectory(Game.Host.Files.PathOf(Preferences.FileName + ".new"));
        Session.GenerateUUID();
        Session.RegisterChain(_ => Ends.Add("in"), null, null, null, "転校生");
        Assert.That((TakeEnds(), Wire.SentTo("/system/new_user").Count), Is.EqualTo(("screen: fatal 1002", 0)));
    }

    [TestCase("/system/login_prepare", 400, """{"error":"9999"}""", "screen: fatal 9999")]
    [TestCase("/native/session", 200, """{"nativeSessionId":"only one"}""", "platform failed")]
    [TestCase("/native/session", 502, "<html>", "platform failed")]
    [TestCase("/system/new_user", 400, """{"error":"1003"}""", "screen: fatal 1003")]
    [TestCase("/system/login", 400, """{"error":"2001"}""", "screen: fatal 2001")]
    public void No_step_of_a_registration_fails_in_silence(string path, int status, string body, string end)
    {
        Wire.Disturb(path, Answer(status, body));
        Session.GenerateUUID();
        Session.RegisterChain(_ => Ends.Add("in"), null, () => Ends.Add("platform failed"), null, "転校生");
        Assert.That(TakeEnds(), Is.EqualTo(end));
    }

    [TestCase(0)]
    [TestCase(3600)]
    [TestCase(-20 * 3600)]
    public void The_cache_lasts_until_the_device_s_day_turns_whatever_the_server_s_clock_says(int serverAhead)
    {
        SignUp();
        var home = Call(Calls.API_Home);
        home.server_time = Session.GetCurrentLocalUT() + serverAhead;
        Calls.API_Home.CacheResult(home);
        Assert.That(Session.cache.lastUpdateUt, Is.EqualTo(home.server_time));

        var midnight = Time.LocalNow.Date.AddDays(1);
        Game.Clock.Advance(midnight - Time.LocalNow);
        Assert.That(Session.cache.TryGetFavoriteCharacter()?.db_character.id, Is.EqualTo(home.player_pack.db_player.fav_character));

        Game.Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.That((Session.cache.TryGetPlayerPack(), Session.cache.characters), Is.EqualTo(((object?)null, (object?)null)));
        Assert.That(Session.cache.costumes, Is.SameAs(home.costumes));
        var now = Session.GetCurrentServerUT();
        Assert.That((Session.IsNeedToRefresh(now - 1), Session.IsNeedToRefresh(now)), Is.EqualTo((true, false)));
    }

    [TestCase(0)]
    [TestCase(5000)]
    public void A_lid_that_closes_over_home_s_answer_does_not_put_the_clock_wrong(int serverAhead)
    {
        SignUp();
        var home = Call(Calls.API_Home);
        home.server_time = Session.GetCurrentLocalUT() + serverAhead;
        Calls.API_Home.CacheResult(home);
        var late = Calls.API_Home;
        Game.Clock.Advance(TimeSpan.FromHours(9));
        late.CacheResult(home);
        Assert.That(Session.ut_offset, Is.EqualTo(serverAhead));
    }

    [TestCase(10, 601, 47)]
    [TestCase(10, 600, 48)]
    [TestCase(10, 1, 49)]
    [TestCase(10, -5, 50)]
    [TestCase(60, 900, 60)]
    public void AP_follows_the_server_s_clock(int stored, int fullIn, int ap)
    {
        var serverNow = Session.GetCurrentLocalUT() + 5000;
        Session.CalibrateServerTime(new() { server_time = serverNow });
        var player = new Packdata.Player { db_player = new() { ap = stored, max_ap = 50 }, max_ap_estimated_ut = serverNow + fullIn };
        Assert.That((player.GetCurrentAp(), player.GetTimespanUntilMaxAp().TotalSeconds), Is.EqualTo((ap, Math.Max(fullIn, 0))));
    }

    [Test]
    public void A_quest_starts_with_the_repaired_team_and_writes_back_what_it_cost()
    {
        SignUp();
        var members = Call(Calls.API_MemberList);
        var ap = members.player_pack.GetCurrentAp();
        var quest = Call(Calls.API_QuestList).new_quests[0].master_quest;
        var status = StatusManager.Instance.SceneData.Quest;
        (status._m_statusID, status._m_actionCount) = (3, 4);

        var party = Session.GetQuestPartyList(0);
        var run = Call(Calls.API_QuestStart, request => (request.quest_id, request.members) = ((int)quest.id, party));
        var firstFour = members.characters[..4].Select(pack => pack.master_character.id);
        Assert.That(party.Select(member => member.character_id), Is.EqualTo(firstFour));
        Assert.That(Session.cache.TryGetPlayerPack()!.GetCurrentAp(), Is.EqualTo(ap - quest.required_ap));
        Assert.That(Session.cache.badges, Is.SameAs(run.user_resources!.badges));
        Assert.That((status._m_statusID, status._m_actionCount), Is.EqualTo((0, 0)));
    }

    [Test]
    public void Addresses_follow_the_content_version_and_other_machines_need_https()
    {
        var version = Call(Calls.Api_CdnVersion).version;
        Assert.That(Config.GetBundleURL(), Is.EqualTo($"{VeskGame.Options.Server}content/{version}/cdn/AssetBundles/Android/"));
        Assert.That(Config.GetDravikRegisterURL(), Is.EqualTo($"{VeskGame.Options.Server}platform/ntv/1/reg/top?type=2"));
        Assert.That(VeskGame.Start(Game.Host, new GameOptions { Server = new Uri("http://game.example/") }), Does.Contain("https"));
    }
}
