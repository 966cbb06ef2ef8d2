// The lips move while a window of time is open. A voice opens one for each stretch that it speaks without a long pause.
public sealed partial class VeskCharacterFaceAnimator
{
    /// <summary>The lips go on moving through any shorter pause.</summary>
    private const float LongPause = 0.5f;

    private bool NoLipSync;
    private bool isLipsOpen;
    private bool isMouthOpening;
    private double? talkEndsAt;

    /// <summary>Seconds of quiet and of voice in turn, quiet first.</summary>
    private float[]? TalkSecs;

    private int currentTalkSecs;
    private float TalkWaitTimer;

    public bool isTalking => Time.SinceStart <= talkEndsAt;

    /// <summary>How far the lips round, and how fast they move. Two of the cast hardly open their mouths.</summary>
    private (float mouthBlendRate, float lipSpeed) Speech => characterID switch { 4 => (50, 250), 6 => (40, 200), _ => (70, 300) };

    /// <summary>Talks for so many seconds, and stops following a voice.</summary>
    public void SetTalk(float i_Sec)
    {
        TalkSecs = null;
        SetTalks(i_Sec);
    }

    /// <summary>Follows a voice, as <see cref="GetAudioVolume.GetLipSyncSec"/> has measured it. Its first quiet is skipped.</summary>
    public void SetTalk(float[] i_Sec) => (TalkSecs, currentTalkSecs, TalkWaitTimer) = (i_Sec, 1, 0);

    public void SetTalks(float i_Sec) => (talkEndsAt, isMouthOpening) = (NoLipSync ? null : Time.SinceStart + i_Sec, false);

    private void TalkUpdate()
    {
        if (TalkSecs == null) return;
        TalkWaitTimer -= Time.Delta;
        if (TalkWaitTimer > 0) return;

        if (currentTalkSecs >= TalkSecs.Length) TalkSecs = null;
        else if (currentTalkSecs % 2 == 0) TalkWaitTimer = TalkSecs[currentTalkSecs++];
        else SetTalks(TalkWaitTimer = TakeStretch(TalkSecs));
    }

    private float TakeStretch(float[] runs)
    {
        var seconds = 0f;
        while (currentTalkSecs < runs.Length && (currentTalkSecs % 2 == 1 || runs[currentTalkSecs] < LongPause))
            seconds += runs[currentTalkSecs++];
        return seconds;
    }

    /// <summary>Null for a shape that talking leaves alone.</summary>
    private (float Target, float Speed)? TalkingAim(ShapeRole role, float preset)
    {
        if (role is not (ShapeRole.RoundLips or ShapeRole.Mouth) || !isTalking) return null;
        if (isLipsOpen) return preset > 50 ? (isMouthOpening ? preset - 50 : preset, Speech.lipSpeed * 2) : null;
        return role == ShapeRole.RoundLips ? (isMouthOpening ? Speech.mouthBlendRate : 10, Speech.lipSpeed) : null;
    }
}
