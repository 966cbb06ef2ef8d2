using Engine.Platform;
using SkiaSharp;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public class StudioTests : HomeTest
{
    private const string Screen = nameof(S801_1_1_CharaView);
    private const string Back = "BT_Return";
    private const string Ok = "BT_OK";
    private const string PlayOrPause = "BT_ControllPlay";
    private const string Shutter = "BT_Shooting";
    private const int Rooftop = 5;

    private static ApiCache Cache => ApiCaller.Instance.cache;

    private static VeskCharacterController Friend => ViewCharacterManager.Instance.GetCharaMain.Controller!;

    private static string Movement => Friend.autoMotionAdapter!.animator!.StateOf(layer: 0).Name;

    private static (Vector3, Quaternion, float) View => Pose(ViewCameraControll.GetCameraData());

    private static (Vector3, Quaternion, float) UsualView => Pose(new());

    private static int Background => BackgroundManager.Instance._m_bg_id;

    private static string[] Files => Directory.GetFiles(AndroidDataPath.externalCachePath);

    private string Names =>
        string.Join(' ', ((string[])["Voice", "Motion", "Face", "Camera", "BG"]).Select(kind => game.Read($"Text/{kind}_Name")));

    /// <summary>Each panel is known by one of its parts.</summary>
    private string Panel => ((string[])["BT_Voice", "Text/Title_Txt", "BT_CameraOK", Shutter]).Single(part => game.Read(part) != null);

    private int MarkedRow => game.Host.World.FindComponents<SpriteStudioEngineCustomButton>()
        .Single(button => button is { buttonName: "BT_SelectItem", mgr.PlayAnimName: "select_on" }).ButtonID;

    [SetUp]
    public void Open() => Start(Screen);

    [Test]
    public void Saved_choices_and_the_free_camera_are_there_after_a_restart_while_they_are_held()
    {
        Press("BT_Info");
        Assert.That((Names, Movement), Is.EqualTo(("なし なし なし なし ディフォルト", "st_motion_pos_00010")));
        var turned = SaveTurnedCamera();
        foreach (var kind in (string[])["BT_Voice", "BT_Motion", "BT_Facial", "BT_Camera", "BT_BackGround"]) Choose(kind, row: 1);
        Press(Ok);

        game.Dispose();
        Start(Screen);
        Assert.That((Background, View, Movement), Is.EqualTo((Rooftop, turned, "st_motion_pos_00050")));
        Press("BT_Info");
        Assert.That((Names, Friend.faceAnimator!.facialID), Is.EqualTo(("「行こ、行こ！」 フライング もう勝った顔 フリーカメラ 昼の屋上", 140)));

        Press(Back);
        game.WaitForScene(nameof(S100_Home));
        Assert.That((View.Item2, View.Item3), Is.EqualTo((Quaternion.Identity, 0.5f)));
        Cache.flags!.Clear();
        Open(VeskSceneDefine.eSCENE.S801_1_1_CharaView);
        Press("BT_Info", "BT_Motion", Ok);
        Assert.That((Names, Background), Is.EqualTo(("なし なし なし フリーカメラ ディフォルト", VeskDefine.GetRoomBGID(5))));
        Assert.That(Panel, Is.EqualTo("Text/Title_Txt"), "OK does nothing while no row is marked");
    }

    [Test]
    public void Going_back_from_a_list_keeps_a_background_and_gives_up_a_voice_or_a_camera()
    {
        var turned = SaveTurnedCamera();
        Press("BT_Info");
        Choose("BT_Voice", row: 1, leaveBy: Back);
        Choose("BT_BackGround", row: 1, leaveBy: Back);
        Press("BT_Camera");
        game.Press("BT_SelectItem", id: 1);
        game.Pause(0.5f);
        Assert.That((View, MarkedRow), Is.EqualTo((turned, 1)));
        Press(Back);
        Assert.That((Names, Background, View), Is.EqualTo(("なし なし なし なし 昼の屋上", Rooftop, UsualView)));
    }

    [Test]
    public void Every_panel_leads_back_to_the_one_before_and_a_scene_that_is_left_stops()
    {
        Choose("BT_Voice", row: 2);
        Press("BT_Voice", "BT_FreeCamera");
        game.Drag(Vector2.Zero, new(200, 0));
        Press(Back);
        Assert.That((Panel, MarkedRow, View, game.Read(Ok)), Is.EqualTo(("Text/Title_Txt", 2, UsualView, "決定")));

        Press("BT_Play", PlayOrPause);
        game.WaitUntil(SoundManager.Instance.isPlayVoice);
        game.Press(Back);
        Assert.That(SoundManager.Instance.isPlayVoice(), Is.False);
        game.Pause(5);
        Assert.That(Panel, Is.EqualTo("Text/Title_Txt"));

        Press("BT_Play", PlayOrPause);
        game.Pause(5);
        Assert.That(Panel, Is.EqualTo("Text/Title_Txt"));
        game.Press(Back);
        game.Press(Back);       // too soon to count
        game.Pause(2);
        Assert.That((Panel, game.Read(Ok)), Is.EqualTo(("BT_Voice", "保存")));
    }

    [Test]
    public void A_pause_holds_clock_voice_and_lips()
    {
        Choose("BT_Voice", row: 1);
        Press("BT_Play", PlayOrPause);
        game.WaitUntil(() => Friend.faceAnimator!.isTalking);
        game.Press(PlayOrPause);
        var (seconds, hundredths) = (game.Read("ImageText/PlayTime"), game.Read("ImageText/PlayDecimalTime"));
        game.Pause(6);
        Assert.That((seconds, game.Read("ImageText/PlayDecimalTime")), Is.EqualTo(("01", hundredths)));
        Assert.That(SoundManager.Instance.isPlayVoice(), Is.False);

        game.Press(PlayOrPause);
        Assert.That((SoundManager.Instance.isPlayVoice(), Friend.faceAnimator!.isTalking), Is.EqualTo((true, true)));
    }

    [Test]
    public void A_voice_that_comes_during_a_pause_waits_for_its_end()
    {
        var sound = SoundManager.Instance;
        sound.playVoice("Sound/Voice/system/005/s005_flag_2", callback: null, userdata: null, volume: 1);
        sound.pauseVoice();
        game.WaitUntil(() => !SoundResourceManager.Instance.IsLoadingVoice);
        game.Step(3);
        Assert.That(sound.isPlayVoice(), Is.False);
        sound.resumeVoice();
        game.Step();
        Assert.That(sound.isPlayVoice());
    }

    [Test]
    public void Hasty_shots_make_six_files_and_one_in_the_last_moment_is_waited_for()
    {
        Press("BT_Play");
        var shutter = Canvas.ToUnits(game.PixelOf(Shutter)!.Value);
        for (var i = 0; i < 8; i++) game.Click(shutter.X, shutter.Y);
        Press(Back);
        Assert.That((Files.Length, ShownParts.FindAll("BT_Picture").Count), Is.EqualTo((6, 6)));

        Press("BT_D_Return", "BT_Play", PlayOrPause);
        game.WaitUntil(() => game.Read("ImageText/PlayTime") == "04" && int.Parse(game.Read("ImageText/PlayDecimalTime")!) >= 88);
        game.Click(shutter.X, shutter.Y);
        Press("BT_Picture", "BT_Post");
        Assert.That((Files.Length, game.Read("Text/Txt_Saved")), Is.EqualTo((7, $"保存先：{AndroidDataPath.externalCachePath}")));
        Press("BtQs_C");
        Assert.That(Panel, Is.EqualTo("BT_Voice"));
    }

    [Test]
    public void Without_its_figure_the_studio_still_works()
    {
        Go(Back, nameof(S100_Home));
        Cache.costumes!.ForEach(holding => holding.master.asset_id_model = "chr3d_body_9999");
        Open(VeskSceneDefine.eSCENE.S801_1_1_CharaView);
        Assert.That(ViewCharacterManager.Instance.IsSetup, Is.False);
        foreach (var kind in (string[])["BT_Voice", "BT_Motion", "BT_Facial"]) Choose(kind, row: 1);
        SaveTurnedCamera();
        Press("BT_Play", PlayOrPause, PlayOrPause, Back);
        Assert.That(Panel, Is.EqualTo("BT_Voice"));
    }

    [Test]
    public void A_shot_that_cannot_be_written_says_so()
    {
        File.WriteAllText(AndroidDataPath.externalCachePath, "a file where the folder should be");
        Press("BT_Play", Shutter, Back, "BT_Picture", "BT_Post");
        Assert.That(game.Read("Text/Txt_Saved"), Is.EqualTo("保存できませんでした"));
    }

    [Test]
    public void Saving_says_whether_the_choices_were_written()
    {
        Press(Ok);
        game.Expect("Text/Saved", "保存しました");
        Directory.CreateDirectory(game.Host.Files.PathOf(Preferences.FileName + ".new"));
        Choose("BT_Motion", row: 1);
        Press(Ok);
        game.Expect("Text/Saved", "保存できませんでした");
    }

    [Test]
    public void The_file_shows_what_the_screen_showed_without_buttons_and_flash()
    {
        using var window = Window.Offscreen(1136, 640);
        game.Host.Renderer = new Renderer(window) { DrawsEveryFrame = false };
        SaveTurnedCamera();
        Press("BT_Play", PlayOrPause, PlayOrPause, Shutter, Back);
        DialogManager.Instance.Close();
        game.Pause(1);
        // Going back has set the friend moving again, so a little differs.
        LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.UI).Enabled = false;
        using var screen = SKBitmap.Decode(game.Host.Photograph().ToPng());
        using var file = SKBitmap.Decode(Files.Single());

        Assert.That((file.Width, file.Height), Is.EqualTo((2272, 1280)));
        var points = from x in Enumerable.Range(0, 142) from y in Enumerable.Range(0, 80) select (X: x * 8, Y: y * 8);
        var differing = points.Count(at => Math.Abs(screen.GetPixel(at.X, at.Y).Green - file.GetPixel(at.X * 2, at.Y * 2).Green) > 24);
        Assert.That(differing / (142 * 80f), Is.LessThan(0.04));
    }

    [Test]
    public void Clothes_come_back_from_dressing_up_and_only_saving_keeps_them()
    {
        Press(Back);
        game.WaitForScene(nameof(S100_Home));
        Open(VeskSceneDefine.eSCENE.S400_3_1_MemberProfile);
        var uniform = Friend.costumeID;
        foreach (var saves in (bool[])[false, true])
        {
            Go("BT_Photo", Screen);
            Assert.That(Friend.costumeID, Is.EqualTo(uniform));
            Choose("BT_BackGround", row: 1);
            Go("BT_CostumeChange", nameof(S802_1_CostumeChange));
            game.Drag(new(-128, -210), new(0, 120), frames: 6);
            Press("BT_Costume_OK");
            Go(Back, Screen);
            Assert.That((Friend.costumeID, Background), Is.EqualTo(("chr3d_body_10005_l", Rooftop)));
            if (saves) Press(Ok);
            Go(Back, nameof(S400_3_1_MemberProfile));
            Assert.That(Friend.costumeID, Is.EqualTo(uniform));
        }

        Go("BT_Photo", Screen);
        Assert.That(Friend.costumeID, Is.EqualTo("chr3d_body_10005_l"));
        Go(Back, nameof(S400_3_1_MemberProfile));
        Cache.costumes!.RemoveAll(holding => holding.Dye);
        Go("BT_Photo", Screen);
        Assert.That(Friend.costumeID, Is.EqualTo(uniform), "what is no longer held is not worn");
    }

    [Test]
    public void A_device_that_can_share_gets_the_picture_and_a_failure_leads_back_to_the_choice()
    {
        game.Device.CanShare = true;
        Press("BT_Play", Shutter, Back, "BT_Picture", "BT_FaceBook");
        Assert.That(game.Host.World.FindComponents<Text>().Select(text => text.Value), Has.One.EqualTo("Facebookアプリが見つかりません"));

        game.Device.ShareAnswer = ShareResult.Success;
        Press("BtQs_C", "BT_Picture", "BT_Twitter");
        var post = game.Device.Posts[^1];
        Assert.That((post.Network, post.Message), Is.EqualTo((SocialNetwork.Twitter, "ベストショットを投稿します！ #ソルメ #ソリュメア")));
        Assert.That(File.ReadAllBytes(post.ImageFile), Is.EqualTo(File.ReadAllBytes(Files.Single())));
        Assert.That(game.PixelOf("BT_Post"), Is.Not.Null);

        game.Device.ShareAnswer = ShareResult.Error;
        game.Press("BT_Twitter");
        game.Scene<VeskSceneBase>().Pop();
        game.WaitForScene(nameof(S100_Home));
        Assert.That(game.Read("Text/Title"), Is.Not.EqualTo("エラー"), "the studio was on its way out");
    }

    [Test]
    public void The_free_camera_circles_the_head_and_keeps_to_its_limits()
    {
        Press("BT_FreeCamera");
        var camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);
        game.Drag(new(-300, 0), new(375, 0), frames: 5);
        Assert.That(Vector3.Distance(camera.GameObject.Forward, Vector3.UnitX), Is.LessThan(0.01));
        Assert.That(camera.GameObject.Position.X, Is.EqualTo(-2).Within(0.05));

        foreach (var (notches, size) in ((float, float)[])[(-2, 0.4f), (-7, 0.4f), (10, 0.9f), (13, 0.9f)])
        {
            game.Wheel(Vector2.Zero, notches);
            game.Step(3);
            Assert.That(camera.HalfHeight, Is.EqualTo(size).Within(0.001));
        }

        game.Host.Input.Shift(true);
        game.Drag(new(400, 0), new(-400, 0), frames: 80);
        var head = ViewCharacterManager.Instance.GetCharaMain.GetBonePos(ViewCharacterInstance.eBONE.Head);
        Assert.That(Vector3.Distance(head, camera.GameObject.Position), Is.InRange(2.6, 2.75));
    }

    [Test]
    public void The_camera_does_not_jump_when_the_first_of_two_fingers_leaves()
    {
        var control = new ViewCameraControll();
        control.Follow([At(0, TouchPhase.Began), At(300, TouchPhase.Began)]);
        control.Follow([At(0, TouchPhase.Ended), At(300, TouchPhase.Stationary)]);
        control.Follow([At(301, TouchPhase.Moved)]);
        Assert.That(View, Is.EqualTo(UsualView));
        control.Follow([At(310, TouchPhase.Moved)]);
        Assert.That(View, Is.Not.EqualTo(UsualView));

        static Touch At(float x, TouchPhase phase) => new(phase, new(x, 0), Delta: default);
    }

    private static (Vector3, Quaternion, float) Pose(Localdata.ViewCostume of) => (of.CameraPos, of.CameraRotate, of.CameraParse);

    private void Open(VeskSceneDefine.eSCENE scene)
    {
        game.Scene<VeskSceneBase>().Push(scene, VeskSceneBase.Alone($"{scene}"));
        game.WaitForScene($"{scene}");
    }

    /// <summary>Each time until the panels are at rest.</summary>
    private void Press(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            game.Press(button);
            game.Pause(0.4f);
        }
    }

    private void Choose(string kind, int row, string leaveBy = Ok)
    {
        Press(kind);
        game.Press("BT_SelectItem", id: row);
        Press(leaveBy);
    }

    private (Vector3, Quaternion, float) SaveTurnedCamera()
    {
        Press("BT_FreeCamera");
        game.Drag(Vector2.Zero, new(300, -100));
        game.Wheel(Vector2.Zero, notches: -3);
        Press("BT_CameraOK");
        Assert.That(View, Is.Not.EqualTo(UsualView));
        return View;
    }
}
