using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The screen of <see cref="Vesk3DViewerManager"/>. It opens without an account.</summary>
public sealed class _3DViewer : WideToolScreen
{
    protected override void LoadFinish() => BackgroundManager.Instance.BuildBG(0, null);
}

/// <summary>Shows one template as it is authored, with ten rows in its list.</summary>
public sealed class UIViewer : ToolScreen
{
    public GameObject? m_object;
    public string m_listStrTag = "";

    protected override void LoadEntry()
    {
        base.LoadEntry();
        if (m_object == null) return;
        var m_object_ui = m_object.Copy(GameObject.Find("Canvas"));
        (m_object_ui.LocalScale, m_object_ui.LocalPosition) = (Vector3.One, Vector3.Zero);
        new TagManager(m_object_ui).SetList("List", m_listStrTag, max: 10, func: null);
    }
}

/// <summary>Shows effects behind the screens' layer and in front of it.</summary>
public sealed class EffectView : ToolScreen
{
    public List<GameObject?> m_objectBGList = [];
    public List<GameObject?> m_objectUIList = [];

    private readonly List<GameObject> copies = [];

    protected override void LoadFinish()
    {
        // Effects are authored in canvas units, and the layer behind counts in those of its camera.
        var backUnit = 2 * LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.BG).HalfHeight / Canvas.Size.Y;
        Place(m_objectBGList, VeskDefine.Layer.BG_EFFECT, backUnit);
        Place(m_objectUIList, VeskDefine.Layer.POPUP, scale: 1);

        // The mist is authored clear: in the game the fade gives it its alpha.
        foreach (var particles in copies.SelectMany(copy => copy.GetComponentsBelow<ParticleSystem>()))
            particles.StartColor = particles.StartColor with { A = 1 };
    }

    protected override void Term() => copies.ForEach(copy => copy.DestroyNow());

    private void Place(List<GameObject?> effects, VeskDefine.Layer layer, float scale)
    {
        foreach (var effect in effects.OfType<GameObject>())
        {
            copies.Add(LayerManager.Instance.SetGameObject(layer, effect, copy: true));
            copies[^1].LocalScale = new Vector3(scale);
        }
    }
}
