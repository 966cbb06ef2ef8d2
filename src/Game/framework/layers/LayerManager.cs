/*
 * Builds the drawing tree once, in OnCreated, from CameraTable and LayerCanvasTable, and
 * afterwards answers lookups and moves objects into it. Each camera gets a canvas with a root, and
 * each layer hangs under the root of the camera its row names. Enum values serve as array indexes,
 * so the rows of the two tables must stand in the order of CAMERA_TYPE and Layer. In each
 * LateUpdate three further 3D cameras take over the pose and view height of the main one.
 */
using static VeskDefine;

/// <summary>
/// Owns what the player sees drawn: eight cameras, a canvas for each, and the sixteen layers that everything is placed on.
/// </summary>
public sealed class LayerManager : Immortal<LayerManager>
{
    /// <summary>
    /// ResetCameraState picks a row by the number of the CAMERA_TYPE, so the rows must keep the
    /// order of that enum. At creation only BG gets its row; the other cameras start with the
    /// values of CameraTable until they are reset.
    /// </summary>
    private static readonly DEFAULT_CAMERA[] DEFAULT_CAMERA_STATE =
    [
        new(CAMERA_TYPE.BG, new Vector3(0, 0, -10), pers: 2.5f),
        new(CAMERA_TYPE.WORLD3D_FAR, Vector3.Zero, pers: 0.5f),
        new(CAMERA_TYPE.WORLD3D_MIDDLE, Vector3.Zero, pers: 0.5f),
        new(CAMERA_TYPE.WORLD3D_NEAR, Vector3.Zero, pers: 0.5f),
        new(CAMERA_TYPE.WORLD3D, Vector3.Zero, pers: 0.5f),
        new(CAMERA_TYPE.WORLD3D_EFFECT, new Vector3(0, 0.5f, -5), pers: 6),
        new(CAMERA_TYPE.UI, Vector3.Zero, pers: 5),
        new(CAMERA_TYPE.TOP, Vector3.Zero, pers: 5),
    ];

    /// <summary>
    /// One texture serves every call of RenderTexture3DMode, so all who hold it see the latest
    /// picture drawn into it.
    /// </summary>
    private readonly RenderTexture m_rawTexture = new(1704, 960, TextureUse.Shrunk) { Name = "DyeRenderTarget" };
    /// <summary>
    /// This and the next three arrays are empty until OnCreated has run; a lookup before that
    /// throws.
    /// </summary>
    private Camera[] m_cameraTable = [];
    private GameObject[] m_canvasTable = [];
    private GameObject[] m_cameraRoot = [];
    private GameObject[] m_layerTable = [];
    private Light m_light = null!;
    private FadeImage m_fadeImage = null!;

    protected override int LateUpdateOrder => LateOrder.Cameras;

    /// <summary>
    /// The pose is copied relative to the parent, so it matches in the world only if both parents
    /// have the same pose, as under the common CameraRoot.
    /// </summary>
    public static void CopyCamera(Camera? source, Camera? target)
    {
        if (source == null || target == null) return;
        target.GameObject.LocalPosition = source.GameObject.LocalPosition;
        target.GameObject.LocalRotation = source.GameObject.LocalRotation;
        target.GameObject.LocalScale = source.GameObject.LocalScale;
        target.HalfHeight = source.HalfHeight;
    }

    public Camera GetCamera(CAMERA_TYPE camera) => m_cameraTable[(int)camera];

    public GameObject GetCameraObject(CAMERA_TYPE camera) => GetCamera(camera).GameObject;

    /// <summary>The stretched object inside the camera's canvas that holds its layers.</summary>
    public GameObject GetCameraRoot(CAMERA_TYPE camera) => m_cameraRoot[(int)camera];

    public GameObject GetLayerRoot(Layer layer) => m_layerTable[(int)layer];

    public Light GetLight() => m_light;

    public FadeImage GetFadeImage() => m_fadeImage;

    public Vector2 GetSize(CAMERA_TYPE camera) => m_canvasTable[(int)camera].Size;

    /// <summary>
    /// In world space. For WORLD3D_NEAR, WORLD3D_MIDDLE and WORLD3D_FAR it lasts only until the
    /// next LateUpdate; move WORLD3D instead, and they follow.
    /// </summary>
    public void SetCameraPosition(CAMERA_TYPE camera, Vector3 position) => GetCameraObject(camera).Position = position;

    public void SetCameraRotate(CAMERA_TYPE camera, Vector3 degrees) => GetCameraObject(camera).Angles = degrees;

    /// <summary>Has an effect only while the camera is not orthographic.</summary>
    public void SetCameraPers(CAMERA_TYPE camera, float degrees) => GetCamera(camera).FieldOfView = degrees;

    /// <summary>The point of the camera's canvas at which it shows a point of the world.</summary>
    public Vector2 WorldToScreenPoint(CAMERA_TYPE camera, Vector3 position)
    {
        var view = GetCamera(camera);
        view.TryScreenToLocal(m_canvasTable[(int)camera], view.WorldToScreen(position), out var point);
        return point;
    }

    /// <summary>Places an object, or a copy of it, in the middle of a layer.</summary>
    public GameObject SetGameObject(Layer layer, GameObject target, bool copy)
    {
        var placed = SetParent(layer, copy ? target.Copy() : target);
        placed.LocalPosition = Vector3.Zero;
        // Drops the scale that the move left on a rect, so that the scale of its layer applies in
        // full; other objects keep theirs.
        if (placed.IsRect) placed.LocalScale = Vector3.One;
        return placed;
    }

