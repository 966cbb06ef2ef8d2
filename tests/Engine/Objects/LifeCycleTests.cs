/*
 * Pins down when components are created, switched, started, updated and destroyed, and what
 * becomes of objects when a scene is loaded. Each Probe writes its object's name and the callback
 * into the one list that the fixture shares with it, and the tests compare that list with the
 * expected order. Creating and switching are noted at once, within the call that causes them,
 * while starts, updates and put-off destruction need a Step. Tests that care only about a later
 * frame clear the list first.
 */
using System.Collections;

namespace Engine.Tests;

public class LifeCycleTests : HostTest
{
    private readonly List<string> calls = [];

    /// <summary>
    /// NUnit by default runs the tests of a class on one instance, so the list would carry calls
    /// over from one test to the next.
    /// </summary>
    [SetUp]
    public void Forget() => calls.Clear();

    /// <summary>
    /// Starts run in the order of adding, "a" before "early", while updates and late updates go by
    /// their order number. What a task makes comes too late for this frame's updates but is still
    /// started and gets its late update. Its Destroy takes effect only after the tasks that wait
    /// for the end of the frame.
    /// </summary>
    [Test]
    public void A_frame_runs_in_its_fixed_order()
    {
        var probe = Add(new GameObject("a"));
        Add(new GameObject("early"), order: -1);
        // The task runs up to its first yield within this call, so Step resumes it at "task".
        probe.StartTask(Task());
        calls.Clear();

        Step();

        Assert.That(calls, Is.EqualTo(
        [
            "a start", "early start", "early update", "a update", "task", "made created", "made enabled",
            "made start", "early late", "a late", "made late", "end of frame", "made disabled", "made destroyed",
        ]));

        IEnumerator Task()
        {
            yield return null;
            calls.Add("task");
            Add(new GameObject("made")).GameObject.Destroy();
            yield return Wait.EndOfFrame;
            calls.Add("end of frame");
        }
    }

    /// <summary>
    /// While the parent is off, the probe is not even created. Switching the parent on creates and
    /// enables it, but it is disabled again before the frame, so the first Step brings no start.
    /// Once it has left the parent, switching that off no longer reaches it.
    /// </summary>
    [Test]
    public void A_component_is_created_when_its_object_is_first_on_and_follows_every_switch_above()
    {
        var parent = new GameObject("parent");
        parent.SetActive(false);
        var probe = Add(new GameObject("a", parent));
        Step();
        Assert.That(calls, Is.Empty);

        parent.SetActive(true);
        probe.Enabled = false;
        Step();
        probe.Enabled = true;
        probe.GameObject.SetParent(null);
        parent.SetActive(false);
        Step();

        Assert.That(calls, Is.EqualTo(["a created", "a enabled", "a disabled", "a enabled", "a start", "a update", "a late"]));
    }

    /// <summary>
    /// The root's probe is added last and still updates first, and "b" comes before "a" once it has
    /// moved to the front. The probe of "a" throws in both frames, which gives two exceptions and
    /// shows that an error does not keep it from being called again.
    /// </summary>
    [Test]
    public void Updates_follow_the_tree_and_an_error_ends_only_its_own_call()
    {
        var root = new GameObject("root");
        Add(new GameObject("a", root)).OnUpdate = () => throw new InvalidOperationException();
        Add(new GameObject("b", root));
        Step();
        root.Children[1].SiblingIndex = 0;
        Add(root);
        calls.Clear();

        Step();

        Assert.That(calls.Where(call => call.EndsWith("update")), Is.EqualTo(["root update", "b update", "a update"]));
        Assert.That(TakeExceptions(), Has.Count.EqualTo(2));
    }

    [Test]
    public void What_is_destroyed_is_counted_until_the_frame_ends_and_then_tests_as_none()
    {
        var parent = new GameObject("parent");
        var (soon, later) = (Add(new GameObject("soon", parent)), Add(new GameObject("later", parent)));
        soon.GameObject.Destroy();
        later.GameObject.Destroy(afterSeconds: 1);
        Assert.That((parent.Children.Count, soon == null), Is.EqualTo((2, false)));

        // The variable still holds the component, as its use below shows; only the comparison with
        // null changes once the frame has ended. Giving the destroyed object its parent again must
        // not bring it back among the children.
        Step();
        Assert.That((parent.Children.Count, soon == null, later == null), Is.EqualTo((1, true, false)));
        soon!.GameObject.SetParent(parent);
        // With the Step above this makes 31 frames, just over the second that "later" was given.
        Step(30);
        Assert.That(parent.Children, Is.Empty);
    }

    /// <summary>
    /// The second probe destroys itself while it is being switched off, in the middle of the
    /// holder's own destruction. Going through the components has to cope with one that vanishes on
    /// the way.
    /// </summary>
    [Test]
    public void All_on_a_destroyed_object_ends_though_one_goes_before_its_turn()
    {
        var holder = new GameObject("a");
        var (first, second) = (Add(holder), Add(holder));
        second.OnSwitchedOff = second.DestroyNow;
        holder.DestroyNow();
        Assert.That((first.IsDestroyed, second.IsDestroyed), Is.EqualTo((true, true)));
    }

    /// <summary>
    /// The resident is made first, yet a plain name finds the scene's own object. Loading replaces
    /// nothing until the next Step. KeepAcrossScenes is called on the child, but its parent stays
    /// too, or the path "keeper/Canvas" would find nothing.
    /// </summary>
    [Test]
    public void A_scene_replaces_all_but_the_residents_and_wins_over_them_by_name()
    {
        var resident = new GameObject("Canvas", new GameObject("keeper"));
        resident.KeepAcrossScenes();
        var passing = new GameObject("Canvas");
        Assert.That(GameObject.Find("Canvas"), Is.SameAs(passing));

        var load = Host.World.LoadSceneAsync("Empty");
        Assert.That((load.IsDone, passing == null), Is.EqualTo((false, false)));
        Step();

        Assert.That((load.IsDone, passing == null, Host.World.SceneName), Is.EqualTo((true, true, "Empty")));
        Assert.That(GameObject.Find("keeper/Canvas"), Is.SameAs(resident));
    }

    private Probe Add(GameObject holder, int order = 0) => holder.AddComponent(new Probe(calls, order));

    private sealed class Probe(List<string> calls, int order) : Component
    {
        public Action? OnUpdate { get; set; }

        public Action? OnSwitchedOff { get; set; }

        protected internal override int UpdateOrder => order;

        protected internal override int LateUpdateOrder => order;

        protected internal override void Start() => Note("start");

        protected internal override void Update()
        {
            // The note comes before the action, so an update that throws is still in the list.
            Note("update");
            OnUpdate?.Invoke();
        }

        protected internal override void LateUpdate() => Note("late");

        protected override void OnCreated() => Note("created");

        protected override void OnEnabled() => Note("enabled");

        protected override void OnDisabled()
        {
            Note("disabled");
            OnSwitchedOff?.Invoke();
        }

        protected override void OnDestroyed() => Note("destroyed");

        private void Note(string call) => calls.Add($"{GameObject.Name} {call}");
    }
}
