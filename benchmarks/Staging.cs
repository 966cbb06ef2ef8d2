/*
 * Plays all stories in a running game and collects the lines during which figures overlap. Touch
 * plays a story once for each answer index, Play moves it along by answering, tapping and
 * stepping, and SomebodyTouches looks at the figures while a new line stands. All runs share one
 * set of lines, so a line found again with another answer counts once.
 */
using ContentBuilder;
using ContentBuilder.Stories;
using CutSceneMaker;
using Desktop;
using Engine;
using ZevLib;
using static VeskSceneDefine;

namespace Benchmarks;

/// <summary>Whether the people of all stories keep clear of each other.</summary>
internal static class Staging
{
    private const float SecondsOfLine = 2;
    private const int StepsBetweenLooks = 4;
    /// <summary>
    /// Only every sixth vertex is looked at. A higher number is faster, but can make the box of a
    /// head smaller than the head.
    /// </summary>
    private const int VerticesBetweenPoints = 6;

    /// <summary>
    /// Lines in whose first two seconds two heads overlap on screen, or a hand and a neighbour's head, in all stories and with every
    /// answer. Hair and hats belong to the head. Each of these lines is printed.
    /// </summary>
    [Measures("story.touch")]
    public static IEnumerable<Figure> Touch()
    {
        using var game = new DrawnGame(nameof(eSCENE.S100_Home));
        game.Host.Renderer = null;
        HashSet<string> touched = [];
        foreach (var path in StoryRecipe.Files(new Sources(Folders.Root)))
        {
            // The bound grows while the loop runs. If the first run meets a choice of three, Play
            // returns 3 and the indexes 1 and 2 follow; a story without a choice is played once.
            for (int answer = 0, answers = 1; answer < answers; answer++)
                answers = Math.Max(answers, Play(game, Path.GetFileNameWithoutExtension(path), answer, touched));
        }

        foreach (var line in touched) Console.Error.WriteLine(line);
        return [new("story.touch", touched.Count, "lines")];
    }

    /// <returns>The most answers that a choice has offered.</returns>
    private static int Play(DrawnGame game, string name, int answer, HashSet<string> touched)
    {
        // The scene takes its story from this shared data, so the name is set before the push.
        StatusManager.Instance.SceneData.Quest._m_scenarioID = name;
        SceneManager.Instance.GetActiveScene<VeskSceneBase>()!.Push(eSCENE.S203_1_Adventure);
        game.WaitForScene(nameof(S203_1_Adventure));
        var (player, read, answers) = (ScenarioUtil.FindScenePlayer()!, 0, 1);
        while (player.isPlayScenario)
        {
            if (player.bm.selectBaloon != null)
            {
                answers = Math.Max(answers, player.bm.selectionAct.Count);
                // A choice with fewer answers than the index gets its last one: index 2 of two
                // answers becomes 1. So each answer is taken in some run, but not each combination
                // of answers.
                player.bm.selectionAct[Math.Min(answer, player.bm.selectionAct.Count - 1)](null);
            }
            else if (player.backlog.backLogParams.Count > read)
            {
                read = player.backlog.backLogParams.Count;
                // With steps of 33 ms this makes about 15 looks at a line, one after every fourth
                // step.
                for (var step = 0; step < SecondsOfLine / Host.StepSeconds; step += StepsBetweenLooks)
                {
                    game.Step(StepsBetweenLooks);
                    if (SomebodyTouches()) touched.Add($"{name}: {player.backlog.backLogParams[^1].content}");
                }
            }

            player.OnTap();
            game.Step();
        }

        game.WaitForScene(nameof(eSCENE.S100_Home));
        return answers;
    }

    /// <summary>
    /// Tuples compare by value, but each figure has a hand list of its own, so the comparison
    /// leaves out just the figure itself. Pairs come up in both orders, which tests the hands of
    /// both.
    /// </summary>
    private static bool SomebodyTouches()
    {
        var people = PuppetManager.instance!.actors.ConvertAll(actor => (Head: HeadOf(actor.root), Hands: HandsOf(actor.root)));
        return people.Exists(one => people.Exists(other =>
            one != other && (Overlap(one.Head, other.Head) || one.Hands.Exists(joint => Overlap(new Box(joint, joint), other.Head)))));
    }

    /// <summary>
    /// Depth is ignored, and boxes that merely share an edge do not overlap. A joint is passed as a
    /// box without size and counts when it lies strictly inside.
    /// </summary>
    private static bool Overlap(Box one, Box other) =>
        one.Min.X < other.Max.X && other.Min.X < one.Max.X && one.Min.Y < other.Max.Y && other.Min.Y < one.Max.Y;

    /// <summary>Around all that is worn on the head or grows there, down to the chin.</summary>
    private static Box HeadOf(GameObject figure)
    {
        var (head, box) = (figure.FindBelow("Head")!, Box.Empty);
        foreach (var renderer in head.GetComponentsBelow<ModelRenderer>())
        {
            var vertices = renderer.Mesh!.Vertices;
            for (var i = 0; i < vertices.Length; i += VerticesBetweenPoints)
            {
                // The first bone alone places the vertex, which is near enough for a box.
                var point = Vector3.Transform(vertices[i].Position, renderer.MatrixOf(vertices[i].Bones[0]));
                // Leaves out what hangs below the head's joint, such as long hair, which would
                // otherwise stretch the box over the shoulders.
                if (point.Y > head.Position.Y) box = box.With(new Box(point, point));
            }
        }

        return box;
    }

    private static List<Vector3> HandsOf(GameObject figure) =>
        [.. new[] { "LeftHand", "RightHand" }.SelectMany(name => figure.FindBelow(name)!.Tree()).Select(joint => joint.Position)];
}
