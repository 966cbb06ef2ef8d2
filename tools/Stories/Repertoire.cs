using ContentBuilder.Figures;
using ContentBuilder.Sound;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>What the other sources offer a story: people, faces, movements, places and sounds.</summary>
/// <remarks>What is missing is the mistake of the line that asks for it.</remarks>
internal sealed class Repertoire(Sources sources)
{
    private const string AtRest = "_at_rest";
    private const string Motions = Cast.Folder + "/motions.tsv";
    private const string Movements = Cast.Folder + "/movements.txt";
    private const string Faces = Cast.Folder + "/faces.tsv";
    private const string Places = Backdrop.Folder + "/backgrounds.tsv";
    private const string Surroundings = "content/sound/places.tsv";
    private const string Quests = "content/world/quests.tsv";

    private readonly Dictionary<string, List<TableRow>> tables = [];
    private readonly Lazy<Script> movements = new(() => new Script(sources, Movements));

    public static IReadOnlyList<string> Inputs { get; } =
        [Motions, Movements, Faces, Places, Surroundings, Quests, Effect.Table, Score.Folder, "tools/Sound/Music/Score.cs"];

    public int CharacterOf(TreeLine line, string name) => int.Parse(Row(line, Cast.Table, "first", name)["id"]);

    /// <summary>How tall somebody is, and how far above the floor they stand so that the balloon leaves shoulders and hands free.</summary>
    public (float Height, float Lift) StatureOf(TreeLine line, string name) =>
        Row(line, Cast.Table, "first", name)["height"] switch { "small" => (1.54f, 0.1f), "large" => (1.7f, 0.04f), _ => (1.62f, 0.07f) };

    public string Face(TreeLine line, string number) => Row(line, Faces, "face", number)["face"];

    public string MotionOf(TreeLine line, string movement) => Row(line, Motions, "movement", movement)["motion"];

    /// <summary>In a story people stand quietly, and so begin and end whatever needs no hands.</summary>
    public string StageMotionOf(TreeLine line, string movement) =>
        MotionOf(line, Table(Motions).Exists(row => row["movement"] == movement + AtRest) ? movement + AtRest : movement);

    /// <summary>A movement that lies over any other.</summary>
    public bool IsOfHead(TreeLine line, string movement) => Row(line, Motions, "movement", movement)["layers"] == "head";

    /// <returns>0 for a pose that stays.</returns>
    public float SecondsOf(string movement) => movement switch
    {
        "stand" or "think" or "hold_elbow" or "sad" or "draw" => 0,
        "point" or "point_left" or "raise_finger" or "shrug" or "cheer" or "cheer_right" or "fist_pump" or "startle" => 3,
        "raise_three_fingers" or "raise_fourth_finger" or "offer" or "offer_left" or "cover_mouth" or "hand_on_heart" => 3,
        _ => float.Parse(movements.Value.Find("movement", movement).Field("seconds")),
    };

    /// <param name="story">Its name tells the month: there are no cicadas in April.</param>
    /// <returns>The loop that is heard round a place; null where it is quiet.</returns>
    public string? SoundAround(TreeLine line, string place, string story)
    {
        var row = Row(line, Places, "number", int.TryParse(place.Replace("bg2d_", ""), out var number) ? $"{number}" : place);
        var month = MonthOf(story);
        return Table(Surroundings).Find(Fits)?["sound"] is { Length: > 0 } sound ? sound : null;

        bool Fits(TableRow sound) =>
            (sound["scene"] == "" || sound["scene"] == row["scene"])
            && (sound["time"] == "" || sound["time"] == row["time"])
            && (sound["months"] == "" || sound["months"].Split(' ').Contains(month));
    }

    public string Sound(TreeLine line, string name) => Row(line, Effect.Table, "name", name)["name"];

    public Score Music(TreeLine line, string name) =>
        Score.Files(sources).FirstOrDefault(path => Path.GetFileNameWithoutExtension(path) == name) is { } found
            ? Score.Parse(sources.Text(found), found)
            : throw line.Mistake($"no music is called {name}");

    private List<TableRow> Table(string path) => tables.TryGetValue(path, out var rows) ? rows : tables[path] = sources.Table(path);

    private string MonthOf(string story) =>
        story.Split('_') is [var kind, var character, var chapter, ..] && int.TryParse(character, out var id)
            ? Table(Quests).Find(quest => quest["kind"] == kind && quest["character"] == $"{id}" && quest["chapter"] == chapter)?["month"] ?? ""
            : "";

    private TableRow Row(TreeLine line, string table, string column, string key) =>
        Table(table).Find(row => row[column] == key) ?? throw line.Mistake($"{table} has no {column} {key}");
}
