using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The shaders that the materials of models may name. Any other name shows <c>_MainTex</c> without light.</summary>
/// <remarks>All of them take <c>_Fade</c>, from 0 for hidden to 1, and the offset and scale of their picture.</remarks>
public static class ModelShaders
{
    /// <summary>The red of <c>_MaskTex</c> takes <c>_Color_R</c>, or <c>_Texture_R</c> if <c>_R_isTexture</c>. G and B alike.</summary>
    public const string MaskColor = "Chara/MaskColor";

    /// <summary>Takes the same properties, but is only tinted by them.</summary>
    public const string Skin = "Chara/Skin";

    public const string Hair = "Chara/Hair";

    /// <summary><c>_EyeMode</c> 0, 1 and 2 show <c>_MainTex</c>, <c>_SmallEyeTex</c> and <c>_DarkTex</c>.</summary>
    public const string Eye = "Chara/Eye";

    /// <summary>
    /// Painted flats: behind all other models and at any distance, later ones over earlier ones, with their picture's transparency.
    /// They take no light, and cost far less than solid models of their size.
    /// </summary>
    public const string Scenery = "Scenery";
}

/// <summary>Writes the models that a camera sees into a list, and works out which pixels they may cover.</summary>
internal sealed class ModelRecorder(TextureStore textures)
{
    /// <summary>Room around the vertices for outlines and blend shapes.</summary>
    private const float Margin = 0.01f;

    private readonly Texture white = new(1, 1, [255, 255, 255, 255], new PictureInfo(Scale: 1));

    /// <param name="group">The one whose models are wanted; null for those that belong to none.</param>
    /// <returns>Null if it sees none.</returns>
    public ModelPass? Record(Camera camera, Page target, ModelList list, ModelGroup? group, Color tint)
    {
        var (first, view, all) = (list.Draws.Count, camera.View, Box.Empty);
        foreach (var model in Host.Current.World.Models)
        {
            if (!camera.Draws(model.GameObject.Layer) || !IsShown(model)) continue;
            if (model.GameObject.GetComponentAbove<ModelGroup>() == group) all = all.With(Add(model, view, camera, list));
        }

        if (list.Draws.Count == first) return null;
        var size = new Vector2(target.Width, target.Height);
        var corner = Vector2.Round(camera.Viewport.Min * size);
        var viewport = new Rect(corner, Vector2.Round(camera.Viewport.Max * size) - corner);
        if (all.IsEmpty) return new ModelPass(first, list.Draws.Count, camera.Projection, viewport, Area: default, Color.White);

        var (min, max) = InView(all, camera);
        min = Vector2.Max(corner + Vector2.Truncate((min + Vector2.One) / 2 * viewport.Size) - new Vector2(2), corner);
        max = Vector2.Min(corner + Vector2.Truncate((max + Vector2.One) / 2 * viewport.Size) + new Vector2(3), viewport.Max);
        return new ModelPass(first, list.Draws.Count, ProjectionFor(all, camera), viewport, new Rect(min, max - min), tint);
    }

    private static bool IsShown(ModelRenderer model)
    {
        foreach (var material in model.DrawnMaterials)
        {
            if (FadeOf(material) > 0) return model.Mesh != null;
        }

        return false;
    }

    private static float FadeOf(Material material) => Math.Min(material.GetFloat("_Fade", otherwise: 1), 1);

    /// <summary>The part of the view, which runs from −1 to 1, that a box in the camera's space may cover.</summary>
    private static (Vector2 Min, Vector2 Max) InView(Box box, Camera camera)
    {
        var (min, max) = (box.Min.AsVector2() / camera.HalfView, box.Max.AsVector2() / camera.HalfView);
        if (!camera.Orthographic)
        {
            var (near, far) = (Math.Max(box.Min.Z, Camera.NearestInPerspective), Math.Max(box.Max.Z, Camera.NearestInPerspective));
            (min, max) = (Vector2.Min(min / near, min / far), Vector2.Max(max / near, max / far));
        }

        return (Vector2.Max(min, -Vector2.One), Vector2.Min(max, Vector2.One));
    }

