/// <summary>The buttons of the 3D viewer, and the one figure that they choose and move.</summary>
public sealed class Vesk3DViewerManager : Component
{
    private const int Columns = 10;
    /// <summary>
    /// A full figure's animator has its motions picked by position: only the parameters at index 60
    /// to 65 become buttons.
    /// </summary>
    private const int FirstMotion = 60;
    private const int MotionCount = 6;

    /// <summary>In whole canvas units.</summary>
    private static readonly Vector2 CellSize = Vector2.Truncate(Canvas.Size / Columns);

    /// <summary>
    /// The order here is the order of the buttons. They start in the second row, so these 21
    /// entries fill cells 10 to 30.
    /// </summary>
    private static readonly (int ID, string Name)[] Cast =
    [
        (1, "Ito"), (2, "Nao"), (3, "Fumi"), (4, "Tamaki"), (5, "Misaki"), (6, "Gaku"), (7, "Suzu"), (8, "Rihito"), (9, "Kurumi"),
        (10, "Ume"), (11, "Yota"), (12, "Nagomu"), (13, "Shiori"), (14, "Hotaru"), (15, "Ayumu"), (16, "Koyoi"), (17, "Iyoko"),
        (101, "Toki"), (102, "Nene"), (103, "Ryo"), (104, "Chinatsu"),
    ];

    public bool isGUI = true;
    public GameObject cameraHeight = null!;
    public CameraAxis cameraAxis = null!;

    private AutoMotionAdapter? motionAdapter;
    private string[] motions = [];
    /// <summary>
    /// Starts as Character, the enum's first value, so the cast is on offer from the first frame.
    /// </summary>
    private ViewerModeEnum viewerMode;

    /// <summary>Counts the picks, so that a slow build does not replace a later one.</summary>
    private int picks;

    public enum ViewerModeEnum { Character, MiniCharacter, Motion, Facial, None }

    public GameObject? character { get; private set; }

    public int characterID { get; set; } = 6;

    public int miniCharacterID { get; set; } = 6;

    public bool isFaceMode => cameraAxis.isFaceMode;

    /// <summary>
    /// The old figure goes at once, and the place stays empty until the build calls back.
    /// </summary>
    public void CreateCharacter()
    {
        Show(null);
        var (id, pick) = (characterID, ++picks);
        cameraAxis.isFaceMode = true;
        VeskCharacterManager.Instance.BuildCharacter(id, id, [CharacterTables.DefaultAccessory(id) ?? 0], id, built =>
        {
            // If a second pick follows while the first is being built, the first comes back with 1
            // against a count of 2 and is destroyed. The same happens to one that arrives after
            // this component is gone.
            if (IsDestroyed || pick != picks) built?.DestroyNow();
            else CreateCharacterEnd(built);
        }, isCostumeChange: true);
    }

    public void CreateCharacterEnd(GameObject? built)
    {
        // Show has to come first, because it sets the motionAdapter and the character that the
        // next steps use.
        Show(built);
        built?.GetComponent<VeskCharacterController>()?.SetCameraMode(isPers: true);
        motionAdapter?.TryAnimate("motion_pos_00010", 0);
        PlaceCamera();
    }

    public void CreateMiniCharacter()
    {
        // No build is started here, but the count still rises, so that a full figure under way is
        // discarded when it arrives and does not replace the mini one.
        picks++;
        // ID 6 looks for miniChr3d_0006. If there is no such model, Show gets null and the stage
        // is left empty.
        Show(Host.Current.BuiltIn.Load<GameObject>($"3D/Chr3d_MiniCharacter/miniChr3d_{miniCharacterID:D4}")?.Copy());
        character?.SetLayerOfTree(VeskDefine.LAYER_3DWORLD);
        character?.Position = Vector3.UnitY;
    }

    /// <summary>
    /// Takes the last match in the tree's order if several names contain Head, and null without a
    /// figure.
    /// </summary>
    public GameObject? GetCharacterHead() => character?.Tree().FindLast(part => part.Name.Contains("Head"));

    protected override void Update()
    {
        if (!isGUI) return;
        if (Button(0, "キャラ")) viewerMode = ViewerModeEnum.Character;
        if (Button(1, "ミニキャラ")) viewerMode = ViewerModeEnum.MiniCharacter;
        if (Button(2, "モーション")) viewerMode = ViewerModeEnum.Motion;
        if (Button(3, "UI非表示")) viewerMode = ViewerModeEnum.None;
        if (Button(4, "顔注視解除"))
        {
            // The flag lives in CameraAxis, which stops raising the camera while it is set.
            // PlaceCamera must follow, or the camera would keep the position of the other mode.
            cameraAxis.isFaceMode = !isFaceMode;
            PlaceCamera();
        }

        if (viewerMode is ViewerModeEnum.Character or ViewerModeEnum.MiniCharacter) OfferCast();
        else if (viewerMode == ViewerModeEnum.Motion) OfferMotions();
    }

    protected override void OnDestroyed() => Show(null);

    /// <param name="cell">Counted along the rows, from the upper left.</param>
    private static bool Button(int cell, string label) =>
        Host.Current.Gui.Button(Gui.ToPixels(new Rect(new Vector2(cell % Columns, cell / Columns) * CellSize, CellSize)), label);

    private void OfferCast()
    {
        for (var i = 0; i < Cast.Length; i++)
        {
            // The first row belongs to the mode buttons, so the cast begins one full row further
            // on.
            if (!Button(Columns + i, Cast[i].Name)) continue;
            if (viewerMode == ViewerModeEnum.Character)
            {
                characterID = Cast[i].ID;
                CreateCharacter();
            }
            else
            {
                miniCharacterID = Cast[i].ID;
                CreateMiniCharacter();
            }
        }
    }

    private void OfferMotions()
    {
        for (var i = 0; i < motions.Length; i++)
        {
            // The label keeps the parameter's full name, while the adapter is given the name
            // without its _trigger part.
            if (Button(Columns + i, motions[i])) motionAdapter?.TryAnimate(motions[i].Replace("_trigger", ""), 0);
        }
    }

    /// <summary>
    /// Takes over the figure and destroys the former one, so a caller must not keep or destroy it
    /// itself. Null clears the stage and empties the list of motions.
    /// </summary>
    private void Show(GameObject? figure)
    {
        character?.DestroyNow();
        (character, motionAdapter) = (figure, figure?.GetComponentBelow<AutoMotionAdapter>());
        string[] all = [.. motionAdapter?.animator?.Parameters ?? []];
        // Mini figures, known by the name of their first parameter, offer all of them. Others
        // offer the fixed range, which is empty if there are 60 or fewer.
        motions = all is [var first, ..] && first.Contains("minichr") ? all : [.. all.Skip(FirstMotion).Take(MotionCount)];
    }

    private void PlaceCamera()
    {
        // Without a head to aim at, the camera stays where it is.
        if (GetCharacterHead() is not { } head) return;
        var x = cameraHeight.LocalPosition.X;
        // A head at height 1.4 puts the camera at 1.45 and z 0.8. Otherwise it stands at height 1
        // and z 3, and x is kept in both cases.
        cameraHeight.LocalPosition = isFaceMode ? new Vector3(x, head.Position.Y + 0.05f, 0.8f) : new Vector3(x, 1, 3);
    }
}
