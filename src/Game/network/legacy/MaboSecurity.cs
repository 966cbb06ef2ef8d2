using System.Security.Cryptography;
using System.Text;

/// <summary>A hash and a time stamp.</summary>
public static class MaboSecurity
{
    public static string GetHashSha256(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>In milliseconds.</summary>
    public static long GetCurrentUnixTime() => Time.UtcNow.ToUnixTimeMilliseconds();
}
