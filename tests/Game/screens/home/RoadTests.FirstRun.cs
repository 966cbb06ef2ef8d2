/*
 * Walks a new player through the tutorial and compares the scenes passed with one expected list.
 * Other tests break off at a given screen, lose the answer to the draw or press buttons too early,
 * and check what the next start makes of it. The scenes seen gather in a shared list, which is
 * cleared at the point a test counts from. The choice of the first friend divides the list: before
 * it the tutorial starts over, after it the player goes on.
 */
using VeskNetwork.Manager;

namespace Game.Tests;

// From the nickname on: the tutorial, the choice of a first friend, and what is left when they are cut off.
public partial class RoadTests
{
    private const string Story = nameof(S203_1_Adventure);

    /// <summary>
    /// The scenes in the order they are passed. The interruption tests cut this list by position,
    /// so a step added or removed shifts their cases as well.
    /// </summary>
    private static readonly string[] TutorialSteps =
    [
        Map, nameof(Battle), Map, Story, Choice, Story, nameof(S350_3_GachaDirect), nameof(S106_9_TutorialGachaResult), Story,
        nameof(S106_9_TutorialGachaResult2), Story, Home,
    ];

    private static SceneStatusData Status => StatusManager.Instance.SceneData;

    [Test]
    public void The_tutorial_leads_through_all_its_steps_to_a_home_with_four_equal_teams()
    {
        BeginTutorial();
        // In the tutorial's battle there is neither giving up nor skipping.
        Assert.That(new[] { "BtGiveup", "SkipRead", "ImageText/HP" }.Select(game.Read), Is.EqualTo([null, null, "1000"]));
        WalkUntil(() => VeskGame.RunningScene == Home);
        Assert.That(visited, Is.EqualTo(TutorialSteps));
        Assert.That(game.Logged.Where(line => line.StartsWith("script_")), Is.EqualTo("4567".Select(n => $"script_prologue_{n}")));
        Assert.That((Status.Tutorial._m_characterBadge!.chara_id, Status.Tutorial._m_schoolBadgeList.Count), Is.EqualTo((5, 3)));

        // Loads the teams back from local data, so the comparison is with what was saved.
        ApiCaller.Instance.LoadLocaldata();
        var teams = Enumerable.Range(0, 4).Select(set =>
            ApiCaller.Instance.GetQuestPartyList(set).Select(member => (member.character_id, member.main_badge_id, member.sub_badge_id)));
        var drawn = Status.Tutorial._m_schoolBadgeList.Prepend(Status.Tutorial._m_characterBadge);
        // Each of the four teams holds the drawn badges in the same order, the character's first,
        // with no second badge.
        Assert.That(teams, Has.All.EqualTo(drawn.Select(badge => ((int)badge.chara_id, (int)badge.id, 0))));
        AssertThatNothingOfTheFirstRunIsLeft();
        Assert.That(game.Errors, Is.Empty);
    }

    /// <summary>
    /// The number counts scenes from the first map. The choice is the fifth, so 2 to 5 are cut off
    /// before the draw and 6 to 11 after it.
    /// </summary>
    [TestCase(2, false)]
    [TestCase(4, false)]
    [TestCase(5, false)]
    [TestCase(6, false)]
    [TestCase(7, false)]
    [TestCase(8, false)]
    [TestCase(9, false)]
    [TestCase(10, false)]
    [TestCase(11, false)]
    [TestCase(5, true)]
    [TestCase(6, true)]
    public void A_tutorial_that_is_cut_off_begins_again_before_the_draw_and_goes_on_where_it_was_after_it(int screens, bool isKilled)
    {
        BeginTutorial();
        WalkUntil(() => visited.Count == screens);
        // The count can be reached before the scene runs, so the cut waits for the scene itself.
        game.WaitForScene(TutorialSteps[screens - 1]);
        if (isKilled) Restart();
        else game.Scene<VeskSceneBase>().CbNextTitle();

        game.WaitForScene("TITLE");
        visited.Clear();
        var choice = TutorialSteps.IndexOf(Choice) + 1;
        var hasDrawn = screens > choice;
        WalkUntil(() => VeskGame.RunningScene == (hasDrawn ? Home : Choice));
        // Cut at 5, the walk leads from login and home through the first five steps again. Cut at
        // 7, it goes on from the seventh, the drawing scene.
        Assert.That(visited, Is.EqualTo(["LOGIN", Home, .. hasDrawn ? TutorialSteps[(screens - 1)..] : TutorialSteps[..choice]]));
        if (!hasDrawn)
        {
            // What is still queued must be the rest after the choice. Reading it empties the
            // queue, so the case ends here.
            Assert.That(Queued().ToList(), Is.EqualTo(TutorialSteps[choice..]));
            return;
        }

        Assert.That((Status.Tutorial._m_characterBadge!.chara_id, Status.Tutorial._m_schoolBadgeList.Count), Is.EqualTo((5, 3)));
        AssertThatNothingOfTheFirstRunIsLeft();

        static IEnumerable<string> Queued()
        {
            while (Status.Tutorial.Dequeue() is { } next) yield return $"{next._m_scene}";
        }
    }

