using System.Security.Cryptography;
using System.Text;

namespace VeskNetwork.Api;

/// <summary>
/// The cipher of request and reply bodies. Without a key: byte 0 and the bytes as they are.
/// With one: byte 1, a fresh nonce, the AES-256-GCM cipher text and its tag, under the SHA-256 of the key text.
/// </summary>
public static class Cipher
{
    private const byte Plain = 0;
    private const byte Keyed = 1;
    private const int NonceSize = 12;
    private const int TagSize = 16;
    private const int TextStart = 1 + NonceSize;

    public static bool IsKnownVersion(byte[] frame) => frame is [Plain or Keyed, ..];

    public static bool IsWhole(byte[] frame) => frame is [Plain, ..] or ([Keyed, ..] and { Length: >= TextStart + TagSize });

    public static byte[] Seal(byte[] text, string? key)
    {
        if (key == null) return [Plain, .. text];

        var frame = new byte[TextStart + text.Length + TagSize];
        frame[0] = Keyed;
        RandomNumberGenerator.Fill(frame.AsSpan(1..TextStart));
        using var cipher = Under(key);
        cipher.Encrypt(frame.AsSpan(1..TextStart), text, frame.AsSpan(TextStart..^TagSize), frame.AsSpan(^TagSize));
        return frame;
    }

    /// <summary>With a key, a frame without one is refused: anybody could have written it.</summary>
    /// <returns>Null if it is damaged, or was not sealed with this key.</returns>
    public static byte[]? Open(byte[] frame, string? key)
    {
        if (!IsWhole(frame) || frame[0] != (key == null ? Plain : Keyed)) return null;
        if (key == null) return frame[1..];

        var text = new byte[frame.Length - TextStart - TagSize];
        try
        {
            using var cipher = Under(key);
            cipher.Decrypt(frame.AsSpan(1..TextStart), frame.AsSpan(TextStart..^TagSize), frame.AsSpan(^TagSize), text);
            return text;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    private static AesGcm Under(string key) => new(SHA256.HashData(Encoding.UTF8.GetBytes(key)), TagSize);
}
