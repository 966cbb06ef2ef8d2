using ZevLib;
using static VeskDefine;

/// <summary>What happens to the picture as a whole: fades, stills, blur and shakes.</summary>
public sealed class ImageEffectManager : Immortal<ImageEffectManager>, IResidentOverlay
{
    /// <summary>In world units: a few canvas units would not be seen.</summary>
    private const float ShakeAmplitude = 0.2f;

    private FrameTask? effectWait;
    private ResourceItem? _m_item;

    public ImageEffectStill Still { get; private set; } = null!;

    public ImageEffectFade Fade { get; private set; } = null!;

    public bool BackgroundBlur { set => BlurActive(CAMERA_TYPE.BG, value); }

    public bool World3DBlur { set => BlurActive(CAMERA_TYPE.WORLD3D, value); }

    public bool UIBlur { set => BlurActive(CAMERA_TYPE.UI, value); }

    protected override int LateUpdateOrder => LateOrder.ScreenEffects;

    public void LoadSetup() => _m_item = ResourceManager.Instance.Load("Effect/eff_menu_mist_03", isBundle: false);

    public bool IsLoadComplete() => _m_item is { IsComplete: true };

    public void Setup() => Fade.SetResource(_m_item);

    public Blur GetBlurOptimized(CAMERA_TYPE cameraType) => LayerManager.Instance.GetCamera(cameraType).GetComponent<Blur>()!;

    /// <summary>Switching it on gives it full strength.</summary>
    public void BlurActive(CAMERA_TYPE cameraType, bool active)
    {
        var blur = GetBlurOptimized(cameraType);
        blur.Enabled = active;
        if (active) blur.Strength = 1;
    }

    /// <summary>Shakes all that is on the camera's canvas, less and less, and leaves it exactly where it belongs.</summary>
    public void ShakeCamera(CAMERA_TYPE type, float time)
    {
        var root = LayerManager.Instance.GetCameraRoot(type);
        Tween.StopAll(root);
        Tween.Value(root, ShakeAmplitude, 0, new TweenTime(time), reach =>
        {
            var inWorld = new Vector2(Chance.Between(-reach, reach), Chance.Between(-reach, reach));
            root.AnchoredPosition = inWorld / root.WorldScale.AsVector2();
        });
    }

    /// <summary>
    /// Holds a story for the time of an effect; without <paramref name="effect"/> it ends such a wait. The sprite is not shown.
    /// </summary>
    public IEnumerator StartEffect(Sprite? sprite, float fixedTime, bool effect)
    {
        EndEffect();
        yield return effectWait = effect ? StartTask(WaitOut(fixedTime)) : null;
    }

    public void EndEffect()
    {
        effectWait?.Stop();
        effectWait = null;
    }

    public void FadeTweenComp()
    {
        Tween.StopAll(GameObject);
        Fade.TweenComp();
    }

    public void EndTween()
    {
        Tween.StopAll(GameObject);
        Still.EndTween();
    }

    public void EndMiniStillTween()
    {
        Tween.StopAll(GameObject);
        Still.MiniEndTween();
    }

    /// <summary>Drives the progress of the running fade by a tween, and ends the fade with it.</summary>
    public void FadeValueTo(float from, float to, TweenTime time) => Tween.Value(GameObject, from, to, time, FadeSetValue, FadeTweenComp);

    public void FadeSetValue(float value) => Fade.SetValue(value);

    protected override void OnCreated()
    {
        base.OnCreated();
        Still = new ImageEffectStill();
        Fade = new ImageEffectFade(this);
    }

    protected override void LateUpdate()
    {
        Fade.Update();
        Still.Update();
    }

    /// <summary>A plain picture that lets the pointer through, as fades and stills are made of.</summary>
    internal static Image MakeCover(string name, Vector2 size, Color color, GameObject? parent = null) =>
        new GameObject(name, parent) { Size = size }.AddComponent(new Image { Color = color, TakesHits = false });

    private static IEnumerator WaitOut(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return null;
    }
}
