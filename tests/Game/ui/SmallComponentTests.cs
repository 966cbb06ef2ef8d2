using uGUI;

namespace Game.Tests;

public class SmallComponentTests
{
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = TestGame.Start();

    [TearDown]
    public void Stop() => game.Dispose();

    [TestCase(7, false, "  7")]
    [TestCase(0, false, "  0")]
    [TestCase(105, false, "105")]
    [TestCase(7, true, "007")]
    [TestCase(1000, false, "888")]
    public void A_number_fills_its_places_from_the_right(int number, bool keepsZeros, string shown)
    {
        var digits = Enumerable.Range(0, 10).Select(digit => game.Host.BuiltIn.Load<Sprite>($"digit_{digit}")).ToArray();
        Image[] places = [NewImage(), NewImage(), NewImage()];
        var display = new NumberDisplay { Number = [.. places.Select(place => place.GameObject)], Base = digits };
        display.isZeroOnFrontAvailable = keepsZeros;
        display.SetNumber(888);
        display.SetNumber(number);
        var seen = places.Select(place => place.Alpha == 0 ? " " : $"{Array.IndexOf(digits, place.Sprite)}");
        Assert.That(string.Concat(seen), Is.EqualTo(shown));
    }

    [Test]
    public void Vertex_effects_brighten_and_shade()
    {
        var (bright, shaded) = (NewImage(), NewImage());
        bright.Color = new Color32(64, 0, 255);
        bright.GameObject.AddComponent<BlightenColor>();
        shaded.GameObject.AddComponent<GradientColor>();
        Assert.That(bright.Quads[0].LowerLeft.Color, Is.EqualTo(new Color32(128, 0, 255)));
        Assert.That(shaded.Quads[0].UpperLeft.Color, Is.EqualTo(new Color32(255, 0, 0)));
        Assert.That(shaded.Quads[0].LowerRight.Color, Is.EqualTo(new Color32(0, 0, 0)));
    }

    [Test]
    public void A_press_goes_through_a_button_that_ignores_it()
    {
        var (behind, front) = (NewImage(), NewImage());
        front.GameObject.AddComponent<IgnoreTouch>();
        Assert.That(HitTest.At(Canvas.ToPixels(Vector2.Zero))?.Target, Is.SameAs(behind.GameObject));
    }

    [Test]
    public void All_rows_of_a_potion_count()
    {
        var model = ModelSupply.CreateModel([Supply(1, 2), Supply(2, 7), Supply(1, 3)]);
        Assert.That((model.SupApMaxPotionCount, model.SupAp1PotionCount), Is.EqualTo((5, 7)));

        static Packdata.Supply Supply(uint id, int amount) =>
            new() { master_supply = new() { id = id }, db_supply = new() { amount = amount } };
    }

    private static Image NewImage() =>
        new GameObject("image", LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI)) { Size = new(100, 40) }.AddComponent<Image>();
}
