using ContentBuilder.Figures;
using Engine;

namespace ContentBuilder.Clothes;

/// <summary>Friends in every cut, with their accessories, at rest and in the movements that strain cloth most.</summary>
internal sealed class ClothesSheets(Sources sources, Cast cast, string folder)
{
    private static readonly Shot[] Shots =
    [
        new("front", "stand", 0, 12), new("side", "stand", 0, 90), new("back", "stand", 0, 150),
        new("walk", "walk", 0, -55), new("run", "run", 0, -70), new("wave", "wave", 0.48f, -15), new("bow", "bow", 0.55f, -60),
    ];

    private readonly Closet closet = new(sources, cast);

    /// <summary>A sheet for each movement.</summary>
    public void WriteAll()
    {
        var dressed = Closet.RowsOf(sources).AsParallel().SelectMany(Dress).OrderBy(one => one.Id).ToList();
        foreach (var shot in Shots) ContactSheet.Write(PathOf(shot.Name), columns: 8, dressed, one => Draw(one, shot, width: 240));
    }

    /// <summary>One friend, larger. Those who own only a uniform get no sheet.</summary>
    public void WriteCharacter(int id)
    {
        var dressed = Closet.RowsOf(sources).Where(rows => rows.Key == id).SelectMany(Dress);
        var cells = dressed.SelectMany(_ => Shots, (one, shot) => (One: one, Shot: shot)).ToList();
        if (cells is not []) ContactSheet.Write(PathOf($"{id}"), Shots.Length, cells, cell => Draw(cell.One, cell.Shot, width: 330));
    }

    private string PathOf(string sheet) => Path.Combine(folder, $"clothes_{sheet}.png");

    private IEnumerable<Dressed> Dress(IGrouping<int, TableRow> rows)
    {
        var figure = new Figure(cast.Characters.First(who => who.Id == rows.Key), cast);
        var props = rows.Where(row => !Closet.IsGarment(row)).ToLookup(row => row["group_id"], row => closet.AccessoryOf(row, figure));
        return rows.Where(Closet.IsGarment)
            .Select(row => new Dressed(row["id"], figure, closet.BodyOf(row, figure), [.. props[row["group_id"]]]));
    }

    private SkiaSharp.SKBitmap Draw(Dressed one, Shot shot, int width)
    {
        var who = one.Figure.Who;
        var clip = Baker.Bake(cast.MovementOf(shot.Movement, who), who);
        var grasp = one.Props.SelectMany(prop => closet.Grasp(prop.Bone, one.Figure)).ToDictionary();
        var tracks = clip.Tracks.Select(track =>
            grasp.TryGetValue(track.Bone, out var curl) ? new(track.Bone, new([0], [curl]), track.Shifts) : track);
        var holding = new AnimationClip { Length = clip.Length, Tracks = [.. tracks] };
        return new Sitting(one.Figure, holding, shot.Share * clip.Length, cast.PortraitFaceOf(who), shot.Turn)
        {
            Body = one.Body,
            Props = one.Props,
        }.Draw(new(width, 2 * width, new(0, 0.9f), 1.86f));
    }

    private sealed record Shot(string Name, string Movement, float Share, float Turn);

    private sealed record Dressed(string Id, Figure Figure, Model Body, List<Prop> Props);
}
