namespace Engine;

/// <summary>One clip being played. A loop's start is queued right behind its end, so no frame of the game can put a gap between.</summary>
/// <param name="positioned">The source from whose place it is heard; none for a clip that plays as it is.</param>
internal sealed class Playback(AudioClip clip, int firstFrame, bool loops, AudioSource? positioned)
{
    /// <summary>For so long the game may stand still without a break in the sound.</summary>
    private const int SecondsAhead = 4;

    /// <summary>The direction is mixed into what is queued, so only little of a positioned sound may be.</summary>
    private const float PositionedSecondsAhead = 0.2f;

    private const int PositionedPiece = 512;

    /// <summary>A device that is later than this stands still. Stories wait for voices, and have to go on.</summary>
    private const float LongestDelaySeconds = 1;

    private Vector2 lastEars = AudioListener.EarsFor(positioned);

    /// <summary>Frames from the clip's start to the end of the queue, counted on through every round.</summary>
    private long queuedUntil = firstFrame;

    /// <summary>What plays once has ended by then, heard or not.</summary>
    private double latestEnd = Time.SinceStart + (double)(clip.Frames - firstFrame) / clip.Frequency + LongestDelaySeconds;

    public IAudioStream Stream { get; } = Host.Current.Options.Audio.Open(clip.Frequency, positioned is null ? clip.Channels : 2);

    public bool HasEnded => (IsAllQueued && Stream.QueuedFrames == 0) || (!loops && Time.SinceStart > latestEnd);

    public float Seconds => (float)FrameAt(queuedUntil - Stream.QueuedFrames) / clip.Frequency;

    private bool IsAllQueued => !loops && queuedUntil >= clip.Frames;

    /// <summary>For each frame of a pause.</summary>
    public void PutOffEnd() => latestEnd += Time.Delta;

    public void Feed()
    {
        var (ahead, piece) = positioned is null ? (SecondsAhead, clip.Frequency) : (PositionedSecondsAhead, PositionedPiece);
        while (!IsAllQueued && Stream.QueuedFrames < ahead * clip.Frequency)
        {
            var from = FrameAt(queuedUntil);
            var frames = Math.Min(clip.Frames - from, piece);
            if (positioned is null) Stream.Put(clip.Samples.Slice(from * clip.Channels, frames * clip.Channels));
            else PutPositioned(from, frames);
            queuedUntil += frames;
            if (IsAllQueued) Stream.Finish();
        }
    }

    /// <summary>The ears glide to their new strength, since a jump would click.</summary>
    private void PutPositioned(int from, int frames)
    {
        Span<short> stereo = stackalloc short[2 * frames];
        var ears = AudioListener.EarsFor(positioned);
        for (var i = 0; i < frames; i++)
        {
            var heard = Vector2.Lerp(lastEars, ears, (i + 1f) / frames) * clip.Samples[(from + i) * clip.Channels];
            (stereo[2 * i], stereo[2 * i + 1]) = ((short)heard.X, (short)heard.Y);
        }

        lastEars = ears;
        Stream.Put(stereo);
    }

    private int FrameAt(long played) =>
        (int)(played < clip.Frames ? played : clip.LoopStart + (played - clip.Frames) % (clip.Frames - clip.LoopStart));
}
