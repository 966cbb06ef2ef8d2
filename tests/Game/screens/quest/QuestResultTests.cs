/*
 * Checks the screen that closes a quest: its counting numbers, the finds, the messages that follow
 * and the way home. The tests bring a quest to its end, open the screen and either let the count
 * run out or cut it short, since buttons work only after it. Failed endings are made by disturbing
 * "/quest/end", and the room for large numbers is tested on the view alone. LevelCountTests covers
 * the arithmetic behind the level gauge.
 */
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine;
using static VeskSceneDefine;
using static ViewS202_1_StageResult;

namespace Game.Tests;

public sealed class QuestResultTests : QuestWalk
{
    private const string Next = "BT_StageResult_Next";

    [Test]
    public void The_result_counts_up_names_its_finds_and_leads_home()
    {
        StartQuest(Lane);
        (Status._m_character_id, Status._m_school_id) = (13, 1);
        OpenResult();
        // The first look falls somewhere in the count, so a range is accepted; the final 850 is
        // waited for in the next line.
        Assert.That(int.Parse(Game.Read("ImageText/ImgTxt_Exp_User")!), Is.InRange(770, 790));
        Game.Expect("ImageText/ImgTxt_Exp_User", "850");
        Assert.That(new[] { "txt_result", "ico_schoolSimbol", "Result/UserLevelUp" }.Select(Game.Read), Is.EqualTo(["4", "3", null]));

        Game.Pause(0.5f);
        Game.Press("BT_ITEM_M_001");
        Confirm("取得アイテム");
        Game.Press(Next);
        Game.WaitForScene(Home);
    }

    [Test]
    public void A_tap_ends_the_count_and_presses_nothing_and_a_new_level_is_told()
    {
        Clear(Lane);
        StartAndWin(WholeTown);
        OpenResult();
        // Pressed during the count, Next only brings the final numbers at once. The scene is
        // checked again after two seconds, when a press that had gone through would have led away.
        Game.Press(Next);
        Game.Step(3);
        Assert.That((Game.Read("ImageText/ImgTxt_UserLV"), Game.Read("ImageText/ImgTxt_Love")), Is.EqualTo(("6", "2")));
        Game.Pause(2);
        Assert.That((VeskGame.RunningScene, Game.Read("ImageText/newLV")), Is.EqualTo((Result, "6")));
    }

    [Test]
    public void A_find_for_which_the_wardrobe_is_full_is_said_to_wait_in_the_present_box()
    {
        var gift = Calls.DebugAPI_InsertPreset;
        gift.injectionJson = """{"code":"acc_hand_006","amount":25}""";
        // The gift goes into the present box first, then its id is listed and received, which
        // fills the wardrobe. This has to be done before the win, so that the find no longer fits.
        Ask(gift);
        var receipt = Calls.API_PboxReceive;
        receipt.Request.present_ids = Ask(Calls.API_PboxList).presents.ConvertAll(present => present.db_present.id);
        Ask(receipt);
        StartAndWin(WholeTown);
        OpenResult();

        Game.Pause(2.2f);
        var finds = ApiCaller.Instance.cache.responseQuestExec!.update_result!.chests;
        // Picks the find that is a piece of clothing, since the message is about those; its index
        // serves as the button's id.
        Game.Press("BT_ITEM_M_001", id: finds.FindIndex(find => find.costumes != null));
        Game.WaitUntil(() => DialogManager.Instance.Window!.GetComponentsBelow<Text>().Exists(text => text.Value.Contains("あずかっています")));
    }

