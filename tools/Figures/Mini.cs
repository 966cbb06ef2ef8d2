using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>
/// The small figure of the quest map, two and a half heads tall. It is the grown one with other bones: each gets a new length and
/// thickness, and whatever hangs on it follows. So clothes and hair need no second version.
/// </summary>
internal sealed class Mini
{
    /// <summary>Rounder than it is.</summary>
    private static readonly Vector3 HeadSize = new(1.17f, 1.02f, 1.17f);

    /// <summary>A face at rest looks sullen when it is this small.</summary>
    private static readonly Dictionary<string, float> Smile = new() { ["eyebrow_up"] = 0.5f, ["lip_smile"] = 1, ["mouth_open"] = 0.25f };

    private readonly Figure grown;
    private readonly Matrix4x4[] shrink;

    public Mini(Figure figure)
    {
        grown = figure;
        shrink = Shrink(figure.Skeleton.Bones, GrownRootOf, MeasuresOf);
        var sole = Vector3.Transform(Vector3.Zero, shrink[figure.Skeleton.Leg(Side.Right).End.Index]).Y;
        foreach (ref var matrix in shrink.AsSpan()) matrix.Translation -= Vector3.UnitY * sole;
    }

    public Model Body => Changed(
        grown.Body, (vertex, _) => vertex with { Position = Follow(vertex, shrink) },
        [.. grown.Skeleton.Bones.Select(bone => Matrix4x4.CreateTranslation(-RootOf(bone)))]);

    /// <summary>Face, eyes and hair. They are rigid, and count from the head's bone.</summary>
    public IEnumerable<Model> HeadParts
    {
        get
        {
            Coat[] plainEye = [new("eye", Shading.Eye, EyePaint.Plain(grown.Who.Eyes))];
            var eyes = grown.Eyes.Select(eye => Changed(eye, WideEyed) with { Coats = plainEye });
            return [Changed(Smiling(grown.Face), WideEyed), .. eyes, Hair];
        }
    }

    private Model Hair
    {
        get
        {
            var shorten = Shrink(grown.HairBones, bone => Skull.FromBone(bone.Root) * Millimetre, bone => (bone.Index == 0 ? 1 : 0.55f, 1));

            // The second material is what is worn on the head, and glasses grow with the eyes. Lines between locks would clog.
            return Changed(grown.Hair, (vertex, material) => material > 0 ? WideEyed(vertex, material) : vertex with
            {
                Position = Follow(vertex, shorten) * HeadSize,
                Line = 0.45f * vertex.Line,
                Shade = vertex.Shade + 0.22f,
            });
        }
    }

    /// <summary>Where a bone rests, seen from its parent.</summary>
    public Vector3 RestOf(Bone bone) => RootOf(bone) - (bone.Parent is { } parent ? RootOf(parent) : default);

    /// <summary>A clip of the grown figure at the pace of short legs. The skirt keeps still: it gave way to thighs that are gone.</summary>
    public AnimationClip Fitted(AnimationClip clip, float pace, float sway)
    {
        var skirt = grown.Skeleton.Skirt.Select(panel => panel.Name);
        var tracks = clip.Tracks.ExceptBy(skirt, track => track.Bone).Select(track => new BoneTrack(
            track.Bone, Hurried(track.Rotations, turn => turn), Hurried(track.Shifts, shift => shift * sway)));
        return new AnimationClip { Length = clip.Length / pace, Tracks = [.. tracks] };

        Keys<T> Hurried<T>(Keys<T> keys, Converter<T, T> change) =>
            new(Array.ConvertAll(keys.Times, time => time / pace), Array.ConvertAll(keys.Values, change));
    }

    /// <summary>For each bone, what becomes of the points that hang on it.</summary>
    private static Matrix4x4[] Shrink(
        IReadOnlyList<Bone> bones, Func<Bone, Vector3> rootOf, Func<Bone, (float Length, float Thickness)> measuresOf)
    {
        var matrices = new Matrix4x4[bones.Count];
        foreach (var bone in bones)
        {
            var (root, (length, thickness)) = (rootOf(bone), measuresOf(bone));
            var upright = Matrix4x4.CreateFromQuaternion(Swing(bone.Way * MathF.CopySign(1, bone.Way.Y), Vector3.UnitY));
            var scale = upright * Matrix4x4.CreateScale(thickness, length, thickness) * Matrix4x4.Transpose(upright);
            var place = bone.Parent is { } parent ? Vector3.Transform(root, matrices[parent.Index]) : root;
            matrices[bone.Index] = Matrix4x4.CreateTranslation(-root) * scale * Matrix4x4.CreateTranslation(place);
        }

        return matrices;
    }

