using CutSceneMaker;

namespace Game.Tests;

public class PuppetTests : StoryTest
{
    private static ActorState First => Puppets.Find(1)!;

    private static Animator Body => First.Controller!.autoMotionAdapter!.animator!;

    [Test]
    public void A_change_of_place_happens_unseen_and_who_has_not_left_stays()
    {
        Play("""
            enter いと left
            enter なお right
            say いと 110 stand "あ"
            leave なお
            place bg2d_022
            enter すず right
            say すず 110 stand "い"
            place bg2d_003
            say すず 110 stand "う"
            end
            """);
        ReadUpTo(1);
        var (cover, seen) = (ImageEffectManager.Instance.Fade.GetFadeState(ImageEffectFade.FadeTarget.Model)!, new List<string>());
        Game.WaitUntil(() =>
        {
            var people = string.Join(',', Puppets.actors.Select(actor => actor.Controller!.characterID));
            if (cover.alpha < 1) seen.Add($"{BackgroundManager.Instance._m_bg_id}: {people}");
            else Assert.That(Game.Read(Line), Is.Null);
            Player.OnTap();
            return Logged.Count == 2;
        });
        Assert.That(seen.Distinct(), Is.EqualTo(new[] { "24: 1,2", "22: 1,7" }));
        Assert.That((IsHeard("env_rain"), IsHeard("env_breeze")), Is.EqualTo((true, false)));

        ReadUpTo(3);
        Assert.That((IsHeard("env_rain"), IsHeard("env_breeze")), Is.EqualTo((false, true)));

        static bool IsHeard(string sound) => SoundManager.Instance.isPlayEnvSE(sound);
    }

    [Test]
    public void A_gesture_ends_in_standing_and_not_in_the_pose_before_it()
    {
        Play("enter いと left\nsay いと 130 sad \"あ\"\nsay いと 110 wave \"い\"\nend");
        ReadUpTo(1);
        Game.Pause(5);
        Assert.That(Body.StateOf(0).Name, Is.EqualTo("st_motion_pos_00780"));
        ReadUpTo(2);
        Assert.That(Game.WaitUntil(() => Body.StateOf(0).Name != "st_motion_pos_00120"), Is.InRange(58, 62));
        Assert.That(Body.StateOf(0).Name, Is.EqualTo("st_motion_pos_40000"));
    }

    [Test]
    public void The_field_that_holds_a_motion_gives_its_layer()
    {
        Stage("NodePuppetMotion targetpuppetIDs=[1] motionNameArm=motion_pos_00300 motionNameHead=motion_head_00006");
        Assert.That((Body.StateOf(0).Name, Body.StateOf(2).Name), Is.EqualTo(("st_motion_pos_40000", "motion_pos_00300")));

        Puppets.MotionPuppets("blendOff", [1], 0, withWeapon: false, AutoMotionAdapter.MotionLayer.Arm);
        Assert.That((Body.GetLayerWeight(1), Body.GetLayerWeight(2)), Is.EqualTo((1f, 0f)));
    }

    [TestCase("animation", 1, 30, 5)]
    [TestCase("lerpAnim", 1, 12, 5)]
    [TestCase("animation", 0, 0, 30)]
    [TestCase("moment", 1, 0, 30)]
    public void A_move_arrives_without_a_jerk_and_whoever_comes_nearer_grows(string kind, float seconds, int frames, float fastestTurn)
    {
        Stage($"NodePuppetMove targetpuppetID=1 Mtype={kind} fadeTime={seconds} toPos=-0.4,0,0.5 isKeepAngle=false rotate=0,30,0");
        List<float> turns = [0];
        var taken = Game.WaitUntil(() =>
        {
            turns.Add(First.root.LocalAngles.Y);
            return First.root.LocalPosition == new Vector3(-0.4f, -0.5f, 0.5f);
        });
        Assert.That(taken, Is.InRange(frames, frames + 1));
        Assert.That((First.root.LocalScale.X, First.localRotate.Y), Is.EqualTo((1.5f, 30f)));
        Assert.That(turns.Zip(turns.Skip(1), (before, after) => MathF.Abs(after - before)).Max(), Is.EqualTo(fastestTurn).Within(0.5f));
    }

    [Test]
    public void In_a_jump_requests_wait_for_their_figure_and_one_that_is_deleted_on_its_way_never_comes()
    {
        Play("""
            enter ねね left
            enter りょう right
            wait 1
            leave ねね
            say りょう 130 think "あ"
            step
              + NodeSelection
                - jumpTargets jumpTitle="はい" jumpNode=@Last
            step Last
              + NodeChunk
              end
            """);
        Player.OnTap();
        Game.WaitUntil(() => Puppets.loadNode != null);
        Game.Step();
        Assert.That(Puppets.actors, Is.Empty);
        Player.JumpScenario();
        Game.Pause(3);

        var figure = Game.Host.World.FindComponents<VeskCharacterController>().Single();
        Assert.That((figure.characterID, figure.GameObject.LocalPosition.X), Is.EqualTo((103, 0f)));
        Assert.That(figure.autoMotionAdapter!.animator!.StateOf(0).Name, Is.EqualTo("st_motion_pos_00150"));
        Assert.That(Warnings, Is.Empty);
    }

    [TestCase(true, false, "chr3d_body_0017_s")]
    [TestCase(false, false, "chr3d_body_0007_s")]
    [TestCase(false, true, "chr3d_body_0017_s")]
    public void Only_a_second_reading_outside_the_collection_shows_the_players_clothes(bool isFirst, bool isReplay, string body)
    {
        Play("enter いよこ left\nsay いよこ 110 stand \"あ\"\nend");
        (Player.isScenarioFirst, Quest._m_collectionMode) = (isFirst, isReplay);
        foreach (var worn in Player.costumePack.Where(costume => costume is { IsCostume: true, master.character_id: 16 }))
            worn.master.asset_id_model = "chr3d_body_0007";
        ReadUpTo(1);

        Assert.That((First.Controller!.characterID, AssetName.Of(First.Controller.costumeID)), Is.EqualTo((17, body)));
    }

    /// <summary>Up to the first frame of a line of the first puppet's, with this node behind it.</summary>
    private void Stage(string node)
    {
        Play($"enter いと left\nsay いと 110 stand \"あ\"\nstep\n  + {node}\nend");
        ReadUpTo(1);
    }
}
