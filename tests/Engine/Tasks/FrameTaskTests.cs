/*
 * Covers tasks, which are iterators that a component runs across frames, and jobs handed to worker
 * threads. MakeOwner gives each test a component to own its tasks and an empty list of calls.
 * Forever and Around are the usual tasks: both write to that list, and their finally blocks show
 * whether and when a task was cleaned up. Around can wait for another iterator, a running task or
 * a Wait, so the tests nest them to see how an end or an error travels outwards.
 */
using System.Collections;

namespace Engine.Tests;

public class FrameTaskTests : HostTest
{
    private Component owner = null!;
    private List<string> calls = [];

    [SetUp]
    public void MakeOwner() => (owner, calls) = (new GameObject("owner").AddComponent<RectClip>(), []);

    /// <summary>
    /// At 30 frames a second, 0.5 s takes 15 frames. A wait of 0.05 s is one and a half frames, so
    /// five of them need 7.5, rounded up to 8, where rounding each one up would give 10. The same
    /// Wait is yielded every time, so it must work again after it has run out.
    /// </summary>
    [TestCase(0f, 1, 1)]
    [TestCase(0.5f, 1, 15)]
    [TestCase(0.05f, 5, 8)]     // not 10: what a wait runs over counts for the next
    [TestCase(0.01f, 5, 5)]     // never twice in a frame
    public void Waits_take_the_frames_that_their_seconds_need(float seconds, int times, int frames)
    {
        var task = owner.StartTask(Enumerable.Repeat(Wait.Seconds(seconds), times).GetEnumerator());
        Step(frames - 1);
        Assert.That(task.IsDone, Is.False);
        Step();
        Assert.That(task.IsDone, Is.True);
    }

    [Test]
    public void A_task_starts_inside_the_call_and_runs_on_while_its_object_is_off()
    {
        owner.StartTask(Forever("a"));
        owner.StartTask(Forever("b"));
        owner.GameObject.SetActive(false);
        Step();
        Assert.That(calls, Is.EqualTo(["a", "b", "a", "b"]));
    }

    /// <summary>
    /// The inner iterator is cleaned before the one around it. "went on" comes only from the
    /// waiter, which belongs to another object and so outlives all three ways of ending the owner's
    /// task.
    /// </summary>
    [TestCase("stop")]
    [TestCase("stop all")]
    [TestCase("destroy")]
    public void An_ended_task_cleans_up_and_wakes_its_waiter(string how)
    {
        var task = owner.StartTask(Around(Forever("inner")));
        new GameObject("other").AddComponent<RectClip>().StartTask(Around(task));

        if (how == "stop") task.Stop();
        else if (how == "stop all") owner.StopAllTasks();
        else owner.GameObject.DestroyNow();
        Step();

        Assert.That(calls, Is.EqualTo(["inner", "inner cleaned", "cleaned", "went on", "cleaned"]));
    }

    /// <summary>
    /// StopAllTasks is called from inside the running step, and an iterator cannot be disposed
    /// while it runs. The step therefore goes on to its yield, and only then comes the cleaning.
    /// </summary>
    [Test]
    public void A_task_that_stops_itself_finishes_its_step()
    {
        owner.StartTask(Around(StopSelf()));
        Step(2);
        Assert.That(calls, Is.EqualTo(["finished the step", "cleaned"]));

        IEnumerator StopSelf()
        {
            owner.StopAllTasks();
            calls.Add("finished the step");
            yield return null;
            calls.Add("resumed");
        }
    }

    [Test]
    public void An_error_ends_only_its_own_task()
    {
        // This task never gets to "went on"; the one in the list is from the task that waits for
        // it.
        var failing = owner.StartTask(Around(Wait.Until(() => throw new InvalidOperationException())));
        owner.StartTask(Around(failing));
        Step();
        Assert.That(calls, Is.EqualTo(["cleaned", "went on", "cleaned"]));
        Assert.That(TakeExceptions(), Has.Count.EqualTo(1));
    }

    [Test]
    public void Results_of_workers_arrive_between_frames_in_the_order_of_asking()
    {
        using var secondIsDone = new ManualResetEventSlim();
        // The first job cannot finish until the second has begun, so the two must run side by
        // side, and the second may well be ready first. Its result still has to wait its turn. If
        // the jobs ran one by one, the wait would end after 30 seconds with "first False".
        Host.Workers.Run(() => secondIsDone.Wait(TimeSpan.FromSeconds(30))).Then(first => calls.Add($"first {first.Value}"));
        Host.Workers.Run<int>(() =>
        {
            secondIsDone.Set();
            throw new IOException("broken");
        }).Then(second => calls.Add($"second {second.Error?.Message}"));

        Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30));
        // Finished jobs do not call back from their own thread; the callbacks run in the next
        // Step.
        Assert.That(calls, Is.Empty);
        Step();
        Assert.That(calls, Is.EqualTo(["first True", "second broken"]));
    }

    private IEnumerator Forever(string name)
    {
        try
        {
            while (true)
            {
                calls.Add(name);
                yield return null;
            }
        }
        finally
        {
            calls.Add($"{name} cleaned");
        }
    }

    private IEnumerator Around(object wait)
    {
        try
        {
            yield return wait;
            calls.Add("went on");
        }
        finally
        {
            calls.Add("cleaned");
        }
    }
}
