using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A corner of a model, laid out as the graphics card reads it.</summary>
public struct MeshVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;

    /// <summary>Added to the light: −1 lies in shadow from every side.</summary>
    public float Shade;

    /// <summary>The share of the outline's width. Below 0 there is none, and the corner is seen through hair.</summary>
    public float Line;

    /// <summary>Places in <see cref="Mesh.BindPoses"/>.</summary>
    public FourBytes Bones;

    /// <summary>They add up to 255.</summary>
    public FourBytes Weights;
}

[InlineArray(4)]
public struct FourBytes
{
    private byte first;
}

/// <summary>The triangles of one material, as a range of <see cref="Mesh.Indices"/>.</summary>
public readonly record struct SubMesh(int FirstIndex, int IndexCount);

/// <summary>The vertices that a shape moves, and how far at its full weight.</summary>
public sealed record BlendShape(string Name, ushort[] Vertices, Vector3[] Shifts);

/// <summary>The triangles of a model. The cross product of a triangle's first two edges points outwards.</summary>
public sealed class Mesh : Asset
{
    public required MeshVertex[] Vertices { get; init; }

    public required ushort[] Indices { get; init; }

    public required SubMesh[] SubMeshes { get; init; }

    /// <summary>For each bone, the matrix from the mesh's space into the bone's at rest. A rigid mesh has none.</summary>
    public Matrix4x4[] BindPoses { get; init; } = [];

    public BlendShape[] BlendShapes { get; init; } = [];

    /// <summary>For each bone, the box around the vertices that it moves. A rigid mesh counts as having one bone.</summary>
    internal Box[] BoneBoxes => field ??= MeasureBones();

    private Box[] MeasureBones()
    {
        var boxes = new Box[Math.Max(1, BindPoses.Length)];
        Array.Fill(boxes, Box.Empty);
        foreach (ref readonly var vertex in Vertices.AsSpan())
        {
            for (var i = 0; i < 4; i++)
            {
                if (vertex.Weights[i] > 0) boxes[vertex.Bones[i]] = boxes[vertex.Bones[i]].With(new Box(vertex.Position, vertex.Position));
            }
        }

        return boxes;
    }
}
