/*
 * Turns the text of one story into a tree of steps and nodes. Compile parses the text and hands
 * the lines to Sequence, which lets StepsOf write the steps and sets stage changes and cues among
 * them; the finished tree is then checked and its beats are numbered. All steps share one Stage,
 * which follows the story in source order, so each line is written for the people and places that
 * the lines before it have left. Compile does not reset that Stage, so a second call would start
 * from the state of the first.
 */
using System.Text.RegularExpressions;
using ContentBuilder.Templates;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>Writes the short lines of one story out as the objects and nodes that the game loads.</summary>
internal sealed partial class StoryCompiler(Sources sources, Voices voices)
{
    private readonly Stage stage = new(new Repertoire(sources));

    /// <summary>The names of the steps that carry a choice: a jump to one of these shows it again.</summary>
    private HashSet<string> choices = [];

    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public TreeLine Compile(string text, string path)
    {
        if (TreeText.Parse(text, path) is not [{ Word: "story" } source])
            throw new InvalidDataException($"{path}:1: a story has one outermost line, \"story NAME\"");
        if (source.Name != Path.GetFileNameWithoutExtension(path)) throw source.Mistake("a story is called like its file");
        (choices, stage.Story) = ([.. NamedChoices(source)], source.Name);

        var story = source.Derive("object", source.Name);
        var root = source.Node<NodeRoot>();
        story.Children.Add(root);
        if (source.TakeWord("chapter") is { } chapter)
        {
            if (!chapter.EndsWith('章')) throw source.Mistake($"the chapter {chapter} must end in 章, or it is shown empty");
            story.Children.Add(source.Step(source.Node<NodeInitSetting>(("content", $"x_{chapter}"))));
        }

        root.Inherit(source);
        story.Children.AddRange(Sequence(source.Children));
        StoryRules.Check(story);
        stage.CheckBells(source);
        // Done on the finished tree, so beats that the compiler adds are marked too. They have the
        // place of the line they were derived from, and so its number.
        foreach (var node in story.NodesBelow().Where(node => node.Role is NodeRole.Beat or NodeRole.Stop))
            node["sourceLine"] = node.LineNumber;
        return story;
    }

    /// <summary>
    /// Collected before any step is written, so that Jump also knows a choice that stands further
    /// down. A choice without a name is left out, as no jump can lead to it.
    /// </summary>
    private static IEnumerable<string> NamedChoices(TreeLine line) => line.Children.SelectMany(NamedChoices)
        .Concat(line is { Word: "step", Arguments: [_, ..] } && line.Carries<NodeSelection>() ? [line.Name] : []);

    private static TreeValue.Quoted Quote(string text) => new(text);

    /// <summary>A reading in double brackets, and the kanji before it.</summary>
    [GeneratedRegex(@"([\p{IsCJKUnifiedIdeographs}々ヶ]+)《([\p{IsHiragana}\p{IsKatakana}]+)》")]
    private static partial Regex Ruby();

    /// <summary>Changes of the stage that stand together are played together, and a cue goes behind the beat that follows it.</summary>
    private List<TreeLine> Sequence(IEnumerable<TreeLine> lines)
    {
        // Three lists: steps is the result, changes waits for the first line that is no change,
        // and cues waits for the next beat. A step's inner lines get lists of their own, so
        // nothing that waits crosses the border of a step.
        List<TreeLine> steps = [], changes = [], cues = [];
        foreach (var line in lines)
        {
            if (line is { Word: not "step", Children: [var deeper, ..] }) throw deeper.Mistake($"nothing can stand below \"{line.Word}\"");
            if (line is { Word: not ("step" or "say"), Settings.Count: > 0 }) throw line.Mistake($"\"{line.Word}\" takes no settings");
            // A closer, blur or memory joins the changes only behind a place: "place, blur, enter"
            // is one group, while in "enter, blur" the blur ends the group and goes on to Cue.
            if (line.Word is "place" or "enter" or "leave" || (line.Word is "closer" or "blur" or "memory" && changes.Exists(IsPlace)))
            {
                changes.Add(line);
                continue;
            }

            // The changes must be made before this line is written, because Cue and StepsOf ask
            // the stage who is there and where.
            stage.Change(changes).ForEach(Add);
            changes.Clear();
            if (stage.Cue(line) is { } cue) cues.AddRange([cue, .. stage.HushForBells(line)]);
            else StepsOf(line).ForEach(Add);
        }

        if (changes.Concat(cues).FirstOrDefault() is { } last) throw last.Mistake("nothing follows this, so it is never played");
        return steps;

        static bool IsPlace(TreeLine line) => line.Word == "place";

        static bool IsMusic(TreeLine cue) => cue.Is<NodeBackGroundMusic>() || cue.Is<NodeBGMFade>();

        void Add(TreeLine step)
        {
            if (step.Nodes().Find(node => node.Role == NodeRole.Stop) is { } stop)
            {
                if (stop.Is<NodeSelection>()) cues.AddRange(stage.LookAtReader(stop));
                // Cues cannot wait beyond a stop, so a beat without words is put ahead of it. Add
                // calls itself with that beat, which takes the cues along: "cue, choice" becomes
                // beat, cue, choice.
                if (cues is [var first, ..]) Add(first.Key());
                stage.LeaveBy(stop);
            }

            // Music that began under a voice would not make way for it.
            if (step.Carries<NodePuppetVoice>() && cues.Exists(cue => cue.Is<NodeBackGroundMusic>()))
            {
                // Fades move along with the music, so the order among them holds. The other cues
                // stay behind and follow the spoken line.
                var music = cues.FindAll(IsMusic);
                cues.RemoveAll(IsMusic);
                steps.AddRange([music[0].Key(), music[0].Step(music)]);
            }

            steps.Add(step);
            // Other steps let the cues wait. For "cue, say" the order is the speech, the cue, and
            // then the step in which the listeners react.
            if (cues is [] || !(step.Carries<NodeSpeak>() || step.Carries<NodeKey>())) return;
            // Step copies the cues into its children, so the list can be emptied right after.
            steps.Add(cues[0].Step(cues));
            cues.Clear();
        }
    }

