/*
 * Moves a figure through steps, each a method that _m_funcFlow holds and Update runs until a
 * successor is set. The partner goes between FuncUpdateDefaultStatue and the login steps; a
 * visitor goes round from FuncUpdateDisableWaitStart to FuncUpdateReleaseing and begins again.
 * CbBuildEvent reports a figure at whatever step is then current, so it asks IsAt before it moves
 * anything. Timed steps share _m_waitTime. Stretches share _m_nodeList, _m_playNodeIndex and
 * _m_addLen, and SetOut has to run before the first Advance of each.
 */
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;
using static CommunicationMoveNodeManager;

// The partner stands. A visitor rests, is chosen and built, walks with pauses, and leaves; a touch calls them to the front for a while.
public sealed partial class CommunicationCharacter
{
    public static readonly TNode NODE_MAIN = new(new(-0.3f, Floor, 0), new(0, 180, 0), 1);
    public static readonly TNode NODE_SUB = new(new(0.3f, Floor, 0), new(0, 180, 0), 1);
    public static readonly TNode NODE_SUB_OUT = new(new(1.3f, Floor, 0), new(0, 90, 0), 1);
    public static readonly TNode NODE_LOGIN = new(new(0.75f, Floor, 0), new(0, 180, 0), 1);

    private const float Floor = -1.1f;

    /// <summary>A partner's head bone is at least here, or the balloon would cover a small one up to the chin.</summary>
    private const float LowestHead = 0.3f;

    /// <summary>
    /// Perform plays Nod when a line asks for this motion.
    /// </summary>
    private const string Stand = "motion_pos_00010";
    private const string Run = "motion_pos_00050";
    private const string Walk = "motion_pos_00060";
    private const string Halt = "motion_pos_00110";

    // In units a frame.
    private const float WalkingPace = 0.01f;
    private const float RunningPace = 0.05f;

    private const float SecondsInFront = 10;
    private const float FadeSeconds = 0.5f;

    /// <summary>
    /// A visitor's finished figure is kept here, already opaque, until SetOut puts it on its first
    /// node.
    /// </summary>
    private static readonly Vector3 OutOfSight = new(0, 99, 0);

    private readonly FuncFlow _m_funcFlow = new();
    private readonly TNode present = new();
    private TNodeList _m_nodeList = new();

    /// <summary>The node at which the present stretch began.</summary>
    private int _m_playNodeIndex = -1;

    /// <summary>How far along that stretch.</summary>
    private float _m_addLen;

    /// <summary>
    /// Seconds left of the present step's wait. Answer sets it too, so a touch at FuncUpdateSub
    /// makes the visitor's stay in front start afresh.
    /// </summary>
    private float _m_waitTime;
    private float _m_charaCreateWaitTime;

    /// <summary>How much higher than others this one stands as the partner.</summary>
    private float lift;

    /// <summary>
    /// Null until lines are first asked for; afterwards the latest call, which stays here when done
    /// and then holds nobody up.
    /// </summary>
    private IWaitable? linesCall;

    private int MasterID => (int)(CharacterPack?.master_character.id ?? 0);

    public void SetupMain() => _m_funcFlow.NextFunc(FuncUpdateDefaultStatue);

    public void SetupSub() => _m_funcFlow.NextFunc(FuncUpdateDisableWaitStart);

    public void SetupLogin(bool enable)
    {
        if (enable) Hide();
        else if (!_m_manager.IsMain(this)) SetupSub();
        else _m_funcFlow.NextFunc(IsAt(FuncUpdateLoginBonus) ? FuncUpdateLoginBonusEndWait : FuncUpdateDefaultStatue);
    }

    public void Update() => _m_funcFlow.Update();

    /// <summary>
    /// Delegates of the same method on the same object compare equal, so a step can be recognised
    /// by its name.
    /// </summary>
    private bool IsAt(FuncFlow.Func step) => _m_funcFlow.NowFunc == step;

    private void CbBuildEvent(ViewCharacterInstance? view)
    {
        (IsBuilt, IsDownloadError) = (view != null, view == null);
        Controller?.SetIK(headWeight: 0.6f, bodyWeight: 0.3f);
        Controller?.SetFacial(FaceAtRest);
        // The head should be 0.3 + 1.1 = 1.4 above the root. One whose head is at 1.2 is lifted by
        // 0.2; a taller one gets 0 and is never lowered.
        lift = MathF.Max(0, LowestHead - Floor - (GetBonePos(eBONE.Head).Y - Position.Y));
        // During the login bonus the figure stays as it is; FuncUpdateLoginBonusEndWait places it
        // and fades it in.
        if (IsAt(FuncUpdateLoginBonus) || IsAt(FuncUpdateLoginBonusEndWait)) return;

        if (IsAt(FuncUpdateDefaultStatue)) StandInFront();
        else Position = OutOfSight;
        LookAtPlayer();
        SetFade(true, 1);
    }

