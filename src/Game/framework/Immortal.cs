/// <summary>A component that is reached through its class: found by a search on first use, and remembered while it lives.</summary>
public abstract class SingletonMB<T> : Component where T : Component
{
    private static T? instance;

    /// <summary>Null where there is none, as while the game is closing.</summary>
    public static T? Existing => instance != null ? instance : instance = Host.Current.World.FindComponent<T>();

    /// <summary>Null, and an error in the log, where there is none.</summary>
    public static T? GetInstance()
    {
        if (Existing is { } found) return found;
        Log.Error($"Instance of {typeof(T).FullName} Not found");
        return null;
    }
}

/// <summary>A resident manager: the boot scene makes it, and it outlives every scene after.</summary>
public abstract class Immortal<T> : SingletonMB<T> where T : Component
{
    public static T Instance => GetInstance()!;

    protected override void OnCreated() => GameObject.KeepAcrossScenes();
}
