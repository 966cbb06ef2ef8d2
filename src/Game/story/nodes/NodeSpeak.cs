namespace CutSceneMaker;

/// <summary>One spoken line: balloon, voice, lips and an entry in the log. It lasts until the reader goes on.</summary>
public sealed partial class NodeSpeak : NodeBase
{
    /// <summary>The usual seconds for each character.</summary>
    public const float TEXT_SHOW_SPEED = 0.05f;

    private const float AutoPause = 1;

    public string displayname = "";

    /// <summary>Without markup.</summary>
    public string content = "";

    public int baloonType;
    public bool showTagText;
    public string contentwithtag = "";

    /// <summary>The speaking puppet; 0 for none.</summary>
    public int lipsyncTargetID;

    /// <summary>Seconds for each character; at 0 one comes in each frame.</summary>
    public float textshowSpeed;

    public NodePuppetVoice? voiceNode;

    /// <summary>Whose voice option decides. At 0 it is found from the puppet or the name.</summary>
    public int voiceCharaID;

    /// <summary>For a line that several puppets share; only without <see cref="lipsyncTargetID"/>.</summary>
    public NodeMultipleAction? puppetmultiaction;

    private readonly List<VeskCharacterController> talking = [];

    /// <summary>Names are put in once: a nickname may itself look like a placeholder.</summary>
    private bool hasNames;

    /// <summary>The line that was played or skipped last.</summary>
    public static string playContent { get; internal set; } = "";

    public override NodeRole Role => NodeRole.Beat;

    public override float GetNodeTime => voiceNode?.clip?.Length ?? 0;

    private NodePuppetVoice? OwnVoice => GameObject.GetComponentBelow<NodePuppetVoice>();

    private bool MayBeHeard => voiceCharaID == 0 || (voiceCharaID > 0 && LocalDataUtilty.CheckPlayVoice(voiceCharaID));

    public override void SetVoice(NodePuppetVoice voice) => voiceNode = voice;

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        ReplaceName();
        var isTagged = showTagText && contentwithtag != "";
        var text = isTagged ? contentwithtag : TextMarkup.Escape(content);
        Baloon.CreateBaloon(baloonType, text, displayname, textshowSpeed, content.Length, isTagged);
        MovePuppets();
        Remember();
        yield return Player.type == PlayType.Skip ? null : PlayWaitForInput();
        yield return null;
    }

    public override void SkipMySelf()
    {
        ReplaceName();
        Baloon.CreateBaloon(0, TextMarkup.Escape(content), displayname, interval: 0, count: 0, isTagged: false);
        Remember();
    }

    public override void EndProcess()
    {
        StopSound();
        Player.state = PlayState.Busy;
    }

    private static VeskCharacterController? FindPuppet(int puppetID) => Puppets.Find(puppetID)?.Controller;

    private void ReplaceName()
    {
        if (hasNames) return;
        hasNames = true;
        SetVoiceCharaID();
        contentwithtag = ScenarioUtil.WithNames(contentwithtag, inMarkup: true);
        content = ScenarioUtil.WithNames(content);
        displayname = ScenarioUtil.WithNames(displayname);
    }

    private void SetVoiceCharaID()
    {
        if (voiceCharaID != 0) return;
        voiceCharaID = voiceNode?.clip != null && FindPuppet(lipsyncTargetID) is { characterID: not 0 and var id }
            ? id
            : VisualEditorData.CharaIDOf(displayname);
    }

    private void Remember()
    {
        playContent = content;
        Player.backlog.AddBacklog(displayname, $"「{TextMarkup.Escape(content)}」", voiceCharaID, OwnVoice);
    }

    private void MovePuppets()
    {
        if (lipsyncTargetID != 0 || puppetmultiaction is not { } all)
        {
            MoveLips(FindPuppet(lipsyncTargetID));
            return;
        }

        foreach (var (i, puppetID) in all.targetpuppetIDs.Index())
        {
            Puppets.FacialMotion(all.faicalIDs[i], puppetID);
            Puppets.MotionPuppet(all.motionIDs[i], puppetID);
            if (all.lipcync[i]) MoveLips(FindPuppet(puppetID));
        }
    }

    private void MoveLips(VeskCharacterController? puppet)
    {
        if (puppet == null || Player.type == PlayType.Skip) return;
        talking.Add(puppet);
        if (voiceNode?.clip is { } clip)
        {
            puppet.SetTalk(clip);
            return;
        }

        if (voiceNode != null) Log.Warning($"{voiceNode.GameObject.Parent?.Name} ノードでボイスが設定されていません");
        puppet.SetTalk(content);
    }

    /// <summary>
    /// A line that began in auto play goes on by itself even if that is switched off meanwhile, but only once it can have been read: a
    /// murmur is shorter than speech. What covered it gives it back for a whole pause.
    /// </summary>
    private IEnumerator PlayWaitForInput()
    {
        var beganInAuto = Player.type == PlayType.Auto;
        var sound = StartTask(PlaySound());
        FrameTask? pause = null;
        var seen = 0f;
        Player.state = PlayState.WaitForInput;
        while (Player.state != PlayState.SkipThisNode)
        {
            if (!Player.IsHeld) seen += Time.Delta;
            if (Player.IsHeld || seen * Player.mag < VrBalloon.SecondsToRead(content)) pause = null;
            else if (pause is { IsDone: true }) break;
            else if (sound.IsDone && (beganInAuto || Player.type == PlayType.Auto)) pause ??= StartTask(PlayWaitTime());
            yield return null;
        }

        sound.Stop();
        EndProcess();
    }

    /// <summary>Lasts until both the voice and the text are over.</summary>
    private IEnumerator PlaySound()
    {
        if (OwnVoice is { } voice && MayBeHeard) yield return voice.CoPlaySound();
        while (!Baloon.isEnd) yield return null;
    }

    private IEnumerator PlayWaitTime()
    {
        fixedTime = AutoPause;
        yield return Wait.Seconds(fixedTime);
    }

    private void StopSound()
    {
        OwnVoice?.StopSound();
        foreach (var puppet in talking.Where(puppet => puppet != null)) puppet.SetTalk(0);
        talking.Clear();
    }
}
