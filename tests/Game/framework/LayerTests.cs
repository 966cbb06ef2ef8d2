/*
 * Checks the cameras and layers of LayerManager, and the wipe made by Trans together with
 * TransFade. Both tests start a game, change state through the managers or components and compare
 * numbers after some frames.
 */
using static VeskDefine;

namespace Game.Tests;

public class LayerTests
{
    [Test]
    public void Each_camera_draws_its_own_layer_and_the_slices_follow_the_main_one()
    {
        using var game = TestGame.Start();
        var layers = LayerManager.Instance;
        var cameras = Enum.GetValues<CAMERA_TYPE>().Select(layers.GetCamera).ToList();
        Assert.That(cameras.Select(camera => BitOperations.Log2((uint)camera.LayerMask)), Is.EqualTo([8, 13, 12, 11, 9, 14, 5, 5]));
        Assert.That(cameras.Select(camera => camera.Order), Is.Ordered.And.Unique);

        // The second argument is the parent, so figure holds the child "hair". Setting the layer
        // on its Root and reading it here shows that it reaches down the hierarchy.
        var figure = new GameObject("hair", new GameObject("figure"));
        layers.SetGameObject(Layer.CHARACTER, figure.Root, copy: false);
        layers.SetCameraPosition(CAMERA_TYPE.WORLD3D, new Vector3(0.25f, 0, -3));
        game.Step();
        Assert.That(figure.Layer, Is.EqualTo(LAYER_3DWORLD));
        Assert.That(layers.GetCameraObject(CAMERA_TYPE.WORLD3D_FAR).Position, Is.EqualTo(new Vector3(0.25f, 0, -3)));
        // One unit is 64 pixels here: (1, -5) gives (64, -320), with rounding to absorb float
        // error.
        Assert.That(Vector2.Round(layers.WorldToScreenPoint(CAMERA_TYPE.UI, new Vector3(1, -5, 0))), Is.EqualTo(new Vector2(64, -320)));

        layers.ResetCameraState(CAMERA_TYPE.WORLD3D_EFFECT);
        Assert.That((cameras[5].GameObject.Position, cameras[5].HalfHeight, cameras[0].HalfHeight),
            Is.EqualTo((new Vector3(0, 0.5f, -5), 6f, 2.5f)));
    }

    [Test]
    public void A_wipe_that_is_stopped_half_way_turns_round_and_never_reports()
    {
        using var game = TestGame.Start();
        var holder = new GameObject("wipe");
        var (shown, wipe) = (holder.AddComponent<TransFade>(), holder.AddComponent<Trans>());
        List<string> ended = [];

        wipe.TransIn(2, () => ended.Add("in"));
        game.Pause(1);
        Assert.That(shown.Range, Is.EqualTo(0.5f).Within(0.01f));
        wipe.TransOut(2, () => ended.Add("out"));

        Assert.That(game.WaitUntil(() => ended.Count > 0), Is.EqualTo(30).Within(1));
        // This pause runs past the moment when the abandoned wipe in would have ended, so a late
        // "in" would show up in the list.
        game.Pause(2);
        Assert.That((shown.Range, string.Join(' ', ended)), Is.EqualTo((0f, "out")));
    }
}
