/*
 * Checks the arithmetic of an object's pose: angles, rectangles tied to their parent by anchors, a
 * change of parent that keeps the place in the world, and a canvas laid out before a camera. Most
 * tests set one side of a pose and read the other back at once, without a frame in between. Only
 * the canvas needs a Step to follow its camera.
 */
namespace Engine.Tests;

public class PoseTests : HostTest
{
    /// <summary>
    /// Angles come back within 0 to 360, so -30 reads as 330 and 400 as 40. The last case cannot be
    /// worked out from the rotation alone: 120, 10, 20 is the same turn as 60, 190, 200, so the
    /// angles as set have to be remembered.
    /// </summary>
    [TestCase(0, 180, 0, 0, 180, 0)]
    [TestCase(-30, 400, 360, 330, 40, 0)]
    [TestCase(120, 10, 20, 120, 10, 20)]
    public void Angles_read_back_as_they_were_set(float x, float y, float z, float readX, float readY, float readZ) =>
        AssertNear(new GameObject("a") { Angles = new Vector3(x, y, z) }.Angles, new Vector3(readX, readY, readZ));

    [Test]
    public void Angles_turn_about_z_then_x_then_y_and_can_be_found_again()
    {
        // The turn about z takes X to Y, the one about x takes Y to Z, and the one about y takes Z
        // back to X. Another order would end elsewhere.
        AssertNear(new GameObject("a") { Angles = new Vector3(90, 90, 90) }.ToWorld(Vector3.UnitX), Vector3.UnitX);
        AssertNear(Angles.Of(Angles.ToRotation(new Vector3(20, 200, 310))), new Vector3(20, 200, 310));
    }

    [Test]
    public void A_rectangle_follows_its_parent_and_keeps_both_of_its_positions_in_step()
    {
        var parent = new GameObject("parent") { Size = new Vector2(200, 100), Pivot = Vector2.Zero };
        var corner =
            new GameObject("corner", parent) { AnchorMin = Vector2.One, AnchorMax = Vector2.One, AnchoredPosition = new(-10, -10) };
        var full = new GameObject("full", parent);
        full.Stretch();
        AssertNear(corner.Position, new Vector3(190, 90, 0));

        parent.Size = new Vector2(400, 300);
        AssertNear(corner.Position, new Vector3(390, 290, 0));
        // Setting one position must change the other: the anchor is at (400, 300), so the local
        // origin lies at (-400, -300) from it. In the same way a height of 320 below a parent of
        // 300 leaves a SizeDelta of 20.
        corner.LocalPosition = Vector3.Zero;
        Assert.That(corner.AnchoredPosition, Is.EqualTo(new Vector2(-400, -300)));

        full.Size = new Vector2(400, 320);
        Assert.That((full.SizeDelta, full.Size), Is.EqualTo((new Vector2(0, 20), new Vector2(400, 320))));
    }

    /// <summary>
    /// Seen from the parent, the child is 4 up; turned back by 90 degrees that is 4 along x, and
    /// halved by the scale it is 2. The parent's z scale of 0 cannot be divided by, so the child
    /// keeps its own 1 there.
    /// </summary>
    [Test]
    public void An_object_keeps_its_place_in_the_world_below_a_flat_and_turned_parent()
    {
        var parent =
            new GameObject("parent") { LocalScale = new Vector3(2, 2, 0), Angles = new Vector3(0, 0, 90), Position = new(1, 0, 0) };
        var child = new GameObject("child") { Position = new Vector3(1, 4, 0) };

        child.SetParent(parent, keepWorldPose: true);

        AssertNear(child.Position, new Vector3(1, 4, 0));
        AssertNear(child.LocalPosition, new Vector3(2, 0, 0));
        AssertNear(child.LocalScale, new Vector3(0.5f, 0.5f, 1));
    }

    /// <summary>
    /// The canvas reaches 568 units to each side and 320 up and down, whatever the screen's pixels.
    /// Pixel 480 is halfway between the left edge and the middle, hence -284.
    /// </summary>
    [TestCase(true)]
    [TestCase(false)]
    public void A_screen_canvas_fills_the_view_wherever_its_camera_goes(bool orthographic)
    {
        Host.ScreenSize = new Vector2(1920, 1080);
        var camera = new GameObject("camera").AddComponent(new Camera { Orthographic = orthographic });
        var canvas = new GameObject("canvas").AddComponent(new Canvas { Camera = camera }).GameObject;
        (camera.GameObject.Position, camera.GameObject.Angles) = (new Vector3(3, 2, 1), new Vector3(10, 40, 5));
        Step();

        AssertNear(new Vector3(camera.WorldToScreen(canvas.ToWorld(new Vector3(568, 320, 0))), 0), new Vector3(1920, 1080, 0), 0.1f);
        camera.TryScreenToLocal(canvas, new Vector2(480, 540), out var point);
        AssertNear(new Vector3(point, 0), new Vector3(-284, 0, 0), 0.1f);
    }

    /// <summary>
    /// Compares plain distance, so angles of 0 and 360 do not count as near.
    /// </summary>
    private static void AssertNear(Vector3 actual, Vector3 expected, float within = 0.001f) =>
        Assert.That(Vector3.Distance(actual, expected), Is.LessThan(within), $"{actual}");
}
