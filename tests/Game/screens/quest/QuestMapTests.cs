/*
 * Walks quests on the map screen, from place to place, through stories, battles and forks to the
 * result. Most tests start a quest, open the map and then move with StepOn or Tap; BackAt checks
 * that the map has returned at the expected place. Others set Status, the settings or the read
 * stories before opening the map, to begin in the middle of a walk or with stale data. Refused or
 * unanswered requests and restarts show what the walk keeps and where it leads when something
 * fails.
 */
using LocalData;
using StageSelect;
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

public sealed class QuestMapTests : QuestWalk
{
    private const string Option = "TalkOptionButton";

    private static Packdata.QuestCache Quest => ApiCaller.Instance.cache.responseQuestExec!.cache;

    private List<int> ShownPlaces =>
        [.. Game.Host.World.FindComponents<Node>().Where(node => node.Displayed).Select(node => node.Data.node_id).Order()];

    [Test]
    public void A_quest_leads_through_talk_and_battle_to_its_result_and_always_comes_back_to_the_same_place()
    {
        StartQuest(Lane);
        OpenMap();
        Assert.That(Game.Read("Text/TapHint"), Is.EqualTo("クリックですすむ"));
        StepOn();
        StepOn();
        SkipStory();
        SkipBattle();
        BackAt(3);
        // After the battle at the third place, the map has to show the HP of the third entry in
        // the history, whose index is 2.
        Assert.That(Game.Read("ImageText/HP"), Is.EqualTo($"{Quest.history[2].hp}"));

        StepOn();
        SkipStory();
        BackAt(4);
        StepOn();
        Assert.That(Manager.Instance!.loopEffect.text!.Value, Is.EqualTo("#0001"));
        Game.Click(484, 278);       // where giving up would throw the finished quest away
        Assert.That(DialogManager.Instance.GetActive(), Is.False);
        Game.WaitForScene(Result);
    }

    [Test]
    public void One_tap_on_the_map_is_one_step_however_hasty_and_a_press_on_a_control_is_none()
    {
        StartQuest(Lane);
        OpenMap();
        // This click lands on a switch that turns SkipReadTalk on, and must not count as a step.
        Game.Click(270, -276);
        Assert.That((Setting.SkipReadTalk, Place), Is.EqualTo((true, 1)));
        // Walking by itself is turned on and off again, and giving up is asked for and declined,
        // so nothing is left that could move the walk.
        foreach (var button in new[] { "BtAuto", "BtAuto", "BtGiveup", "BtQs_L" }) Game.Press(button);
        Game.Pause(1.5f);
        Assert.That(Place, Is.EqualTo(1));

        Tap();      // after the question, the first tap only visits the place
        // Six hasty taps while the figure is walking must add up to one step, from place 1 to 2.
        for (var i = 0; i < 6; i++) Tap();
        Game.Pause(3);
        Assert.That(Place, Is.EqualTo(2));
    }

    [Test]
    public void Walking_by_itself_waits_for_the_question_and_a_retreat_makes_room_for_another_quest()
    {
        StartQuest(Lane);
        OpenMap();
        Game.Press("BtAuto");
        Game.WaitUntil(() => Place == 2);
        Assert.That(Game.Read("Text/TapHint"), Is.Null);
        Game.Press("BtGiveup");
        // Long enough for several steps if the walk did not wait for the open question.
        Game.Pause(5);
        Assert.That(Place, Is.EqualTo(2));

        Game.Press("BtQs_R");
        Game.WaitForScene(Home);
        StartQuest(1);
        OpenMap();
        // Neither the place nor the figure may be carried over from the quest that was given up.
        Assert.That((Place, Manager.Instance!.CharacterID), Is.EqualTo((1, 5)));
    }

    [Test]
    public void A_refused_retreat_gives_the_walk_back()
    {
        StartQuest(Lane);
        OpenMap();
        Wire.Disturb("/quest/retire", Refuse);
        Game.Press("BtGiveup");
        Game.Press("BtQs_R");
        Confirm("通信エラー");
        Tap();
        StepOn();
        Assert.That(Place, Is.EqualTo(2));
    }

