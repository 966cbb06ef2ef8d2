/*
 * Each search asks BuiltIn.LoadAll for every folder in resourcePaths and keeps no list here, so a
 * changed path counts from the next call.
 */
namespace MaboLib;

/// <summary>Finds the data assets of some built-in folders by their class and name.</summary>
public sealed class SOManager : MasterChildBase
{
    public List<string> resourcePaths = [];

    public override void InitializeMasterChild() => OnEndOfInitializeMasterChild();

    public List<T> GetAllSO<T>(string path) where T : Asset => Host.Current.BuiltIn.LoadAll<T>(path);

    public List<T> GetAllSO<T>() where T : Asset => [.. resourcePaths.SelectMany(GetAllSO<T>)];

    /// <summary>
    /// When names are equal, the earliest folder in resourcePaths wins; without a match the result
    /// is null.
    /// </summary>
    public T? GetSOByName<T>(string name) where T : Asset =>
        GetAllSO<T>().Find(asset => AssetName.WithoutFolder(asset.Name) == AssetName.Key(name));

    public bool IsContainsSO<T>(string name) where T : Asset => GetSOByName<T>(name) != null;
}
