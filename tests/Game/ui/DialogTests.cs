using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public class DialogTests
{
    private TestGame game = null!;
    private List<string> answers = null!;

    private static DialogManager Dialogs => DialogManager.Instance;

    private static Vector2 WindowSize => Part("Window/Base").Size;

    private Behind Screen => game.Scene<Behind>();

    [SetUp]
    public void Start() => (game, answers) = (TestGame.Start(nameof(Behind), typeof(Behind)), []);

    [TearDown]
    public void Stop() => game.Dispose();

    [TestCase("BtSP_L", "no")]
    [TestCase("BtSP_R", "yes")]
    public void A_question_closes_before_it_calls_back_and_takes_one_answer(string button, string answer)
    {
        Dialogs.OpenText("題", "本文", "いいえ", Note("no"), "はい", Note("yes"));
        game.Pause(1);
        Assert.That((game.Read("Text/Title"), game.Read("Text/TxtPartsC"), game.Read("BtSP_L")), Is.EqualTo(("題", "本文\n", "いいえ")));

        var place = PlaceOf(button);
        game.Click(place.X, place.Y);
        game.Click(place.X, place.Y);
        Assert.That(answers, Is.EqualTo([$"{answer} closed"]));
        Assert.That(Screen.Clicks, Is.EqualTo([button]), "the screen hears of it too");
    }

    [Test]
    public void A_dialog_can_be_opened_before_the_first_frame_and_answered_before_the_first_screen()
    {
        game.Dispose();
        game = TestGame.Start(new TestGame.Setup { Scene = null });
        Dialogs.OpenText("", "起動中", Note("read"));
        game.Press("BtQs_C");
        Assert.That((answers.Single(), VeskGame.RunningScene), Is.EqualTo(("read closed", (string?)null)));
    }

    [Test]
    public void A_callback_may_open_the_next_dialog()
    {
        Dialogs.OpenText("", "一", () =>
        {
            Dialogs.OpenText("", "二", Note("second"));
            return true;
        });
        game.Press("BtQs_C");
        game.Pause(1);
        Assert.That((game.Read("Text/TxtPartsC"), game.Read("Text/Title"), answers.Count), Is.EqualTo(("二", (string?)null, 0)));
        game.Press("BtQs_C");
        Assert.That(answers, Is.EqualTo(["second closed"]));
    }

    [TestCase(false, "first closed")]
    [TestCase(true, "")]
    public void A_click_reaches_a_dialog_that_the_screen_has_just_closed_but_not_one_that_it_has_opened(bool opensNext, string answered)
    {
        Dialogs.OpenText("", "一", Note("first"));
        Screen.OnClick = opensNext ? () => Dialogs.OpenText("", "二", Note("second")) : Dialogs.Close;
        game.Press("BtQs_C");
        Assert.That((string.Join(',', answers), Dialogs.GetActive()), Is.EqualTo((answered, opensNext)));
    }

    [Test]
    public void No_press_reaches_the_screen_from_the_frame_of_opening_until_the_window_has_gone()
    {
        var place = PlaceOf("BT_Fade");
        game.Host.Input.Press(Canvas.ToPixels(place));
        game.Step();
        Dialogs.OpenText("", "", null);
        game.Host.Input.Release(Canvas.ToPixels(place));
        game.Step();
        game.Click(place.X, place.Y);
        game.Pause(1);
        Dialogs.Close();
        while (Dialogs.GetAnimType() != DialogInstance.AnimationType.None) game.Click(place.X, place.Y);
        Assert.That(Screen.Clicks, Is.Empty);

        game.Press("BT_Fade");
        Assert.That(Screen.Clicks, Is.EqualTo(["BT_Fade"]));
    }

    [Test]
    public void An_agreement_after_a_text_dialog_leaves_closing_to_its_caller_and_scrolls_to_its_end()
    {
        Dialogs.OpenText("", "", null);
        Dialogs.OpenDialogAgreement(DialogSamples.LongText, Note("agreed"));
        game.Press("BtQs_C");
        Assert.That(answers, Is.EqualTo(["agreed open"]));
        AssertScrollsToItsEnd("Text/ListTxt", "List/TextList");
    }

    [Test]
    public void A_text_that_is_too_wide_and_too_high_scrolls_in_a_window_that_stays_on_the_canvas()
    {
        Dialogs.OpenText(new string('題', 60), DialogSamples.LongText, null);
        game.Pause(1);
        Assert.That(WindowSize.Y, Is.EqualTo(DialogInstance.MaxSize.Y));
        Assert.That(WindowSize.X, Is.LessThan(DialogInstance.MaxSize.X));
        Assert.That(Part("Text/Title").GetComponent<Text>()!.FitsItsBox);
        AssertScrollsToItsEnd("Text/TxtPartsC", "Dialog/PartsView");
    }

    [Test]
    public void A_short_agreement_gets_a_short_window()
    {
        Dialogs.OpenDialogAgreement("一\n二", func: null);
        game.Pause(1);
        Assert.That(Part("List/TextList").Size.Y, Is.EqualTo(Part("Text/ListTxt").Size.Y));
        Assert.That(WindowSize.Y, Is.LessThan(Canvas.Size.Y / 2));
    }

    [TestCase(38, 24)]
    [TestCase(42, 22)]
    [TestCase(43, 24)]      // it has to be broken anyway
    public void A_line_that_is_a_little_too_wide_is_set_smaller(int letters, int size)
    {
        Dialogs.OpenText("", new string('字', letters), null);
        Assert.That(Part("Text/TxtPartsC").GetComponent<Text>()!.FontSize, Is.EqualTo(size));
    }

    [Test]
    public void Of_more_choices_than_fit_the_last_can_be_pressed_and_only_its_callback_runs()
    {
        var choices = Enumerable.Range(0, 12).Select(id => new DialogManager.TButtonCreateInfo("選ぶ", Note($"{id}")));
        Dialogs.OpenDialogAgreement("題", [.. choices]);
        game.Press("BtSP_C_CENTER", id: 11);
        Assert.That(answers, Is.EqualTo(["11 closed"]));
    }

    [Test]
    public void The_window_has_its_size_from_the_start_and_costs_nothing_at_rest()
    {
        Dialogs.OpenText("題", "一\n二\n三\n四", null);
        var first = WindowSize;
        game.Step(3);
        Assert.That(WindowSize, Is.EqualTo(first), "while it grows");

        game.Pause(2);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++) game.Host.Step();
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    [Test]
    public void Only_what_opens_or_closes_a_dialog_sounds()
    {
        Dialogs.Close();
        Dialogs.Open("no such id");
        Assert.That((Sounds(), Dialogs.GetActive()), Is.EqualTo(("", false)));
        Dialogs.Open("9999998");
        Assert.That((Sounds(), game.Read("Text/TxtPartsC")), Is.EqualTo(("se_0005", "エラーが発生しました")));
        Dialogs.Close();
        Assert.That(Sounds(), Does.Contain("se_0006"));

        static string Sounds() => string.Join(' ', Host.Current.World.FindComponents<AudioSource>()
            .Where(source => source.IsPlaying && source.Clip!.Name.StartsWith("se_"))
            .Select(source => source.Clip!.Name));
    }

    private static GameObject Part(string name) => ShownParts.FindAll(name).Single();

    private static Vector2 PlaceOf(string name) => Canvas.ToUnits(HitTest.PixelOf(Part(name))!.Value);

    private static float BottomOf(GameObject part) => part.ToWorld(new Vector3(part.Rect.Min, 0)).Y / part.WorldScale.Y;

    private void AssertScrollsToItsEnd(string text, string view)
    {
        Assert.That(BottomOf(Part(text)), Is.LessThan(BottomOf(Part(view)) - 500));
        for (var i = 0; i < 8; i++) game.Drag(new Vector2(0, -120), new Vector2(0, 150));
        game.Pause(2);
        Assert.That(BottomOf(Part(text)) - BottomOf(Part(view)), Is.InRange(-0.1f, 8));
        Assert.That(Part(text).GetComponent<Text>()!.FitsItsBox);
    }

    private DialogManager.CbFuncBtEvent Note(string answer) => () =>
    {
        answers.Add($"{answer} {(Dialogs.GetActive() ? "open" : "closed")}");
        return true;
    };

    /// <summary>A screen with buttons, which notes every click that it hears of.</summary>
    public sealed class Behind : VeskSceneBase
    {
        public List<string> Clicks { get; } = [];

        public Action? OnClick { get; set; }

        protected override void LoadEntry() => LoadUI("Dialogs", main: true);

        protected override bool OnGUIEvent(EventInfo info)
        {
            if (DialogPartsBase.ClickedButton(info) is not { } button) return false;
            Clicks.Add(button);
            OnClick?.Invoke();
            return true;
        }
    }
}
