/*
 * Plays the badge screens by dragging cards and icons and then compares what the places show with
 * the team kept by the session. On the team screen a place has a two-digit name, on the one-person
 * screen a single digit. Dropping a badge changes the screen alone; the session's team follows
 * once the confirm button and its question have been answered. Tests that prepare worn badges
 * therefore write to the session before the badge screen opens.
 */
namespace Game.Tests;

/// <summary>Badges 1 to 3 are those of みさき, who is number 5 and the partner.</summary>
public sealed class EquipTests : MemberTest
{
    private const string Confirm = "BT_TeamBadge_Set";

    /// <summary>
    /// The first digit is 0 for main and 1 for sub, the second is the position in the team, so "12"
    /// is the sub place of the third person. The order, four mains and then four subs, is what
    /// Placed is compared against.
    /// </summary>
    private static readonly string[] Places = ["00", "01", "02", "03", "10", "11", "12", "13"];

    /// <summary>
    /// An empty place counts as 0, so a sum of 0 means that nothing is worn.
    /// </summary>
    private int[] Placed => [.. Places.Select(place => IdOf(Icon(place)))];

    [Test]
    public void A_refused_drop_leaves_the_badge_where_it_was_and_a_pull_away_takes_it_off()
    {
        Start(TeamBadges);
        // "01" is the main place of 6, which refuses a badge of 5, so there is nothing to confirm.
        Pull(CardOf(1), Frame("01"));
        Assert.That((Placed.Sum(), CanPress(Confirm)), Is.EqualTo((0, false)));

        Pull(CardOf(1), Frame("00"));
        Assert.That(Game.Read("ImageText/HpImgTxt"), Is.EqualTo($"{Owned(1)!.status.hp}"));
        Assert.That(Game.Read("Text/Txt_BadgeName"), Is.EqualTo(Owned(1)!.master_badge.name));
        // The main place of 9 refuses it as well, and the badge falls back to "00". The session
        // still has its first team because nothing was confirmed.
        Move(PointOf(Icon("00")), Frame("03"));
        Assert.That((Placed[0], TeamInUse), Is.EqualTo((1, AtFirst)));

        // A sub place takes anybody's badge; "12" belongs to 7, hence 7:0,1 after confirming.
        Move(PointOf(Icon("00")), Frame("12"));
        Agree(Confirm);
        // Dropping a badge onto its own place is no change, so the confirm button must stay off.
        Move(PointOf(Icon("12")), PointOf(Icon("12")));
        Assert.That((TeamInUse, CanPress(Confirm)), Is.EqualTo(("5:0,0 6:0,0 7:0,1 9:0,0", false)));

        // This point lies on no place, so the badge comes off. That differs from what was
        // confirmed, and the button goes on again.
        Move(PointOf(Icon("12")), new Vector2(0, -300));
        Assert.That((Placed.Sum(), Game.Read("ImageText/HpImgTxt"), CanPress(Confirm)), Is.EqualTo((0, "0", true)));
    }

    [Test]
    public void No_badge_is_worn_twice_after_the_strongest_choice_and_a_new_sort()
    {
        Start(TeamBadges);
        Pull(CardOf(1), Frame("13"));
        // The strongest choice is made under one filter and the list is then rebuilt under
        // another, which is when a worn badge could wrongly be offered again.
        Sort("BT_TeamBadge_Sort", (int)BadgeDragDropEvent.FilterType.SRMore);
        Agree("BT_TeamBadge_AutoSelect");
        Sort("BT_TeamBadge_Sort", (int)BadgeDragDropEvent.FilterType.Default, (int)BadgeDragDropEvent.SortType.HpMore);
        Assert.That(Placed, Is.Unique.And.None.Zero);

        // The cards that cannot be pulled must show the same pictures as the eight places, in
        // whatever order.
        var blocked = Enumerable.Range(0, List.itemMax).Select(Card).Where(card => !card.IsButtonEnable("BadgeRect"));
        Assert.That(blocked.Select(card => card.GetImage()), Is.EquivalentTo(Places.Select(place => Icon(place).GetImage())));
    }

