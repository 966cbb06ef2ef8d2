/*
 * Checks how a body is posed frame by frame: clips blended by an Animator, a head that turns to a
 * target, springs that trail behind a move, and rays cast against colliders. MakeBody builds the
 * chain Body, Hips, Neck, Head with a two-layer controller and steps once before each test. A test
 * then sets triggers, weights or targets, calls Step to let frames pass and reads the bones back.
 * The step counts rest on a frame of a thirtieth of a second.
 */
namespace Engine.Tests;

/// <summary>Animator, look-at and springs on a body of a few bones, and rays that hit it.</summary>
public sealed class MotionTests : HostTest
{
    private GameObject body = null!;
    private GameObject hips = null!;
    private GameObject head = null!;
    private Animator animator = null!;

    [SetUp]
    public void MakeBody()
    {
        body = new GameObject("Body");
        hips = new GameObject("Hips", body) { LocalPosition = Vector3.UnitY };
        head = new GameObject("Head", new GameObject("Neck", hips));
        animator = body.AddComponent<Animator>();
        animator.Controller = new AnimatorController
        {
            Layers =
            [
                new() { States = [State("stand", 0), State("bow", 40), State("lie", 80)] },
                new() { Bones = ["Head"], States = [new() { Name = "empty" }, State("nod", 20)] },
            ],
        };
        Step();
    }

    /// <summary>
    /// Step(4) stops amid the blend from 0 to 80 degrees. One frame after the second trigger the
    /// hips may be at most 5 degrees lower, so the new blend has to begin at the pose shown, not at
    /// the 80 of the state being left.
    /// </summary>
    [Test]
    public void A_trigger_blends_over_and_one_that_cuts_in_never_jumps()
    {
        animator.SetTrigger("lie_trigger");
        Step(4);
        var halfway = Pitch(hips);
        Assert.That(halfway, Is.InRange(30, 55));

        animator.SetTrigger("stand_trigger");
        Step();
        Assert.That(Pitch(hips), Is.InRange(halfway - 5, halfway));
        Step(8);
        Assert.That(Pitch(hips), Is.Zero.Within(0.1));
    }

    [Test]
    public void An_event_is_heard_once_when_its_moment_passes_and_not_after_its_clip_was_left()
    {
        var heard = body.AddComponent<Listener>().Heard;
        // This clip takes the place of the controller's "bow" because it has the same name. Seven
        // frames are 0.233 s, just short of the event at 0.25; fourteen are 0.467 s, past it but
        // before the one at 0.9.
        animator.OwnClips = [new() { Name = "bow", Length = 1, Tracks = [], Events = [new(0, 7), new(0.25f, 8), new(0.9f, 9)] }];
        animator.SetTrigger("bow_trigger");
        Step(7);
        Assert.That(heard, Is.EqualTo(new[] { 7 }));

        Step(7);
        animator.SetTrigger("stand_trigger");
        Step(30);
        Assert.That(heard, Is.EqualTo(new[] { 7, 8 }));
    }

    /// <summary>
    /// Both layers have a track for the head, 40 from "bow" and 20 from "nod", so half the weight
    /// gives 30. A weight of 100 counts as 1. "nod" also has a track for the hips, which must stay
    /// at 40 because the upper layer lists only "Head".
    /// </summary>
    [TestCase(0, 40)]
    [TestCase(0.5f, 30)]
    [TestCase(100, 20)]
    public void An_upper_layer_moves_only_its_own_bones_as_far_as_its_weight_says(float weight, float headPitch)
    {
        animator.SetTrigger("bow_trigger");
        animator.SetTrigger("nod_trigger");
        animator.SetLayerWeight(1, weight);
        Step(10);

        Assert.That(new[] { Pitch(hips), Pitch(head) }, Is.EqualTo(new[] { 40, headPitch }).Within(0.1));
    }

    /// <summary>
    /// With Speed at 0 the time stays at 1.5, and StateOf gives it back without wrapping it into
    /// one round. The pitch of 50 comes from the own clip, not the controller's 40. The unknown
    /// trigger and the unknown state each log one message.
    /// </summary>
    [Test]
    public void A_state_is_played_at_once_from_a_time_with_the_bodys_own_clip_and_unknown_names_keep_the_pose()
    {
        animator.OwnClips = [Clip("bow", 50)];
        animator.Play("bow", normalisedTime: 1.5f);
        animator.Speed = 0;
        animator.SetTrigger("fly_trigger");
        animator.Play("fly");
        Step(3);

        Assert.That(animator.StateOf(0), Is.EqualTo(("bow", 1.5f)));
        Assert.That(Pitch(hips), Is.EqualTo(50).Within(0.1));
        Assert.That(Logged, Has.Exactly(2).Contains("fly"));
    }

