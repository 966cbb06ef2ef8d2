/*
 * Steps through the entries of an event with m_nEventCount as cursor and m_eCurrentState as the
 * phase of the present entry. LoadEntry has the figure built, and IsLoading holds until the
 * callback has come; StartEvent then fades to white and sets the cursor to 0. Each frame Update
 * lets Step do the work of the phase and, once that is done, SetNextState picks the next phase or
 * entry. Choices move the cursor by SkipTo, and EndEvent puts the room back so that the start
 * button can be used again.
 */
using static ImageEffectFade;
using static VRPairEventData;
using static VRPairManager.E_EVENT_STATE;

/// <summary>Plays an event for two, entry by entry: lines, fades, a prompt to look somewhere, and choices with their branches.</summary>
public sealed class VRPairManager : Component, IOperations
{
    public VRPairEventData m_sEventData = null!;
    public VRPairCommonData m_sCommonData = null!;
    public VRPairChoiceData m_sChoiceData = null!;
    public GameObject m_objAttention = null!;
    public GameObject m_objStartButton = null!;

    private bool m_bPlaying;
    private int m_nEventCount;
    private float m_fWaitCount;
    /// <summary>
    /// Runs once per event, after the opening fade and before the first state, because Update
    /// returns early while a fade is on.
    /// </summary>
    private float m_fStartWaitTime;
    private Contents[] m_sEventContents = [];
    private GameObject? m_objChara;
    private AudioSource? voice;
    private GameObject? balloon;
    private bool m_bAbChara;

    public enum E_EVENT_STATE { START, PLAY, WAIT_TIME, WAIT_VOICE, WAIT_CHOICE, WAIT_GAZE, END }

    public E_EVENT_STATE m_eCurrentState { get; private set; }

    private static ImageEffectFade Fade => ImageEffectManager.Instance.Fade;

    /// <summary>
    /// Valid only while the cursor is below the length; Update and Advance check that before they
    /// let it be read.
    /// </summary>
    private Contents Entry => m_sEventContents[m_nEventCount];

    private GazeDecideButton2 AttentionButton => m_objAttention.FindChild("Button")!.GetComponent<GazeDecideButton2>()!;

    public void LoadEntry()
    {
        var id = m_sCommonData.nCharaID;
        VeskCharacterManager.Instance.BuildCharacter(id, id, i_AccessoryIDs: null, id, OnBuildCharacterEnd, isCostumeChange: true);
    }

    public void LoadFinish()
    {
        balloon = Host.Current.BuiltIn.Load<GameObject>(VrBalloon.Template)?.Copy();
        balloon?.SetActive(false);
    }

    public bool IsLoading() => !m_bAbChara;

    public void StartEvent(int eventID)
    {
        (m_bPlaying, m_fStartWaitTime, m_sEventContents) = (true, 1, m_sEventData.GetContentsData());
        EventCountStart();
        FadeToWhite(m_sCommonData.fStartFadeTime);
    }

    public void EventCountStart() => (m_nEventCount, m_eCurrentState) = (0, START);

    public void EventCountEnd() => EventCountStart();

    public void SetNextState()
    {
        // The order of the PLAY cases matters. The last entry must end the event before its
        // command is looked at, or a ChoiceStart there would push the cursor past the end.
        switch (m_eCurrentState)
        {
            case START: m_eCurrentState = WAIT_TIME; break;
            case WAIT_TIME: m_eCurrentState = PLAY; break;
            case PLAY when m_nEventCount == m_sEventContents.Length - 1: m_eCurrentState = END; break;
            // The cursor leaves the ChoiceStart first, because its nChoice is the number of a set
            // and could be mistaken for the chosen button in EnterBranch.
            case PLAY when Entry.eCommand == E_COMMAND.ChoiceStart: (m_nEventCount, m_eCurrentState) = (m_nEventCount + 1, WAIT_CHOICE); break;
            case PLAY when Entry.eCommand == E_COMMAND.GazeStart: m_eCurrentState = WAIT_GAZE; break;
            case PLAY or WAIT_CHOICE or WAIT_GAZE: Advance(); break;
            // The cursor already stands on the entry that waited, so Advance would skip it.
            case WAIT_VOICE: BeginEntry(); break;
        }
    }

