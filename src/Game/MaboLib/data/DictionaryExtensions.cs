namespace MaboLib.Extensions;

/// <summary>Look-ups in a dictionary that may be missing itself.</summary>
public static class DictionaryExtensions
{
    public static TValue GetValueOrDefault<TKey, TValue>(this Dictionary<TKey, TValue>? table, TKey key, TValue fallBack)
        where TKey : notnull => table != null && table.TryGetValue(key, out var value) ? value : fallBack;
}
