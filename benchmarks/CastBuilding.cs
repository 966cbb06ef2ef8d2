using ContentBuilder;
using ContentBuilder.Figures;

namespace Benchmarks;

internal static class CastBuilding
{
    /// <summary>Seconds from the sources to every archive and portrait of the cast, in an empty folder and on all cores.</summary>
    [Measures("cast.build")]
    public static IEnumerable<Figure> Build()
    {
        var folder = Directory.CreateTempSubdirectory();
        var build = new Build(new Sources(Sources.FindRoot()), folder.FullName);
        var seconds = Measure.Seconds(() => build.Run([new FigureRecipe()]));
        folder.Delete(recursive: true);
        if (build.Mistakes.Count > 0) throw new InvalidDataException(build.Mistakes.First());
        return [new("cast.build", seconds, "s")];
    }
}
