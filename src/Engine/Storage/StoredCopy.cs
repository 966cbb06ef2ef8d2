using System.IO.Hashing;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>One copy of a player file as it was found on the disk: its content, and then a line with the checksum.</summary>
internal sealed class StoredCopy
{
    private const int SealLength = 16;

    private byte[]? bytes;

    public StoredCopy(string path)
    {
        Path = path;
        Exists = File.Exists(path);
        try
        {
            if (Exists) BusyFile.WhenFree(() => bytes = File.ReadAllBytes(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            IsForbidden = error is UnauthorizedAccessException;
            if (PlayerFiles.IsInUse(error)) InUse = error;
        }
    }

    public string Path { get; }

    public bool Exists { get; }

    /// <summary>The user may not read it. What it holds may well be sound.</summary>
    public bool IsForbidden { get; }

    /// <summary>Says that another program has it open for itself. What it holds may well be sound.</summary>
    public Exception? InUse { get; }

    /// <summary>Files of older versions have no checksum.</summary>
    public bool IsSealed => bytes is { Length: >= SealLength } && bytes.AsSpan(^SealLength).StartsWith("\ncrc32 "u8);

    /// <summary>None if it cannot be read, or if the checksum is wrong.</summary>
    public byte[]? Content => !IsSealed ? bytes : bytes![..^SealLength] is var content && Holds(content) ? content : null;

    public static byte[] Seal(byte[] content) => [.. content, .. Encoding.ASCII.GetBytes($"\ncrc32 {Crc32.HashToUInt32(content):x8}\n")];

    /// <summary>The first name beside a file that is free, so that what was set aside earlier stays.</summary>
    public static string FreeName(string path) =>
        Enumerable.Range(1, int.MaxValue).Select(number => number == 1 ? path : path + number).First(name => !File.Exists(name));

    /// <summary>Whether it is just what a save of this content would write.</summary>
    public bool Holds(byte[] content) => bytes.SequenceEqual(Seal(content));

    /// <returns>None if it is missing or damaged.</returns>
    public T? Parse<T>(Func<byte[], T?> parse) where T : class
    {
        try
        {
            return Content is { } content ? parse(content) : null;
        }
        catch (Exception error) when (error is IOException or InvalidDataException or JsonException or FormatException)
        {
            return null;
        }
    }

    /// <summary>It may hold the key to an account, so only the user can read it afterwards.</summary>
    public void SetAside(string suffix)
    {
        if (!Exists) return;
        var aside = FreeName(Path + suffix);
        if (bytes == null) File.Move(Path, aside);
        else SafeFile.Write(aside, bytes);
        Log.Warning($"{System.IO.Path.GetFileName(Path)} was set aside as {System.IO.Path.GetFileName(aside)}");
    }
}
