/// <summary>Switches between the usual cameras and the VR view, and owns the canvas that lies over the latter.</summary>
public sealed class VrModeManager : Immortal<VrModeManager>
{
    public GameObject m_objCanvas = null!;

    public void SetVRMode(bool on)
    {
        m_objCanvas.SetActive(on);
        LayerManager.Instance.GameObject.FindChild("CameraRoot")?.SetActive(!on);
    }
}
