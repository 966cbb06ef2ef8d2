using Engine;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>A template of models in the making, with the meshes, pictures and clips that it refers to.</summary>
internal sealed class Archive(string name)
{
    private readonly OrderedDictionary<string, AssetFile> files = [];

    public TreeLine Root { get; } = new("object", name);

    /// <summary>Begins the name of every file that it takes along: the built-in shelf has one set of names for all.</summary>
    public string Prefix { get; init; } = "";

    public static TreeValue List(IEnumerable<TreeValue> items) => new TreeValue.List([.. items]);

    public static TreeLine Add(TreeLine parent, string word, string name)
    {
        parent.Children.Add(new(word, name));
        return parent.Children[^1];
    }

    /// <summary>An object for each bone, below its parent's.</summary>
    public List<TreeLine> AddBones(IEnumerable<Bone> bones, Func<Bone, Vector3> restOf)
    {
        List<TreeLine> objects = [];
        foreach (var bone in bones)
        {
            objects.Add(Add(bone.Parent is { } parent ? objects[parent.Index] : Root, "object", bone.Name));
            objects[^1]["at"] = restOf(bone);
        }

        return objects;
    }

    /// <summary>An object that shows a model.</summary>
    public TreeLine AddModel(TreeLine parent, Model model, IEnumerable<Bone>? bones = null, bool isShown = true)
    {
        var isSkinned = model.Mesh.BindPoses.Length + model.Mesh.BlendShapes.Length > 0;
        var holder = Add(parent, "object", model.Name);
        var renderer = Add(holder, "+", isSkinned ? nameof(SkinnedMeshRenderer) : nameof(MeshRenderer));
        renderer["mesh"] = Refer(ModelFiles.Write($"{model.Name}_mesh", model.Mesh));
        if (bones != null) renderer["bones"] = List(bones.Select(bone => (TreeValue)$"@{bone.Name}"));
        foreach (var coat in model.Coats) AddMaterial(renderer, coat, isShown);
        return holder;
    }

    /// <summary>Takes a file along and gives the value that refers to it.</summary>
    public TreeValue Refer(AssetFile file)
    {
        file = file with { FileName = Prefix + file.FileName };
        files[file.Name] = file;
        return $"${file.Name}";
    }

    public void Pack(Output output) => output.Packed(TreeText.ToFile(name, Root), files.Values);

    public void Install(Output output)
    {
        foreach (var file in files.Values.Prepend(TreeText.ToFile(name, Root))) output.BuiltIn(file);
    }

    private static AssetFile PictureOf(string name, Painting painting)
    {
        using var pixels = painting.Bitmap.PeekPixels();
        using var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 3))!;
        return PictureFile.Write(name, new PictureInfo(Scale: 1, Use: TextureUse.Model), png.AsSpan());
    }

    private void AddMaterial(TreeLine renderer, Coat coat, bool isShown)
    {
        var material = Add(renderer, "-", "sharedMaterials");
        material["shader"] = $"Chara/{coat.Shading}";
        AddProperty("_Fade")["number"] = isShown ? 1 : 0;
        foreach (var (property, picture) in coat.More.Prepend(("_MainTex", coat.Colour)))
            AddProperty(property)["texture"] = Refer(PictureOf(coat.Name + property, picture));

        TreeLine AddProperty(string property)
        {
            var line = Add(material, "-", "properties");
            line["name"] = property;
            return line;
        }
    }
}
