/*
 * Visits the developer tool scenes one by one, does in each what the tool is for and leaves most
 * of them again to see what stays behind. The base class supplies the running game, its wire and
 * the figures in the world, and Start opens the scene named. Much here takes several frames, so
 * the tests wait for a condition or let a fixed time pass before they check.
 */
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class ToolScreenTests : VrTest
{
    private List<string> Texts => Game.Host.World.FindComponents<Text>().ConvertAll(text => text.Value);

    [Test]
    public void The_viewer_needs_no_account_shows_the_last_pick_and_leads_to_the_title()
    {
        Start(nameof(_3DViewer));
        var viewer = Game.Host.World.FindComponent<Vesk3DViewerManager>()!;
        // Three characters are asked for without waiting in between. Their loads may overlap, yet
        // the last one alone may be standing afterwards.
        viewer.CreateCharacter();
        Game.Press("Rihito");
        viewer.characterID = 5;
        viewer.CreateCharacter();
        Game.Pause(2);
        Assert.That(Figures.Select(figure => figure.characterID), Is.EqualTo([5]));
        Assert.That(viewer.cameraHeight.LocalPosition.Y, Is.EqualTo(viewer.GetCharacterHead()!.Position.Y + 0.05f).Within(0.03));

        Game.Press("顔注視解除");
        // With the face no longer followed, dragging up by 10 units lowers the camera axis to
        // -0.06.
        Game.Drag(new Vector2(0, -150), new Vector2(0, -140));
        Assert.That(viewer.cameraAxis.GameObject.Position.Y, Is.EqualTo(-0.06f).Within(0.001));

        Game.Press("BT_Return");
        Game.WaitForScene("Title");
        Assert.That((Figures.Count, ApiCaller.Instance.NativeSessionID), Is.EqualTo((0, "")));
    }

    [TestCase(nameof(_3DViewer), "Tamaki", true)]
    [TestCase(nameof(TestGacha), "演出", true)]
    [TestCase(nameof(TestGacha), "演出", false)]
    public void A_figure_that_comes_late_or_never_stands_in_no_later_screen(string tool, string button, bool comes)
    {
        Start(tool);
        List<HttpRequest> held = [];
        // Either keeps the requests unanswered in the list, to be delivered later, or answers them
        // with 404 at once.
        Wire.Intercept = comes ? held.Add : request => request.Answer(404, []);
        Game.Press(button);
        Game.Pause(1);
        // Interception has to end before the screen is left, or the next screen would not get its
        // own data either.
        Wire.Intercept = null;
        Game.Press("BT_Return");
        Game.Pause(1);
        // The answers arrive when their screen is gone, and three seconds give a late figure time
        // to appear.
        held.ForEach(Wire.Deliver);
        Game.Pause(3);
        Assert.That(Figures.Select(figure => figure.characterID), Has.No.Member(4));
    }

    [Test]
    public void The_camera_flies_along_the_row_only_with_the_right_button_held()
    {
        Start(nameof(TestCharacter));
        Game.Pause(2);
        Assert.That(Figures.Max(figure => figure.GameObject.LocalPosition.X), Is.EqualTo(7.5f));

        var camera = LayerManager.Instance.GetCameraObject(VeskDefine.CAMERA_TYPE.WORLD3D);
        var start = camera.Position.X;
        Game.Host.Input.Hold('D', held: true);
        Game.Pause(1);
        // D has been held for a second without effect. Had the camera moved then too, the distance
        // below would be about 2 instead of 1.
        Game.Host.Input.HoldRight(held: true);
        Game.Pause(1);
        Assert.That(camera.Position.X - start, Is.EqualTo(1).Within(0.05));
    }

    [Test]
    public void The_draw_tester_presents_the_best_pot_resets_and_tells_a_real_draw()
    {
        Start(nameof(TestGacha));
        var controller = Game.Scene<TestGacha>().gachaCtrl;
        Game.Press("演出");
        // WaitUntil returns the frames it took, which are turned into seconds here.
        Assert.That(Game.WaitUntil(() => controller.btReturn.IsActive) * Host.StepSeconds, Is.EqualTo(10.75).Within(0.3));
        Assert.That(controller.Pots.Select(pot => pot.IsActive), Is.EqualTo([false, false, true]));

        Game.Press("リセット");
        // The variable is not reassigned, so it equals null once the controller is destroyed.
        // Without this wait, the next one could be met by the old scene, which has the same name.
        Game.WaitUntil(() => controller == null);
        Game.WaitForScene(nameof(TestGacha));
        Assert.That(Figures, Is.Empty);

        Game.Press(GameSettings.PaidCurrencyName);
        Game.WaitUntil(() => Texts.Exists(text => text.StartsWith("jewel use => 100\nGET!!\n") && text.EndsWith(',')));
    }

    [Test]
    public void The_cipher_testers_reach_the_server_and_hide_the_key()
    {
        Start("CipherTest");
        var tester = Game.Host.World.FindComponent<SarloTester>()!;
        Game.Press("Post Raw Data");
        Game.WaitUntil(() => tester.log.EndsWith("www result = {this is test data}"));
        Game.Press("Get Encrypted Data");
        Game.WaitUntil(() => tester.log.EndsWith("decrypt result = this is test string\n"));

        // The key shows as 64 asterisks, while another text ends with the list of numbered pairs.
        Assert.That(Texts, Has.Member(new string('*', 64)).And.Some.EndsWith("[14][14]\n[15][15]\t[16][16]\t"));
    }

    [Test]
    public void The_web_view_walks_its_history()
    {
        Start(nameof(WebViewTest));
        var view = Game.Host.World.FindComponent<WebViewTest>()!.webView;
        Assert.That(IsEnabled("<"), Is.False);
        // A second page gives the history something to go back to; going back in turn opens the
        // way forward.
        view.Page!.Load(UIWebViewDialog.URL_AGREE);
        Game.Pause(1);
        Assert.That((IsEnabled("<"), IsEnabled(">")), Is.EqualTo((true, false)));

        Game.Press("<");
        Game.WaitUntil(view.CanGoForward);
        Game.Press("BT_Return");
        Game.WaitForScene("Title");

        static bool IsEnabled(string label) => GameObject.Find(label)!.GetComponent<Button>()!.Interactable;
    }

    [Test]
    public void The_samples_count_their_lots_and_take_their_master_along()
    {
        Start("SampleTest");
        var judge = Game.Scene<SampleTestScreen>().judge;
        // The tuple is evaluated from left to right, so the total is read after both lots and
        // counts the losing one as well.
        Assert.That((judge.Judge(0, 5), judge.Judge(5, 5), judge.TotalJudgeCount), Is.EqualTo((false, true, 2)));

        Game.Press("BT_Return");
        Game.WaitForScene(nameof(S100_Home));
        // The master object belongs to the sample screen and must not survive the way home.
        Assert.That(GameObject.Find(MaboLibCore.MasterObjectName), Is.Null);
    }

    [Test]
    public void The_event_prototype_leads_to_the_coupons()
    {
        Start(nameof(S1000_0_EventTest));
        Assert.That(Texts, Has.Member("屋台の組み立て").And.Member(ApiCaller.Instance.cache.events![0].master_event.start_end_string));
        Game.Press("order");
        Game.WaitForScene(nameof(S111_Coupon));
    }

    [Test]
    public void In_the_vr_test_one_sign_starts_the_talk_and_another_calls_everybody_once()
    {
        Start(nameof(TestVR));
        var scene = Game.Scene<TestVR>();
        LookAt("AllCharaDebugButton");
        Game.Pause(3);
        // The sign has already called everybody, so this second call must leave 17 figures and not
        // add another set.
        scene.debugManager.SetCharacter();
        Game.Pause(1);
        // Measured from the point on the floor below the head, so the viewer's height does not
        // count.
        var distances = Figures.Select(figure => Vector3.Distance(figure.GameObject.Position, Head.Position with { Y = 0 }));
        Assert.That(distances.ToList(), Has.Count.EqualTo(17).And.All.EqualTo(2.5f).Within(0.01));

        LookAt("StartEventButton");
        // The home button disappears when the event starts, and the first line follows later,
        // hence two waits.
        Game.WaitUntil(() => !scene.homeButton!.IsActive);
        Game.WaitUntil(() => Line != null);
        Game.Press("もどる");
        Game.WaitForScene(nameof(S100_Home));
        Assert.That(Figures, Has.Count.LessThan(17));
    }
}
