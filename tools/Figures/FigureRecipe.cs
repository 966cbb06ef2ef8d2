using Engine;
using static ContentBuilder.Figures.Archive;

namespace ContentBuilder.Figures;

/// <summary>The cast: bodies, heads, hair, accessories, faces, portraits and small figures, and the motions that all share.</summary>
internal sealed class FigureRecipe : IRecipe
{
    /// <summary>Entry 0 belongs to nobody, and 101 to 104 count as 18 to 21.</summary>
    private const int AccessoryEntries = 22;

    public static readonly string[] Inputs = [Cast.Table, Cast.Folder, "tools/Figures", "src/Engine/Models/ModelFiles.cs"];

    public IEnumerable<Job> Jobs(Sources sources)
    {
        var cast = new Lazy<Cast>(() => new(sources));
        foreach (var (i, row) in sources.Table(Cast.Table).Index())
            yield return new($"character {row["id"]}", Inputs, output => Build(cast.Value.Characters[i], cast.Value, output));
        yield return new("motions", Inputs, output => MotionSet.Pack(cast.Value, output));
        yield return new("character base", Inputs, output => output.BuiltIn(BaseTemplate()));
    }

    /// <param name="name">Without the size.</param>
    public static Archive BodyOf(string name, Mannequin figure, Model body, Dictionary<string, AnimationClip> clips)
    {
        var archive = new Archive(name + figure.Who.Size.Suffix);
        var animator = Add(archive.Root, "+", nameof(Animator));
        animator["ownClips"] = List(clips.Select(clip => archive.Refer(ModelFiles.Write(clip.Key, clip.Value))));
        AddDye(archive, body.Name, lowerMaterial: 1);
        archive.AddModel(archive.Root, body, figure.Skeleton.Bones);

        var bones = archive.AddBones(figure.Skeleton.Bones, figure.RestOf);
        foreach (var weapon in figure.Weapons()) archive.AddModel(bones[weapon.Bone.Index], weapon.Model, weapon.Skin, isShown: false);
        return archive;
    }

    /// <summary>The part is named like the archive, by which the game fades a single accessory.</summary>
    public static Archive AccessoryOf(Prop prop)
    {
        var archive = new Archive(prop.Model.Name);
        var controller = Add(archive.Root, "+", nameof(VeskAccessoryController));
        controller["attachTransform"] = List(["@model"]);
        for (var i = 0; i < AccessoryEntries; i++) Add(controller, "-", "lists");

        var forAll = controller.Children[1];
        forAll["attachTarget"] = List([prop.Bone.Name]);
        forAll["attachPosition"] = List([prop.At]);
        forAll["attachRotation"] = List([Angles.Of(prop.Turn)]);
        forAll["attachScale"] = List([Vector3.One]);
        AddDye(archive, "model", lowerMaterial: 0);
        archive.AddModel(archive.Root, prop.Model)["id"] = "model";
        return archive;
    }

    private static AssetFile BaseTemplate()
    {
        var root = new TreeLine("object", "Character_Base");
        Add(root, "+", nameof(VeskCharacterController))["ikTarget"] = "@IKTarget";
        Add(root, "+", nameof(AutoMotionAdapter));
        Add(root, "+", nameof(VeskCharacterFaceAnimator));
        Add(root, "object", "IKTarget")["at"] = new Vector3(0, 1.45f, 2);
        return TreeText.ToFile(root.Name, root);
    }

    private static void Build(Character who, Cast cast, Output output)
    {
        var figure = new Figure(who, cast);
        var clips = figure.BakeClips();

        BodyOf($"chr3d_body_{who.Id:0000}", figure, figure.Body, clips).Pack(output);
        HeadOf(figure).Pack(output);
        HairOf(figure).Pack(output);
        foreach (var face in cast.Faces) FaceDataOf(who, face).Pack(output);
        foreach (var accessory in figure.Accessories()) AccessoryOf(accessory).Pack(output);

        var mini = MiniOf(figure, cast);
        mini.Pack(output);
        mini.Install(output);

        foreach (var portrait in Portraits.Of(figure, clips["stand"], cast.PortraitFaceOf(who)))
        {
            output.BuiltIn(portrait);
            output.Packed(portrait);
        }
    }

    private static Archive HeadOf(Figure figure)
    {
        var archive = new Archive($"chr3d_head_{figure.Who.Id:0000}");
        foreach (var model in figure.Eyes.Prepend(figure.Face)) archive.AddModel(archive.Root, model);
        return archive;
    }

    private static Archive HairOf(Figure figure)
    {
        var archive = new Archive($"chr3d_hair_{figure.Who.Id:0000}");
        archive.AddModel(archive.Root, figure.Hair, figure.HairBones);
        archive.AddBones(figure.HairBones, Figure.RestOfHair);
        return archive;
    }

    private static Archive MiniOf(Figure figure, Cast cast)
    {
        var (mini, name) = (new Mini(figure), $"minichr3d_{figure.Who.Id:0000}");
        var archive = new Archive(name) { Prefix = name + "_" };
        var controller = new TreeLine("record", nameof(AnimatorController));
        var layer = Add(controller, "-", nameof(AnimatorController.Layers));
        AddMotion("minichr_wait", "stand", pace: 1, sway: 0.4f);
        AddMotion("minichr_walk", "walk", pace: 2, sway: 1.5f);

        archive.Root["id"] = "self";
        Add(archive.Root, "+", nameof(Animator))["controller"] = archive.Refer(TreeText.ToFile("motions", controller));
        Add(archive.Root, "+", nameof(AutoMotionAdapter))["animator"] = "@self";
        archive.AddModel(archive.Root, mini.Body, figure.Skeleton.Bones);
        var head = archive.AddBones(figure.Skeleton.Bones, mini.RestOf)[figure.Skeleton.Head.Index];
        foreach (var part in mini.HeadParts) archive.AddModel(head, part);
        return archive;

        // Arms this short cannot hold anybody's own posture.
        void AddMotion(string motion, string movement, float pace, float sway)
        {
            var clip = mini.Fitted(Baker.Bake(cast.MovementOf(movement, figure.Who, "rest"), figure.Who), pace, sway);
            MotionSet.AddState(layer, motion, motion, archive.Refer(ModelFiles.Write(movement, clip)));
        }
    }

    private static Archive FaceDataOf(Character who, Face face)
    {
        var archive = new Archive($"facialdata_{who.Id:000}_{face.Number:0000}");
        var data = Add(archive.Root, "+", nameof(VeskCharacterFaceData));
        data["Memo"] = face.Memo;
        data["Weight"] = List(face.Weights.Select(weight => (TreeValue)weight));
        foreach (var name in face.Switches) data[name] = true;
        return archive;
    }

    private static void AddDye(Archive archive, string dyedObject, int lowerMaterial)
    {
        var dye = Add(archive.Root, "+", nameof(VeskColorController));
        dye["colorObject"] = List([$"@{dyedObject}"]);
        dye["materialBottom"] = lowerMaterial;
    }
}
