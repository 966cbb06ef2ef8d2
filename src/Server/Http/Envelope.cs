using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>A body on the wire: byte 0 and gzip, or byte 1, a nonce, the gzip under AES-256-GCM and its tag.</summary>
internal static class Envelope
{
    public const int MaxBytes = 1 << 20;

    private const byte Plain = 0;
    private const byte Enciphered = 1;
    private const int NonceSize = 12;
    private const int TagSize = 16;
    private const int HeadSize = 1 + NonceSize;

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

    public static byte[] Seal(byte[] zipped, string? key)
    {
        if (key == null) return [Plain, .. zipped];

        var body = new byte[HeadSize + zipped.Length + TagSize];
        body[0] = Enciphered;
        RandomNumberGenerator.Fill(body.AsSpan(1..HeadSize));
        using var cipher = Cipher(key);
        cipher.Encrypt(body.AsSpan(1..HeadSize), zipped, body.AsSpan(HeadSize..^TagSize), body.AsSpan(^TagSize));
        return body;
    }

    /// <summary>The JSON inside; null when the body is damaged, too large, or not made with this key.</summary>
    public static byte[]? Open(byte[] body, string? key)
    {
        try
        {
            return (body, key) switch
            {
                ([Plain, .. var zipped], null) => Unzip(zipped),
                ([Enciphered, ..], not null) when body.Length > HeadSize + TagSize => Unzip(Decipher(body, key)),
                _ => null,
            };
        }
        catch (Exception error) when (error is CryptographicException or InvalidDataException)
        {
            return null;
        }
    }

    private static byte[] Decipher(byte[] body, string key)
    {
        var zipped = new byte[body.Length - HeadSize - TagSize];
        using var cipher = Cipher(key);
        cipher.Decrypt(body.AsSpan(1..HeadSize), body.AsSpan(HeadSize..^TagSize), body.AsSpan(^TagSize), zipped);
        return zipped;
    }

    private static byte[]? Unzip(byte[] zipped)
    {
        using var gzip = new GZipStream(new MemoryStream(zipped), CompressionMode.Decompress);
        using var json = new MemoryStream();
        Span<byte> chunk = stackalloc byte[4096];
        while (json.Length <= MaxBytes && gzip.Read(chunk) is > 0 and var count) json.Write(chunk[..count]);
        return json.Length <= MaxBytes ? json.ToArray() : null;
    }

    private static AesGcm Cipher(string key) => new(SHA256.HashData(Encoding.UTF8.GetBytes(key)), TagSize);
}
