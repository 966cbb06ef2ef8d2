using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>An overlay of a battle: loads its own template, and stays hidden until it is animated in.</summary>
/// <remarks>A layer whose template is missing is set up like any other, and shows nothing.</remarks>
public abstract class UIBattleBaseManager : Component
{
    public const string ANIM_NAME_IN = "in";
    public const string ANIM_NAME_DEFAULT = "default";
    public const string ANIM_NAME_OUT = "out";

    /// <summary>The time that the controls of a fresh copy get to lay themselves out.</summary>
    private const float SettleSeconds = 0.3f;

    private readonly Dictionary<string, ResourceItem> _m_resourceTable = [];
    private CbEvent? _m_CbFunc;

    public delegate void CbEvent(UIBattleBaseManager layer, CbEventType type);

    /// <summary><see cref="ANIM_FINISH"/> comes at the end of "in", of "default" and of "out".</summary>
    public enum CbEventType { SETUP_FINISH, ANIM_FINISH }

    public bool IsSetup { get; private set; }

    protected abstract string sspjName { get; }

    /// <summary>Null until the copy is placed.</summary>
    protected SpriteStudioEnginePlayerManager? _m_UiManager { get; private set; }

    protected TagManager _m_TagMgr { get; } = new();

    public void Init(SetupInfo? info = null, CbEvent? callback = null)
    {
        _m_CbFunc = callback;
        StartTask(LoadAndSetUp(info));
    }

    public virtual void AnimIn()
    {
        _m_TagMgr.SetActive(true);
        Play(ANIM_NAME_IN);
    }

    public virtual void AnimOut() => Play(ANIM_NAME_OUT);

    /// <summary>A name that the layer holds already is ignored.</summary>
    public void Load(string name, bool isBundle)
    {
        if (!_m_resourceTable.ContainsKey(name)) _m_resourceTable[name] = ResourceManager.Instance.Load(name, isBundle);
    }

    public T? GetResource<T>(string name) where T : class => _m_resourceTable.GetValueOrDefault(name)?.GetResource<T>();

    public Sprite? GetResourceSprite(string name) => GetResource<Sprite>(name);

    /// <summary>The copy goes at once, and all resources are given back. That also happens when the layer's object goes.</summary>
    public void Destroy() => DestroyNow();

    /// <summary>The place to <see cref="Load"/> what <see cref="setup"/> needs beside the template.</summary>
    protected virtual void loadEntry(SetupInfo? info) { }

    protected virtual void setup(SetupInfo? info, GameObject root) { }

    protected virtual void CbEventAnimEnd()
    {
        var ended = _m_UiManager?.PlayAnimName;
        if (ended == ANIM_NAME_IN) Play(ANIM_NAME_DEFAULT);
        if (ended == ANIM_NAME_OUT) _m_TagMgr.SetActive(false);
        CallCbFunc(CbEventType.ANIM_FINISH);
    }

    protected void Play(string animName) => _m_UiManager?.PlayAnimation(animName, loop: false, CbEventAnimEnd);

    protected void CallCbFunc(CbEventType type) => _m_CbFunc?.Invoke(this, type);

    protected override void OnDestroyed()
    {
        _m_TagMgr.GetRootObject()?.DestroyNow();
        foreach (var item in _m_resourceTable.Values) ResourceManager.Instance.Unload(item);
        _m_resourceTable.Clear();
    }

    private IEnumerator LoadAndSetUp(SetupInfo? info)
    {
        var path = $"UI/SpriteStudio/{sspjName}/{sspjName}";
        Load(path, isBundle: false);
        loadEntry(info);
        foreach (var item in _m_resourceTable.Values.ToList())
        {
            if (!item.IsComplete) yield return item;
        }

        var source = GetResource<GameObject>(path) ?? GameObject.NewTemplate(sspjName);
        var root = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, source, copy: true);
        _m_TagMgr.Init(root, force: true);
        _m_UiManager = root.GetComponentBelow<SpriteStudioEnginePlayerManager>();
        Define.SetupAnchorFree(root);

        var players = root.GetComponentsBelow<SpriteStudioEnginePlayerManager>(includeInactive: true);
        players.ForEach(player => player.Invisible = true);
        yield return Wait.Seconds(SettleSeconds);
        players.ForEach(player => player.Invisible = false);

        setup(info, root);
        CallCbFunc(CbEventType.SETUP_FINISH);
        IsSetup = true;
        root.SetActive(false);
    }

    /// <summary>What a layer is to show. A layer ignores the record of another kind of layer.</summary>
    public class SetupInfo;
}
