/*
 * Plays the way from home over the kinds of quests, the characters and the quest list to the map,
 * with the AP refill that can open on the way. A test starts on some screen, presses buttons by
 * name and row id, then reads the screen, the client's cache or the requests recorded by the wire.
 * Changes to the cache and disturbances on the wire come before the press that depends on them, so
 * the order of lines matters. Short pauses let a panel or dialog come to rest before it is read or
 * clicked.
 */
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static ViewS200_1_QuestHome;

namespace Game.Tests;

/// <summary>From home to the map. The player has 20 of 25 AP, 1,000 jewels and two potions, and has not met 8, 12 and 15.</summary>
public sealed class QuestSelectTests : HomeTest
{
    private const string Kinds = nameof(S200_1_QuestHome);
    private const string Schools = nameof(S200_2_CharacterSelect);
    private const string Quests = nameof(S200_3_QuestSelect);
    private const string Map = nameof(S201_1_StageSelect_);
    private const string AP = "ImageText/ImageTxt_UserAp";
    private const string Choice = "BtSP_C_CENTER";
    /// <summary>
    /// Jewels, Potion and NoHelper are row ids for Press: the first two pick a way to pay under
    /// Choice, the last picks the helper row that starts a quest without a helper.
    /// </summary>
    private const int Jewels = 0;
    private const int Potion = 2;
    private const int NoHelper = -1;
    /// <summary>
    /// The price of the quest in row 0: 20 AP become 16, and exactly 4 become 0.
    /// </summary>
    private const int Cost = 4;

    /// <summary>A refusal after which a running screen stays.</summary>
    private const string Harmless = "15002";

    /// <summary>
    /// In canvas units, not pixels. A drag of the wheel starts here and ends 60 units higher or
    /// lower.
    /// </summary>
    private static readonly Vector2 FirstFace = new(-450, -40);

    private static ApiCache Cache => ApiCaller.Instance.cache;

    private static SceneStatusQuest Status => StatusManager.Instance.SceneData.Quest;

    private static bool HasDialog => DialogManager.Instance.GetActive();

    /// <summary>
    /// Counts over the whole log, so tests compare totals: 1 while a start is pending, 2 once its
    /// refusal has asked for the notice again.
    /// </summary>
    private int NoticesAsked => game.Logged.Count(line => line.StartsWith("SetLocalNotificationInterval"));

    [Test]
    public void The_player_gets_from_home_onto_the_map_with_team_and_helper_and_all_the_way_back()
    {
        Start(nameof(S100_Home));
        Go("BT_Home_Quest", Kinds);
        Go("BT_QUEST1", Schools);
        // Team and badges are changed in the client's cache before the start, so the members in
        // the server's answer show whether both were sent along.
        ApiCaller.Instance.SetPartyData([7, 5, 9, 13], index: 0);
        var badges = Cache.badges!.Select(badge => badge.master_badge).ToList();
        // The main badge belongs to the wearer, 5, and the second one to another character, 6, so
        // swapped ids would show in the comparison below.
        var (main, sub) = ((int)badges.First(badge => badge.chara_id == 5).id, (int)badges.First(badge => badge.chara_id == 6).id);
        ApiCaller.Instance.SetEquipData(5, main, sub, index: 0);
        game.Press("BT_CHARA01");
        Go("BT_START", Quests);
        // One button name serves two lists: this press takes the first quest, the next one the
        // second helper.
        game.Press("BtItem", id: 0);
        game.Press("BtItem", id: 1);
        game.Pause(0.5f);
        var helper = game.Scene<VeskSceneBase>().uiObjTable[ViewS200_7_QuestStart.Template];
        // Read before the start, while the panel is still there. The started quest must carry this
        // very helper, whose name the panel shows with さん behind it.
        var helperName = ShownParts.Read(new TagManager(helper).CreateParamTag("ALL_PARA_LIST_016").GetGameObject("Text", "TITLE")!);
        Assert.That((game.Read("ImageText/BEGIN"), game.Read("ImageText/END")), Is.EqualTo(("20", "16")));
        Go("BT_START", Map);

        var started = Cache.responseQuestExec!.cache;
        Assert.That((started.quest_id, $"{started.follow!.name}さん", Status._m_quest_end_goto_home), Is.EqualTo((4, helperName, true)));
        // The order counts too: the team stands as it was set, and badges appear on 5 alone, with
        // 0 for the other three.
        Assert.That(
            started.members.Select(member => (member.character_id, member.main_badge_id, member.sub_badge_id)),
            Is.EqualTo([(7, 0, 0), (5, main, sub), (9, 0, 0), (13, 0, 0)]));

        game.Press(ViewS201_1_StageSelect.BT_GIVEUP);
        Go("BtQs_R", Quests);
        // Giving up returns no AP, so 16 stay 16, and it takes back the flag that was set at the
        // start.
        Assert.That((game.Read(AP), Status._m_quest_end_goto_home), Is.EqualTo(("16", false)));
        Go("BT_BACK", Schools);
        Go("BT_BACK", Kinds);
        Go("BT_QuestHome_Return", nameof(S100_Home));
    }

