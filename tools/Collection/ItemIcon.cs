using ContentBuilder.Clothes;
using ContentBuilder.Figures;
using Engine;
using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>
/// The icon of an item: the drawing of its own name, or else that of its type, dressed in the row's data. A costume is shown on its owner,
/// and an accessory without a drawing as it is made.
/// </summary>
/// <param name="made">What a kit makes.</param>
internal sealed class ItemIcon(TableRow row, string? drawing, TableRow? made, Studio studio)
{
    private const int Size = 96;

    private static readonly Spot Medal = new(28, 28, 50);

    public static IReadOnlyList<string> Tables { get; } =
    [
        "content/world/currencies.tsv", "content/world/supplies.tsv", "content/world/events.tsv", "content/world/flags.tsv",
        "content/world/materials.tsv", Closet.Table, "content/server/shop.tsv",
    ];

    /// <summary>For each icon, the first row that names it.</summary>
    public static IEnumerable<TableRow> Rows(Sources sources) =>
        Tables.SelectMany(sources.Table).Where(row => row["icon"] != "").DistinctBy(row => row["icon"]);

    /// <summary>An icon without a drawing is left for <see cref="ServedNamesCheck"/> to report.</summary>
    public static IEnumerable<Job> Jobs(Studio studio)
    {
        string[] clothes = [.. Studio.FigureInputs, Closet.Folder, "tools/Clothes"];
        var costumes = studio.Sources.Table(Closet.Table);
        foreach (var row in Rows(studio.Sources))
        {
            var type = row.GetValueOrDefault("type", "");
            var drawing = DrawingsOf(row, studio).FirstOrDefault();
            if (drawing is null && !row.ContainsKey("model")) continue;

            string[] drawings = drawing is null ? [] : [drawing];
            TableRow? made = null;
            if (type.StartsWith("kit_"))
            {
                made = costumes.Find(costume => costume["id"] == row["value"]) ?? throw row.Mistake("no costume has that id");
                drawings = [.. drawings, "items/medal", .. DrawingsOf(made, studio)];
            }

            string[] inputs = [.. drawings.Select(Studio.PathOf), .. drawing is null || made != null ? clothes : [], .. Studio.Inputs];
            yield return new(row["icon"], inputs, new ItemIcon(row, drawing, made, studio).Pack)
            {
                Settings = studio.Painter.Settings + string.Join('\t', row.Values),
            };
        }
    }

    /// <summary>Those that there are for a row, the closest first.</summary>
    private static IEnumerable<string> DrawingsOf(TableRow row, Studio studio) =>
        new[] { $"items/{row["icon"]}", $"items/{row.GetValueOrDefault("type", "")}" }.Where(studio.Has);

    /// <summary>The school's colour, turned a little for each of its four pupils.</summary>
    private static SKColor ColourOf(Character who)
    {
        who.School.Crest.ToHsl(out var hue, out var saturation, out var lightness);
        return SKColor.FromHsl((hue + 333 + 18 * (who.Id % 4)) % 360, 0.72f * saturation, lightness);
    }

    private void Pack(Output output)
    {
        using var collage = new Collage(studio, 100, 100, Painter.InterfaceScale * Size / 100);
        if (made != null) AddKit(collage, int.Parse(row["character"]));
        else if (drawing != null) collage.AddDrawing(drawing, new(50, 49, 92), CssOf(row.GetValueOrDefault("value", "")), Sticker());
        else if (Closet.IsGarment(row)) AddWearer(collage, row, new(50, 26, 32));
        else collage.AddThing(studio.PieceOf(row), new(50, 49, 84), Sticker());

        using var image = collage.Snapshot();
        output.Packed(studio.Painter.ToFile(row["icon"], image, new PictureInfo(Painter.InterfaceScale)));

        static string CssOf(string value) => value.StartsWith('#') ? Studio.InColour(SKColor.Parse(value)) : Studio.Showing(value);
    }

    private void AddWearer(Collage collage, TableRow garment, Spot eyes)
    {
        var wearer = studio.Sit(int.Parse(row["character"]), "trying_on", "glad", Closet.IsUniform(garment) ? null : garment);
        collage.AddFigure(wearer, eyes, Finishes.Edged([], 2.2f, SKColors.White).Lifted(1.2f));
    }

    private void AddKit(Collage collage, int owner)
    {
        var colour = Studio.InColour(ColourOf(studio.CharacterOf(owner)));
        collage.AddDrawing(drawing!, new(66, 36, 58), colour, Sticker());
        if (Closet.IsGarment(made!))
        {
            AddWearer(collage, made!, new(40, 30, 32));
            return;
        }

        var spot = new Spot(56, 62, 72);
        if (DrawingsOf(made!, studio).FirstOrDefault() is { } content) collage.AddDrawing(content, spot, colour, Sticker());
        else collage.AddThing(studio.PieceOf(made!), spot, Sticker());
        collage.AddDrawing("items/medal", Medal, colour, Finishes.Lifted([], 1.2f));

        var radius = 0.42f * Medal.Size;
        collage.Clip(SKRect.Create(Medal.X - radius, Medal.Y - radius, 2 * radius, 2 * radius), radius);
        collage.AddFigure(studio.Sit(owner, "on_medal", "glad"), new(Medal.X, Medal.Y + 4, 40));
    }

    private static SKImageFilter[] Sticker() => Finishes.Solid(3).Edged(2.2f, SKColors.White).Lifted(1.2f);
}
