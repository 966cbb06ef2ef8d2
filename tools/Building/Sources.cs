using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace ContentBuilder;

/// <summary>The repository as the builder reads it. Paths count from its root and use forward slashes.</summary>
internal sealed class Sources(string root)
{
    private readonly ConcurrentDictionary<string, string> hashes = new();

    /// <summary>Whether pictures carry their own name, so that a wrong one is easy to see.</summary>
    public bool PrintsNames { get; init; }

    /// <summary>The content folder that is being brought up to date, if any.</summary>
    public string? BuiltFolder { get; init; }

    /// <summary>The repository that this program was built in.</summary>
    public static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Solumea.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The content builder runs only inside the repository.");
        return folder.FullName;
    }

    public string FullPath(string path) => Path.Combine(root, path);

    public string Text(string path) => File.ReadAllText(FullPath(path));

    public byte[] Bytes(string path) => File.ReadAllBytes(FullPath(path));

    /// <summary>The files in a folder and below it, in a fixed order. Hidden ones, as a Mac leaves everywhere, are none of ours.</summary>
    public IEnumerable<string> Files(string folder, string pattern = "*") =>
        Directory.GetFiles(FullPath(folder), pattern, new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false })
            .Select(path => Path.GetRelativePath(root, path).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);

    /// <summary>The rows of a tab-separated table, by the names of its first line. Lines that start with # are comments.</summary>
    public List<TableRow> Table(string path)
    {
        var lines = Text(path).Split('\n').Index().Where(line => line.Item is not ("" or ['#', ..])).ToList();
        var columns = lines[0].Item.Split('\t');
        return [.. lines.Skip(1).Select(line => new TableRow(columns, line.Item.Split('\t'), $"{path}:{line.Index + 1}"))];
    }

    /// <summary>What an earlier build packed under this name, for a job that can use some of it again; or nothing.</summary>
    public List<AssetFile> BuiltBefore(string archive)
    {
        if (BuiltFolder is null) return [];
        var path = Path.Combine(BuiltFolder, Output.PackedFolder, AssetName.Key(archive) + AssetName.ArchiveExtension);
        try
        {
            return File.Exists(path) ? ArchiveFile.Read(File.ReadAllBytes(path)) : [];
        }
        catch (InvalidDataException)
        {
            return [];
        }
    }

    public string Hash(IEnumerable<string> paths, string settings = "")
    {
        var lines = paths.Select(path => $"{path} {hashes.GetOrAdd(path, HashOne)}").Append(settings);
        return Hash(Encoding.UTF8.GetBytes(string.Join('\n', lines)));
    }

    private static string Hash(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes), 0, 12);

    private string HashOne(string path) => Directory.Exists(FullPath(path)) ? Hash(Files(path)) : Hash(Bytes(path));
}

/// <summary>The cells of one line of a table, by the names of their columns.</summary>
internal sealed class TableRow(string[] columns, string[] cells, string place)
    : Dictionary<string, string>(columns.Select((column, i) => KeyValuePair.Create(column, cells.ElementAtOrDefault(i) ?? "")))
{
    public InvalidDataException Mistake(string what) => new($"{place}: {what}");
}
