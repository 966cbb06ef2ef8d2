using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Engine;

/// <summary>Texts and whole numbers by key, kept between runs. Changes reach the disk with a flush, and when the host ends.</summary>
public sealed class Preferences(PlayerFiles files)
{
    public const string FileName = "preferences.json";

    private Dictionary<string, string>? values;
    private bool changed;
    private bool isFlushDue;

    /// <summary>The store of the running host.</summary>
    public static Preferences Current => Host.Current.Preferences;

    private Dictionary<string, string> Values
    {
        get
        {
            Load();
            return values;
        }
    }

    /// <summary>Reads the file now instead of at the first question. It holds the key to the account, so it is never given up.</summary>
    /// <exception cref="IOException">It is there but cannot be had. Says what the player can do.</exception>
    [MemberNotNull(nameof(values))]
    public void Load() => values ??= files.Read(FileName, bytes => Json.Read<Dictionary<string, string>>(bytes), isVital: true) ?? [];

    public bool Has(string key) => Values.ContainsKey(key);

    public string GetString(string key, string absent = "") => Values.GetValueOrDefault(key) ?? absent;

    public int GetInt(string key, int absent = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var number) ? number : absent;

    public void SetString(string key, string value)
    {
        changed |= Values.GetValueOrDefault(key) != value;
        Values[key] = value;
    }

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => changed |= Values.Remove(key);

    public void DeleteAll()
    {
        changed |= Values.Count > 0;
        Values.Clear();
    }

    /// <summary>Writes in the background.</summary>
    /// <returns>For a caller that must not go on before the values are on the disk; false if they could not be written.</returns>
    public Pending<bool> Flush()
    {
        changed = false;
        return files.Save(FileName, Json.WriteBytes(Values)).Then(saved => changed |= !saved.Value);
    }

    /// <summary>One <see cref="Flush"/> at the end of this frame, however often it is asked for.</summary>
    public void FlushAfterFrame() => isFlushDue = true;

    internal void EndFrame()
    {
        if (isFlushDue) FlushIfChanged();
        isFlushDue = false;
    }

    internal void FlushIfChanged()
    {
        if (changed) Flush();
    }
}