    private void Hide()
    {
        _m_funcFlow.NextFunc(null);
        _m_funcFlow.NextFunc(FuncUpdateLoginBonus);
        if (IsBuilt) SetFade(false, 0.3f);
        // Run at once, so that the place and the wait are set without waiting for the next Update.
        FuncUpdateLoginBonus();
    }

    private void FuncUpdateDefaultStatue()
    {
        // The timer is cut off at exactly 0, so this comparison holds once SecondsToForgive have
        // gone by without a touch of the body.
        if (_m_hateTimer == 0) _m_bodyTouch = 0;
        _m_hateTimer = MathF.Max(_m_hateTimer - Time.Delta, 0);
        StandInFront();
    }

    private void StandInFront()
    {
        // This sets the position anew on each call. Without it the lift below would add up frame
        // by frame.
        NODE_MAIN.SetNodeToTransform(RootObject);
        Position += new Vector3(0, lift, 0);
    }

    private void FuncUpdateLoginBonus()
    {
        // Set again in every frame of hiding, so the full second counts from the moment when the
        // login bonus ends.
        _m_waitTime = 1;
        NODE_LOGIN.SetNodeToTransform(RootObject);
        Controller?.UseDynamicHair = false;
    }

    private void FuncUpdateLoginBonusEndWait()
    {
        if (!TimeIsUp()) return;
        // The step must have changed before the manager's Update goes on: it may call this
        // figure's Start in the same frame, and Start greets only at FuncUpdateDefaultStatue.
        _m_funcFlow.SetFunc(FuncUpdateDefaultStatue);
        _m_manager.Start();
        StandInFront();
        ComeToRest();
        SetFade(true, FadeSeconds);
        Controller?.UseDynamicHair = true;
    }

    private void FuncUpdateDisableWaitStart()
    {
        // Clears CharacterPack, by which CreateSetup tells who is absent, so the one who has just
        // left can be chosen again.
        Release();
        WaitIn(FuncUpdateDisableWait, Chance.UpTo(5, 9));
    }

    private void FuncUpdateDisableWait()
    {
        if (TimeIsUp()) _m_funcFlow.NextFunc(FuncUpdateCreateStart);
    }

    private void FuncUpdateCreateStart()
    {
        (_m_nodeList, _m_playNodeIndex, _m_charaCreateWaitTime) = (_m_manager.GetFreeNode(), -1, 0);
        // Comes before any use of MasterID, which is 0 until CreateSetup has filled CharacterPack.
        var isInvited = _m_manager.CreateSetup(this);
        if (isInvited && !_m_manager.IsCommunicationDataExist(MasterID)) AskForLines(MasterID);
        _m_funcFlow.NextFunc(isInvited ? FuncUpdateCreateWait : FuncUpdateDisableWaitStart);
    }

