/*
 * Plays the story files to their ends, by reading, fast-forwarding and jumping, and compares what
 * the player finds at the choices. Reading gives the list of stages that the other two ways must
 * reproduce. Within one way the story is replayed with answer 1, 2 and so on, and the logged lines
 * of these passes together must cover the written ones.
 */
using ContentBuilder.Stories;
using CutSceneMaker;

namespace Game.Tests;

public class AllStoriesTests : StoryTest
{
    /// <summary>
    /// Also the upper bound of the Range below, so the shares cover all files: share 1 takes the
    /// files 1, 5, 9 and so on.
    /// </summary>
    private const int Shares = 4;

    private enum Way { Read, FastForward, Jump }

    /// <summary>Else each change of the music would unpack it anew, which costs more than the story.</summary>
    [SetUp]
    public void KeepMusicLoaded()
    {
        foreach (var mood in (string[])["calm", "evening", "funny", "mischief", "tense", "touching"])
            SoundResourceManager.Instance.Load($"{SoundResourceManager.pathBGMName}story_{mood}", isBundle: true);
    }

    /// <summary>Each story is played in each way until every answer has been taken.</summary>
    [Test]
    public void Every_branch_reaches_its_end_and_every_choice_has_the_same_stage_however_it_is_reached([Range(0, Shares - 1)] int share)
    {
        foreach (var path in StoryRecipe.Files(TestGame.Sources).Where((_, index) => index % Shares == share))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            var read = PlayEveryAnswer(name, Way.Read);
            Assert.That(PlayEveryAnswer(name, Way.FastForward), Is.EqualTo(read), name);
            Assert.That(PlayEveryAnswer(name, Way.Jump), Is.EqualTo(read), name);
        }
    }

    /// <returns>The stage at each choice.</returns>
    private List<string> PlayEveryAnswer(string name, Way way)
    {
        List<string> stages = [], heard = [], written = [];
        // Runs once without choices, since most becomes 0. With choices of two and three targets
        // it runs three times, and in the third pass the smaller choice gets its second answer
        // again.
        for (int answer = 1, most = 1; answer <= most; answer++)
        {
            Open(name);
            var story = Player.playRoot!.GameObject;
            most = story.GetComponentsBelow<NodeSelection>().Select(choice => choice.jumpTargets.Count).DefaultIfEmpty().Max();
            // Asked for once per pass, whereas tapping and jumping are repeated in the wait until
            // the story is over.
            if (way == Way.FastForward) Player.SkipPlay();
            Game.WaitUntil(() =>
            {
                if (IsAtChoice)
                {
                    stages.Add(SettledStage());
                    Pick(Math.Min(answer, Player.bm.selectionAct.Count));
                }
                else if (way == Way.Read) Player.OnTap();
                else if (way == Way.Jump) Player.JumpScenario();
                return !Player.isPlayScenario;
            });
            // Gathered over all passes, because one pass takes one branch; a line counts as
            // missing if no pass logged it.
            heard.AddRange(Logged);
            written = story.GetComponentsBelow<NodeSpeak>().ConvertAll(line => $"「{ScenarioUtil.WithNames(line.content)}」");
            WaitUntilBack();
            Assert.That(Warnings, Is.Empty, $"{name}, {way}");
        }

        Assert.That(written.Except(heard), Is.Empty, $"{name}, {way}");
        return stages;
    }

    private string SettledStage()
    {
        // Figures load over several frames, and a stage described too early would differ between
        // the ways for that reason alone.
        Game.WaitUntil(() => Puppets.loadNode == null);
        Game.Pause(1.1f);       // the music fades for a second
        // Silence fails here too, as the empty name lacks the prefix, so the clip used below is
        // there.
        Assert.That(Music.IsPlaying ? Music.Clip!.Name : "", Does.StartWith("story_"));
        var people = Puppets.actors.Select(actor =>
            $"{actor.Controller!.characterID} at {actor.root.LocalPosition.X}, shown {Shown(actor.root)}");
        var cover = ImageEffectManager.Instance.Fade.GetFadeState(ImageEffectFade.FadeTarget.Model)!.alpha;
        return $"{BackgroundManager.Instance._m_bg_id} {Music.Clip!.Name} {Music.Volume > 0} {SoundManager.Instance.isPlayEnvSE()} {cover} "
            + string.Join("; ", people);

        static float Shown(GameObject figure) => figure.GetComponentBelow<SkinnedMeshRenderer>()!.Materials[0].GetFloat("_Fade", 1);
    }
}