    [Test]
    public void Badges_whose_pictures_come_late_can_be_worn_and_each_place_gets_its_own()
    {
        Start(Home);
        List<HttpRequest> held = [];
        // Requests for badge pictures are kept back while the others are delivered, so the screen
        // opens and works without its pictures.
        Wire.Intercept = request => (Cache.badges!.Exists(IsAskedBy(request)) ? held.Add : (Action<HttpRequest>)Wire.Deliver)(request);
        Go("BT_MemberHome_TeamBadgeEdit", TeamBadges);
        Pull(Card(3), Frame("10"));
        Agree("BT_TeamBadge_AutoSelect");
        Agree(Confirm);
        // Guards the test itself: with nothing held back, the pictures would not have been late.
        Assert.That(held, Is.Not.Empty);

        Wire.Intercept = null;
        held.ForEach(Wire.Deliver);
        Game.Pause(2);
        var team = Session.GetQuestPartyList(0);
        // Main badges first, then sub badges, in the order of Places.
        Assert.That(Placed, Is.EqualTo([.. team.Select(one => one.main_badge_id), .. team.Select(one => one.sub_badge_id)]));

        static Predicate<Packdata.Badge> IsAskedBy(HttpRequest request) =>
            badge => request.Url.AbsolutePath.Contains(badge.master_badge.asset_id, StringComparison.OrdinalIgnoreCase);
    }

    [Test]
    public void The_next_quest_starts_with_what_was_confirmed_last()
    {
        Start(nameof(S200_3_QuestSelect));
        OpenFromQuest("BT_TEAM_EDIT", TeamEdit);
        // Card 4 is person 10, who takes the place of 6; the team becomes 5, 10, 7, 9.
        Move(PersonCard(4), TeamPlace(1));
        Agree("BT_TeamEdit_OK");
        Go("BT_TeamEdit_Return", nameof(S200_3_QuestSelect));

        OpenFromQuest("BT_TEAM_BATCH", TeamBadges);
        Pull(CardOf(2), Frame("00"));
        Pull(CardOf(1), Frame("11"));
        Agree(Confirm);
        // This choice is agreed to but not confirmed. Leaving with BtQs_R drops it, so the quest
        // must get badge 2 for 5 and badge 1 for 10.
        Agree("BT_TeamBadge_AutoSelect");
        Game.Press("BT_TeamBadge_Return");
        Go("BtQs_R", nameof(S200_3_QuestSelect));

        Session.LoadLocaldata();        // as after a restart
        OpenFromQuest("BT_START", nameof(S201_1_StageSelect_));
        var sent = Cache.responseQuestExec!.cache.members.Select(one => (one.character_id, one.main_badge_id, one.sub_badge_id));
        Assert.That(sent, Is.EqualTo([(5, 2, 0), (10, 0, 1), (7, 0, 0), (9, 0, 0)]));

        void OpenFromQuest(string button, string scene)
        {
            Game.Press("BtItem", id: 0);
            Game.Pause(0.5f);
            Game.Press("BtItem", id: 0);
            Go(button, scene);
        }
    }

