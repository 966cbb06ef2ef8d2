/// <summary>A screen that is seen through the VR camera, without partner, menu or background.</summary>
public abstract class VrScene : VeskSceneBase
{
    /// <summary>Readies a figure that has just been built: it gets a shadow and a voice of its own, and waits switched off.</summary>
    public static AudioSource Prepare(VeskCharacterController figure)
    {
        Host.Current.BuiltIn.Load<GameObject>("VR/prefab/vr_shadow")?.Copy(figure.GameObject);
        figure.SetMotion(MoveByNavigation.strStandMotion, 0);
        figure.SetCameraMode(isPers: true);
        var voice = figure.GameObject.AddComponent(new AudioSource { MinDistance = 5 });
        SoundManager.Instance.setCharaVoice(figure.characterID, voice);
        figure.GameObject.SetActive(false);
        return voice;
    }

    protected override void LoadEntry() =>
        (ViewCharaActive, SideMenuManager.Instance.Active, ViewMistActive, VRModeActive) = (false, false, false, true);

    protected override void LoadFinish()
    {
        if (BackgroundManager.Existing is { } backgrounds) backgrounds.ImageDelete(Color.Clear);
        else Log.Info("BackGroundManagerが存在しませんでした。");
    }
}
