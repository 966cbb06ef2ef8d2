namespace Engine;

/// <summary>Shows a mesh at its object.</summary>
public abstract class ModelRenderer : Component
{
    [Stored] public Mesh? Mesh { get; set; }

    /// <summary>One for each sub-mesh, shared with all other copies of the template.</summary>
    [Stored] public Material[] SharedMaterials { get; set; } = [];
}

/// <summary>Shows a rigid mesh.</summary>
public sealed class MeshRenderer : ModelRenderer;

/// <summary>Shows a mesh that is bent by bones or blend shapes.</summary>
public sealed class SkinnedMeshRenderer : ModelRenderer
{
    /// <summary>One for each of the mesh's bind poses. Without any, the mesh follows its own object.</summary>
    [Stored] public GameObject[] Bones { get; set; } = [];
}
