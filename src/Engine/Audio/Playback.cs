namespace Engine;

/// <summary>One clip being played. A loop's start is queued right behind its end, so no frame of the game can put a gap between.</summary>
internal sealed class Playback(AudioClip clip, int firstFrame, bool loops)
{
    /// <summary>For so long the game may stand still without a break in the sound.</summary>
    private const int SecondsAhead = 4;

    /// <summary>Frames from the clip's start to the end of the queue, counted on through every round.</summary>
    private long queuedUntil = firstFrame;

    public IAudioStream Stream { get; } = Host.Current.Options.Audio.Open(clip.Frequency, clip.Channels);

    public bool HasEnded => IsAllQueued && Stream.QueuedFrames == 0;

    public float Seconds => (float)FrameAt(queuedUntil - Stream.QueuedFrames) / clip.Frequency;

    private bool IsAllQueued => !loops && queuedUntil >= clip.Frames;

    public void Feed()
    {
        while (!IsAllQueued && Stream.QueuedFrames < SecondsAhead * clip.Frequency)
        {
            var from = FrameAt(queuedUntil);
            var frames = Math.Min(clip.Frames - from, clip.Frequency);
            Stream.Put(clip.Samples.Slice(from * clip.Channels, frames * clip.Channels));
            queuedUntil += frames;
            if (IsAllQueued) Stream.Finish();
        }
    }

    private int FrameAt(long played) =>
        (int)(played < clip.Frames ? played : clip.LoopStart + (played - clip.Frames) % (clip.Frames - clip.LoopStart));
}
