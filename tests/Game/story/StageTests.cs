using CutSceneMaker;
using ZevLib;
using static VeskDefine;

namespace Game.Tests;

public class StageTests : StoryTest
{
    private static ImageEffectManager Effects => ImageEffectManager.Instance;

    private static ScenarioCameraAnimation Rig => ScenarioCameraAnimation.instance;

    private static GameObject CameraOf(CAMERA_TYPE type) => LayerManager.Instance.GetCameraObject(type);

    [TestCase("NodePuppetCreater puppetID=9 modelID=50|NodePuppetCreater puppetID=8 modelID=1|NodePuppetVisible targetpuppetID=9")]
    [TestCase("NodePuppetMove targetpuppetID=9|NodePuppetShake targetpuppetID=9|NodePuppetMotion targetpuppetIDs=[9]")]
    [TestCase("NodePuppetVisible targetpuppetID=9 isFade=true|NodePuppetDeleter targetpuppetID=9")]
    [TestCase("NodeBackGround imageID=bg2d_777|NodeBackGround imageID=None")]
    [TestCase("NodeBackGround imageID=bg2d_005|NodeBackGround imageID=bg2d_006")]
    [TestCase("NodePlayerCamera cameraTrigger=nothing waitStop=true")]
    [TestCase("NodeTransition|NodeStill StillID=0 visible=true|NodePrefabCreate prefabMode=TalkEffect prefabPath=TalkEffect/nothing")]
    [TestCase("NodeSoundEffect clipName=nothing waitStop=true|NodeSoundEffect clipName=nothing setType=VOICE waitStop=true")]
    [TestCase("NodeSoundEffect clipName=nothing setType=ENV isLoop=true|NodeBackGroundMusic clipName=nothing")]
    public void What_is_missing_or_overtaken_holds_no_line(string nodes)
    {
        Stage(nodes);
        Game.WaitUntil(() => Balloon.Endtext);
        Tap();
        Game.WaitUntil(() => Logged.Count == 2);
    }

    [Test]
    public void A_figure_that_is_slow_to_come_shows_the_wait_and_a_story_that_ends_meanwhile_takes_both_away()
    {
        Stage("NodeNewLine");
        VeskCharacterController.OnBuildCharacterEnd? finish = null;
        Puppets.CreateModelSetting(new NodePuppetCreater { puppetID = 1 }, done => finish = done);
        Assert.That(Game.WaitUntil(UIConnectionManager.Instance.IsOpen), Is.InRange(29, 33));
        finish!(null);
        Game.Step(2);
        Assert.That(UIConnectionManager.Instance.IsOpen(), Is.False);

        Puppets.CreateModelSetting(new NodePuppetCreater { puppetID = 2 }, done => finish = done);
        Game.WaitUntil(UIConnectionManager.Instance.IsOpen);
        Player.EndScenario("");
        WaitUntilBack();
        var late = new GameObject("Late");
        finish(late);
        Assert.That((UIConnectionManager.Instance.IsOpen(), late.IsDestroyed), Is.EqualTo((false, true)));
    }

    [Test]
    public void Without_the_server_the_reader_is_told_once_and_reads_on()
    {
        Stage("NodeNewLine", second: "NodeBackGround imageID=bg2d_005|NodePuppetCreater puppetID=9 modelID=9");
        Game.StopServer();
        ReadUpTo(2);
        Game.Press("BtQs_C");
        Game.WaitUntil(() => Balloon.Endtext && Puppets.isComplete(9));
        Tap();
        WaitUntilBack();
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
    }

