/*
 * Routes each press on the story screen to the story itself or through four handlers, for options,
 * answers, log and dialog, until one returns true. Handlers that must not act at once leave an
 * action in buttonCallBackFunc, which the next GUI event runs in place of its own work. Pressing
 * an answer sets isSelect, which shuts out further presses until FollowChoice, called from
 * EventUpdate, finds the choice balloon gone.
 */
using CutSceneMaker;
using ZevLib;

// Everything here answers the press, not the release, so that reading feels quick. A button that was pressed plays its own
// animation; what gives it another look is therefore put off until the next event, which comes a frame later.
public partial class S203_1_Adventure
{
    private const string OptionButton = "BT_Adventure_Opt_";
    private const string OpenButton = "BT_Adventure_OptOpen";
    private const string CloseButton = "BT_Adventure_OptClose";
    private const string OpenBesideChoiceButton = "BT_Adventure_SelectOpt";

    private Action? buttonCallBackFunc;
    private bool isOpenDialog;

    /// <summary>An answer has been pressed, and its choice has not gone yet.</summary>
    private bool isSelect;

    private bool BackLogScreenActive
    {
        get => BackLogBGObject.ActiveSelf;
        set => BackLogBGObject.SetActive(value);
    }

    /// <summary>
    /// While this holds, taps do not reach the story, and EventUpdate holds the player too.
    /// </summary>
    private bool IsCovered => BackLogScreenActive || DialogManager.Instance.GetActive();

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (buttonCallBackFunc is { } due)
        {
            // Emptied before the call, so that an action put off from within it is not lost.
            buttonCallBackFunc = null;
            due();
            return false;
        }

        return info.type == EventTrigger.Type.PointerDown && !isSelect && OnPointerDown(info);
    }

    private bool OnPointerDown(EventInfo info)
    {
        if (info.buttonName != EventInfo.Screen)
            return OptionButtonCallBack(info) || SelectButtonCallBack(info) || BacklogButtonCallBack(info) || DialogButtonCallBack(info);
        // A press on a covered story does nothing, yet still counts as handled.
        if (!IsCovered) scenePlayer.OnTap();
        return true;
    }

    private bool OptionButtonCallBack(EventInfo info)
    {
        switch (info.buttonName)
        {
            case OpenButton or OpenBesideChoiceButton:
                ShowOptions(true);
                // The pressed button has just been hidden by ShowOptions, so the animation plays
                // on its counterpart, which takes its place.
                optionTagManager.GetButtonObject(CloseButton)?.GetPlayerManager()?.PlayAnimation("on", loop: false);
                return true;
            case CloseButton:
                ShowOptions(false);
                mainUITagManager.GetButtonObject(OpenButton)?.GetPlayerManager()?.PlayAnimation("on", loop: false);
                return true;
            case OptionButton + "Auto": return PutOff(scenePlayer.AutoPlay);
            case OptionButton + "Skip": return PutOff(scenePlayer.SkipPlay);
            case OptionButton + "Auto1": return PutOff(() => scenePlayer.ChangeAutoValue(ButtonName.Auto1));
            case OptionButton + "Auto2": return PutOff(() => scenePlayer.ChangeAutoValue(ButtonName.Auto2));
            case OptionButton + "Auto4": return PutOff(() => scenePlayer.ChangeAutoValue(ButtonName.Auto4));
            case OptionButton + "BLOpen": return PutOff(OpenBackLog);
            case OptionButton + "Jump":
                OpenDialog("203_7");
                // Marks the dialog as this screen's own: DialogButtonCallBack answers only then,
                // and LeaveStage closes it if the story ends first.
                isOpenDialog = true;
                scenePlayer.ManualModeSetting();
                return true;
            default: return false;
        }
    }

    private bool SelectButtonCallBack(EventInfo info)
    {
        if (info.buttonName is not { } name || !name.StartsWith(BaloonManager.ChoiceButton, StringComparison.Ordinal)) return false;
        // Buttons count from 1 and the list from 0: the prefix followed by 2 picks
        // selectionAct[1]. What follows the prefix must be a number within the list.
        var pick = baloonManager.selectionAct[int.Parse(name[BaloonManager.ChoiceButton.Length..]) - 1];
        var button = CustomButtonSetting(baloonManager.selectBaloon)[name];
        isSelect = true;
        // The pick itself waits for the end of the animation; it receives CbSelectFunc, which
        // notes the title of an answer not read before.
        return PutOff(() => button.PlayAnimation("on", loop: false, () => pick(CbSelectFunc)));
    }

    private bool BacklogButtonCallBack(EventInfo info)
    {
        switch (info.buttonName)
        {
            case Backlog.VoiceButton:
                backLog.PlayVoice(info.buttonID);
                return true;
            case "BT_Adventure_BL_BLClose": return PutOff(CloseBackLog);
            default: return false;
        }
    }

    private bool DialogButtonCallBack(EventInfo info)
    {
        // Other dialogs may use the same button names, so without the flag the press is left
        // unhandled. Both buttons close the dialog, but only the right one jumps.
        if (!isOpenDialog || info.buttonName is not ("BtQs_L" or "BtQs_R")) return false;
        isOpenDialog = false;
        CloseDialog();
        if (info.buttonName == "BtQs_R") scenePlayer.JumpScenario();
        return true;
    }

    private bool PutOff(Action action)
    {
        // One slot is enough, as OnGUIEvent empties it before it lets another press through.
        buttonCallBackFunc = action;
        return true;
    }

    /// <summary>The row closes where it was opened, also beside a choice.</summary>
    private void ShowOptions(bool optionActive)
    {
        optionTagManager.SetActive("Window", "Option", optionActive);
        mainUITagManager.SetButtonActive(OpenButton, !optionActive);
        if (optionActive) optionTagManager.PlayAnim("in", next: "default");
    }

    private void OpenBackLog()
    {
        BackLogScreenActive = true;
        backLog.OpenBacklog();
    }

    private void CloseBackLog()
    {
        BackLogScreenActive = false;
        backLog.CloseBacklog();
    }

    /// <summary>
    /// Can only clear the flag, never set it: once the balloon is gone, presses count again.
    /// </summary>
    private void FollowChoice() => isSelect &= baloonManager.selectBaloon != null;
}
