using System.Text.Json;

namespace VeskNetwork.Manager
{
    /// <summary>Keeps any record in the preference store. The game's own save data does not go through it.</summary>
    public class StorageManager : Immortal<StorageManager>
    {
        /// <summary>Does not flush.</summary>
        public static void SaveToPlayerPrefs<T>(string key, T saveData) where T : notnull =>
            Preferences.Current.SetString(key, Convert.ToBase64String(Json.WriteBytes(saveData)));

        /// <summary>Nothing, and a warning, for an entry that is absent or cannot be read.</summary>
        public static T? LoadFromPlayerPrefs<T>(string key)
        {
            try
            {
                return Json.Read<T>(Convert.FromBase64String(Preferences.Current.GetString(key)));
            }
            catch (Exception error) when (error is JsonException or FormatException)
            {
                Log.Warning($"{key} cannot be read: {error.Message}");
                return default;
            }
        }

        public virtual void FlushPlayerPref() { }

        public virtual void Save() { }

        public virtual void Load() { }

        public virtual void Reset() { }
    }
}

/// <summary>The same storage as one of the master's managers.</summary>
public class StorageManager : MasterChildBase
{
    public static void SaveToPlayerPrefs<T>(string key, T saveData) where T : notnull =>
        VeskNetwork.Manager.StorageManager.SaveToPlayerPrefs(key, saveData);

    public static T? LoadFromPlayerPrefs<T>(string key) => VeskNetwork.Manager.StorageManager.LoadFromPlayerPrefs<T>(key);

    public virtual void FlushPlayerPref() { }

    public virtual void Save() { }

    public virtual void Load() { }

    public virtual void Reset() { }
}

/// <summary>Marks an object that waits for a call.</summary>
public sealed class ApiWaitObject : Component;
