using Localdata;
using static BadgeDragDropEvent;

namespace Game.Tests;

public sealed class BadgeSortTests
{
    private static readonly List<Packdata.Badge> Badges =
    [
        Badge(6, character: 5, rarity: 3, level: 10, hp: 50, atk: 10, convergence: 0, at: 1),
        Badge(1, character: 1, rarity: 5, level: 10, hp: 90, atk: 20, convergence: 2, at: 5),
        Badge(2, character: 5, rarity: 3, level: 30, hp: 40, atk: 90, convergence: 0, at: 3),
        Badge(3, character: 5, rarity: 4, level: 1, hp: 50, atk: 30, convergence: 0, at: 3),
        Badge(4, character: 0, rarity: 2, level: 10, hp: 10, atk: 30, convergence: 1, at: 9),
        Badge(5, character: 6, rarity: 5, level: 0, hp: 99, atk: 99, convergence: 9, at: 2),     // not owned
    ];

    [TestCase(FilterType.Default, SortType.CharacterID, "43261")]
    [TestCase(FilterType.Default, SortType.LvAsc, "21643")]
    [TestCase(FilterType.Default, SortType.LvDesc, "34612")]
    [TestCase(FilterType.Default, SortType.RareAsc, "13264")]
    [TestCase(FilterType.Default, SortType.RareDesc, "46231")]
    [TestCase(FilterType.Default, SortType.Convert, "14326")]
    [TestCase(FilterType.Default, SortType.NewGet, "41326")]
    [TestCase(FilterType.Default, SortType.oldGet, "63214")]
    [TestCase(FilterType.Default, SortType.HpMore, "13624")]
    [TestCase(FilterType.Default, SortType.AtkMore, "24316")]
    [TestCase(FilterType.NotEquip, SortType.CharacterID, "436")]
    [TestCase(FilterType.Equip, SortType.CharacterID, "21")]
    [TestCase(FilterType.RMore, SortType.CharacterID, "3261")]
    [TestCase(FilterType.SRMore, SortType.CharacterID, "31")]
    [TestCase(FilterType.Team, SortType.CharacterID, "326")]
    public void The_list_shows_the_owned_badges_that_pass_the_filter_in_order(FilterType filter, SortType sort, string ids)
    {
        var list = new BadgeDragDropEvent();
        list.SetMasterBadgeList(Badges);
        list.FilterList(filter, sort, new LocalDataSet { party = { character_ids = [5, 6, 0, 0] }, equip = [new Equip(9, 1, 2)] });
        Assert.That(string.Concat(list.SortBadgeList.Select(badge => badge.master_badge.id)), Is.EqualTo(ids));
    }

    private static Packdata.Badge Badge(uint id, uint character, uint rarity, int level, int hp, int atk, int convergence, long at) => new()
    {
        master_badge = new() { id = id, chara_id = character, rarity = rarity },
        db_badge = new() { level = level, convergence = convergence },
        status = new() { hp = hp, atk = atk },
        created_at_ut = at,
    };
}
