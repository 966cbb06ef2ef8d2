/*
 * Swaps the picture of a slider's fill or handle by looking up a name in a list to which entries
 * are added one at a time.
 */
namespace ZevLib.SpriteStudioEngine;

/// <summary>A slider or gauge whose fill and handle can take other pictures by name.</summary>
public sealed class SpriteStudioEngineCustomSlider : Slider
{
    public const string DEFAULT_FILL = "DefaultFill";
    public const string DEFAULT_HANDLE = "DefaultHandle";

    public List<TImageItem> _m_imageList = [];

    public void SetFillImage(string name) => Show(Fill, name);

    public void SetHandleImage(string name) => Show(Handle, name);

    public void ExportAddImage(string name, Sprite? image) => _m_imageList.Add(new TImageItem { _m_name = name, _m_image = image });

    private void Show(GameObject? part, string name)
    {
        // The first entry of that name wins; a later one under the same name is not reached. An
        // unknown name keeps the present picture, but a known entry without an image sets it to
        // null.
        if (_m_imageList.Find(item => item._m_name == name) is { } found)
            part?.GetComponent<SpriteStudioEngineCustomImage>()?.Sprite = found._m_image;
    }

    /// <summary>One named picture.</summary>
    [Shared]
    public sealed class TImageItem
    {
        public string _m_name = "";
        public Sprite? _m_image;
    }
}
