using CutSceneMaker;
using static ImageEffectFade;
using static VeskDefine;

// Light, cameras and covers belong to all screens: a story borrows them, and leaves them at rest.
public partial class S203_1_Adventure
{
    /// <summary>The seconds for which a place or a figure may keep the reader waiting without a sign.</summary>
    private const float Patience = 1;

    private static readonly Vector3 LightAngles = new(20, 165, 7);

    /// <summary>As the 3D camera stood before the story.</summary>
    private Vector3 cameraAngle;

    private float waited;

    private int unansweredBefore;
    private bool hasToldOfLoss;

    private static ImageEffectManager Effects => ImageEffectManager.Instance;

    private static ScenarioCameraAnimation Rig => ScenarioCameraAnimation.instance;

    public static GameObject GetCharaCamera() => layerManager.GetCameraRoot(CAMERA_TYPE.WORLD3D);

    /// <summary>Also for a screen that ends before it has set anything up.</summary>
    protected void LeaveStage()
    {
        layerManager.GetLight().GameObject.LocalAngles = Vector3.Zero;
        if (scenePlayerObj is null) return;
        ShowLongWait(isWaiting: false);
        ClearEffects();
        DeleteInTerm();
        if (isOpenDialog) CloseDialog();
    }

    private static void PlaceCameras()
    {
        Rig.SetTotalStateCamera(CAMERA_TYPE.WORLD3D);
        Rig.SetTotalStateCamera(CAMERA_TYPE.BG);
    }

    private void ShowLongWait(bool isWaiting)
    {
        var wasLong = waited > Patience;
        waited = isWaiting ? waited + Time.Delta : 0;
        if (wasLong && !isWaiting) UIConnectionManager.Instance.Close();
        else if (!wasLong && waited > Patience) UIConnectionManager.Instance.Open();
    }

    /// <summary>Once: without the server, people and places stay away, and reading goes on.</summary>
    private void TellOfLoss()
    {
        if (hasToldOfLoss || !isPlayScenario || AssetBundleManager.Instance.UnansweredCount == unansweredBefore || IsCovered) return;
        hasToldOfLoss = true;
        OnAssetBundleDownloadError(DialogManager.Instance.CbEventClose);
    }

    private void DeleteInTerm()
    {
        // After a replay, the next quest would resume at that node.
        Quest._m_nodeID = Quest._m_collectionMode ? null : scenePlayer.NextScenarioID;
        Log.Info($" NextScenario : {Quest._m_nodeID}");
        foreach (var made in sceneObject) made.DestroyNow();
        GetCharaCamera().GetComponent<SceneCamera>()?.DestroyNow();
        NodeSandFade.SetColor([]);
        Rig.Rest();
        layerManager.SetCameraRotate(CAMERA_TYPE.WORLD3D, cameraAngle);
        foreach (var target in (FadeTarget[])[FadeTarget.BG, FadeTarget.Model, FadeTarget.VR])
            Effects.Fade.PlayFade(0, 0, time: 0, target, FadeType.Fade_Custom_, Color.Clear);
        Effects.Still.Play(ImageEffectStill.StillType.Normal, image: null, time: 0, vis: false);
        Effects.Still.Play(ImageEffectStill.StillType.Mini, image: null, time: 0, vis: false);
    }

    private static void ClearEffects()
    {
        layerManager.GetFadeImage().Range = 0;
        foreach (var camera in (CAMERA_TYPE[])[CAMERA_TYPE.BG, CAMERA_TYPE.WORLD3D, CAMERA_TYPE.TOP]) Effects.BlurActive(camera, false);
        SoundManager.Instance.stopEnvSE();
        SoundManager.Instance.stopSE();
        Effects.EndEffect();
    }

    private void SettingBGManager()
    {
        Place(Layer.TRANSITION, CopyOf(MaskTemplate));
        NodeSandFade.SetColor(Place(Layer.TRANSITION, CopyOf(SandTemplate)).GetComponentsBelow<Image>());
        Place(Layer.EFFECT, ImageEffectManager.MakeCover("EffectImage", LayerCanvasResolution, DEFAULT_COLOR).GameObject);
        Place(Layer.POPUP, ImageEffectManager.MakeCover("PopupImage", LayerCanvasResolution, DEFAULT_COLOR).GameObject);
    }

    private void SettingCamera()
    {
        cameraAngle = layerManager.GetCameraObject(CAMERA_TYPE.WORLD3D).Angles;
        layerManager.SetCameraPosition(CAMERA_TYPE.WORLD3D, new Vector3(0, 1.35f, 10));
        layerManager.SetCameraPers(CAMERA_TYPE.WORLD3D, 60);
        layerManager.SetCameraRotate(CAMERA_TYPE.WORLD3D, new Vector3(0, 180, 0));
        Rig.SetDefaultState(CAMERA_TYPE.WORLD3D);
        Rig.SetDefaultState(CAMERA_TYPE.BG);
        GetCharaCamera().AddComponent<SceneCamera>();
    }
}
