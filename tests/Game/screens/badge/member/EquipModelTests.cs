namespace Game.Tests;

/// <summary>People 5 and 6, and 7 who is not with them. A badge's tens say whose it is; 1 and 2 are nobody's.</summary>
public sealed class EquipModelTests
{
    private static readonly (int Id, int Total)[] Owned = [(51, 30), (52, 30), (53, 10), (61, 0), (71, 90), (1, 50), (2, 20)];

    // The places are written main of 5, main of 6, sub of 5, sub of 6.
    [TestCase("0 0 0 0", 51, 0, "51 0 0 0")]
    [TestCase("0 0 0 0", 51, 1, null)]                // somebody else's main place
    [TestCase("0 0 0 0", 1, 0, null)]
    [TestCase("0 0 0 1", 51, 3, "0 0 0 51")]          // what lay there goes back to the list
    [TestCase("51 0 0 0", 51, 3, "0 0 0 51")]
    [TestCase("51 0 0 52", 51, 3, "52 0 0 51")]
    [TestCase("51 0 0 61", 51, 3, null)]              // 61 would end in the main place of 5
    [TestCase("51 0 52 0", 52, 0, "52 0 51 0")]
    [TestCase("0 0 1 2", 1, 3, "0 0 2 1")]
    [TestCase("0 0 1 0", 1, 2, null)]                 // its own place
    public void A_drop_never_brings_a_foreign_badge_into_a_main_place(string before, int badge, int place, string? after)
    {
        var model = Wearing(before);
        var isPut = model.Put(ParamUtility.GetPackDataBadge(badge, model.badges)!, model.Places[place]);
        Assert.That((isPut, Worn(model)), Is.EqualTo((after != null, after ?? before)));
    }

    [Test]
    public void The_strongest_choice_fills_main_places_first_with_the_earlier_of_equals_and_spares_what_others_wear()
    {
        var model = Wearing("53 61 51 2");
        model.SetTotalMore();
        Assert.That(Worn(model), Is.EqualTo("51 0 1 52"));
        Assert.That(model.localPartyData.Select(member => (member.GetTotalHP, member.GetTotalATK)), Is.EqualTo([(64, 16), (24, 6)]));
    }

    private static string Worn(EquipModel model) => string.Join(' ', model.Places.Select(at => model.BadgeIn(at)?.master_badge.id ?? 0));

    private static S400_5_1_ModelTeamBadgeSet Wearing(string places)
    {
        var ids = Array.ConvertAll(places.Split(' '), int.Parse);
        var badges = Owned.Select(badge => new Packdata.Badge
        {
            db_badge = new() { level = 1 },
            master_badge = new() { id = (uint)badge.Id, chara_id = (uint)badge.Id / 10 },
            status = new() { hp = badge.Total * 4 / 5, atk = badge.Total / 5 },
        });
        return new()
        {
            Wearers = [5, 6],
            response = new() { badges = [.. badges] },
            localData = new() { equip = [new(5, ids[0], ids[2]), new(6, ids[1], ids[3]), new(7, 71, 0)] },
        };
    }
}
