/*
 * Drives the walk: BeginWalk deals with the current place, then connects taps and the automatic
 * walk, which both call NextNode. NextNode finishes what the place still has to do or moves the
 * player on, and NodeAction visits the place on arrival. A scene change, an open question or a
 * moving player makes IsBusy true, which holds back both kinds of step. Answers and giving up go
 * through Await, whose callbacks release the walk again or leave it held.
 */
using Packdata;
using StageSelect.Sound;
using VeskNetwork.Api.Instance;

namespace StageSelect;

// What the player can do: step on, let it walk, answer, give up.
public sealed partial class Manager
{
    private const float AutoSeconds = 1;
    private const float FirstOptionHeight = 100;
    private const float OptionPitch = 70;

    private readonly List<GameObject> talkOptionButtonList = [];
    private GameObject? tapHint;

    /// <summary>Cleared by the question about giving up: the next step then visits the place instead of leaving it.</summary>
    private bool moveToNodeAction = true;

    private bool talkOptionWait;

    /// <summary>
    /// Setting it also switches the give-up button the opposite way, so a failed request that
    /// clears it brings the button back.
    /// </summary>
    private bool sceneChange
    {
        get;
        set
        {
            field = value;
            Scene.SetGiveUPButtonEnable(!value);
        }
    }

    private bool IsBusy => sceneChange || talkOptionWait || player.IsMove;

    private void BeginWalk()
    {
        if (nodeData.BattleLossCheck() && !IsTutorial) Retire();
        else NodeAction();

        if (!IsTutorial) SetRetireButton();
        // Connected even when Retire has just been called: sceneChange blocks the steps meanwhile,
        // and if the request fails, the walk can go on.
        SetMoveAction(NextNode);
        SetAutoMoveAction(NextNode);
        if (!sceneChange && nodeData.CurrentData.links.Count > 1) SystemVoice.Play(SystemVoice.Branch);
    }

    private void SetRetireButton()
    {
        Scene.OpenRetireDialogEvent += OpenRetireDialogEvent;
        Scene.RetireButtonClick += Retire;
    }

    private void SetMoveAction(Action step)
    {
        tapHint = MapEffect.Create(MapEffect.TapHint);
        Scene.ScreenClick += () =>
        {
            if (!IsBusy) step();
        };
    }

    private void SetAutoMoveAction(Action step)
    {
        Scene.AutoButtonClick += () =>
        {
            Debug.Log("SetAutoMoveAction");
            Scene.SetAutoButtonStatus(Status._m_auto = !Status._m_auto);
        };
        Scene.SetAutoButtonStatus(Status._m_auto);
        StartTask(WalkByItself(step));
    }

    private IEnumerator WalkByItself(Action step)
    {
        for (var idleSeconds = 0f; ; )
        {
            var isIdle = Status._m_auto && !IsBusy && !DialogManager.Instance.GetActive();
            if (isIdle && idleSeconds >= AutoSeconds)
            {
                // isIdle was read before the step, so the remainder and this frame's time are kept
                // for now. If the step makes the walk busy, the next frame sets the count to 0.
                idleSeconds -= AutoSeconds;
                step();
            }

            idleSeconds = isIdle ? idleSeconds + Time.Delta : 0;
            yield return null;
        }
    }

    /// <summary>It goes when the walk is over or waits for an answer, where a tap would do nothing.</summary>
    private void FollowWithHint()
    {
        tapHint?.SetActive(!Status._m_auto && !sceneChange && !talkOptionWait);
        tapHint?.Position = Converter.CenterPosition with { Z = tapHint.Position.Z };
    }

