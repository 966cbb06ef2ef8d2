/*
 * Checks the tween and motion components of the interface by running them on plain objects and
 * reading the transform afterwards. A game is started for each test, and its pauses let the time
 * pass in which the actions move. The limits and durations are short enough for the motions to be
 * over when their end values are read.
 */
namespace Game.Tests;

public sealed class ActionTests
{
    private TestGame game = null!;
    private GameObject thing = null!;

    [SetUp]
    public void StartGame()
    {
        game = TestGame.Start();
        thing = new GameObject("thing");
    }

    [TearDown]
    public void EndGame() => game.Dispose();

    /// <summary>
    /// The sequencer is given no list and takes the actions of its own object in the order in which
    /// they were added. After half a second the first is under way and the second has yet to start.
    /// On the way out the rotation, number 1, goes first.
    /// </summary>
    [Test]
    public void A_sequence_plays_its_actions_forwards_on_the_way_in_and_backwards_on_the_way_out()
    {
        var scale = thing.AddComponent(new EzActionScale { inValue = new(2), outValue = Vector3.One, tweenTime = 1 });
        var turn = thing.AddComponent(new EzActionRotate { inValue = new(0, 0, 40), tweenTime = 1 });
        var sequence = thing.AddComponent(new EzActionAdapterSequencer());
        sequence.SeqIn();
        game.Pause(0.5f);
        Assert.That((scale.isDoingAction, turn.isDoingAction), Is.EqualTo((true, false)));
        game.Pause(2);
        Assert.That(new[] { thing.LocalScale.X, thing.LocalAngles.Z }, Is.EqualTo([2, 40]).Within(0.01));

        sequence.SeqOut();
        game.Pause(0.5f);
        Assert.That((scale.isDoingAction, turn.isDoingAction, sequence.currentValue), Is.EqualTo((false, true, 1)));
    }

    /// <summary>
    /// Two rounds are four tweens of 0.2 s, over long before the three seconds end. A round too
    /// many would add to the list.
    /// </summary>
    [Test]
    public void A_ping_pong_ends_where_it_began_when_its_rounds_are_used_up()
    {
        var ends = new List<float>();
        var scale = new EzActionScale { inValue = new(2), outValue = Vector3.One, tweenTime = 0.2f };
        scale.onComplete = () => ends.Add(thing.LocalScale.X);
        var pingPong = thing.AddComponent(new EzActionAdapterPingpong { maxloop = 2, actionList = [thing.AddComponent(scale)] });
        pingPong.InLoop();
        game.Pause(3);
        Assert.That(ends, Is.EqualTo([2, 1, 2, 1]));
    }

    /// <summary>
    /// Each limit lies just below a whole frame, so that rounding cannot add one. The move runs 90
    /// frames: 30 from its speed and 8.9 from the acceleration, which takes effect a frame later.
    /// The rotation counts in turns a second and stops at 0.2, or 72 degrees. The revolution goes 2
    /// degrees a frame, and its 45 frames carry the moon a quarter turn from z to x.
    /// </summary>
    [Test]
    public void Motions_keep_their_rates_until_their_limits()
    {
        var moon = new GameObject("moon") { LocalPosition = Vector3.UnitZ };
        EzActionVectorRoot[] motions =
        [
            thing.AddComponent(new EzActionVectorLinearMove { vector = new(10, 0, 0), accel = new(2, 0, 0), limitTime = 2.99f }),
            thing.AddComponent(new EzActionVectorRotate { vector = new(0, 0, 0.1f), limitRotate = new(9, 9, 0.199f) }),
            moon.AddComponent(new EzActionVectorRevolve { vector = new(0, 2, 0), limitTime = 1.49f, revolveAround = new("sun") }),
        ];
        foreach (var motion in motions) motion.StartAction();
        game.Pause(4);
        Assert.That(new[] { thing.LocalPosition.X, thing.LocalAngles.Z, moon.LocalPosition.X }, Is.EqualTo([38.9, 72, 1]).Within(0.01));
    }
}
