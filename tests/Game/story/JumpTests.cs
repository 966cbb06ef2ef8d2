/*
 * Checks where a jump through a story stops, what it leaves behind and what happens when the story
 * has no way on. Most tests play one small script with two choices, and one of them breaks its
 * links before it starts. The number of logged lines serves as the measure of how far the story
 * came, and taken answers count in it like spoken lines.
 */
using CutSceneMaker;

namespace Game.Tests;

public class JumpTests : StoryTest
{
    /// <summary>
    /// Answer 1 of the first choice leads through Left and Join to the second choice, answer 2 goes
    /// there directly. The second choice leads to the end or back to the first, so the script
    /// contains a loop.
    /// </summary>
    private const string TwoChoices = """
        say いと 110 nod "一つめの、とても長くて、なかなか書き終わらない、せりふ。"
        say いと 110 nod "二"
        step First
          + NodeSelection question="どっち"
            - jumpTargets jumpTitle="左" jumpNode=@Left
            - jumpTargets jumpTitle="すぐ" selectionNode=@Second
        step Left
          + NodeChunk
          say いと 110 nod "三つめの、とても長い、せりふ。"
          jump @Join
        step Join
          + NodeChunk
          say いと 110 nod "四"
          step Second
            + NodeSelection question="もう一度"
              - jumpTargets jumpTitle="おわり" jumpNode=@Last
              - jumpTargets jumpTitle="もどる" jumpNode=@Back
        step Back
          + NodeChunk
          jump @First
        step Last
          + NodeChunk
          say いと 110 nod "五つめの、とても長い、せりふ。"
          say いと 110 nod "六"
          end
        """;

    [TestCase(0, TestName = "{m}(from the title card)")]
    [TestCase(1, TestName = "{m}(from a half-written line)")]
    [TestCase(3, TestName = "{m}(from the line before it)")]
    public void A_jump_stops_at_the_next_choice_and_leaves_nothing_running(int taps)
    {
        Play(TwoChoices);
        for (var i = 0; i < taps; i++) Tap();
        Jump();
        // Long enough for a voice, line or title card that was still running to show itself. Two
        // logged lines from all three starting points mean that none was lost or doubled.
        Game.Pause(5);
        Assert.That((Game.Read("Text/SelectQuestion"), Logged.Count), Is.EqualTo(("どっち", 2)));
        Assert.That(Game.Read(Line) ?? Game.Read("Text/TitleText"), Is.Null);

        // A jump at an open choice must not carry over into the branch: the third line is still
        // written out, the first tap completes it and the second brings the next line.
        Jump();
        Pick(1);
        Game.Step(5);
        Tap();
        Assert.That((Logged.Count, Balloon.Endtext), Is.EqualTo((4, true)));
        Tap();
        Assert.That(Game.Read(Line), Is.EqualTo("四"));
    }

    [Test]
    public void A_jump_inside_a_branch_follows_it_once_and_a_choice_can_lead_to_a_choice()
    {
        Play(TwoChoices);
        Jump();
        Pick(1);
        Jump();
        Game.Pause(3);
        // Two lines, the answer, and one line each from Left and Join make 5.
        Assert.That((Game.Read("Text/SelectQuestion"), Game.Read(Line), Logged.Count), Is.EqualTo(("もう一度", (string?)null, 5)));

        Pick(2);
        Game.Expect("Text/SelectQuestion", "どっち");
        Pick(2);
        Game.Expect("Text/SelectQuestion", "もう一度");
        Pick(1);
        Jump();
        Assert.That((Player.isPlayScenario, Logged[^1], Warnings.Count), Is.EqualTo((false, "「六」", 0)));
    }

    [Test]
    public void A_jump_ends_the_voice()
    {
        Open("limited_3_fork");
        Option("Jump");
        Game.Press("BtQs_L");
        Tap();
        // Makes sure that a voice is playing at all, or its absence after the jump would prove
        // nothing.
        Assert.That(SoundManager.Instance.isPlayVoice());
        Jump();
        Assert.That((IsAtChoice, SoundManager.Instance.isPlayVoice()), Is.EqualTo((true, false)));
    }

    [TestCase("answer")]
    [TestCase("jump")]
    [TestCase("branch")]
    [TestCase("circle")]
    public void A_story_that_leads_nowhere_refuses_the_jump_and_ends_with_a_line_in_the_log(string broken)
    {
        Play(TwoChoices, story =>
        {
            // The jump at the end of Left. Each case spoils the way out of that branch before the
            // story plays: an answer without a target, a jump without one, no jump at all, or a
            // jump back into its own branch.
            var jump = story.GetComponentBelow<NodeJump>()!;
            if (broken == "answer") story.GetComponentBelow<NodeSelection>()!.jumpTargets[0].jumpNode = null;
            if (broken == "jump") jump.jumpChunk = null;
            if (broken == "branch") jump.DestroyNow();
            if (broken == "circle") jump.jumpChunk = jump.GameObject.GetComponentAbove<NodeChunk>();
        });
        Jump();
        Pick(1);
        if (broken != "answer")
        {
            // The refused jump leaves the story at the line of Left, the fourth logged entry,
            // still playing and not marked as jumping.
            Jump();
            Assert.That((Player.isPlayScenario, Player.playRoot!.isJump, Logged.Count), Is.EqualTo((true, false, 4)));
            // The circle has no end to wait for, so the checks below do not apply to it.
            if (broken == "circle") return;
            Option("Skip");
        }

        WaitUntilBack();
        Assert.That(Quest._m_nodeID, Is.Empty);
        Assert.That(Warnings.Single(), Does.Contain("leads nowhere"));
    }
}
