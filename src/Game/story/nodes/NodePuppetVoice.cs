using ZevLib;

namespace CutSceneMaker;

/// <summary>The voice of the line on its object.</summary>
public sealed class NodePuppetVoice : NodeBase
{
    public AudioClip? clip;

    /// <summary>Loaded when it is needed; only without a clip.</summary>
    public string clipName = "";

    public float volume = 1;
    public int clipNum;

    public bool isPlay => SoundManager.Instance.isPlayVoice();

    public IEnumerator CoPlaySound() => PlaySound();

    /// <summary>Lasts as long as the voice. One that cannot be loaded is over when that is known.</summary>
    public IEnumerator PlaySound()
    {
        if (clip != null)
        {
            SoundManager.Instance.playVoice(clip, volume);
        }
        else if (clipName != "")
        {
            SoundManager.Instance.playVoice(clipName, callback: null, userdata: null, volume);
            while (ResourceManager.Instance.GetItem(clipName) is { IsComplete: false }) yield return null;
            yield return null;      // the sound manager starts it in its next update
        }

        while (isPlay) yield return null;
        yield return null;
    }

    public void StopSound() => SoundManager.Instance.stopVoice();
}

/// <summary>Face, motion and lips of several puppets for one line. The same index of the four lists means the same puppet.</summary>
public sealed class NodeMultipleAction : NodeBase
{
    public int[] targetpuppetIDs = [];
    public int[] faicalIDs = [];
    public string[] motionIDs = [];
    public bool[] lipcync = [];
}
