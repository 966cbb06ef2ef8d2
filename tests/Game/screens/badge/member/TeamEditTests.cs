/*
 * Tests the team screen: cards from the list replace people, places swap, and whole teams are
 * saved and loaded. The team on the screen is a draft that reaches the session at index 0 on
 * confirming. Worn badges belong to the person and move along with them, which is why several
 * tests put badges on in the session before opening the screen.
 */
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>The list begins with 5, 6, 7, 9, 10 and 11.</summary>
public sealed class TeamEditTests : MemberTest
{
    private const string Confirm = "BT_TeamEdit_OK";

    /// <summary>
    /// Null when nothing is held; two cards in hand at once would make it throw.
    /// </summary>
    private static GameObject? CardInHand =>
        LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI).Children.SingleOrDefault(child => child.Name.StartsWith("ALL_PL_CHARA"));

    /// <summary>
    /// True for a card that can be pulled, which means that its person is not in the team. The five
    /// are 5, 6, 7, 9 and 10.
    /// </summary>
    private bool[] FreeCards => [.. View.GetList("List", "MemberList")!.Content!.Children.Take(5)
        .Select(node => IconOn(node.Children[0]).IsButtonEnable("MemberItemRect"))];

    [Test]
    public void A_card_replaces_somebody_two_places_swap_and_nobody_is_pulled_out()
    {
        Start(Home);
        // 10 wears badge 1 while still outside the team, so its HP show up as a gain as soon as 10
        // comes in.
        Session.SetEquipData(10, 0, 1, index: 0);
        Go("BT_MemberHome_TeamEdit", TeamEdit);
        // Neither a drop onto the own place nor one outside the team changes anything, so there is
        // nothing to confirm.
        Move(TeamPlace(0), TeamPlace(0));
        Move(TeamPlace(0), new Vector2(0, -300));
        Assert.That(CanPress(Confirm), Is.False);

        // 10 takes the place of 7, whose card becomes free while that of 10 is taken.
        Move(PersonCard(4), TeamPlace(2));
        Assert.That(FreeCards, Is.EqualTo([false, false, true, false, false]));
        Assert.That(Game.Read("ImageText/HPUpImgTxt"), Is.EqualTo($"{Owned(1)!.status.hp}"));
        // The swap gives 10, 6, 5, 9. The total stays the same, so no gain is shown any more.
        Move(TeamPlace(2), TeamPlace(0));
        Game.Pause(1);
        var target = View.CreateParamTag("Icon", "SD_Chara_Icon_00").GetButtonObject("MemberItemRect")!;
        Assert.That(target.GetPlayerManager()!.PlayAnimName, Is.EqualTo("select_on"));
        Assert.That((Game.Read("ImageText/HPUpImgTxt"), TeamInUse), Is.EqualTo(((string?)null, AtFirst)));

        Agree(Confirm);
        Assert.That((TeamInUse, CanPress(Confirm)), Is.EqualTo(("10:0,1 6:0,0 5:0,0 9:0,0", false)));
    }

    [Test]
    public void Somebody_whose_card_is_out_of_view_is_seen_in_hand()
    {
        Start(TeamEdit);
        // Scrolls the list to its far end, away from the card of 5.
        View.GetList("List", "MemberList")!.NormalizedPosition = Vector2.UnitX;
        Game.Step(2);
        // There is no LetGo, so the card is still in hand when it is examined.
        Hold(TeamPlace(0), TeamPlace(1), TeamPlace(2));
        Game.Step(5);
        Assert.That(CardInHand?.IsActive, Is.True);
        Assert.That(TagManager.Bind<UIStatusAllPLCharaSD002>(CardInHand).image, Is.SameAs(TagManager.GetResourceSprite(Portrait.Face(5))));
    }

    [Test]
    public void Saving_and_loading_a_team_changes_neither_the_team_in_use_nor_any_badges()
    {
        Start(Home);
        Session.SetEquipData(5, 1, 0, index: 0);
        // The team at index 3 has other badges for 5 than the one in use. Loading it must still
        // count badge 1, which the HP total below shows.
        Session.SetEquipData(5, 2, 3, index: 3);
        Go("BT_MemberHome_TeamEdit", TeamEdit);
        Move(PersonCard(4), TeamPlace(3));
        // Card 1 stands for the team at index 2 and card 2 for the one at index 3.
        Choose("BT_TeamEdit_Save", card: 1);
        Choose("BT_TeamEdit_Load", card: 2);
        Assert.That(Game.Read("Text/TeamName"), Is.EqualTo("Team C"));
        Assert.That(Game.Read("ImageText/TotalHPImgTxt"), Is.EqualTo($"{Owned(1)!.status.hp}"));

        Choose("BT_TeamEdit_Load", card: 1);
        Assert.That(TeamInUse, Is.EqualTo("5:1,0 6:0,0 7:0,0 9:0,0"));
        // The order changes after loading, so the confirmed team starts with 6 while the saved one
        // keeps 5, 6, 7, 10.
        Move(TeamPlace(0), TeamPlace(1));
        Agree(Confirm);
        Assert.That(TeamInUse, Is.EqualTo("6:0,0 5:1,0 7:0,0 10:0,0"));
        Assert.That(Session.GetDataSet(2).party.character_ids, Is.EqualTo([5, 6, 7, 10]));

        void Choose(string button, int card)
        {
            Game.Press(button);
            Game.Press("BT_TeamSelect", id: card);
            Game.Pause(1);
        }
    }

    [Test]
    public void A_cached_list_repairs_a_team_with_an_empty_place_or_a_stranger([Values(0, 8)] int nobody)
    {
        Start(Home);
        // 0 is an empty place and 8 is not in the account. Either one makes the whole team fall
        // back to 5, 6, 7, 9.
        Session.SetPartyData([10, nobody, 11, 13], index: 0);
        Session.SetEquipData(8, 0, 1, index: 0);
        // Forgets earlier requests, so the count of 0 shows that the repair was made from the
        // cached list.
        Wire.Sent.Clear();
        Go("BT_MemberHome_TeamEdit", TeamEdit);
        Assert.That((TeamInUse, Session.GetDataSet(0).isEquip(1), Wire.SentTo("/member/list").Count), Is.EqualTo((AtFirst, false, 0)));
    }
}
