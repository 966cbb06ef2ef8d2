using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The bytes of built meshes and clips. Arrays lie in them as in memory, so reading is little more than copying.</summary>
public static class ModelFiles
{
    public const string MeshExtension = ".mesh";
    public const string ClipExtension = ".clip";

    /// <summary>Shared by the many bones that only turn.</summary>
    private static readonly Keys<Vector3> Unmoved = new([0], [Vector3.Zero]);

    public static AssetFile Write(string name, Mesh mesh) => Write(name + MeshExtension, writer =>
    {
        writer.WriteArray(mesh.Vertices);
        writer.WriteArray(mesh.Indices);
        writer.WriteArray(mesh.SubMeshes);
        writer.WriteArray(mesh.BindPoses);
        writer.Write(mesh.BlendShapes.Length);
        foreach (var shape in mesh.BlendShapes)
        {
            writer.Write(shape.Name);
            writer.WriteArray(shape.Vertices);
            writer.WriteArray(shape.Shifts);
        }
    });

    public static AssetFile Write(string name, AnimationClip clip) => Write(name + ClipExtension, writer =>
    {
        writer.Write(clip.Length);
        writer.Write(clip.Hold);
        writer.WriteArray(clip.Events);
        writer.Write(clip.Tracks.Length);
        foreach (var track in clip.Tracks)
        {
            writer.Write(track.Bone);
            writer.WriteArray(track.Rotations.Times);
            writer.WriteArray(Array.ConvertAll(track.Rotations.Values, PackedRotation.Of));
            writer.WriteArray(track.Shifts.Times);
            writer.WriteArray(track.Shifts.Values);
        }
    });

    internal static Mesh ReadMesh(byte[] bytes) => Read(bytes, reader =>
    {
        var mesh = new Mesh
        {
            Vertices = reader.ReadArray<MeshVertex>(),
            Indices = reader.ReadArray<ushort>(),
            SubMeshes = reader.ReadArray<SubMesh>(),
            BindPoses = reader.ReadArray<Matrix4x4>(),
            BlendShapes = reader.ReadEach(() =>
                new BlendShape(reader.ReadString(), reader.ReadArray<ushort>(), reader.ReadArray<Vector3>())),
        };
        return IsWhole(mesh) ? mesh : throw Damaged();
    });

    internal static AnimationClip ReadClip(byte[] bytes) => Read(bytes, reader => new AnimationClip
    {
        Length = reader.ReadSingle(),
        Hold = reader.ReadSingle(),
        Events = reader.ReadArray<AnimationEvent>(),
        Tracks = reader.ReadEach(() => new BoneTrack(
            reader.ReadString(),
            KeysOf(reader.ReadArray<float>(), Array.ConvertAll(reader.ReadArray<PackedRotation>(), packed => packed.Rotation)),
            ShiftsOf(reader.ReadArray<float>(), reader.ReadArray<Vector3>()))),
    });

    private static InvalidDataException Damaged() => new("the model is damaged");

    private static Keys<Vector3> ShiftsOf(float[] times, Vector3[] shifts) =>
        times is [0] && shifts is [{ X: 0, Y: 0, Z: 0 }] ? Unmoved : KeysOf(times, shifts);

    private static Keys<T> KeysOf<T>(float[] times, T[] values) =>
        times.Length > 0 && times.Length == values.Length ? new(times, values) : throw Damaged();

    // The graphics card would read beyond its buffers without a word.
    private static bool IsWhole(Mesh mesh)
    {
        return AreVertices(mesh.Indices)
            && mesh.BlendShapes.All(shape => shape.Shifts.Length == shape.Vertices.Length && AreVertices(shape.Vertices))
            && mesh.SubMeshes.All(part => (long)(uint)part.FirstIndex + (uint)part.IndexCount <= mesh.Indices.Length);

        bool AreVertices(ushort[] indices) => indices is [] || indices.Max() < mesh.Vertices.Length;
    }

    private static AssetFile Write(string fileName, Action<BinaryWriter> write)
    {
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes)) write(writer);
        return new(fileName, bytes.ToArray());
    }

    private static T Read<T>(byte[] bytes, Func<BinaryReader, T> read)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        try
        {
            return read(reader);
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            throw Damaged();
        }
    }

    private static void WriteArray<T>(this BinaryWriter writer, T[] items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }

    private static int ReadCount(this BinaryReader reader, int bytesEach)
    {
        var count = reader.ReadUInt32();
        return count * bytesEach <= reader.BaseStream.Length - reader.BaseStream.Position ? (int)count : throw Damaged();
    }

    private static T[] ReadArray<T>(this BinaryReader reader) where T : unmanaged
    {
        var items = GC.AllocateUninitializedArray<T>(reader.ReadCount(Unsafe.SizeOf<T>()));
        reader.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }

    private static T[] ReadEach<T>(this BinaryReader reader, Func<T> read) =>
        [.. Enumerable.Range(0, reader.ReadCount(bytesEach: 1)).Select(_ => read())];

    private readonly record struct PackedRotation(short X, short Y, short Z, short W)
    {
        public Quaternion Rotation => Quaternion.Normalize(new(X, Y, Z, W));

        public static PackedRotation Of(Quaternion rotation)
        {
            var whole = Vector4.Round(rotation.AsVector4() * short.MaxValue);
            return new((short)whole.X, (short)whole.Y, (short)whole.Z, (short)whole.W);
        }
    }
}
