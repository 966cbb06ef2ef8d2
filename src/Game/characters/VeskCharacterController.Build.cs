using static CharacterTables;

// How a character is put together. A controller is built once; if that fails, it goes with all that was made for it.
public sealed partial class VeskCharacterController
{
    /// <summary>An accessory with this in its name stands for an empty slot.</summary>
    private const string NoAccessory = "0000";

    /// <summary>The archives that it is made of.</summary>
    private readonly List<string> heldArchives = [];

    private bool isLocalMode;
    private string[] accessoryIDs = [];

    /// <param name="character">The root, or null after a failure.</param>
    public delegate void OnBuildCharacterEnd(GameObject? character);

    public int characterID { get; private set; }

    /// <summary>Its number in a story; 0 elsewhere.</summary>
    public int puppetID { get; set; }

    /// <summary>The archive of the body, with its size.</summary>
    public string costumeID { get; private set; } = "";

    public string headID { get; private set; } = "";

    /// <summary>Only the file name of the archive.</summary>
    public string hairID { get; private set; } = "";

    /// <summary>In the order in which they were asked for; an empty slot holds null.</summary>
    public GameObject?[] accessoryModel { get; private set; } = [];

    /// <summary>Null for hair without bones.</summary>
    public SpringControl? SpringControl { get; private set; }

    public void SetLocalMode() => isLocalMode = true;

    public void BuildCharacter(int id, int costume, int[]? accessories, int hair, OnBuildCharacterEnd? callback, int puppet) =>
        BuildCharacter(
            id, BodyPath(costume >= 1000 ? costume : id), [.. (accessories ?? []).Select(AccessoryPath)], HairPath(hair != 0 ? hair : id),
            callback, puppet);

    public void BuildCharacter(int id, string? costume, string[]? accessories, string? hair, OnBuildCharacterEnd? callback, int puppet)
    {
        hair ??= HairPath(id);
        (characterID, puppetID, GameObject.Name) = (id, puppet, $"Character_{id:D4}");
        (costumeID, headID, hairID, accessoryIDs) = (costume ?? BodyPath(id), HeadPath(id), AssetName.Of(hair), accessories ?? []);
        if (!costumeID.Contains("_s") && !costumeID.Contains("_m") && !costumeID.Contains("_l"))
        {
            costumeID += SizeSuffix(id);
            Log.Info($"BuildCharacter charaID:{id} i_CostumeID:{costume} index:{IndexOf(id) - 1} costumeID:{costumeID}");
        }

        string[] archives = [costumeID, AnimatorPath, headID, hair, .. accessoryIDs.Where(name => !name.Contains(NoAccessory))];
        Build(isLocalMode ? [] : archives, () => Assemble(hair), callback);
    }

    /// <summary>The small figure of the quest map, which always comes from its archive.</summary>
    public void BuildMiniCharacter(int id, OnBuildCharacterEnd? callback)
    {
        (characterID, GameObject.Name, isLocalMode) = (id, $"MiniCharacter_{id:D4}", false);
        Build([MiniPath(id)], AssembleMini, callback);
    }

    public GameObject?[] GetAccessoryModel() => accessoryModel;

    public SkinnedMeshRenderer? GetFaceMeshRenderer() =>
        GameObject.Tree().Find(part => part.Name.Contains("face"))?.GetComponent<SkinnedMeshRenderer>();

    /// <summary>Takes note of the renderers that <see cref="UpdateFade"/> writes to. Materials find their shaders by name anyway.</summary>
    public void ResetShader(GameObject obj) => renderers = obj.GetComponentsBelow<ModelRenderer>();

    public void SetCameraMode(bool isPers)
    {
        foreach (var material in GameObject.GetComponentsBelow<SkinnedMeshRenderer>().SelectMany(renderer => renderer.Materials))
        {
            if (material.Shader == ModelShaders.MaskColor) material.SetFloat("_PersMode", isPers ? 1 : 0);
        }
    }

    /// <summary>Nothing to give back here: its archives go some time after the character itself.</summary>
    public void Release() { }

    protected override void OnDestroyed() => VeskCharacterManager.Existing?.LetGoLater(heldArchives);

    private void Build(string[] archives, Action assemble, OnBuildCharacterEnd? callback)
    {
        var loadedBundleNum = 0;
        if (archives is []) Finish(assemble, callback);
        foreach (var archive in archives)
            AssetBundleManager.LoadAssetBundle(archive, (suc, error) => OnAssetBundleLoad(AssetName.Of(archive), suc, error));

        void OnAssetBundleLoad(string archive, bool suc, string? error)
        {
            if (!suc) Log.Error($"{error}");
            else if (IsDestroyed) AssetBundleManager.Unload(archive);
            else heldArchives.Add(archive);
            if (++loadedBundleNum == archives.Length && !IsDestroyed) Finish(assemble, callback);
        }
    }

    private void Finish(Action assemble, OnBuildCharacterEnd? callback)
    {
        try
        {
            assemble();
            GameObject.SetLayerOfTree(GameObject.Layer);
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
            GameObject.DestroyNow();
        }

        callback?.Invoke(IsDestroyed ? null : GameObject);
    }

    private T Fetch<T>(string name) where T : class =>
        (isLocalMode ? Host.Current.BuiltIn.Load<T>(name) : AssetBundleManager.GetAsset<T>(name))
        ?? throw new FileNotFoundException($"{GameObject.Name} cannot be built without {name}.");

    private void Assemble(string hairPath)
    {
        var body = Fetch<GameObject>(costumeID).Copy(GameObject);
        var animator = body.GetComponent<Animator>() ?? throw new InvalidDataException($"{costumeID} has no animator.");
        animator.Controller = Fetch<AnimatorController>(AnimatorPath);
        costumeColorController = body.GetComponent<VeskColorController>();
        autoMotionAdapter = GetComponent<AutoMotionAdapter>();
        autoMotionAdapter?.animator = animator;
        ikControl = body.AddComponent<IKControl>();
        ikControl.SetAnimator(animator);
        ikControl.SetLookTarget(ikTarget);

        var headBone = body.Tree().FindLast(bone => bone.Name.Contains("Head")) ?? GameObject;
        accessoryModel = [.. accessoryIDs.Select(name => name.Contains(NoAccessory) ? null : PutOn(name, body))];
        Fetch<GameObject>(headID).Copy(headBone).LocalPosition = Vector3.Zero;
        Fetch<GameObject>(hairPath).Copy(headBone).LocalPosition = Vector3.Zero;

        ResetShader(GameObject);
        faceAnimator = GetComponent<VeskCharacterFaceAnimator>();
        faceAnimator?.SetCharacterID(characterID);
        faceAnimator?.SetUpFace();
        SetCameraMode(isPers: false);
        SpringControl = DynamicHair.Set(GameObject);

        // A build may end after this frame's animators have run, and nobody may see the stiff pose that the body is made in.
        animator.Step(0);
    }

    private GameObject PutOn(string name, GameObject body)
    {
        var accessory = Fetch<GameObject>(name).Copy(GameObject);
        if (accessory.GetComponent<VeskAccessoryController>() is { } controller)
            controller.SetAccessory(body, characterID, isDefault: costumeID.Contains($"{characterID:D4}"));
        else Log.Warning(name + " に、VeskAccessoryControllerが設定されていません!");
        return accessory;
    }

    private void AssembleMini()
    {
        var model = Fetch<GameObject>(MiniPath(characterID)).Copy(GameObject);
        autoMotionAdapter = model.GetComponent<AutoMotionAdapter>();
        ResetShader(model);
    }
}
