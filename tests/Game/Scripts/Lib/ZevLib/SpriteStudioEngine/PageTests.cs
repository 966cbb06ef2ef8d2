using ZevLib.SpriteStudioEngine;

namespace Game.Tests;

public sealed class PageTests : ControlTest
{
    private const float Width = 400;

    [TestCase("snap", 1, -180, 30, 1)]      // slow, and less than half a page
    [TestCase("snap", 1, -220, 30, 2)]
    [TestCase("snap", 1, -60, 2, 2)]        // a short flick
    [TestCase("snap", 1, 60, 2, 0)]
    [TestCase("snap", 1, -380, 2, 2)]       // a long one turns no more
    [TestCase("", 1, -380, 2, 4)]           // unless the pages glide
    [TestCase("snap", 4, -300, 2, 4)]
    [TestCase("snap", 0, 300, 2, 0)]
    public void Pages_come_to_rest_on_the_one_that_the_drag_meant(string mode, int from, float distance, int frames, int to)
    {
        var view = Show($"""
            pages List/P size={Width} {mode}
              page
            dots PageIcon/D y=-250
            """);
        var pages = view.GetComponent<SpriteStudioEngineCustomScrollPageRect>("List", "P")!;
        var dots = view.GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "D")!;
        List<(int, int)> changes = [];
        pages.CreateItem(5, (_, _, _) => { }, (before, now) => changes.Add((before, now)), dots);
        dots.SettingPage(0);
        for (var i = 0; i < from; i++) pages.Perform("NextPage");
        game.Pause(1);
        changes.Clear();

        game.Drag(Vector2.Zero, new Vector2(distance, 0), frames);
        game.Pause(3);

        Assert.That((pages.PageNum, pages.Content!.AnchoredPosition.X), Is.EqualTo((to, -to * Width)));
        Assert.That(changes, Is.EqualTo(from == to ? [] : new[] { (from, to) }));
        Assert.That(dots.PageItem!.Children.Select(dot => Playing(dot) == "on"), Is.EqualTo(Enumerable.Range(0, 5).Select(i => i == to)));
    }

    [TestCase(new[] { 1f, 2 }, 3)]
    [TestCase(new[] { 0.3f, 1.2f, 1, 0.6f, 0.1f }, 1)]      // a swipe over a touchpad
    [TestCase(new[] { 0.3f, 1.2f, 0, -0.3f, -0.9f }, 0)]    // to and fro
    [TestCase(new[] { 0.3f, 0, 0, 0, 0, 0, 0.3f }, 2)]      // two of them
    public void The_wheel_turns_a_page_for_each_notch_or_swipe(float[] frames, int to)
    {
        var pages = Show($"""
            pages List/P size={Width} snap
              page
            """).GetComponent<SpriteStudioEngineCustomScrollPageRect>("List", "P")!;
        pages.CreateItem(5, (_, _, _) => { }, funcPage: null);
        game.Step();

        foreach (var notches in frames) game.Wheel(Vector2.Zero, notches);
        game.Pause(1);

        Assert.That(pages.PageNum, Is.EqualTo(to));
    }

    [TestCase(5, "-60 -30 0 30 60")]
    [TestCase(4, "-45 -15 15 45")]
    public void Dots_stand_around_their_middle(int count, string xs)
    {
        var dots = Show("dots PageIcon/D pitch=30").GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "D")!;

        dots.CreateItem(count, SpriteStudioEngineCustomPageIcon.ItemEvent.Create, func: null);
        game.Step();

        Assert.That(string.Join(' ', dots.PageItem!.Children.Select(dot => dot.LocalPosition.X)), Is.EqualTo(xs));
    }

    [TestCase(800, 1)]
    [TestCase(-800, 0)]
    [TestCase(400, 0)]
    public void Dots_that_are_flicked_stay_between_their_ends(float speed, int page)
    {
        var dots = Show("dots PageIcon/D").GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "D")!;
        dots.Page = true;
        dots.CreateItem(2, SpriteStudioEngineCustomPageIcon.ItemEvent.Create, (_, _, _) => { });

        for (var flick = 0; flick < 3; flick++)
        {
            dots.Velocity = new Vector2(speed, 0);
            game.Step();
        }

        Assert.That((dots.getPage(), dots.Velocity), Is.EqualTo((page, Vector2.Zero)));
    }
}
