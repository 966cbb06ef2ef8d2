using static VeskDefine;

/// <summary>Keeps the figure that stands behind a screen's menus, and the camera that looks at it.</summary>
public sealed class ViewCharacterManager : Immortal<ViewCharacterManager>
{
    private const float FadeSeconds = 0.5f;

    /// <summary>How far the tips of a crown are above the head's bone.</summary>
    private const float CrownHeight = 0.38f;

    public static readonly Vector3 DEFAULT_POS = new(0, 0.35f, -2);

    private static readonly Vector2 MainPlace = new(0, -1.1f);

    private readonly ViewCharacterInstance _m_charaMain = new();

    /// <summary>The figure in the old clothes, which stays until the new one is ready.</summary>
    private VeskCharacterController? outgoing;

    public ViewCharacterInstance GetCharaMain => _m_charaMain;

    /// <summary>No build of the main character is under way; the last one may have failed.</summary>
    public bool IsSettled { get; private set; } = true;

    public bool IsSetup => IsSettled && _m_charaMain.IsComplete;

    /// <summary>From the soles to the tips of a crown, as the main character stands now.</summary>
    public float MainHeight => _m_charaMain.GetBonePos(ViewCharacterInstance.eBONE.Head).Y + CrownHeight - _m_charaMain.Position.Y;

    public static Packdata.Character? GetPartnerPack(List<Packdata.Character> packList, Database.Player db_player) =>
        GetPartnerPack(packList, db_player.fav_character);

    /// <param name="dbCharaID">The player's row of the character.</param>
    public static Packdata.Character? GetPartnerPack(List<Packdata.Character> packList, int dbCharaID) =>
        packList.Find(pack => pack.db_character.id == dbCharaID);

    public static Packdata.Character? GetCharacterPack(List<Packdata.Character> packList, int charaID) =>
        packList.Find(pack => pack.master_character.id == charaID);

    public static string GetCharacterLSpriteName(Packdata.Character chara) => Portrait.Large((int)chara.master_character.id);

    /// <summary>Builds the main character, which fades in at its place.</summary>
    public void Setup(TSetupInfo info)
    {
        Release();
        ReloadChara(info, completeCallback: null);
        InitCameraState();
    }

    /// <summary>Changes its clothes: the new figure takes the place of the old one from one frame to the next.</summary>
    /// <param name="completeCallback">Gets true if the build <em>failed</em>, which leaves the place empty.</param>
    public void ReloadChara(TSetupInfo info, Action<bool>? completeCallback)
    {
        if (IsSetup) outgoing = _m_charaMain.HandOver();
        IsSettled = false;
        _m_charaMain.Setup(info, view =>
        {
            OnReloadCharacterEnd(view);
            completeCallback?.Invoke(view == null);
        });
    }

    public void Release()
    {
        _m_charaMain.Release();
        Settle();
    }

    /// <summary>Puts the main character at its place and shows it.</summary>
    public void ShowMain()
    {
        _m_charaMain.Position2 = MainPlace;
        _m_charaMain.Active = true;
    }

    public void InitCameraState()
    {
        LayerManager.Instance.SetCameraPosition(CAMERA_TYPE.WORLD3D, DEFAULT_POS);
        LayerManager.Instance.SetCameraRotate(CAMERA_TYPE.WORLD3D, Vector3.Zero);
        LayerManager.Instance.SetCameraPers(CAMERA_TYPE.WORLD3D, 30);
    }

    /// <param name="vertical">True moves it along x, false along y.</param>
    public void SetCharaPosOne(float value, bool vertical) =>
        _m_charaMain.SetPositionScreen(vertical ? value : null, vertical ? null : value);

    /// <summary>Lifts the main character, tall or small, until the head ends a little below the upper edge of the usual view.</summary>
    public void RaiseMain() =>
        SetCharaPosOne(DEFAULT_POS.Y + CameraTable[(int)CAMERA_TYPE.WORLD3D].size - MainHeight, vertical: false);

    public void AddPosition(Vector3 add) => _m_charaMain.Position += add;

    /// <summary>No mist goes with the main character.</summary>
    public void LoadMistItem(bool chara, bool vis) { }

    private static void TakeOver(ViewCharacterInstance view, VeskCharacterController old)
    {
        (view.Position, view.Euler, view.Scale) = (old.GameObject.LocalPosition, old.GameObject.LocalAngles, old.GameObject.LocalScale);
        view.Controller!.UpdateFade(1);

        // In the middle of the same breath.
        var (state, time) = old.autoMotionAdapter!.animator!.StateOf(layer: 0);
        var animator = view.Controller.autoMotionAdapter!.animator!;
        animator.Play(state, layer: 0, time);
        animator.Step(0);
    }

    private void OnReloadCharacterEnd(ViewCharacterInstance? view)
    {
        ShowMain();
        if (view != null && outgoing != null) TakeOver(view, outgoing);
        else view?.SetFade(true, FadeSeconds);
        Settle();
    }

    private void Settle()
    {
        outgoing?.GameObject.DestroyNow();
        (outgoing, IsSettled) = (null, true);
    }

    /// <summary>Who is shown, and in which clothes.</summary>
    public sealed class TSetupInfo
    {
        public int _m_charaID;

        /// <summary>Null for the character's own body.</summary>
        public Packdata.Costume? _m_costumeID;

        public List<Packdata.Costume> _m_accessoryTable = [];

        /// <summary>Null for the character's own hair.</summary>
        public Packdata.Costume? _m_hairID;

        /// <summary>The archives of the accessories.</summary>
        public string[] AccessoryList() => [.. _m_accessoryTable.Select(accessory => accessory.master.asset_id_model)];
    }
}
