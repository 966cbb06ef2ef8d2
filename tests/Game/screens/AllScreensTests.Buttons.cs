using ZevLib;
using ZevLib.SpriteStudioEngine;
using static VeskSceneDefine;
using TemplateButton = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomButton;

namespace Game.Tests;

public partial class AllScreensTests
{
    /// <summary>Long enough for the answer of a call, and for the next screen to fill itself.</summary>
    private const float SecondsAfterPress = 2;

    [TestCaseSource(nameof(Screens))]
    public void Every_button_can_be_reached_and_is_heard(eSCENE screen)
    {
        List<string> faults = [];
        // Each press gets a game of its own, in which the screen has the same buttons in the same order.
        for (int index = 0, count = 1; index < count; index++)
        {
            using var game = TestGame.Start(nameof(Porch), typeof(Porch));
            Enter(game, screen);
            var buttons = VeskGame.RunningScene == $"{screen}" ? OwnButtons(game) : [];
            count = buttons.Count;
            if (buttons.ElementAtOrDefault(index) is not { ButtonName: var name } button) break;

            if (FaultOf(game, button) is { } fault && !IdleButtons.Has(screen, name)) faults.Add($"{name} {fault}");
            faults.AddRange(game.TakeExceptions().Select(exception => $"{name} throws {exception}"));
        }

        Assert.That(faults, Is.Empty, $"{string.Join('\n', faults)}\nWhat is so by design belongs in {nameof(IdleButtons)}.");
    }

    /// <summary>Those of the screen, or of the dialog with which it begins. The resident menus have tests of their own.</summary>
    private static List<TemplateButton> OwnButtons(TestGame game)
    {
        var dialog = DialogManager.Instance.GetActive() ? DialogManager.Instance.Window : null;
        var sideMenu = AssetName.Of(SideMenuManager.Template);
        return game.Host.World.FindComponents<TemplateButton>().FindAll(button =>
            button.Enable
            && (dialog != null ? button.GameObject.IsBelow(dialog) : !button.GameObject.Path.Contains(sideMenu))
            && button.GameObject.GetComponentAbove<ScrollView>() == null
            && !IsInClosedDrawer(button.GameObject));
    }

    /// <summary>A drawer is a panel that code opens, or one that has gone out. It is closed while none of its buttons is there.</summary>
    private static bool IsInClosedDrawer(GameObject part)
    {
        if (part.Parent?.GetComponentAbove<SpriteStudioEnginePlayerManager>() is not { } panel) return false;
        var isDrawer = !panel.IsAutoAnim || panel.PlayAnimName == "out";
        return (isDrawer && !panel.GameObject.GetComponentsBelow<TemplateButton>().Exists(IsThere)) || IsInClosedDrawer(panel.GameObject);

        static bool IsThere(TemplateButton button) =>
            button.GetComponent<SpriteStudioEnginePlayer>() is not { Opacity: 0 } && HitTest.PixelOf(button.GameObject) != null;
    }

    private static string? FaultOf(TestGame game, TemplateButton button)
    {
        if (HitTest.PixelOf(button.GameObject) is not { } pixel) return "is covered or off the canvas";

        // A strip of tabs answers a click without taking it from the screen.
        var (isHeard, target) = (button.ButtonName == SpriteStudioEngineCustomSwitchTab.TabButtonName, button.GameObject);
        EventManager.Instance.Consumed += info => isHeard |= ReferenceEquals(info.gameObj, target);
        var point = Canvas.ToUnits(pixel);
        game.Click(point.X, point.Y);
        game.Pause(SecondsAfterPress);
        return isHeard ? null : "is heard by nobody";
    }
}
