/*
 * Runs a talk as a state machine that Update moves on by one step a frame, standing still while
 * IsLoading is true. A talk goes from START through MOVE_CHARA_START, PLAY_TALK and MOVE_CHARA_END
 * to END, with wait states in between that remember in m_eAfterWaitState where to go on. After
 * END, LoadNext hides the cast, loads new data and sets LOAD_NEXT, from which StartTalk begins the
 * next round. The steps share the cast in m_dobjChara and the source of the lines, m_objCluster.
 */
using CutSceneMaker;
using static VRTalkManager.E_EVENT_STATE;

/// <summary>Directs one talk after another: the cast walks in one by one, speaks its lines, and walks out.</summary>
public sealed partial class VRTalkManager : Component
{
    /// <summary>The pause between two attempts while there is no talk at all.</summary>
    private const float SecondsToRetry = 5;

    private bool m_bPlaying;
    /// <summary>
    /// One field is enough for chained waits, since WAIT_TALK and WAIT_MOVE hand it on unchanged to
    /// the WAIT_TIME that follows them.
    /// </summary>
    private E_EVENT_STATE m_eAfterWaitState = INVALID;
    private float m_fWaitTime;
    private float m_fBeforeTalkWait;
    private int m_nTalkCount;
    /// <summary>
    /// Serves the way in and the way out in turn, so SendNextMember must set it back to 0 between
    /// the two.
    /// </summary>
    private int m_nWalkCharaCount;
    private double nextLoadAt;

    public enum E_EVENT_STATE
    {
        START, PLAY_TALK, WAIT_TALK, WAIT_TIME, PLAY_SE, MOVE_CHARA_START, MOVE_CHARA_END, WAIT_MOVE, END, LOAD_NEXT, INVALID,
    }

    public E_EVENT_STATE m_eCurrentState { get; private set; }

    public void StartTalk()
    {
        // m_bPlaying is not set here, so Update sees END and calls LoadNext again once the five
        // seconds are over.
        if (m_objCluster == null) (m_eCurrentState, nextLoadAt) = (END, Time.SinceStart + SecondsToRetry);
        else (m_bPlaying, m_nTalkCount, m_eCurrentState) = (true, 0, START);
    }

    public bool isPlaying() => m_bPlaying;

    /// <param name="afterWait">Counts only for a state that waits.</param>
    /// <param name="seconds">Count only for <see cref="WAIT_TIME"/>.</param>
    public void SetNextState(E_EVENT_STATE state, E_EVENT_STATE afterWait = INVALID, float seconds = 0)
    {
        // A wait that was given no afterWait leads to INVALID, and so ends the talk instead of
        // getting stuck.
        m_eCurrentState = state == INVALID ? END : state;
        if (state is WAIT_TALK or WAIT_TIME or WAIT_MOVE) m_eAfterWaitState = afterWait;
        if (state == WAIT_TIME) m_fWaitTime = seconds;
    }

    public void UpdateTalk()
    {
        switch (m_eCurrentState)
        {
            case START: SetNextState(WAIT_TIME, MOVE_CHARA_START, 1); break;
            case PLAY_TALK: Command_PlayTalk(); break;
            case WAIT_TALK: Command_WaitTalk(); break;
            case WAIT_TIME: Command_WaitTime(); break;
            case MOVE_CHARA_START: Command_MoveCharaStart(); break;
            case MOVE_CHARA_END: Command_MoveCharaEnd(); break;
            case WAIT_MOVE: Command_WaitMove(); break;
            // The state stays END; together with the cleared flag, that is what lets Update load
            // the next talk.
            case END: m_bPlaying = false; break;
            case LOAD_NEXT or INVALID: SetNextState(END); break;
        }
    }

    protected override void Update()
    {
        if (IsLoading()) return;
        if (m_bPlaying) UpdateTalk();
        else if (m_eCurrentState == LOAD_NEXT) StartTalk();
        else if (m_eCurrentState == END && Time.SinceStart >= nextLoadAt && !AnyMember(IsFading)) LoadNext();
    }

    private static bool IsFading(GameObject member) => member.GetComponent<VeskCharacterController>()!.IsFade();

    private static bool IsMoving(GameObject member) => member.GetComponent<MoveByNavigation>()!.IsMoving();

    private bool AnyMember(Func<GameObject, bool> fits)
    {
        // An empty cast gives false, so a wait for walking or fading ends at once.
        for (var i = 0; i < m_dobjChara.Count; i++)
        {
            if (fits(m_dobjChara.GetValueAtIndex(i))) return true;
        }

        return false;
    }

