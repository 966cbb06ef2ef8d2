using ZevLib;

/// <summary>Shows one costume on its owner, or one accessory alone, with the dyes that it has and those that are being tried.</summary>
public sealed class DyeViewCharacter
{
    public const int PartCount = 6;

    private const float FadeSeconds = 1;
    private const float Easing = 0.25f;
    private const float HighestFocus = 0.96f;
    private const float HeightPerUnit = 0.01f;
    private const float LeastPinch = 20;
    private const float ZoomPerUnit = 0.0005f;
    private const float ZoomMin = 0.1f;
    private const float ZoomMax = 1.5f;

    private static readonly Vector3 vectorBase = new(0, 0, -2);

    /// <summary>By part number, the tile that is being tried.</summary>
    private readonly string?[] editPartsTex = new string?[PartCount];

    /// <summary>Held as long as the model, so that going back to a tile takes no time.</summary>
    private readonly Dictionary<string, ResourceItem> editPartsTexRes = [];

    private Camera camera = null!;
    private Packdata.Costume? costume;
    private GameObject? target;
    private float size;
    private float height;
    private Vector3 rotate;
    private float m_fOldDist;

    public ViewInstance? instance { get; private set; }

    public void Setup(Camera worldCamera) => camera = worldCamera;

    /// <summary>Replaces whatever is shown or being built. A model that cannot be built leaves the stage empty.</summary>
    public void Load(Packdata.Costume piece)
    {
        Release();
        ShowDyed(piece);
        if (piece.IsCostume)
        {
            var figure = new ViewCharacterInstance();
            instance = figure;
            figure.Setup(ModelCostumeDye.Model.CreateSetupInfo(piece), _ => Paint());
        }
        else
        {
            var accessory = new ViewAccessoryInstance();
            instance = accessory;
            accessory.Setup(piece.master.asset_id_model, _ =>
            {
                (accessory.Active, accessory.Euler) = (false, new Vector3(0, 180, 0));
                Paint();
            });
        }
    }

    public void Release()
    {
        instance?.Release();
        (instance, target, costume) = (null, null, null);
        foreach (var tile in editPartsTexRes.Values) ResourceManager.Existing?.Unload(tile);
        editPartsTexRes.Clear();
    }

    /// <summary>Ends all trials: the model stays, and is seen whole and from the front in the dyes of this record.</summary>
    public void ShowDyed(Packdata.Costume piece)
    {
        (costume, size, height, rotate) = (piece, piece.master.camera_dis / 1000f, 0, Vector3.Zero);
        camera.HalfHeight = size;
        Array.Clear(editPartsTex);
        for (var part = 0; part < PartCount; part++) Hold(TileOf(part));
        Paint();
    }

    /// <summary>Tries a dye on a part, also while the model is still being built.</summary>
    /// <param name="part">The part's number, not its id.</param>
    /// <param name="tile">Null goes back to the dye that the part has.</param>
    public void SetCustomColor(int part, string? tile)
    {
        if (costume == null) return;
        editPartsTex[part] = tile;
        Hold(tile);
        Paint();
    }

    /// <summary>The camera circles the model and looks at its hips. Call it each frame.</summary>
    public void Update()
    {
        if (target == null) return;
        // The hips of the tall ones are so high that their feet would be cut off.
        var highest = instance!.RootObject!.Position.Y + HighestFocus * size;
        var focus = target.Position with { Y = MathF.Min(target.Position.Y, highest) + height * size };
        var goal = Vector3.Transform(vectorBase, Angles.ToRotation(rotate)) with { Y = focus.Y };
        var eye = camera.GameObject;
        eye.Position = Vector3.Lerp(eye.Position, goal, Easing);
        eye.Angles = Angles.Facing(focus - eye.Position);
    }

    /// <summary>One finger turns and raises the camera, two zoom.</summary>
    public void CameraUpdate()
    {
        var input = Host.Current.Input;
        if (input.TouchCount == 2) Pinch(input.GetTouch(0), input.GetTouch(1));
        else if (input.TouchCount == 1 && input.GetTouch(0) is { Phase: TouchPhase.Moved } finger)
        {
            rotate.Y += finger.Delta.X;
            height = Math.Clamp(height - HeightPerUnit * finger.Delta.Y, -1, 1);
        }
    }

    private void Pinch(Touch first, Touch second)
    {
        var distance = Vector2.Distance(first.Position, second.Position);
        if (second.Phase == TouchPhase.Began) m_fOldDist = distance;
        if ((first.Phase, second.Phase) is not (TouchPhase.Moved, TouchPhase.Moved)) return;

        var zoomed = camera.HalfHeight - (distance - m_fOldDist) * ZoomPerUnit;
        if (MathF.Abs(distance - m_fOldDist) >= LeastPinch && zoomed is > ZoomMin and < ZoomMax) camera.HalfHeight = zoomed;
        m_fOldDist = distance;
    }

    private string? TileOf(int part) => editPartsTex[part] ?? costume?.db.GetPartsTexture(part);

    private void Hold(string? tile)
    {
        if (tile == null || editPartsTexRes.ContainsKey(tile)) return;
        editPartsTexRes[tile] = ResourceManager.Instance.Load(tile, isBundle: true);
        editPartsTexRes[tile].LoadFuncEntry((_, _) => Paint(), userdata: null);
    }

    /// <summary>Called whenever anything has come. It looks only at what is wanted now, so a late call does no harm.</summary>
    private void Paint()
    {
        if (costume == null || instance is not { IsComplete: true }) return;
        var isWhole = true;
        for (var part = 0; part < PartCount; part++)
        {
            var id = costume.master.GetPartsID(part);
            var tile = TileOf(part) is { } name ? editPartsTexRes.GetValueOrDefault(name) : null;
            if (tile is { IsComplete: false }) isWhole = false;
            else if (tile?.GetResource<Texture>() is { } texture) instance.SetCustomColor(id, texture);
            else instance.SetCustomColor(id, costume.db.GetPartsColor(part));
        }

        if (!isWhole || target != null) return;
        instance.Active = true;
        instance.SetFade(view: true, FadeSeconds);
        target = instance.GetBoneTransform(nameof(ViewCharacterInstance.eBONE.Hips));
    }
}
