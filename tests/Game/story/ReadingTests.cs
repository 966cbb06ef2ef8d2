using CutSceneMaker;
using LocalData;
using static VeskSceneDefine;

namespace Game.Tests;

public class ReadingTests : StoryTest
{
    private const string Twenty = "あいうえおかきくけこさしすせそたちつてと";

    [Test]
    public void Each_tap_does_one_thing()
    {
        Open("script_prologue_4");
        Assert.That((Game.Read("Text/TitleNum"), Game.Read("Text/TitleText")), Is.EqualTo(("序章", "上履きは四足")));
        Assert.That(Game.Read(Line), Is.Null);

        Tap();
        Assert.That(Game.Read(Line), Is.EqualTo($"あ、来た！　{ScenarioUtil.playerName}さん……で、合ってる？"));
        Assert.That((Game.Read("Text/SpeakerName"), Game.Read("Scenario/NextIcon")), Is.EqualTo(("いと", (string?)null)));
        Tap();
        Assert.That((Logged.Count, Game.Read("Scenario/NextIcon"), SoundManager.Instance.isPlayVoice()), Is.EqualTo((1, "", true)));
        Tap();
        Assert.That((Logged.Count, Balloon.Endtext), Is.EqualTo((2, false)));
        Assert.That(Preferences.Current.GetString(Game.Read(Line)!), Is.EqualTo(Game.Read(Line)));
    }

    [TestCase("Auto1", 32)]
    [TestCase("Auto2", 16)]
    [TestCase("Auto4", 8)]
    public void A_line_writes_itself_at_the_chosen_speed(string speed, int frames)
    {
        Play($"say いと 110 nod \"{Twenty}\"\nend");
        Option(speed);
        Player.OnTap();
        Game.WaitUntil(() => !Balloon.Endtext);

        Assert.That(Game.WaitUntil(() => Balloon.Endtext), Is.EqualTo(frames));
        Assert.That(Player.OptButtonsAnimManager.Where(button => button.Value.PlayAnimName == "select_on").Single().Key, Is.EqualTo(speed));
    }

    [Test]
    public void Auto_waits_for_the_voice_and_a_second_more_and_a_tap_ends_it()
    {
        Open("script_prologue_4");
        Option("Auto4");
        Option("Auto");
        Game.WaitUntil(() => Logged.Count == 1 && Balloon.Endtext);
        Assert.That(SoundManager.Instance.isPlayVoice());
        Game.WaitUntil(() => !SoundManager.Instance.isPlayVoice());
        Assert.That(Game.WaitUntil(() => Logged.Count == 2), Is.InRange(30, 38));

        Tap();
        Game.Pause(20);
        Assert.That((Player.type, Logged.Count), Is.EqualTo((PlayType.Manual, 3)), "the line that began in auto play still goes on");
    }

    [TestCase("Auto1", "Auto1", 4.2f)]
    [TestCase("Auto4", "Auto4", 2.05f)]      // the second after it is for everybody
    [TestCase("Auto4", "Auto1", 4.2f)]
    public void Auto_leaves_a_line_for_as_long_as_it_takes_to_read(string speed, string soonAfter, float seconds)
    {
        Play($"say いと 110 nod \"{Twenty}\"\nsay いと 110 nod \"い\"\nend");
        Option(speed);
        Option("Auto");
        Game.WaitUntil(() => Logged.Count == 1);
        var began = Time.SinceStart;
        Option(soonAfter);
        Game.WaitUntil(() => Logged.Count == 2);
        Assert.That(Time.SinceStart - began, Is.EqualTo(seconds).Within(0.3));
    }

    [TestCase("BLOpen", "BT_Adventure_BL_BLClose")]
    [TestCase("Jump", "BtQs_L")]
    public void Auto_play_waits_under_the_log_and_the_skip_question_and_then_ends_the_story(string option, string close)
    {
        Play("say いと 110 nod \"あい\"\nend");
        Option("Auto");
        Game.WaitUntil(() => Logged.Count == 1);
        Option(option);
        Game.Pause(5);
        Assert.That(Player.isPlayScenario);
        Game.Press(close);
        Assert.That(Game.WaitUntil(() => !Player.isPlayScenario), Is.InRange(50, 60), "the line is read only while it is seen");
    }

    [Test]
    public void The_log_opens_at_its_newest_line_and_repeats_voices_that_are_switched_on()
    {
        Open("limited_3_fork");
        Option("BLOpen");
        Game.Expect("Text/Txt_Empty", "まだ、だれも話していません");
        Game.Press("BT_Adventure_BL_BLClose");
        Jump();
        Pick(2);
        Game.WaitUntil(() => Logged.Count == 10);
        Option("BLOpen");
        Tap();
        Assert.That((Logged.Count, Logged[8]), Is.EqualTo((10, "<color=grey>「海の道」</color>\n「田んぼの道」")));

        var options = LocalDataUtilty.LoadDataSet(0).option;
        options.SetCharaData(options.GetCharaData(101).charaID, voiceOn: false);
        SoundManager.Instance.stopVoice();
        Game.Press(Backlog.VoiceButton, id: 7);
        Assert.That(SoundManager.Instance.isPlayVoice(), Is.False);
        Game.Press(Backlog.VoiceButton, id: 9);
        Assert.That(SoundManager.Instance.isPlayVoice());

        Game.Press("BT_Adventure_BL_BLClose");
        Jump();
        WaitUntilBack();
    }