    [Test]
    public void A_paid_rematch_that_is_lost_too_is_seen_before_it_ends_the_quest()
    {
        StartQuest(WholeTown);
        OpenMap();
        StepOn();
        StepOn();
        SkipStory();
        // BtSP_R is the continue, so the way leads over the map into a second fight. When that one
        // opens, no further retire may have been sent, even though it will be lost.
        SkipBattle(answer: "BtSP_R");
        Game.WaitForScene(Map);
        Game.WaitForScene(nameof(Battle));
        Assert.That(Wire.SentTo("/quest/retire"), Has.Count.EqualTo(1), "only the one before the start");
    }

    [Test]
    public void A_known_story_at_a_fork_gives_way_to_its_answers_which_come_again_if_the_server_refuses()
    {
        StartAtFork();
        // Marks the story of place 7 as read and saves it; together with SkipReadTalk, the tap
        // then brings the answers without the story.
        var read = AdventureAlready.Load(0);
        read.SetCheck(Quest.map.FindNode(7)!.scenario_id);
        AdventureAlready.Save(read);
        Setting.SkipReadTalk = true;
        OpenMap();
        Tap();
        Assert.That(Place, Is.EqualTo(7));

        Wire.Disturb("/quest/resume", Refuse);
        Game.Press(Option);
        Confirm("通信エラー");
        // Lets requests through again, so the second press on the same answer reaches the server
        // and leads to place 11.
        Wire.Intercept = null;
        Game.Press(Option);
        Game.WaitUntil(() => Place == 11);
    }

    [Test]
    public void The_first_run_tells_its_story_also_to_who_knows_it()
    {
        var read = AdventureAlready.Load(0);
        read.SetCheck("script_prologue_4");
        AdventureAlready.Save(read);
        Setting.SkipReadTalk = true;
        Manager.Rewind();
        (StatusManager.Instance.SceneData.Tutorial.isTutorial, Status._m_statusID) = (true, 3);
        Game.Scene<VeskSceneBase>().Push(eSCENE.S201_1_StageSelect_);
        Game.WaitForScene(Story);
    }

    [Test]
    public void A_story_that_names_no_road_is_followed_by_the_answers_and_what_lies_behind_a_battle_shows_after_it()
    {
        StartAtFork();
        Status._m_actionCount = 1;      // back from the story
        OpenMap();
        // Places 8 and 11 are the ends of the two answers: the first leads to 11, the second,
        // index 1, to 8. Place 9 lies behind the battle at 8 and appears only some time after the
        // return, and 10 stays hidden.
        Assert.That(ShownPlaces, Is.EqualTo([1, 2, 3, 4, 5, 6, 7, 8, 11, 13, 17]));
        Game.Press(Option, index: 1);
        SkipBattle();
        BackAt(8);
        Assert.That(ShownPlaces, Has.No.Member(9));
        Game.Pause(1);
        Assert.That(ShownPlaces, Has.Member(9).And.No.Member(10));
    }

    [Test]
    public void After_a_restart_the_same_quest_waits_at_its_first_place()
    {
        StartQuest(Lane);
        // Kept as text, to show after the restart that the quest still has the same outcomes and
        // was not started anew. The step to place 2 is lost.
        var outcomes = Json.Write(Quest.history);
        OpenMap();
        StepOn();
        Restart();
        Game.Press("BT_Title_Start");
        BackAt(1);
        Assert.That((Status._m_character_id, Json.Write(Quest.history)), Is.EqualTo((6, outcomes)));
    }

    [Test]
    public void After_a_restart_a_battle_that_was_won_is_not_fought_again()
    {
        StartQuest(Lane);
        OpenMap();
        StepOn();
        StepOn();
        SkipStory();
        SkipBattle();
        BackAt(3);
        // Lets the shown HP settle before it is compared with the number after the restart.
        Game.Pause(1);
        var hp = Game.Read("ImageText/HP");
        Restart();
        Game.Press("BT_Title_Start");
        BackAt(3);
        Assert.That(Game.Read("ImageText/HP"), Is.EqualTo(hp));
        StepOn();
        SkipStory();
        BackAt(4);

        // The server has not heard yet of who closes the game at the goal.
        StepOn();
        Restart();
        Game.Press("BT_Title_Start");
        BackAt(4);
    }

