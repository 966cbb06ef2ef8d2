/*
 * Checks the view itself: how it is entered and left, dragging, gazing at signs, what both eyes
 * see and a dialog on top. Each test starts its own scene, because they differ in scene and in
 * view type. Positions given to Click and Drag are canvas units around the middle of the window,
 * and Canvas.ToPixels turns them into pixels where a camera is asked.
 */
using static VrModeManager;

namespace Game.Tests;

public class VrViewTests : VrTest
{
    private const string Room = nameof(S851_VRTalkRoom);

    [TestCase("SingleButton", false)]
    [TestCase("TwinButton", true)]
    public void The_menu_counts_down_into_the_chosen_view_and_the_corner_button_brings_all_back(string button, bool isStereo)
    {
        Start(nameof(S850_VRMenu));
        // Held from the menu on, so that the same cameras can be counted during the view and
        // compared after it.
        var cameras = Game.Host.World.FindComponents<Camera>();
        var count = GameObject.Find("Canvas")!.FindChild("Count")!;
        Game.Press(button);
        // Half a second puts the checks below near the middle of each second, away from the moment
        // when the number changes.
        Game.Pause(0.5f);
        Assert.That(Game.PixelOf("BackButton"), Is.Null);
        foreach (var number in "54321")
        {
            Assert.That(count.GetComponentBelow<Text>()!.Value, Is.EqualTo($"{number}"));
            Game.Pause(1);
        }

        Game.WaitForScene(Room);
        // Of the menu's cameras only one may stay active while the view is on.
        Assert.That((Vr.IsOn, Vr.IsVRMode(), cameras.Count(camera => camera.IsActive)), Is.EqualTo((true, isStereo, 1)));

        Game.WaitUntil(() => Line != null);
        Game.Click(-520, -270);
        Game.Pause(0.3f);
        // The head must already look straight ahead again while the scene is still changing.
        Assert.That(Head.Forward, Is.EqualTo(Vector3.UnitZ));
        Game.WaitForScene(nameof(S100_Home));
        Assert.That(Game.Host.World.FindComponents<Camera>(), Is.EqualTo(cameras));
        Assert.That(SoundManager.Instance.isPlayVoice3D(), Is.False);
        Assert.That(Game.Host.World.FindComponents<MoveByNavigation>(includeInactive: true), Is.Empty);
    }

    [TestCase(VR_TYPE.SINGLE, null, 400, 200, -300, -100)]
    [TestCase(VR_TYPE.SINGLE, null, 100, -50, 900, 0)]       // ends outside the window
    [TestCase(VR_TYPE.TWIN, "LeftEye", -400, 100, -100, -150)]
    [TestCase(VR_TYPE.TWIN, "RightEye", 400, 100, -100, 0)]        // ends in the other half
    public void The_grabbed_spot_stays_under_the_pointer_and_the_view_stays_upright(
        VR_TYPE view, string? eyeName, float fromX, float fromY, float toX, float toY)
    {
        Start(Room, view);
        var (from, to) = (new Vector2(fromX, fromY), new Vector2(toX, toY));
        var eye = (eyeName == null ? Head : Head.FindChild(eyeName)!).GetComponent<Camera>()!;
        // The direction in the world that lies under the pointer when the drag begins. After the
        // drag the ray through the end point has to give the same direction, also where that point
        // is outside the eye's picture.
        var grabbed = eye.ScreenToRay(Canvas.ToPixels(from)).Direction;
        Game.Drag(from, to);
        Game.Pause(0.5f);

        Assert.That(Vector3.Distance(eye.ScreenToRay(Canvas.ToPixels(to)).Direction, grabbed), Is.LessThan(0.001f));
        // The head's own x axis has to stay level; any height in it would be a tilt to the side.
        Assert.That(Vector3.Transform(Vector3.UnitX, Head.Rotation).Y, Is.Zero.Within(0.001f));

        // Pulling the picture up turns the view down. Three long pulls go past the limit, where
        // the angle has to stop at 60 degrees.
        for (var i = 0; i < 3; i++) Game.Drag(new Vector2(200, -300), new Vector2(200, 300));
        Assert.That(Head.Angles.X, Is.EqualTo(60).Within(0.1f));
    }

