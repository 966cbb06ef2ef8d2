/*
 * Walks through the member home and the profile that opens from it, with real presses, drags and
 * scene changes. Cards are pressed by their position on the page, so which person opens depends on
 * the page shown. Tests that change worn badges write to the session and then enter the home
 * screen anew, so that it opens with the changed data. Wire stands between game and server and
 * lets a test refuse, hold or deliver requests.
 */
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public sealed class MemberHomeTests : MemberTest
{
    /// <summary>
    /// The left mark leads to later pages and the right one to earlier pages. On the first page
    /// just the later one shows.
    /// </summary>
    private (bool Later, bool Earlier) Marks => (View.IsActive("Icon", "LeftPoint"), View.IsActive("Icon", "RightPoint"));

    [Test]
    public void A_swipe_turns_the_page_and_opens_nothing_and_neither_does_a_silhouette()
    {
        Start(Home);
        Assert.That(Marks, Is.EqualTo((true, false)));
        // A page has four cards and the first begins with 5, so the swipe leads to 9 to 12. The
        // click that follows falls on the fourth card, 12, whom the account lacks.
        Game.Drag(new Vector2(-40, 0), new Vector2(-260, 0));       // from one side of a card to the other
        Game.Pause(1);
        Game.Click(380, 0);
        Game.Pause(1);
        Assert.That((VeskGame.RunningScene, Marks), Is.EqualTo((Home, (true, true))));

        // Two steps on reach the last page and one step back the page of 13 to 16, where card 01
        // is 14.
        Answer("Icon/LeftPoint");
        Answer("Icon/LeftPoint");
        Assert.That(Marks, Is.EqualTo((false, true)));
        Answer("Icon/RightPoint");
        Go("BT_CharaSelect01", Profile);
        Assert.That(Chosen, Is.EqualTo(14));
        Go("BT_Return", Home);
        Go("BT_CharaSelect00", Profile);
        Assert.That(Chosen, Is.EqualTo(13), "back on the same page");
    }

    [Test]
    public void A_worn_badge_leads_to_its_wearer_and_one_that_is_gone_is_taken_off()
    {
        Start(Profile);
        // The account does not own badge 64, so entering the home screen must take it off 5 while
        // 7 keeps badge 1.
        Session.SetEquipData(5, 64, 0, index: 0);
        Session.SetEquipData(7, 0, 1, index: 0);
        Game.Scene<VeskSceneBase>().Next(VeskSceneDefine.eSCENE.S400_1_1_MemberHome);
        Game.WaitForScene(Home);
        // The badge is worn by 7, so the badge screen has to open for 7 and not for 5, who was
        // chosen before.
        Go("BadgeRect", OwnBadges);
        Assert.That((Chosen, TeamInUse), Is.EqualTo((7, "5:0,0 6:0,0 7:0,1 9:0,0")));
    }

    [Test]
    public void A_person_greets_the_player_and_once_made_the_partner_stands_at_home()
    {
        Start(Home);
        Go("BT_CharaSelect02", Profile);
        Assert.That(ViewCharacterManager.Instance.GetCharaMain.Controller!.faceAnimator!.isTalking);

        // The refused update must leave 5 as partner; BtQs_C then closes the message so that the
        // second attempt can be made.
        Wire.Disturb("/player/update", Wire.Refusal("7002"));
        MakePartner();
        Answer("BtQs_C");
        Assert.That(Cache.TryGetFavoriteCharacter()!.master_character.id, Is.EqualTo(5));
        Wire.Intercept = null;
        MakePartner();

        Go("BT_Return", Home);
        Go("BT_MemberHome_Return", nameof(S100_Home));
        // Looks at the figure that stands at home, not just at the cached partner.
        Assert.That(Game.Scene<S100_Home>().condition._m_partner!.Controller!.characterID, Is.EqualTo(7));

        void MakePartner()
        {
            Game.Press("BT_SetPartner");
            Answer("BtSP_R");
        }
    }

    [Test]
    public void While_a_slow_server_makes_the_partner_hasty_presses_neither_ask_again_nor_leave()
    {
        Start(Home);
        Go("BT_CharaSelect02", Profile);
        // The points are noted while both buttons can still be found. The raw clicks later hit the
        // same places whatever lies over them.
        Vector2[] others = [Canvas.ToUnits(Game.PixelOf("BT_SetPartner")!.Value), Canvas.ToUnits(Game.PixelOf("BT_Return")!.Value)];
        Wire.Disturb("/player/update", Wire.Silence);
        Game.Press("BT_SetPartner");
        Game.Press("BtSP_R");
        foreach (var point in others.SelectMany(point => Enumerable.Repeat(point, 8))) Game.Click(point.X, point.Y);
        Game.Pause(10);
        Assert.That((VeskGame.RunningScene, IsDialogOpen), Is.EqualTo((Profile, false)));

        // Single also proves that the hasty presses sent no second update.
        Wire.Deliver(Wire.SentTo("/player/update").Single());
        Go("BT_Return", Home);
        Assert.That(Cache.TryGetFavoriteCharacter()!.master_character.id, Is.EqualTo(7));
    }

    [Test]
    public void The_panels_take_turns_also_when_pressed_hastily_and_every_profile_fits()
    {
        Start(Profile);
        Assert.That((Chosen, Game.Read("Text/Job")), Is.EqualTo((5, (string?)null)));
        // Three presses at one spot without a pause. The profile text must end up shown and the
        // photo button gone.
        for (var press = 0; press < 3; press++) Game.Click(-470, -265);
        Game.Pause(1);
        Assert.That((Game.Read("Text/Job"), Game.Read("BT_Photo")), Is.EqualTo(("陸上部", (string?)null)));
        Assert.That(Game.Read("BT_ProfileChange"), Is.EqualTo("プロフィール\n表示を消す"));

        var panel = Game.Scene<VeskSceneBase>().uiObjTable[S400_3_1_MemberProfile.PROFILE_UI_NAME];
        // The texts of each owned person go onto the same panel, with one step before measuring,
        // so a text too long for its box is found for anybody.
        foreach (var person in Cache.characters!)
        {
            new ProfileTexts(person.master_character).ShowOn(new TagManager(panel));
            Game.Step();
            Assert.That(panel.GetComponentsBelow<Text>().Where(text => !text.FitsItsBox).Select(text => text.Value), Is.Empty);
        }
    }

    [Test]
    public void A_profile_shows_the_person_s_own_room_by_day_and_the_main_badge_beside_the_sub_badge()
    {
        Start(Profile);
        Assert.That(BackgroundManager.Instance._m_bg_id, Is.EqualTo(36));

        // Main and sub differ, so swapped places would show up as 1, 2 instead of 2, 1.
        Session.SetEquipData(5, 2, 1, index: 0);
        Game.Scene<VeskSceneBase>().Next(VeskSceneDefine.eSCENE.S400_1_1_MemberHome);
        Game.WaitForScene(Home);
        Go("BT_CharaSelect00", Profile);
        Answer("BT_ProfileChange");
        var panel = new TagManager(Game.Scene<VeskSceneBase>().uiObjTable[S400_3_1_MemberProfile.PROFILE_UI_NAME]);
        var badges = new[] { "Badge_Main", "Badge_Sub" }.Select(place => panel.CreateParamTag<UIStatusAllParamBadge>("Badge", place));
        Assert.That(badges.Select(IdOf), Is.EqualTo([2, 1]));
    }

    [Test]
    public void A_profile_whose_figure_and_voice_cannot_be_fetched_can_still_be_read_and_left()
    {
        Start(Home);
        // From here on requests are refused. The age can still be read, and both the way back and
        // the next screen must still open.
        Wire.Intercept = Wire.Refuse;
        Go("BT_CharaSelect01", Profile);
        Answer("BT_ProfileChange");
        Assert.That(Game.Read("Text/Age"), Is.EqualTo("17歳"));
        Go("BT_Return", Home);
        Go("BT_MemberHome_TeamEdit", TeamEdit);
    }

    /// <summary>
    /// Runs twice, with and without the flag of 6, who is the person behind card 01.
    /// </summary>
    [Test]
    public void The_chat_button_is_on_only_for_somebody_who_has_written([Values] bool hasWritten)
    {
        Start(Home);
        if (!hasWritten) Cache.flags!.RemoveAll(flag => flag.master_flag.character_id == 6);
        Go("BT_CharaSelect01", Profile);
        var room = new TagManager(Game.Scene<VeskSceneBase>().uiObjTable[S400_3_1_MemberProfile.BUTTON_UI_NAME]);
        Assert.That(room.IsButtonEnable("BT_Messanger"), Is.EqualTo(hasWritten));
    }
}
