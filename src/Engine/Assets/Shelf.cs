namespace Engine;

/// <summary>Assets by name: the built-in folder, or one archive. Each is read once and kept while anything refers to it.</summary>
public sealed class Shelf
{
    private readonly Dictionary<string, Entry> entries = [];
    private readonly Shelf? fallBack;

    private Shelf(Shelf? fallBack) => this.fallBack = fallBack;

    public IEnumerable<string> Names => entries.Keys;

    /// <summary>A folder that is missing is an empty shelf.</summary>
    public static Shelf OfFolder(string folder)
    {
        var shelf = new Shelf(fallBack: null);
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
            shelf.Add(path, () => new AssetFile(Path.GetFileName(path), File.ReadAllBytes(path)));
        return shelf;
    }

    /// <param name="fallBack">Where names are looked up that these files refer to but do not hold.</param>
    public static Shelf OfFiles(IEnumerable<AssetFile> files, Shelf? fallBack = null)
    {
        var shelf = new Shelf(fallBack);
        foreach (var file in files) shelf.Add(file.FileName, () => file);
        return shelf;
    }

    /// <summary>The names of one kind of file, without reading any.</summary>
    public IEnumerable<string> NamesOf(string extension) => Names.Where(name => entries[name].Extension == extension);

    public bool Has(string path) => entries.ContainsKey(AssetName.Key(path));

    /// <summary>Loads within the call. What is missing, damaged or of another kind gives nothing and one line in the log.</summary>
    public T? Load<T>(string path) where T : class
    {
        try
        {
            return Report<T>(path, Read(path), error: null);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return Report<T>(path, null, error);
        }
    }

    /// <summary>All of one kind in a folder (see <see cref="AssetName.FolderPrefix"/>), by name and within the call.</summary>
    public List<T> LoadAll<T>(string folder) where T : class =>
    [
        .. Names.Where(name => name.StartsWith(AssetName.FolderPrefix(folder))).Order().Select(Load<object>).OfType<T>(),
    ];

    /// <summary>As <see cref="Load{T}"/>, on a worker. It never ends with an error.</summary>
    public Pending<T> LoadAsync<T>(string path) where T : class
    {
        var result = new Pending<T>();
        Host.Current.Workers.Run(() => Read(path)).Then(read => result.Finish(Report<T>(path, read.Value, read.Error)));
        return result;
    }

    /// <summary>For any thread: null for an unknown name, an exception for a damaged file, and nothing in the log.</summary>
    public object? Read(string path) =>
        entries.TryGetValue(AssetName.Key(path), out var entry) ? entry.Read(AssetName.Of(path), this) : fallBack?.Read(path);

    /// <summary>An asset as the kind that is asked for: a picture serves as a sprite, a template as one of its root's components.</summary>
    public static object? As(Type kind, object? asset) => asset switch
    {
        _ when kind.IsInstanceOfType(asset) => asset,
        Texture texture when kind == typeof(Sprite) => texture.Sprite,
        GameObject template => Array.Find(template.ComponentArray, kind.IsInstanceOfType),
        _ => null,
    };

    private static T? Report<T>(string path, object? asset, Exception? error) where T : class
    {
        if (As(typeof(T), asset) is T found) return found;
        Log.Error($"{path}: {error?.Message ?? (asset is null ? "no such asset" : $"not a {typeof(T).Name}")}");
        return null;
    }

    private void Add(string fileName, Func<AssetFile> open) =>
        entries[AssetName.Key(Path.GetFileNameWithoutExtension(fileName))] = new Entry(Path.GetExtension(fileName), open);

    private sealed class Entry(string extension, Func<AssetFile> open)
    {
        private readonly Lock reading = new();
        private readonly WeakReference<object?> loaded = new(null);

        public string Extension => extension;

        public object Read(string name, Shelf shelf)
        {
            if (reading.IsHeldByCurrentThread) throw new InvalidDataException($"{name} refers to itself");
            lock (reading)
            {
                if (loaded.TryGetTarget(out var known)) return known;
                var read = AssetFormats.Read(open(), shelf);
                if (read is Asset asset) asset.Name = name;
                loaded.SetTarget(read);
                return read;
            }
        }
    }
}