    [Test]
    public void The_badges_of_a_draw_whose_answer_was_lost_reach_the_teams_at_the_next_start_and_only_then()
    {
        Start();
        wire.Disturb("/tutorial/gacha", Wire.Silence);
        WalkUntil(() => wire.SentTo("/tutorial/gacha").Count > 0);
        // The copy lets the server carry out the draw while the game never hears of it.
        var unheard = wire.SentTo("/tutorial/gacha")[0].Copy();
        wire.Deliver(unheard);
        game.WaitUntil(() => unheard.IsAnswered);

        // The first restart has to ask for the draw once more, the second must not. Both end with
        // the last team holding all four badges.
        foreach (var draws in new[] { 1, 0 })
        {
            Restart();
            WalkUntil(() => VeskGame.RunningScene == Home);
            Assert.That(wire.SentTo("/tutorial/gacha"), Has.Count.EqualTo(draws));
            var party = ApiCaller.Instance.GetQuestPartyList(3);
            Assert.That((party[0].character_id, party.Count(member => member.main_badge_id > 0)), Is.EqualTo((5, 4)));
        }
    }

    [Test]
    public void A_profile_plays_its_three_voices_in_turn_and_takes_no_OK_while_it_slides()
    {
        Start(Choice);
        game.Drag(new(200, 0), new(-200, 0), frames: 2);
        game.Press("BT_CharaSelect03");
        ClickOK();      // as the second click of a double one
        game.Expect("Text/Txt_CharaName", "阪口 和");
        List<string> voices = [Listen(), Listen(), Listen(), Listen()];
        game.Press("BtReturn");
        ClickOK();
        game.Pause(1);
        // Four presses give three different voices, and the fourth is the first again.
        Assert.That((voices.Distinct().Count(), voices[3]), Is.EqualTo((3, voices[0])));
        Assert.That(wire.SentTo("/tutorial/gacha"), Is.Empty);

        // Clicks the bare spot, so the click is made even while the button is not ready to take
        // it.
        void ClickOK() => game.Click(340, -266);

        string Listen()
        {
            game.Press("BtVoice");
            game.Pause(0.3f);
            var clips = game.Host.World.FindComponents<AudioSource>().Select(source => source.Clip?.Name);
            // Voice clips are told from other sounds by names that begin with s0. Exactly one may
            // be playing.
            return clips.Single(name => name is ['s', '0', ..])!;
        }
    }

    private static void AssertThatNothingOfTheFirstRunIsLeft()
    {
        Assert.That((Status.Tutorial.Enable, Status.Tutorial.isTutorial), Is.EqualTo((false, false)));
        Assert.That((Status.Quest._m_statusID, Status.Quest._m_actionCount, Status.Quest._m_nodeID ?? ""), Is.EqualTo((0, 0, "")));
    }

    /// <summary>
    /// Accepts the nickname as it stands; here the left answer is the one that leads on. The list
    /// is cleared before the map is waited for, so that the map becomes its first entry.
    /// </summary>
    private void BeginTutorial()
    {
        Start();
        WalkUntil(() => VeskGame.RunningScene == Nickname);
        game.Press("BtOK");
        game.Press("BtSP_L");
        visited.Clear();
        game.WaitForScene(Map);
    }
}