    [Test]
    public void What_is_left_of_a_walk_that_was_cut_off_does_not_end_the_quest()
    {
        // The leftovers below speak of place 3 and a lost battle. With the cache gone as well,
        // Home has to lead back to the map at place 1 instead of ending the quest.
        StartQuest(WholeTown);
        (Status._m_statusID, Status._m_actionCount, Status._m_battle_loss_check) = (3, 2, true);
        ApiCaller.Instance.cache.ForceDeleteCache();
        Game.Scene<VeskSceneBase>().Next(eSCENE.S100_Home);
        BackAt(1);
        StepOn();
        Assert.That((Place, Status._m_mode), Is.EqualTo((2, SceneStatusQuest.Mode.Limit)), "the list after it is of its kind");
    }

    [TestCase("/quest/get_cache")]
    [TestCase("/collection/adventure_list")]
    public void A_map_that_cannot_be_had_says_so_and_leads_home(string refused)
    {
        // In the second case the request for the quest is neither refused nor delivered, so the
        // failure of the story list must lead home without waiting for it.
        Wire.Intercept = request =>
        {
            if (request.Url.AbsolutePath.EndsWith(refused)) Refuse(request);
            else if (!request.Url.AbsolutePath.EndsWith("/quest/get_cache")) Wire.Deliver(request);      // the quest's answer is slow
        };
        Game.Scene<VeskSceneBase>().Push(eSCENE.S201_1_StageSelect_);
        Confirm("通信エラー");
        Game.WaitForScene(Home);
    }

    [Test]
    public void Neither_a_missing_figure_nor_an_unknown_stored_place_stops_the_walk()
    {
        // Neither character 99 nor place 77 can be found. The figure's failure is told and
        // confirmed, and the walk begins at place 1, so a single step reaches 2.
        StartQuest(Lane);
        (Quest.quest_master.required_character, Status._m_statusID) = (99, 77);
        OpenMap();
        Confirm("通信エラー");
        StepOn();
        Assert.That(Place, Is.EqualTo(2));
    }

    [Test]
    public void The_town_fills_the_screen_at_every_place_of_every_map()
    {
        StartQuest(Lane);
        OpenMap();
        var town = Manager.Instance!.mapRoot.Children[0];
        // Half of what the town has beyond the screen: a town 1000 wide on a screen of 600 can
        // shift by 200 either way. A place further than that from the town's middle would bare an
        // edge when centred.
        var reach = (town.Size - Canvas.Size) / 2;
        foreach (var row in File.ReadLines(Path.Combine(Desktop.Folders.GameData, "maps.tsv")).Skip(1).Select(line => line.Split('\t')))
        {
            var offset = Vector3.Abs(Converter.GetNodeLocalPosition(int.Parse(row[4]), int.Parse(row[5])) - town.LocalPosition);
            Assert.That(offset.X <= reach.X && offset.Y <= reach.Y, $"{row[0]} {row[1]}");
        }
    }

    private void OpenMap() => Open(eSCENE.S201_1_StageSelect_);

    private void BackAt(int place)
    {
        Game.WaitForScene(Map);
        // One more step after the scene has come, so that the map has run once before it is looked
        // at.
        Game.Step();
        Assert.That(Place, Is.EqualTo(place));
    }

    /// <summary>The road there opens once the quest has been cleared.</summary>
    private void StartAtFork()
    {
        Clear(Lane);        // the new level that both bring fills the AP
        Clear(WholeTown);
        StartAndWin(WholeTown);
        // Set last, because a quest that has just been started stands at its first place.
        Status._m_statusID = 7;
    }
}

public sealed class LinkTests
{
    /// <summary>
    /// The length is divided by 20 and rounded: 30 gives 1.5 and so 2, 50 gives 2.5 and also 2, 70
    /// gives 3.5 and so 4. Below ten units there is no stone.
    /// </summary>
    [TestCase(9, 0)]
    [TestCase(30, 2)]
    [TestCase(50, 2)]
    [TestCase(70, 4)]
    [TestCase(100, 5)]
    public void A_road_has_a_stone_for_every_twenty_units_and_halves_go_to_the_even_number(float length, int stones) =>
        Assert.That(Link.DotShares(length).Count(), Is.EqualTo(stones));
}
