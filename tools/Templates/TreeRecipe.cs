using Engine;

namespace ContentBuilder;

/// <summary>Templates, scenes and records: every .tree file below content/.</summary>
internal sealed class TreeRecipe : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources) =>
        from path in sources.Files("content", "*.tree")
        select new Job(path, [path, "tools/Templates"], output =>
        {
            foreach (var root in TreeText.Parse(sources.Text(path), path))
                output.BuiltIn(TreeText.ToFile(root.Word == "scene" ? root.Name + ".scene" : root.Name, root));
        });
}
