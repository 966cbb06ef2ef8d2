/*
 * Walks through a story and throws at the first mistake, placed at the line that causes it. The
 * opening and the names are checked first, then each step by itself, and last each sequence, which
 * is the story or a step that carries a NodeChunk. Sequences come last because their jumps are
 * followed by step name, which relies on names being unique by then.
 */
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>Refuses a story that would load, but not play as its writer meant it.</summary>
internal static class StoryRules
{
    /// <param name="story">Written out, with every line's place in the source.</param>
    public static void Check(TreeLine story)
    {
        CheckOpening(story);
        CheckNames(story);
        foreach (var step in story.StepsBelow()) CheckStep(step);
        foreach (var sequence in story.StepsBelow().Where(step => step == story || step.Carries<NodeChunk>()))
            CheckSequence(sequence, story);
    }

    private static TreeLine? StopOn(TreeLine step) => step.Nodes().Find(node => node.Role == NodeRole.Stop);

    private static void CheckOpening(TreeLine story)
    {
        var steps = story.StepsInside();
        if (steps is not [var first, ..] || !first.Carries<NodeInitSetting>())
            throw story.Mistake("a story begins with NodeInitSetting: give it a chapter");
        // Without a NodeStart the search runs through the whole story, so a story that has no
        // start may not hold a NodeSpeak at all.
        if (story.NodesBelow().TakeWhile(node => !node.Is<NodeStart>()).FirstOrDefault(node => node.Is<NodeSpeak>()) is { } early)
            throw early.Mistake("nobody speaks before the start");
        var start = steps.FindIndex(step => step.Carries<NodeStart>());
        // A NodeStart in the last step is refused too: the lookup behind it gives null, which is
        // not true.
        if (start >= 0 && steps.ElementAtOrDefault(start + 1)?.Carries<NodeKey>() != true)
            throw steps[start].Mistake("a NodeKey must follow NodeStart at once, or the title card is lost");
    }

    private static void CheckNames(TreeLine story)
    {
        // Steps without a name of their own all carry the same one, and would count as twins.
        var named = story.StepsBelow().Where(step => step.Name != Steps.Unnamed).ToList();
        if (named.Find(step => int.TryParse(step.Name, out _)) is { } number)
            throw number.Mistake("only puppets have a bare number as their name");
        if (Second(named, step => step.Name) is { } twin) throw twin.Mistake($"another step is called {twin.Name}");
        if (Second(story.NodesBelow().Where(node => node.Is<NodePuppetCreater>()), node => node.Field("puppetID")) is { } puppet)
            throw puppet.Mistake("a puppetID is never used again");

        // Groups keep the order in which their keys first appear, and the first line of each is
        // skipped. The names a, b, b, a therefore give the last a, not the second b. Null means
        // that all keys differ.
        static TreeLine? Second(IEnumerable<TreeLine> lines, Func<TreeLine, string> key) =>
            lines.GroupBy(key).SelectMany(same => same.Skip(1)).FirstOrDefault();
    }

    private static void CheckStep(TreeLine step)
    {
        var acting = step.Nodes().FindAll(node => node.Role != null && !node.Is<NodePuppetVoice>() && !node.Is<NodeMultipleAction>());
        // Several nodes may act in one step as long as none of them is a beat or a stop.
        if (acting is [_, var second, ..] && acting.Exists(node => node.Role is NodeRole.Beat or NodeRole.Stop))
            throw second.Mistake("a beat or a stop has its step to itself; what belongs to it stands in the next");
        foreach (var node in acting)
        {
            if (node.Is<NodeSelection>()) CheckChoice(node);
            if (node.Is<NodeSpeak>() && node.Field("content").Length > NodeSpeak.LongestLine)
                throw node.Mistake($"a line has at most {NodeSpeak.LongestLine} characters");
            if (node.Is<NodeSoundEffect>() && node.Field("setType") == "ENV" && node.Field("isLoop") != "true")
                throw node.Mistake("an ambient sound needs isLoop=true, or its line never completes");
        }
    }

    private static void CheckChoice(TreeLine choice)
    {
        if (choice.Children.Count is < 1 or > BaloonManager.MostChoices)
            throw choice.Mistake($"a choice has 1 to {BaloonManager.MostChoices} answers");
        if (choice.Children.Find(answer => answer["jumpNode"] is null && answer["selectionNode"] is null) is { } lost)
            throw lost.Mistake("this answer leads nowhere");
        // The choice itself goes first, so that its question is searched as well as the answers.
        foreach (var line in choice.Children.Prepend(choice))
        {
            var text = line.Field("question") + line.Field("jumpTitle");
            if (text.Contains("主人公") || text.Contains("ニックネーム")) throw line.Mistake("in a choice only ○○○○ stands for the player");
        }
    }

    private static void CheckSequence(TreeLine sequence, TreeLine story)
    {
        var steps = sequence.StepsInside();
        // This is the first step that stops or opens a chunk, whichever comes sooner. A chunk that
        // comes first means that the steps before it run out without a stop, which the next line
        // refuses. Behind a stop, only steps with a NodeChunk or a NodeSelection may follow.
        var last = steps.FindIndex(step => StopOn(step) != null || step.Carries<NodeChunk>());
        if (last < 0 || StopOn(steps[last]) is null) throw sequence.Mistake("this must end in a choice, a jump or an end");
        if (steps.Skip(last + 1).FirstOrDefault(step => !step.Carries<NodeChunk>() && !step.Carries<NodeSelection>()) is { } unreached)
            throw unreached.Mistake("this stands behind a choice, a jump or an end, and is never reached");

        // Each round adds a new step or throws, so the walk ends. If A jumps to B and B back to A,
        // the path holds both when A turns up again, and the mistake is placed at B's jump.
        HashSet<TreeLine> path = [sequence];
        for (var at = sequence; JumpOf(at) is { } jump && Target(jump) is { } next; at = next)
        {
            if (!path.Add(next)) throw jump.Mistake("this jump leads back into its own path without a choice");
        }

        static TreeLine? JumpOf(TreeLine branch) => branch.StepsInside().Select(StopOn).FirstOrDefault(stop => stop != null);

        TreeLine? Target(TreeLine jump) => story.StepsBelow().FirstOrDefault(step => "@" + step.Name == jump.Field("jumpChunk"));
    }
}
