/*
 * Runs the real renderer in an offscreen window and compares pixels of canvas pictures: tints,
 * alpha, masks, fades, atlas edges, blur, render textures and window bars. NewRenderer, called
 * from the base set-up, opens the window that Expect, some tests and CloseWindow use. A test puts
 * graphics on the canvas and calls Expect, which steps the host, captures the screen and looks up
 * its points through At. One test counts the painter's pages instead.
 */
using Engine.Platform;

namespace Engine.Tests;

/// <summary>Reads what OpenGL has really drawn.</summary>
public sealed partial class PixelTests : DrawingTest
{
    private Window window = null!;

    /// <summary>
    /// NUnit runs this before the base tear-down, so the window closes while Host still exists.
    /// </summary>
    [TearDown]
    public void CloseWindow() => window.Dispose();

    /// <summary>
    /// With rate 0.5, Mix goes halfway to the tint (200 to 100), Multiply takes green 100 times
    /// 0.75 to 75, Add brings 40 plus 128 to 168, and Subtract stops at 0 where 40 less 128 would
    /// be negative.
    /// </summary>
    [TestCase(Blend.Mix, 0, 200, 100, 40)]
    [TestCase(Blend.Mix, 0.5f, 100, 114, 148)]
    [TestCase(Blend.Multiply, 0.5f, 100, 75, 40)]
    [TestCase(Blend.Add, 0.5f, 200, 164, 168)]
    [TestCase(Blend.Subtract, 0.5f, 200, 36, 0)]
    public void A_tint_changes_the_picture_but_not_its_clear_parts(Blend blend, float rate, byte red, byte green, byte blue)
    {
        var image = Put(new RawImage { Texture = Picture(100, 100, (x, _) => x < 50 ? new Color32(200, 100, 40) : default) });
        image.Tint = new Tint(blend, new Color32(0, 128, 255), rate);

        Expect((-25, 0, new Color32(red, green, blue)), (25, 0, Black));
    }

    [Test]
    public void Later_cameras_and_siblings_cover_earlier_ones_as_far_as_their_alpha_goes()
    {
        Camera.Order = 1;
        Put(new Image { Color = Blue }, side: 300).GameObject.SetParent(NewCanvas(cameraOrder: 0));
        Put(new Image { Color = Red });
        var group = Put(new CanvasGroup { Alpha = 0.5f });
        // Both alphas multiply to 0.25, so white over red gives 255, 64, 64.
        Put(new Image { Alpha = 0.5f }, x: 50, below: group);

        Expect((-25, 0, Red), (25, 0, new Color32(255, 64, 64)), (-100, 0, Blue), (200, 0, Black));
    }

    [TestCase(UiShaders.ParticleMix, 0)]
    [TestCase(UiShaders.ParticleAdd, 255)]
    public void Particles_cover_or_add_light(string shader, byte blue)
    {
        var material = new Material { Shader = shader };
        material.SetColor("_Color", Red);
        Put(new Image { Color = Blue });
        Put(new Image { Material = material });

        Expect((0, 0, new Color32(255, 0, blue)));
    }

    [Test]
    public void Clips_and_masks_cut_what_is_below_them_and_nest()
    {
        var clip = Put(new RectClip(), side: 160);
        var left = Put(new RawImage { Texture = Picture(200, 200, (x, _) => x < 100 ? White : default) }, side: 200, below: clip);
        // Alpha 64 in the lower half lets a quarter of the masked red through: 64 of 255.
        var faintBelow = Picture(200, 200, (_, y) => y < 100 ? White : new(64, 64, 64, 64));
        var top = Put(new RawImage { Texture = faintBelow }, side: 200, below: left);
        left.GameObject.AddComponent(new Mask { ShowsGraphic = false });
        top.GameObject.AddComponent(new Mask { ShowsGraphic = false });
        Put(new Image { Color = Red }, side: 600, below: top);
        Put(new Image { Color = Blue }, x: 300);

        Expect((-80, 40, Red), (-81, 40, Black), (40, 40, Black), (-40, -40, new Color32(64, 0, 0)), (300, 0, Blue));
    }

