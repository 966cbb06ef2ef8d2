using Engine;

namespace ContentBuilder.Figures;

/// <summary>A text of named blocks, such as hair styles or poses, in the syntax of trees.</summary>
internal sealed class Script(Sources sources, params string[] paths)
{
    private readonly List<TreeLine> blocks = [.. paths.SelectMany(path => TreeText.Parse(sources.Text(path), path))];

    public IEnumerable<TreeLine> All(string word) => blocks.Where(block => block.Word == word);

    /// <summary>The block whose words are the name, or else begin with it.</summary>
    public TreeLine Find(string word, string name) =>
        All(word).FirstOrDefault(block => string.Join(' ', block.Words()) == name)
        ?? All(word).FirstOrDefault(block => block.Name == name)
        ?? throw new InvalidDataException($"{paths[0]}: there is no {word} \"{name}\"");
}

/// <summary>Reads the values of a script's line; a wrong one is a mistake with file and line.</summary>
internal static class ScriptLines
{
    public static IEnumerable<string> Words(this TreeLine line) => line.Arguments.Select(TreeText.Write);

    public static bool Has(this TreeLine line, string word) => line.Words().Contains(word);

    public static string? Text(this TreeLine line, string key) => line[key] is { } value ? TreeText.Write(value) : null;

    public static float[] Parse(this TreeLine line, string numbers) =>
        new TreeValue.Word(numbers).Numbers() ?? throw line.Mistake($"\"{numbers}\" is no number");

    public static float[] Numbers(this TreeLine line, string key) => line.Parse(line.Text(key) ?? throw line.Mistake($"{key} is missing"));

    public static float Number(this TreeLine line, string key) => line.Numbers(key)[0];

    public static float Number(this TreeLine line, string key, float otherwise) => line[key] is null ? otherwise : line.Number(key);

    public static Vector3 Vector(this TreeLine line, string key) => line.ParsePoint(line.Text(key) ?? "");

    public static Vector3[] Points(this TreeLine line) => [.. line.Words().Select(line.ParsePoint)];

    public static Vector3 ParsePoint(this TreeLine line, string numbers) =>
        line.Parse(numbers) is [var x, var y, var z] ? new(x, y, z) : throw line.Mistake($"\"{numbers}\" is no point");
}
