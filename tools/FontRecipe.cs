using Engine;

namespace ContentBuilder;

/// <summary>Installs the fonts as they are, each with its licence.</summary>
internal sealed class FontRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in sources.Files("content/fonts")
        select new Job(path, [path], output => output.BuiltIn(new AssetFile(Path.GetFileName(path), sources.Bytes(path))));
}