    [Test]
    public void A_half_full_gauge_is_one_piece_also_where_its_borders_keep_their_size()
    {
        var gauge = new Sprite(Picture(30, 30, (_, _) => White), Rect.Unit, new Borders(10, 10, 10, 10));
        Put(new Image { Sprite = gauge, FillAmount = 0.5f, Color = Red });

        // x 42 lies in the right border, which would show red if the borders were filled one by
        // one.
        Expect((-45, 0, Red), (-5, 0, Red), (5, 0, Black), (42, 0, Black));
    }

    [TestCase(0, 0, 0)]
    [TestCase(0.5f, 255, 0)]
    [TestCase(1, 255, 255)]
    public void A_fade_and_a_wipe_cover_the_dark_end_of_their_rule_first(float range, byte onDark, byte onBright)
    {
        var rule = Picture(100, 100, (x, _) => x < 50 ? Black : White);
        Put(new FadeImage { Rule = rule, Range = range, Color = Red });
        var wipe = Put(new RawImage { Material = new Material { Shader = UiShaders.Wipe } }, y: 200);
        wipe.Material!.SetTexture("_MaskTex", rule);
        wipe.Material.SetFloat("_Range", range);
        wipe.GameObject.AddComponent(new Mask { ShowsGraphic = false });
        // The wiped picture is itself hidden and serves as the mask, so blue appears where the
        // wipe covers.
        Put(new Image { Color = Blue }, below: wipe);

        Expect((-25, 0, new(onDark, 0, 0)), (25, 0, new(onBright, 0, 0)), (-25, 200, new(0, 0, onDark)), (25, 200, new(0, 0, onBright)));

        wipe.Material.SetFloat("_Inverse", 1);
        Expect((-25, 200, new(0, 0, (byte)~onDark)), (25, 200, new(0, 0, (byte)~onBright)));
    }

    [TestCase(4, TextureUse.Flat)]
    [TestCase(600, TextureUse.Flat)]
    [TestCase(4, TextureUse.Tiled)]
    [TestCase(4, TextureUse.Shrunk)]
    public void Pictures_stand_upright_wherever_they_are_kept(int side, TextureUse use)
    {
        // Red fills just the upper left quarter, so a picture upside down or mirrored would fail
        // at a point.
        Put(new RawImage { Texture = Picture(side, side, (x, y) => x < side / 2 && y < side / 2 ? Red : Blue, use) });

        Expect((-25, 25, Red), (25, 25, Blue), (-25, -25, Blue));
    }

    [Test]
    public void Neighbours_in_the_atlas_do_not_bleed_and_glyphs_stay_sharp_between_pixels()
    {
        Put(new RawImage { Texture = Picture(2, 2, (_, _) => Blue) }, x: -200);
        Put(new RawImage { Texture = Picture(2, 2, (_, _) => Red) });
        // Its left edge at 196.3 must land on 196 and its top at 4.5 on 4; otherwise the one-pixel
        // squares would blur or shift.
        Put(new RawImage { Texture = Picture(8, 8, (x, y) => (x + y) % 2 == 0 ? White : Black) }, x: 200.3f, y: 0.5f, side: 8);

        Expect((-50, -50, Red), (49, 49, Red), (196, 3, White), (197, 3, Black));
    }

    [Test]
    public void A_blur_softens_its_own_camera_and_spares_later_ones()
    {
        Put(new Image());
        Put(new Image { Color = Red }, x: 300).GameObject.SetParent(NewCanvas(cameraOrder: 1));
        Camera.GameObject.AddComponent<Blur>();

        Expect((0, 0, White), (349, 0, Red), (350, 0, Black));
        // Pixel 54 lies four beyond the white square's edge at 50, so its grey comes from the
        // blur.
        Assert.That(At(Renderer.Capture(), 54, 0).R, Is.InRange(20, 120));
    }

