using CsCheck;

namespace Engine.Tests;

public class TreeTests : HostTest
{
    private const string Card = """
        # A comment, and a colour that is none.
        object card size=200x100 layer=5
          + Holder title="a \"b\"\nc" tint=#FF000080 target=@label picture=@label row=@row look={shader=Plain}
            numbers=[1 2 3]
            - links to=@label
            - links to=@card
          object label hidden at=10,20 angles=0,180,0
            + Image
          template row
        """;

    [OneTimeSetUp]
    public void Register() => Registry.Add(typeof(Holder).Assembly);

    [Test]
    public void A_copy_has_the_stored_values_and_its_references_point_into_itself()
    {
        var template = Template(Card);
        var source = template.GetComponent<Holder>()!;
        source.Unstored = 7;

        var copy = template.Copy();

        var (holder, label) = (copy.GetComponent<Holder>()!, copy.Children.Single());
        Assert.That((copy.Name, copy.Size, copy.Parent, label.Name),
            Is.EqualTo(("card(Clone)", new Vector2(200, 100), (GameObject?)null, "label")));
        Assert.That((label.ActiveSelf, label.Layer, label.LocalPosition, label.Angles.Y),
            Is.EqualTo((false, 5, new Vector3(10, 20, 0), 180f)));
        Assert.That((holder.TitleWhenCreated, holder.tint, holder.Unstored),
            Is.EqualTo(("a \"b\"\nc", (Color)new Color32(255, 0, 0, 128), 0)));
        Assert.That(new Entity?[] { holder.target, holder.picture }, Is.EqualTo(new Entity?[] { label, label.GetComponent<Image>() }));
        Assert.That(holder.links.Select(link => link.to), Is.EqualTo([label, copy]));
        Assert.That(holder.numbers, Is.EqualTo([1, 2, 3]).And.Not.SameAs(source.numbers));
        Assert.That(holder.look, Is.SameAs(source.look), "assets are shared");
        Assert.That(holder.row, Is.SameAs(source.row), "and so is a template beside the tree");
        Assert.That(source.TitleWhenCreated, Is.Null, "a template never comes alive");
    }

    [TestCase("object a\n  + Nothing", "test.tree:2: no Component is called Nothing")]
    [TestCase("object a\n  + Holder colour=1", "test.tree:2: Holder stores no colour")]
    [TestCase("object a\n  + Holder numbers=[1 x]", "test.tree:2: x is no Int32")]
    [TestCase("object a\n  + Holder target=@b", "test.tree:2: there is no GameObject @b")]
    [TestCase("object a\n\n  + Image sprite=$b", "test.tree:3: there is no Sprite $b")]
    [TestCase("object a size=3", "test.tree:1: an object cannot have size=3")]
    [TestCase("object \"a", "test.tree:1: the closing quote is missing")]
    public void A_mistake_is_named_with_file_and_line(string tree, string message) =>
        Assert.That(() => Template(tree), Throws.TypeOf<InvalidDataException>().With.Message.EqualTo(message));

    [Test]
    public void Any_text_is_refused_or_survives_being_written_and_read() =>
        Gen.String[Gen.Char[" \n\"\\=[]{}#ab1"], 0, 30].Sample(text =>
        {
            List<TreeLine> lines;
            try
            {
                lines = TreeText.Parse(text, "random.tree");
            }
            catch (InvalidDataException)
            {
                return true;
            }

            return lines.Select(TreeText.Write).All(written => TreeText.Write(TreeText.Parse(written, "again.tree").Single()) == written);
        }, iter: 20_000);

    public sealed class Holder : Component
    {
        public string title = "";
        public Color tint;
        public GameObject? target;
        public Image? picture;
        public GameObject? row;
        public Material? look;
        public int[] numbers = [];
        public List<Link> links = [];

        public int Unstored { get; set; }

        public string? TitleWhenCreated { get; private set; }

        protected override void OnCreated() => TitleWhenCreated = title;
    }

    public sealed class Link
    {
        public GameObject? to;
    }
}
