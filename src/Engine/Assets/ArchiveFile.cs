using System.Buffers.Binary;
using System.Text;

namespace Engine;

/// <summary>The bytes of a packed archive: a mark, a count, and each file with its name and length.</summary>
public static class ArchiveFile
{
    private static readonly uint[] CrcTables = MakeCrcTables();

    private static ReadOnlySpan<byte> Mark => "PACK"u8;

    public static byte[] Write(IReadOnlyCollection<AssetFile> files)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(Mark);
        writer.Write(files.Count);
        foreach (var file in files)
        {
            writer.Write(file.FileName);
            writer.Write(file.Bytes.Length);
            writer.Write(file.Bytes);
        }

        return bytes.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no archive, or not a whole one.</exception>
    public static List<AssetFile> Read(byte[] bytes)
    {
        if (!bytes.AsSpan().StartsWith(Mark)) throw new InvalidDataException("not an archive");
        using var reader = new BinaryReader(new MemoryStream(bytes, Mark.Length, bytes.Length - Mark.Length), Encoding.UTF8);
        try
        {
            List<AssetFile> files = [];
            for (var left = reader.ReadInt32(); left > 0; left--)
            {
                var name = reader.ReadString();
                var length = reader.ReadUInt32();
                if (length > reader.BaseStream.Length - reader.BaseStream.Position) throw new EndOfStreamException();
                files.Add(new AssetFile(name, reader.ReadBytes((int)length)));
            }

            return files;
        }
        catch (Exception error) when (error is IOException or FormatException)
        {
            throw new InvalidDataException("the archive is cut off or damaged", error);
        }
    }

    /// <summary>The usual CRC-32, eight bytes at a time.</summary>
    public static uint Crc(ReadOnlySpan<byte> bytes)
    {
        var (crc, tables) = (uint.MaxValue, CrcTables);
        for (; bytes.Length >= 8; bytes = bytes[8..])
        {
            var block = BinaryPrimitives.ReadUInt64LittleEndian(bytes) ^ crc;
            crc = tables[7 * 256 + (byte)block] ^ tables[6 * 256 + (byte)(block >> 8)]
                ^ tables[5 * 256 + (byte)(block >> 16)] ^ tables[4 * 256 + (byte)(block >> 24)]
                ^ tables[3 * 256 + (byte)(block >> 32)] ^ tables[2 * 256 + (byte)(block >> 40)]
                ^ tables[256 + (byte)(block >> 48)] ^ tables[(byte)(block >> 56)];
        }

        foreach (var next in bytes) crc = tables[(byte)(crc ^ next)] ^ crc >> 8;
        return ~crc;
    }

    private static uint[] MakeCrcTables()
    {
        var tables = new uint[8 * 256];
        for (var i = 0; i < tables.Length; i++)
        {
            var crc = i < 256 ? (uint)i : tables[i - 256];
            for (var bit = 0; bit < 8; bit++) crc = crc >> 1 ^ (crc & 1) * 0xEDB88320;
            tables[i] = crc;
        }

        return tables;
    }
}