    [Test]
    public void After_a_quest_home_leads_straight_to_the_same_list_and_back()
    {
        Start(Quests);
        // With this flag set, Next leads to the quest list although home is asked for.
        Status._m_quest_end_goto_home = true;
        var before = game.Scene<S200_3_QuestSelect>();
        before.Next(VeskSceneDefine.eSCENE.S100_Home);
        // The running scene is called Quests before and after, so the name alone would end the
        // wait at once; a new instance proves the change.
        game.WaitUntil(() => VeskGame.RunningScene == Quests && !ReferenceEquals(game.Scene<S200_3_QuestSelect>(), before));
        Assert.That(game.Read("Text/TITLE"), Is.EqualTo("よーい、の前に"));
        Go("BT_BACK", nameof(S100_Home));
    }

    /// <summary>
    /// Cards stand 336 units apart around 0: one at 0, two at -168 and 168, three at -336, 0 and
    /// 336. A single card takes the middle button, BT_QUEST2. The last number is the picture, which
    /// follows the kind and not the place: 0 for MAIN, 1 for LIMIT, 2 for EVENT.
    /// </summary>
    [TestCase(new TYPE[0], "")]
    [TestCase(new[] { TYPE.LIMIT }, "BT_QUEST2 0 1")]
    [TestCase(new[] { TYPE.MAIN, TYPE.EVENT }, "BT_QUEST1 -168 0, BT_QUEST2 168 2")]
    [TestCase(new[] { TYPE.MAIN, TYPE.LIMIT, TYPE.EVENT }, "BT_QUEST1 -336 0, BT_QUEST2 0 1, BT_QUEST3 336 2")]
    public void The_cards_stand_in_the_middle_each_with_its_own_picture_and_action(TYPE[] kinds, string cards)
    {
        Start(nameof(TestGame.Blank));
        var root = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, game.Host.BuiltIn.Load<GameObject>(Template)!, copy: true);
        var (view, pressed) = (new ViewS200_1_QuestHome(root), new List<TYPE>());
        view.SetupButton([.. kinds.Select(kind => new TSetupButton(kind, questAll: 3, questClear: 1, () => pressed.Add(kind)))]);
        game.Step(2);

        List<string> shown = [];
        foreach (var name in (string[])["BT_QUEST1", "BT_QUEST2", "BT_QUEST3"])
        {
            // Asked for names without a card as well: such a press must run no action, or pressed
            // would hold more than kinds.
            view.ButtonCheck(new() { buttonName = name });
            if (ShownParts.FindAll(name) is not [var card]) continue;
            var picture = ShownParts.FindAll("image_quest_tx").Single(cells => cells.IsBelow(card));
            shown.Add($"{name} {(int)MathF.Round(Canvas.ToUnits(game.PixelOf(name)!.Value).X)} {ShownParts.Read(picture)}");
        }

