using System.IO.Hashing;
using System.Text;
using Engine;

namespace ContentBuilder;

/// <summary>Where one job puts its results. Both shelves are flat, and their file names are in lower case.</summary>
internal sealed class Output(string folder)
{
    public const string BuiltInFolder = "builtin";
    public const string PackedFolder = "packed";

    /// <summary>What was written, counted from the content folder.</summary>
    public List<string> Files { get; } = [];

    /// <summary>Installs a file with the game.</summary>
    public void BuiltIn(AssetFile file) => Write(BuiltInFolder, file.FileName, file.Bytes);

    /// <summary>Packs an archive named like its main asset. What it refers to and does not hold must be built in.</summary>
    public void Packed(AssetFile main, params IEnumerable<AssetFile> referred)
    {
        var archive = ArchiveFile.Write([main, .. referred]);
        var name = main.Name + AssetName.ArchiveExtension;
        Write(PackedFolder, name, archive);
        var manifest = $"CRC: {Crc32.HashToUInt32(archive)}\nSize: {archive.Length}\n";
        Write(PackedFolder, name + ".manifest", Encoding.UTF8.GetBytes(manifest));
    }

    private void Write(string shelf, string fileName, byte[] bytes)
    {
        var path = $"{shelf}/{fileName.ToLowerInvariant()}";
        File.WriteAllBytes(Path.Combine(folder, path), bytes);
        lock (Files) Files.Add(path);
    }
}

/// <summary>The built content, as the game will read it.</summary>
internal sealed class Shelves(string folder)
{
    public Shelf BuiltIn { get; } = Shelf.OfFolder(Path.Combine(folder, Output.BuiltInFolder));

    /// <summary>The archive of that name, or null.</summary>
    public Shelf? Packed(string name)
    {
        var path = Path.Combine(folder, Output.PackedFolder, AssetName.Key(name) + AssetName.ArchiveExtension);
        return File.Exists(path) ? Shelf.OfFiles(ArchiveFile.Read(File.ReadAllBytes(path)), BuiltIn) : null;
    }
}