    private void NextNode()
    {
        // A visit already begun is continued first. If that opens a question or changes the scene,
        // the step ends at the next line; otherwise the same tap walks on.
        if (Status._m_actionCount > 0) NodeAction();
        if (IsBusy) return;
        if (!moveToNodeAction)
        {
            NodeAction();
            moveToNodeAction = true;
            return;
        }

        // Taken before Next changes Current, because the move needs both ends.
        var from = nodeData.Current;
        Status._m_actionCount = 0;
        nodeData.Next();
        SE.Play(SE.Step);
        player.Move(from, nodeData.Current, () =>
        {
            // If the question about giving up was opened during the move, the visit is left to the
            // next step, which finds the flag cleared.
            if (moveToNodeAction) NodeAction();
        });
    }

    private void NodeAction()
    {
        switch (nodeData.Action())
        {
            case NodeData.ActionResult.ChangingScene:
                sceneChange = true;
                break;
            case NodeData.ActionResult.DisplayTalkOptions:
                Debug.Log("DisplayTalkOptions");
                CreateTalkOptions();
                break;
        }
    }

    private void CreateTalkOptions()
    {
        Debug.Log("CreateTalkOptions");
        talkOptionWait = true;
        var place = nodeData.CurrentData;
        if (place.talk_options is [])
        {
            Debug.LogWarning("仮でlinksを元にtalk_optionsをセット");
            // Stored in the place itself, so building the buttons again after a failed request
            // finds the list filled.
            place.talk_options = place.links.ConvertAll(link => new QuestNodeTalkOption { node_id = link.node_id });
        }

        foreach (var (i, option) in place.talk_options.Index())
        {
            var button = talkOptionTemplate.Copy(uiRoot);
            // The options stand at heights 100, 170, 240 and so on.
            button.LocalPosition = new Vector3(0, FirstOptionHeight + OptionPitch * i, 0);
            button.GetComponentBelow<Text>()!.Value = option.text == "" ? $"{option.node_id}" : option.text;
            button.GetComponentBelow<Button>()!.Clicked += () => TalkOptionEvent(option.node_id);
            talkOptionButtonList.Add(button);
        }
    }

    private void TalkOptionEvent(int nodeID)
    {
        SoundManager.Instance.playSEResident(ResidentSound.Decide);
        // The buttons go before the request starts, so one question gets one answer at a time.
        // talkOptionWait stays set until the reply, and a failure builds the buttons anew.
        talkOptionButtonList.ForEach(button => button.Destroy());
        talkOptionButtonList.Clear();
        StartTask(Await(NetworkAPI.QuestResumeAsync(nodeID), onFailure: CreateTalkOptions, onReply: reply =>
        {
            talkOptionWait = false;
            Status._m_statusID = nodeData.CurrentData.node_id;
            // The history has to be in place before NodeAction looks at the place again. If that
            // leaves nothing to wait for, the walk goes on without another tap.
            nodeData.SetResultHistory(reply.cache.history);
            NodeAction();
            if (!IsBusy) NextNode();
        }));
    }

    private void OpenRetireDialogEvent()
    {
        moveToNodeAction = false;
        SystemVoice.Play(SystemVoice.Retire);
    }

    private void Retire()
    {
        // Set before the request, so no step can start while it runs. Success leaves it set,
        // because the scene is then left.
        sceneChange = true;
        SE.Play(SE.Retire);
        StartTask(Await(NetworkAPI.Retire(), onFailure: () => sceneChange = false, onReply: _ =>
        {
            Reset();
            Scene.SceneBack();
        }));
    }

    /// <summary>Under the wait overlay. The player is told about a failure.</summary>
    private static IEnumerator Await(Pending<ResponseQuestExec> call, Action onFailure, Action<ResponseQuestExec> onReply)
    {
        UIConnectionManager.Instance.Open();
        yield return call;
        UIConnectionManager.Instance.Close();
        if (call.Error is ApiException refusal) Scene.CbRequestFatalError(refusal);
        // A refusal without a value is reported above and still reaches onFailure. A call that
        // ends with neither value nor error runs neither callback, so the flags set by the caller
        // stay.
        if (call.Value is { } reply) onReply(reply);
        else if (call.Error != null) onFailure();
    }
}
