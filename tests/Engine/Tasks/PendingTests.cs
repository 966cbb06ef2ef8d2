/*
 * Checks how pending results are joined and how they time out. Results are finished by hand in a
 * chosen order, so no worker is needed, and only the time-out lets frames pass.
 */
namespace Engine.Tests;

public class PendingTests : HostTest
{
    [Test]
    public void All_waits_for_the_last_value_but_not_beyond_the_first_error()
    {
        // "never" is left unfinished on purpose: the error of "failing" alone must end the second
        // group. A group of none is done from the start.
        var (number, text, never, failing) = (new Pending<int>(), new Pending<string>(), new Pending<int>(), new Pending<int>());
        var (good, bad) = (Pending.All(number, text), Pending.All(never, failing));
        text.Finish("first");
        Assert.That((good.IsDone, bad.IsDone, Pending.All().IsDone), Is.EqualTo((false, false, true)));

        var error = new IOException();
        number.Finish(1);
        failing.Finish(0, error);
        Assert.That((good.Value, good.Error, bad.Error), Is.EqualTo((true, (Exception?)null, error)));
    }

    /// <summary>
    /// Half a second is 15 frames. After 14 the value still arrives in time, and the 30 frames that
    /// follow must not turn it into a time-out. After 15 the error stands, and the late 7 leaves
    /// the value at 0.
    /// </summary>
    [TestCase(14, 7, false)]
    [TestCase(15, 0, true)]
    public void A_value_that_comes_too_late_is_a_time_out(int frames, int value, bool timesOut)
    {
        var result = new Pending<int>().Within(0.5f, new GameObject("owner").AddComponent<RectClip>());
        Step(frames);
        result.Finish(7);
        Step(30);
        Assert.That((result.Value, result.Error is TimeoutException), Is.EqualTo((value, timesOut)));
    }
}