    /// <summary>
    /// The patterns fix the number of words too: a "say" with three of them ends in Unknown. Say
    /// runs before Act, so a name missing from the cast is reported before the stage changes.
    /// </summary>
    private List<TreeLine> StepsOf(TreeLine line) => (line.Word, line.Words) switch
    {
        ("step", _) => [WrittenOut(line)],
        ("start", []) => Start(line),
        ("say", [var name, var face, var movement, var text]) => [Say(line, name, face, text), .. stage.Act(line, name, face, movement, text)],
        ("wait", [var seconds]) =>
            [line.Key(line.Number(seconds)), line.Step([.. Stage.EmptyBalloon(line), .. stage.Arrange(line)])],
        ("jump", [['@', .. var target]]) => [Jump(line, target)],
        ("end", []) => [line.Step(line.Node<NodeEnd>())],
        _ => throw line.Unknown(),
    };

    private List<TreeLine> Start(TreeLine line)
    {
        stage.IsSeen = true;
        var card = line.Node<NodePrefabCreate>(("prefabMode", nameof(NodePrefabCreate.PrefabMode.Title)));
        return [line.Step(line.Node<NodeStart>()), line.Key(), line.Step(card)];
    }

    private TreeLine WrittenOut(TreeLine line)
    {
        var step = new TreeLine("object", line.Arguments is [] ? [Steps.Unnamed] : line.Arguments) { Place = line.Place };
        step.Inherit(line);
        stage.IsSeen |= line.Carries<NodeStart>();
        // Must come before the inner lines are written: GoOnAt puts the stage back to how it stood
        // on the first way here, and those lines build on it.
        if (line.Carries<NodeChunk>() || choices.Contains(step.Name)) stage.GoOnAt(step);
        step.Children.AddRange([.. line.Nodes(), .. Sequence(line.Children.Except(line.Nodes()))]);
        return step;
    }

    /// <summary>
    /// The @ stays on the target, since Stage.LeaveBy finds by it where the jump leads and notes
    /// the state for that step.
    /// </summary>
    private TreeLine Jump(TreeLine line, string target) => line.Step(line.Node<NodeJump>(
        (choices.Contains(target) ? "jumpSelect" : "jumpChunk", "@" + target),
        ("nodechunkname", Quote(target))));

    private TreeLine Say(TreeLine line, string name, string face, string text)
    {
        var isEverybody = name == Stage.Everybody;
        var speakers = isEverybody ? voices.All : [voices.Find(name) ?? throw line.Mistake($"nobody in the cast is called {name}")];
        // In お茶《おちゃ》 the match begins at 茶, so the plain text is お茶. Brackets left after this
        // matched no reading, as in ねこ《ねこ》, where no kanji stands before them.
        var plain = Ruby().Replace(text, "$1");
        if (plain.AsSpan().ContainsAny('《', '》')) throw line.Mistake("a reading is kana in 《》, directly behind its kanji");

        var speech = line.Node<NodeSpeak>(("displayname", Quote(name)), ("content", Quote(plain)));
        speech["textshowSpeed"] = NodeSpeak.TEXT_SHOW_SPEED;
        if (plain != text)
        {
            speech["showTagText"] = true;
            // Escaped first, or the ruby tags themselves would be escaped.
            speech["contentwithtag"] = Quote(Ruby().Replace(TextMarkup.Escape(text), "<ruby value=\"$2\">$1</ruby>"));
        }

        var step = line.Step(speech);
        // A line of mere punctuation, such as ……, is shown without voice, id or moving lips, even
        // when everybody speaks.
        if (!plain.Any(char.IsLetterOrDigit)) return step;

        var id = $"line{line.LineNumber}";
        (step["id"], speech["voiceNode"], speech["lipsyncTargetID"]) = (id, "@" + id, stage.PuppetOf(name));
        step.Children.Add(line.Node<NodePuppetVoice>(("clip", "$" + voices.Ask(speakers, plain))));
        if (!isEverybody) return step;

        // The same id serves twice, because the voice and the node that moves all lips lie in this
        // one step.
        speech["puppetmultiaction"] = "@" + id;
        step.Children.Add(stage.SpeakTogether(line, face));
        return step;
    }
}
