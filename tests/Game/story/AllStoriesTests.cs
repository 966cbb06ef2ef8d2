using ContentBuilder.Stories;
using CutSceneMaker;

namespace Game.Tests;

public class AllStoriesTests : StoryTest
{
    public enum Way { Read, FastForward, Jump }

    /// <summary>Each story is played until every answer has been taken, and the log must hold exactly the lines on that road.</summary>
    [Test]
    public void Every_branch_of_every_story_reaches_its_end([Values] Way way, [Range(0, 2)] int share)
    {
        foreach (var path in StoryRecipe.Files(TestGame.Sources).Where((_, index) => index % 3 == share))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            HashSet<string> heard = [];
            List<string> written = [];
            for (int answer = 1, most = 1; answer <= most; answer++)
            {
                Open(name);
                var story = Player.playRoot!.GameObject;
                most = story.GetComponentsBelow<NodeSelection>().Select(choice => choice.jumpTargets.Count).DefaultIfEmpty().Max();
                PlayToEnd(way, answer);
                heard.UnionWith(Logged);
                written = story.GetComponentsBelow<NodeSpeak>().ConvertAll(line => $"「{ScenarioUtil.WithNames(line.content)}」");
                WaitUntilBack();
                Assert.That(Warnings, Is.Empty, name);
            }

            Assert.That(heard, Is.SupersetOf(written), name);
        }
    }

    private void PlayToEnd(Way way, int answer)
    {
        if (way == Way.FastForward) Player.SkipPlay();
        Game.WaitUntil(() =>
        {
            if (IsAtChoice) Pick(Math.Min(answer, Player.bm.selectionAct.Count));
            else if (way == Way.Read) Player.OnTap();
            else if (way == Way.Jump) Player.JumpScenario();
            return !Player.isPlayScenario;
        });
    }
}
