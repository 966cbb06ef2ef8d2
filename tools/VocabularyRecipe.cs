/*
 * Gathers cast, motions and places from their tables into one record that is built into the game.
 * Jobs offers a single job, and Record reads the tables when that job runs, adding one child line
 * per kept row. Labels come from a separate table, looked up by word.
 */
using ContentBuilder.Figures;
using ContentBuilder.Templates;
using CutSceneMaker;
using Engine;

namespace ContentBuilder;

/// <summary>Tells the game what its people, motions and places are called, from the tables that make them.</summary>
internal sealed class VocabularyRecipe : IRecipe
{
    private const string Labels = "content/world/vocabulary.tsv";
    private const string Motions = "content/characters/motions.tsv";
    private const string Places = "content/backgrounds/backgrounds.tsv";

    /// <summary>
    /// The inputs name the four tables that Record reads, so a table added there belongs in this
    /// list too.
    /// </summary>
    public IEnumerable<Job> Jobs(Sources sources) =>
    [
        new Job(VisualEditorWords.AssetName, ["tools/VocabularyRecipe.cs", Labels, Motions, Places, Cast.Table], output =>
            output.BuiltIn(TreeText.ToFile(VisualEditorWords.AssetName, Record(sources)))),
    ];

    private static TreeLine Record(Sources sources)
    {
        // A word that appears twice makes ToDictionary throw.
        var labels = sources.Table(Labels).ToDictionary(row => row["word"], row => row["label"]);
        var record = new TreeLine("record", nameof(VisualEditorWords));
        foreach (var row in sources.Table(Cast.Table))
            Add("cast", ("id", row["id"]), ("name", row["name"]), ("first", row["first"]));
        foreach (var row in sources.Table(Motions))
        {
            // The motion's own label wins over that of its movement; with neither, the motion is
            // left out without an error.
            if ((labels.GetValueOrDefault(row["motion"]) ?? labels.GetValueOrDefault(row["movement"])) is { } label)
                Add("motions", ("id", row["motion"]), ("label", label));
        }

        // A scene that is drawn for its one hour has that hour in its own label. Number 0 is only behind the start-up.
        foreach (var row in sources.Table(Places).Where(row => row["number"] != "0"))
        {
            var label = row["time"] == "drawn" ? Label(row["scene"]) : $"{Label(row["scene"])}・{Label(row["time"])}";
            // The number is padded to three digits, so 7 gives bg2d_007.
            Add("places", ("id", $"bg2d_{int.Parse(row["number"]):000}"), ("label", label));
        }

        return record;

        void Add(string list, params ReadOnlySpan<(string, TreeValue?)> fields) => record.Children.Add(record.Derive("-", list, fields));

        // Unlike a motion, a place without a label stops the build.
        string Label(string word) => labels.GetValueOrDefault(word) ?? throw new InvalidDataException($"{Labels} has no label for {word}");
    }
}
