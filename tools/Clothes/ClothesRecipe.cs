using ContentBuilder.Figures;
using Engine;
using Archive = ContentBuilder.Figures.Archive;

namespace ContentBuilder.Clothes;

/// <summary>A body for each costume and an archive for each accessory that players can make, named as their table says.</summary>
internal sealed class ClothesRecipe : IRecipe
{
    private static readonly string[] Inputs = [.. FigureRecipe.Inputs, Closet.Folder, "tools/Clothes"];

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var cast = new Lazy<Cast>(() => new(sources));
        foreach (var rows in Closet.RowsOf(sources))
        {
            yield return new($"clothes {rows.Key}", Inputs, output => Build(sources, cast.Value, rows, output))
            {
                Settings = string.Join(' ', rows.Select(row => $"{row["id"]} {row["type"]} {row["model"]}")),
            };
        }
    }

    private static void Build(Sources sources, Cast cast, IGrouping<int, TableRow> rows, Output output)
    {
        var closet = new Closet(sources, cast);
        var owner = new Mannequin(cast.Characters.First(who => who.Id == rows.Key), cast);
        var clips = owner.BakeClips();
        foreach (var row in rows)
        {
            var (archive, tiling) = Closet.IsGarment(row)
                ? (FigureRecipe.BodyOf(row["model"], owner, closet.BodyOf(row, owner), clips), Garment.Tiling)
                : (AccessoryOf(row), Closet.AccessoryTiling);
            archive.Root.Children.Single(line => line.Name == nameof(VeskColorController))[nameof(VeskColorController.Tiling)] = tiling;
            archive.Pack(output);
        }

        Archive AccessoryOf(TableRow row)
        {
            var prop = closet.AccessoryOf(row, owner);
            var (archive, grasp) = (FigureRecipe.AccessoryOf(prop), closet.Grasp(prop.Bone, owner));
            if (grasp.Count == 0) return archive;

            var held = Archive.Add(archive.Root.Children.Single(line => line.Name == row["model"]), "+", nameof(HeldAccessory));
            held["fingers"] = Archive.List(grasp.Keys.Select(bone => (TreeValue)bone));
            held["curls"] = Archive.List(grasp.Values.Select(turn => (TreeValue)Angles.Of(turn)));
            if (prop.Hangs is { } angles) (held["hangs"], held["hangingAngles"], held["grip"]) = (true, angles, prop.Grip);
            return archive;
        }
    }
}