    [Test]
    public void One_person_takes_no_badge_off_another_and_has_the_skills_of_the_present_main_badge()
    {
        Start(Home);
        // The arguments are person, main badge, sub badge. Badge 3 on 6 is what makes its card
        // unavailable to 5 below.
        Session.SetEquipData(5, 2, 0, index: 0);
        Session.SetEquipData(6, 0, 3, index: 0);
        Go("BT_CharaSelect00", Profile);
        Go("BT_ChangeBadge", OwnBadges);
        Assert.That((CardOf(3).IsButtonEnable("BadgeRect"), CardOf(3).IsActive("Badge", "Text")), Is.EqualTo((false, true)));
        var (main, sub) = (PointOf(IconOn(View.GetButtonGameObject("BT_badge_0"))), Frame("1"));

        // Badge 1 pushes badge 2 out of the main place, and the skill text changes to that of
        // badge 1.
        Pull(CardOf(1), main);
        Assert.That(Game.Read("Text/TxtSkilName"), Is.EqualTo("よーい、ドン\nとなり、あいてる"));
        // Moving it on to the sub place leaves the main place empty. Then no skill is named, while
        // the HP still count badge 1 alone, so badge 2 has not come back.
        Move(main, sub);
        Assert.That((Game.Read("Text/TxtSkilName"), Game.Read("ImageText/HPImgTxt")), Is.EqualTo(("なし", $"{Owned(1)!.status.hp}")));

        Agree("BT_BadgeChange_Set");
        Assert.That(TeamInUse, Is.EqualTo("5:0,1 6:0,3 7:0,0 9:0,0"));
        // Kept before leaving, because its flag is read after the profile has become the active
        // scene.
        var screen = Game.Scene<VeskSceneBase>();
        Go("BT_BadgeChange_Return", Profile);
        Assert.That(screen.FadeOutScene);
    }

    /// <summary>
    /// The two badge screens lose the unconfirmed choice on leaving, whereas the team screen stores
    /// it: 10 stands in the place of 5.
    /// </summary>
    [TestCase(TeamBadges, "BT_TeamBadge_Return", nameof(S100_Home), AtFirst)]
    [TestCase(OwnBadges, "BT_SideMenu_Member", Home, AtFirst)]
    [TestCase(TeamEdit, "BT_Menu_Member", Home, "10:0,0 6:0,0 7:0,0 9:0,0")]
    public void Leaving_asks_first_and_then_drops_badges_but_stores_a_team(string screen, string way, string next, string team)
    {
        Start(screen);
        // Some change is needed first, as leaving is to bring up the question.
        if (screen == TeamEdit) Move(PersonCard(4), TeamPlace(0));
        else Agree(screen == TeamBadges ? "BT_TeamBadge_AutoSelect" : "BT_BadgeChange_AutoSelect");

        Leave();
        Answer("BtQs_L");
        Assert.That((VeskGame.RunningScene, TeamInUse), Is.EqualTo((screen, AtFirst)));
        Leave();
        Game.Press("BtQs_R");
        Game.Step(2);
        // The scene being left is kept so that the loop can go on pressing its menu after the
        // answer was given.
        var (left, isAskedAgain) = (Game.Scene<VeskSceneBase>(), false);
        Game.WaitUntil(() =>
        {
            left.MenuNext(VeskSceneDefine.eSCENE.S100_Home);        // hasty presses in the drawer until the next screen has come
            isAskedAgain |= IsDialogOpen;
            return VeskGame.RunningScene == next;
        });
        Assert.That(isAskedAgain, Is.False);
        Assert.That(TeamInUse, Is.EqualTo(team));

        void Leave()
        {
            // Null means that the way is no main menu button; it is then pressed under its own
            // name.
            var inMainMenu = MainMenuManager.GetButtonIndex(way);
            // A button without a pixel is not on the screen, so the drawer has to be opened first.
            if (Game.PixelOf(way) == null) Game.Press("BT_SIDE");
            if (inMainMenu != null) Game.Press("BT_SideMenu_Menu");
            Game.Press(inMainMenu ?? way);
        }
    }

    private UIStatusAllParamBadge Icon(string place) => IconOn(View.GetGameObject("PARAM", $"BT_badge_{place}"));

    /// <summary>
    /// The frame is there for an empty place too, which makes it the target for drops; Icon is for
    /// reading or grabbing the badge itself.
    /// </summary>
    private Vector2 Frame(string place) => MiddleOf(View.GetButtonGameObject($"BT_waku_{place}")!);
}
