/*
 * Offers the choice between one picture and two, then counts down and opens the talk room. The
 * scene's hooks request the talk list, find the canvas and wire the three buttons. Choosing a type
 * stores it in VrModeManager and starts CountDown, which pushes the room when it ends; the back
 * button pushes the home scene instead.
 */
using VeskNetwork.Api.Instance;
using static VeskSceneDefine;
using static VrModeManager;

/// <summary>The way into VR: the player chooses one picture or two, and has five seconds to get ready.</summary>
public sealed class S850_VRMenu : VeskSceneBase
{
    private const int RoofAtSunset = 14;
    /// <summary>
    /// One more than the first number shown, as CountDown lowers it before display: 6 gives 5, 4,
    /// 3, 2, 1 at a second each.
    /// </summary>
    private const int CountStart = 6;

    /// <summary>
    /// Indexed by E_BUTTON, so both must keep the same order.
    /// </summary>
    private static readonly string[] ButtonNames = ["SingleButton", "TwinButton", "BackButton"];

    private GameObject? canvas;
    private int nCount = CountStart;

    public enum E_BUTTON { eSINGLE, eTWIN, eBACK }

    public GameObject? GetButtonObject(E_BUTTON index) => canvas?.FindChild(ButtonNames[(int)index]);

    public Button? GetButton(E_BUTTON index) => GetButtonObject(index)?.GetComponent<Button>();

    public void SelectSingle() => Select(VR_TYPE.SINGLE);

    public void SelectTwin() => Select(VR_TYPE.TWIN);

    public void BackHome()
    {
        SoundManager.Instance.playSEResident(ResidentSound.GoBack);
        ShowButtons(false);
        Push(eSCENE.S100_Home);
    }

    public void BeforeCountDown()
    {
        nCount = CountStart;
        ShowButtons(false);
    }

    public IEnumerator CountDown()
    {
        var count = canvas?.FindChild("Count");
        count?.SetActive(true);
        while (nCount > 1)
        {
            // The count goes down inside this log call; without it the loop would never end.
            Log.Info($"Count:{--nCount}");
            count?.GetComponentBelow<Text>()?.Value = $"{nCount}";
            yield return Wait.Seconds(1);
        }

        count?.SetActive(false);
        ToVRTalkRoom();
    }

    public void ToVRTalkRoom() => Push(eSCENE.S851_VRTalkRoom);

    protected override void RequestNetworkAPI() => Send(Calls.API_HomeVrTalk, CbRequestSuccess);

    protected override void LoadEntry()
    {
        (SideMenuManager.Instance.Active, ViewMistActive) = (false, false);
        LoadBG(RoofAtSunset);
        canvas = GameObject.Find("Canvas");
    }

    protected override void InitFinish()
    {
        canvas?.GetComponent<Canvas>()?.Camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.UI);
        ShowButtons(true);
    }

    protected override void StartScene()
    {
        GetButton(E_BUTTON.eSINGLE)?.Clicked += SelectSingle;
        GetButton(E_BUTTON.eTWIN)?.Clicked += SelectTwin;
        GetButton(E_BUTTON.eBACK)?.Clicked += BackHome;
    }

    private void CbRequestSuccess(ResponseHomeVrTalk reply) => APIRequestComplete = true;

    private void Select(VR_TYPE type)
    {
        SoundManager.Instance.playSEResident(ResidentSound.Decide);
        VrModeManager.Instance.SetVRType(type);
        // Resets the count, which an earlier run leaves at 1, and hides the buttons so that no
        // second countdown can be started from them.
        BeforeCountDown();
        StartTask(CountDown());
    }

    private void ShowButtons(bool shown)
    {
        foreach (var index in Enum.GetValues<E_BUTTON>()) GetButtonObject(index)?.SetActive(shown);
    }
}
