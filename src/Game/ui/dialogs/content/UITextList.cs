using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The single row of a scrolling text: it keeps itself, and the list's node around it, as large as the text.</summary>
public sealed class UITextList(GameObject root) : TagManager(root, force: true)
{
    public const int MAX_VERTEX = 65000;
    public const int SHADOW_MAG = 12;
    public const string TXT_TAG = "ListTxt";

    private readonly GameObject? parentRect = root.Parent;
    private Vector2 minSize;

    private GameObject? Page => GetGameObject("Text", TXT_TAG);

    /// <summary>A very long text goes without its shadow.</summary>
    public void SetParam(string setText)
    {
        if (setText.Length > MAX_VERTEX / SHADOW_MAG) Page?.GetComponent<Shadow>()?.Enabled = false;
        SetText("Text", TXT_TAG, setText);
    }

    public void SetMinSize(float size_x, float size_y) => minSize = new Vector2(size_x, size_y);

    /// <summary>It never grows wider than it is drawn: nothing scrolls sideways, so longer lines break.</summary>
    public void SetFitter(bool width, bool height)
    {
        if (GetComponent<Text>("Text", TXT_TAG) is not { } text || text.GetComponent<SizeFitter>() is not { } fitter) return;
        (fitter.FitsWidth, fitter.FitsHeight) = (width && text.PreferredWidth <= text.GameObject.Size.X, height);
        fitter.Fit();
    }

    public Vector2 GetSize() => Vector2.Max(Page?.Size ?? Vector2.Zero, minSize);

    public void Update()
    {
        if (Page is not { } page) return;
        (page.LocalPosition, page.Size) = (Vector3.Zero, GetSize());
        parentRect?.Size = page.Size;
    }
}