    [Test]
    public void A_story_that_ends_in_the_midst_of_everything_leaves_the_next_screen_as_it_was()
    {
        var before = Surroundings();
        Stage("""
            NodeSoundEffect clipName=env_rain setType=ENV isLoop=true|NodeSoundEffect clipName=se_0020 isLoop=true
            NodeShake shaketime=9 isBGShake=true isCharaShake=true|NodeShake shaketime=9 isCharaShake=true
            NodeBackGroundBlur bgBlur=true charaBlur=true time=9|NodeSandFade tovalue=1 fadetime=9
            NodeCamera isBgZoom=true bgZoom=1|NodeCamera isLookUpAngle=true
            NodeStill StillID=0 stillImage=$fifth_chair visible=true|NodeStill miniStillID=0 visible=true away=true fadeTime=9
            NodeFade fadetype=FadeOut_Default_ fadetime=9 ruleTexture=$rule_circle|NodeTransition transTime=9 ruleTexture=$rule_blinds
            NodePuppetCreater puppetID=1 modelID=3|NodePlayerCamera cameraTrigger=見回す waitStop=true
            """.Replace('\n', '|'));
        Game.Pause(1);
        Assert.That(Surroundings().Zip(before).Where(both => both.First == both.Second), Is.Empty);

        Player.EndScenario("");
        WaitUntilBack();
        Assert.That(Surroundings(), Is.EqualTo(before));

        List<string> Surroundings() =>
        [
            .. from type in new[] { CAMERA_TYPE.BG, CAMERA_TYPE.WORLD3D }
               let blur = Effects.GetBlurOptimized(type)
               let camera = CameraOf(type)
               from fact in new object[] { Rig.GetAnimObj(type).LocalPosition, camera.Position, camera.Angles, blur.Enabled }
               select $"{type} {fact}",
            $"flat {LayerManager.Instance.GetCamera(CAMERA_TYPE.BG).Orthographic}",
            $"zoom {LayerManager.Instance.GetCamera(CAMERA_TYPE.BG).HalfHeight}",
            .. Enum.GetValues<ImageEffectStill.StillType>().Select(type => $"{type} {Effects.Still.GetStillState(type)!.image.Alpha}"),
            $"wipe {LayerManager.Instance.GetFadeImage().Range}",
            $"sounds {SoundManager.Instance.isPlayEnvSE()}",
            $"figures {Game.Host.World.FindComponents<VeskCharacterController>().Count}",
            $"overlays {LayerManager.Instance.GetLayerRoot(Layer.TRANSITION).Children.Count}",
        ];
    }

    [Test]
    public void Shakes_reach_the_camera_and_each_takes_back_its_own_offset()
    {
        Stage("NodeShake shaketime=0.3 isCharaShake=true|NodeWait waittime=0.1|NodeShake shaketime=1 isCharaShake=true selectShakenum=0");
        Game.Step(15);
        Assert.That(MathF.Abs(CameraOf(CAMERA_TYPE.WORLD3D).Position.X), Is.InRange(1e-5f, 0.2f));
        Game.Pause(1);
        Assert.That(CameraOf(CAMERA_TYPE.WORLD3D).Position, Is.EqualTo(new Vector3(0, 1.35f, 10)));
    }

    [TestCase("NoTime")]
    [TestCase("Auto")]
    public void The_background_follows_the_camera_and_exaggerates_it(string timing)
    {
        var turn = Angles.ToRotation(new Vector3(10, 170, 0));
        Stage($"NodeCamera type={timing} isChangePos=true postPos=0,1.35,5 postRotate={turn.X},{turn.Y},{turn.Z},{turn.W}"
            + " isBgZoom=true bgZoom=1");
        Game.Pause(0.7f);
        var behind = CameraOf(CAMERA_TYPE.BG);
        Assert.That(Vector3.Distance(behind.Position, new Vector3(0, -6.75f, -25)), Is.LessThan(0.06f));
        Assert.That(Vector2.Distance(behind.Angles.AsVector2(), new Vector2(30, 330)), Is.LessThan(0.1f));
        Assert.That(behind.GetComponent<Camera>()!.HalfHeight, Is.EqualTo(1.5f));
    }

    [Test]
    public void A_jump_over_a_wider_view_ends_the_way_to_a_closer_one()
    {
        Play("enter いと left\ncloser\nsay いと 110 stand \"あ\"\nwider\nsay いと 110 stand \"い\"\nstep\n  + NodeSelection\n"
            + "    - jumpTargets jumpTitle=はい jumpNode=@End\nstep End\n  + NodeChunk\n  end");
        ReadUpTo(1);
        Game.Step(3);
        Player.JumpScenario();
        Game.Pause(1);
        Assert.That((IsAtChoice, LayerManager.Instance.GetCamera(CAMERA_TYPE.BG).HalfHeight), Is.EqualTo((true, 2.5f)));
        Assert.That(Puppets.actors.Single().root.LocalScale, Is.EqualTo(Vector3.One));
    }

