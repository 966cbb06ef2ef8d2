/*
 * Tests the dressing screen from the drag of a card to the archives that the figure is built from.
 * A card dropped on the friend dresses the figure at once and turns the OK button on if this
 * differs from what is saved; OK sends the update and goes off when it has succeeded. Opened from
 * the studio, the same screen keeps the clothes for the photo and sends nothing. The helpers wait
 * until the figure has settled, since Worn reads the loaded parts.
 */
using LocalData;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

public class CostumeChangeTests : HomeTest
{
    private const string Screen = nameof(S802_1_CostumeChange);
    private const string Ok = "BT_Costume_OK";
    private const string Heading = "BT_Common_02_Item";
    private const string Update = "/costume/update";
    private const string Uniform = "chr3d_body_0005_l";
    private const string Yukata = "chr3d_body_10005_l";

    /// <summary>
    /// A point well inside the area in which a dropped card is put on.
    /// </summary>
    private static readonly Vector2 OnFriend = new(0, 120);

    /// <summary>
    /// The person whose figure Worn looks for; a test that dresses somebody else has to change it.
    /// </summary>
    private int friend;

    private static ApiCache Cache => ApiCaller.Instance.cache;

    private static VeskSceneBase Scene => SceneManager.Instance.GetActiveScene<VeskSceneBase>()!;

    /// <summary>The archives that the one figure on the screen is dressed from.</summary>
    private string Worn
    {
        get
        {
            // Single makes this fail if the person stands on the screen twice or not at all.
            var figure = game.Host.World.FindComponents<VeskCharacterController>().Single(figure => figure.characterID == friend);
            var accessories = figure.accessoryModel.Select(accessory => accessory!.Name.Replace("(Clone)", ""));
            return string.Join(' ', accessories.Prepend(figure.costumeID));
        }
    }

    private bool IsOkOn => Buttons(Ok).Single().Enable;

    /// <summary>
    /// A card is off while its thing is worn, so the pattern tells what the figure has on.
    /// </summary>
    private IEnumerable<bool> CardsOn => Buttons("BT_ITEM_M_001").Select(card => card.Enable);

    [SetUp]
    public void Open()
    {
        friend = 5;
        Start(Screen);
    }

    [Test]
    public void What_is_dropped_on_the_friend_and_saved_is_worn_at_home_and_after_a_restart()
    {
        // The uniform is worn at first, so the first of the three cards is off.
        Assert.That(CardsOn, Is.EqualTo([false, true, true]));
        Pull(card: 1, OnFriend);
        Assert.That(CardsOn, Is.EqualTo([true, false, true]));
        // Switches the list from costumes to accessories; the row now shows one accessory slot at
        // a time.
        game.Press("BT_ChangeList");
        Pull(card: 0, OnFriend);
        // Heading 3 opens the other slot. The next line checks that the mark has moved to it and
        // to no other heading.
        game.Press(Heading, id: 3);
        Assert.That(ShownParts.FindAll("bt_menu_sitaji").Select(ShownParts.Read), Is.EqualTo(["0", "0", "0", "1"]));
        Pull(card: 0, OnFriend);

        const string dressed = $"{Yukata} accessory_0405 accessory_0505";
        Assert.That(Worn, Is.EqualTo(dressed));
        Save();
        Go("BT_Return", Home);
        Assert.That(Worn, Is.EqualTo(dressed));

        // Starting a new game shows that the clothes were really stored. OK is off because they
        // equal what is saved.
        game.Dispose();
        Start(Screen);
        Assert.That((Worn, IsOkOn), Is.EqualTo((dressed, false)));
    }

    [Test]
    public void A_member_who_is_dressed_from_the_profile_wears_it_there_and_in_a_story_that_is_read_again()
    {
        const string story = "main_09_1_open";
        const string dressed = "chr3d_body_10009_m accessory_0409 accessory_0509";
        (StatusManager.Instance.SceneData.Member._m_character_id, friend) = (9, 9);
        Scene.Next(eSCENE.S400_3_1_MemberProfile);
        Go("BT_Clothes", Screen);
        // Without a wait for the figure inside Pull, the next steps would act on one that is still
        // being dressed.
        Pull(card: 1, OnFriend);
        game.Press("BT_ChangeList");
        Act(ModelS802_1_CostumeChange.MatchCostume);
        Save();
        Go("BT_Return", nameof(S400_3_1_MemberProfile));
        Assert.That(Worn, Is.EqualTo(dressed));

        // Sets the quest's person and loads the same person's list of read stories in one step.
        var read = AdventureAlready.Load(StatusManager.Instance.SceneData.Quest._m_character_id = friend);
        // The story is marked as read and stored before the scene opens, so that it runs as one
        // that is read again.
        read.SetCheck(story);
        AdventureAlready.Save(read);
        Scene.Next(eSCENE.S203_1_Adventure, VeskSceneBase.Alone(story));
        game.WaitForScene(nameof(S203_1_Adventure));
        // Waits until there is exactly one figure and its puppet has been made; before that Worn
        // could not be read.
        game.WaitUntil(() => game.Host.World.FindComponents<VeskCharacterController>() is [{ puppetID: > 0 }]);
        Assert.That(Worn, Is.EqualTo(dressed));
    }

