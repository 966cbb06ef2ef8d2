namespace Game.Tests;

public class DataTests
{
    private const string Items = "Item^1^id,1\nItem^1^name,Long<BR>Sword,ignored\nno value\nItem^2^id,2\nItem^2^id,9\n";

    [Test]
    public void Fixed_data_is_read_from_its_folder_and_what_is_missing_is_empty()
    {
        using var game = TestGame.Start();
        var files = new[] { "csv.item.txt", "csvother.txt" }.Select(name => new AssetFile(name, System.Text.Encoding.UTF8.GetBytes(Items)));
        var data = new FDManager();
        Shelf.OfFiles(files).LoadAll<TextAsset>(FDManager.CSVDir).ForEach(data.LoadCSV);

        Assert.That(data.loadedFD, Is.EqualTo(["item"]));
        Assert.That(data.keyListDict["Item"], Is.EqualTo(["id", "name"]));
        Assert.That((data.GetMaxRow("Item"), data.GetFDValue("Item", 1, "name")), Is.EqualTo((2, "Long\nSword")));
        Assert.That((data.GetFDValueAsInt("Item", 2, "id"), data.GetFDValueAsInt("Item", 1, "name")), Is.EqualTo((2, 0)));
        Assert.That((data.GetFDValue("Item", 2, "name"), data.GetMaxRow("Foe")), Is.EqualTo(("", 0)));
        Assert.That(game.Logged[^3..], Is.EqualTo(["FormatErrorItem1name", " NO SUCH A KEY => Item^2^name", "NO FD DATA =>Foe"]));
    }

    [TestCase("3-5", 3, 5)]
    [TestCase("4\r", 4, 4)]
    [TestCase("", 0, 0)]
    [TestCase("3-x", 0, 0)]
    public void A_range_is_two_numbers_or_one(string value, int min, int max)
    {
        var data = new FDManager();
        data.LoadCSV(new TextAsset($"Drop^1^count,{value}") { Name = "Drop" });
        Assert.That(data.GetFDValueAsRange("Drop", 1, "count"), Is.EqualTo(new FDRange(min, max)));
    }

    [Test]
    public void Lots_come_as_often_as_their_weights_say()
    {
        using var game = TestGame.Start();
        var lottery = new WeightLotter<char>();
        Assert.That(() => lottery.DrawLot(), Throws.Exception.Message.EqualTo("No LotItem Registered!!"));
        lottery.AddLot('a', 1);
        lottery.AddLot('b', 0);
        lottery.AddLot('c', 3);

        var drawn = Draw();
        Assert.That(drawn, Does.Not.Contain('b').And.EqualTo(Draw()));
        Assert.That(drawn.Count('a'), Is.EqualTo(250).Within(50));

        string Draw() => string.Concat(Enumerable.Range(0, 1000).Select(i => lottery.DrawLot(seed: i == 0 ? 7 : 0)));
    }

    [TestCase("EventManager", typeof(ZevLib.EventManager))]
    [TestCase("ZevLib.EventManager", typeof(ZevLib.EventManager))]
    [TestCase("Other.EventManager", null)]
    [TestCase("System.IO.File", null)]
    public void Only_classes_of_stored_data_are_found_by_name(string name, Type? found)
    {
        Registry.Add(typeof(VeskGame).Assembly);
        Assert.That(WrapClass.GetType(name), Is.EqualTo(found));
    }
}
