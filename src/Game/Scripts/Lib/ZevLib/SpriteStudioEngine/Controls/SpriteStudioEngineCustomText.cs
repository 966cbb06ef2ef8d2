namespace ZevLib.SpriteStudioEngine;

/// <summary>A text of a template; it fades with its animated part and changes between named styles.</summary>
public sealed class SpriteStudioEngineCustomText : Text
{
    public const string DEFAULT_FONT_STYLE = "Default";

    public List<TFont> _m_fontData = [];

    /// <summary>The picture whose alpha it follows; the nearest one above, unless the template names another.</summary>
    public SpriteStudioEngineCustomImage? parent;

    private SpriteStudioEnginePlayer? player;

    protected override int LateUpdateOrder => LateOrder.UiControls;

    /// <summary>A style that the text does not have changes nothing.</summary>
    public void SetFontStyle(string name)
    {
        if (_m_fontData.Find(font => font._m_name == name) is not { } style) return;
        Color = style._m_color;
        SetOutline(style._m_outlineFlag, style._m_outline, style._m_outlineColor);
        SetShadow(style._m_shadowFlag, style._m_shadow, style._m_shadowColor);
    }

    public void ExportAddFont(string name, TFont font)
    {
        font._m_name = name;
        _m_fontData.Add(font);
    }

    internal void SetOutline(bool shown, Vector2 distance, Color color)
    {
        if (GetComponent<CircleOutLine>() is { } outline)
            (outline.Enabled, outline.effectDistance, outline.effectColor) = (shown, distance, color);
    }

    internal void SetShadow(bool shown, Vector2 offset, Color color)
    {
        if (GetComponent<Shadow>() is { } shadow) (shadow.Enabled, shadow.Offset, shadow.Color) = (shown, offset, color);
    }

    protected override void Start()
    {
        parent ??= SpriteStudioEngineCustomImage.Above(GameObject);
        player = GetComponent<SpriteStudioEnginePlayer>();
    }

    protected override void LateUpdate() => Alpha = SpriteStudioEngineCustomImage.AlphaBelow(parent, player);

    /// <summary>One named style.</summary>
    [Shared]
    public sealed class TFont
    {
        public string _m_name = "";
        public Color _m_color;
        public bool _m_outlineFlag;
        public Vector2 _m_outline;
        public Color _m_outlineColor;
        public bool _m_shadowFlag;
        public Vector2 _m_shadow;
        public Color _m_shadowColor;
    }
}