    [TestCase("BtSP_L", 0)]
    [TestCase("BtSP_R", 1)]
    public void A_party_of_one_has_one_row_hears_what_came_with_its_reward_and_may_follow_its_helper(string answer, int requests)
    {
        var start = Calls.API_QuestStart;
        start.Request.quest_id = 40;       // its reward is a badge that the player has
        start.Request.members = [new() { character_id = 5 }];
        start.Request.cache_key = Ask(Calls.API_FollowList).recommends.MaxBy(helper => helper.member.total_atk)!.cache_key;
        Ask(start);
        WinOn();
        OpenResult();
        Assert.That((Game.Read("PARAM/PARAM_007_0"), Game.Read("PARAM/PARAM_007_1")), Is.EqualTo(("舟越 みさき", (string?)null)));

        // Waits out the count, as Next would otherwise only end it.
        Game.Pause(2.2f);
        Game.Press(Next);
        Game.Expect("Text/Title", "バッジ収束");
        Game.Press("BtQs_C");
        Game.Expect("Text/Title", "フォロー追加確認");
        Game.Press(answer);
        Game.WaitForScene(Home);
        Assert.That(Wire.SentTo("/follow/new"), Has.Count.EqualTo(requests));
    }

    [Test]
    public void An_end_that_the_server_refuses_is_told_and_leads_home()
    {
        Wire.Disturb("/quest/end", Refuse);
        Game.Scene<VeskSceneBase>().Push(eSCENE.S202_1_StageResult);
        Confirm("通信エラー");
        Game.WaitForScene(Home);
    }

    [Test]
    public void A_reply_without_a_result_is_told_and_leads_home()
    {
        // Holds back the real reply. Once the request is out, the test calls the screen's success
        // handler itself, with a cache but no update_result.
        Wire.Disturb("/quest/end", Wire.Silence);
        Game.Scene<VeskSceneBase>().Push(eSCENE.S202_1_StageResult);
        Game.WaitUntil(() => Wire.SentTo("/quest/end") is not []);
        Game.Scene<S202_1_StageResult>().CbRequestSuccess(new ResponseQuestExec { cache = new() });
        Confirm("Stage Result");
        Game.WaitForScene(Home);
    }

    [Test]
    public void Each_number_has_room_for_the_most_that_a_player_can_have()
    {
        var template = Game.Host.BuiltIn.Load<GameObject>("202_1_StageResult")!;
        var root = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, template, copy: true);
        var view = new ViewS202_1_StageResult(root);
        view.SetUI_Money(999_999_999, added: 0);
        view.SetUI_UserLv(new(new(99, 1), new(99, 1)), 99_999_900, 99_999_999);
        var numbers = root.GetComponentsBelow<SpriteStudioEngineCustomImageText>();
        // Lists the texts longer than their limit, so a failure shows the numbers that do not fit.
        Assert.That(numbers.Where(digits => digits.text.Length > digits.limitNum).Select(digits => digits.text), Is.Empty);
    }

    private void OpenResult() => Open(eSCENE.S202_1_StageResult);
}

public sealed class LevelCountTests
{
    /// <summary>
    /// Level and fill count as one distance, of which rate is the share covered: from 10.8 to 12.3
    /// is 1.5, half of it is 0.75, and 11.55 shows as level 11 filled to 0.55. The last case adds
    /// up to 12.0 but must stay level 11 with a full gauge, not become an empty level 12.
    /// </summary>
    [TestCase(10, 0.9f, 0.5f, 10, 0.85f)]
    [TestCase(11, 0.2f, 0.25f, 10, 0.9f)]
    [TestCase(11, 0.2f, 0.75f, 11, 0.1f)]
    [TestCase(12, 0.3f, 0.5f, 11, 0.55f)]
    [TestCase(12, 0.3f, 1, 12, 0.3f)]
    [TestCase(11, 1, 1, 11, 1)]     // the top level ends full
    public void The_gauge_starts_anew_at_each_level_that_it_passes(int toLevel, float toFill, float rate, int level, float fill)
    {
        var shown = new TLevelUpInfo(new(10, 0.8f), new(toLevel, toFill)).GetLeap(rate);
        Assert.That((shown._m_level, shown._m_exp_progress), Is.EqualTo((level, fill)).Within(0.001f));
    }
}
