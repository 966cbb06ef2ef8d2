using ZevLib;

/// <summary>A dressed and dyed character that can be touched. It comes facing the camera and unseen, to be faded in.</summary>
public class ViewCharacterInstance : ViewInstance
{
    private const int DyeParts = 6;

    protected VeskCharacterController? _m_ctrl;
    protected ViewCharacterManager.TSetupInfo? _m_info;

    private readonly Collider?[] _m_collider = new Collider?[(int)eBONE.Length];
    private readonly Dictionary<string, ResourceItem> _m_editPartsTexRes = [];
    private OnTouchEvent? _m_event;

    /// <summary>Counts up with each release, by which a build that ends late knows that it is no longer wanted.</summary>
    private int setupNumber;

    /// <param name="view">Null if the build failed.</param>
    public delegate void OnBuildCharacterEnd(ViewCharacterInstance? view);

    /// <returns>Whether the touch was taken.</returns>
    public delegate bool OnTouchEvent(ViewCharacterInstance view, eBONE bone);

    /// <summary>Each is also how the name of its bone ends.</summary>
    public enum eBONE { Head, Hips, Length }

    /// <summary>Null while nothing is built.</summary>
    public VeskCharacterController? Controller => _m_ctrl == null ? null : _m_ctrl;

    /// <summary>A point in the world.</summary>
    public Vector3 Lookat
    {
        set => Controller?.SetIKTarget(value);
    }

    /// <summary>Replaces whatever the view shows or is building; the callback of that is never called.</summary>
    /// <param name="touch">Null keeps the one that was given before.</param>
    public void Setup(ViewCharacterManager.TSetupInfo info, OnBuildCharacterEnd? func, OnTouchEvent? touch = null)
    {
        Release();
        (_m_info, _m_event) = (info, touch ?? _m_event);
        foreach (var costume in info._m_accessoryTable.Prepend(info._m_costumeID)) LoadDyeImage(costume);

        var number = setupNumber;
        VeskCharacterManager.Instance.BuildCharacter(
            info._m_charaID, info._m_costumeID?.master.asset_id_model, info.AccessoryList(), info._m_hairID?.master.asset_id_model,
            built => CbOnBuildCharacterEnd(built, number, func), isCostumeChange: true);
    }

    public override void Release()
    {
        setupNumber++;
        (_m_ctrl, _m_info) = (null, null);
        Array.Clear(_m_collider);
        base.Release();
        foreach (var pattern in _m_editPartsTexRes.Values) ResourceManager.Existing?.Unload(pattern);
        _m_editPartsTexRes.Clear();
    }

    public override void SetFade(bool view, float sec) => Controller?.SetFade(view, sec);

    public override void SetCustomColor(int targetID, Color color) => Controller?.SetCostumeColor(targetID, color);

    public override void SetCustomColor(int targetID, Texture? texture) => Controller?.SetCostumeColor(targetID, texture);

    public void PlayLipsync(AudioClip clip) => Controller?.SetTalk(clip);

    public void StopLipsync() => Controller?.SetTalk(0);

    /// <summary>In the world.</summary>
    public Vector3 GetBonePos(eBONE bone) => _m_collider.ElementAtOrDefault((int)bone)?.GameObject.Position ?? Vector3.Zero;

    /// <summary>A coordinate that is not given stays; z becomes 0.</summary>
    public void SetPositionScreen(float? x, float? y) => Position2 = new Vector2(x ?? Position.X, y ?? Position.Y);

    /// <returns>Whether it was a touch on this character, and the touch callback took it.</returns>
    public bool OnEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerUp, buttonName: EventInfo.Screen } || _m_event == null) return false;
        var ray = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D).ScreenToRay(EventManager.Instance.ScreenOriginalPos);
        return Collider.Raycast(ray) is { } hit && Array.IndexOf(_m_collider, hit) is >= 0 and var bone && _m_event(this, (eBONE)bone);
    }

    /// <summary>Releases the view, but leaves its figure standing: the caller now owns that.</summary>
    internal VeskCharacterController? HandOver()
    {
        var figure = Controller;
        _m_root = null;
        Release();
        return figure;
    }

    private void CbOnBuildCharacterEnd(GameObject? built, int number, OnBuildCharacterEnd? func)
    {
        if (number != setupNumber)
        {
            built?.DestroyNow();
            return;
        }

        if (built == null)
        {
            func?.Invoke(null);
            return;
        }

        (_m_root, _m_ctrl) = (built, built.GetComponent<VeskCharacterController>()!);
        foreach (var bone in built.Tree())
        {
            if (Right(bone.Name, nameof(eBONE.Head)))
                _m_collider[(int)eBONE.Head] = bone.AddComponent(new SphereCollider { Radius = 0.25f });
            if (Right(bone.Name, nameof(eBONE.Hips)))
                _m_collider[(int)eBONE.Hips] = bone.AddComponent(new BoxCollider { Size = new(0.75f, 1, 1) });
        }

        Euler += new Vector3(0, 180, 0);
        _m_ctrl.UpdateFade(0);
        _m_ctrl.SetCameraMode(isPers: true);
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.CHARACTER, built, copy: false);
        VeskCharacterManager.Instance.StartTask(Dye(number, func));
    }

    private IEnumerator Dye(int number, OnBuildCharacterEnd? func)
    {
        while (number == setupNumber && _m_editPartsTexRes.Values.Any(pattern => !pattern.IsComplete)) yield return null;
        if (number != setupNumber) yield break;

        SetupDyeImage(_m_info!._m_costumeID);
        foreach (var (i, accessory) in _m_info._m_accessoryTable.Index()) SetupDyeImage(accessory, i);
        func?.Invoke(this);
    }

    private void LoadDyeImage(Packdata.Costume? costume)
    {
        for (var part = 0; part < DyeParts; part++)
        {
            if (costume?.db.GetPartsTexture(part) is not { } name || _m_editPartsTexRes.ContainsKey(name)) continue;
            _m_editPartsTexRes[name] = ResourceManager.Instance.Load(name, isBundle: true);
        }
    }

    private void SetupDyeImage(Packdata.Costume? costume) => ForEachDye(costume, SetCustomColor, SetCustomColor);

    private void SetupDyeImage(Packdata.Costume? costume, int acceIndex) => ForEachDye(
        costume,
        (target, color) => Controller?.SetAccessoryColor(acceIndex, target, color),
        (target, pattern) => Controller?.SetAccessoryColor(acceIndex, target, pattern));

    private void ForEachDye(Packdata.Costume? costume, Action<int, Color> plain, Action<int, Texture?> patterned)
    {
        if (costume == null) return;
        for (var part = 0; part < DyeParts; part++)
        {
            var target = costume.master.GetPartsID(part);
            if (costume.db.GetPartsTexture(part) is { } name && _m_editPartsTexRes.TryGetValue(name, out var pattern))
                patterned(target, pattern.GetResource<Texture>());
            else plain(target, costume.db.GetPartsColor(part));
        }
    }
}
