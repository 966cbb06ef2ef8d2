using System.Text;

namespace Engine;

/// <summary>How each kind of built file becomes an asset or a template. Readers run on workers.</summary>
internal static class AssetFormats
{
    /// <param name="shelf">Where the names that the file refers to are looked up.</param>
    public static object Read(AssetFile file, Shelf shelf) => Path.GetExtension(file.FileName) switch
    {
        ModelFiles.ClipExtension => ModelFiles.ReadClip(file.Bytes),
        ModelFiles.MeshExtension => ModelFiles.ReadMesh(file.Bytes),
        PictureFile.Extension => PictureFile.Read(file.Bytes),
        SoundFile.Extension => SoundFile.Read(file.Bytes),
        TreeText.Extension => TreeLoader.Load(TreeText.Parse(Encoding.UTF8.GetString(file.Bytes), file.FileName), shelf),
        Typeface.Extension => new Typeface(file),
        ".txt" or ".json" or ".tsv" => new TextAsset(Encoding.UTF8.GetString(file.Bytes)),
        _ => throw new InvalidDataException($"{file.FileName}: unknown kind of file"),
    };
}
