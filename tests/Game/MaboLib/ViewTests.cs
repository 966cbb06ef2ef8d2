using MaboLib;

namespace Game.Tests;

public class ViewTests
{
    private const string Managers = """
        object Master
          + MasterManager
          + FadeManager fade=@Curtain hitbox=@Hitbox
          + PopupManager popupPrefab=@Popup parent=@Place
          object Curtain
            + Image
            + EzActionColor inValue=0,0,0,1 outValue=0,0,0,0 delayTime=0.5 tweenTime=1 easeType=Linear
          object Hitbox
          object Place
          object Placeholder
            + MetaPrefab prefab=@Button
            + BtnCustomizer btnText="幕"
              - btnEvent target=@Master operation=FadeIn
          template Popup
            + PopupView title=@Title contents=@Contents btnParent=@Row btnPrefab=@Button
            object Title
              + Text
            object Contents
              + Text
            object Row
          template Button
            + Button
            object Label
              + Text
        """;

    private TestGame game = null!;
    private GameObject master = null!;

    private FadeManager Fades => master.GetComponent<FadeManager>()!;

    private float Curtain => master.GetComponentBelow<Image>()!.Alpha;

    [SetUp]
    public void Start()
    {
        game = TestGame.Start();
        master = ((GameObject)TreeLoader.Load(TreeText.Parse(Managers, "test.tree"), game.Host.BuiltIn)).Copy();
        game.Step();
    }

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void A_fade_blocks_for_its_delay_and_time_and_not_at_all_when_it_has_nothing_to_do()
    {
        Assert.That((Fades.StartTask(Fades.FadeOutCoroutine()).IsDone, Fades.hitbox.IsActive, Curtain), Is.EqualTo((true, false, 0f)));
        var fade = Fades.StartTask(Fades.FadeInCoroutine());
        game.Pause(1);
        Assert.That((Fades.hitbox.IsActive, Curtain), Is.EqualTo((true, 0.5f)).Within(0.01f));
        Assert.That(game.WaitUntil(() => fade.IsDone), Is.EqualTo(15));
        Assert.That((Fades.hitbox.IsActive, Curtain), Is.EqualTo((false, 1f)));
    }

    [Test]
    public void A_curtain_that_is_snapped_out_half_way_stays_out()
    {
        Fades.FadeIn();
        game.Pause(1);
        EzActionController.BroadcastOutNow(master);
        game.Pause(1);
        Assert.That(Curtain, Is.Zero);
    }

    [Test]
    public void A_placeholder_becomes_a_button_with_its_own_label_and_action()
    {
        var button = master.GetComponentBelow<MetaPrefab>()!.ghostPrefab!;
        button.GetComponent<Button>()!.OnPointerClick(default);
        game.Pause(2);
        Assert.That((button.GetComponentBelow<Text>()!.Value, Curtain), Is.EqualTo(("幕", 1f)));
    }

    [Test]
    public void Only_the_last_of_several_popups_is_shown_and_its_buttons_run_their_own_actions()
    {
        var popups = master.GetComponent<PopupManager>()!;
        var childrenOnSummon = -1;
        popups.SummonPopupTest();
        popups.SummonPopupTest();
        popups.SummonOKNGPopup("last", "text", Assert.Fail, popups.UnsummonPopup, () => childrenOnSummon = popups.parent.Children.Count);
        game.Step(2);
        Assert.That(popups.parent.GetComponentsBelow<Text>().Select(text => text.Value), Is.EqualTo(["last", "text", "OK", "NG"]));

        popups.parent.GetComponentBelow<PopupView>()!.buttons[1].OnPointerClick(default);
        game.Step(3);
        Assert.That((childrenOnSummon, popups.parent.Children.Count), Is.EqualTo((0, 0)));
    }

    [Test]
    public void A_list_element_is_a_shown_copy_that_holds_its_model()
    {
        var row = GameObject.NewTemplate("Row");
        row.AddComponent<UIView<string>>();
        row.SetActive(false);
        var list = master.AddComponent(new UIListView { listContainer = new GameObject("List") });
        list.AddElement(UIListElement.CreateElement<UIView<string>, string>(row, "一"));
        Assert.That(list.listContainer.GetComponentBelow<UIView<string>>(), Has.Property("data").EqualTo("一"));
    }
}