    private void AskForLines(int masterID)
    {
        var api = ApiFactory.getInstance().API_HomeCommunication;
        api.Request.character_id = masterID;
        api.SetupDefaultHandler();
        // The reply is stored under the id that was asked for. MasterID may have changed by then,
        // as the login bonus can send the visitor away during the call.
        linesCall = ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Value is { } reply) _m_manager.AddCommunicationData(masterID, reply.communication);
            else if (call.Error is ApiException error) _m_manager.CbRequestFatalError(error);
        });
    }

    /// <summary>Somebody whose figure or lines do not come stays away, and the next gets a turn.</summary>
    private void FuncUpdateCreateWait()
    {
        // Has to come first: while the call runs the lines are still missing, which the next test
        // would take for a failure.
        if (linesCall is { IsDone: false }) return;
        if (IsDownloadError || _m_manager.GetCommunicationData(MasterID) is not { } lines)
        {
            SetupSub();
            return;
        }

        // The time adds up only once the figure is built, because the first half of the condition
        // ends the test before that. So two seconds pass after the build.
        if (!IsBuilt || (_m_charaCreateWaitTime += Time.Delta) < 2) return;
        SetupCommunication(_m_charaID, lines);
        _m_funcFlow.NextFunc(FuncUpdateWalkStart);
    }

    private void FuncUpdateWalkStart()
    {
        // Three nodes make two stretches: indexes 0 and 1 walk, 2 leaves. With fewer than two
        // nodes the visitor leaves at once.
        if (++_m_playNodeIndex >= _m_nodeList._m_list.Count - 1) _m_funcFlow.NextFunc(FuncUpdateRelease);
        else SetOut(Walk, FuncUpdateWalking);
    }

    private void FuncUpdateWalking()
    {
        if (!Advance(WalkingPace, turning: null)) return;
        Controller?.SetMotion(Halt, 0);
        LookAtPlayer();
        WaitIn(FuncUpdateWait, 3);
    }

    private void FuncUpdateWait()
    {
        if (TimeIsUp()) _m_funcFlow.NextFunc(FuncUpdateWalkStart);
    }

    private void FuncUpdateRunStart()
    {
        (_m_nodeList, _m_playNodeIndex) = (WayTo(NODE_SUB), 0);
        SetOut(Run, FuncUpdateRunning);
    }

    private void FuncUpdateRunning()
    {
        if (!Advance(RunningPace, turning: 0.3f)) return;
        Controller?.SetMotion(Stand, 0);        // the pose to which the greeting's gesture returns
        PlayVoiceStart();
        WaitIn(FuncUpdateSub, SecondsInFront);
    }

    private void FuncUpdateSub()
    {
        Turn(NODE_SUB, 0.3f);       // a short run ends before the turn does
        if (!TimeIsUp()) return;
        (_m_nodeList, _m_playNodeIndex) = (WayTo(NODE_SUB_OUT), -1);
        // The index is -1 here because FuncUpdateWalkStart raises it first; FuncUpdateRunStart
        // calls SetOut directly and so begins at 0.
        _m_funcFlow.NextFunc(FuncUpdateWalkStart);
    }

    private void FuncUpdateRelease()
    {
        SetFade(false, FadeSeconds);
        // The figure is released only after this wait, or it would vanish in the middle of the
        // fade.
        WaitIn(FuncUpdateReleaseing, FadeSeconds);
    }

    private void FuncUpdateReleaseing()
    {
        if (TimeIsUp()) SetupSub();
    }

    private void WaitIn(FuncFlow.Func step, float seconds)
    {
        _m_waitTime = seconds;
        _m_funcFlow.NextFunc(step);
    }

    private bool TimeIsUp()
    {
        // Tested before the frame is taken off, and 0 is not yet up: one second at 0.25 a frame is
        // up on the sixth call.
        var isUp = _m_waitTime < 0;
        _m_waitTime -= Time.Delta;
        return isUp;
    }

    private TNodeList WayTo(TNode goal)
    {
        var here = new TNode();
        if (RootObject is { } figure) here.SetTransformToNode(figure);
        return new TNodeList { _m_list = [here, goal] };
    }

    private void SetOut(string motion, FuncFlow.Func step)
    {
        _m_addLen = 0;
        // Must precede the gaze below, which is worked out from the figure's new place and
        // rotation.
        _m_nodeList._m_list[_m_playNodeIndex].SetNodeToTransform(RootObject);
        Controller?.SetMotion(motion, 0);

        // The point that is looked at goes along with the figure, so this is straight ahead all the way.
        Lookat = GetBonePos(eBONE.Head) + Vector3.Transform(Vector3.UnitZ * 2, Rotate);
        _m_funcFlow.NextFunc(step);
    }

    /// <param name="turning">The share of the remaining turn that a frame takes; without one it grows along the stretch.</param>
    /// <returns>Whether the stretch is done.</returns>
    private bool Advance(float pace, float? turning)
    {
        var (from, to) = (_m_nodeList._m_list[_m_playNodeIndex], _m_nodeList._m_list[_m_playNodeIndex + 1]);
        var rate = from.AddPosition(to, out var position, _m_addLen);
        (Position, Scale) = (position, from.ScaleRate(to, rate));
        // At a tenth of the way the share is 0.6, and from a sixth on it is at least the whole
        // remaining turn.
        Turn(to, turning ?? rate * 6);
        _m_addLen += pace;
        return rate == 1;
    }

    private void Turn(TNode goal, float share)
    {
        // Starts from the present angle each time, so a share of 0.3 leaves 63 of 90 degrees after
        // one frame and about 44 after two.
        present._m_rotate = Euler;
        Euler = present.RotateRate(goal, share);
    }
}
