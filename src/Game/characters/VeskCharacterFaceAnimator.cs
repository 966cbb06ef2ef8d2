/// <summary>Moves a character's face: it blends to the face that was asked for, blinks, and moves the lips while talking.</summary>
public sealed partial class VeskCharacterFaceAnimator : Component
{
    private const string PresetFolder = CharacterTables.mainPath + "Chr3d_FacialPrefab/";

    /// <summary>Speeds are in weights a second, and a weight runs from 0 to 100.</summary>
    private const float FacialSpeed = 500;

    private const float BlinkSpeed = 1000;
    private const float EyeBlinkTime = 5;

    private SkinnedMeshRenderer? skinnedMeshRenderer;
    private ShapeRole[] roles = [];
    private float[] TargetFacialWeight = [];
    private Material? faceMaterial;
    private Material? eyeMaterialL;
    private Material? eyeMaterialR;
    private FrameTask? presetTask;

    /// <summary>The ids 101 to 104 count as 18 to 21.</summary>
    private int characterID;

    private int loadCount;
    private bool isFreezeFace;
    private bool NoEyeBlink;
    private bool isEyeBlink;
    private bool isEyeOpening;
    private float EyeBlinkTimer;

    public enum EyeModeEnum { Normal, Small, Dark }

    /// <summary>What the name of a blend shape says about it.</summary>
    private enum ShapeRole { Other, Lids, Eye, RoundLips, Mouth }

    /// <summary>The face that was last asked for.</summary>
    public int facialID { get; private set; }

    public static string GetFileNameFromID(int i_chrID, int i_facID) => $"facialdata_{i_chrID:D3}_{i_facID:D4}";

    public void SetCharacterID(int i_id) => characterID = CharacterTables.IndexOf(i_id);

    public void SetUpFace()
    {
        if (skinnedMeshRenderer == null) SetUp(GetComponent<VeskCharacterController>()?.GetFaceMeshRenderer());
    }

    /// <summary>For a face that is shown by this very object.</summary>
    public void SetUpFaceVR() => SetUp(GetComponent<SkinnedMeshRenderer>());

    public void SetEyeMaterial(Material? i_matL, Material? i_matR) => (eyeMaterialL, eyeMaterialR) = (i_matL, i_matR);

    /// <summary>Only the last of several is shown. One that cannot be loaded leaves the face as it is.</summary>
    /// <param name="i_CharacterID">Not used: it is always this character's face.</param>
    public void SetFacial(int i_CharacterID, int i_FacialID)
    {
        presetTask?.Stop();
        facialID = i_FacialID;
        presetTask = StartTask(LoadPreset(PresetFolder + GetFileNameFromID(CharacterTables.IdAt(characterID), facialID)));
    }

    /// <summary>Moves the gaze, as an offset of the eyes' pictures.</summary>
    public void SetEye(float i_Horizon, float i_Vertical)
    {
        if (eyeMaterialL == null || eyeMaterialR == null) return;
        foreach (var picture in (ReadOnlySpan<string>)["_MainTex", "_SmallEyeTex", "_DarkTex"])
        {
            eyeMaterialL.SetTextureOffset(picture, new Vector2(i_Horizon, i_Vertical));
            eyeMaterialR.SetTextureOffset(picture, new Vector2(i_Horizon, i_Vertical));
        }
    }

    public void SetEyeMode(EyeModeEnum eyeMode)
    {
        if (!Enum.IsDefined(eyeMode) || eyeMaterialL == null || eyeMaterialR == null) return;
        eyeMaterialL.SetFloat("_EyeMode", (int)eyeMode);
        eyeMaterialR.SetFloat("_EyeMode", (int)eyeMode);
    }

    /// <summary>Freezes the whole face, and with it the time that is left to talk.</summary>
    public void PauseTalk() => isFreezeFace = true;

    public void PlayTalk() => isFreezeFace = false;

    public void UpdateFacial()
    {
        if (isFreezeFace)
        {
            talkEndsAt += Time.Delta;
            return;
        }

        TalkUpdate();
        if (!NoEyeBlink) EyeBlinkTimer -= Time.Delta;
        if (EyeBlinkTimer <= 0) (EyeBlinkTimer, isEyeBlink, isEyeOpening) = (EyeBlinkTime, true, false);
        if (skinnedMeshRenderer != null) Blend(skinnedMeshRenderer.ShapeWeights);
    }

