/*
 * Tries the controls of the parts screen tab by tab, and checks that a screen of lists at rest
 * costs no memory. The first test reads most effects from the echo text and the labels, and the
 * rest from the controls themselves, found through a TagManager.
 */
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public class PartsScreenTests
{
    [Test]
    public void Every_shape_works_as_its_control_expects()
    {
        using var game = TestGame.Start("Parts");
        var view = new TagManager(game.Scene<PartsScreen>().uiObjTable["Parts"]);
        game.Press("BT_main_rest");
        // The echo has to keep the name of the enabled button pressed before.
        game.Click(-116, 26);       // its disabled twin
        Assert.That(game.Read("Text/Echo"), Is.EqualTo("BT_main_rest"));

        game.Press("SwitchTabButtonForce", id: 1);
        game.Step();
        Assert.That(game.Read("ImageText/Volume"), Is.EqualTo("70%"));
        game.Press("Slider/Volume");
        Assert.That(game.Read("ImageText/Volume"), Is.EqualTo("50%"));
        game.Press("INPUT/Name");
        game.Host.Input.Type("ゆうき");
        game.Press("BT_NAME");
        Assert.That(game.Read("Text/Echo"), Is.EqualTo("こんにちは、ゆうきさん"));
        game.Press("Dropdown/Year");
        game.Click(180, 120);
        // Positive means an entry other than the first was picked, as that one has index 0.
        Assert.That(view.GetComponent<Dropdown>("Dropdown", "Year")!.Value, Is.Positive);

        game.Press("SwitchTabButtonForce", id: 3);
        game.Pause(1);
        game.Drag(new Vector2(400, 0), new Vector2(250, 0));
        // The first drag turns a page sideways; this one pulls the stories up by 300 units.
        game.Drag(new Vector2(-200, -200), new Vector2(-200, 100));
        game.Pause(1);
        Assert.That(view.GetComponent<SpriteStudioEngineCustomScrollPageRect>("List", "Pages")!.PageNum, Is.EqualTo(1));
        Assert.That(view.GetList("List", "Stories")!.Content!.AnchoredPosition.Y, Is.GreaterThan(200));
        Assert.That(game.Read("Text/Echo"), Is.Not.EqualTo("BT_STORY"), "a press that became a scroll");
    }

    [Test]
    public void A_shelf_of_badges_at_rest_allocates_nothing()
    {
        using var game = TestGame.Start("Lists");
        // Loading and first-time work have to be over before the measurement, which counts
        // allocations of this thread alone.
        game.Pause(3);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 10; frame++) game.Host.Step();
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }
}
