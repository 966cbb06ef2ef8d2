using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

namespace Game.Tests;

public sealed class ListTests : ControlTest
{
    private readonly List<string> heard = [];

    private static IEnumerable<int> RowsOn =>
        ShownParts.FindAll("BT_ROW").Select(row => row.GetComponent<SpriteStudioEngineCustomButton>()!.ButtonID);

    [TestCase("columns=3", 10, -100, -100)]
    [TestCase("columns=1", 300, -100, -100)]
    [TestCase("rows=3", 10, 100, 100)]
    public void The_last_row_can_be_reached_and_pressed(string grid, int count, float x, float y)
    {
        ShowList(grid, count);

        game.Wheel(Vector2.Zero, notches: 2 * count);
        game.Pause(1);
        game.Click(x, y);

        Assert.That(Clicks, Is.EqualTo([$"BT_ROW {count - 1}"]));
    }

    [TestCase("columns=1", 10, 0, 700)]
    [TestCase("columns=3", 10, 0, 100)]
    [TestCase("rows=1", 10, -700, 0)]
    [TestCase("columns=1", 2, 0, 0)]
    public void A_list_can_start_at_its_end(string grid, int count, float x, float y)
    {
        var list = ShowList(grid, 0);

        list.CreateList(count, Fill, CreatePotision.Bottom);
        game.Step(2);

        Assert.That(list.Content!.AnchoredPosition, Is.EqualTo(new Vector2(x, y)));
        Assert.That(RowsOn, Does.Contain(count - 1));
    }

    [Test]
    public void Only_rows_in_view_are_on_and_the_screen_hears_of_each_change()
    {
        var list = ShowList("columns=1", 300);
        Assert.That(RowsOn, Is.EqualTo([0, 1, 2, 3]), "An edge that touches counts.");
        heard.Clear();

        list.Content!.AnchoredPosition = new Vector2(0, 150);
        game.Step();

        Assert.That(heard.Where(line => !line.StartsWith("Update")), Is.EqualTo(["Inactive 0", "Active 4"]));
        Assert.That(heard.Count(line => line.StartsWith("Update")), Is.EqualTo(300));
    }

    [Test]
    public void A_gliding_list_never_shows_a_gap_at_its_edge()
    {
        var list = ShowList("columns=1", 300);
        list.Velocity = new Vector2(0, 4000);

        for (var frame = 0; frame < 10; frame++)
        {
            game.Step();
            Assert.That(RowsOn, Does.Contain((int)(list.Content!.AnchoredPosition.Y + 300) / 100));
        }
    }

    [Test]
    public void A_press_that_becomes_a_scroll_is_neither_click_nor_long_press_and_the_list_glides_to_rest()
    {
        var list = ShowList("columns=1", 300);

        game.Drag(new Vector2(-100, -20), new Vector2(-100, 130), frames: 12);
        var released = list.Content!.AnchoredPosition.Y;
        game.Pause(3);

        Assert.That((Clicks.Count, LongPresses), Is.EqualTo((0, 0)));
        Assert.That(list.Content.AnchoredPosition.Y, Is.GreaterThan(released + 100));
        Assert.That(list.Velocity, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void Rows_are_filled_within_the_call_and_only_the_last_of_two_builds_stays()
    {
        var list = ShowList("columns=1", 0);
        heard.Clear();

        list.CreateList(3, Fill);
        list.CreateList(2, Fill);
        Assert.That(heard, Is.EqualTo(["Create 0", "Create 1", "Create 2", "Create 0", "Create 1"]));
        game.Pause(1);

        Assert.That(list.Content!.Children.Select(node => node.Name), Is.EqualTo([NodeName, NodeName]));
        Assert.That(ShownParts.FindAll("ico_rea").Select(ShownParts.Read), Is.EqualTo(["0", "1"]));
    }

    [Test]
    public void A_list_that_is_destroyed_while_it_builds_calls_nobody()
    {
        var list = ShowList("columns=1", 0);
        list.CreateList(3, Fill);
        heard.Clear();

        list.GameObject.DestroyNow();
        game.Step(2);

        Assert.That(heard, Is.Empty);
    }

    /// <summary>Cells of 100 × 100 in a view of 300 × 300.</summary>
    private SpriteStudioEngineCustomScrollRect ShowList(string grid, int count)
    {
        var view = Show($"""
            list List/L size=300 {grid} nobar
              row size=100
                button BT_ROW look=card
                  cells ico_rea
            """);
        view.SetList("List", "L", count, Fill);
        game.Pause(1);
        return view.GetList("List", "L")!;
    }

    private void Fill(ItemEvent happened, int index, GameObject row)
    {
        heard.Add($"{happened} {index}");
        if (happened != ItemEvent.Create) return;
        var parts = new TagManager(row);
        parts.SetButtonID("BT_ROW", index);
        parts.SetImageCell("ico_rea", index % 5);
    }
}