    [Test]
    public void A_blur_sets_in_from_nothing()
    {
        Stage("NodeBackGroundBlur bgBlur=true time=1");
        var blur = Effects.GetBlurOptimized(CAMERA_TYPE.BG);
        Game.WaitUntil(() => blur.Enabled);
        Assert.That(blur.Strength, Is.LessThan(0.1f));
        Assert.That(Game.WaitUntil(() => blur.Strength == 1), Is.InRange(28, 31));
        Assert.That(Effects.GetBlurOptimized(CAMERA_TYPE.WORLD3D).Enabled, Is.False);
    }

    [Test]
    public void A_message_fade_empties_the_balloon_once_at_its_own_end()
    {
        Stage("NodeFade messageOn=true fadetype=FadeOut_Default_ fadetime=1",
            second: "NodeFade messageOn=true fadetype=FadeIn_Default_ fadetime=1");
        Assert.That(Game.WaitUntil(() => Game.Read(Line) == null), Is.InRange(29, 33));
        ReadUpTo(2);
        Game.Pause(2);
        Assert.That(Game.Read(Line), Is.EqualTo("い"));
    }

    [Test]
    public void A_fast_forward_changes_places_under_a_balloon_that_does_not_blink()
    {
        Play("say いと 110 stand \"あ\"\nplace bg2d_022\nsay いと 110 stand \"い\"\nplace bg2d_003 wipe\nsay いと 110 stand \"う\"\nend");
        ReadUpTo(1);
        Player.SkipPlay();
        Game.WaitUntil(() => Game.Read(Line) == null || Logged.Count == 3);
        Assert.That(Game.Read(Line), Is.EqualTo("う"));
    }

    [Test]
    public void The_music_makes_way_for_four_bells_and_comes_back_after_the_silence()
    {
        Open("script_prologue_7");
        Player.AutoPlay();
        List<string> heard = [];
        while (heard is not [.., "title"])
        {
            Game.WaitUntil(() => Heard() != heard.LastOrDefault());
            heard.Add(Heard());
        }

        Assert.That(heard.Where(sound => sound != ""),
            Is.EqualTo(new[] { "story_evening", "se_bell_1", "se_bell_2", "se_bell_3", "se_bell_4", "title" }));

        static string Heard() => Music.Volume > 0
            ? Music.Clip!.Name
            : Enumerable.Range(1, 4).Select(number => $"se_bell_{number}").LastOrDefault(SoundManager.Instance.isPlaySE) ?? "";
    }

    [Test]
    public void Music_that_is_faded_out_before_it_has_come_starts_unheard()
    {
        Stage("NodeBackGroundMusic clipName=story_touching|NodeBGMFade fadeData={fadeType=Fade_Out}");
        Game.WaitUntil(() => Music.Clip?.Name == "story_touching");
        Game.Pause(5);
        Assert.That(Music.Volume, Is.Zero);
    }

    [Test]
    public void Music_is_there_before_its_turn_and_comes_piece_by_piece()
    {
        Open("main_10_2_close");
        Game.WaitUntil(() =>
        {
            var pieces = ResourceManager.Instance.Items.Where(item => item.fileName.StartsWith(SoundResourceManager.pathBGMName)).ToList();
            Assert.That(pieces.Count(piece => !piece.IsComplete), Is.LessThan(2));
            return pieces.Exists(piece => piece is { shortName: "story_touching", IsCompleteResource: true });
        });
        Assert.That(Music.Clip!.Name, Is.EqualTo("story_evening"));
    }

    [Test]
    public void A_talk_effect_stands_beside_its_head_gives_way_to_another_of_its_kind_and_goes_by_itself()
    {
        Open("script_prologue_4");
        ReadUpTo(1);
        var effects = LayerManager.Instance.GetLayerRoot(Layer.EFFECT_ADV).Children;
        var head = LayerManager.Instance.GetCamera(CAMERA_TYPE.WORLD3D).WorldToScreen(new Vector3(-0.18f, 1.63f, 0));
        var effect = LayerManager.Instance.GetCamera(CAMERA_TYPE.WORLD3D_EFFECT).WorldToScreen(effects.Single().Position);
        Assert.That((head - effect).Length(), Is.LessThan(2));

        Player.playRoot!.Nodes.OfType<NodePrefabCreate>().First(node => node.prefabMode != NodePrefabCreate.PrefabMode.Title).SkipMySelf();
        Assert.That(effects, Has.Count.EqualTo(1));
        Assert.That(Game.WaitUntil(() => effects.Count == 0), Is.InRange(58, 62));
    }

