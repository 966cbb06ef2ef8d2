namespace CutSceneMaker;

/// <summary>A node that tells the sound manager one thing, whether it is played or passed over.</summary>
public abstract class NodeOfSound : NodeBase
{
    protected const string ChooseSound = "音声ファイルを選択してください";

    protected static SoundManager Sound => SoundManager.Instance;

    public override string DebugText() => CheckNode() ? "" : ChooseSound;

    public override IEnumerator PlayMySelf(AnimationType type) => AtOnce();
}

/// <summary>Starts a piece of music. The one that is playing goes on.</summary>
public sealed class NodeBackGroundMusic : NodeOfSound
{
    public string clipName = "";
    public float volume = 1;
    public float startSec;

    // For those who write stories.
    public int clipNum = -1;
    public bool fadeWait;

    public override string addMessage => AddLabel("BGM");

    public override bool CheckNode() => clipName != "";

    public override void SkipMySelf()
    {
        if (clipName != "") Sound.playBGM(clipName, volume, fadeIn: false, startSec);
    }
}

/// <summary>Fades the music in or out. Faded out, it plays on unheard.</summary>
public sealed class NodeBGMFade : NodeOfSound
{
    public SoundManager.fadeData fadeData = new();

    /// <summary>The node lasts as long as its fade.</summary>
    public bool fadeWait;

    public override string addMessage => AddLabel("BGMフェード");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        Sound.playBGMFade(fadeData.fadeType, fadeData.fadeTime);
        if (fadeWait) yield return Wait.Seconds(fadeData.fadeTime);
        yield return null;
    }

    public override void SkipMySelf() => Sound.playBGMFade(fadeData.fadeType, seconds: 0);
}

/// <summary>Stops the music, unless the node has been given a time.</summary>
public sealed class NodeStopBGM : NodeOfSound
{
    public override void SkipMySelf()
    {
        if (type == AnimationType.NoTime) ScenarioUtil.FindAudioManager()?.stopBGM();
    }
}

/// <summary>Does something to sounds that are playing.</summary>
public abstract class NodeOperate : NodeOfSound
{
    /// <summary>The labels of <see cref="OPERATE"/>.</summary>
    public static readonly IReadOnlyList<string> operateType = ["停止", "一時停止", "再開"];

    public OPERATE operate;

    public enum OPERATE { STOP, PAUSE, RESUME }
}

/// <summary>Stops, pauses or resumes the music.</summary>
public sealed class NodeBGMOperate : NodeOperate
{
    public override void SkipMySelf()
    {
        switch (operate)
        {
            case OPERATE.STOP: Sound.stopBGM(); break;
            case OPERATE.PAUSE: Sound.pauseBGM(); break;
            case OPERATE.RESUME: Sound.resumeBGM(); break;
        }
    }
}

/// <summary>Stops an effect, a frame later. Effects cannot pause.</summary>
public sealed class NodeSEOperate : NodeOperate
{
    /// <summary>Empty for all of them.</summary>
    public string tagName = "";

    public override void SkipMySelf() => StartTask(Stop());

    private IEnumerator Stop()
    {
        yield return null;
        if (operate == OPERATE.STOP) Sound.stopSE(tagName);
    }
}

/// <summary>Stops an ambient sound, even one that starts only later. They cannot pause.</summary>
public sealed class NodeEnvOperate : NodeOperate
{
    /// <summary>Empty for all of them.</summary>
    public string tagName = "";

    public override void SkipMySelf()
    {
        if (operate == OPERATE.STOP) StartTask(Stop());
    }

    private IEnumerator Stop()
    {
        while (!Sound.isPlayEnvSE(tagName)) yield return null;
        Sound.stopEnvSE(tagName);
    }
}

/// <summary>Plays an effect, a voice or an ambient sound. One that does not loop holds its line until it is over.</summary>
public sealed class NodeSoundEffect : NodeOfSound
{
    /// <summary>For a voice, with its whole path.</summary>
    public string clipName = "";

    public float volume = 1;
    public bool isLoop;
    public SetType setType;

    /// <summary>By which it can be stopped. Without one, the node waits for all sounds of its kind.</summary>
    public string tag = "";

    // For those who write stories.
    public string titleName = "";
    public int clipNum = -1;

    private bool isPlayStart;

    public enum SetType { SE, VOICE, ENV }

    /// <summary>A sound that is still loading counts, and one that could not be had does not.</summary>
    public bool isPlay => setType switch
    {
        SetType.SE => Sound.isPlaySE(tag),
        SetType.ENV => Sound.isPlayEnvSE(tag),
        _ => Sound.isPlayVoice() || SoundResourceManager.Instance is { IsLoadingVoice: true } or { IsReadyVoice: true },
    };

    public override bool WaitLoad => clipName == "" || (isPlayStart && (isLoop || !isPlay));

    public override string addMessage => AddLabel("SE");

    public override bool CheckNode() => clipName != "";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        if (clipName == "") yield break;
        Play();
        yield return null;
        isPlayStart = true;
        while (waitStop && isPlay) yield return null;
    }

    /// <summary>Only what would still be heard.</summary>
    public override void SkipMySelf()
    {
        if (clipName != "" && (isLoop || setType == SetType.ENV)) Play();
    }

    private void Play()
    {
        switch (setType)
        {
            case SetType.SE: Sound.playSE(clipName, tag, isLoop, volume); break;
            case SetType.ENV: Sound.playEnvSE(clipName, tag, volume); break;
            case SetType.VOICE: Sound.playVoice(clipName, callback: null, userdata: null, volume); break;
        }
    }
}
