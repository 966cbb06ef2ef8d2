using System.Text;

namespace Engine;

/// <summary>The bytes of a packed archive: a mark, a count, and each file with its name and length.</summary>
public static class ArchiveFile
{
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
}
