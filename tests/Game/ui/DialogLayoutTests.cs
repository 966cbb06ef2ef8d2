using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static DialogDefine;
using Layout = DialogPartsBase.Layout;

namespace Game.Tests;

public class DialogLayoutTests
{
    private TestGame game = null!;
    private DialogInstance window = null!;

    private Vector2 WindowSize => new TagManager(window.root).GetGameObject("Window", "Base")!.Size;

    [SetUp]
    public void Start() => (game, window) = (TestGame.Start(), new DialogInstance());

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void Rows_stack_between_bare_edges_and_corners_claim_nothing()
    {
        Row[] rows = [new(new Rect(-150, -50, 300, 100)), new(new Rect(-100, -20, 350, 50)), new(content: null)];
        Show([.. rows, new DialogPartsHeaderRight(), new DialogPartsHeaderLeft()]);

        Assert.That(WindowSize, Is.EqualTo(new Vector2(620, 230)));
        Assert.That(rows.Select(row => row.Place.Y), Is.EqualTo([25f, -50, -75]));
        Assert.That(new TagManager(window.root).GetGameObject("Window", "Sitaji")!.Size, Is.EqualTo(new Vector2(496, 184)));
    }

    [Test]
    public void Title_and_buttons_claim_their_distance_from_the_edge_and_keep_it()
    {
        var (title, buttons, row) = (new DialogPartsHeaderTitle(), new DialogPartsFooterBtSps(), new Row(new Rect(-50, -50, 100, 100)));
        Show(title, new DialogPartsHeaderCenter(), row, buttons);

        // As drawn: a tab of 72 that hangs 12 below the top, dots that claim 64, and buttons of 72 that stand 64 above the bottom.
        Assert.That((title.GetInnerSize().Y, buttons.GetInnerSize().Y, WindowSize.Y), Is.EqualTo((84f, 100f, 348f)));
        Assert.That(row.Place.Y, Is.EqualTo(174 - 84 - 50), "only the first title pushes the rows down");
        Assert.That((HeightOf("Dialog/HeadT"), HeightOf("BtSP_R")), Is.EqualTo((174f - 12, -174f + 64)));

        float HeightOf(string part) => DialogPartsBase.GetParentPosition(window.root!, ShownParts.FindAll(part).Single()).Y;
    }

    [TestCase(Layout.TLeft, -400, 240, -400, -10, 450, 250)]
    [TestCase(Layout.TCenter, 0, 240, -30, -10, 80, 250)]
    [TestCase(Layout.CCenter, 0, 0, -30, -10, 80, 40)]
    [TestCase(Layout.CRight, 400, 0, -30, -10, 430, 40)]
    [TestCase(Layout.BRight, 400, -240, -30, -240, 430, 270)]
    public void A_slot_has_its_anchor_and_reaches_to_its_edges(Layout slot, int anchorX, int anchorY, int x, int y, int width, int height)
    {
        var (drawn, part) = (DialogManager.Instance.WindowBaseRect, new GameObject("part") { LocalPosition = new Vector3(10, 10, 0) });
        Assert.That(DialogPartsBase.GetRectWindowPos(slot, drawn), Is.EqualTo(new Vector2(anchorX, anchorY)));
        Assert.That(DialogPartsBase.GetInnerRect(slot, drawn, part, new Rect(-40, -20, 80, 40)), Is.EqualTo(new Rect(x, y, width, height)));
    }

    [Test]
    public void The_backdrop_takes_as_many_frames_as_the_window_in_both_directions()
    {
        Show(new DialogPartsHeaderBtQs());
        var backdrop = window.root!.Children[0].GetComponent<Image>()!;
        Assert.That((FramesOfFade(), backdrop.Alpha), Is.EqualTo((8, 0.5f)));
        window.Close();
        Assert.That((FramesOfFade(), backdrop.Alpha), Is.EqualTo((8, 0f)));

        int FramesOfFade()
        {
            var frames = 0;
            for (; window.GetAnimType() != DialogInstance.AnimationType.None; frames++) window.Update();
            return frames;
        }
    }

    [TestCase(1.5f, "100%")]
    [TestCase(0.996f, "99%")]
    public void The_shorthand_fills_rows_of_the_right_kind_and_the_window_follows(float rate, string shown)
    {
        window.Setup(null, eTxtIcon.Clear, BtBatsu: false, [eCT.Parts, eCT.Suji, eCT.Load], eBT.Qs, "OK", null);
        window.Open();
        var empty = WindowSize;
        window.SetPartsTextL(0, "一\n二\n三\n四\n五", title: false);
        window.SetPartsTextC(1, "another kind of row", title: false);
        window.SetLoadParam(2, rate);
        window.SetLoadParam(3, 0);
        window.Update();

        string[] parts = ["Text/TxtPartsC", "ImageText/ImgTxtSuji002", "ImageText/ImgTxtLoadP", "BtQs_C", "BtQs_R"];
        Assert.That(parts.Select(game.Read), Is.EqualTo([null, "200", shown, "OK", null]));
        Assert.That(WindowSize.Y, Is.GreaterThan(empty.Y));
    }

    [Test]
    public void Every_common_part_finds_its_tags_and_a_part_without_a_template_is_left_out()
    {
        Show(
            new Row(new Rect(-500, -500, 1000, 1000), template: 25),
            new DialogPartsHeaderTitleSchool(),
            new DialogPartsFooterText(),
            new DialogPartsFooterPalette { newMoney = -1, icon = eStrTxtIcon.Coin },
            new DialogPartsHeaderBtQsTxt(),
            new DialogPartsFooterBtSpll(),
            new DialogPartsHeaderBtCommon());
        Assert.That(WindowSize.X, Is.LessThan(1000));
        Assert.That((game.Read("Text/Txt_NotMoney"), game.Read("ImageText/newValue")), Is.EqualTo(("たりません", (string?)null)));
    }

    [Test]
    public void A_whole_template_opens_at_once_and_the_next_dialog_leaves_nothing_of_it()
    {
        var layer = LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.POPUP);
        var before = layer.Children.Count;
        window.Setup(game.Host.BuiltIn.Load<GameObject>("Dialogs")!);
        Assert.That((window.Active, game.Read("BT_Fade")), Is.EqualTo((true, "フェード")));
        Show(new DialogPartsHeaderBtQs());
        Assert.That(layer.Children, Has.Count.EqualTo(before));
    }

    private void Show(params DialogPartsBase[] parts)
    {
        window.Setup(parts);
        window.Open();
    }

    /// <summary>One picture, and a larger one that is switched off.</summary>
    private sealed class Row(Rect? content, int template = 1) : DialogPartsCenter
    {
        public override int DialogID => template;

        public Vector2 Place => PositionOf(_m_obj);

        public override void Setup(GameObject parent, GameObject prefab)
        {
            _m_obj = new GameObject("row", parent) { Size = Vector2.Zero };
            AddPicture(new Rect(-900, -900, 1800, 1800)).SetActive(false);
            if (content is { } box) AddPicture(box);
        }

        private GameObject AddPicture(Rect box) =>
            new GameObject("picture", _m_obj) { Size = box.Size, AnchoredPosition = box.Min + box.Size / 2 }
                .AddComponent<SpriteStudioEngineCustomImage>().GameObject;
    }
}
