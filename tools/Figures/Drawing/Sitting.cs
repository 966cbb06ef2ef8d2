/*
 * Poses a figure at one moment of a clip and draws it through a Rasteriser. The constructor works
 * out a matrix for each bone of the skeleton. Draw then takes body, face, hair, eyes and props in
 * turn, gives each the matrices it follows, and lets Posed apply the face's blend shapes and the
 * skinning to a copy of the mesh. DrawHands reuses the same bones for a part of the body.
 */
using Engine;
using SkiaSharp;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>A figure that holds still for its picture, posed from the same meshes and clips that the game reads.</summary>
internal sealed class Sitting
{
    private readonly Figure figure;
    private readonly Face face;
    private readonly Matrix4x4 facing;
    private readonly Matrix4x4[] bones;

    /// <param name="turn">Degrees away from facing the camera.</param>
    public Sitting(Figure figure, AnimationClip clip, float seconds, Face face, float turn)
    {
        this.figure = figure;
        this.face = face;
        // The half turn brings the figure round to the camera when the turn is 0.
        facing = Matrix4x4.CreateRotationY(float.DegreesToRadians(180 + turn));
        bones = new Matrix4x4[figure.Skeleton.Bones.Count];
        var time = clip.TimeAfter(seconds);
        // Tracks are matched to bones by position. A parent must come before its children, because
        // its finished matrix is read here.
        foreach (var (bone, track) in figure.Skeleton.Bones.Zip(clip.Tracks))
        {
            var local = Matrix4x4.CreateFromQuaternion(track.RotationAt(time));
            local.Translation = figure.RestOf(bone) + track.ShiftAt(time);
            bones[bone.Index] = local * MatrixOf(bone.Parent);
        }
    }

    /// <summary>In place of the one in uniform.</summary>
    public Model? Body { get; init; }

    public IEnumerable<Prop> Props { get; init; } = [];

    /// <summary>Where the eyes look: a shift of the irises to the picture's right and up, in shares of their texture.</summary>
    public Vector2 Gaze { get; init; }

    /// <summary>Whether the left eye is shut with a smile.</summary>
    public bool Winks { get; init; }

    /// <summary>Between the eyes, as the camera sees it.</summary>
    public Vector2 Eyes =>
        Vector3.Transform(Skull.FromBone(new(0, FaceForm.EyeY, 30)) * Millimetre, MatrixOf(figure.Skeleton.Head)).AsVector2();

    public SKBitmap Draw(Framing framing)
    {
        var rasteriser = new Rasteriser(framing);
        var head = MatrixOf(figure.Skeleton.Head);
        Draw(Body ?? figure.Body, bones);
        Draw(figure.Face, head);
        Draw(figure.Hair, HangingHair(head));
        // The eyes are stiff on the head, but their texture coordinates change between posing and
        // drawing, so they bypass the local Draw.
        foreach (var eye in figure.Eyes) rasteriser.Draw(eye, Gazing(Posed(eye.Mesh, [head])));
        foreach (var prop in Props)
        {
            var onBone = Matrix4x4.CreateFromQuaternion(prop.Turn) * Matrix4x4.CreateTranslation(prop.At);
            // A prop with a Skin gets one matrix for each of its bones, and any other follows its
            // single Bone.
            var placed = Array.ConvertAll(prop.Skin ?? [prop.Bone], bone => onBone * MatrixOf(bone));
            // A hanging prop takes only its position from the hand: the grip stays where the bone
            // carried it, while the angles are measured from the figure's facing.
            if (prop.Hangs is { } angles) placed = [Hanging(angles, prop.Grip, hand: Vector3.Transform(prop.Grip, placed[0]))];
            Draw(prop.Model, placed);
        }

        return rasteriser.Finish();

        void Draw(Model model, params Matrix4x4[] matrices) => rasteriser.Draw(model, Posed(model.Mesh, matrices));
    }

