/// <summary>The root of one character, put together from a body, a head, hair and accessories, and all that it can be told.</summary>
public sealed partial class VeskCharacterController : Component
{
    private const float SecondsPerLetter = 0.2f;

    /// <summary>The child that the head looks at.</summary>
    public GameObject? ikTarget;

    /// <summary>For developers: numbers of faces, each of which gets a button while <see cref="showGUI"/> is set.</summary>
    public string[] TestFacial = [];

    public bool showGUI;

    private readonly CharacterFadeState fadeState = new();
    private readonly Queue<Vector3> IKSetPos = new();
    private IKControl? ikControl;
    private VeskColorController? costumeColorController;
    private List<ModelRenderer> renderers = [];

    /// <summary>Weapons take part in fades only while they are shown.</summary>
    private bool weaponVisible;

    public AutoMotionAdapter? autoMotionAdapter { get; private set; }

    public VeskCharacterFaceAnimator? faceAnimator { get; private set; }

    public bool UseDynamicHair
    {
        get => SpringControl is { Enabled: true };
        set => SpringControl?.Enabled = value;
    }

    protected override int LateUpdateOrder => LateOrder.Characters;

    /// <summary>Always over the whole way, from hidden to shown or back.</summary>
    public void SetFade(bool isShow, float time)
    {
        ResetShader(GameObject);
        fadeState.Begin(this, isShow, time, weaponVisible);
    }

    public void EndFade() => fadeState.End();

    public bool IsFade() => fadeState.isFade;

    /// <summary>For callers with a fade of their own: 1 is shown, 0 hidden.</summary>
    public void UpdateFade(float f) => CharacterFadeState.Apply(renderers, f, characterID, weaponVisible);

    /// <summary>At once, whatever the time.</summary>
    public void SetWeaponFade(bool isShow, float time = 0)
    {
        if (characterID > CharacterTables.LastFriend) return;
        weaponVisible = isShow;
        foreach (var renderer in GameObject.GetComponentsBelow<ModelRenderer>())
        {
            if (CharacterTables.IsWeapon(characterID, renderer.GameObject.Name)) CharacterFadeState.Apply(renderer, isShow ? 1 : 0);
        }
    }

    /// <summary>At once, whatever the time.</summary>
    public void SetAccessoryFade(string accessoryID, bool isShow, float time = 0)
    {
        if (GameObject.Tree().Find(part => part.Name.Contains(accessoryID)) is not { } accessory) return;
        var parts = accessory.GetComponentsBelow<ModelRenderer>().FindAll(part => accessoryID.Contains(part.GameObject.Name));
        foreach (var part in parts) CharacterFadeState.Apply(part, isShow ? 1 : 0);
        if (parts is not []) return;
        Log.Info(accessory.Name + " is not MeshRenderer & SkinnedMeshRenderer.");
        accessory.SetActive(isShow);
    }

    public void SetCostumeColor(int targetID, Color color) => CostumeColors()?.SetPalet(targetID, color);

    public void SetCostumeColor(int targetID, Texture? texture) => CostumeColors()?.SetPalet(targetID, texture);

    public void SetAccessoryColor(int acceID, int targetID, Color color) => Accessory(acceID)?.SetAccessoryColor(targetID, color);

    public void SetAccessoryColor(int acceID, int targetID, Texture? texture) => Accessory(acceID)?.SetAccessoryColor(targetID, texture);

    public void SetIK(float headWeight, float bodyWeight) => ikControl?.SetIK(headWeight, bodyWeight);

    /// <summary>Points in the world are taken in turn, one a frame.</summary>
    public void SetIKTarget(Vector3 position) => IKSetPos.Enqueue(position);

    /// <param name="i_Time">Seconds until it returns to its last pose; at 0 the motion stays.</param>
    public void SetMotion(string i_MotionID, float i_Time) => autoMotionAdapter?.TryAnimate(i_MotionID, i_Time);

    public void SetFacial(int i_FacialID) => faceAnimator?.SetFacial(0, i_FacialID);

    public void SetEye(float i_Horizon, float i_Vertical) => faceAnimator?.SetEye(i_Horizon, i_Vertical);

    public void SetEyeMode(VeskCharacterFaceAnimator.EyeModeEnum eyeMode) => faceAnimator?.SetEyeMode(eyeMode);

    public void PauseTalk() => faceAnimator?.PauseTalk();

    public void PlayTalk() => faceAnimator?.PlayTalk();

    public void SetTalk(string i_Content) => SetTalk(i_Content.Length * SecondsPerLetter);

    public void SetTalk(float time) => faceAnimator?.SetTalk(time);

    public void SetTalk(AudioClip i_Clip) => faceAnimator?.SetTalk(GetAudioVolume.GetLipSyncSec(i_Clip));

    protected override void LateUpdate()
    {
        fadeState.Step();
        if (IKSetPos.TryDequeue(out var position)) ikTarget?.Position = position;
        if (showGUI) OfferTestFaces();
    }

    private VeskColorController? CostumeColors()
    {
        if (costumeColorController == null) Log.Info("no costume ColorController");
        return costumeColorController;
    }

    private VeskAccessoryController? Accessory(int slot) =>
        accessoryModel.ElementAtOrDefault(slot)?.GetComponent<VeskAccessoryController>();

    private void OfferTestFaces()
    {
        const int columns = 15;
        var size = Host.Current.ScreenSize / new Vector2(columns, 8);
        for (var i = 0; i < TestFacial.Length; i++)
        {
            var isPressed = Host.Current.Gui.Button(new Rect(new Vector2(i % columns, i / columns) * size, size), TestFacial[i]);
            if (isPressed && int.TryParse(TestFacial[i], out var face)) SetFacial(face);
        }
    }
}