    bool IOperations.Perform(string operation)
    {
        if (operation != nameof(StartEvent)) return false;
        StartEvent(0);
        return true;
    }

    protected override void Start()
    {
        if (m_sCommonData.strBGMName != "") SoundManager.Instance.playBGM(m_sCommonData.strBGMName, volume: 1, fadeIn: false);
    }

    protected override void Update()
    {
        if (!m_bPlaying) return;
        // Comes before the fade check, so the reticle is hidden during fades as well.
        ShowReticle(m_eCurrentState is WAIT_CHOICE or WAIT_GAZE);
        // Holds back the whole event, which is how a FadeIn or FadeOut entry delays the one after
        // it.
        if (Fade.IsFade) return;

        if (m_fStartWaitTime > 0) m_fStartWaitTime -= Time.Delta;
        else if (m_eCurrentState == END || m_nEventCount >= m_sEventContents.Length) EndEvent();
        else if (Step()) SetNextState();
    }

    /// <summary>The figure and the reticle would outlast the room.</summary>
    protected override void OnDestroyed()
    {
        m_objChara?.DestroyNow();
        VrModeManager.Existing?.SetActivePointer(true);
    }

    private static void FadeToWhite(float seconds) => Fade.PlayFade(0, 1, seconds, FadeTarget.Scene, FadeType.FadeOut_Default_, Color.White);

    private static void FadeFromWhite(float seconds) => Fade.PlayFade(1, 0, seconds, FadeTarget.Scene, FadeType.Fade_Custom_, Color.White);

    private static void ShowReticle(bool shown)
    {
        var vr = VrModeManager.Instance;
        // Called each frame, so the pointer is reset only when its visibility changes.
        if (vr.IsActivePointer() == shown) return;
        vr.SetActivePointer(shown);
        vr.ResetPointer();
    }

    private static bool TakeDecision(GazeButton button)
    {
        var isDecided = button.m_bDecide;
        // Clears the decision as it is read, or the same button would answer a later prompt by
        // itself.
        button.m_bDecide = false;
        return isDecided;
    }

    private void OnBuildCharacterEnd(GameObject? character)
    {
        // Set even when no figure came, so that loading ends and the event can run without one.
        m_bAbChara = true;
        // A figure that arrives after the manager is gone would be missed by OnDestroyed, which
        // knows only m_objChara.
        if (IsDestroyed) character?.DestroyNow();
        if (character == null) return;

        (character.Position, character.Rotation) = (m_sCommonData.transformChara.Position, m_sCommonData.transformChara.Rotation);
        (m_objChara, voice) = (character, VrScene.Prepare(character.GetComponent<VeskCharacterController>()!));
    }

    /// <returns>The present state has done its part.</returns>
    private bool Step()
    {
        switch (m_eCurrentState)
        {
            case START:
                // VrScene.Prepare left the figure switched off; it appears only after the opening
                // fade and the start wait.
                m_objChara?.SetActive(true);
                return true;
            case PLAY:
                RunEntry();
                return true;
            case WAIT_TIME:
                if ((m_fWaitCount += Time.Delta) < Entry.fWaitTime) return false;
                m_fWaitCount = 0;
                return true;
            case WAIT_GAZE:
                if (!TakeDecision(AttentionButton)) return false;
                m_objAttention.SetActive(false);
                return true;
            case WAIT_CHOICE:
                return TakeChoice();
            default:
                // Only WAIT_VOICE gets here, as Update deals with END before it calls Step.
                return !SoundManager.Instance.isPlayVoice3D();
        }
    }

    private void RunEntry()
    {
        switch (Entry.eCommand)
        {
            case E_COMMAND.None: Speak(Entry); break;
            case E_COMMAND.FadeIn: FadeFromWhite(Entry.fFadeTime); break;
            case E_COMMAND.FadeOut: FadeToWhite(Entry.fFadeTime); break;
            case E_COMMAND.ChoiceStart: ShowChoice(Entry.nChoice); break;
            // Reached when the branch before it has run out: the cursor jumps to the ChoiceEnd,
            // and Advance then goes on behind it.
            case E_COMMAND.ChoiceBranch: SkipTo(entry => entry.eCommand == E_COMMAND.ChoiceEnd); break;
            case E_COMMAND.GazeStart:
                m_objAttention.SetActive(true);
                // Drops a decision made before the prompt was shown.
                AttentionButton.m_bDecide = false;
                break;
        }
    }

