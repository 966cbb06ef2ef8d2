using System.Security.Cryptography;
using System.Text;
using static SarloUtil.AlgorithmResultCode;

/// <summary>
/// The cipher of request and reply bodies. Without a key: byte 0 and the bytes as they are.
/// With one: byte 1, a fresh nonce, the AES-256-GCM cipher text and its tag, under the SHA-256 of the key text.
/// </summary>
public static class SarloUtil
{
    private const byte Plain = 0;
    private const byte Keyed = 1;
    private const int NonceSize = 12;
    private const int TagSize = 16;
    private const int TextStart = 1 + NonceSize;

    public enum AlgorithmResultCode
    {
        E_ALGO_RESULT_SUCCESS,
        E_ALGO_RESULT_OUT_OF_MEMORY,
        E_ALGO_RESULT_ERROR,
        E_ALGO_RESULT_BROKEN,
        E_ALGO_RESULT_INVALID_VERSION,
        E_ALGO_RESULT_INVALID_ARGS,
        E_ALGO_RESULT_NOTSET,
    }

    /// <summary>For debugging: every key is ignored. The server refuses such bodies on paths that need one.</summary>
    public static bool IsNullEncrypt { get; set; }

    public static AlgorithmResult Encrypt(byte[] toEncrypt, string? secKey)
    {
        if (secKey == null || IsNullEncrypt) return new(E_ALGO_RESULT_SUCCESS, [Plain, .. toEncrypt]);

        var frame = new byte[TextStart + toEncrypt.Length + TagSize];
        frame[0] = Keyed;
        RandomNumberGenerator.Fill(frame.AsSpan(1..TextStart));
        try
        {
            using var cipher = CipherOf(secKey);
            cipher.Encrypt(frame.AsSpan(1..TextStart), toEncrypt, frame.AsSpan(TextStart..^TagSize), frame.AsSpan(^TagSize));
            return new(E_ALGO_RESULT_SUCCESS, frame);
        }
        catch (CryptographicException)
        {
            return new(E_ALGO_RESULT_ERROR);
        }
    }

    /// <summary>With a key, a frame without one is refused: anybody could have written it.</summary>
    public static AlgorithmResult Decrypt(byte[] encrypted, string? secKey)
    {
        var key = IsNullEncrypt ? null : secKey;
        if (encrypted.Length == 0) return new(E_ALGO_RESULT_NOTSET);
        if (encrypted[0] != (key == null ? Plain : Keyed)) return new(E_ALGO_RESULT_INVALID_VERSION);
        if (key == null) return new(E_ALGO_RESULT_SUCCESS, encrypted[1..]);
        if (encrypted.Length < TextStart + TagSize) return new(E_ALGO_RESULT_BROKEN);

        var plain = new byte[encrypted.Length - TextStart - TagSize];
        try
        {
            using var cipher = CipherOf(key);
            cipher.Decrypt(encrypted.AsSpan(1..TextStart), encrypted.AsSpan(TextStart..^TagSize), encrypted.AsSpan(^TagSize), plain);
            return new(E_ALGO_RESULT_SUCCESS, plain);
        }
        catch (CryptographicException)
        {
            return new(E_ALGO_RESULT_BROKEN);
        }
    }

    public static bool IsKnownVersion(byte[] frame) => frame is [Plain or Keyed, ..];

    public static bool IsWholeFrame(byte[] frame) => frame is [Plain, ..] or ([Keyed, ..] and { Length: >= TextStart + TagSize });

    /// <summary>After a failure the result is the logged message, not Base64.</summary>
    public static string EncryptStringToBase64(string value, string? secKey)
    {
        var result = Encrypt(Encoding.UTF8.GetBytes(value), secKey);
        if (result.IsSuccess) return result.GetBase64String();
        var message = $"encrypt failed, code={result.m_resultCode}";
        Log.Error(message);
        return message;
    }

    public static string DecryptStringFromEncBase64(string value, string? secKey) =>
        Decrypt(Convert.FromBase64String(value), secKey).GetUTF8String();

    private static AesGcm CipherOf(string key) => new(SHA256.HashData(Encoding.UTF8.GetBytes(key)), TagSize);

    /// <summary>The bytes that came out; none unless it succeeded.</summary>
    public readonly record struct AlgorithmResult(AlgorithmResultCode m_resultCode, byte[]? m_data = null)
    {
        public int m_size => m_data?.Length ?? 0;

        public bool IsSuccess => m_resultCode == E_ALGO_RESULT_SUCCESS;

        public static void Free(ref AlgorithmResult result) => result = new(E_ALGO_RESULT_NOTSET);

        public byte[] GetByteArray() => [.. m_data ?? []];

        public string GetUTF8String() => Encoding.UTF8.GetString(m_data ?? []);

        public string GetBase64String() => Convert.ToBase64String(m_data ?? []);
    }
}