    private static (float Length, float Thickness) MeasuresOf(Bone bone) => bone.Name.Replace("Left", "").Replace("Right", "") switch
    {
        "Hips" or "Spine" or "Spine1" or "Spine2" => (0.48f, 0.72f),
        "Neck" or "Head" => (0.2f, 0.75f),
        "Arm" or "ForeArm" or "Shoulder_L" or "Shoulder_R" or "Elbow_L" or "Elbow_R" => (0.4f, 0.8f),
        "UpLeg" or "Leg" or "Hip_L" or "Hip_R" or "Knee_L" or "Knee_R" => (0.24f, 0.78f),
        _ when bone.Name.StartsWith("Skirt") => (0.34f, 1),
        _ => (0.78f, 0.78f),
    };

    private static Vector3 Follow(MeshVertex vertex, Matrix4x4[] bones)
    {
        var position = Vector3.Zero;
        for (var i = 0; i < 4; i++) position += Vector3.Transform(vertex.Position, bones[vertex.Bones[i]]) * vertex.Weights[i] / 255;
        return position;
    }

    private static Model Smiling(Model face)
    {
        MeshVertex[] vertices = [.. face.Mesh.Vertices];
        foreach (var shape in face.Mesh.BlendShapes)
        {
            var weight = Smile.GetValueOrDefault(shape.Name);
            foreach (var (i, shift) in shape.Vertices.Zip(shape.Shifts)) vertices[i].Position += shift * weight;
        }

        return face with { Mesh = new Mesh { Vertices = vertices, Indices = face.Mesh.Indices, SubMeshes = face.Mesh.SubMeshes } };
    }

    /// <summary>It makes no faces and is never dyed, so it needs neither blend shapes nor masks.</summary>
    /// <param name="change">Gets each vertex with the number of its material.</param>
    private static Model Changed(Model model, Func<MeshVertex, int, MeshVertex> change, Matrix4x4[]? bindPoses = null)
    {
        var mesh = model.Mesh;
        var vertices = new MeshVertex[mesh.Vertices.Length];
        foreach (var (material, part) in mesh.SubMeshes.Index())
        {
            foreach (var i in mesh.Indices.Skip(part.FirstIndex).Take(part.IndexCount).Distinct())
            {
                vertices[i] = change(mesh.Vertices[i], material);
                if (bindPoses == null) vertices[i].Bones = default;
            }
        }

        var changed = new Mesh { Vertices = vertices, Indices = mesh.Indices, SubMeshes = mesh.SubMeshes, BindPoses = bindPoses ?? [] };
        return new(model.Name, changed, [.. model.Coats.Select(coat => coat with { More = [] })]);
    }

    /// <summary>Eyes and mouth grow, and the face around them makes room: from afar they are all that is left of it.</summary>
    private MeshVertex WideEyed(MeshVertex vertex, int material)
    {
        var (form, point) = (grown.Who.Form, vertex.Position / Millimetre);
        var eye = Skull.FromBone(new(MathF.CopySign(form.EyeX, point.X), FaceForm.EyeY, 0));
        point = Larger(point, eye, much: 0.34f * Soft(0, 12, MathF.Abs(point.X)), reach: 85);
        point = Larger(point, Skull.FromBone(new(0, form.MouthY, 0)), much: 0.55f, reach: 36);
        return vertex with { Position = point * Millimetre * HeadSize };

        static Vector3 Larger(Vector3 point, Vector3 middle, float much, float reach)
        {
            var away = (point - middle) with { Z = 0 };
            return point + away * much * Soft(reach, 0, away.Length());
        }
    }

    private Vector3 GrownRootOf(Bone bone) => bone.Root * grown.Skeleton.Scale * Millimetre;

    private Vector3 RootOf(Bone bone) => Vector3.Transform(GrownRootOf(bone), shrink[bone.Index]);
}
