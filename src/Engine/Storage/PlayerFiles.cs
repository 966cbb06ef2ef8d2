namespace Engine;

/// <summary>Another program has the data folder.</summary>
public sealed class FolderInUseException(string folder)
    : IOException($"The game is already running with the data in {folder}. Close it, or choose another folder.");

/// <summary>The small files of the data folder that must never be lost: saved in the background, twice, and with a checksum.</summary>
public sealed class PlayerFiles(string folder, Workers workers)
{
    private const string SecondCopy = ".bak";
    private const string Broken = ".broken";

    private readonly Dictionary<string, Slot> saved = [];

    /// <summary>The files that were brought back from their copy, until the player has been told.</summary>
    public List<string> Restored { get; } = [];

    /// <summary>Keeps a second program off the folder, whose saves would undo this one's. It ends with the process at the latest.</summary>
    /// <exception cref="FolderInUseException"/>
    public static IDisposable Claim(string folder)
    {
        var path = Path.Combine(folder, "running.lock");
        IDisposable? claim = null;
        try
        {
            BusyFile.WhenFree(() => claim = File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None));
            return claim!;
        }
        catch (IOException error) when (IsInUse(error))
        {
            throw new FolderInUseException(folder);
        }
    }

    /// <summary>Whether it says that another program keeps a file, or a part of it, for itself.</summary>
    public static bool IsInUse(Exception error) =>
        error.HResult is unchecked((int)0x80070020) or unchecked((int)0x80070021) or 11 or 35;      // Windows, Linux, macOS

    public string PathOf(string name) => Path.Combine(folder, name);

    /// <summary>What was saved last, from whichever copy is sound; else nothing. A damaged copy is set aside and written again.</summary>
    /// <param name="parse">Says that the bytes are damaged by throwing, as the JSON mapper and binary readers do.</param>
    /// <param name="isVital">The game must not go on without it: a file that cannot be had stays as it is, and is an exception.</param>
    /// <exception cref="IOException">Names the file, and what the player can do unless it is just in use.</exception>
    public T? Read<T>(string name, Func<byte[], T?> parse, bool isVital = false) where T : class
    {
        if (saved.TryGetValue(name, out var slot)) return slot.Latest is { } bytes ? parse(bytes) : null;

        var (main, copy) = (new StoredCopy(PathOf(name)), new StoredCopy(PathOf(name) + SecondCopy));
        // The main file is written first, so beside a copy with a checksum it cannot be one of an older version.
        var fromMain = main.IsSealed || !copy.IsSealed ? main.Parse(parse) : null;
        var value = fromMain ?? copy.Parse(parse);
        // Nothing is replaced or set aside beside a file that another program has open: that one may be the better of the two.
        if ((main.InUse ?? copy.InUse) is { } inUse) return isVital && (fromMain == null || !main.IsSealed) ? throw inUse : value;
        if (value == null)
        {
            if (isVital && (main.Exists || copy.Exists)) throw Refusal(main, copy);
            if (main.Exists || copy.Exists) Discard(name, main, copy);
            return null;
        }

        if (isVital && main.IsForbidden) throw Refusal(main, copy);
        var content = (fromMain != null ? main : copy).Content!;
        if (fromMain == null)
        {
            main.SetAside(Broken);
            Log.Warning($"{name} was damaged or missing. The game goes on from its copy.");
            Restored.Add(name);
        }
        else if (copy.Content == null || (!copy.IsSealed && !content.SequenceEqual(copy.Content)))
        {
            // Where nothing vouches for the main file, the copy may be the better of the two.
            copy.SetAside(main.IsSealed ? Broken : ".old");
        }

        if (!main.Holds(content) || !copy.Holds(content)) Put(name, content);
        return value;
    }

    /// <returns>Ends when the bytes, or newer ones, are on the disk; false after a failure, which goes to the log.</returns>
    public Pending<bool> Save(string name, byte[] bytes) => Put(name, bytes);

    /// <summary>Deletes the files whose names match a pattern such as "notes_*.dat".</summary>
    public void Delete(string pattern)
    {
        var onDisk = Directory.Exists(folder) ? Directory.GetFiles(folder, pattern, SearchOption.AllDirectories) : [];
        var unwritten = saved.Keys.Where(name => System.IO.Enumeration.FileSystemName.MatchesSimpleExpression(pattern, name));
        foreach (var name in onDisk.Select(path => Path.GetRelativePath(folder, path)).Union(unwritten).ToList()) Put(name, null);
    }

    /// <summary>Keeps damaged bytes under a name of their own, for whoever wants to rescue them.</summary>
    public void SetAside(string name, byte[] bytes) => InBackground(name + Broken, () =>
    {
        SafeFile.Write(StoredCopy.FreeName(PathOf(name + Broken)), bytes);
        return true;
    });

    private static IOException Refusal(params StoredCopy[] copies) => new(copies.FirstOrDefault(copy => copy.IsForbidden) is { } forbidden
        ? $"The game may not read {forbidden.Path}. Allow your user to read and write that file, then start again."
        : $"The data in {string.Join(" and ", copies.Where(copy => copy.Exists).Select(copy => copy.Path))} are damaged, and there is "
            + "no good copy. Put back a backup of your own, or move what is damaged out of the folder to start a new game.");

    private void Discard(string name, params StoredCopy[] copies)
    {
        foreach (var copy in copies) copy.SetAside(Broken);
        Put(name, null);
    }

    private Pending<bool> Put(string name, byte[]? bytes)
    {
        if (!saved.TryGetValue(name, out var slot)) saved[name] = slot = new Slot(PathOf(name));
        slot.Latest = bytes;
        return InBackground(name, slot.Write).Then(_ =>
        {
            if (slot.CopyError is { } error) Log.Warning($"{name} was saved, but not its copy: {error.Message}");
        });
    }

    private Pending<bool> InBackground(string name, Func<bool> write) => workers.Run(write).Then(result =>
    {
        if (result.Error != null) Log.Error($"{name} was not saved: {result.Error.Message}");
    });

    /// <summary>Workers run in any order, so each writes whatever is newest when its turn comes.</summary>
    private sealed class Slot(string path)
    {
        public volatile byte[]? Latest;

        /// <summary>Why the last save has no copy. The next save or start makes up for it.</summary>
        public volatile Exception? CopyError;

        private readonly Lock turn = new();
        private byte[]? written;

        public bool Write()
        {
            lock (turn)
            {
                var bytes = Latest;
                CopyError = null;
                if (bytes == null)
                {
                    File.Delete(path + SecondCopy);
                    File.Delete(path);
                }
                else if (bytes != written)
                {
                    var withChecksum = StoredCopy.Seal(bytes);
                    SafeFile.Write(path, withChecksum);
                    try
                    {
                        SafeFile.Write(path + SecondCopy, withChecksum);
                    }
                    catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                    {
                        CopyError = error;
                        return true;
                    }
                }

                written = bytes;
                return true;
            }
        }
    }
}
