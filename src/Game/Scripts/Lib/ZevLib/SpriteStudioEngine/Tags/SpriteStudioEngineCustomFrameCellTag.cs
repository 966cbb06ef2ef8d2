namespace ZevLib.SpriteStudioEngine;

/// <summary>Names a part that shows one picture out of a numbered set, and holds how its text looks on each.</summary>
public sealed class SpriteStudioEngineCustomFrameCellTag : Component
{
    public string tagName = "";
    public List<FontInfo> _m_FontList = [];

    public string TagName => tagName;

    public void SetTextFont(SpriteStudioEngineCustomText? text, int frame)
    {
        if (text == null || GetEditFont(frame) is not { } font) return;
        text.FontSize = font._m_Size;
        text.Color = font._m_Color;
        text.SetShadow(font._m_Shadow, font._m_ShadowOffset, font._m_ShadowColor);
        text.SetOutline(font._m_Outline, font._m_OutlineOffset, font._m_OutlineColor);
    }

    public void EditorSetup(string _tagName) => tagName = _tagName;

    public void EditorAddFont(FontInfo _font) => _m_FontList.Add(_font);

    public FontInfo? GetEditFont(int frame) => IndexOf(frame) is var index and >= 0 ? _m_FontList[index] : null;

    public void EditorOverrideFont(FontInfo _font)
    {
        if (IndexOf(_font._m_Frame) is var index and >= 0) _m_FontList[index] = _font;
    }

    private int IndexOf(int frame) => _m_FontList.FindIndex(font => font._m_Frame == frame);

    /// <summary>The look of the part's text on one cell.</summary>
    [Shared]
    public sealed class FontInfo
    {
        public int _m_Frame;
        public int _m_Size;
        public Color _m_Color;
        public bool _m_Shadow;
        public Vector2 _m_ShadowOffset;
        public Color _m_ShadowColor;
        public bool _m_Outline;
        public Vector2 _m_OutlineOffset;
        public Color _m_OutlineColor;
    }
}

/// <summary>Names a part whose cells an animation changes.</summary>
public sealed class SpriteStudioEngineCustomFrameCellAnimTag : Component
{
    public string tagName = "";

    public string TagName => tagName;

    public void EditorSetup(string _tagName) => tagName = _tagName;
}