    /// <summary>
    /// The clip turns from 0 to 40 degrees in one second and repeats, so 15 frames must give 20. A
    /// float near 604800 has steps of 0.0625: adding a thirtieth of a second to it would round up
    /// to that each frame and give about 37.5 degrees instead.
    /// </summary>
    [Test]
    public void A_body_moves_as_fast_after_a_week_on_one_screen_as_at_first()
    {
        var bow = Track("Hips", 0) with { Rotations = new([0, 1], [Quaternion.Identity, Angles.ToRotation(new Vector3(40, 0, 0))]) };
        animator.OwnClips = [new() { Name = "bow", Length = 1, Tracks = [bow] }];
        animator.Play("bow", normalisedTime: 7 * 24 * 60 * 60);
        Step(15);

        Assert.That(Pitch(hips), Is.EqualTo(20).Within(0.5));
    }

    /// <summary>
    /// The head is at height 1, as is the target, so only the turn to the side counts. A target at
    /// (1, 1) lies at 45 degrees, and half the weight gives half the angle. The one at (1, -5) lies
    /// at about 169 degrees and is held at 70.
    /// </summary>
    [TestCase(1, 1, 0, 0)]
    [TestCase(1, 1, 1, 45)]
    [TestCase(-1, 1, 0.5f, -22.5f)]
    [TestCase(1, -5, 1, 70)]    // nobody looks over their own back
    public void The_head_turns_towards_its_target(float x, float z, float weight, float degrees)
    {
        body.AddComponent(new LookAt { Target = new Vector3(x, 1, z), HeadWeight = weight });
        Step(60);

        Assert.That(float.RadiansToDegrees(MathF.Atan2(head.Forward.X, head.Forward.Z)), Is.EqualTo(degrees).Within(0.1));
    }

    [TestCase(0.05f, 1, true)]
    [TestCase(0.05f, 0, false)]
    [TestCase(5, 1, false)]     // put there, not moved
    public void Hair_lags_behind_a_move_and_comes_to_rest(float move, float ratio, bool lags)
    {
        var strand = new GameObject("Strand", head);
        var tip = new GameObject("Tip", strand) { LocalPosition = new Vector3(0, -0.1f, 0) };
        body.AddComponent(new SpringManager { DynamicRatio = ratio, Bones = [new(strand, tip) { Stiffness = 0.01f, Drag = 0.2f }] });
        // The springs need a frame at the old place, or there would be no move for them to lag
        // behind.
        Step();
        body.Position = new Vector3(move, 0, 0);
        Step();
        Assert.That(move - tip.Position.X, lags ? Is.GreaterThan(0.02) : Is.Zero.Within(1e-4));

        Step(90);
        Assert.That(tip.Position.X, Is.EqualTo(move).Within(1e-3));
    }

    /// <summary>
    /// Scaled by 2 and lowered by 1, hips and head both come to height 1. The ball then has radius
    /// 0.5. The box, turned by 90 degrees, reaches 1 to each side, 0.2 up and down and 0.6 to the
    /// front, so it is met before the ball. The point (0.4, 1.4) is 0.57 from the ball's middle and
    /// misses both. No Step follows the move, so the ray must see the pose as it is now.
    /// </summary>
    [TestCase(0, 1, "Hips")]        // the box lies in front of the ball
    [TestCase(0, 1.45f, "Head")]
    [TestCase(0.9f, 1, "Hips")]     // it is turned and scaled with its object
    [TestCase(0.4f, 1.4f, null)]
    public void A_ray_hits_the_nearest_collider(float x, float y, string? hit)
    {
        head.AddComponent(new SphereCollider { Radius = 0.25f });
        hips.AddComponent(new BoxCollider { Size = new Vector3(0.6f, 0.2f, 1) });
        (body.LocalAngles, body.LocalScale, body.Position) = (new Vector3(0, 90, 0), new Vector3(2), -Vector3.UnitY);

        Assert.That(Collider.Raycast(new Ray(new Vector3(x, y, -500), Vector3.UnitZ))?.GameObject.Name, Is.EqualTo(hit));
        Assert.That(Collider.Raycast(new Ray(new Vector3(x, y, -500), -Vector3.UnitZ)), Is.Null);
    }

    /// <summary>
    /// The angle is relative to the parent, so the bow of the hips does not add to that of the
    /// head.
    /// </summary>
    private static float Pitch(GameObject bone) => bone.LocalAngles.X;

    private static AnimatorState State(string name, float pitch) =>
        new() { Name = name, Trigger = name + "_trigger", Clip = Clip(name, pitch) };

    private static AnimationClip Clip(string name, float pitch) =>
        new() { Name = name, Length = 2, Tracks = [Track("Hips", pitch), Track("Neck", 0), Track("Head", pitch)] };

    /// <summary>
    /// A single key at time 0 holds the pose for the whole clip, so a test can read the pitch at
    /// whatever frame it likes.
    /// </summary>
    private static BoneTrack Track(string bone, float pitch) =>
        new(bone, new([0], [Angles.ToRotation(new Vector3(pitch, 0, 0))]), new([0], [Vector3.Zero]));

    private sealed class Listener : Component, IAnimationListener
    {
        public List<int> Heard { get; } = [];

        public void OnAnimationEvent(int value) => Heard.Add(value);
    }
}
