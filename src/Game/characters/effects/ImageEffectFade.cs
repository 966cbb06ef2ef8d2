using ZevLib;
using static VeskDefine;

/// <summary>Four covers that fade: over the background, over the figures, over the whole screen, and in VR.</summary>
public sealed partial class ImageEffectFade
{
    public const float FADE_IMAGE_MAG = 1.5f;
    public const float DEFAULT_FADEIN_ALPHA = 0;
    public const float DEFAULT_FADEOUT_ALPHA = 1;

    public static readonly Vector2 FADE_IMAGE_SIZE = LayerCanvasResolution * FADE_IMAGE_MAG;
    public static readonly Color DEFAULT_COLOR = new(1, 1, 1, 0);

    private readonly ImageEffectManager manager;
    private readonly FadeState _m_BGFadeState = MakeLayer("BG_FadeImage", Layer.BG);
    private readonly FadeState _m_ModelFadeState = MakeLayer("Model_FadeImage", Layer.TRANSITION);
    private readonly FadeState _m_SceneFadeState = MakeLayer("Scene_FadeImage", Layer.UI_EFFECT);
    private readonly FadeState _m_VRFadeState =
        new(ImageEffectManager.MakeCover("VR_FadeImage", FADE_IMAGE_SIZE, new Color(1, 0.5f, 0.5f, 0), VrModeManager.Instance.GetObjCanvas()));

    /// <summary>By <see cref="FadeTarget"/>.</summary>
    private readonly FadeState[] layers;

    public ImageEffectFade(ImageEffectManager manager)
    {
        this.manager = manager;
        layers = [_m_BGFadeState, _m_ModelFadeState, _m_SceneFadeState, _m_VRFadeState];
        _m_SceneFadeState.CbComp = CbSceneFadeComp;
    }

    public enum FadeType
    {
        /// <summary>From the colour that the cover has.</summary>
        FadeColor,

        /// <summary>From the alpha that the cover has, to none.</summary>
        FadeIn_Default_,

        /// <summary>From the alpha that the cover has, to full.</summary>
        FadeOut_Default_,

        /// <summary>Between the two alphas that are given.</summary>
        Fade_Custom_,
    }

    public enum FadeTarget { BG, Model, Scene, VR }

    /// <summary>
    /// Set at the start and at the end of every scene fade, and cleared only by callers.
    /// A fade is over when this is set and <see cref="isSceneFade"/> is not.
    /// </summary>
    public bool FadeOutEnd { get; set; }

    public bool IsFade => GetIsFadeState() != null;

    public bool isBGFade => _m_BGFadeState.isFade;

    public bool isModelFade => _m_ModelFadeState.isFade;

    public bool isSceneFade => _m_SceneFadeState.isFade;

    public bool isVRFade => _m_VRFadeState.isFade;

    /// <summary>Fades a cover of the caller's own, always from the colour that it has.</summary>
    public static void PlayFade(float fromAlpha, float toAlpha, float time, FadeState setState, FadeType fadetype, Color fadeColor)
    {
        setState.fromColor = setState.image.Color;
        if (fadetype == FadeType.Fade_Custom_) setState.image.Color = fadeColor with { A = fromAlpha };
        else if (fadetype != FadeType.FadeColor) setState.image.Color = fadeColor with { A = setState.image.Alpha };
        Play(setState, toAlpha, time, fadetype, fadeColor);
    }

    /// <summary>Ends the first fade that is running, whichever cover it is on, and starts this one.</summary>
    /// <param name="tex">A rule picture that makes it a wipe.</param>
    public void PlayFade(float fromAlpha, float toAlpha, float time, FadeTarget target, FadeType fadetype, Color fadeColor,
        Texture? tex = null)
    {
        if (IsFade) manager.FadeTweenComp();
        if (GetFadeState(target) is not { } state) return;
        state.tex = tex;
        state.fromColor = fadetype switch
        {
            FadeType.FadeColor => state.image.Color,
            FadeType.Fade_Custom_ => fadeColor with { A = fromAlpha },
            _ => fadeColor with { A = state.alpha },
        };
        Play(state, toAlpha, time, fadetype, fadeColor);
        if (target == FadeTarget.Scene) _m_VRFadeState.FadeStart(state.fromColor, state.toColor, time);
    }

    /// <summary>Lets a mist come and go with the scene fade. Without one the fade is plain.</summary>
    public void SetResource(ResourceItem? item)
    {
        if (item?.GetResource<GameObject>() is not { } template) return;
        var mist = LayerManager.Instance.SetGameObject(Layer.POPUP, template, copy: true);
        mist.SetParent(_m_SceneFadeState.obj);
        mist.LocalScale = Vector3.One;
        _m_SceneFadeState._m_effect = mist;
        _m_SceneFadeState.SetImageAlpha(0);
    }

    public void Update()
    {
        foreach (var layer in layers) layer.Update();
    }

    /// <summary>Lets every running fade hurry until it has made up these seconds.</summary>
    public void AddFadeTime(float time)
    {
        foreach (var layer in layers) layer.AddPlaySec(time);
    }

    /// <summary>Sets the progress of the first running fade.</summary>
    public void SetValue(float val)
    {
        GetIsFadeState()?.SetImageAlpha(val);
        if (isSceneFade) _m_VRFadeState.SetImageAlpha(val);
    }

    /// <param name="alpha">A progress: without a rule picture the cover shows that point of its last fade, whatever the colour.</param>
    public void SetImageColor(FadeTarget target, Color color, float alpha)
    {
        if (GetFadeState(target) is not { } state) return;
        state.image.Color = color;
        state.SetImageAlpha(alpha);
        if (target == FadeTarget.Scene) SetImageColor(FadeTarget.VR, color, alpha);
    }

    /// <summary>Hides the whole screen at once, whatever its last fade was. The next screen fades in from there.</summary>
    public void Cover(Color color) => PlayFade(1, 1, time: 0, FadeTarget.Scene, FadeType.Fade_Custom_, color);

    public FadeState? GetFadeState(FadeTarget target)
    {
        if (Enum.IsDefined(target)) return layers[(int)target];
        Log.Warning($"{target} に指定されたフェードデータがありません");
        return null;
    }

    public FadeState? GetIsFadeState() => Array.Find(layers, static layer => layer.isFade);

    public void TweenComp() => GetIsFadeState()?.FadeEnd();

    private static FadeState MakeLayer(string name, Layer layer)
    {
        var cover = ImageEffectManager.MakeCover(name, FADE_IMAGE_SIZE, DEFAULT_COLOR);
        LayerManager.Instance.SetGameObject(layer, cover.GameObject, copy: false);
        return new FadeState(cover);
    }

    private static void Play(FadeState state, float toAlpha, float time, FadeType type, Color color)
    {
        state.toColor = type switch
        {
            FadeType.FadeIn_Default_ => color with { A = DEFAULT_FADEIN_ALPHA },
            FadeType.FadeOut_Default_ => color with { A = DEFAULT_FADEOUT_ALPHA },
            _ => color with { A = toAlpha },
        };
        state.time = time;
        state.isFade = true;    // so a timed fade reports an end as it starts, which screens rely on
        if (time != 0) state.FadeStart();
        else state.FadeEnd();
    }

    private void CbSceneFadeComp() => FadeOutEnd = true;
}
