using System.Text;
using VeskNetwork.Api;
using static SarloUtil.AlgorithmResultCode;

/// <summary>The game's side of the <see cref="Cipher"/> of request and reply bodies, which says how each piece of work ended.</summary>
public static class SarloUtil
{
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

    public static AlgorithmResult Encrypt(byte[] toEncrypt, string? secKey) =>
        new(E_ALGO_RESULT_SUCCESS, Cipher.Seal(toEncrypt, IsNullEncrypt ? null : secKey));

    public static AlgorithmResult Decrypt(byte[] encrypted, string? secKey)
    {
        if (encrypted.Length == 0) return new(E_ALGO_RESULT_NOTSET);
        if (!Cipher.IsKnownVersion(encrypted)) return new(E_ALGO_RESULT_INVALID_VERSION);
        return Cipher.Open(encrypted, IsNullEncrypt ? null : secKey) is { } plain ? new(E_ALGO_RESULT_SUCCESS, plain) : new(E_ALGO_RESULT_BROKEN);
    }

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
