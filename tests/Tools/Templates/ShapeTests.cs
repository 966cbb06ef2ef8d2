using ContentBuilder;
using ContentBuilder.Templates;
using Engine;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Tools.Tests;

public class ShapeTests
{
    private static readonly Sources Sources = new(Sources.FindRoot());
    private static readonly Theme Theme = Theme.Read(Sources);
    private static readonly string BuiltIn = Sources.FullPath("build/content/builtin");

    private Host host = null!;

    [SetUp]
    public void Start()
    {
        Registry.Add(typeof(VeskGame).Assembly);
        host = new Host(new HostOptions { BuiltInFolder = BuiltIn, DataFolder = Path.GetTempPath() });
    }

    [TearDown]
    public void Stop() => host.Dispose();

    [TestCase("group it", 0, 0, 400, 200)]
    [TestCase("group it size=40x20 at=5,6", 5, 6, 40, 20)]
    [TestCase("group it left=10 top=20 size=40", -170, 60, 40, 40)]
    [TestCase("group it left=10 right=30 bottom=50", -10, 25, 360, 150)]
    [TestCase("group it inset=16,0 right=4 width=20", 170, 0, 20, 200)]
    [TestCase("group grid columns=2\n    group each=[a b]\n    group it top=0 height=10", -100, -5, 200, 10)]
    [TestCase("object plain size=100x100\n    group it right=0 size=10", 45, 0, 10, 10)]
    [TestCase("use alert it size=20", 198, 100, 20, 20)]
    public void An_object_is_placed_in_its_parent(string lines, float x, float y, float width, float height)
    {
        var it = Place($"screen S size=400x200\n  {lines}").Tree().Single(node => node.Name == "it");
        Assert.That((it.LocalPosition.AsVector2(), it.Size), Is.EqualTo((new Vector2(x, y), new Vector2(width, height))));
    }

    [TestCase("imgae a", "t.tree:2: \"imgae\" is no shape")]
    [TestCase("group a sise=4", "t.tree:2: \"group\" has no setting sise")]
    [TestCase("group a hiden", "t.tree:2: \"group\" cannot use hiden")]
    [TestCase("button A look=gold", "t.tree:2: there is no look gold")]
    [TestCase("text a color=mauve", "t.tree:2: there is no colour mauve")]
    [TestCase("group a\n    image b picture=$nothing", "t.tree:3: there is no Sprite $nothing")]
    [TestCase("text a\n    + SpriteStudioEngineCustomText fount=3", "t.tree:3: SpriteStudioEngineCustomText stores no fount")]
    [TestCase("list List/a", "t.tree:2: \"list\" needs one \"row\"")]
    [TestCase("button A\n  anim in\n    A x 0:1", "t.tree:4: S has no part A")]
    [TestCase("anim in\n    self x 0-1", "t.tree:3: 0-1 must be a frame and a value")]
    [TestCase("use loop\npart loop\n  use loop", "t.tree:2: a part uses itself")]
    public void A_mistake_names_file_and_line(string lines, string message) =>
        Assert.That(() => Place($"screen S\n  {lines}"), Throws.TypeOf<InvalidDataException>().With.Message.StartsWith(message));

    [Test]
    public void A_part_fills_its_blanks_and_leaves_out_what_is_none()
    {
        var view = new TagManager(Place("screen S\n  use head title=Text/Title back=BT_BACK help=none \"100% \\\"題\\\"\""));
        Assert.That((view.HasButton("BT_BACK"), view.HasButton("BT_HELP")), Is.EqualTo((true, false)));
        Assert.That(view.GetComponent<Text>("Text", "Title")!.Value, Is.EqualTo("100% \"題\""));
    }

    [Test]
    public void A_fade_reaches_into_buttons_and_what_an_animation_leaves_out_rests_where_it_was_placed()
    {
        var root = Place("screen S\n  group head at=30,280 size=100 enter=0,80\n    button A labeltag=Text/A \"a\"");
        var view = new TagManager(root);
        var (head, label) = (root.Children[0], view.GetComponent<Text>("Text", "A")!);

        view.PlayAnim("in", next: "default");
        Step(5);
        Assert.That(head.LocalPosition, Is.EqualTo(new Vector3(30, 300, 0)));
        Assert.That(label.Alpha, Is.InRange(0.1f, 0.5f));
        Step(9);
        Assert.That((head.LocalPosition, label.Alpha), Is.EqualTo((new Vector3(30, 280, 0), 1f)));
    }

    [Test]
    public void A_picture_that_code_sets_keeps_the_box_and_can_be_taken_away()
    {
        var view = new TagManager(Place("screen S\n  image Image/A size=30x20"));
        var image = view.GetComponent<Image>("Image", "A")!;
        foreach (var picture in (string?[])["ring_1", null])
        {
            view.SetImage("Image", "A", picture is null ? null : host.BuiltIn.Load<Sprite>(picture));
            Step(1);
            Assert.That((image.Sprite!.Texture.Name, image.GameObject.Size), Is.EqualTo((picture ?? "ui_clear", new Vector2(30, 20))));
        }
    }

    [Test]
    public void A_draft_has_all_that_its_view_asks_for_in_widgets_and_rows_too()
    {
        host.Dispose();
        var source = new Draft(typeof(SampleView), "Sample", Theme).Write(BuiltIn);
        Start();
        host.World.LoadScene(ZevLibDefine.BOOT_SCENE);

        var view = new SampleView(Place(source));
        view.ShowCoins(5, isNew: true);
        view.ShowNames(["a"]);
        Assert.That(MissingParts.Take(), Is.Empty, source);
        Assert.That(view.GetList("List", "Names")!.itemMax, Is.EqualTo(1));
    }

    private GameObject Place(string source) =>
        ((GameObject)TreeLoader.Load(Shapes.Expand(TreeText.Parse(source, "t.tree"), Theme), host.BuiltIn)).Copy();

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++) host.Step();
    }

    public sealed class SampleView : TagManager
    {
        public SampleView(GameObject root) : base(root) => SetButtonText("BT_OK", "OK");

        public void ShowCoins(int coins, bool isNew)
        {
            var purse = CreateParamTag<TagManager>("Purse");
            purse.SetImageText("ImageText", "Coins", $"{coins}");
            purse.SetImageCell("ico_unknown", 0);
            if (isNew) SetActive("ICON", "NEW", true);
        }

        public void ShowNames(List<string> names) => SetList("List", "Names", names.Count, (happened, index, row) =>
        {
            if (happened == SpriteStudioEngineCustomScrollRect.ItemEvent.Create) new TagManager(row).SetText("Text", "Name", names[index]);
        });
    }
}
