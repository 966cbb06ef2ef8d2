using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>The downloaded archives on disk, one copy of each. Safe on any thread.</summary>
/// <remarks>Each file ends with its version and its CRC, which tell a damaged copy from one that is merely not the wanted one.</remarks>
public sealed class ArchiveCache(string folder, IDevice device)
{
    /// <summary>What it leaves free, since archives can be had again and the player's saves cannot.</summary>
    public const long RoomForSaves = 50 * 1024 * 1024;

    private const int TailSize = 8;

    private readonly ConcurrentDictionary<string, Lock> locks = new();

    public string Folder => folder;

    /// <summary>Of its drive.</summary>
    public long FreeSpace => device.FreeSpace(folder);

    /// <summary>The archive's bytes, or null if the cache holds none that fit. A damaged copy is deleted.</summary>
    public byte[]? Read(string name, int version, uint? crc)
    {
        var path = PathOf(name);
        lock (LockOf(path))
        {
            if (!File.Exists(path)) return null;
            using (var file = File.OpenHandle(path))
            {
                var archive = GC.AllocateUninitializedArray<byte>((int)Math.Max(0, RandomAccess.GetLength(file) - TailSize));
                var tail = new byte[TailSize];
                var isWhole = RandomAccess.Read(file, [archive, tail], 0) == archive.Length + TailSize;
                var storedCrc = BinaryPrimitives.ReadUInt32LittleEndian(tail.AsSpan(4));
                if (isWhole && storedCrc == Crc32.HashToUInt32(archive))
                    return BinaryPrimitives.ReadInt32LittleEndian(tail) == version && storedCrc == (crc ?? storedCrc) ? archive : null;
            }

            File.Delete(path);
            return null;
        }
    }

    /// <exception cref="IOException">It could not be written, or would take the room for the saves.</exception>
    public void Write(string name, int version, uint crc, byte[] archive)
    {
        if (FreeSpace < RoomForSaves + archive.Length) throw new IOException("the disk is nearly full");
        var tail = new byte[TailSize];
        BinaryPrimitives.WriteInt32LittleEndian(tail, version);
        BinaryPrimitives.WriteUInt32LittleEndian(tail.AsSpan(4), crc);
        var path = PathOf(name);
        lock (LockOf(path)) SafeFile.Write(path, [.. archive, .. tail]);
    }

    private Lock LockOf(string path) => locks.GetOrAdd(path, _ => new Lock());

    /// <summary>Names come from the server, so none of their letters gets into a path.</summary>
    private string PathOf(string name) =>
        Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(AssetName.Key(name))), 0, 16));
}
