using static VeskSceneDefine;

namespace Game.Tests;

public sealed class HomeVisitorTests : HomeTest
{
    private const string Lines = "/home/communication";

    public enum Moment { Build, Walk, Line }

    private CommunicationCharacter Visitor => People._m_subpartner!;

    private bool IsInReach => Visitor is { IsBuilt: true, Position: { X: > 0.25f and < 0.55f, Y: < 0 } };

    [Test]
    public void A_visitor_comes_running_when_touched_greets_answers_and_leaves_ten_seconds_later()
    {
        Start();
        CallToTheFront();
        Assert.That(Visitor.Position, Is.EqualTo(CommunicationCharacter.NODE_SUB._m_position));
        Assert.That(game.Read("Text/SpeakerName"), Is.EqualTo(Visitor.CharacterPack!.master_character.name));
        game.Pause(8);
        Assert.That(Visitor.Controller!.autoMotionAdapter!.animator!.StateOf(0).Name, Is.EqualTo("st_motion_pos_00010"));

        TouchHead(Visitor);
        Assert.That(LinesOf(Visitor, "chat"), Has.Member(game.Read(Balloon)));
        Assert.That(game.WaitUntil(() => Visitor.Position.X > 0.31f) * Host.StepSeconds, Is.InRange(10, 10.5));
        game.WaitUntil(() => Visitor.CharacterPack == null);
        game.Step();
        Assert.That(game.Host.World.FindComponents<VeskCharacterController>(), Is.EqualTo([People._m_partner!.Controller]));
    }

    [Test]
    public void The_lines_of_each_visitor_are_asked_for_once_and_the_partner_never_visits()
    {
        Start();
        List<Packdata.Character> guests = [];
        while (guests.Distinct().Count() == guests.Count)
        {
            game.WaitUntil(() => Visitor.IsBuilt);
            guests.Add(Visitor.CharacterPack!);
            Visitor.SetupSub();
            game.Step(2);
        }

        Assert.That(wire.SentTo(Lines), Has.Count.EqualTo(guests.Count - 1));
        Assert.That(guests, Has.No.Member(People._m_partner!.CharacterPack));
    }

    [TestCase(Lines)]
    [TestCase(".bundle")]
    public void A_visitor_whose_lines_or_figure_do_not_come_stays_away_and_another_gets_a_turn(string path)
    {
        Start();
        game.Pause(4);
        wire.Disturb(path, request => request.Answer(path == Lines ? 400 : 404, [.. """{"error":"1001"}"""u8]));
        game.WaitUntil(() => Visitor.CharacterPack != null);
        game.WaitUntil(() => Visitor.CharacterPack == null || IsInReach);
        Assert.That((IsInReach, DialogManager.Instance.GetActive()), Is.EqualTo((false, false)));

        wire.Intercept = null;
        CallToTheFront();
    }

    [Test]
    public void Whoever_leaves_home_takes_nobody_and_no_voice_along([Values] Moment moment)
    {
        Start();
        if (moment == Moment.Line) CallToTheFront();
        else game.WaitUntil(() => moment == Moment.Build ? Visitor.CharacterPack != null : IsInReach);
        List<HttpRequest> held = [];
        if (moment == Moment.Build) wire.Disturb(".bundle", held.Add);

        game.Scene<S100_Home>().Next(eSCENE.S103_1_UserStatus);
        game.WaitUntil(() => game.Scene<S100_Home>() == null);
        wire.Intercept = null;
        held.ForEach(wire.Deliver);
        game.WaitForScene(nameof(S103_1_UserStatus));
        Assert.That(SoundManager.Instance.isPlayVoice(), Is.False);
        Assert.That(game.Host.World.FindComponents<VeskCharacterController>(includeInactive: true), Is.Empty);
    }

    [TestCase(Lines)]
    [TestCase("/system/internalid")]
    public void What_home_has_asked_for_in_vain_bothers_no_later_screen(string path)
    {
        Start();
        wire.Disturb(path, Wire.Silence);
        game.Press("BT_Home_Menu");
        game.Press(MainMenuManager.GetButtonIndex("BT_Menu_Inquiry")!);
        game.WaitUntil(() => wire.SentTo(path) is not []);
        GoTo(eSCENE.S103_1_UserStatus);
        game.Pause(VeskNetwork.Api.Config.ApiTimeout);
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
    }

    [Test]
    public void A_voice_that_another_has_overtaken_moves_nobodys_lips()
    {
        Start();
        CallToTheFront();
        List<HttpRequest> held = [];
        wire.Disturb(".bundle", held.Add);
        TouchHead(People._m_partner!);
        game.WaitUntil(() => held is not []);
        wire.Intercept = null;
        TouchHead(Visitor);
        game.WaitUntil(() => IsTalking(Visitor));

        held.ForEach(wire.Deliver);
        game.Pause(1);
        Assert.That((SoundManager.Instance.isPlayVoice(), IsTalking(People._m_partner!)), Is.EqualTo((true, false)));

        static bool IsTalking(CommunicationCharacter person) => person.Controller!.faceAnimator!.isTalking;
    }

    private void CallToTheFront()
    {
        game.WaitUntil(() => IsInReach);
        TouchBody(Visitor);
        ExpectGreeting(Visitor);
    }
}