    [TestCase(1, "8", "海の道")]
    [TestCase(2, "11", "田んぼの道")]
    public void The_end_names_the_next_node_and_a_second_reading_shows_what_was_read(int answer, string node, string title)
    {
        Open("limited_3_fork");
        Assert.That((Game.Read("Scenario/SelectMark"), Player.isScenarioFirst), Is.EqualTo(((string?)null, true)));
        Option("Skip");
        Pick(answer);
        WaitUntilBack();
        Assert.That(Quest._m_nodeID, Is.EqualTo(node));
        Assert.That(LocalDataUtilty.LoadDataSet(0).GetReadSelections("limited_3_fork"), Is.EqualTo(new[] { title }));

        Open("limited_3_fork");
        Assert.That((Game.Read("Scenario/SelectMark"), Player.isScenarioFirst), Is.EqualTo(("既読", false)));
        Jump();
        var mark = ZevLib.SpriteStudioEngine.Utility.ShownParts.FindAll("Icon/Check").Single();
        Assert.That(mark.Parent!.Name, Is.EqualTo($"SelectNum{answer}"));
    }

    [Test]
    public void Hasty_taps_pick_no_answer_unseen_and_no_second_one()
    {
        Open("limited_3_fork");
        while (!IsAtChoice) Game.Click(-236, -236);
        for (var tap = 0; tap < 2; tap++)
        {
            Game.Click(-236, -236);
            Game.Pause(0.5f);
        }

        Game.Pause(0.5f);
        Assert.That(IsAtChoice);

        Game.Click(236, -236);
        Game.Click(-236, -236);
        Game.Pause(1);
        Assert.That(Player.SelectSelection, Is.EqualTo(new[] { "田んぼの道" }));
    }

    [Test]
    public void Whoever_keeps_clicking_an_answer_gets_it()
    {
        Open("limited_3_fork");
        while (!IsAtChoice) Game.Click(-236, -236);
        for (var click = 0; click < 24; click++) Game.Click(236, -236);
        Game.Pause(1);
        Assert.That(Player.SelectSelection, Is.EqualTo(new[] { "田んぼの道" }));
    }

    [Test]
    public void Names_are_put_in_once_and_are_never_markup()
    {
        Play("""
            say いと 110 nod "園枝《そのえ》の主人公、○○○○○○！"
            say いと 110 nod "主人公とニックネーム"
            step
              + NodeSelection
                - jumpTargets jumpTitle="○○○○です" jumpNode=@Only
            step Only
              + NodeChunk
              wait 5
              end
            """);
        (ScenarioUtil.playerName, ScenarioUtil.playerNicName) = ("<3", "<b>主人公");
        Tap();
        Assert.That(Game.Read(Line), Is.EqualTo("<ruby value=\"そのえ\">園枝</ruby>の&lt;3、&lt;b>主人公！"));
        Jump();
        Assert.That((Game.Read("Text/SelectQuestion"), Game.Read("Text/fukidasi_1")), Is.EqualTo(("<3と<b>主人公", "<b>主人公です")));
        Pick(1);
        Assert.That(Logged, Is.EqualTo(new[] { "「園枝の&lt;3、&lt;b>主人公！」", "「&lt;3と&lt;b>主人公」", "「&lt;b>主人公です」" }));
    }

    [Test]
    public void The_balloon_holds_forty_characters_with_ruby_and_the_longest_name()
    {
        Play($"say いと 110 nod \"園枝《そのえ》の主人公さん、{Twenty}、竜ヶ浜《りゅうがはま》へようこそ！！\"\nend");
        ScenarioUtil.playerName = new string('あ', VeskDefine.USERNAME_LEN_MAX);
        Tap();
        Assert.That(NodeSpeak.playContent, Has.Length.EqualTo(40 + 13));
        Assert.That(Balloon.msg!.PreferredHeight, Is.LessThanOrEqualTo(Balloon.msg.GameObject.Size.Y));
    }

    [Test]
    public void A_mouth_without_a_voice_stops_with_its_line()
    {
        Play($"enter いと centre\nstep\n  + NodeSpeak content=\"{Twenty}\" lipsyncTargetID=1\nwait 5\nend");
        Tap();
        Game.WaitUntil(() => Logged.Count == 1);
        var puppet = Puppets.Find(1)!.Controller!;

        Tap();
        Assert.That((puppet.faceAnimator!.isTalking, Game.Read("Scenario/NamePlate")), Is.EqualTo((true, (string?)null)));
        Tap();
        Assert.That(puppet.faceAnimator.isTalking, Is.False);
    }

    [Test]
    public void In_the_first_run_the_next_story_follows_and_only_the_one_that_ended_counts_as_read()
    {
        StatusManager.Instance.SceneData.Tutorial.Enqueue(eSCENE.S203_1_Adventure, "script_prologue_5");
        Open("script_prologue_4");
        Jump();
        Game.WaitUntil(() => VeskGame.RunningScene == null);
        Game.WaitForScene(nameof(S203_1_Adventure));

        Assert.That(Player.playRoot!.GameObject.Name, Does.StartWith("script_prologue_5"));
        Assert.That(AdventureAlready.Load(0)._m_table.Keys, Is.EqualTo(new[] { "script_prologue_4" }));
    }

    [Test]
    public void A_story_that_cannot_be_loaded_leads_to_the_title_and_is_not_read()
    {
        var firstRun = StatusManager.Instance.SceneData.Tutorial;
        firstRun.Setup();
        firstRun.Dequeue();
        Open("main_99_1_open");
        Game.Press("BtQs_C");
        Game.WaitForScene(nameof(eSCENE.TITLE));
        Assert.That(SceneStatusTutorial.WasCutOff, Is.False, "every start would come back to it");

        Assert.That(AdventureAlready.Load(0).IsCheck("main_99_1_open"), Is.False);
    }
}
