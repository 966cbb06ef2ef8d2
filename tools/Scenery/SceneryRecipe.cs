/*
 * Makes one job for each folder that holds a flats.txt. Build goes through its lines, paints the
 * pictures, writes a mesh for each line and hangs an object for it into a tree, which is written
 * last. The tree refers to pictures and meshes by name only, so the names must agree with those
 * given to the files.
 */
using Engine;
using static ContentBuilder.Figures.Archive;

namespace ContentBuilder.Scenery;

/// <summary>Places that a camera can look round in: each folder of flats and their pictures becomes a built-in template.</summary>
internal sealed class SceneryRecipe : IRecipe
{
    private static readonly string[] Code = ["tools/Scenery", "src/Engine/Models/ModelFiles.cs", .. Painter.Inputs];

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var painter = new Painter(sources);
        foreach (var path in sources.Files("content/scenery", "flats.txt"))
        {
            var folder = path[..path.LastIndexOf('/')];
            // The whole folder is an input, because Build also reads the SVGs that lie beside
            // flats.txt.
            yield return new(folder, [folder, .. Code], output => Build(folder, sources, painter, output)) { Settings = painter.Settings };
        }
    }

    private static void Build(string folder, Sources sources, Painter painter, Output output)
    {
        var root = new TreeLine("object", $"scenery_{Path.GetFileName(folder)}");
        HashSet<string> painted = [];
        foreach (var (i, line) in TreeText.Parse(sources.Text($"{folder}/flats.txt"), $"{folder}/flats.txt").Index())
        {
            var (picture, mesh) = ($"{root.Name}_{line.Name}", $"{root.Name}_{i}");
            // Add is false for a name already seen, so two lines called wall share one picture,
            // while their meshes stay apart by the line's index.
            if (painted.Add(picture))
            {
                using var image = painter.Draw(picture, sources.Text($"{folder}/{line.Name}.svg"), scale: 1);
                output.BuiltIn(painter.ToFile(picture, image, new PictureInfo(Use: TextureUse.Model)));
            }

            output.BuiltIn(ModelFiles.Write(mesh, Flats.MeshOf(line)));
            var flat = Add(root, "object", line.Name);
            flat["layer"] = VeskDefine.LAYER_SCENERY;
            var renderer = Add(flat, "+", nameof(MeshRenderer));
            // The reference is the mesh's name behind a dollar sign, such as $scenery_hall_0.
            renderer["mesh"] = $"${mesh}";
            var material = Add(renderer, "-", "sharedMaterials");
            material["shader"] = ModelShaders.Scenery;
            var property = Add(material, "-", "properties");
            (property["name"], property["texture"]) = ("_MainTex", $"${picture}");
        }

        output.BuiltIn(TreeText.ToFile(root.Name, root));
    }
}
