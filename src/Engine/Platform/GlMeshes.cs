using Silk.NET.OpenGL;

namespace Engine.Platform;

/// <summary>The OpenGL objects behind meshes. They are made when a mesh is first drawn, and go when it has not been for a while.</summary>
internal sealed unsafe class GlMeshes(GL gl)
{
    private const int PaintingsToKeep = 90;

    private readonly Dictionary<Mesh, Entry> entries = [];

    /// <summary>Makes it the mesh that is drawn next, and lets shaders read the shifts of its blend shapes, shape after shape.</summary>
    /// <returns>How many of its first vertices the shapes move.</returns>
    public int Bind(Mesh mesh, int unitOfShapes)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unitOfShapes);
        if (!entries.TryGetValue(mesh, out var entry)) entry = entries[mesh] = Send(mesh);
        entry.UnusedFor = 0;
        gl.BindVertexArray(entry.Layout);
        gl.BindTexture(GLEnum.TextureBuffer, entry.Shapes);
        return entry.ShapedVertices;
    }

    /// <summary>Once after each painting.</summary>
    public void DropUnused()
    {
        foreach (var (mesh, entry) in entries)
        {
            if (++entry.UnusedFor <= PaintingsToKeep) continue;
            gl.DeleteVertexArray(entry.Layout);
            gl.DeleteTexture(entry.Shapes);
            gl.DeleteBuffers(entry.Buffers);
            entries.Remove(mesh);
        }
    }

    private Entry Send(Mesh mesh)
    {
        var layout = gl.GenVertexArray();
        gl.BindVertexArray(layout);
        var vertices = Buffer(GLEnum.ArrayBuffer, mesh.Vertices);
        var indices = Buffer(GLEnum.ElementArrayBuffer, mesh.Indices);
        Attribute(0, size: 3, GLEnum.Float, offset: 0);
        Attribute(1, size: 3, GLEnum.Float, offset: 12);
        Attribute(2, size: 4, GLEnum.Float, offset: 24);
        Attribute(3, size: 4, GLEnum.UnsignedByte, offset: 40);
        Attribute(4, size: 4, GLEnum.UnsignedByte, offset: 44);

        var shaped = mesh.BlendShapes.SelectMany(shape => shape.Vertices).Select(vertex => vertex + 1).DefaultIfEmpty().Max();
        var shifts = new Vector4[Math.Max(1, shaped * mesh.BlendShapes.Length)];
        foreach (var (i, shape) in mesh.BlendShapes.Index())
        {
            foreach (var (vertex, shift) in shape.Vertices.Zip(shape.Shifts)) shifts[i * shaped + vertex] = shift.AsVector4();
        }

        var (shapes, shiftBuffer) = (gl.GenTexture(), Buffer(GLEnum.TextureBuffer, shifts));
        gl.BindTexture(GLEnum.TextureBuffer, shapes);
        gl.TexBuffer(GLEnum.TextureBuffer, GLEnum.Rgba32f, shiftBuffer);
        return new Entry(layout, shapes, shaped, [vertices, indices, shiftBuffer]);
    }

    private uint Buffer<T>(GLEnum target, T[] values) where T : unmanaged
    {
        var buffer = gl.GenBuffer();
        gl.BindBuffer(target, buffer);
        gl.BufferData<T>(target, values, GLEnum.StaticDraw);
        return buffer;
    }

    private void Attribute(uint location, int size, GLEnum type, int offset)
    {
        gl.EnableVertexAttribArray(location);
        gl.VertexAttribPointer(location, size, type, normalized: false, (uint)sizeof(MeshVertex), (void*)offset);
    }

    private sealed record Entry(uint Layout, uint Shapes, int ShapedVertices, uint[] Buffers)
    {
        public int UnusedFor { get; set; }
    }
}
