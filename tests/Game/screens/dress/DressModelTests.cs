/*
 * Tests the dressing model and the model of unlocked items without opening a screen. Dressed
 * builds a person whose four costume columns name rows of Holdings; the tests then change the
 * outfit and compare rows, costume first and accessories after it. The four columns may hold
 * costumes and accessories in any order, and rows that are unknown or 0 are passed over.
 */
namespace Game.Tests;

public class DressModelTests
{
    private const uint Owner = 5;
    /// <summary>
    /// Differs from Owner so that a request naming the character instead of the account's row would
    /// be noticed.
    /// </summary>
    private const int OwnerRow = 77;

    /// <summary>
    /// Ids below 10 become costumes and the others accessories. Row 3 belongs to 6, and the groups
    /// decide what matches: 11 and 12 go with costume 1, 13 and 14 with costume 2.
    /// </summary>
    private static readonly List<Packdata.Costume> Holdings =
    [
        Holding(1, "制服"), Holding(2, "浴衣", group: 2), Holding(3, "制服", owner: 6),
        Holding(11, "手"), Holding(12, "頭"), Holding(13, "頭", group: 2), Holding(14, "頭", group: 2),
    ];

    private static readonly List<Packdata.Flag> Flags =
        [Flag(1, "motion", 5), Flag(2, "messenger", 5), Flag(3, "bg", 0), Flag(4, "bg", 5), Flag(5, "motion", 6), Flag(6, "camera", 0)];

    /// <summary>
    /// In the first case 2 replaces costume 1, but 13 does not replace 12, which is in the same
    /// slot. In the second 99 is unknown and drops out. With nothing known at all there is no
    /// request.
    /// </summary>
    [TestCase(new[] { 1, 12, 2, 13 }, new[] { 2, 12 })]     // the last costume, the first accessory of a slot
    [TestCase(new[] { 12, 99, 11, 1 }, new[] { 1, 12, 11 })]
    [TestCase(new[] { 0, 11, 0, 0 }, new[] { 11 })]
    [TestCase(new[] { 99, 0, 0, 0 }, null)]
    public void The_request_names_the_rows_of_what_is_worn(int[] slots, int[]? expected)
    {
        var request = Dressed(slots[0], slots[1], slots[2], slots[3]).CreateRequest();
        Assert.That(request?.costume_ids, Is.EqualTo(expected));
        Assert.That(request?.character_id, Is.Null.Or.EqualTo(OwnerRow));
    }

    [Test]
    public void Only_the_characters_own_things_are_offered_by_slot()
    {
        var model = Dressed(1);
        Assert.That(model.ListViewCostume(), Is.EqualTo(["制服", "浴衣"]));
        Assert.That(model.ListViewAccessory(), Is.EqualTo(["手", "頭"]));
        // The slot lists go by name over both groups, whatever costume is worn; "すべて" gives all
        // costumes of the person.
        Assert.That(Ids(model.ListItemAccessory("頭")), Is.EqualTo([12, 13, 14]));
        Assert.That(Ids(model.ListItemCostume("すべて")), Is.EqualTo([1, 2]));
        Assert.That(model.GetAssetIDList(), Is.EqualTo(["icon1", "icon2", "icon11", "icon12", "icon13", "icon14"]));
    }

    [Test]
    public void An_accessory_takes_the_place_of_the_one_in_its_slot_and_wrong_ids_change_nothing()
    {
        var model = Dressed(1, 12, 11);
        // 13 takes the position of 12, so it still comes before 11. The calls after it do nothing:
        // 99 is unknown, and 11 is an accessory and no costume.
        model.SetAccessoryID(13);
        model.SetAccessoryID(99);
        model.SetCostumeID(11);
        model.SetCostumeID(99);
        Assert.That(Worn(model.GetSetupInfo()), Is.EqualTo([1, 13, 11]));
    }

    /// <summary>
    /// Group 2 has two things for the head and none for the hand, so 11 comes off and either 13 or
    /// 14 is put on. Without a costume the accessories of group 1 are taken.
    /// </summary>
    [TestCase(1, "1 11 12")]
    [TestCase(2, "2 13", "2 14")]
    [TestCase(0, "11 12")]
    public void Matching_picks_among_the_accessories_of_the_costumes_group(int costume, params string[] outcomes)
    {
        using var game = TestGame.Start();
        var model = Dressed(costume, 11, 13);
        // Twenty draws gather the possible outcomes. If 13 and 14 are equally likely, one of them
        // is missed about once in 500,000 runs.
        var seen = Enumerable.Range(0, 20).Select(_ => string.Join(' ', Worn(model.GetCostumeRandom()))).Distinct();
        Assert.That(seen, Is.EquivalentTo(outcomes));
    }

