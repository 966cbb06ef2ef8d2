namespace Engine;

/// <summary>An archive in memory. Its main asset, the one named like it, is decoded and stays so.</summary>
public sealed record Archive(Shelf Shelf, object? MainAsset)
{
    /// <summary>For any thread.</summary>
    public static Archive Open(Shelf shelf, string name) => new(shelf, shelf.Read(name));
}

/// <summary>Which archive is wanted. Size and CRC are checked where they are known.</summary>
public sealed record ArchiveOrder(string Url, string Name, int Version, uint? Crc = null, long? Size = null);

/// <summary>Gets an archive from the cache, else from the server into the cache. Whoever asks counts the seconds and aborts.</summary>
public sealed class ArchiveRequest : IWaitable
{
    private readonly ArchiveCache cache = Host.Current.Archives;
    private readonly Shelf builtIn = Host.Current.BuiltIn;
    private readonly ArchiveOrder order;
    private readonly bool opens;
    private HttpRequest? download;
    private bool isChecking;
    private bool hasEnded;

    private ArchiveRequest(ArchiveOrder order, bool opens)
    {
        (this.order, this.opens) = (order, opens);
        Host.Current.Workers.Run(ReadCache).Then(cached =>
        {
            // Whatever is wrong with the copy in the cache, the server has another.
            if (cached.Value != null) End(cached.Value, null);
            else if (!hasEnded) download = HttpRequest.Get(order.Url);
        });
    }

    /// <summary>Ask it once a frame: that is also what moves the request on.</summary>
    public bool IsDone
    {
        get
        {
            if (download is { IsDone: true } && !isChecking && !hasEnded) Check(download);
            return hasEnded;
        }
    }

    /// <summary>Only after a <see cref="Load"/> that went well.</summary>
    public Archive? Archive { get; private set; }

    public string? Error { get; private set; }

    /// <summary>It has asked the server and heard nothing.</summary>
    public bool IsUnanswered => download is { IsDone: true, IsAnswered: false };

    public float Progress => hasEnded && Error == null ? 1 : download?.Progress ?? 0;

    /// <summary>Brings it into memory. A disk without room costs only the copy in the cache.</summary>
    public static ArchiveRequest Load(ArchiveOrder order) => new(order, opens: true);

    /// <summary>Only fills the cache.</summary>
    public static ArchiveRequest Download(ArchiveOrder order) => new(order, opens: false);

    public void Abort(string error)
    {
        download?.Abort();
        End(null, error);
    }

    private void Check(HttpRequest answer)
    {
        isChecking = true;
        if (answer.Status != 200) End(null, answer.Error ?? $"HTTP {answer.Status}");
        else Host.Current.Workers.Run(() => Store(answer.Body)).Then(stored => End(stored.Value, stored.Error?.Message));
    }

    private void End(Outcome? outcome, string? error)
    {
        if (hasEnded) return;
        (hasEnded, Archive, Error) = (true, outcome?.Archive, error);
        if (outcome?.NotKept != null) Log.Warning($"{order.Name} is not kept in the cache: {outcome.NotKept}");
    }

    private Outcome? ReadCache() => cache.Read(order.Name, order.Version, order.Crc) is { } bytes ? new Outcome(Open(bytes)) : null;

    private Outcome Store(byte[] bytes)
    {
        if (order.Size is { } size && size != bytes.Length) throw new InvalidDataException($"{bytes.Length} bytes came in place of {size}");
        var crc = ArchiveFile.Crc(bytes);
        if (order.Crc is { } wanted && wanted != crc) throw new InvalidDataException($"CRC Mismatch: {crc} in place of {wanted}");

        var archive = Open(bytes);
        try
        {
            cache.Write(order.Name, order.Version, crc, bytes);
            return new Outcome(archive);
        }
        catch (Exception error) when (opens && error is IOException or UnauthorizedAccessException)
        {
            return new Outcome(archive, NotKept: error.Message);
        }
    }

    /// <summary>A download is unpacked too: without a CRC nothing else shows that it is whole.</summary>
    private Archive? Open(byte[] bytes)
    {
        var files = ArchiveFile.Read(bytes);
        return opens ? Archive.Open(Shelf.OfFiles(files, builtIn), order.Name) : null;
    }

    private sealed record Outcome(Archive? Archive, string? NotKept = null);
}
