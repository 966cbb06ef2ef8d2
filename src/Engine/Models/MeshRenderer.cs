namespace Engine;

/// <summary>Shows a mesh at its object, to the cameras that draw the object's layer.</summary>
public abstract class ModelRenderer : Component
{
    private Material[]? ownMaterials;

    [Stored] public Mesh? Mesh { get; set; }

    /// <summary>One for each sub-mesh, shared with all other copies of the template.</summary>
    [Stored] public Material[] SharedMaterials { get; set; } = [];

    /// <summary>The ones to write to: this renderer's own copies, which are made on first use and drawn from then on.</summary>
    public Material[] Materials => ownMaterials ??= Array.ConvertAll(SharedMaterials, shared => shared.Copy());

    internal Material[] DrawnMaterials => ownMaterials ?? SharedMaterials;

    /// <summary>From the mesh's space into the world, for the vertices that follow a bone.</summary>
    internal virtual Matrix4x4 MatrixOf(int bone) => GameObject.LocalToWorld;

    protected override void OnEnabled() => Host.Current.World.Models.Add(this);

    protected override void OnDisabled() => Host.Current.World.Models.Remove(this);
}

/// <summary>Shows a rigid mesh.</summary>
public sealed class MeshRenderer : ModelRenderer;

/// <summary>Shows a mesh that is bent by bones or blend shapes.</summary>
public sealed class SkinnedMeshRenderer : ModelRenderer
{
    /// <summary>One for each of the mesh's bind poses. Without any, the mesh follows its own object.</summary>
    [Stored] public GameObject[] Bones { get; set; } = [];

    /// <summary>From 0 to 100, in the order of the mesh's blend shapes.</summary>
    public float[] ShapeWeights
    {
        get
        {
            Array.Resize(ref field, Mesh?.BlendShapes.Length ?? 0);
            return field;
        }
    }

    internal override Matrix4x4 MatrixOf(int bone) =>
        bone < Bones.Length ? Mesh!.BindPoses[bone] * Bones[bone].LocalToWorld : GameObject.LocalToWorld;
}
