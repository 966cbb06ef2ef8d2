/*
 * Builds one banner texture for each block of the script whose name matches a draw or an event.
 * Jobs joins the blocks with those rows and finds the badges that a row features. Pack then paints
 * from back to front: the far part of the frame, the block's lines in their written order, clipped
 * to the frame's opening, and the near part. Add chooses by a line's first word how it is drawn.
 */
using ContentBuilder.Figures;
using Engine;
using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>A banner, laid together from the lines of its block in banners.txt and the row of the draw or event that it stands for.</summary>
internal sealed class Banner(TreeLine block, TableRow row, List<TableRow> featured, Studio studio)
{
    public const string Draws = "content/server/draws.tsv";
    public const string Events = "content/world/events.tsv";

    private const string Source = Studio.Folder + "/banners.txt";
    private const string Frame = "banners/frame";
    private const int Width = 640;
    private const int Height = 200;

    public static IEnumerable<string> NamesOfEvent(TableRow row) =>
        from use in (string[])["main", "gacha", "explain"]
        where row["kind"] == "event"
        select $"banner_event_{row["id"]}_{use}";

    /// <summary>
    /// A name comes twice when two draws share a banner. Jobs keeps the first row for each name, so
    /// a draw goes before an event, while the contact sheet shows them all.
    /// </summary>
    public static IEnumerable<(string Name, TableRow Row)> Rows(Sources sources) =>
    [
        .. sources.Table(Draws).Select(row => (row["banner"], row)),
        .. sources.Table(Events).SelectMany(NamesOfEvent, (row, name) => (name, row)),
    ];

    /// <summary>A banner without a block is left for <see cref="ServedNamesCheck"/> to report.</summary>
    public static IEnumerable<Job> Jobs(Studio studio)
    {
        var badges = studio.Sources.Table(Badge.Table);
        // The join drops a block that has no row, just as it drops a row that has no block.
        // FindAll walks the badge table, so the featured badges stand in the table's order and not
        // in that of the row's codes, and AddFeatured sets them from left to right in that order.
        return from block in new Script(studio.Sources, Source).All("banner")
               join named in Rows(studio.Sources).DistinctBy(named => named.Name) on block.Name equals named.Name
               let codes = named.Row.GetValueOrDefault("featured", "").Split(' ')
               let featured = badges.FindAll(badge => codes.Contains(badge["code"]))
               let banner = new Banner(block, named.Row, featured, studio)
               select new Job(block.Name, banner.Inputs(), banner.Pack)
               {
                   Settings = studio.Painter.Settings + string.Join('\t', featured.Append(named.Row).SelectMany(row => row.Values)),
               };
    }

    private static Spot SpotOf(TreeLine line) => Spot.Parse(line.Text("at"), line.Mistake);

    private static SKColor[] ColoursOf(TreeLine line, string key) =>
        [.. (line.Text(key)?.Split(',') ?? []).Select(hex => SKColor.TryParse(hex, out var colour) ? colour : throw line.Mistake(hex))];

    private static SKImageFilter[] Sticker(SKImageFilter[] before) => before.Edged(2.6f, SKColors.White).Lifted(2.5f);

    private string[] Inputs() =>
    [
        Source, FontRecipe.Bold, Studio.PathOf(Frame), .. Studio.Inputs, .. Studio.FigureInputs,
        .. block.Children.Where(line => line.Word is "drawing" or "thing").Select(line => Studio.PathOf(line.Name)),
        .. block.Children.Where(line => line.Word == "place").SelectMany(line => Backdrop.InputsOf(line.Name)),
    ];

    private void Pack(Output output)
    {
        var whole = new Spot(Width / 2f, Height / 2f, Width);
        using var collage = new Collage(studio, Width, Height, Painter.InterfaceScale);
        collage.AddDrawing(Frame, whole, Studio.Showing("far"));
        collage.Clip(new(7, 6, Width - 7, Height - 9), corners: 14);
        foreach (var line in block.Children) Add(collage, line);
        // The clip must end before the near part of the frame is drawn, or that part would be cut
        // to the opening as well. Shadows and edges of the lines above stay inside it.
        collage.Unclip();
        collage.AddDrawing(Frame, whole, Studio.Showing("near"));

        using var image = collage.Snapshot();
        output.Packed(studio.Painter.ToFile(block.Name, image, new PictureInfo(Painter.InterfaceScale), Packing.Small));
    }

    private void Add(Collage collage, TreeLine line)
    {
        // The place and the colours are read before the word is looked at, so every line needs a
        // valid "at", and a bad colour is a mistake even on a line that doesn't use it.
        var spot = SpotOf(line);
        var css = string.Concat(ColoursOf(line, "colour").Select(Studio.InColour));
        // The count of words must fit too: a "figure" without a face falls through to the mistake
        // at the end.
        switch (line.Word, line.Words().ToArray())
        {
            case ("place", [var scene, var hour]): collage.AddPlace(scene, hour, spot); break;
            case ("drawing", [var name]): collage.AddDrawing(name, spot, css); break;
            case ("thing", [var name]): collage.AddDrawing(name, spot, css, Sticker(Finishes.Solid(spot.Size / 30))); break;
            case ("figure", [var id, var pose, var face]): AddFigure(collage, id, pose, face, spot); break;
            case ("featured", []): AddFeatured(collage, spot, line.Number("room")); break;
            case ("words", [_]): AddWords(collage, line, spot); break;
            default: throw line.Mistake($"a banner can't show this \"{line.Word}\"");
        }
    }

    private void AddFigure(Collage collage, string id, string pose, string face, Spot eyes) =>
        collage.AddFigure(studio.Sit(int.Parse(id), pose, face), eyes, Sticker([]));

    /// <summary>The owners of the featured badges side by side, those in the middle in front.</summary>
    private void AddFeatured(Collage collage, Spot middle, float room)
    {
        string[] owners = [.. featured.Select(badge => badge["character"]).Where(owner => owner != "0").Distinct()];
        // Aside runs from the left to the right between -0.5 and 0.5. Three owners get about
        // -0.33, 0 and 0.33, so a room of 300 sets them 100 units apart. With an even number
        // nobody is at 0, and so nobody gets the "glad" face.
        var inRow = owners.Select((owner, i) => (Owner: owner, Aside: (i + 0.5f) / owners.Length - 0.5f));
        foreach (var (owner, aside) in inRow.OrderByDescending(one => MathF.Abs(one.Aside)))
        {
            var pose = aside < 0 ? "featured_left" : aside > 0 ? "featured_right" : "featured";
            AddFigure(collage, owner, pose, aside == 0 ? "glad" : "gentle", middle with { X = middle.X + aside * room });
        }
    }

    private void AddWords(Collage collage, TreeLine line, Spot spot)
    {
        // The word for a draw is set apart from the rest of its name.
        var text = line.Name.Replace("{name}", row["name"].Replace("ガチャ", ""));
        using var typeface = SKTypeface.FromFile(studio.Sources.FullPath(FontRecipe.Bold));
        // Each edge goes round the result of the one before, so the first colour lies next to the
        // letters and the last is outermost. At size 30 each is 2 units wide. Words without edges
        // get no shadow either.
        var finish = ColoursOf(line, "edges").Aggregate(Array.Empty<SKImageFilter>(), (inner, colour) => inner.Edged(spot.Size / 15, colour));
        collage.AddWords(text, typeface, spot, ColoursOf(line, "colours"), finish is [] ? finish : finish.Lifted(spot.Size / 24));
    }
}
