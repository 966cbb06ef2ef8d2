using ContentBuilder.Figures;
using ContentBuilder.Sound;
using Engine;
using static ContentBuilder.Figures.Archive;

namespace ContentBuilder;

/// <summary>The timelines of the contests: the patterns of one table, fitted to each character and packed with its shouts.</summary>
internal sealed class TimelineRecipe : IRecipe
{
    private const string Table = "content/battle/timelines.tsv";

    /// <summary>By how many units of the arena a face is higher for each millimetre of height.</summary>
    private const float RisePerMillimetre = 0.019f;

    private const float MediumHeight = 1640;

    private static readonly string[] Inputs =
    [
        Table, Cast.Table, $"{Cast.Folder}/weapons.txt", VoiceLine.SystemTable, "tools/Battle",
        "tools/Sound/Voices", "tools/Sound/Signal", "src/Engine/Audio/SoundFile.cs",
    ];

    public IEnumerable<Job> Jobs(Sources sources) => [new("timelines", Inputs, output => Build(sources, output))];

    private static void Build(Sources sources, Output output)
    {
        var (cast, shouts, rows) = (new Cast(sources), VoiceLine.Shouts(sources).ToLookup(line => line.Speaker.Id), sources.Table(Table));
        foreach (var who in cast.Characters)
        {
            var timelines = rows.Where(row => row["held"] is "" || row["held"].Split(' ').Contains(cast.HeldBy(who)))
                .ToLookup(row => row["timeline"]);
            foreach (var timeline in timelines)
            {
                var archive = new Figures.Archive($"battledata_{who.Id:000}_{int.Parse(timeline.Key):000}");
                var data = Add(archive.Root, "+", nameof(BattleData));
                foreach (var row in timeline.SelectMany(row => row["like"] is "" ? [row] : timelines[row["like"]]))
                {
                    var entry = Add(data, "-", nameof(BattleData.data));
                    var voices = shouts[who.Id].Where(line => row["voices"] != "" && line.Key.StartsWith(row["voices"]));
                    entry["timeLine"] = float.Parse(row["seconds"]);
                    entry["voiceData"] = List(voices.Select(line => archive.Refer(Say(line))));
                    if (row["motion"] != "") entry["motionData"] = $"motion_battle_{row["motion"]}";
                    if (row["face"] != "") entry["facialData"] = row["face"];
                    if (row["ease"] != "") entry["easeType"] = row["ease"];
                    if (row["camera"] != "") entry["cameraPos"] = "@" + AddMarker(archive.Root, row, who).Name;
                }

                archive.Pack(output);
            }
        }
    }

    private static AssetFile Say(VoiceLine line) => SoundFile.Write(line.Name, line.Speaker.Say(line.Text).ToClip());

    private static TreeLine AddMarker(TreeLine root, Dictionary<string, string> row, Character who)
    {
        var marker = Add(root, "object", $"camera{root.Children.Count}");
        var place = PointOf(row["camera"]);
        marker["at"] = place;
        if (row["aim"] is "") return marker;

        var way = PointOf(row["aim"]) - place;
        marker["at"] = place + Vector3.UnitY * (who.Size.Height - MediumHeight) * RisePerMillimetre;
        marker["angles"] = Angles.Facing(way);
        return marker;
    }

    private static Vector3 PointOf(string cell) => new TreeValue.Word(cell).Numbers() is [var x, var y, var z]
        ? new(x, y, z)
        : throw new InvalidDataException($"{Table}: \"{cell}\" is no point");
}
