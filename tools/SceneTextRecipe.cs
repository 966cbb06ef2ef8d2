using System.Text;
using Engine;

namespace ContentBuilder;

/// <summary>The JSON texts that scenes refer to, built in as they are.</summary>
internal sealed class SceneTextRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in sources.Files("content/scenes", "*.json")
        select new Job(path, [path], output =>
            output.BuiltIn(new AssetFile(Path.GetFileName(path), Encoding.UTF8.GetBytes(sources.Text(path)))));
}