    [Test]
    public void Fists_that_go_up_leave_a_talk_effect_its_side_of_the_head()
    {
        Play("enter いと left\nenter なお right\neffect heart いと\nsay いと 140 cheer \"あ\"\nend");
        ReadUpTo(1);
        var offset = Player.playRoot!.Nodes.OfType<NodePrefabCreate>().Last().offset;
        var effect = LayerManager.Instance.GetCamera(CAMERA_TYPE.WORLD3D_EFFECT).WorldToScreen(new Vector3(offset, 0));
        for (var frame = 0; frame < 45; frame++)
        {
            Game.Step();
            Assert.That(HandOnScreen("LeftHand").Min(joint => Vector2.Distance(joint, effect)), Is.GreaterThan(60));
        }
    }

    [TestCase("left", "right", "LeftHand")]
    [TestCase("right", "left", "RightHand")]
    public void Even_a_small_hand_that_gives_is_seen_above_the_balloon(string giver, string taker, string hand)
    {
        Play($"enter うめ {giver}\nenter なお {taker}\nsay うめ 110 offer \"あ\"\nend");
        ReadUpTo(1);
        Game.Pause(1);
        var frame = Balloon.frame!;
        var top = LayerManager.Instance.GetCamera(CAMERA_TYPE.UI).WorldToScreen(frame.ToWorld(new Vector3(frame.Rect.Max, 0))).Y;
        Assert.That(HandOnScreen(hand).Min(joint => joint.Y), Is.GreaterThan(top));
    }

    [TestCase(1, null, 2)]
    [TestCase(20, "お昼だ！　走らないで、ものすごく急いで歩くよ！", 2)]
    [TestCase(60, "", 1)]
    public void A_writer_starts_at_a_line_or_at_the_choice_before_it_and_reads_on_unrecorded(int line, string? shown, int people)
    {
        Game.Scene<VeskSceneBase>().Push(VeskSceneDefine.eSCENE.ScenarioScripter, VeskSceneBase.Alone($"script_prologue_5:{line}"));
        Game.WaitForScene(nameof(ScenarioScripter));
        Game.Pause(3);
        Assert.That((IsAtChoice ? "" : Game.Read(Line), Puppets.actors.Count), Is.EqualTo((shown, people)));

        Player.SkipPlay();
        Game.WaitUntil(() => IsAtChoice);
        Pick(1);
        WaitUntilBack();
        Assert.That(LocalData.AdventureAlready.Load(0)._m_table, Is.Empty);
    }

    [Test]
    public void A_proofreader_gets_the_lines_of_story_and_script_without_choices()
    {
        Open("limited_3_fork");
        var check = new GameObject("Check").AddComponent(new CheckScenarioContentMgr
        {
            objScenario = Player.playRoot!.GameObject,
            textXml = "<s><l><speaker>いと</speaker><content>あ</content></l><l><speaker>選択肢1</speaker><content>い</content></l></s>",
        });
        check.Check();
        Assert.That((check.listPrefab.Count, check.listXml.Single()), Is.EqualTo((14, "あ")));
    }

    /// <summary>The joints of one of the first puppet's hands.</summary>
    private static IEnumerable<Vector2> HandOnScreen(string name) => Puppets.Find(1)!.root.FindBelow(name)!.Tree()
        .Select(joint => LayerManager.Instance.GetCamera(CAMERA_TYPE.WORLD3D).WorldToScreen(joint.Position));

    /// <summary>Up to the first frame of the first of two lines, each with its nodes behind it.</summary>
    private void Stage(string first, string second = "NodeNewLine")
    {
        Play($"say いと 110 stand \"あ\"\n{Step(first)}\nsay いと 110 stand \"い\"\n{Step(second)}\nend");
        ReadUpTo(1);

        static string Step(string nodes) => "step\n  + " + nodes.Replace("|", "\n  + ");
    }
}