    private void LoadNext()
    {
        // If the next talk cannot be had they come again, and must not stand unseen in each other's way.
        foreach (var member in m_dobjChara.Values) member.SetActive(false);
        LoadTalkData();
        // Update takes this up only when IsLoading is false again, so StartTalk checks
        // m_objCluster after the load.
        SetNextState(LOAD_NEXT);
    }

    private void Command_PlayTalk()
    {
        // Any missing link gives an empty array, and the cast walks out again without a word.
        var lines = m_objCluster?.FindChild("Talk")?.GetComponent<VRClusterDataTalk>()?.GetContentsData() ?? [];
        if (m_nTalkCount >= lines.Length)
        {
            m_objSpeakerIcon?.SetActive(false);
            SetNextState(MOVE_CHARA_END);
            return;
        }

        var line = lines[m_nTalkCount];
        // Called each frame until the pause is used up: with m_fWait 1 and frames of 0.25 seconds,
        // four calls add time and the fifth speaks.
        if (m_fBeforeTalkWait < line.m_fWait)
        {
            m_fBeforeTalkWait += Time.Delta;
            return;
        }

        // A line whose speaker is not in the cast is passed over, as the count moves on
        // regardless.
        if (m_dobjChara.TryGetValue(line.m_nSpeakCharacter, out var speaker)) Speak(line, speaker.GetComponent<VeskCharacterController>()!);
        (m_nTalkCount, m_fBeforeTalkWait) = (m_nTalkCount + 1, 0);
    }

    private void Speak(VRClusterDataTalk.Contents line, VeskCharacterController speaker)
    {
        if (line.m_cAudioClip is { } voice)
        {
            SoundManager.Instance.playVoice3D(voice, line.m_nSpeakCharacter, volume: 1);
            speaker.SetTalk(voice);
            SetNextState(WAIT_TALK, PLAY_TALK);
        }
        else if (line.text != "")
        {
            // Ten letters without a voice stay for 0.6 + 1.3 = 1.9 seconds.
            SetNextState(WAIT_TIME, PLAY_TALK, VrBalloon.SecondsToRead(line.text));
        }

        // Still PLAY_TALK means neither voice nor text: no icon is shown and the next line follows
        // without a wait, but motion and face are set all the same.
        if (m_eCurrentState != PLAY_TALK) VrBalloon.Show(m_objSpeakerIcon, speaker.GameObject, line.text);
        if (VisualEditorData.MotionID_Full.ElementAtOrDefault(line.m_nMotionID) is { } motion) speaker.SetMotion(motion, 0);
        speaker.SetFacial(line.m_nFaceID);
    }

    private void Command_WaitTalk()
    {
        if (!SoundManager.Instance.isPlayVoice3D()) SetNextState(WAIT_TIME, m_eAfterWaitState, 0.4f);
    }

    private void Command_WaitTime()
    {
        m_fWaitTime = Math.Max(m_fWaitTime - Time.Delta, 0);
        if (m_fWaitTime == 0) SetNextState(m_eAfterWaitState);
    }

    private void Command_MoveCharaStart()
    {
        // With a cast of three, three calls each send one and pause; the fourth finds nobody left
        // and waits until all stand still.
        if (SendNextMember(toGoal: true)) SetNextState(WAIT_TIME, MOVE_CHARA_START, Chance.Between(1.5f, 2.5f));
        else SetNextState(WAIT_MOVE, PLAY_TALK);
    }

    private void Command_MoveCharaEnd()
    {
        if (SendNextMember(toGoal: false)) SetNextState(WAIT_TIME, MOVE_CHARA_END, Chance.Between(2, 2.5f));
        else SetNextState(WAIT_MOVE, END);
    }

    private void Command_WaitMove()
    {
        if (!AnyMember(IsMoving)) SetNextState(WAIT_TIME, m_eAfterWaitState, 0.5f);
    }

    /// <returns>False when all have been sent; the count then begins anew.</returns>
    private bool SendNextMember(bool toGoal)
    {
        if (m_nWalkCharaCount >= m_dobjChara.Count)
        {
            m_nWalkCharaCount = 0;
            return false;
        }

        var walker = m_dobjChara.GetValueAtIndex(m_nWalkCharaCount++).GetComponent<MoveByNavigation>()!;
        walker.bToGoal = toGoal;
        walker.StartMove();
        return true;
    }
}
