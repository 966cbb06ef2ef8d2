/*
 * Runs screen effects frame by frame, in a fresh game for each test: fades, stills, a shake,
 * backgrounds, sparks, a zoom camera and particles. A test starts an effect through its manager or
 * component, steps the game, and reads alpha, position or counts. One second takes about 30
 * frames, from which the expected numbers of steps follow. The static properties look their
 * objects up at each reading, so they show the state at that moment.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Effect;
using static ImageEffectFade;

namespace Game.Tests;

public class EffectTests
{
    private TestGame game = null!;

    private static ImageEffectFade Fade => ImageEffectManager.Instance.Fade;

    private static FadeState Scene => Fade.GetFadeState(FadeTarget.Scene)!;

    private static string? Background => GameObject.Find("BGImage")!.GetComponent<RawImage>()!.Texture?.Name;

    /// <summary>
    /// Gives one name for each item that is held, so a background that was not released shows up
    /// beside the current one.
    /// </summary>
    private static IEnumerable<string> HeldBackgrounds =>
        ResourceManager.Instance.Items.Select(item => item.shortName).Where(name => name.StartsWith("bg2d"));

    [SetUp]
    public void Start() => game = TestGame.Start();

    [TearDown]
    public void Stop() => game.Dispose();

    /// <summary>
    /// The cover stands at 0.4 when a fade from 0.9 to 0.2 is asked for. The custom kind takes both
    /// numbers, FadeColor only the end, and the two default kinds neither: they go from 0.4 to 0 or
    /// 1.
    /// </summary>
    [TestCase(FadeType.Fade_Custom_, 0.9f, 0.2f)]
    [TestCase(FadeType.FadeColor, 0.4f, 0.2f)]
    [TestCase(FadeType.FadeIn_Default_, 0.4f, 0)]
    [TestCase(FadeType.FadeOut_Default_, 0.4f, 1)]
    public void The_kind_of_a_fade_says_where_it_begins_and_ends(FadeType type, float from, float to)
    {
        // A time of 0 puts the cover at 0.4 at once. The flag is cleared next, so that the fade
        // under test is seen to set it.
        Fade.PlayFade(0, 0.4f, time: 0, FadeTarget.Scene, FadeType.Fade_Custom_, Color.Black);
        Fade.FadeOutEnd = false;

        Fade.PlayFade(0.9f, 0.2f, time: 1, FadeTarget.Scene, type, Color.Black);
        Assert.That((Scene.image.Alpha, Fade.FadeOutEnd, Fade.isVRFade), Is.EqualTo((from, true, true)));
        Assert.That(game.WaitUntil(() => !Fade.IsFade), Is.EqualTo(30).Within(1));
        Assert.That(Scene.image.Alpha, Is.EqualTo(to).Within(1e-6f));
    }

    [Test]
    public void A_fade_during_a_fade_ends_the_first_that_runs()
    {
        Fade.PlayFade(0, 1, time: 5, FadeTarget.Scene, FadeType.Fade_Custom_, Color.White);
        game.Step(3);
        // The new fade has another target, yet it sends the first to its end. After 3 of about 150
        // frames that would have been near 0.02, but 1 is expected.
        Fade.PlayFade(0, 1, time: 5, FadeTarget.BG, FadeType.Fade_Custom_, Color.Black);
        Assert.That((Scene.image.Alpha, Fade.isSceneFade, Fade.isBGFade, Fade.isVRFade), Is.EqualTo((1f, false, true, true)));
    }

    /// <summary>
    /// Half a second of two has passed when time is skipped. A whole second raises the speed to
    /// 1.5, while 0.3 seconds leave it at 1.
    /// </summary>
    [TestCase(1f, 1.5f)]
    [TestCase(0.3f, 1f)]
    public void A_fade_that_is_skipped_ahead_hurries_until_it_has_caught_up(float skipped, float speed)
    {
        Fade.PlayFade(0, 1, time: 2, FadeTarget.Scene, FadeType.Fade_Custom_, Color.White);
        game.Step(15);
        Fade.AddFadeTime(skipped);
        Assert.That(Scene.mag, Is.EqualTo(speed).Within(0.01f));
    }

    [Test]
    public void With_a_rule_picture_the_wipe_covers_and_the_plain_cover_is_left_alone()
    {
        var rule = new Texture(1, 1, [0, 0, 0, 255], new PictureInfo(Scale: 1));
        var before = Scene.image.Color;
        Fade.PlayFade(1, 0, time: 1, FadeTarget.Scene, FadeType.Fade_Custom_, Color.Black, rule);
        // A value of 0.25 reaches the wipe as a range of 0.75, and the plain cover must keep the
        // colour it had before.
        Fade.SetValue(0.25f);
        var wipe = LayerManager.Instance.GetFadeImage();
        Assert.That((wipe.Rule, wipe.Range, Scene.image.Color), Is.EqualTo((rule, 0.75f, before)));
    }

    [TestCase(ImageEffectStill.StillType.Normal, 1f)]
    [TestCase(ImageEffectStill.StillType.Mini, 0f)]
    public void Only_the_large_still_brings_its_black_ground(ImageEffectStill.StillType type, float ground)
    {
        var stills = ImageEffectManager.Instance.Still;
        stills.Play(type, null, time: 1, vis: true);
        // Sixteen frames are about half of the second, so the still is half visible. The ground is
        // read only after the end.
        game.Step(16);
        Assert.That(stills.GetStillState(type)!.image.Alpha, Is.EqualTo(0.5f).Within(0.01f));
        game.WaitUntil(() => !stills.IsStill);
        Assert.That(GameObject.Find("Still_LetterBox")!.GetComponent<Image>()!.Alpha, Is.EqualTo(ground));
    }

    [Test]
    public void A_shake_is_large_enough_to_be_seen_and_leaves_nothing_out_of_place()
    {
        var (root, farthest) = (LayerManager.Instance.GetCameraRoot(VeskDefine.CAMERA_TYPE.UI), 0f);
        ImageEffectManager.Instance.ShakeCamera(VeskDefine.CAMERA_TYPE.UI, 1);
        // The place is read before each step, so 31 readings span the whole second. The farthest
        // is kept, because a single frame may happen to lie near the middle.
        for (var frame = 0; frame < 31; frame++, game.Step()) farthest = MathF.Max(farthest, MathF.Abs(root.LocalPosition.X));
        Assert.That(farthest, Is.InRange(4, 12.8f));
        Assert.That(root.LocalPosition, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void Three_quick_backgrounds_all_complete_and_only_the_last_stays_loaded()
    {
        List<int> completed = [];
        BackgroundManager.Instance.BuildBG(3, _ => completed.Add(3));
        // The first background has to be on show before the others are asked for, so that there is
        // an old one to keep.
        game.WaitUntil(() => completed.Count == 1);
        BackgroundManager.Instance.BuildBG(4, _ => completed.Add(4));
        game.Step();
        BackgroundManager.Instance.BuildBG("bg2d_005.bundle", _ => completed.Add(5));
        // The second has already called back although it never came on show: two calls, and still
        // the first picture.
        Assert.That((completed.Count, Background), Is.EqualTo((2, "bg2d_003")));

        game.Pause(1);
        Assert.That(completed, Is.EqualTo([3, 4, 5]));
        // The shown name is put behind the held ones. Two equal names therefore mean that one
        // background is held and that it is the one on show.
        Assert.That(HeldBackgrounds.Append(Background), Is.EqualTo(["bg2d_005", "bg2d_005"]));
    }

    [Test]
    public void A_missing_background_completes_and_leaves_the_shown_one()
    {
        var completed = 0;
        // 3 can be shown and 777 cannot, but both must call back, so that nobody waits forever for
        // a missing picture.
        foreach (var id in new[] { 3, 777 })
        {
            BackgroundManager.Instance.BuildBG(id, _ => completed++);
            game.Pause(2);
        }

        Assert.That((completed, Background), Is.EqualTo((2, "bg2d_003")));
        Assert.That(HeldBackgrounds, Is.EqualTo(["bg2d_003"]));
    }

    [Test]
    public void A_release_sparkles_where_it_happens_and_the_sparks_die()
    {
        // The sparks belong to the point of release, so the drag ends away from where it begins.
        game.Drag(Vector2.Zero, new Vector2(120, -80));
        var effect = GameObject.Find("eff_menu_tap_01(Clone)")!;
        var systems = effect.GetComponentsBelow<ParticleSystem>();
        Assert.That((Vector2.Round(effect.AnchoredPosition), systems.Sum(system => system.Count)), Is.EqualTo((new Vector2(120, -80), 7)));
        game.Pause(1);
        Assert.That(systems.Sum(system => system.Count), Is.Zero);
    }

    /// <summary>
    /// In the second row the targets are 3 apart in height, need 1.5 and get 2, which leaves a
    /// margin. In the first their height needs only 0.5, so the width decides.
    /// </summary>
    [TestCase(4, 1, 1.408f)]
    [TestCase(0, 3, 2f)]
    public void The_zoom_camera_keeps_both_targets_in_view(float x, float y, float halfHeight)
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        camera.GameObject.AddComponent(new ZoomCamera2D { target1 = new("a"), target2 = new("b") { Position = new Vector3(x, y, 0) } });
        game.Step();
        Assert.That(camera.HalfHeight, Is.EqualTo(halfHeight).Within(0.001f));
        Assert.That(camera.GameObject.Position, Is.EqualTo(new Vector3(x / 2, y / 2, -10)));
    }

    [Test]
    public void A_particle_of_a_template_fades_in_and_out_and_returns_to_the_pool()
    {
        var settings = new AttrData { AttrBasic = new AttrBasic { maximumParticle = 5, interval = 3 } };
        var emitter = new GameObject("emitter").AddComponent(new SpriteStudioEngineEffectParticle { _m_attrTable = settings });
        // The particles of the pool wait inactive, so the search must include those.
        var particle = emitter.GameObject.GetComponentBelow<SpriteStudioEngineEffectParticleObject>(includeInactive: true)!;
        (particle.LifeFrame, particle.AlphaFade) = (10, new Vector2(0.2f, 0.8f));
        particle.GameObject.SetActive(true);

        List<float> alphas = [];
        // Alpha is noted after each step, also after the one that ends the particle, which gives
        // the last 0.
        for (; particle.IsActive; alphas.Add(MathF.Round(particle.Alpha, 2))) game.Step();

        // Of 10 frames the first 0.2 fade in and the last 0.2 fade out. Frame 1 gives 0.1 / 0.2 =
        // 0.5, and frame 9 gives (1 - 0.9) / 0.2 = 0.5.
        Assert.That(alphas, Is.EqualTo([0, 0.5f, 1, 1, 1, 1, 1, 1, 1, 0.5f, 0]));
        // Five times false: the pool keeps as many children as maximumParticle says, and the one
        // that was used is inactive again.
        Assert.That(emitter.GameObject.Children.Select(child => child.ActiveSelf), Is.EqualTo(new bool[5]));
    }
}