    [Test]
    public void Only_a_card_that_is_pulled_up_into_the_friends_area_is_put_on()
    {
        // The first three points lie one unit outside the left, right and lower edge. The last is
        // within the width but far too low.
        Vector2[] misses = [new(-439, 0), new(432, 0), new(0, -41), new(300, -200)];
        foreach (var miss in misses)
        {
            Pull(card: 1, miss);
            Assert.That((Worn, IsOkOn), Is.EqualTo((Uniform, false)), $"{miss}");
        }

        // The lower left and then the upper right corner, just inside: x from -438 to 431 and y
        // from -40 to 319 still count.
        Pull(card: 1, new(-438, -40));
        Assert.That((Worn, IsOkOn), Is.EqualTo((Yukata, true)));
        Pull(card: 0, new(431, 319));
        Assert.That(Worn, Is.EqualTo(Uniform));
    }

    [Test]
    public void A_sideways_drag_scrolls_a_long_row_and_dresses_nobody()
    {
        var yukata = Cache.costumes!.Single(holding => holding.master.id == 205).master;
        // Five more holdings of the same yukata make eight cards, numbered 0 to 7, which is more
        // than the row can show.
        Cache.costumes!.AddRange(Enumerable.Range(900, 5).Select(id => new Packdata.Costume { db = new() { id = id }, master = yukata }));
        Reopen();
        var from = PlaceOf(card: 2);
        // The way goes 300 units sideways and just 20 up, so it has to be taken for scrolling and
        // not for pulling a card.
        game.Drag(from, from + new Vector2(-300, 20), frames: 8);
        game.Pause(1);
        Assert.That(Buttons("BT_ITEM_M_001").Select(card => card.ButtonID), Does.Contain(4).And.Not.Contain(0));
        Assert.That((Worn, IsOkOn), Is.EqualTo((Uniform, false)));
    }

    [Test]
    public void Matching_and_taking_off_count_as_a_change_when_they_make_one()
    {
        Pull(card: 1, OnFriend);
        Save();
        game.Press("BT_ChangeList");
        // There are no accessories on, so taking them off changes nothing and OK stays off.
        Act(ModelS802_1_CostumeChange.TakeOffAll);
        Assert.That(IsOkOn, Is.False);
        // Matching puts on two accessories. OK goes on, and the slot's one card goes off because
        // its accessory is now worn.
        Act(ModelS802_1_CostumeChange.MatchCostume);
        Assert.That((Worn, IsOkOn, CardsOn.Single()), Is.EqualTo(($"{Yukata} accessory_0405 accessory_0505", true, false)));
        Save();
        // The accessories were saved just before, so taking them off now does count as a change.
        Act(ModelS802_1_CostumeChange.TakeOffAll);
        Assert.That((Worn, IsOkOn, CardsOn.Single()), Is.EqualTo((Yukata, true, true)));

        game.Press("BT_ChangeList");
        Pull(card: 0, OnFriend);
        game.Press("BT_ChangeList");
        Act(ModelS802_1_CostumeChange.MatchCostume);
        Assert.That(Worn, Is.EqualTo($"{Uniform} accessory_0405 accessory_0505"));
    }

    [Test]
    public void Leaving_with_unsaved_clothes_asks_and_the_way_back_still_works_after_staying_and_saving()
    {
        Pull(card: 1, OnFriend);
        Scene.MenuNext(eSCENE.S100_Home);
        // The left answer means staying: the clothes are still on and still unsaved.
        game.Press("BtQs_L");
        game.Pause(1);
        Assert.That((Worn, IsOkOn), Is.EqualTo((Yukata, true)));
        Save();
        // This third costume is not saved, and leaving gives it up. At home the yukata is worn,
        // and one update was sent in all.
        Pull(card: 2, OnFriend);
        game.Press("BT_Return");
        Go("BtQs_R", Home);
        Assert.That((Worn, wire.SentTo(Update).Count), Is.EqualTo((Yukata, 1)));
    }

    [Test]
    public void A_slow_save_covers_the_screen_and_is_sent_once_and_a_refused_one_stays_unsaved()
    {
        Pull(card: 1, OnFriend);
        // The request gets no answer, which keeps the save open for as long as the test needs.
        wire.Disturb(Update, Wire.Silence);
        game.Press(Ok);
        game.Click(418, -211);
        game.Pause(2);
        // While waiting, OK still counts as on, the way back cannot be reached and the second
        // click has sent nothing.
        Assert.That((IsOkOn, game.PixelOf("BT_Return"), wire.SentTo(Update).Count), Is.EqualTo((true, (Vector2?)null, 1)));
        wire.Deliver(wire.SentTo(Update).Single());
        game.WaitUntil(() => !IsOkOn);

        wire.Intercept = null;
        // The request names holdings by their row, so a row that the server does not know gets the
        // save refused.
        Cache.costumes!.Single(holding => holding.master.id == 305).db.id = 9999;
        Reopen();
        Pull(card: 2, OnFriend);
        // Save is not used here, because it waits for OK to go off and a refused save leaves it
        // on.
        game.Press(Ok);
        game.WaitUntil(DialogManager.Instance.GetActive);
        Assert.That(IsOkOn, Is.True);
    }

