using ZevLib;
using ZevLib.SpriteStudioEngine;

// What a screen asks for in LoadEntry, and finds from LoadFinish on. All of it is given back when the screen ends.
public abstract partial class VeskSceneBase
{
    /// <summary>Widgets and dialogs load under this tag what is to be given back with the screen.</summary>
    public const string RESOURCE_HASH_TAG = "VeskSceneBase";

    private const int DayBackground = 1;
    private const int NightBackground = 2;

    private readonly Dictionary<string, ResourceItem> _m_resourceDict = [];
    private readonly List<string> uiName = [];
    private readonly List<string> uiMainName = [];
    private ViewCharacterManager.TSetupInfo _m_viewChara = new();
    private int _m_entryBgID = -1;

    /// <summary>The placed templates, by the name under which they were loaded and in that order.</summary>
    public OrderedDictionary<string, GameObject> uiObjTable { get; } = [];

    /// <summary>The player that was last taken from a template. It plays "out" when the screen leaves.</summary>
    protected SpriteStudioEnginePlayerManager? playerManager { get; set; }

    /// <summary>The classroom, which a negative id means too, is dark from 19:00 to 05:00.</summary>
    public static int BackgroundID(int wanted, DateTime now) =>
        wanted is >= 0 and not DayBackground ? wanted : now.Hour is >= 19 or < 5 ? NightBackground : DayBackground;

    /// <summary>A name that the screen holds already is ignored.</summary>
    public void Load(string? name, bool isBundle)
    {
        if (name != null) Hold(name, name, isBundle);
    }

    /// <param name="main">The screen waits for the "in" and "out" of its main templates.</param>
    public void LoadUI(string name, bool main) => HoldTemplate(name, $"UI/SpriteStudio/{name}/{name}", main);

    /// <inheritdoc cref="LoadUI"/>
    public void LoadUIPath(string path, bool main) => HoldTemplate(path, path, main);

    public void LoadBG(int id) => _m_entryBgID = id;

    public void LoadCharacter(ViewCharacterManager.TSetupInfo info) => (_m_viewChara, ViewCharaActive) = (info, true);

    public void SetInfoText(List<string>? texts) => LeftLowerInformation.Instance.SetText(texts);

    public T? GetResource<T>(string? name) where T : class =>
        name == null ? null : _m_resourceDict.GetValueOrDefault(name)?.GetResource<T>();

    public T? GetResourceComponent<T>(string? name) where T : Component => GetResource<T>(name);

    public Sprite? GetResourceSprite(string? name) => GetResource<Sprite>(name);

    public Texture? GetResourceTexture(string? name) => GetResource<Texture>(name);

    public bool IsLoadFinish() => _m_resourceDict.Values.All(item => item.IsComplete);

    /// <summary>Something that it holds has no resource. What is still loading counts.</summary>
    public bool IsLoadFailure(IReadOnlyCollection<string>? ignored = null) =>
        _m_resourceDict.Any(held => held.Value.resource == null && ignored?.Contains(held.Key) != true);

    private static void SetInvisible(GameObject placed, bool invisible)
    {
        foreach (var player in placed.GetComponentsBelow<SpriteStudioEnginePlayerManager>(includeInactive: true))
            player.Invisible = invisible;
    }

    /// <returns>False for a name that is held already, and once the screen has ended: nobody would give it back.</returns>
    private bool Hold(string name, string path, bool isBundle)
    {
        if (_m_teamFlag || _m_resourceDict.ContainsKey(name)) return false;
        _m_resourceDict[name] = ResourceManager.Instance.Load(path, isBundle);
        return true;
    }

    private void HoldTemplate(string name, string path, bool main)
    {
        if (!Hold(name, path, isBundle: false)) return;
        uiName.Add(name);
        if (main) uiMainName.Add(name);
    }

    private void PlaceTemplates()
    {
        foreach (var name in uiName)
        {
            // An empty object stands in for a missing template, so the screen's view finds no parts but does not fail.
            var source = GetResource<GameObject>(name) ?? GameObject.NewTemplate(AssetName.Of(name));
            var placed = uiObjTable[name] = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, source, copy: true);
            placed.Stretch();
            SetInvisible(placed, true);
        }
    }

    private void ReleaseResources()
    {
        ResourceManager.Instance.UnloadHashTag(RESOURCE_HASH_TAG);
        foreach (var placed in uiObjTable.Values) placed.DestroyNow();
        foreach (var item in _m_resourceDict.Values) ResourceManager.Instance.Unload(item);
        _m_resourceDict.Clear();
    }
}
