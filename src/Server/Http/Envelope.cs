using System.IO.Compression;

namespace Server;

/// <summary>What lies inside an enciphered body: a JSON text as gzip.</summary>
internal static class Envelope
{
    public const int MaxBytes = 1 << 20;

    /// <param name="reply">A record, or the bytes of a finished text.</param>
    public static byte[] Zip(object reply)
    {
        using var zipped = new MemoryStream();
        using (var gzip = new GZipStream(zipped, CompressionLevel.Fastest))
        {
            if (reply is byte[] text) gzip.Write(text);
            else Json.Write(reply, gzip);
        }
        return zipped.ToArray();
    }

    /// <summary>The JSON inside; null when the body is damaged, too large, or not made with this key.</summary>
    public static byte[]? Open(byte[] body, string? key)
    {
        try
        {
            return Cipher.Open(body, key) is { Length: > 0 } zipped ? Unzip(zipped) : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private static byte[]? Unzip(byte[] zipped)
    {
        using var gzip = new GZipStream(new MemoryStream(zipped), CompressionMode.Decompress);
        using var json = new MemoryStream();
        Span<byte> chunk = stackalloc byte[4096];
        while (json.Length <= MaxBytes && gzip.Read(chunk) is > 0 and var count) json.Write(chunk[..count]);
        return json.Length <= MaxBytes ? json.ToArray() : null;
    }
}
