/*
 * Checks how pointer input becomes events and which listeners get them. Start places one button
 * away from the centre of the screen, so a press at zero reaches the screen alone. Listen enters a
 * listener that records what it hears, and steps once so that the entry counts before input
 * follows. The tests then compare the recorded names, order and flicks, or the priorities that
 * were reached.
 */
using ZevLib;
using static ZevLib.EventInfo;

namespace Game.Tests;

public class EventTests
{
    private TestGame game = null!;
    private List<EventInfo> heard = [];

    /// <summary>Without the enters, which come in every held frame.</summary>
    private IEnumerable<string> Heard =>
        heard.Where(info => info.type != EventTrigger.Type.PointerEnter)
            .Select(info => $"{info.gameObj?.Name ?? info.buttonName} {info.type}");

    [SetUp]
    public void Start()
    {
        (game, heard) = (TestGame.Start(), []);
        var button = new GameObject("button", LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI)) { Size = new Vector2(100) };
        button.AnchoredPosition = new Vector2(200, 100);
        button.AddComponent<Image>();
        button.AddComponent<EventTrigger>();
    }

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void A_click_between_two_frames_is_heard_object_first_and_in_canvas_units()
    {
        Listen();
        game.Host.ScreenSize = new Vector2(2272, 1280);
        // The screen is twice the size of the canvas and its centre is at (1136, 640), so this is
        // ((1536 - 1136) / 2, (840 - 640) / 2) = (200, 100), the place of the button.
        game.Host.Input.Press(new Vector2(1536, 840));
        // No step lies between press and release, so both have to be kept until the next frame.
        game.Host.Input.Release(new Vector2(1536, 840));
        game.Step(2);

        Assert.That(Heard,
            Is.EqualTo(["button PointerDown", "Screen PointerDown", "button PointerUp", "button PointerClick", "Screen PointerUp"]));
        Assert.That(heard.Select(info => Vector2.Round(info.pos)), Is.All.EqualTo(new Vector2(200, 100)));
    }

    /// <summary>
    /// One axis has to exceed 30 while the other does not: (31, 20) is a flick to the right, 30 is
    /// just too little, and (40, 40) has no clear direction.
    /// </summary>
    [TestCase(31, 20, Flick.RIGHT)]
    [TestCase(30, 0, Flick.NONE)]
    [TestCase(40, 40, Flick.NONE)]
    [TestCase(10, -35, Flick.DOWN)]
    [TestCase(-31, 0, Flick.LEFT)]
    [TestCase(0, 31, Flick.UP)]
    public void A_flick_goes_more_than_30_units_along_one_axis(float x, float y, Flick flick)
    {
        Listen();
        game.Drag(Vector2.Zero, new Vector2(x, y));
        Assert.That(heard[^1].flickType, Is.EqualTo(flick));
    }

    [Test]
    public void A_long_press_swallows_the_click_only_if_somebody_takes_it([Values] bool taken)
    {
        // Consuming the long press is what cancels the click; hearing it is not enough.
        Listen(consumes: info => taken && info.type == EventTrigger.Type.LongPress);
        game.Drag(new Vector2(200, 100), new Vector2(200, 100), frames: 12);
        Assert.That(Heard, Does.Contain("button LongPress"));
        Assert.That(Heard.Contains("button PointerClick"), Is.EqualTo(!taken));
    }

    [Test]
    public void A_press_that_nobody_takes_as_long_is_a_click_however_long_it_lasts()
    {
        Listen();
        // Holds on both sides of the long press limit, so that no length falls between the two
        // kinds of press.
        for (var frames = 7; frames <= 12; frames++)
        {
            heard.Clear();
            game.Drag(new Vector2(200, 100), new Vector2(200, 100), frames);
            Assert.That(Heard, Does.Contain("button PointerClick"), $"held for {frames} frames");
        }
    }

    // Every listener consumes what it hears. Those in one group enter in the same frame.
    [TestCase("0 1", "1")]
    [TestCase("0,1", "0 1")]
    [TestCase("1,0", "1")]
    [TestCase("0 0", "0 0")]
    [TestCase("-11", "")]
    public void A_consumed_event_is_kept_from_later_listeners_of_lower_priority(string priorities, string reached)
    {
        // Within one frame the higher priority goes first: in "0 1" listener 1 consumes the event
        // and 0 gets nothing. In "0,1" the earlier listener 0 hears it first, but 1 still gets it
        // because its priority is higher. Equal priorities do not block each other, and -11 is not
        // reached at all.
        List<int> order = [];
        foreach (var group in priorities.Split(','))
        {
            foreach (var priority in group.Split(' ').Select(int.Parse))
            {
                new EventListener(_ =>
                {
                    order.Add(priority);
                    return true;
                }) { Primary = priority }.Entry();
            }

            // Separates the groups, so that the next one enters in a later frame.
            game.Step();
        }

        game.Host.Input.Press(Vector2.Zero);
        game.Step();
        Assert.That(string.Join(' ', order), Is.EqualTo(reached));
    }

    [TestCase("exit entry", 2)]
    [TestCase("exit entry exit", 0)]
    [TestCase("disable", 0)]
    public void A_listener_is_entered_at_most_once_and_lost_events_stay_lost(string moves, int events)
    {
        var listener = Listen();
        foreach (var move in moves.Split(' '))
        {
            if (move == "exit") listener.Exit();
            else if (move == "entry") listener.Entry();
            else EventManager.Instance.Disable = true;
        }

        // Lets the moves take effect before the click. One entered listener hears two events,
        // press and release; a double entry would give four.
        game.Step();
        game.Click(0, 0);
        // Switched back on before the last step, so that events merely held back would now come
        // through and be counted.
        EventManager.Instance.Disable = false;
        game.Step();
        Assert.That(Heard.Count(), Is.EqualTo(events));
    }

    private EventListener Listen(Func<EventInfo, bool>? consumes = null)
    {
        var listener = new EventListener(info =>
        {
            heard.Add(info);
            // Without a consumes function the event is passed on, so that recording does not
            // change what others hear.
            return consumes?.Invoke(info) ?? false;
        });
        listener.Entry();
        game.Step();
        return listener;
    }
}