    /// <summary>
    /// Starts the line and returns at once; the pace comes from the next entry's bWaitVoice and
    /// fWaitTime. Without a figure only the sound effect is played. A line without text leaves the
    /// previous balloon standing.
    /// </summary>
    private void Speak(Contents line)
    {
        if (line.clipSE != null) SoundManager.Instance.playSE(line.clipSE, loop: false, volume: 1);
        if (m_objChara?.GetComponent<VeskCharacterController>() is not { } figure) return;
        if (line.clipVoice is { } clip)
        {
            SoundManager.Instance.playVoice3D(clip, voice!, volume: 1);
            figure.SetTalk(clip);
        }

        if (line.text != "") VrBalloon.Show(balloon, m_objChara, line.text);
        figure.SetFacial(line.nFacialID);
        if (line.strMotionName != "") m_objChara.GetComponentBelow<Animator>()?.SetTrigger(line.strMotionName + "_trigger");
    }

    /// <summary>Pictures for which there is no button are left out.</summary>
    private void ShowChoice(int choice)
    {
        // Stops at the shorter of the two lists: three pictures and two buttons show buttons 0 and
        // 1. An unknown set has no pictures and shows none.
        for (var i = 0; i < m_sChoiceData.GetButtonTexNum(choice) && m_sChoiceData.GetButtonObject(i) is { } button; i++)
        {
            button.SetActive(true);
            button.GetComponent<RawImage>()?.Texture = m_sChoiceData.GetButtonTex(choice, i);
        }
    }

    private bool TakeChoice()
    {
        // The index of the button is the number of the branch. Hidden buttons are not asked, so
        // their decisions are left untouched.
        var chosen = Array.FindIndex(
            m_sChoiceData.objChoiceButton, static button => button.IsActive && TakeDecision(button.GetComponent<GazeDecideButton2>()!));
        if (chosen >= 0) EnterBranch(chosen);
        return chosen >= 0;
    }

    private void EnterBranch(int chosen)
    {
        m_sChoiceData.SetActiveAll(false);
        // Compares nChoice alone, whatever the command. With a ChoiceStart at 1 and branches 0 and
        // 1 led by entries 2 and 4, button 1 searches from 2, finds 4, and Advance makes 5 the
        // first entry played.
        SkipTo(entry => entry.nChoice == chosen);
    }

    /// <summary>The last entry is never skipped to. If none fits, the present one stays.</summary>
    private void SkipTo(Predicate<Contents> fits)
    {
        // The range starts at the present entry and ends before the last: at cursor 2 of 8 entries
        // it covers 2 to 6.
        var found = Array.FindIndex(m_sEventContents, m_nEventCount, m_sEventContents.Length - 1 - m_nEventCount, fits);
        if (found >= 0) m_nEventCount = found;
    }

    private void Advance()
    {
        if (++m_nEventCount >= m_sEventContents.Length) m_eCurrentState = END;
        else if (Entry.bWaitVoice) m_eCurrentState = WAIT_VOICE;
        else BeginEntry();
    }

    /// <summary>
    /// Only a line waits for its fWaitTime here; a command runs at once. The first entry does not
    /// come this way, since START leads to WAIT_TIME.
    /// </summary>
    private void BeginEntry() => m_eCurrentState = Entry.eCommand == E_COMMAND.None ? WAIT_TIME : PLAY;

    private void EndEvent()
    {
        m_bPlaying = false;
        EventCountEnd();
        // Update no longer handles the reticle once m_bPlaying is false, so it is brought back
        // here for the start button.
        ShowReticle(true);
        m_objChara?.SetActive(false);
        balloon?.SetActive(false);
        m_objStartButton.SetActive(true);
        FadeFromWhite(m_sCommonData.fEndFadeTime);
    }
}