    /// <summary>Moves an object to a layer and keeps its place in the world.</summary>
    public GameObject SetParent(Layer layer, GameObject target)
    {
        target.SetParent(GetLayerRoot(layer), keepWorldPose: true);
        // A camera draws only its own layer number, so the whole tree must take the number of the
        // camera behind the new layer. Children added later do not get it from here.
        target.SetLayerOfTree(CameraTable[(int)LayerCanvasTable[(int)layer].cameraType].layerNo);
        return target;
    }

    /// <summary>
    /// Takes a drawing layer number, like layerNo in CameraTable, and not a value of Layer.
    /// </summary>
    public void SetLayer(GameObject? target, int layerNo, bool withChildren)
    {
        if (target == null) return;
        if (withChildren) target.SetLayerOfTree(layerNo);
        else target.Layer = layerNo;
    }

    /// <summary>Switches the main 3D camera between the screen and the texture that is returned.</summary>
    public RenderTexture RenderTexture3DMode(bool on)
    {
        var camera = GetCamera(CAMERA_TYPE.WORLD3D);
        var row = CameraTable[(int)CAMERA_TYPE.WORLD3D];
        camera.Target = on ? m_rawTexture : null;
        // The colour is the Background chosen in MakeCamera: white if the table's row clears with
        // a colour itself, otherwise transparent.
        camera.Clear = on ? ClearMode.Color : row.clearFlag;
        // A view height set while drawing into the texture ends here; position and rotation stay
        // as they are.
        if (!on) camera.HalfHeight = row.size;
        return m_rawTexture;
    }

    /// <summary>
    /// Also ends a perspective view: no row sets orthographic, so its default of true applies.
    /// </summary>
    public void ResetCameraState(CAMERA_TYPE camera)
    {
        var state = DEFAULT_CAMERA_STATE[(int)camera];
        SetCameraPosition(camera, state.position);
        SetCameraRotate(camera, state.rotate);
        GetCamera(camera).Orthographic = state.orthographic;
        GetCamera(camera).HalfHeight = state.pers;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Host.Current.BuiltIn.Load<GameObject>("Camera/AnimCameraRoot")?.Copy(GameObject);

        // The order matters from here on: canvases need their cameras, roots their canvases, and
        // layers their roots. The fade canvas needs the UI camera.
        var cameras = new GameObject("CameraRoot", GameObject);
        m_cameraTable = [.. CameraTable.Select((row, order) => MakeCamera(row, order, cameras))];
        ResetCameraState(CAMERA_TYPE.BG);
        m_light = new GameObject("LayerLight", GameObject).AddComponent<Light>();

        var m_layerRoot = new GameObject("LayerRoot", GameObject);
        m_canvasTable = [.. CameraTable.Select((row, index) => MakeCanvas(row, m_cameraTable[index], m_layerRoot))];
        m_cameraRoot = [.. m_canvasTable.Select(canvas => MakeStretched("root", canvas, Vector3.One))];
        m_fadeImage = MakeFadeCanvas(m_layerRoot);
        m_layerTable = [.. LayerCanvasTable.Select(row => MakeStretched(row.name, GetCameraRoot(row.cameraType), row.scale))];
        new GameObject("EventSystem", GameObject).AddComponent<GazeInput>();
    }

    /// <summary>
    /// Keeps the three cameras aligned with the main one, so that what they draw fits together as a
    /// single view.
    /// </summary>
    protected override void LateUpdate()
    {
        var main = GetCamera(CAMERA_TYPE.WORLD3D);
        CopyCamera(main, GetCamera(CAMERA_TYPE.WORLD3D_NEAR));
        CopyCamera(main, GetCamera(CAMERA_TYPE.WORLD3D_MIDDLE));
        CopyCamera(main, GetCamera(CAMERA_TYPE.WORLD3D_FAR));
    }

    private static Camera MakeCamera(TCameraInfo row, int order, GameObject parent)
    {
        var holder = new GameObject("Camera_" + row.name, parent);
        // The mask has a single bit, so a layerNo of 5 gives 32 and the camera draws nothing from
        // other layers. Order is the index of the row: later rows have higher numbers.
        var camera = holder.AddComponent(new Camera
        {
            Clear = row.clearFlag,
            Background = row.clearFlag == ClearMode.Color ? Color.White : Color.Clear,
            Orthographic = row.orthographic,
            LayerMask = 1 << row.layerNo,
            Order = order,
            HalfHeight = row.size,
        });
        holder.AddComponent(new Blur { Enabled = false });
        return camera;
    }

    private static GameObject MakeCanvas(TCameraInfo row, Camera camera, GameObject parent)
    {
        var holder = new GameObject("Layer_" + row.name, parent) { Layer = row.layerNo };
        holder.AddComponent(new Canvas { Mode = row.renderMode, Camera = camera, Order = row.orderInLayer });
        return holder;
    }

    private static GameObject MakeStretched(string name, GameObject parent, Vector3 scale)
    {
        var made = new GameObject(name, parent) { LocalScale = scale };
        made.Stretch();
        return made;
    }

    /// <summary>Made here and not loaded, so that screens can fade whatever else is missing.</summary>
    private FadeImage MakeFadeCanvas(GameObject parent)
    {
        // LAYER_UI must be the layerNo of the UI row, or the UI camera would not draw the fade.
        var holder = new GameObject("FadeCanvas", parent) { Layer = LAYER_UI };
        holder.AddComponent(new Canvas { Camera = GetCamera(CAMERA_TYPE.UI), Order = 1 });
        // Stretched over the whole canvas, the image would catch presses meant for what lies below
        // if it took hits.
        return MakeStretched("FadeImage", holder, Vector3.One).AddComponent(new FadeImage { TakesHits = false });
    }

    /// <param name="pers">Half the height of the view.</param>
    private readonly record struct DEFAULT_CAMERA(
        CAMERA_TYPE type, Vector3 position, float pers, Vector3 rotate = default, bool orthographic = true);
}