    [Test]
    public void Opened_from_the_studio_it_saves_for_the_photo_only()
    {
        var studio = StatusManager.Instance.SceneData.CharaView;
        Reopen(from: nameof(eSCENE.S801_1_1_CharaView));
        Pull(card: 1, OnFriend);
        Save();
        game.Press("BT_ChangeList");
        Act(ModelS802_1_CostumeChange.MatchCostume);
        // Matching was not followed by OK, so the studio's record has no accessories; nothing went
        // to the server either.
        Assert.That((studio.costume.accessoryDict.Count, wire.SentTo(Update).Count), Is.EqualTo((0, 0)));
        Assert.That(SideMenuManager.Instance.Active, Is.False);

        // The studio finds its yukata again, while the same screen opened from home shows the
        // uniform, as the account was not touched.
        Reopen(from: nameof(eSCENE.S801_1_1_CharaView));
        Assert.That(Worn, Is.EqualTo(Yukata));
        Reopen();
        Assert.That(Worn, Is.EqualTo(Uniform));
    }

    [Test]
    public void Somebody_with_only_a_uniform_has_one_card_and_learns_where_clothes_come_from()
    {
        // What is left is a single costume, the uniform, and its card is off because it is worn.
        Cache.costumes!.RemoveAll(holding => holding.Dye);
        Reopen();
        Assert.That((CardsOn.Single(), game.Read("Text/NoClothes")), Is.EqualTo((false, (string?)null)));
        game.Press("BT_ChangeList");
        game.Pause(0.5f);
        // Without accessories there are no cards, and two headings remain.
        Assert.That((CardsOn.Count(), Buttons(Heading).Count), Is.EqualTo((0, 2)));
        Assert.That(game.Read("Text/NoClothes"), Does.Contain("キット"));
    }

    [Test]
    public void Clothes_that_cannot_be_fetched_are_told_and_lead_to_the_title()
    {
        // No such archive exists, so dressing the figure fails after the drop and the message
        // leads to the title.
        Cache.costumes!.Single(holding => holding.master.id == 205).master.asset_id_model = "chr3d_body_9999";
        Pull(card: 1, OnFriend);
        Go("BtQs_C", "Title");
    }

    [Test]
    public void After_the_days_turn_the_screen_leads_home_and_a_card_in_mid_drag_goes_with_it()
    {
        // Pressed and moved but not released, so the card is still in hand when the day turns.
        game.Host.Input.Press(Canvas.ToPixels(PlaceOf(card: 1)));
        game.Step(2);
        game.Host.Input.Move(Canvas.ToPixels(OnFriend));
        game.Step(3);
        // Three cards in the row and the one in hand make four.
        Assert.That(ShownParts.FindAll("Text/StampTxt"), Has.Count.EqualTo(4));

        game.Clock.Advance(TimeSpan.FromDays(1));
        VeskSceneBase.SceneOffhandPush(eSCENE.S802_1_CostumeChange);
        game.WaitForScene(Home);
        // A card left behind in hand would still show its text at home.
        Assert.That(ShownParts.FindAll("Text/StampTxt").Select(ShownParts.Read), Has.None.Contains("浴衣"));
    }

    private void Reopen(string from = Home)
    {
        // The new screen has the same name as the old one, so waiting for the name alone would end
        // at once on the old screen.
        var old = Scene;
        // Has to be set before the push, as the screen behaves according to where it was opened
        // from.
        SceneManager.Instance.OldSceneName = from;
        VeskSceneBase.SceneOffhandPush(eSCENE.S802_1_CostumeChange);
        game.WaitUntil(() => Scene != old);
        game.WaitForScene(Screen);
    }

    private List<SpriteStudioEngineCustomButton> Buttons(string name) =>
        game.Host.World.FindComponents<SpriteStudioEngineCustomButton>().FindAll(button => button.buttonName == name);

    /// <summary>
    /// The card must be among those the row holds at the moment; one that has been scrolled away
    /// makes Single throw.
    /// </summary>
    private Vector2 PlaceOf(int card) => LayerManager.Instance.WorldToScreenPoint(
        VeskDefine.CAMERA_TYPE.UI, Buttons("BT_ITEM_M_001").Single(button => button.ButtonID == card).GameObject.Position);

    private void Pull(int card, Vector2 to)
    {
        game.Pause(0.2f);
        game.Drag(PlaceOf(card), to, frames: 6);
        game.WaitUntil(() => ViewCharacterManager.Instance.IsSettled);
    }

    private void Act(int heading)
    {
        game.Press(Heading, id: heading);
        game.WaitUntil(() => ViewCharacterManager.Instance.IsSettled);
    }

    /// <summary>
    /// Waits for success, which is when OK goes off. A save that is refused or unanswered must not
    /// go through here.
    /// </summary>
    private void Save()
    {
        game.Press(Ok);
        game.WaitUntil(() => !IsOkOn);
    }
}
