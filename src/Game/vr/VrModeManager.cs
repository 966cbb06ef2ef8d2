/// <summary>Switches between the usual cameras and the VR view, and owns the canvas that lies over the latter.</summary>
public sealed class VrModeManager : Immortal<VrModeManager>
{
    private const string Reticle = "ReticlePointer";

    private GameObject m_objVRRoot = null!;
    private VrViewer m_viewer = null!;
    private GameObject m_objVRCamera = null!;
    private GameObject m_objCanvas = null!;
    private VR_TYPE m_eVRType = VR_TYPE.TWIN;
    private Vector3 m_defaultCameraPos;

    public enum VR_TYPE { SINGLE, TWIN }

    /// <summary>In either view, where <see cref="IsVRMode"/> tells only of the twin one.</summary>
    public bool IsOn => m_objVRRoot.ActiveSelf;

    public void SetVRMode(bool on)
    {
        m_objVRCamera.Position = m_defaultCameraPos;
        m_viewer.Recenter();
        m_objVRRoot.SetActive(on);
        m_viewer.IsStereo = on && m_eVRType == VR_TYPE.TWIN;

        var layers = LayerManager.Instance;
        if (layers.GameObject.FindChild("EventSystem")?.GetComponent<GazeInput>() is { } gaze)
            (gaze.Viewer, gaze.StereoOnly) = (m_viewer, !on || m_viewer.IsStereo);
        if (layers.GameObject.FindChild("CameraRoot") is { } cameras)
        {
            cameras.SetActive(!on);
            // Dialogs and the wait overlay must be seen in VR too: the next screen asks the server before it switches VR off.
            layers.GetCameraObject(VeskDefine.CAMERA_TYPE.TOP).SetParent(on ? m_objVRRoot : cameras);
        }

        ResetPointer();
    }

    /// <summary>Counts from the next time that VR is switched on.</summary>
    public void SetVRType(VR_TYPE type) => m_eVRType = type;

    public bool IsVRMode() => m_viewer.IsStereo;

    public GameObject GetObjCanvas() => m_objCanvas;

    public Camera GetCamera() => m_viewer.Head;

    public GameObject GetObjCamera() => m_objVRCamera;

    public void ResetPointer() => m_objVRCamera.GetComponentBelow<GazeReticle>()?.RequestReset();

    public void SetActivePointer(bool active) => m_objVRCamera.FindChild(Reticle)?.SetActive(active);

    public bool IsActivePointer() => m_objVRCamera.FindChild(Reticle) is { ActiveSelf: true };

    protected override void OnCreated()
    {
        base.OnCreated();
        m_objVRRoot = new GameObject("VRRoot", GameObject);
        m_objVRCamera = Host.Current.BuiltIn.Load<GameObject>("Prefab/VRCamera")!.Copy(m_objVRRoot);
        m_defaultCameraPos = m_objVRCamera.Position;
        m_viewer = m_objVRRoot.AddComponent(new VrViewer { Head = m_objVRCamera.GetComponent<Camera>()! });

        // One canvas lies over both halves. It takes the presses that turn the head.
        var overlay = new GameObject("Overlay", m_objVRRoot).AddComponent(new Camera { LayerMask = 0, Order = GetCamera().Order + 0.1f });
        m_objCanvas = new GameObject("Canvas", m_objVRRoot).AddComponent(new Canvas { Camera = overlay }).GameObject;
        m_objCanvas.AddComponent(new Image { Color = Color.Clear });
        m_objVRRoot.SetActive(false);
    }
}
