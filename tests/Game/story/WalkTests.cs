/*
 * Plays short made-up stories in a running game and checks which nodes get played, ended or
 * skipped, and after how many frames. Play of the base class builds the story, lets the test alter
 * it while it is still inactive, and returns once the title card is up or the player is ready.
 * Probe components then write what the player asks of them into a shared list, which the first
 * test compares as one string. A last test pins row counts and sample rows of the editor
 * vocabulary.
 */
using CutSceneMaker;

namespace Game.Tests;

/// <summary>How beats and the sub nodes behind them share their time.</summary>
public class WalkTests : StoryTest
{
    /// <summary>
    /// The two seconds of NodeWait separate First from Second. NodeEndTimeline stops the timed
    /// steps, so Third is not played by waiting or tapping and turns up, as skipped, in a jump.
    /// </summary>
    private const string StagedLine = """
        say いと 110 nod "あ"
        step First
        step
          + NodeWait waittime=2
        step Second
        step
          + NodeEndTimeline
        step Third
        say いと 110 nod "い"
        end
        """;

    private readonly List<string> events = [];

    /// <summary>
    /// A node that ran out its time gets no further call, hence no "ended" when the reader waits. A
    /// tap in mid-run ends First, which had begun, and skips Second, which had not.
    /// </summary>
    [TestCase("waits", "First played|Second played")]
    [TestCase("taps", "First played|First ended|Second skipped")]
    [TestCase("fast-forwards", "First skipped|Second skipped")]
    [TestCase("jumps", "First played|First ended|Second skipped|Third skipped")]
    public void Sub_nodes_play_with_their_line_and_end_with_it(string reader, string expected)
    {
        events.Clear();
        Play(StagedLine, story =>
        {
            foreach (var name in (string[])["First", "Second", "Third"]) story.FindBelow(name)!.AddComponent(new Probe(events));
        });
        if (reader == "fast-forwards") Player.SkipPlay();
        else Tap();
        // At 30 frames a second 2 s and 3 s make 150 frames. The tap before has used up a few of
        // them, so the range begins at 140.
        if (reader == "waits") Assert.That(Game.WaitUntil(() => Balloon.Endtext), Is.InRange(140, 155), "the wait, then Second's 3 s");
        if (reader == "jumps") Player.JumpScenario();
        while (Logged.Count < 2 && Player.type == PlayType.Manual) Tap();
        // Outside manual play the loop above taps nothing, and the second line has to come by
        // itself.
        Game.WaitUntil(() => Logged.Count == 2);

        Assert.That(string.Join('|', events), Is.EqualTo(expected));
    }

    /// <summary>
    /// 0.5 s are 15 frames. In the other case waittime=2 is 60 frames, and twice that is 120. The
    /// margin of 8 covers the frames around the tap.
    /// </summary>
    [TestCase(0.5f, 15)]
    [TestCase(0.1f, 120)]       // the wait holds the run, which then lasts as long again
    public void A_key_takes_its_own_time_or_at_the_shortest_that_of_its_sub_nodes(float seconds, int frames)
    {
        Play($"wait {seconds}\nstep\n  + NodeWait waittime=2\nend");
        Player.OnTap();
        Assert.That(Game.WaitUntil(() => !Player.isPlayScenario), Is.InRange(frames, frames + 8));
    }

    /// <summary>
    /// Nodes are switched off behind the reader, after their turn. The jump must still find the
    /// second line, so a place in the story has to count inactive nodes too.
    /// </summary>
    [Test]
    public void A_step_that_is_switched_off_on_the_way_shifts_no_numbers()
    {
        Play(StagedLine);
        Tap();
        Player.playRoot!.GameObject.GetComponentBelow<NodePrefabCreate>()!.GameObject.SetActive(false);
        Player.playRoot.GameObject.GetComponentBelow<NodeKey>()!.GameObject.SetActive(false);
        Player.playRoot.GameObject.GetComponentBelow<NodeStart>()!.GameObject.SetActive(false);
        Player.JumpScenario();
        Assert.That(Logged, Is.EqualTo(new[] { "「あ」", "「い」" }));
    }

    /// <summary>
    /// The start is removed before the player sees the story. A beat of 100 s is surely still
    /// running when the flags are read.
    /// </summary>
    [Test]
    public void A_story_without_a_start_is_ready_with_its_first_beat()
    {
        Play("wait 100\nend", story => story.GetComponentBelow<NodeStart>()!.DestroyNow());
        Assert.That((Player.isInit, Player.isPlayScenario), Is.EqualTo((true, true)));
    }

    /// <summary>
    /// The rows are addressed by number, so one inserted or lost would shift the names after it.
    /// Row 132 is the last of the 133.
    /// </summary>
    [Test]
    public void The_vocabulary_keeps_its_rows()
    {
        Assert.That((VisualEditorData.MotionID_Full.Count, VisualEditorData.MotionID.Count, VisualEditorData.MotionName.Count),
            Is.EqualTo((133, 112, 111)));
        Assert.That(new[] { 2, 6, 31, 100, 117, 132 }.Select(row => VisualEditorData.MotionName_Full[row]),
            Is.EqualTo(new[] { "直立", "走る", "ガッツ_小さいキャラ用", "武器構えなお", "武器構えとき", "メガネを上げる　左右反転" }));
        Assert.That(VisualEditorData.MotionTagList.Skip(2).Select(tag => VisualEditorData.MotionTag_Full.Count(row => row == tag)),
            Is.EqualTo(new[] { 15, 22, 8, 7, 2, 9, 9, 2, 5, 1, 5, 6, 13, 3, 23, 1 }));
        Assert.That(new[] { "いと", "鐘の当番", "保健の先生", "だれかさん", "？？？" }.Select(VisualEditorData.CharaIDOf),
            Is.EqualTo(new[] { 1, 101, 104, 201, 0 }));
        Assert.That((VisualEditorData.backGround2DName.Count, VisualEditorData.backGround2DName[13]), Is.EqualTo((72, "教室・夕方")));
    }

    /// <summary>Takes three seconds, and says what was asked of it.</summary>
    private sealed class Probe(List<string> events) : NodeBase
    {
        /// <summary>
        /// Longer than the one second of PlayMySelf: the first test's 150 frames come out only if
        /// the player goes by this value and not by the coroutine's end.
        /// </summary>
        public override float GetTime => 3;

        public override System.Collections.IEnumerator PlayMySelf(AnimationType type)
        {
            events.Add($"{GameObject.Name} played");
            yield return Wait.Seconds(1);
        }

        public override void SkipMySelf() => events.Add($"{GameObject.Name} skipped");

        public override void EndProcess() => events.Add($"{GameObject.Name} ended");
    }
}
