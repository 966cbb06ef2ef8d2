/// <summary>Freezes what is on the screen into an image, for a transition to move or wipe away.</summary>
public sealed class ScreenShot : Component
{
    /// <summary>The image on this object, if none is given.</summary>
    public Image? image;

    /// <summary>A capture has been asked for and is not shown yet.</summary>
    public bool SaveWait { get; set; }

    public IEnumerator TextureSave() => Save(() => Host.Current.Photograph(), "テクスチャを保存しました。");

    /// <summary>As <see cref="TextureSave"/>, but only what the main 3D camera sees.</summary>
    public IEnumerator RenderSave() => Save(PhotographWorld, "レンダーテクスチャを保存しました。");

    private static Texture PhotographWorld()
    {
        var camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);
        var (size, usualTarget) = (Host.Current.ScreenSize, camera.Target);
        camera.Target = new RenderTexture((int)size.X, (int)size.Y);
        var photo = Host.Current.Photograph(camera.Target);
        camera.Target = usualTarget;
        return photo;
    }

    private IEnumerator Save(Func<Texture> capture, string logLine)
    {
        if (image == null) image = GameObject.GetOrAddComponent<Image>();
        SaveWait = true;
        try
        {
            yield return Wait.EndOfFrame;
            var tex = capture();
            tex.Name = "TransTex";
            (image.Sprite, image.Color) = (tex.Sprite, Color.White);
            Log.Info(logLine);
        }
        finally
        {
            SaveWait = false;       // also when the task is stopped: transitions wait for it
        }
    }
}
