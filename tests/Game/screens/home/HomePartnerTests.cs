using Desktop;
using ScenarioWriter.Brelk.Components;
using VeskNetwork.Api;
using VeskNetwork.Manager;
using static VeskSceneDefine;
using Kind = CommunicationCharacter.tag;

namespace Game.Tests;

public sealed class HomePartnerTests : HomeTest
{
    private CommunicationCharacter Partner => People._m_partner!;

    private string Motion => Partner.Controller!.autoMotionAdapter!.animator!.StateOf(0).Name;

    [Test]
    public void The_partner_greets_and_answers_a_touch_but_not_one_beside_or_on_a_dialog()
    {
        Start();
        ExpectGreeting(Partner);
        game.WaitUntil(() => game.Read(Balloon) == null);

        game.Click(250, 0);
        DialogManager.Instance.OpenText("", "", null);
        game.Pause(1);
        game.Click(-192, 0);
        Assert.That(game.Read(Balloon), Is.Null);
        DialogManager.Instance.Close();
        game.Pause(1);

        TouchHead(Partner);
        Assert.That(LinesOf(Partner, "chat"), Has.Member(game.Read(Balloon)));
        TouchBody(Partner);
        Assert.That(LinesOf(Partner, "tap_begin"), Has.Member(game.Read(Balloon)));
        game.WaitUntil(SoundManager.Instance.isPlayVoice);
        Assert.That(Partner.Controller!.faceAnimator!.isTalking);
        Assert.That(Motion, Is.Not.EqualTo("st_motion_pos_00010"));
    }

    [Test]
    public void Each_part_of_the_day_has_its_greeting_and_a_special_day_comes_before_it()
    {
        var kinds = Enumerable.Range(0, 24).Select(hour => $"{CommunicationCharacter.GreetingAt(hour)}".Split('_')[1][..2]);
        Assert.That(string.Join(' ', kinds), Is.EqualTo("mi mi mi mi mi mi mo mo mo mo da da da da ev ev ev ev ni ni ni ni mi mi"));

        Start();
        Assert.That(GreetingWith(Kind.specified_birthday_character, priority: 5), Is.EqualTo("specified_birthday_character"));
        Assert.That(GreetingWith(Kind.specified_greet_character, priority: 5), Is.EqualTo("specified_greet_character"));

        string? GreetingWith(Kind kind, int priority)
        {
            var line = new Packdata.Communication { character_id = Partner._m_charaID, tag = $"{kind}", line = $"{kind}", priority = priority };
            Partner.SetupCommunication(Partner._m_charaID, [line]);
            Partner.PlayVoiceStart();
            return game.Read(Balloon);
        }
    }

    [Test]
    public void The_12th_and_the_21st_tap_change_the_answer_and_20_seconds_of_peace_begin_anew()
    {
        Start();
        for (var tap = 1; tap <= 21; tap++) Tap(tap < 12 ? "tap_begin" : tap < 21 ? "tap_more" : "tap_end_lowlove");
        game.Pause(19);
        Tap("tap_end_lowlove");
        game.Pause(20.2f);
        Tap("tap_begin");

        void Tap(string kind)
        {
            TouchBody(Partner);
            Assert.That(LinesOf(Partner, kind), Has.Member(game.Read(Balloon)), kind);
        }
    }

    [Test]
    public void A_line_without_a_gesture_of_its_own_gets_a_nod()
    {
        Start();
        for (var touches = 0; touches < 20 && game.Read(Balloon)?.StartsWith("バス？") != true; touches++) TouchHead(Partner);
        game.Step();

        Assert.That(game.Read(Balloon), Does.StartWith("バス？"));
        Assert.That(Motion, Is.EqualTo("st_motion_pos_00140"));
    }