    /// <summary>
    /// With costume 0 the record counts as not yet dressed, and 1 and 12 stay. With 99 the costume
    /// stays as it was but the record's accessories are taken, without the unknown 98.
    /// </summary>
    [TestCase(0, new[] { 1, 12 })]
    [TestCase(2, new[] { 2, 11 })]
    [TestCase(99, new[] { 1, 11 })]
    public void The_studios_record_counts_once_it_has_been_dressed(int costume, int[] expected)
    {
        var model = Dressed(1, 12);
        model.TakeOver(new() { costumeID = costume, accessoryDict = { ["手"] = 11, ["頭"] = 98 } });
        Assert.That(Worn(model.GetSetupInfo()), Is.EqualTo(expected));
    }

    [Test]
    public void Pick_lists_begin_with_none_and_hold_what_is_unlocked_for_the_character()
    {
        var model = ModelItemFlag.CreateModel(Flags, []);
        // The null in front is the choice of none. Flag 5 is a motion too, but it belongs to 6.
        Assert.That(Ids(model.GetMotionList(5)), Is.EqualTo(new uint?[] { null, 1 }));
        Assert.That(Ids(model.GetVoiceList(5)), Is.EqualTo(new uint?[] { null }));
        // Flag 4 is left out because it belongs to a person; flag 3 has owner 0.
        Assert.That(Ids(model.GetBGList()), Is.EqualTo(new uint?[] { null, 3 }));
        Assert.That(Ids(model.GetCameraList()), Is.EqualTo(new uint?[] { null, 45000 }));
        Assert.That(new[] { 5, 6, -1 }.Where(model.GetOpenMessangerCharaIDTable), Is.EqualTo([5]));
    }

    [Test]
    public void Without_flags_nothing_is_open_and_nobody_has_a_name()
    {
        List<Packdata.Character> characters = [new() { master_character = new() { id = Owner, name = "みさき" } }];
        var (known, unknown) = (ModelItemFlag.CreateModel(Flags, characters), ModelItemFlag.CreateModel(null, characters));
        Assert.That((known.IsOpenMessanger(), known.GetChracterName(5), known.GetChracterName(6)), Is.EqualTo((true, "みさき", "")));
        // Without flags even a known person's name is empty, and the one motion left is the choice
        // of none.
        Assert.That((unknown.IsOpenMessanger(), unknown.GetChracterName(5), unknown.GetMotionList(5).Count), Is.EqualTo((false, "", 1)));
    }

    /// <summary>
    /// Each argument fills one costume column, and 0 leaves it empty.
    /// </summary>
    private static ModelCostume Dressed(int first, int second = 0, int third = 0, int fourth = 0) => ModelCostume.CreateModel(
        new()
        {
            master_character = new() { id = Owner },
            db_character = new() { id = OwnerRow, costume1 = first, costume2 = second, costume3 = third, costume4 = fourth },
        },
        Holdings);

    private static Packdata.Costume Holding(int id, string slot, uint group = 1, uint owner = Owner) => new()
    {
        db = new() { id = id },
        master = new()
        {
            type = id < 10 ? "cos_normal" : "acc_normal", tag_name = slot, group_id = group, character_id = owner, asset_id = $"icon{id}",
        },
    };

    private static Packdata.Flag Flag(uint id, string type, uint owner) =>
        new() { master_flag = new() { id = id, type = type, character_id = owner } };

    private static IEnumerable<int> Ids(IEnumerable<Packdata.Costume> holdings) => holdings.Select(holding => holding.db.id);

    private static IEnumerable<uint?> Ids(List<Packdata.Flag?> picks) => picks.Select(flag => flag?.master_flag.id);

    /// <summary>
    /// A missing costume is null and is skipped by OfType, so the list then begins with the
    /// accessories.
    /// </summary>
    private static IEnumerable<int> Worn(ViewCharacterManager.TSetupInfo info) =>
        Ids(info._m_accessoryTable.Prepend(info._m_costumeID).OfType<Packdata.Costume>());
}
