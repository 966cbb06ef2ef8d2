using static MaterialSort;

namespace Game.Tests;

public class DyeModelTests
{
    [TestCase(FilterType.Default, SortType.CharaID, new[] { 3, 4, 2, 1 })]
    [TestCase(FilterType.Equip, SortType.NewGet, new[] { 2, 3, 4, 1 })]
    [TestCase(FilterType.Default, SortType.OldGet, new[] { 1, 3, 4, 2 })]
    [TestCase(FilterType.Chara_9, SortType.CharaID, new[] { 1 })]
    [TestCase(FilterType.Chara_16, SortType.CharaID, new int[0])]
    public void A_list_is_narrowed_and_ordered_as_its_labels_say(FilterType filter, SortType sort, int[] rows)
    {
        var model = ModelCostumeDye.CreateModel([], [Piece(1, 9, 3, at: 100), Piece(2, 5, 12, at: 300), Piece(3, 5, 7), Piece(4, 5, 7)]);
        var sorter = new MaterialListSort_DyeModel();
        sorter.Set_Filter_SortType(filter, sort);
        Assert.That(sorter.SortList(model._m_modelList).Select(entry => entry.costume.db.id), Is.EqualTo(rows));
    }

    [Test]
    public void The_toggle_starts_with_the_newest_and_never_comes_back_to_the_characters()
    {
        var sorter = new MaterialListSort_Model();
        SortType[] orders = [sorter.ChangeSort(), sorter.ChangeSort(), sorter.ChangeSort()];
        Assert.That(orders, Is.EqualTo([SortType.NewGet, SortType.OldGet, SortType.NewGet]));
    }

    [Test]
    public void The_wardrobe_holds_what_has_weight_and_lists_it_by_slot_whoever_owns_it()
    {
        var model = ModelCostumeDye.CreateModel(
            [new() { master_character = new() { id = 5 } }],
            [
                Piece(1, 5, 1, weight: 0), Piece(2, 5, 2, tag: "舞台"), Piece(3, 9, 3), Piece(4, 5, 4, weight: 2),
                Piece(5, 5, 5, type: "acc_normal"),
            ]);
        Assert.That((model.CostumeWeight, model.GetCostumeDbID(1)), Is.EqualTo((5, -1)));
        Assert.That(model.ListViewCostume(), Is.EqualTo(["舞台", "浴衣"]));
        Assert.That(model.ListItemIDCostume("浴衣"), Is.EqualTo([3, 4]));
        Assert.That(model.ListItemCostume("すべて").Select(entry => entry.character != null), Is.EqualTo([true, false, true]));
        var worn = model.ListItemAccessory("").Single().GetSetupInfo();
        Assert.That((worn._m_costumeID, worn._m_accessoryTable.Single().db.id), Is.EqualTo(((Packdata.Costume?)null, 5)));
    }

    [TestCase(true, "0:1 1:2 2:3")]
    [TestCase(false, "0:1 1:1 2:3")]
    public void Dyes_are_listed_by_stock_or_by_unit(bool summary, string entries)
    {
        var model = ModelMaterial.CreateModel(
            [Stock(1, amount: 2), Stock(2, amount: 0), Stock(9, 1, "other"), Stock(3, amount: 1)], summary);
        var listed = model.allModelList.Select(entry => $"{entry.id.Replace("pallet_random_", "")}:{entry.pack.master_material.id}");
        Assert.That(string.Join(' ', listed), Is.EqualTo(entries));
    }

    private static Packdata.Costume Piece(
        int row, uint owner, uint id, long at = 200, uint weight = 1, string tag = "浴衣", string type = "cos_normal") => new()
    {
        db = new() { id = row },
        master = new() { id = id, character_id = owner, weight = weight, tag_name = tag, type = type },
        created_at_ut = at,
    };

    private static Packdata.Material Stock(uint id, int amount, string type = MasterData.Material.TYPE_RANDOM) =>
        new() { db_material = new() { amount = amount }, master_material = new() { id = id, type = type } };
}
