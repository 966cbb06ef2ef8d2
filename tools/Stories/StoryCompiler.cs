using System.Text.RegularExpressions;
using ContentBuilder.Templates;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>Writes the short lines of one story out as the objects and nodes that the game loads.</summary>
internal sealed partial class StoryCompiler(Voices voices)
{
    /// <summary>The names of the steps that carry a choice: a jump to one of these shows it again.</summary>
    private HashSet<string> choices = [];

    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public TreeLine Compile(string text, string path)
    {
        if (TreeText.Parse(text, path) is not [{ Word: "story" } source])
            throw new InvalidDataException($"{path}:1: a story has one outermost line, \"story NAME\"");
        if (source.Name != Path.GetFileNameWithoutExtension(path)) throw source.Mistake("a story is called like its file");
        choices = [.. NamedChoices(source)];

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
        return story;
    }

    private static IEnumerable<string> NamedChoices(TreeLine line) => line.Children.SelectMany(NamedChoices)
        .Concat(line is { Word: "step", Arguments: [_, ..] } && line.Carries<NodeSelection>() ? [line.Name] : []);

    private static TreeValue.Quoted Quote(string text) => new(text);

    /// <summary>A reading in double brackets, and the kanji before it.</summary>
    [GeneratedRegex(@"([\p{IsCJKUnifiedIdeographs}々ヶ]+)《([\p{IsHiragana}\p{IsKatakana}]+)》")]
    private static partial Regex Ruby();

    private List<TreeLine> Sequence(IEnumerable<TreeLine> lines) => [.. lines.SelectMany(StepsOf)];

    private IEnumerable<TreeLine> StepsOf(TreeLine line)
    {
        if (line.Word == "step") return [WrittenOut(line)];
        if (line.Children is [var deeper, ..]) throw deeper.Mistake($"nothing can stand below \"{line.Word}\"");
        if (line.Settings.Count > 0) throw line.Mistake($"\"{line.Word}\" takes no settings");
        return (line.Word, line.Arguments.ConvertAll(argument => (argument as TreeValue.Scalar)?.Text ?? "")) switch
        {
            ("start", []) =>
            [
                line.Step(line.Node<NodeStart>()),
                line.Step(line.Node<NodeKey>(("waittime", NodeKey.MinWait))),
                line.Step(line.Node<NodePrefabCreate>(("prefabMode", nameof(NodePrefabCreate.PrefabMode.Title)))),
            ],
            ("say", [var name, _, _, var text]) => [Say(line, name, text)],
            ("wait", [var seconds]) => [line.Step(line.Node<NodeKey>(("waittime", line.Number(seconds))))],
            ("jump", [['@', .. var target]]) => [Jump(line, target)],
            ("end", []) => [line.Step(line.Node<NodeEnd>())],
            ("place" or "enter" or "leave" or "sound" or "flash", _) => [],
            _ => throw line.Mistake($"\"{line.Word}\" is no line of a story, or is not written as content/world/README.md shows it"),
        };
    }

    private TreeLine WrittenOut(TreeLine line)
    {
        var step = new TreeLine("object", line.Arguments is [] ? [Steps.Unnamed] : line.Arguments) { Place = line.Place };
        step.Inherit(line);
        step.Children.AddRange([.. line.Nodes(), .. Sequence(line.Children.Except(line.Nodes()))]);
        return step;
    }

    private TreeLine Jump(TreeLine line, string target) => line.Step(line.Node<NodeJump>(
        (choices.Contains(target) ? "jumpSelect" : "jumpChunk", "@" + target),
        ("nodechunkname", Quote(target))));

    private TreeLine Say(TreeLine line, string name, string text)
    {
        var speaker = voices.Find(name) ?? throw line.Mistake($"nobody in the cast is called {name}");
        var plain = Ruby().Replace(text, "$1");
        if (plain.AsSpan().ContainsAny('《', '》')) throw line.Mistake("a reading is kana in 《》, directly behind its kanji");

        var speech = line.Node<NodeSpeak>(("displayname", Quote(name)), ("content", Quote(plain)));
        speech["textshowSpeed"] = NodeSpeak.TEXT_SHOW_SPEED;
        if (plain != text)
        {
            speech["showTagText"] = true;
            speech["contentwithtag"] = Quote(Ruby().Replace(TextMarkup.Escape(text), "<ruby value=\"$2\">$1</ruby>"));
        }

        var step = line.Step(speech);
        if (!plain.Any(char.IsLetterOrDigit)) return step;

        var id = "line" + line.Place[(line.Place.LastIndexOf(':') + 1)..];
        (step["id"], speech["voiceNode"], speech["lipsyncTargetID"]) = (id, "@" + id, speaker.Id);
        step.Children.Add(line.Node<NodePuppetVoice>(("clip", "$" + voices.Ask(speaker, plain))));
        return step;
    }
}
