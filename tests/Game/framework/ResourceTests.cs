/*
 * Checks how ResourceManager queues loads, shares items and counts references. A load returns its
 * item at once and completes it in later frames, so the tests step the game between asking and
 * checking. Start and Stop give every test its own game, and with it a fresh set of items.
 */
using ZevLib;

namespace Game.Tests;

public class ResourceTests
{
    private TestGame game = null!;

    private static ResourceManager Resources => ResourceManager.Instance;

    [SetUp]
    public void Start() => game = TestGame.Start();

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void Five_load_at_a_time_in_the_order_of_asking()
    {
        var items = Enumerable.Range(0, 10).Select(digit => Resources.Load($"digit_{digit}", isBundle: false)).ToList();
        game.WaitUntil(() => items[0].IsComplete);
        // The wait ends in the frame that completes item 0. Items 0 to 4 must be complete then and
        // 5 to 9 not, which shows the limit of five.
        Assert.That(items.Select(item => item.IsComplete), Is.EqualTo(Enumerable.Range(0, 10).Select(index => index < 5)));
        game.Step();
        Assert.That(items.Select(item => item.GetResourceSprite()), Is.All.Not.Null);
    }

    [Test]
    public void One_name_is_one_item_and_every_callback_is_called_once()
    {
        List<object?> called = [];
        // This callback throws on purpose: the others must still be called, and the exception
        // turns up once in TakeExceptions.
        var first = Resources.Load("ui_card", false, (_, _) => throw new InvalidOperationException());
        var second = Resources.Load("ui_card", false, (_, data) => called.Add(data), "early");
        game.Step(3);
        // The item is complete by now, so its callback runs within the call, with no step before
        // the check.
        Resources.Load("ui_card", false, (_, data) => called.Add(data), "late");

        Assert.That((second, first.GetReferenceCount()), Is.EqualTo((first, 3)));
        Assert.That(called, Is.EqualTo(["early", "late"]));
        Assert.That(game.TakeExceptions(), Has.Count.EqualTo(1));
    }

    [Test]
    public void A_name_that_does_not_exist_completes_with_nothing([Values] bool isBundle)
    {
        var item = Resources.Load("UI/nothing_of_the_kind", isBundle);
        game.WaitUntil(() => item.IsComplete);
        Assert.That(item.resource, Is.Null);
        Assert.That(game.Logged, Has.One.Match("^UI/nothing_of_the_kind ?: "));
    }

    /// <summary>
    /// With 0 frames the load is given up before it starts and the item stays incomplete; with 1 it
    /// runs to its end but calls nobody. Asking again meanwhile revives the same item.
    /// </summary>
    [TestCase(0, false)]
    [TestCase(1, false)]    // given back while it loads
    [TestCase(1, true)]
    public void An_item_goes_with_its_last_reference_and_calls_nobody(int framesBefore, bool askedAgain)
    {
        var called = false;
        var item = Resources.Load("ui_card", false, (_, _) => called = true);
        game.Step(framesBefore);
        Resources.Unload(item);
        if (askedAgain) Resources.Load("ui_card", false);
        game.Step(3);

        Assert.That((called, item.IsComplete), Is.EqualTo((false, framesBefore > 0)));
        Assert.That(Resources.GetItem("ui_card"), askedAgain ? Is.SameAs(item) : Is.Null);
    }

    [Test]
    public void A_tag_gives_back_every_reference_taken_under_it_and_no_other()
    {
        var shared = Resources.Load("ui_card", false);
        foreach (var name in new[] { "ui_card", "ui_card", "ui_row", "ui_row" }) Resources.Load(name, false, tag: "screen");
        var other = Resources.Load("ui_bar", false, tag: "other");

        Resources.UnloadHashTag("screen");
        // The count of ui_card goes from 3 to 1 at the first call. The second must find nothing
        // under the tag, or it would take the untagged reference too.
        Resources.UnloadHashTag("screen");

        Assert.That((shared.GetReferenceCount(), other.GetReferenceCount()), Is.EqualTo((1, 1)));
        Assert.That(Resources.GetItem("ui_row"), Is.Null);
    }
}
