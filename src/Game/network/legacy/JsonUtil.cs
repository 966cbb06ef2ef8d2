using System.Globalization;

/// <summary>Reads values from a parsed JSON object. One that is missing or does not fit is logged and gives 0, null or false.</summary>
public static class JsonUtil
{
    public static int GetInt(string key, IReadOnlyDictionary<string, object?> values) => Get<int>(key, values);

    public static string? GetString(string key, IReadOnlyDictionary<string, object?> values) => Get<string>(key, values);

    public static bool GetBool(string key, IReadOnlyDictionary<string, object?> values) => Get<bool>(key, values);

    private static T? Get<T>(string key, IReadOnlyDictionary<string, object?> values)
    {
        try
        {
            var value = values[key] ?? throw new InvalidCastException("The value is null.");
            return (T)Convert.ChangeType(value as IConvertible ?? value.ToString(), typeof(T), CultureInfo.InvariantCulture)!;
        }
        catch (Exception error) when (error is KeyNotFoundException or InvalidCastException or FormatException or OverflowException)
        {
            Log.Error($"[PlayerData] Invalid Data:key:{key}=>+{error.Message}");
            return default;
        }
    }
}