    /// <summary>Lids lie a hair's breadth over the eyes, so the depth buffer is spent on the models alone.</summary>
    private static Matrix4x4 ProjectionFor(Box all, Camera camera)
    {
        var projection = camera.Projection;
        if (!camera.Orthographic)
        {
            var near = Math.Max(all.Min.Z / 2, Camera.NearestInPerspective);
            var far = Math.Max(all.Max.Z, near) * 2;
            return projection with { M33 = (far + near) / (far - near), M43 = -2 * far * near / (far - near) };
        }

        projection.M33 = 1 / (all.Max.Z - all.Min.Z + 1);
        projection.M43 = -(all.Min.Z + all.Max.Z) / 2 * projection.M33;
        return projection;
    }

    /// <returns>The box around it in the camera's space; empty if it is out of view, or scenery.</returns>
    private Box Add(ModelRenderer model, in Matrix4x4 view, Camera camera, ModelList list)
    {
        var posed = new PosedMesh(model.Mesh!, list.Numbers.Count, MathF.Abs(model.GameObject.WorldScale.Y));
        var box = Box.Empty;
        for (var bone = 0; bone < posed.Mesh.BoneBoxes.Length; bone++)
        {
            var matrix = model.MatrixOf(bone) * view;
            var columns = Matrix4x4.Transpose(matrix);
            list.Numbers.AddRange(columns.X, columns.Y, columns.Z);
            box = box.With(posed.Mesh.BoneBoxes[bone].Through(matrix));
        }

        Span<float> weights = stackalloc float[ModelList.MostShapes];
        if (model is SkinnedMeshRenderer skinned) skinned.ShapeWeights.AsSpan().TryCopyTo(weights);
        list.Numbers.AddRange(MemoryMarshal.Cast<float, Vector4>(weights));

        box = box.Grown(Margin * posed.Scale);
        var (min, max) = InView(box, camera);
        if (!(min.X < max.X && min.Y < max.Y)) return Box.Empty;

        var materials = model.DrawnMaterials;
        for (var i = 0; i < Math.Min(materials.Length, posed.Mesh.SubMeshes.Length); i++)
        {
            if (FadeOf(materials[i]) > 0) list.Draws.Add(new ModelDraw(posed, posed.Mesh.SubMeshes[i], SurfaceOf(materials[i])));
        }

        return materials[0].Shader == ModelShaders.Scenery ? Box.Empty : box;
    }

    private Surface SurfaceOf(Material material)
    {
        var finish = material.Shader switch
        {
            ModelShaders.MaskColor => Finish.Cloth,
            ModelShaders.Skin => Finish.Skin,
            ModelShaders.Hair => Finish.Hair,
            ModelShaders.Scenery => Finish.Scenery,
            _ => Finish.Unlit,
        };
        var name = material.GetFloat("_EyeMode") switch { 1 => "_SmallEyeTex", 2 => "_DarkTex", _ => "_MainTex" };
        var picture = Sample(material.GetTexture(name) ?? white, material.GetTextureOffset(name), material.GetTextureScale(name));

        var red = DyeOf(material, "_Color_R", "_Texture_R", "_R_isTexture");
        var green = DyeOf(material, "_Color_G", "_Texture_G", "_G_isTexture");
        var blue = DyeOf(material, "_Color_B", "_Texture_B", "_B_isTexture");
        var isDyed = red.Shows || green.Shows || blue.Shows;
        Sampled? mask = isDyed && material.GetTexture("_MaskTex") is { } areas ? Sample(areas, Vector2.Zero, Vector2.One) : null;
        return new Surface(finish, FadeOf(material), picture, mask, red, green, blue);
    }

    private Dye DyeOf(Material material, string color, string pattern, string isPattern)
    {
        if (material.GetFloat(isPattern) == 0) return new Dye(material.GetColor(color));
        if (material.GetTexture(pattern) is not { } texture) return default;
        return new Dye(Color.Clear, Sample(texture, Vector2.Zero, Vector2.One), material.GetTextureScale(pattern));
    }

    private Sampled Sample(Texture texture, Vector2 offset, Vector2 scale)
    {
        var place = textures.Place(texture);
        var (start, size) = (place.Origin + offset * place.Scale, scale * place.Scale);
        return new Sampled(place.Page, new Vector4(start, size.X, size.Y));
    }
}