    [Test]
    public void A_camera_draws_into_a_texture_with_alpha_that_an_earlier_camera_can_show()
    {
        (Camera.Target, Camera.Clear, Camera.Background) = (new RenderTexture(1136, 640), ClearMode.Color, Color.Clear);
        Put(new Image { Color = Red, Alpha = 0.5f }, y: 100);
        var screen = NewCanvas(cameraOrder: -1);
        screen.AddComponent(new Image { Color = Blue });
        new GameObject("View", screen) { Size = Canvas.Size }.AddComponent(new RawImage { Texture = Camera.Target });

        Expect((0, 100, new Color32(128, 0, 127)), (0, -100, Blue));
        // The texture holds colour already multiplied by alpha: 255 at half alpha is stored as
        // 128. Laid over blue, it lets 127 of the blue through.
        Assert.That(At(Renderer.Capture(Camera.Target), 0, 100), Is.EqualTo(new Color32(128, 0, 0, 128)));
    }

    [TestCase(TextureUse.Model)]
    [TestCase(TextureUse.Shrunk)]
    public void Thin_lines_of_a_picture_with_smaller_levels_are_not_lost_when_it_is_shown_small(TextureUse use)
    {
        Put(new RawImage { Texture = Picture(256, 256, (x, _) => x % 8 == 0 ? Red : Blue, use) }, side: 32);

        // One column in eight is red and eight columns share a pixel, so 255 / 8 gives 32; reading
        // a single column would give pure red or blue.
        Expect((0, 0, new Color32(32, 0, 223)));
    }

    [Test]
    public void A_window_of_another_shape_gets_bars()
    {
        Put(new Image(), side: 2000);
        window.Feed(Host);
        Step();

        var shown = window.Capture();
        // The 1136 by 640 canvas fitted to a width of 800 is 451 high, rows -226 to 224 of the
        // window's 600; the rest is bars.
        Assert.That(Host.ScreenSize, Is.EqualTo(new Vector2(800, 451)));
        Assert.That(new[] { -227, -226, 224, 225 }.Select(y => At(shown, 0, y).R), Is.EqualTo(new[] { 0, 255, 255, 0 }));
    }

    [Test]
    public void The_card_gets_back_what_forgotten_pictures_and_old_window_sizes_held()
    {
        Step();
        var before = window.Painter.Pages.Count;
        ShowForOneFrame(side: 8);
        ShowForOneFrame(side: 600);
        Host.ScreenSize *= 2;
        Host.ReleaseUnusedAssets();
        Step();

        Assert.That(window.Painter.Pages.Count, Is.EqualTo(before));

        void ShowForOneFrame(int side)
        {
            // Destroy does not take the picture out of the coming frame, so the step still draws
            // it and the page count rises.
            Put(new RawImage { Texture = Blank(side) }).GameObject.Destroy();
            Step();
            Assert.That(window.Painter.Pages.Count, Is.GreaterThan(before));
        }
    }

    protected override Renderer NewRenderer() => new(window = Window.Offscreen(800, 600));

    /// <summary>The pixel above and right of a point that is counted from the middle.</summary>
    private static Color32 At(Texture picture, int x, int y)
    {
        // Rows are stored from the top with four bytes a pixel: at 1136 by 640, point (0, 0) is
        // row 319, column 568. An x beyond the sides would run into a neighbouring row.
        var pixel = picture.Pixels.AsSpan(((picture.Height / 2 - 1 - y) * picture.Width + picture.Width / 2 + x) * 4);
        return new Color32(pixel[0], pixel[1], pixel[2], pixel[3]);
    }

    private void Expect(params (int X, int Y, Color32 Color)[] points)
    {
        Step(3);
        var screen = Renderer.Capture();
        foreach (var (x, y, color) in points)
        {
            var seen = At(screen, x, y);
            // Colours may be off by 2, and alpha is not compared.
            Assert.That(new[] { seen.R, seen.G, seen.B }, Is.EqualTo(new[] { color.R, color.G, color.B }).Within(2), $"at {x}, {y}");
        }

        // OpenGL keeps an error until it is asked for, so this also catches one from earlier
        // calls.
        Assert.That((int)window.Gl.GetError(), Is.Zero);
    }
}
