/*
 * Runs the short scene and collects its shots. OpenPlay resets everything, PlayOrPause starts or
 * halts, and UpdatePlay, called each frame while it runs, starts the voice and notices the end.
 * Both the natural end and BreakOffPlay go through LeavePlay, which opens either the former panel
 * or the choice of shots. The field uiType must hold that panel before LeavePlay is called. Shots
 * are taken by tasks, so pictureCount can be ahead of the album.
 */
using static VeskDefine;

// The scene of five seconds, and the shots that are taken of it.
public sealed partial class S801_1_1_CharaView
{
    private const int MAX_PICTURE_COUNT = SaveRenderTexture.m_cnShotMax;
    private const float SceneSeconds = 5;
    private const float SecondsBeforeVoice = 1;
    private const float ShutterSeconds = 0.1f;
    private const string AlbumTemplate = "Screenshot/SaveRT";

    /// <summary>Each sees what one of the screen's cameras sees, so a photo has no buttons on it.</summary>
    private static readonly (string Template, CAMERA_TYPE Original, bool IsThumbnail)[] ShotCameras =
    [
        ("Screenshot/ScreenshotCamera", CAMERA_TYPE.WORLD3D, false),
        ("Screenshot/TmbScreenshotCamera", CAMERA_TYPE.WORLD3D, true),
        ("Screenshot/ScreenshotBGCamera", CAMERA_TYPE.BG, false),
        ("Screenshot/TmbScreenshotBGCamera", CAMERA_TYPE.BG, true),
    ];

    /// <summary>
    /// The copies placed by PlaceShotCameras, each with the live camera it follows.
    /// </summary>
    private readonly List<(Camera Camera, CAMERA_TYPE Original)> screenShotCameras = [];
    private SaveRenderTexture SaveRT = null!;

    /// <summary>It runs: neither paused nor ended.</summary>
    private bool isPlay;

    /// <summary>
    /// Set at the first start and cleared when the voice is played, so pausing does not play it
    /// twice.
    /// </summary>
    private bool isVoiceDue;

    /// <summary>Also those whose picture is yet to be taken.</summary>
    private int pictureCount;

    private void LoadShotCameras()
    {
        foreach (var camera in ShotCameras) Load(camera.Template, isBundle: false);
        Load(AlbumTemplate, isBundle: false);
    }

    private void PlaceShotCameras()
    {
        GameObject.LocalScale = Vector3.One;
        // The album comes first, because its textures are the targets of the cameras below.
        SaveRT = Place<SaveRenderTexture>(AlbumTemplate);
        foreach (var (template, original, isThumbnail) in ShotCameras)
        {
            var camera = Place<Camera>(template);
            camera.Target = isThumbnail ? SaveRT.m_renderTextureRefTmb : SaveRT.m_renderTextureRefMain;
            screenShotCameras.Add((camera, original));
        }

        T Place<T>(string template) where T : Component => GetResource<GameObject>(template)!.Copy(GameObject).GetComponent<T>()!;
    }

    private void OpenPlay()
    {
        // The friend waits in the default pose; the chosen one begins with the scene.
        SetSelectMotion(DEFAULT_MOTION);
        SetSelectFacial(DEFAULT_FACIAL);
        StopPlay();
        pictureCount = 0;
        // Count and album are emptied together, as ShowShots later compares them.
        SaveRT.DeleteScreenshot();
        view.SetPictureCount(0, MAX_PICTURE_COUNT);
        view.SetTimer(SceneSeconds);
        view.OpenPlayScene();
    }

    private void PlayOrPause()
    {
        // A timer at 0 means the scene has not begun. Resuming after a pause, say at 2 seconds,
        // skips this and so does not restart the movement.
        if (!isPlay && view.sceneTimer == 0)
        {
            isVoiceDue = true;
            ShowChosenPose();
        }

        isPlay = !isPlay;
        // Movement, lips and voice halt and go on together, or they would drift apart.
        Freeze(!isPlay);
        view.ChangePlay(isPlay);
    }

    private static void Freeze(bool isFrozen)
    {
        if (isFrozen)
        {
            _m_ctrl?.autoMotionAdapter?.PauseAnim();
            _m_ctrl?.PauseTalk();
            SoundManager.Instance.pauseVoice();
        }
        else
        {
            _m_ctrl?.autoMotionAdapter?.PlayAnim();
            _m_ctrl?.PlayTalk();
            SoundManager.Instance.resumeVoice();
        }
    }

    private void UpdatePlay()
    {
        // This runs only while playing, so a false answer means the end of the scene and not a
        // pause.
        isPlay = view.UpdatePlay();
        if (!isPlay)
        {
            // OpenUI needs the panel to return to; on the way through GoBack it is already set.
            uiType = view.GetOldSelectUIType();
            LeavePlay();
        }
        else if (isVoiceDue && view.sceneTimer >= SecondsBeforeVoice)
        {
            isVoiceDue = false;
            SetSelectVoice(model.GetVoiceAssetID(charaID, localViewCostume.VoiceID));
        }
    }

    private void StopPlay()
    {
        isPlay = false;
        // The voice is stopped before Freeze(false), which would otherwise resume it.
        StopVoice();
        // A scene broken off during a pause would leave the figure frozen.
        Freeze(false);
        view.ChangePlay(false);
    }

    private void BreakOffPlay()
    {
        StopPlay();
        if (view.sceneTimer == 0) ShowChosenPose();     // it never began, so the friend still stands waiting
        LeavePlay();
    }

    private void LeavePlay()
    {
        // With shots taken, the panel opens only after the dialog is closed.
        if (pictureCount == 0) OpenUI();
        else StartTask(ShowShots());
    }

    private bool Shoot()
    {
        // At the limit the click is refused, and no task is started.
        if (pictureCount == MAX_PICTURE_COUNT) return false;
        StartTask(Shooting());
        // Counted at the press and not when the picture exists, so quick presses cannot pass the
        // limit and ShowShots knows how many to wait for.
        view.SetPictureCount(++pictureCount, MAX_PICTURE_COUNT);
        view.Flash();
        return true;
    }

    private IEnumerator Shooting()
    {
        // The view is copied before the wait, so the shot keeps the framing of the press even if
        // the live camera changes meanwhile.
        CameraCopy();
        yield return Wait.Seconds(ShutterSeconds);
        // The shot cameras are on only around the capture.
        foreach (var (camera, _) in screenShotCameras) camera.Enabled = true;
        SaveRT.Screenshot();
        foreach (var (camera, _) in screenShotCameras) camera.Enabled = false;
    }

    private void CameraCopy()
    {
        foreach (var (camera, original) in screenShotCameras)
        {
            // Settings are read from the live camera for each shot, since the player may have
            // changed the view.
            var live = LayerManager.Instance.GetCamera(original);
            LayerManager.CopyCamera(live, camera);
            (camera.Clear, camera.Background, camera.LayerMask) = (live.Clear, live.Background, live.LayerMask);
            (camera.Orthographic, camera.Order) = (live.Orthographic, live.Order);
        }
    }
}
