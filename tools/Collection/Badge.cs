/*
 * Turns each row of the badge table into one job that packs two textures: a small round picture,
 * and a large one where the same picture lies between the rim and the gloss and stars of the tin
 * drawing. Inputs lists the files while the jobs are made; Pack later calls Compose once and uses
 * its result for both sizes. Compose paints from back to front and then cuts the square to a
 * circle.
 */
using Engine;
using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>The two pictures of a badge, composed from its row: a ground, the owner, the symbol, and what is in the air.</summary>
internal sealed class Badge(TableRow row, Studio studio)
{
    public const string Table = "content/world/badges.tsv";

    private const string Tin = "badges/tin";

    // In pixels. The small one is sharp at 200 units in a window 1920 wide.
    private const int Small = 352;
    private const int Round = 608;
    private const int Large = 768;

    private static readonly Spot Whole = new(50, 50, 100);
    /// <summary>
    /// The width is 100 × 608 / 768, about 79.2 units, which at 7.68 pixels a unit makes 608 again,
    /// so the composed picture enters the large one at its own size.
    /// </summary>
    private static readonly Spot InTin = new(50, 48, 100f * Round / Large);

    private readonly int owner = int.Parse(row["character"]);
    private readonly bool isRare = int.Parse(row["rarity"]) >= 4;

    /// <summary>A row without an hour has a pattern for its place.</summary>
    private bool IsOnPattern => row["hour"] == "";

    private string Symbol => $"symbols/{row["symbol"]}";

    private string Pattern => $"patterns/{row["place"]}";

    /// <summary>
    /// Without RemoveEmptyEntries an empty cell would give one empty name, and Inputs would look
    /// for a drawing that the row never asked for.
    /// </summary>
    private IEnumerable<string> Air => row["air"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(air => $"air/{air}");

    public static string NameOf(TableRow row) => $"badge_{int.Parse(row["id"]):00000}";

    public static string LargeNameOf(TableRow row) => "b_" + NameOf(row);

    public static IEnumerable<Job> Jobs(Studio studio) =>
        from row in studio.Sources.Table(Table)
        let badge = new Badge(row, studio)
        select new Job(NameOf(row), badge.Inputs(), badge.Pack) { Settings = studio.Painter.Settings + string.Join('\t', row.Values) };

    /// <summary>The table's colours are quiet ones, which would look grey behind a face.</summary>
    private static SKColor Vivid(SKColor colour)
    {
        // Saturation and lightness run from 0 to 100 here. A saturation of 30 becomes 55, capped
        // at 90; a lightness of 40 goes 60% of the way to 62, to 53.2.
        colour.ToHsl(out var hue, out var saturation, out var lightness);
        return SKColor.FromHsl(hue, MathF.Min(90, 1.1f * saturation + 22), float.Lerp(lightness, 62, 0.6f));
    }

    private string[] Inputs()
    {
        string[] ground = IsOnPattern ? [Studio.PathOf(Pattern)] : Backdrop.InputsOf(row["place"]);
        // These are the files that follow from the row's own cells, so a misspelt name is reported
        // with its row before anything is painted.
        string[] named = [.. ground, .. Air.Append(Symbol).Select(Studio.PathOf)];
        if (Array.Find(named, path => !File.Exists(studio.Sources.FullPath(path))) is { } lost) throw row.Mistake($"there is no {lost}");
        return [.. named, Studio.PathOf(Tin), .. Studio.Inputs, .. owner == 0 ? [] : Studio.FigureInputs];
    }

    private void Pack(Output output)
    {
        using var picture = Compose();
        using var small = new Collage(studio, 100, 100, Small / 100f);
        small.AddImage(picture, Whole);

        using var large = new Collage(studio, 100, 100, Large / 100f);
        large.AddDrawing(Tin, Whole, Studio.Showing($"rim-{row["rarity"]}"));
        large.AddImage(picture, InTin);
        large.AddDrawing(Tin, Whole, Studio.Showing("gloss") + Studio.Showing($"stars-{row["rarity"]}"));

        // Inside this method the name Pack means the local function below. The scales come to 2.75
        // and 1.5.
        Pack(NameOf(row), small, Small / 128f);
        Pack(LargeNameOf(row), large, Large / 512f);

        // Badges are shown at a quarter of their pixels too, and would flicker without smaller levels.
        void Pack(string name, Collage collage, float scale)
        {
            using var image = collage.Snapshot();
            output.Packed(studio.Painter.ToFile(name, image, new PictureInfo(scale, Use: TextureUse.Shrunk), Packing.Small));
        }
    }

    private SKImage Compose()
    {
        var colour = Studio.InColour(Vivid(SKColor.Parse(row["colour"])));
        using var collage = new Collage(studio, 100, 100, Round / 100f);
        if (IsOnPattern) collage.AddDrawing(Pattern, Whole, colour + Studio.Showing($"rarity-{row["rarity"]}"));
        else collage.AddPlace(row["place"], row["hour"], SpotOf("place_at"));

        foreach (var air in Air) collage.AddDrawing(air, Whole, colour + Studio.Showing("far"));
        if (owner == 0) AddSymbol(collage);
        else AddOwnerWithSymbol(collage);
        foreach (var air in Air) collage.AddDrawing(air, Whole, Studio.Showing("near"));

        using var square = collage.Snapshot();
        using var round = new Collage(studio, 100, 100, Round / 100f);
        // A radius of 50 is more than half of the box's 99 units, so Skia shrinks it to fit and
        // the box becomes a circle, about 3 pixels clear of each side.
        round.Clip(new(0.5f, 0.5f, 99.5f, 99.5f), corners: 50);
        round.AddImage(square, Whole);
        return round.Snapshot();
    }

    private void AddOwnerWithSymbol(Collage collage)
    {
        var (sitting, eyes) = (studio.Sit(owner, row["pose"], row["face"]), SpotOf("eyes_at"));
        var light = isRare ? Finishes.At(row["hour"], depth: 1) : [];
        // A "held" symbol is drawn over the owner, and then the hands once more over the symbol.
        // They use the same sitting and eyes, so that they land on the first ones, and get no
        // edge, which would run as an outline across the symbol.
        if (row["layer"] == "behind") AddSymbol(collage);
        collage.AddFigure(sitting, eyes, SetOff(light, width: 1.1f));
        if (row["layer"] != "behind") AddSymbol(collage);
        if (row["layer"] == "held") collage.AddHands(sitting, eyes, light);
    }

    private void AddSymbol(Collage collage)
    {
        var spot = SpotOf("symbol_at");
        collage.AddDrawing(Symbol, spot, finish: SetOff(Finishes.Solid(spot.Size / 26), width: owner == 0 ? 1.6f : 1));
    }

    /// <summary>What is on a rare badge shines; on the others it is stuck on.</summary>
    private SKImageFilter[] SetOff(SKImageFilter[] before, float width) =>
        isRare ? before.Edged(0.6f * width, new(0xFFFFF2C4)).Glowing(2 * width) : before.Edged(width, SKColors.White).Lifted(1);

    private Spot SpotOf(string column) => Spot.Parse(row[column], row.Mistake);
}
