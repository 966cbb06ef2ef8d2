using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>One archive for each story: its steps, the murmurs of its lines, and its pictures.</summary>
internal sealed class StoryRecipe : IRecipe
{
    public const string Folder = "content/world/stories";

    private static readonly string[] Inputs =
        ["tools/Stories", "tools/Templates/LineReading.cs", .. Voices.Inputs, .. Repertoire.Inputs, .. Stills.Inputs];

    public static IEnumerable<string> Files(Sources sources) => sources.Files(Folder, "*.story");

    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in Files(sources)
        let name = Path.GetFileNameWithoutExtension(path)
        select new Job(name, [path, .. Inputs], output =>
        {
            var voices = new Voices(sources);
            var story = new StoryCompiler(sources, voices).Compile(sources.Text(path), path);
            output.Packed(TreeText.ToFile(name, story), [.. voices.Murmurs(sources.BuiltBefore(name)), .. Stills.Of(story, sources)]);
        });

    /// <summary>Loads every story as the game will, but from lines that still know their place in the source.</summary>
    public void Check(Sources sources, Shelves built)
    {
        foreach (var path in Files(sources)) Load(sources, sources.Text(path), path, built.BuiltIn);
    }

    /// <summary>A source as a template, with a moment's silence for each murmur and a blank for each picture.</summary>
    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public static GameObject Load(Sources sources, string text, string path, Shelf builtIn)
    {
        var voices = new Voices(sources);
        var story = new StoryCompiler(sources, voices).Compile(text, path);
        var shelf = Shelf.OfFiles([.. voices.Silences(), .. Stills.Blanks(story, sources)], builtIn);
        var template = (GameObject)TreeLoader.Load([story], shelf);
        var written = story.NodesBelow().Where(line => Registry.Find(line.Name)!.IsAssignableTo(typeof(NodeBase)));
        foreach (var (node, line) in template.GetComponentsBelow<NodeBase>(includeInactive: true).Zip(written))
        {
            if (!node.CheckNode()) throw line.Mistake($"this {line.Name} is not complete. {node.DebugText()}".TrimEnd());
        }

        return template;
    }
}