    protected override void Update() => UpdateFacial();

    private static ShapeRole RoleOf(BlendShape shape) => shape.Name switch
    {
        var name when name.Contains("eye_close_all") => ShapeRole.Lids,
        var name when name.Contains("eye") && !name.Contains("eyebrow") => ShapeRole.Eye,
        var name when name.Contains("lip_o") || name.Contains("lip_O") => ShapeRole.RoundLips,
        var name when name.Contains("lip") || name.Contains("mouth") => ShapeRole.Mouth,
        _ => ShapeRole.Other,
    };

    private void SetUp(SkinnedMeshRenderer? face)
    {
        skinnedMeshRenderer = face;
        roles = Array.ConvertAll(face?.Mesh?.BlendShapes ?? [], RoleOf);
        TargetFacialWeight = new float[roles.Length];

        var renderers = GameObject.GetComponentsBelow<ModelRenderer>();
        faceMaterial = MaterialOf("face");
        SetEyeMaterial(MaterialOf("eye_L"), MaterialOf("eye_R"));

        Material? MaterialOf(string name) => renderers.FindLast(part => part.GameObject.Name.Contains(name))?.Materials.FirstOrDefault();
    }

    private IEnumerator LoadPreset(string archive)
    {
        loadCount++;
        AssetBundleManager.LoadAssetBundle(archive, OnAssetBundleLoad);
        while (loadCount > 0) yield return null;
        if (AssetBundleManager.GetAsset<VeskCharacterFaceData>(archive) is { } preset) Apply(preset);
    }

    private void OnAssetBundleLoad(bool suc, string? error)
    {
        loadCount--;
        if (!suc) Log.Error($"{error}");
    }

    private void Apply(VeskCharacterFaceData preset)
    {
        Log.Info(" Set facial name is " + preset.GameObject.Name);
        SetUpFace();
        (NoLipSync, NoEyeBlink, isLipsOpen) = (preset.NoLipSync, preset.NoEyeBlink, preset.OpenLips);
        SetEye(preset.eyeX, preset.eyeY);
        Tint("_R_isTexture", "_Color_R", preset.isRedFace ? new Color(1, 0, 0) : null);
        Tint("_G_isTexture", "_Color_G", preset.isBrownFace ? new Color(0.5f, 0.5f, 0.5f) : preset.isBlueFace ? new Color(0, 0, 1) : null);
        Array.Copy(preset.Weight, TargetFacialWeight, Math.Min(preset.Weight.Length, TargetFacialWeight.Length));
    }

    /// <summary>A face has no patterns, so asking for one takes the tint away.</summary>
    private void Tint(string isTexture, string property, Color? tint)
    {
        faceMaterial?.SetFloat(isTexture, tint == null ? 1 : 0);
        if (tint is { } color) faceMaterial?.SetColor(property, color);
    }

    private void Blend(float[] weights)
    {
        var (lidsArrived, talkingShapes, arrivedShapes) = (false, 0, 0);
        for (var i = 0; i < roles.Length; i++)
        {
            var talking = TalkingAim(roles[i], TargetFacialWeight[i]);
            var (target, speed) = talking ?? BlinkingAim(roles[i]) ?? (TargetFacialWeight[i], FacialSpeed);
            weights[i] = Math.Clamp(target, weights[i] - speed * Time.Delta, weights[i] + speed * Time.Delta);

            lidsArrived |= roles[i] == ShapeRole.Lids && weights[i] == target;
            if (talking == null) continue;
            talkingShapes++;
            if (weights[i] == target) arrivedShapes++;
        }

        // The mouth turns round when all its shapes are there: one that came early would leave the others trembling halfway.
        if (talkingShapes > 0 && arrivedShapes == talkingShapes) isMouthOpening = !isMouthOpening;
        if (isEyeBlink && lidsArrived) (isEyeBlink, isEyeOpening) = (!isEyeOpening, !isEyeOpening);
    }

    private (float Target, float Speed)? BlinkingAim(ShapeRole role) => role switch
    {
        ShapeRole.Lids when isEyeBlink => (isEyeOpening ? 0 : 100, BlinkSpeed),
        ShapeRole.Eye when isEyeBlink && !isEyeOpening => (0, FacialSpeed),
        _ => null,
    };
}
