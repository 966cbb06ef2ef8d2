namespace Engine.Tests;

public sealed class TweenTests : HostTest
{
    [TestCase(0, 0.5f, 0.25f)]
    [TestCase(4, 0.5f, 0.875f)]
    [TestCase(8, 0.25f, 0.03125f)]
    [TestCase(11, 0.75f, 0.984375f)]
    [TestCase(13, 1 / 3f, 0.5f)]
    [TestCase(15, 0.9f, 0.5f)]
    [TestCase(19, 0.2f, 0.6f)]
    [TestCase(21, 0.3f, 0.3f)]
    [TestCase(24, 0.5f, 0.765625f)]
    [TestCase(26, 0.5f, -0.0877f)]
    [TestCase(30, 0.15f, 1.35355f)]
    public void Eases_have_their_numbers_and_usual_shapes(int number, float time, float share) =>
        Assert.That(((Ease)number).At(time), Is.EqualTo(share).Within(1e-4));

    [Test]
    public void No_ease_jumps_on_its_way([Values] Ease ease)
    {
        var way = Enumerable.Range(0, 10001).Select(i => ease.At(i / 10000f)).ToList();
        Assert.That(way.Zip(way.Skip(1), (a, b) => Math.Abs(b - a)).Max(), Is.LessThan(0.02));
        Assert.That(way[^1], Is.EqualTo(ease == Ease.Punch ? 0 : 1));
    }

    [Test]
    public void A_tween_sets_nothing_during_its_delay_and_ends_on_its_frame()
    {
        List<float> seen = [];
        var time = new TweenTime(4 * Host.StepSeconds, Delay: 2 * Host.StepSeconds);
        Tween.Value(new GameObject("owner"), 10, 50, time, seen.Add, end: () => seen.Add(-1));
        Step();
        Assert.That(seen, Is.Empty);
        Step(5);
        Assert.That(seen, Is.EqualTo(new float[] { 10, 20, 30, 40, 50, -1 }).Within(1e-3));
    }

    [Test]
    public void Objects_move_in_the_world_turn_the_shorter_way_and_come_back_from_a_punch()
    {
        GameObject parent = new("parent") { LocalPosition = new(100, 0, 0) }, punched = new("punched", parent);
        var moved = new GameObject("moved", parent) { LocalAngles = new(0, 350, 0) };
        Tween.Move(moved, new(0, 10, 0), new TweenTime(1));
        Tween.Turn(moved, new(0, 30, 0), new TweenTime(1));
        Tween.Punch(punched, new(0, 8, 0), seconds: 0.5f);
        Step();
        Assert.That(punched.LocalPosition.Y, Is.GreaterThan(4));
        Step(14);
        Assert.That(new[] { moved.Position.X, moved.Position.Y, moved.Angles.Y }, Is.EqualTo(new float[] { 50, 5, 10 }).Within(1e-2));
        Assert.That(punched.LocalPosition, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void Without_time_it_ends_inside_the_call()
    {
        List<float> seen = [];
        Tween.Value(new GameObject("owner"), 0, 7, default, seen.Add, end: () => seen.Add(-1));
        Assert.That(seen, Is.EqualTo(new float[] { 7, -1 }));
    }

    [Test]
    public void Stopping_or_destroying_an_object_ends_its_tweens_alone_and_without_a_call([Values] bool destroy)
    {
        GameObject owner = new("owner"), other = new("other");
        float stopped = 0, goesOn = 0;
        Tween.Value(owner, 0, 30, new TweenTime(1), value => stopped = value, end: () => stopped = -1);
        Tween.Value(other, 0, 30, new TweenTime(1), value => goesOn = value);
        Step(10);
        if (destroy) owner.DestroyNow();
        else Tween.StopAll(owner);
        Step(30);
        Assert.That(new[] { stopped, goesOn }, Is.EqualTo(new float[] { 10, 30 }).Within(1e-3));
    }
}
