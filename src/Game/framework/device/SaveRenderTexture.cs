/// <summary>Takes up to six photos of what the photo cameras draw, and keeps each as a file too.</summary>
public sealed class SaveRenderTexture : Component
{
    public const int m_cnShotMax = 6;

    public RenderTexture m_renderTextureRefMain = null!;
    public RenderTexture m_renderTextureRefTmb = null!;

    private readonly List<Texture> m_texMain = [];
    private readonly List<Texture> m_texTmb = [];
    private readonly Dictionary<Texture, Pending<bool>> files = [];
    private int lastFileNumber;

    public enum E_TYPE { MAIN, TMB }

    public int ShotDataNum => m_texMain.Count;

    /// <summary>The file of a photo is still on its way to the disk.</summary>
    public bool IsSaving => files.Values.Any(file => !file.IsDone);

    /// <summary>Dialogs show a photo much smaller than it is, so it gets the smaller levels that keep its lines smooth.</summary>
    public static Texture CreateTexture2D(RenderTexture source)
    {
        var photo = Host.Current.Photograph(source);
        return new(photo.Width, photo.Height, photo.Pixels, photo.Info with { Use = TextureUse.Shrunk });
    }

    /// <inheritdoc cref="SavePngSetAllPath"/>
    public static Pending<bool> SavePng(Texture photo, string fileName) => SavePngSetAllPath(photo, PhotoPath(fileName));

    /// <returns>Whether the file was written, a few frames later. A failure is logged.</returns>
    public static Pending<bool> SavePngSetAllPath(Texture photo, string path) => Host.Current.Workers
        .Run(() =>
        {
            SafeFile.Write(path, photo.ToPng());
            return true;
        })
        .Then(saved =>
        {
            if (saved.Error != null) Log.Error($"The photo could not be saved as {path}: {saved.Error.Message}");
        });

    /// <returns>False if all slots are taken. A photo whose file cannot be written still gets its slot.</returns>
    public bool Screenshot()
    {
        if (ShotDataNum == m_cnShotMax) return false;
        m_texMain.Add(CreateTexture2D(m_renderTextureRefMain));
        m_texTmb.Add(CreateTexture2D(m_renderTextureRefTmb));
        files[m_texMain[^1]] = SavePng(m_texMain[^1]);
        return true;
    }

    public Texture? GetTexture2D(E_TYPE kind, int index) => (kind == E_TYPE.MAIN ? m_texMain : m_texTmb).ElementAtOrDefault(index);

    /// <summary>The folder that holds the file of a main picture; null unless that has been written.</summary>
    public string? FolderOf(Texture photo) => files.GetValueOrDefault(photo) is { Value: true } ? AndroidDataPath.externalCachePath : null;

    /// <summary>Frees the slots. The files stay.</summary>
    public void DeleteScreenshot()
    {
        m_texMain.Clear();
        m_texTmb.Clear();
        files.Clear();
    }

    /// <inheritdoc cref="SavePngSetAllPath"/>
    public Pending<bool> SavePng(Texture photo)
    {
        // The number never starts again: a file of this very second may still be on its way to the disk.
        string name;
        do name = $"Screenshot_{Time.LocalNow:yyyyMMdd_HHmmss}_{++lastFileNumber:000}";
        while (File.Exists(PhotoPath(name)));
        return SavePng(photo, name);
    }

    private static string PhotoPath(string fileName) => Path.Combine(AndroidDataPath.externalCachePath, fileName + ".png");
}
