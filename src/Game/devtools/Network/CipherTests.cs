/// <summary>What the API tester's cipher page and <see cref="SarloTester"/> share.</summary>
public static class CipherTests
{
    /// <summary>A server with development paths keeps the test key beside the store's. Empty if it is not there.</summary>
    public static string ReadKey()
    {
        var file = Path.Combine(Path.GetDirectoryName(VeskGame.Options.StoreKeyFile) ?? "", "test.key");
        try
        {
            return File.ReadAllText(file).Trim();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no test key: {error.Message}");
            return "";
        }
    }

    public static string RoundTrip(string text, string key)
    {
        var enciphered = SarloUtil.EncryptStringToBase64(text, key);
        return $"encrypting value = {text}\nencrypt result(b64) = {enciphered}\n"
            + $"decrypt\ndecrypt result = {SarloUtil.DecryptStringFromEncBase64(enciphered, key)}\n";
    }

    /// <summary>Empty for a request that went well.</summary>
    public static string ErrorLine(HttpRequest request) =>
        (request.Error ?? (request.Status >= 400 ? $"{request.Status}" : null)) is { } error ? $"error += {error}\n" : "";

    public static string DescribeFetch(HttpRequest fetch, string key) =>
        $"{ErrorLine(fetch)}www result = {Convert.ToBase64String(fetch.Body)}try decrypt \n"
        + $"decrypt result = {SarloUtil.Decrypt(fetch.Body, key).GetUTF8String()}\n";
}
