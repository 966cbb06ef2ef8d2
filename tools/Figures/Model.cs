using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>The shaders of characters.</summary>
internal enum Shading { MaskColor, Skin, Hair, Eye }

/// <summary>A material: its shader and its pictures by property.</summary>
internal sealed record Coat(string Name, Shading Shading, Painting Colour, params (string Property, Painting Picture)[] More)
{
    public const string Mask = "_MaskTex";

    public static Coat Of(string name, Cloth cloth) => new(name, Shading.MaskColor, cloth.Colour, (Mask, cloth.Mask));
}

/// <summary>A finished mesh in the game's units, with a material for each sub-mesh.</summary>
internal sealed record Model(string Name, Mesh Mesh, Coat[] Coats)
{
    /// <param name="place">From the sculptures' millimetres to millimetres in the model's own space.</param>
    /// <param name="bones">Those that the sculptures are bound to.</param>
    /// <param name="shapes">For each blend shape, the first sculpture as it looks at full weight.</param>
    public static Model Of(
        string name, Func<Vector3, Vector3> place, (Sculpture Shape, Coat Coat)[] parts,
        IEnumerable<Bone>? bones = null, IEnumerable<(string Name, Sculpture Shape)>? shapes = null)
    {
        List<MeshVertex> vertices = [];
        List<ushort> indices = [];
        List<SubMesh> subMeshes = [];
        foreach (var (shape, _) in parts)
        {
            subMeshes.Add(new(indices.Count, shape.Triangles.Count));
            indices.AddRange(shape.Triangles.Select(corner => checked((ushort)(vertices.Count + corner))));
            vertices.AddRange(shape.Corners.Select(corner => VertexOf(corner, place(corner.Position) * Millimetre)));
        }

        var mesh = new Mesh
        {
            Vertices = [.. vertices],
            Indices = [.. indices],
            SubMeshes = [.. subMeshes],
            BindPoses = [.. (bones ?? []).Select(bone => Matrix4x4.CreateTranslation(-place(bone.Root) * Millimetre))],
            BlendShapes = [.. (shapes ?? []).Select(shape => Difference(shape.Name, shape.Shape))],
        };
        return new(name, mesh, [.. parts.Select(part => part.Coat)]);

        BlendShape Difference(string shapeName, Sculpture changed)
        {
            var moved = changed.Corners
                .Select((corner, i) => (Vertex: (ushort)i, Shift: place(corner.Position) * Millimetre - vertices[i].Position))
                .Where(change => change.Shift != Vector3.Zero)
                .ToList();
            return new(shapeName, [.. moved.Select(change => change.Vertex)], [.. moved.Select(change => change.Shift)]);
        }
    }

    private static MeshVertex VertexOf(Corner corner, Vector3 position)
    {
        var vertex = new MeshVertex { Position = position, Normal = corner.Normal, Uv = corner.Uv };
        (vertex.Shade, vertex.Line) = (corner.Shade, corner.Line);

        // Rounding the running sum makes the weights add up exactly.
        var (sum, given) = (0f, 0);
        for (var i = 0; i < 4; i++)
        {
            sum += corner.Binding.Weights[i];
            vertex.Bones[i] = (byte)corner.Binding.Bones[i];
            vertex.Weights[i] = (byte)(MathF.Round(sum * 255) - given);
            given += vertex.Weights[i];
        }

        return vertex;
    }
}