    [Test]
    public void Every_line_fits_the_balloon_with_the_longest_names()
    {
        Start();
        game.WaitAndRead(Balloon);
        var speech = game.Host.World.FindComponent<ScenarioWriterText>()!;
        var lines = File.ReadLines(Path.Combine(Folders.Root, "content", "world", "lines.tsv")).Skip(1).Select(line => line.Split('\t')[2]);
        Assert.That(lines.Where(line => !Fits(line)), Is.Empty);

        bool Fits(string line)
        {
            speech.Text = line.Replace("主人公", new('あ', VeskDefine.USERNAME_LEN_MAX))
                .Replace("ニックネーム", new('あ', VeskDefine.NICKNAME_LEN_MAX));
            return speech.PreferredHeight <= speech.GameObject.Size.Y;
        }
    }

    [Test]
    public void Every_line_has_a_moment_at_which_it_is_said_and_a_face_that_exists()
    {
        Kind[] answers = [Kind.chat, Kind.tap_begin, Kind.tap_more, Kind.tap_end_lowlove, Kind.tap_end_highlove];
        var said = Enumerable.Range(0, 24).Select(CommunicationCharacter.GreetingAt)
            .Concat([.. answers, Kind.login, Kind.specified_birthday_character]).Select(kind => $"{kind}").ToHashSet();
        var faces = TestGame.Sources.Table("content/characters/faces.tsv").Select(row => row["face"]).ToHashSet();
        var lost = TestGame.Sources.Table("content/world/lines.tsv").Where(row => !said.Contains(row["tag"]) || !faces.Contains(row["face"]));
        Assert.That(lost.Select(row => row.Mistake($"{row["tag"]} {row["face"]}").Message), Is.Empty);
    }

    [Test]
    public void The_partner_with_two_faces_says_the_lines_of_the_one_that_came()
    {
        Start();
        var update = ApiFactory.getInstance().API_PlayerUpdate;
        update.Request.fav_character = ParamUtility.GetCharacterByID(16, ApiCaller.Instance.cache.characters!)!.db_character.id;
        var call = ApiCaller.Instance.ExecAPI(update);
        game.WaitUntil(() => call.IsDone);
        for (var visits = 0; visits < 20 && Partner._m_charaID != 17; visits++) GoTo(eSCENE.S100_Home);

        Assert.That(Partner.Controller!.characterID, Is.EqualTo(17));
        ExpectGreeting(Partner);
    }

    [TestCase(12, 0.97, 1)]
    [TestCase(22, 0.85, 0.97)]
    public void The_partner_stands_in_the_light_of_the_room(int hour, double least, double most)
    {
        Start(change: setup => setup with { Now = new DateTime(2026, 5, 13, hour, 0, 0) });
        var light = LayerManager.Instance.GetLight().Color;

        Assert.That(new[] { light.R, light.G, light.B }, Has.All.InRange(least, most));
    }

    [TestCase(Home)]
    [TestCase("Figures")]
    public void A_screen_whose_figure_cannot_be_had_opens_with_the_place_empty(string screen)
    {
        Start(screen, setup => setup with { Server = options => options with { ArchiveFolder = options.GameDataFolder } });

        Assert.That(game.Logged, Has.Some.Contains("cannot be built"));
        Assert.That(game.Host.World.FindComponents<ModelRenderer>(), Is.Empty);
    }

    [Test]
    public void A_partner_for_whom_the_server_does_not_answer_leads_to_the_title()
    {
        Start(nameof(S103_1_UserStatus));
        wire.Intercept = request => (request.Upload == null ? Wire.Refuse : (Action<HttpRequest>)wire.Deliver)(request);
        game.Press("BtBack");
        game.Expect("Text/Title", "通信エラー");
        wire.Intercept = null;
        game.Press("BtQs_C");
        game.WaitForScene("TITLE");
    }

    [Test]
    public void With_the_developers_switch_off_nobody_is_at_home()
    {
        Start();
        StatusManager.Instance.SceneData.Debug.Communication = false;
        GoTo(eSCENE.S100_Home);
        game.Pause(15);
        Assert.That(game.Host.World.FindComponents<VeskCharacterController>(), Is.Empty);
    }
}
