using System.Text.Json;

namespace Engine;

/// <summary>The small files of the data folder that must never be lost: saved in the background, each with its last good copy.</summary>
public sealed class PlayerFiles(string folder, Workers workers)
{
    private const string LastCopy = ".bak";

    private readonly Dictionary<string, Slot> saved = [];

    /// <summary>Keeps a second program off the folder, whose saves would undo this one's. It ends with the process at the latest.</summary>
    /// <exception cref="IOException">Says in words for the player that another program has the folder.</exception>
    public static IDisposable Claim(string folder)
    {
        var path = Path.Combine(folder, "running.lock");
        try
        {
            return File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            throw new IOException($"The game is already running with the data in {folder}. Close it, or choose another folder.");
        }
    }

    public string PathOf(string name) => Path.Combine(folder, name);

    /// <summary>What was saved last; else the last good copy; else nothing. A file that cannot be read is set aside and logged.</summary>
    /// <param name="parse">Says that the bytes are damaged by throwing, as the JSON mapper and binary readers do.</param>
    public T? Read<T>(string name, Func<byte[], T?> parse) where T : class
    {
        if (saved.TryGetValue(name, out var slot)) return slot.Latest is { } bytes ? parse(bytes) : null;
        return ReadOrSetAside(PathOf(name), parse) ?? ReadOrSetAside(PathOf(name) + LastCopy, parse);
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
    public void SetAside(string name, byte[] bytes) => Save(name + ".broken", bytes);

    private static T? ReadOrSetAside<T>(string path, Func<byte[], T?> parse) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            return parse(File.ReadAllBytes(path)) ?? throw new InvalidDataException();
        }
        catch (Exception error) when (error is IOException or InvalidDataException or JsonException or FormatException)
        {
            File.Move(path, path + ".broken", overwrite: true);
            Log.Warning($"{Path.GetFileName(path)} cannot be read and was set aside as {Path.GetFileName(path)}.broken");
            return null;
        }
    }

    private Pending<bool> Put(string name, byte[]? bytes)
    {
        if (!saved.TryGetValue(name, out var slot)) saved[name] = slot = new Slot(PathOf(name));
        slot.Latest = bytes;
        return workers.Run(slot.Write).Then(result =>
        {
            if (result.Error != null) Log.Error($"{name} was not saved: {result.Error.Message}");
        });
    }

    /// <summary>Workers run in any order, so each writes whatever is newest when its turn comes.</summary>
    private sealed class Slot(string path)
    {
        public volatile byte[]? Latest;

        private readonly Lock turn = new();
        private byte[]? written;

        public bool Write()
        {
            lock (turn)
            {
                var bytes = Latest;
                if (bytes == null)
                {
                    File.Delete(path + LastCopy);
                    File.Delete(path);
                }
                else if (bytes != written)
                {
                    SafeFile.Write(path, bytes, path + LastCopy);
                }

                written = bytes;
                return true;
            }
        }
    }
}
