/*
 * Checks who is told about a press, in what order, and what a hit test finds at a point. Listener
 * components write object names and events into the one list heard, which Forget empties before a
 * test. The press tests move the pointer to canvas positions and compare that list; the cover test
 * asks HitTest directly instead, and Tool counts the clicks on a button that it asks for during
 * Update.
 */
namespace Engine.Tests;

public sealed class PointerTests : UiTest
{
    private readonly List<string> heard = [];

    [SetUp]
    public void Forget() => heard.Clear();

    [TestCase(new[] { 0f, 0 }, "A enter, A down, A up, A click")]
    [TestCase(new[] { 0f, 40, 40 }, "A enter, A down, A up, A click")]
    [TestCase(new[] { 0f, 200 }, "A enter, A down, A up, B drop")]      // the release alone sends no exit
    [TestCase(new[] { 0f, 100, 200, 200 }, "A enter, A down, A exit, A up, B drop")]
    [TestCase(new[] { 0f, 100, 0, 100, 0, 0 }, "A enter, A down, A exit, A enter, A exit, A enter, A up, A click")]
    public void A_press_is_heard_in_order(float[] path, string expected)
    {
        Listen(Box("A"));
        Listen(Box("B", x: 200));
        Move(path[0]);
        Press(path[0]);
        // The first position takes the press, the last the release, and those between are moves;
        // with two positions there are none.
        foreach (var x in path[1..^1]) Move(x);
        Release(path[^1]);
        Assert.That(string.Join(", ", heard), Is.EqualTo(expected));
    }

    [Test]
    public void Objects_hear_of_the_pointer_before_anything_updates()
    {
        Listen(Box("A")).NotesUpdates = true;
        Listen(Box("B", x: 200));
        Press(0);
        Release(200);
        Assert.That(heard, Is.EqualTo(["A enter", "A down", "update", "A up", "B drop", "update"]));
    }

    [TestCase(8, "Row up, Row click")]
    [TestCase(30, "Row taken, Row up, Row drop")]
    public void A_drag_that_is_taken_cancels_the_click(float distance, string expected)
    {
        var list = Box("List", width: 400).AddComponent<ScrollView>();
        // The press lands on the picture, which has no listener, so Row hears it as the parent.
        Box("Picture", parent: Listen(Box("Row", parent: list.GameObject)).GameObject);
        Press(0);
        heard.Clear();
        // Eight units leave the press with the row; at 30 the list takes it, and the row hears a
        // drop in place of the click.
        Move(distance);
        Release(distance);
        Assert.That(string.Join(", ", heard), Is.EqualTo(expected));
    }

    private static IEnumerable<TestCaseData> Covers()
    {
        yield return Case("transparent", blocks: true, cover => cover.GetComponent<Image>()!.Alpha = 0);
        // A flat picture without depth can still be hit, unlike one scaled to zero in width and
        // height.
        yield return Case("of no depth", blocks: true, cover => cover.LocalScale = new Vector3(1, 1, 0));
        yield return Case("mirrored", blocks: true, cover => cover.LocalScale = new Vector3(-1, 1, 1));
        yield return Case("of no size", blocks: false, cover => cover.LocalScale = Vector3.Zero);
        yield return Case("turned away", blocks: false, cover => cover.LocalAngles = new Vector3(0, 180, 0));
        yield return Case("taking no hits", blocks: false, cover => cover.GetComponent<Image>()!.TakesHits = false);
        yield return Case("in an open group", blocks: false, cover => cover.Parent!.AddComponent<CanvasGroup>().BlocksHits = false);
        // The cover lies 300 left of its frame, outside the frame's area, so a clip or mask on the
        // frame cuts it away.
        yield return Case("clipped", blocks: false, cover => cover.Parent!.AddComponent<RectClip>());
        yield return Case("masked", blocks: false, cover => cover.Parent!.AddComponent<Mask>());
        yield return Case("earlier in the tree", blocks: false, cover => cover.Parent!.SiblingIndex = 0);
        yield return Case("seen by a later camera", blocks: true, cover => cover.Parent!.SetParent(NewCanvas(cameraOrder: 1)));
        yield return Case("seen by an earlier camera", blocks: false, cover => cover.Parent!.SetParent(NewCanvas(cameraOrder: -1)));
        yield return Case("a wipe at 0", blocks: false, cover =>
        {
            // The old image must be gone at once, since the hit test follows in the same frame;
            // the new FadeImage at its starting range covers nothing.
            cover.GetComponent<Image>()!.DestroyNow();
            cover.AddComponent<FadeImage>();
        });

        static TestCaseData Case(string name, bool blocks, Action<GameObject> change) =>
            new TestCaseData(change, blocks).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(Covers))]
    public void A_cover_blocks_what_lies_below(Action<GameObject> change, bool blocks)
    {
        // With a screen size other than the canvas's, the point must really be converted to
        // pixels.
        Host.ScreenSize = new Vector2(1920, 1080);
        var below = Box("Below");
        var cover = Box("Cover", x: -300, parent: Box("Frame", x: 300));
        change(cover);
        Assert.That(HitTest.At(Canvas.ToPixels(new Vector2(20, 20)))?.Target, Is.SameAs(blocks ? cover : below));
        Assert.That(HitTest.PixelOf(below).HasValue, Is.EqualTo(!blocks));
    }

    [Test]
    public void A_tool_button_takes_the_press_only_while_it_is_asked_for()
    {
        Listen(Box("A"));
        var tool = Screen.AddComponent<Tool>();
        // The step lets Update ask for the button before the click. Counted from the top left of
        // the 1136 by 640 canvas, that click lies at (568, 300), inside the rectangle.
        Step();
        Click(0, 20);
        Assert.That((tool.Clicks, heard.Count), Is.EqualTo((1, 0)));

        tool.Enabled = false;
        // After a frame without the request, the press goes to A again.
        Step();
        Click(0, 20);
        Assert.That(heard, Does.Contain("A click"));
    }

    private Listener Listen(GameObject target) => target.AddComponent(new Listener(heard));

    private sealed class Tool : Component
    {
        public int Clicks { get; private set; }

        protected internal override void Update()
        {
            if (Host.Current.Gui.Button(new Rect(500, 280, 100, 30), "次へ")) Clicks++;
        }
    }

    private sealed class Listener(List<string> heard) : Component, IPointerHandler
    {
        public bool NotesUpdates { get; set; }

        /// <summary>
        /// The lowest order puts this update first, so an event noted before it also precedes the
        /// updates of other components.
        /// </summary>
        protected internal override int UpdateOrder => int.MinValue;

        public void OnPointerEnter(PointerEvent pointer) => Note("enter");

        public void OnPointerExit(PointerEvent pointer) => Note("exit");

        public void OnPointerDown(PointerEvent pointer) => Note("down");

        public void OnPressTaken(PointerEvent pointer) => Note("taken");

        public void OnPointerUp(PointerEvent pointer) => Note("up");

        public void OnPointerClick(PointerEvent pointer) => Note("click");

        public void OnDrop(PointerEvent pointer) => Note("drop");

        protected internal override void Update()
        {
            if (NotesUpdates) heard.Add("update");
        }

        private void Note(string what) => heard.Add($"{GameObject.Name} {what}");
    }
}
