/*
 * Checks how models are drawn: by depth, layer, viewport, fade, shader, light, bones and shapes,
 * alone and among canvas pictures. A test places flat squares made by Tile in the world, often
 * with images from Put on the canvas, and hands points with their colours to Expect, which runs
 * frames and reads the screen. Where a shader's plain result is not known in advance, the test
 * captures a pixel first and compares later ones with it. An unmoved tile reaches from -64 to 64.
 */
namespace Engine.Tests;

// A world unit is 64 pixels, and a tile is two units wide.
public sealed partial class PixelTests
{
    private static readonly Color32 Green = new(0, 255, 0);

    [Test]
    public void Bones_and_shapes_move_a_mesh_also_after_the_picture_has_come_to_rest()
    {
        var tile = Tile(Red);
        tile.Bones = [new GameObject("Bone")];
        Expect((0, 0, Red), (192, 0, Black));
        Assert.That(Renderer.QuietFrames, Is.Positive);

        tile.Bones[0].Position = new Vector3(3, 0, 0);
        Expect((0, 0, Black), (192, 0, Red), (192, -50, Red));
        // Weight 50 applies half the shape: the lower edge goes from -1 to -0.5 units, which is 32
        // pixels below the middle, between the two points.
        tile.ShapeWeights[0] = 50;
        Expect((192, -50, Black), (192, -20, Red));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void The_nearest_model_of_the_cameras_layers_is_seen_below_its_canvas(bool orthographic)
    {
        (Camera.Orthographic, Camera.LayerMask, Camera.GameObject.Position) = (orthographic, 1, new Vector3(0, 0, -9));
        Tile(Red, z: 0);
        Tile(Green, z: 1);
        // Mask 1 has only bit 0 set, so layer 1 stays unseen although this tile is the nearest to
        // the camera at z -9.
        Tile(White, z: -1).GameObject.Layer = 1;
        Put(new Image { Color = Blue }, side: 20);

        Expect((30, 30, Red), (0, 0, Blue), (90, 0, Black));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void A_camera_draws_nothing_outside_its_viewport(bool orthographic)
    {
        (Camera.Orthographic, Camera.Viewport, Camera.GameObject.Position) = (orthographic, new Rect(0.5f, 0, 0.5f, 1), new Vector3(0, 0, -9));
        Tile(Red);
        // The viewport is the right half, whose middle is 284 right of the screen's. This image is
        // thus centred on x 0, and its half left of 0 is cut off.
        Put(new Image { Color = Blue }, x: -284, y: 200);

        Expect((284, 0, Red), (284 + 50, 50, Red), (284 + 90, 0, Black), (20, 200, Blue), (-20, 200, Black), (0, 0, Black));
    }

    [Test]
    public void An_image_is_cut_off_at_its_fill_amount()
    {
        Put(new Image { Color = Blue, FillAmount = 0.25f }, side: 200);
        Expect((-95, 0, Blue), (-55, 0, Blue), (-45, 0, Black));
    }

    [Test]
    public void A_group_of_models_lies_between_the_pictures_around_it_and_no_later_camera_paints_it_again()
    {
        NewCanvas(cameraOrder: 1);
        Put(new Image { Color = Blue }, side: 200);
        var group = Put(new ModelGroup());
        Tile(Red).GameObject.SetParent(group.GameObject, keepWorldPose: true);
        Put(new Image { Color = White }, side: 20);
        Expect((0, 0, White), (30, 30, Red), (90, 0, Blue));

        // At half alpha the red mixes with the blue behind it, and would be stronger if the second
        // camera painted the tile again.
        group.GameObject.AddComponent(new CanvasGroup { Alpha = 0.5f });
        Expect((30, 30, new Color32(128, 0, 128)));
    }

    [Test]
    public void Scenery_lies_behind_every_solid_model_in_its_own_order_and_is_never_too_far_away()
    {
        (Camera.Orthographic, Camera.GameObject.Position) = (false, new Vector3(0, 0, -9));
        SkinnedMeshRenderer near = Tile(Green, z: -6), far = Tile(Blue, z: 2000);
        near.Materials[0].Shader = far.Materials[0].Shader = ModelShaders.Scenery;
        far.Materials[0].SetFloat("_Fade", 0.5f);
        far.GameObject.LocalScale = new Vector3(1000);
        // The blue is blended over the green though it is farther away. At a third of the usual
        // distance the green looks three times as wide, which still ends before 230, where the
        // blue is alone.
        Expect((0, 0, new Color32(0, 128, 128)), (230, 0, new Color32(0, 0, 128)));

        // Green at z -6 is nearer than this tile, yet scenery must give way to it.
        Tile(Red, z: 0);
        Expect((0, 0, Red), (100, 0, new Color32(0, 128, 128)));
    }

    [TestCase(false, 0)]
    [TestCase(true, 128)]
    public void What_fades_shows_the_solid_things_behind_it_but_not_its_own_far_side(bool hasSolid, byte blue)
    {
        Tile(Green, z: 1).Materials[0].SetFloat("_Fade", 0.5f);
        Tile(Red, z: 0).Materials[0].SetFloat("_Fade", 0.5f);
        if (hasSolid) Tile(Blue, z: 2);

        // Half red over black or blue; a trace of green would mean that the farther faded tile
        // shows through the nearer one.
        Expect((0, 0, new Color32(128, 0, blue)));
    }

    [Test]
    public void Dye_covers_only_its_own_area_and_undyed_parts_keep_their_colour()
    {
        var grey = new Color32(128, 128, 128);
        var cloth = Tile(grey).Materials[0];
        cloth.Shader = ModelShaders.MaskColor;
        // Four stripes of 10 columns become 32 pixels each on the tile, with their middles at -48,
        // -16, 16 and 48.
        cloth.SetTexture("_MaskTex", Picture(40, 4, (x, _) => new[] { Red, Green, Blue, Black }[x / 10], TextureUse.Model));
        Step();
        var undyed = At(Renderer.Capture(), 0, 0);
        Assert.That(undyed.R, Is.InRange(115, 135));

        cloth.SetColor("_Color_R", Color.Black);
        cloth.SetColor("_Color_G", Color.Clear);
        // No texture is set yet, so this switch must leave the blue stripe as it was, just as a
        // clear dye leaves the green one.
        cloth.SetFloat("_B_isTexture", 1);
        Expect((-48, 0, Black), (-16, 0, undyed), (16, 0, undyed), (48, 0, undyed));

        cloth.SetTexture("_Texture_B", Picture(2, 64, (_, y) => y < 32 ? Black : grey, TextureUse.Tiled));
        // Two repeats over 128 pixels are 64 high each, black in their upper 32: from 32 to 64 and
        // from -32 to 0.
        cloth.SetTextureScale("_Texture_B", new Vector2(2));
        Expect((16, 48, Black), (16, 16, undyed), (16, -16, Black), (48, 48, undyed));
    }

    [Test]
    public void A_blush_only_tints_the_skin()
    {
        var skin = Tile(new Color32(200, 200, 200)).Materials[0];
        skin.Shader = ModelShaders.Skin;
        skin.SetTexture("_MaskTex", Picture(40, 4, (x, _) => x < 20 ? Red : Black, TextureUse.Model));
        Step();
        var plain = At(Renderer.Capture(), 0, 0);

        skin.SetColor("_Color_R", Red);
        Expect((-32, 0, new Color32(plain.R, (byte)(plain.G * 0.7f), (byte)(plain.B * 0.7f))), (32, 0, plain));
    }

    [Test]
    public void Models_take_the_colour_of_the_light_and_pictures_do_not()
    {
        Tile(White);
        Put(new Image { Color = White }, side: 20);
        var light = new GameObject("Light").AddComponent<Light>();
        Expect((30, 30, White));

        (light.Color, light.Intensity) = (Red, 0.5f);
        Expect((30, 30, new Color32(128, 0, 0)), (0, 0, White));

        // A place that comes with its own light outshines the one of every day.
        new GameObject("Place").AddComponent(new Light { Color = Blue });
        Expect((30, 30, Blue));
    }

    [Test]
    public void Eyes_show_the_picture_of_their_mode_where_its_offset_says()
    {
        var eye = Tile(Red).Materials[0];
        eye.SetTexture("_DarkTex", Picture(64, 64, (_, y) => y < 32 ? Green : Blue, TextureUse.Model));
        eye.SetFloat("_EyeMode", 2);
        Expect((0, 16, Green), (0, -16, Blue));

        eye.SetTextureOffset("_DarkTex", new Vector2(0, 0.25f));
        // Height -16 is 0.375 up the tile; with 0.25 added it reads at 0.625, in the green upper
        // half.
        Expect((0, -16, Green));
    }

    [Test]
    public void A_model_in_a_render_texture_has_smooth_edges_on_a_clear_ground()
    {
        var target = new RenderTexture(1136, 640);
        (Camera.Target, Camera.Clear, Camera.Background) = (target, ClearMode.Color, Color.Clear);
        // Shifted by half a pixel, the right edge lies at 64.5, so pixel 64 is half covered and
        // gets alpha 128.
        Tile(Red).GameObject.Position = new Vector3(0.5f / 64, 0, 0);
        Step();
        var picture = Renderer.Capture(target);

        Assert.That(new[] { At(picture, 0, 0).A, At(picture, 64, 0).A, At(picture, 70, 0).A }, Is.EqualTo(new[] { 255, 128, 0 }).Within(1));
    }

    /// <summary>An unlit square that faces the camera. Its one shape lifts the lower edge to the middle.</summary>
    private static SkinnedMeshRenderer Tile(Color32 color, float z = 0)
    {
        var material = new Material { Shader = ModelShaders.Eye };
        material.SetTexture("_MainTex", Picture(4, 4, (_, _) => color, TextureUse.Model));
        var mesh = new Mesh
        {
            Vertices = [Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)],
            Indices = [0, 1, 2, 2, 3, 0],
            SubMeshes = [new(0, 6)],
            BindPoses = [Matrix4x4.Identity],
            BlendShapes = [new("lift", [0, 3], [Vector3.UnitY, Vector3.UnitY])],
        };
        var holder = new GameObject("Tile") { Position = new Vector3(0, 0, z) };
        return holder.AddComponent(new SkinnedMeshRenderer { Mesh = mesh, SharedMaterials = [material] });

        static MeshVertex Corner(float x, float y)
        {
            var corner = new MeshVertex { Position = new(x, y, 0), Normal = -Vector3.UnitZ, Uv = new Vector2(x + 1, y + 1) / 2 };
            // Full weight on the first bone lets the corner follow it wholly.
            corner.Weights[0] = 255;
            return corner;
        }
    }
}