    [Test]
    public void A_sign_takes_two_seconds_of_gaze_which_looking_away_and_Enter_restart_but_clicks_do_not()
    {
        Start(Room, VR_TYPE.SINGLE);
        var sign = GameObject.Find("HomeButton")!;
        var (bar, ring) = (sign.FindChild("TimeBar")!.GetComponent<Image>()!, Head.GetComponentBelow<GazeReticle>()!);
        Game.Click(0, -223);
        Game.Pause(1.8f);
        Assert.That((bar.FillAmount, ring.Opening), Is.EqualTo((0.8f, 1f)).Within(0.06f));

        Game.Hit(Key.Enter);
        Game.Pause(1);
        // Half of the two seconds since Enter. Had Enter not restarted the count, the bar would
        // have been full by now and the way home begun.
        Assert.That(bar.FillAmount, Is.EqualTo(0.5f).Within(0.06f));

        Head.Angles = Vector3.Zero;
        // Together with the second before, this makes 2.5 seconds, so a count that ran on while
        // looking away would have changed the scene.
        Game.Pause(1.5f);
        Assert.That((bar.IsActive, ring.Opening, ZevLib.SceneManager.Instance.IsEntryScene), Is.EqualTo((false, 0f, false)));

        LookAt("HomeButton");
        // Four clicks half a second apart fill the two seconds. If a click restarted the count, it
        // would never get beyond half a second.
        for (var i = 0; i < 4; i++)
        {
            Game.Click(0, 0);
            Game.Pause(0.5f);
        }

        Assert.That(ZevLib.SceneManager.Instance.NextSceneName, Is.EqualTo(nameof(S100_Home)));
    }

    /// <summary>
    /// The pairs are level ahead, level to the right, down and behind, up and to the left.
    /// </summary>
    [TestCase(0, 0)]
    [TestCase(0, 90)]
    [TestCase(50, 180)]
    [TestCase(-50, -90)]
    public void Both_eyes_see_the_whole_line_wherever_the_player_looks(float down, float right)
    {
        Start(Room, VR_TYPE.TWIN);
        Game.WaitUntil(() => Line != null);
        Head.Angles = new Vector3(down, right, 0);
        Game.Step();

        var plate = Game.Host.World.FindComponent<VrBalloon>()!.plate;
        // Each eye is checked by itself, since a plate near the edge could be whole for one and
        // cut off for the other.
        foreach (var eye in Head.GetComponentsBelow<Camera>())
        {
            Assert.That(eye.Covers(eye.WorldToScreen(plate.ToWorld(new Vector3(plate.Rect.Min, 0)))), eye.GameObject.Name);
            Assert.That(eye.Covers(eye.WorldToScreen(plate.ToWorld(new Vector3(plate.Rect.Max, 0)))), eye.GameObject.Name);
        }
    }

    [Test]
    public void With_the_server_gone_the_way_home_shows_its_dialog_over_the_view_which_then_ends()
    {
        Start(Room, VR_TYPE.TWIN);
        Wire.Intercept = Wire.Refuse;
        LookAt("HomeButton");
        Game.WaitUntil(() => DialogManager.Instance.GetActive());
        Game.Pause(1);

        var top = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.TOP);
        // The middle of the window must hit something drawn by the TOP camera while the view is
        // still on: the dialog lies over it and can be pressed.
        Assert.That((Vr.IsOn, HitTest.At(Canvas.ToPixels(Vector2.Zero))?.Camera), Is.EqualTo((true, top)));

        // Requests pass again before the button is pressed, so the wire no longer stands in the
        // way to the title.
        Wire.Intercept = null;
        Game.Press("BtQs_C");
        Game.WaitForScene(nameof(Title));
        Assert.That(Vr.IsOn, Is.False);
    }
}
