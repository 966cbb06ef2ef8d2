namespace Engine;

/// <summary>Loaded data that all copies of a template share. It lives for as long as something refers to it.</summary>
public abstract class Asset
{
    public string Name { get; set; } = "";

    public override string ToString() => Name;
}

/// <summary>A file of plain text.</summary>
public sealed class TextAsset(string text) : Asset
{
    public string Text => text;
}

/// <summary>An asset as the content builder writes it. The extension of its name says how it is read.</summary>
public sealed record AssetFile(string FileName, byte[] Bytes)
{
    public string Name => Path.GetFileNameWithoutExtension(FileName);
}

/// <summary>A name is the last part of its path, without <c>.bundle</c>, upper and lower case alike.</summary>
public static class AssetName
{
    public const string ArchiveExtension = ".bundle";

    public static string Of(string path) => path[(path.LastIndexOf('/') + 1)..].Replace(ArchiveExtension, "");

    public static string Key(string path) => Of(path).ToLowerInvariant();

    /// <summary>Shelves are flat, so assets that are loaded as a folder carry it in their names: <c>csv.item</c>.</summary>
    public static string FolderPrefix(string folder) => Key(folder) + ".";

    /// <inheritdoc cref="FolderPrefix"/>
    public static string WithoutFolder(string name) => Key(name[(name.IndexOf('.') + 1)..]);
}
