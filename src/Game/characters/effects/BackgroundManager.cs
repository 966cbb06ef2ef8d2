using ZevLib;

/// <summary>
/// Shows the one picture behind everything. The old one stays until the new one is there, and for good if that is missing.
/// </summary>
public sealed class BackgroundManager : Immortal<BackgroundManager>
{
    public const float BG_LAYER_MAG = 1.5f;

    private const int None = -1;

    private RawImage _m_bg_image = null!;

    /// <summary>The one that is on its way.</summary>
    private ResourceItem? loadItem;

    private OnBuildBGEnd? _m_callBack;
    private ResourceItem? shownItem;
    private int shownID = None;

    public delegate void OnBuildBGEnd(GameObject? picture);

    /// <summary>The id that was asked for last; -1 for none.</summary>
    public int _m_bg_id { get; private set; } = None;

    /// <summary>The picture's size as a multiple of the canvas. Every request puts it back.</summary>
    public float Scale { set => _m_bg_image.GameObject.Size = VeskDefine.LayerCanvasResolution * value; }

    /// <summary>Every request puts it back.</summary>
    public Vector2 Offset { set => _m_bg_image.GameObject.LocalPosition = new Vector3(value, 0); }

    /// <summary>Null for a name that is no background's.</summary>
    public static int? IdOf(string bgName) => int.TryParse(AssetName.Of(bgName).Replace("bg2d_", ""), out var id) ? id : null;

    public void BuildBG(int bgType, OnBuildBGEnd? callback) => BuildBG(bgType, $"2DBg/bg2d_{bgType:000}.bundle", callback);

    /// <summary>A name that holds no id changes nothing, and completes at once.</summary>
    public void BuildBG(string bgName, OnBuildBGEnd? callback)
    {
        if (IdOf(bgName) is { } id)
        {
            BuildBG(id, bgName, callback);
            return;
        }

        Log.Warning($"{bgName} is no background.");
        callback?.Invoke(_m_bg_image.GameObject);
    }

    /// <param name="callback">
    /// Called once: when it is shown, has failed or is overtaken; at once for the id that was asked for last.
    /// </param>
    public void BuildBG(int bgType, string assetID, OnBuildBGEnd? callback)
    {
        var due = callback;
        if (bgType != _m_bg_id)
        {
            ResourceManager.Instance.Unload(loadItem);
            (_m_bg_id, loadItem) = (bgType, ResourceManager.Instance.Load(assetID, isBundle: true));
            (due, _m_callBack) = (_m_callBack, callback);
        }

        due?.Invoke(_m_bg_image.GameObject);
        (Scale, Offset) = (BG_LAYER_MAG, Vector2.Zero);
    }

    /// <summary>Leaves a plain colour, white unless another is given.</summary>
    public void ImageDelete(Color? defaultColor = null)
    {
        if (_m_bg_image.Texture == null) return;
        Show(null, None, defaultColor ?? Color.White);
        _m_bg_id = None;
    }

    /// <summary>Nothing to do: a background is released when its successor is shown.</summary>
    public void ReleaseBG() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        _m_bg_image = new GameObject("BGImage").AddComponent(new RawImage { TakesHits = false });
        Scale = BG_LAYER_MAG;
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.BG, _m_bg_image.GameObject, copy: false);
    }

    protected override void Update()
    {
        if (loadItem is not { IsComplete: true } loaded) return;
        var callback = _m_callBack;
        (loadItem, _m_callBack) = (null, null);
        if (loaded.GetResource<Texture>() != null)
        {
            Show(loaded, _m_bg_id, Color.White);
        }
        else
        {
            Log.Warning("テクスチャが作れませんでした。");
            ResourceManager.Instance.Unload(loaded);
            _m_bg_id = shownID;     // so that asking again tries again
        }

        callback?.Invoke(_m_bg_image.GameObject);
    }

    private void Show(ResourceItem? item, int id, Color color)
    {
        ResourceManager.Instance.Unload(shownItem);
        (shownItem, shownID) = (item, id);
        var picture = item?.GetResource<Texture>();
        (_m_bg_image.Texture, _m_bg_image.Color) = (picture, color);
        LayerManager.Instance.GetLight().SetColorOnDemand(() => RoomLight.Of(picture));
    }
}
