/*
 * Makes one job for each file in the font folder, which stores its bytes unchanged under the bare
 * file name; code that draws text uses the two path constants.
 */
using Engine;

namespace ContentBuilder;

/// <summary>Installs the fonts as they are, each with its licence.</summary>
internal sealed class FontRecipe : IRecipe
{
    public const string Medium = Folder + "/MPLUSRounded1c_500Medium.ttf";
    public const string Bold = Folder + "/MPLUSRounded1c_700Bold.ttf";

    private const string Folder = "content/fonts";

    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in sources.Files(Folder)
        select new Job(path, [path], output => output.BuiltIn(new AssetFile(Path.GetFileName(path), sources.Bytes(path))));
}