    /// <summary>Hands and forearms alone, to be laid over what they hold.</summary>
    public SKBitmap DrawHands(Framing framing)
    {
        var rasteriser = new Rasteriser(framing);
        // A triangle is judged by the first bone of its first vertex.
        rasteriser.Draw(figure.Body, Posed(figure.Body.Mesh, bones), only: vertex => IsBelowElbow(figure.Skeleton.Bones[vertex.Bones[0]]));
        return rasteriser.Finish();

        // Climbs the parents, so whatever hangs from a lower arm counts as well. Running out of
        // parents means no.
        bool IsBelowElbow(Bone? bone) =>
            bone != null && (Side.Both.Any(side => bone == figure.Skeleton.Arm(side).Lower) || IsBelowElbow(bone.Parent));
    }

    /// <summary>
    /// The grip is moved to the origin before the turns, so they leave it in place and it lands
    /// exactly on the hand.
    /// </summary>
    private Matrix4x4 Hanging(Vector3 angles, Vector3 grip, Vector3 hand) =>
        Matrix4x4.CreateTranslation(-grip) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(angles)) * facing
        * Matrix4x4.CreateTranslation(hand);

    private MeshVertex[] Gazing(MeshVertex[] eye)
    {
        // Writes into the copy that Posed made, not into the mesh. Lowering V makes each point
        // show what lay lower in the texture, so the iris appears higher.
        foreach (ref var vertex in eye.AsSpan()) vertex.Uv += Gaze * new Vector2(1, -1);
        return eye;
    }

    private Matrix4x4 MatrixOf(Bone? bone) => bone is null ? facing : bones[bone.Index];

    // In the game springs do this: however the head leans, long hair lies along the body.
    private Matrix4x4[] HangingHair(Matrix4x4 head)
    {
        var chest = Quaternion.CreateFromRotationMatrix(MatrixOf(figure.Skeleton.Chest));
        // The turn that leads from the head to the chest, taken four fifths of the way: at 1 the
        // hair would follow the chest alone, at 0 the head alone.
        var hanging = Quaternion.Slerp(Quaternion.Identity, Quaternion.Conjugate(Quaternion.CreateFromRotationMatrix(head)) * chest, 0.8f);
        var matrices = new Matrix4x4[figure.HairBones.Count];
        foreach (var bone in figure.HairBones)
        {
            // Only children of bone 0 get the correction. Bones further down inherit it through
            // their parents, and would bend again with each link if they had it too.
            var local = bone.Parent?.Index == 0 ? Matrix4x4.CreateFromQuaternion(hanging) : Matrix4x4.Identity;
            local.Translation = Figure.RestOfHair(bone);
            matrices[bone.Index] = local * (bone.Parent is { } parent ? matrices[parent.Index] : head);
        }

        return matrices;
    }

    private MeshVertex[] Posed(Mesh mesh, Matrix4x4[] matrices)
    {
        // A copy, because the mesh is shared between pictures and its vertices are changed below.
        MeshVertex[] vertices = [.. mesh.Vertices];
        // Shapes are applied before the skinning, as their shifts belong to the unposed mesh.
        // Weights are percentages: a shift of 2 at weight 50 moves a vertex by 1.
        foreach (var (shape, weight) in mesh.BlendShapes.Zip(face.Weights))
        {
            var onTheLeft = Winks && shape.Name == "eye_smile" ? 100 : weight;
            foreach (var (vertex, shift) in shape.Vertices.Zip(shape.Shifts))
                vertices[vertex].Position += shift * (vertices[vertex].Position.X < 0 ? onTheLeft : weight) / 100;
        }

        // Without bind poses, the vertices already are in the space of their bone.
        var skinning = mesh.BindPoses is [] ? matrices : [.. mesh.BindPoses.Zip(matrices, Matrix4x4.Multiply)];
        foreach (ref var vertex in vertices.AsSpan())
        {
            Matrix4x4 blended = default;
            // Weights are bytes that share out 255: 204 and 51 give 0.8 and 0.2. All four bone
            // indices are looked up, so even one with weight 0 must exist.
            for (var i = 0; i < 4; i++) blended += skinning[vertex.Bones[i]] * (vertex.Weights[i] / 255f);
            vertex.Position = Vector3.Transform(vertex.Position, blended);
            // Blending matrices can shorten a normal, so its length is restored.
            vertex.Normal = Unit(Vector3.TransformNormal(vertex.Normal, blended));
        }

        return vertices;
    }
}