        Assert.That(string.Join(", ", shown), Is.EqualTo(cards));
        Assert.That(pressed, Is.EqualTo(kinds));
    }

    [Test]
    public void A_kind_counts_as_cleared_only_the_played_quests_whose_first_route_is_done()
    {
        Start(nameof(TestGame.Blank));
        // Three quests have a hero and count as main: one new, one with bit 0 set, one with bit 1
        // alone. Bit 0 decides, so the result is 3 quests, 1 cleared. The quest with hero 0 is the
        // limited one and gives 1 and 0.
        var list = new ResponseQuestList { new_quests = [Quest(5, null), Quest(0, null)], progress = [Quest(5, 0b01), Quest(6, 0b10)] };
        var model = S200_1_ModelQuestHome.CreateFromResponse(list, events: null);
        Assert.That((model.IsQuestMain(out var main), main), Is.EqualTo((true, (3, 1))));
        Assert.That((model.IsQuestLimit(out var limited), limited), Is.EqualTo((true, (1, 0))));
        Assert.That((model.IsQuestEvent(out _), model.HasEvent), Is.EqualTo((false, false)));

        // Without routes there is no db_quest at all, which is how a quest that was not yet played
        // looks to the model.
        static Packdata.Quest Quest(uint hero, int? routes) =>
            new() { master_quest = new() { required_character = hero }, db_quest = routes is { } done ? new() { quest_end = done } : null };
    }

    [TestCase(1, "BT_QUEST3", "特賞は、うちわ三十本")]
    [TestCase(2, "BT_QUEST2", "しりとりの、最後の一文字")]
    public void The_last_card_is_the_event_only_while_it_runs_and_shows_the_leader(int eventStatus, string last, string firstQuest)
    {
        Start(nameof(S100_Home));
        // Status 1 keeps the event card and 2 removes it, so that the limited quests become the
        // last card. Character 5 of school 2 is chosen beforehand to show that the list goes by
        // the team's leader, 13, instead.
        Cache.events![0].event_status = eventStatus;
        (Status._m_character_id, Status._m_school_id) = (5, 2);
        ApiCaller.Instance.SetPartyData([13, 5, 6, 7], index: 0);
        Go("BT_Home_Quest", Kinds);
        Assert.That(game.Read("BT_QUEST3") != null, Is.EqualTo(last == "BT_QUEST3"));

        Go(last, Quests);
        Assert.That(game.Read("Text/TITLE"), Is.EqualTo(firstQuest));
        Assert.That((game.Read("Text/CharaName"), game.Read("ico_schoolSimbol")), Is.EqualTo(("幕田 しおり", "3")));
    }

    [Test]
    public void A_row_shows_only_the_rewards_that_there_are_and_stamps_those_won()
    {
        Start(Kinds);
        // Without the new quests the played quest 37 moves up into the first row, which is the one
        // read below.
        Cache.responseQuestList!.new_quests.Clear();
        var twoRoutes = Cache.responseQuestList.progress.Find(quest => quest.master_quest.id == 37)!;
        (twoRoutes.db_quest, twoRoutes.route_num) = (new() { quest_end = 0b10 }, 1);
        Go("BT_QUEST2", Quests);
        var row = new TagManager(ShownParts.FindAll("BtItem")[0], force: true);
        // Each pair is whether the box is shown and whether it is stamped. With 0b10 the second
        // route is done and the first is open: box one is plain, box two stamped, box three
        // absent, and one of two routes makes 50.
        var rewards = ((string[])["001", "002", "003"]).Select(cell =>
            (row.IsActive("ITEM", cell), row.CreateParamTag("ITEM", cell).IsActive("Icon", UIStatusWdItemM001.TAG_STAMP_MASK)));
        Assert.That(rewards, Is.EqualTo([(true, false), (true, true), (false, false)]));
        Assert.That(game.Read("ImageText/COMPLETE"), Is.EqualTo("50"));
    }

    [Test]
    public void A_missing_reward_picture_leaves_no_empty_box_and_keeps_nobody_from_choosing()
    {
        Start(Schools);
        // Must be in place before the list opens, because that is when the picture is fetched.
        wire.Disturb("item_0021.bundle", request => request.Answer(404, []));
        game.Press("BT_CHARA02");
        Go("BT_START", Quests);
        Assert.That(game.Read("ITEM/001"), Is.Null);
        // The first press takes the quest, the second the helper in row 0; 16 AP at the end shows
        // that the start panel was reached.
        game.Press("BtItem", id: 0);
        game.Press("BtItem", id: 0);
        game.Expect("ImageText/END", "16");
    }

    [Test]
    public void The_wheel_turns_both_ways_without_end_and_drops_the_pick()
    {
        Start(Schools);
        Assert.That((Status._m_school_id, game.Read("ico_schoolSimbol")), Is.EqualTo((2, "1")));
        // The schools 2, 3 and 4 form a ring: upwards 2, 3, 4, 2 and downwards 2, 4, 3, 2, 4. The
        // symbol's number is one less than the school's.
        foreach (var (up, school) in ((int, int)[])[(1, 3), (1, 4), (1, 2), (-1, 4), (-1, 3), (-1, 2), (-1, 4)])
        {
            // Picks a face before each turn, so that a pick which outlived the turn would let
            // BT_START through further down.
            game.Press("BT_CHARA00");
            game.Drag(FirstFace, FirstFace + new Vector2(0, 60 * up));
            game.Pause(0.5f);
            Assert.That((Status._m_school_id, game.Read("ico_schoolSimbol")), Is.EqualTo((school, $"{school - 1}")));
        }

        // The loop above ends at school 4. The upper arrow goes back to 3, the lower one forward
        // to 4.
        foreach (var (arrowHeight, school) in ((int, int)[])[(154, 3), (-226, 4)])
        {
            game.Click(44, arrowHeight);
            game.Pause(0.5f);
            Assert.That(Status._m_school_id, Is.EqualTo(school));
        }

        game.Click(-110, -40);      // 15, who is not met
        game.Click(-280, 170);      // a face of the school above
        // Neither click above may count as a pick, so the start must leave the screen as it is,
        // even after a second.
        game.Press("BT_START");
        game.Pause(1);
        Assert.That(VeskGame.RunningScene, Is.EqualTo(Schools));
        // Of two picks the later one counts: the fourth face of school 4 is character 16.
        game.Press("BT_CHARA00");
        game.Press("BT_CHARA03");
        Go("BT_START", Quests);
        Assert.That((Status._m_character_id, game.Read("Text/TITLE")), Is.EqualTo((16, "昼の星")));
    }

    [Test]
    public void A_double_click_takes_one_step([Values(0, 5)] int framesBetween)
    {
        Start(Quests);
        // The path goes from the list to the helpers and the start panel, then back again. Both
        // lists use BtItem in the same area, so a second click that got through would choose a
        // helper or go back two panels.
        foreach (var (button, panel) in ((string, string)[])
        [
            ("BtItem", ViewS200_6_FriendSelect.Template), ("BtItem", ViewS200_7_QuestStart.Template),
            ("BT_BACK", ViewS200_6_FriendSelect.Template), ("BT_BACK", ViewS200_3_QuestSelect.Template),
        ])
        {
            DoubleClick(button, framesBetween);
            // The base stays under all panels; besides it exactly one may be active, or two panels
            // would overlap.
            var shown = game.Scene<S200_3_QuestSelect>().uiObjTable.Where(placed => placed.Value.IsActive).Select(placed => placed.Key);
            Assert.That(shown, Is.EqualTo([ViewS200_3_QuestSelectBase.Template, panel]));
        }

        game.Press("BtItem", id: 0);
        game.Press("BtItem", id: NoHelper);
        game.Pause(0.5f);
        DoubleClick("BT_START", framesBetween);
        game.WaitForScene(Map);
        // One request in spite of two clicks, and a nuid of 0 because no helper was taken.
        Assert.That((wire.SentTo("/quest/start").Count, Cache.responseQuestExec!.cache.follow?.nuid ?? 0), Is.EqualTo((1, 0)));
    }

    [Test]
    public void AP_equal_to_the_cost_passes_and_one_less_is_offered_a_refill([Values(Cost, Cost - 1)] int ap)
    {
        Start(Quests);
        // One AP returns in 300 seconds, so a later time of full AP means fewer now. For 4 AP it
        // moves by 16 * 300 = 4800 seconds, for 3 by 5100.
        Cache.player_pack!.max_ap_estimated_ut += (20 - ap) * 300;
        game.Expect(AP, $"{ap}");
        game.Press("BtItem", id: 0);
        game.Pause(0.5f);
        Assert.That(HasDialog, Is.EqualTo(ap < Cost));
        if (HasDialog)
        {
            // The refill does not choose the quest by itself: after payment and notice, row 0 has
            // to be pressed again.
            game.Press(Choice, id: Potion);
            game.Press("BtSP_R");
            game.Press("BtQs_C");
            game.Press("BtItem", id: 0);
        }

        game.Press("BtItem", id: NoHelper);
        // With 4 AP, 4 - 4 leaves 0. After the refill the server counts 20 + 25 = 45, less 4 is
        // 41.
        game.Expect("ImageText/END", ap < Cost ? "41" : "0");       // the server never knew of the shortage
    }

    /// <summary>
    /// A refill costs either 100 of 1,000 jewels or one of two potions, and the other supply stays
    /// untouched.
    /// </summary>
    [TestCase(Jewels, "BtQs_R", 900, 2)]
    [TestCase(Potion, "BtSP_R", 1000, 1)]
    public void A_refill_is_paid_once_and_the_next_warns_first(int way, string confirm, int jewels, int potions)
    {
        Start(Kinds);
        Cache.ForceDeleteCache();       // as the day's turn does
        game.Press("BT_AP_RECOVER");
        game.Press(Choice, id: way);
        game.Pause(0.5f);
        DoubleClick(confirm, framesBetween: 0);
        game.Press("BtQs_C");
        // A refill adds 25 to the 20 there are and may exceed the maximum of 25.
        game.Expect(AP, "45");
        var left = (Cache.player_pack!.wallet.hasCoins, ModelSupply.CreateModel(Cache.supplies!).SupApMaxPotionCount);
        Assert.That(left, Is.EqualTo((jewels, potions)));

        game.Press("BT_AP_RECOVER");
        game.Pause(0.5f);
        // With 45 AP the warning comes before the ways to pay, which appear once it is confirmed.
        Assert.That(game.Read(Choice), Is.Null);
        game.Press("BtSP_R");
        game.WaitAndRead(Choice);
    }

    [TestCase(Jewels, "BtQs_R")]
    [TestCase(Potion, "BtSP_R")]
    public void AP_that_came_back_while_the_refill_was_open_are_not_sold(int way, string confirm)
    {
        Start(Kinds);
        game.Press("BT_AP_RECOVER");
        game.Press(Choice, id: way);
        game.Pause(0.5f);
        // Nine hours bring far more than the 5 missing AP, which need 25 minutes. The check
        // therefore has to happen at the confirmation, not when the dialog opens.
        game.Clock.Advance(TimeSpan.FromHours(9));
        game.Press(confirm);
        game.Expect("Text/Title", "AP回復警告");
        Assert.That(wire.SentTo("/supply/ap_recover"), Is.Empty);
    }

    [Test]
    public void A_refused_refill_is_told_and_changes_nothing()
    {
        Start(Quests);
        // The refusal comes from the wire, so the server books nothing; 20 - 4 = 16 further down
        // shows that the client added nothing either.
        wire.Disturb("/supply/ap_recover", Wire.Refusal(Harmless));
        game.Press("BT_AP_RECOVER");
        game.Press(Choice, id: Jewels);
        game.Press("BtQs_R");
        game.Press("BtQs_C");
        game.Press("BtItem", id: 0);
        game.Press("BtItem", id: NoHelper);
        game.Expect("ImageText/END", "16");
    }

    [Test]
    public void Without_jewels_and_potions_there_is_no_refill()
    {
        Start(Kinds);
        (Cache.supplies, Cache.player_pack!.wallet) = ([], new());
        game.Press("BT_AP_RECOVER");
        game.WaitAndRead(Choice);
        // The jewels can be chosen even with an empty wallet, while the potion is locked. The
        // purchase has to stop at the next dialog, before a request goes out.
        Assert.That(ShownParts.FindAll(Choice).Select(choice => choice.GetComponent<EventTrigger>()!.Enable), Is.EqualTo([true, false]));
        game.Press(Choice, id: Jewels);
        game.Pause(0.5f);
        DoubleClick("BtQs_R", framesBetween: 0);
        Assert.That(wire.SentTo("/supply/ap_recover"), Is.Empty);
    }

    [Test]
    public void After_a_late_refusal_of_the_start_the_panel_the_presses_and_the_notice_are_back()
    {
        Start(Quests);
        // Silence leaves the request open, so the state between the press and the answer can be
        // looked at: the panel is gone and the notice has been asked for once.
        wire.Disturb("/quest/start", Wire.Silence);
        game.Press("BtItem", id: 0);
        game.Press("BtItem", id: NoHelper);
        game.Press("BT_START");
        game.Pause(3);
        Assert.That((game.PixelOf("BT_TEAM_EDIT"), game.Read("BT_START"), NoticesAsked), Is.EqualTo(((Vector2?)null, (string?)null, 1)));

        // Answers the waiting request by hand. Single also proves that one start was sent, and
        // without the interception the next start gets through.
        Wire.Refusal(Harmless)(wire.SentTo("/quest/start").Single());
        wire.Intercept = null;
        game.Press("BtQs_C");
        Assert.That(NoticesAsked, Is.EqualTo(2));
        Go("BT_START", Map);
    }

    [Test]
    public void A_start_beside_a_running_quest_offers_the_way_back_into_that_one()
    {
        Start(Schools);
        var running = GameManager.Instance.StartTask(SampleQuest.Start(game.Scene<VeskSceneBase>()));
        // The other quest must be running before the list is used, or the start would meet no
        // conflict.
        game.WaitUntil(() => running.IsDone);
        game.Press("BT_CHARA02");
        Go("BT_START", Quests);
        game.Press("BtItem", id: 0);
        game.Press("BtItem", id: NoHelper);
        // The first answer declines and leaves the panel usable, so the start can be pressed
        // again; the second leads into the running quest.
        foreach (var answer in (string[])["BtSP_L", "BtSP_R"])
        {
            game.Press("BT_START");
            ExpectDialog("中断中のクエストがあります");
            game.Press(answer);
        }

        game.WaitForScene(Map);
        var quest = Cache.responseQuestExec!.cache.quest_master;
        // The chosen character changes as well, from the one picked here to the one the running
        // quest requires.
        Assert.That((quest.id, Status._m_character_id), Is.EqualTo((SampleQuest.ID, quest.required_character)));
    }

    [TestCase("/quest/list", true)]
    [TestCase("/member/list", false)]
    [TestCase("/follow/list", true)]
    public void A_first_call_that_is_refused_or_cut_off_is_told_and_leads_to_the_title(string path, bool isRefused)
    {
        Start(Schools);
        game.Press("BT_CHARA00");
        // With an empty cache the next screen has to call the server, which is where the
        // disturbance strikes. Even the code that leaves a running screen alone leads to the title
        // here.
        Cache.ForceDeleteCache();
        wire.Disturb(path, isRefused ? Wire.Refusal(Harmless) : Wire.Refuse);
        game.Press("BT_START");
        game.WaitUntil(() => HasDialog);
        wire.Intercept = null;
        Go("BtQs_C", nameof(Title));
    }

    [Test]
    public void Each_screen_asks_again_for_what_midnight_has_taken()
    {
        Start(Kinds);
        foreach (var (button, screen) in ((string, string)[])[("BT_QUEST1", Schools), ("BT_BACK", Kinds), ("BT_QUEST2", Quests)])
        {
            // Taken before the clock moves. Exactly one more call to each list is expected: none
            // would mean old data, two a needless question.
            var before = (wire.SentTo("/member/list").Count + 1, wire.SentTo("/quest/list").Count + 1);
            game.Clock.Advance(TimeSpan.FromDays(1));
            Go(button, screen);
            Assert.That((wire.SentTo("/member/list").Count, wire.SentTo("/quest/list").Count), Is.EqualTo(before));
        }
    }

    private void DoubleClick(string button, int framesBetween)
    {
        // The place is looked up once, because the first click may remove the button. The second
        // click hits whatever is there by then; with 0 frames between, the game gets no step to
        // react.
        var point = Canvas.ToUnits(game.PixelOf(button)!.Value);
        game.Click(point.X, point.Y);
        game.Step(framesBetween);
        game.Click(point.X, point.Y);
        game.Pause(0.5f);
    }
}
