using System.IO.Hashing;
using System.Text;

namespace Engine;

/// <summary>An archive in memory. Its main asset, the one named like it, is decoded and stays so.</summary>
public sealed record Archive(Shelf Shelf, object? MainAsset)
{
    /// <summary>For any thread.</summary>
    public static Archive Open(Shelf shelf, string name) => new(shelf, shelf.Read(name));
}

/// <summary>What an archive must be like. Each is checked where it is known.</summary>
public readonly record struct ArchiveCheck(uint? Crc, long? Size);

/// <summary>Which archive is wanted.</summary>
public sealed record ArchiveOrder(string Url, string Name, int Version)
{
    /// <summary>
    /// Reads, on any thread, the manifest that lies beside the archive; its text is null where the server gave none.
    /// Without a reader no manifest is asked for, and nothing is checked.
    /// </summary>
    public Func<string?, ArchiveCheck>? ReadManifest { get; init; }
}

/// <summary>Gets an archive from the cache, else from the server into the cache. Whoever asks counts the seconds and aborts.</summary>
/// <remarks>What follows an answer is done by the worker that received it, so only the transfers cost a frame each.</remarks>
public sealed class ArchiveRequest : IWaitable
{
    private readonly ArchiveCache cache = Host.Current.Archives;
    private readonly Shelf builtIn = Host.Current.BuiltIn;
    private readonly ArchiveOrder order;
    private readonly bool opens;
    private readonly IEnumerator<IWaitable> stages;
    private HttpRequest? manifest;
    private HttpRequest? download;
    private bool hasEnded;

    // A worker writes these two, and the main thread reads them only after that worker's stage is done.
    private ArchiveCheck check;
    private Outcome? outcome;

    private ArchiveRequest(ArchiveOrder order, bool opens)
    {
        (this.order, this.opens) = (order, opens);
        (stages = Stages()).MoveNext();
    }

    /// <summary>Ask it once a frame: that is also what moves the request on.</summary>
    public bool IsDone
    {
        get
        {
            while (!hasEnded && stages.Current.IsDone) stages.MoveNext();
            return hasEnded;
        }
    }

    /// <summary>Only after a <see cref="Load"/> that went well.</summary>
    public Archive? Archive { get; private set; }

    public string? Error { get; private set; }

    /// <summary>The manifest's text, once the server has given one.</summary>
    public string? Manifest => manifest == null ? null : TextOf(manifest.Status, manifest.Body);

    /// <summary>It has failed because the server said nothing.</summary>
    public bool IsUnanswered => Error != null && (download ?? manifest) is { IsAnswered: false };

    public float Progress => hasEnded && Error == null ? 1 : download?.Progress ?? 0;

    /// <summary>Brings it into memory. A disk without room costs only the copy in the cache.</summary>
    public static ArchiveRequest Load(ArchiveOrder order) => new(order, opens: true);

    /// <summary>Only fills the cache.</summary>
    public static ArchiveRequest Download(ArchiveOrder order) => new(order, opens: false);

    public void Abort(string error)
    {
        (download ?? manifest)?.Abort();
        End(new Outcome(Error: error));
    }

    private static string? TextOf(int status, byte[] body) => status == 200 ? Encoding.UTF8.GetString(body) : null;

    private static Outcome? Attempt(Func<Outcome?> work)
    {
        try
        {
            return work();
        }
        catch (Exception error)
        {
            return new Outcome(Error: error.Message);
        }
    }

    private IEnumerator<IWaitable> Stages()
    {
        if (order.ReadManifest != null)
            yield return manifest = HttpRequest.Get(order.Url + ".manifest", (status, body) => outcome = ReadCache(TextOf(status, body)));
        if (manifest is not { IsAnswered: true }) yield return Host.Current.Workers.Run(() => outcome = ReadCache(manifestText: null));

        // Whatever is wrong with the copy in the cache, the server has another.
        if (outcome is not { Error: null })
            yield return download = HttpRequest.Get(order.Url, (status, body) => outcome = Attempt(() => Store(status, body)));
        End(download is { IsAnswered: false } ? new Outcome(Error: download.Error) : outcome!);
    }

    private void End(Outcome result)
    {
        if (hasEnded) return;
        (hasEnded, Archive, Error) = (true, result.Archive, result.Error);
        if (result.NotKept != null) Log.Warning($"{order.Name} is not kept in the cache: {result.NotKept}");
    }

    private Outcome? ReadCache(string? manifestText) => Attempt(() =>
    {
        check = order.ReadManifest?.Invoke(manifestText) ?? default;
        return cache.Read(order.Name, order.Version, check.Crc) is { } bytes ? new Outcome(Open(bytes)) : null;
    });

    private Outcome Store(int status, byte[] bytes)
    {
        if (status != 200) return new Outcome(Error: $"HTTP {status}");
        if (check.Size is { } size && size != bytes.Length) return new Outcome(Error: $"{bytes.Length} bytes came in place of {size}");
        var crc = Crc32.HashToUInt32(bytes);
        if (check.Crc is { } wanted && wanted != crc) return new Outcome(Error: $"CRC Mismatch: {crc} in place of {wanted}");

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

    private sealed record Outcome(Archive? Archive = null, string? Error = null, string? NotKept = null);
}
