namespace StageSelect;

/// <summary>Puts named effects on the map.</summary>
/// <param name="data">Without a list, the templates are those that <see cref="Loader"/> has loaded.</param>
public sealed class MapEffect(GameObject mapRoot, List<MapEffect.Data>? data)
{
    public const string Present = "mapeffect_0001_04";
    public const string Recovery = "mapeffect_0002";
    public const string TapHint = "mapeffect_0004";
    public const string Talk = "mapeffect_0005";
    public const string NewRoad = "mapeffect_0006";

    public Vesk.AssetBundleLoader<GameObject> Loader { get; } = new();

    /// <param name="position">On the map. The template's own position counts from there.</param>
    /// <returns>Null if there is no effect of that name.</returns>
    public GameObject? Create(string name, Vector3 position = default)
    {
        var entry = data == null ? new Data { template = Loader.Get(name) } : data.Find(each => each.name == name);
        if (entry?.template?.Copy(mapRoot) is not { } effect) return null;
        effect.LocalPosition = entry.template.LocalPosition + position;
        if (entry.seconds > 0) effect.Destroy(entry.seconds);
        return effect;
    }

    public sealed class Data
    {
        public string name = "";
        public GameObject? template;

        /// <summary>How long it stays; at 0 as long as the map.</summary>
        public float seconds;
    }
}
