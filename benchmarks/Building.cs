using ContentBuilder;
using ContentBuilder.Collection;
using ContentBuilder.Figures;

namespace Benchmarks;

/// <summary>What single families of content cost, each in an empty folder and on all cores.</summary>
internal static class Building
{
    /// <summary>Seconds from the sources to every archive and portrait of the cast.</summary>
    [Measures("cast.build")]
    public static IEnumerable<Figure> Cast() => [new("cast.build", SecondsFor(new FigureRecipe()), "s")];

    /// <summary>Seconds for all badges, item icons and banners, with the figures and places that they show.</summary>
    [Measures("collection.build")]
    public static IEnumerable<Figure> Collection() => [new("collection.build", SecondsFor(new CollectionRecipe()), "s")];

    private static double SecondsFor(IRecipe recipe)
    {
        var folder = Directory.CreateTempSubdirectory();
        var build = new Build(new Sources(Sources.FindRoot()), folder.FullName);
        var seconds = Measure.Seconds(() => build.Run([recipe]));
        folder.Delete(recursive: true);
        return build.Mistakes.Count == 0 ? seconds : throw new InvalidDataException(build.Mistakes.First());
    }
}
