namespace Engine;

/// <summary>Where sound goes: it mixes any number of streams, each at its own pace.</summary>
public interface IAudioOutput
{
    IAudioStream Open(int frequency, int channels);
}

/// <summary>A queue of samples that is heard as soon as there are any.</summary>
public interface IAudioStream : IDisposable
{
    /// <summary>What was put in and has not been played yet.</summary>
    int QueuedFrames { get; }

    /// <summary>Also applies to what is already queued. A change amid another is passed over, so ask each frame.</summary>
    void SetVolume(float volume);

    /// <summary>It fades before a pause and after it.</summary>
    void SetPaused(bool paused);

    void Put(ReadOnlySpan<short> samples);

    /// <summary>Nothing follows: the last samples are played without waiting for more.</summary>
    void Finish();
}

/// <summary>The output without a device. Nothing is heard, but sounds take their time, as the host steps it.</summary>
public sealed class SilentAudio : IAudioOutput
{
    public IAudioStream Open(int frequency, int channels) => new Stream(frequency, channels);

    private sealed class Stream(int frequency, int channels) : IAudioStream
    {
        private double queued;
        private double countedUntil = Time.SinceStart;
        private bool isPaused;

        public int QueuedFrames => (int)Math.Round(Drain());

        public void SetVolume(float volume) { }

        public void SetPaused(bool paused)
        {
            Drain();
            isPaused = paused;
        }

        public void Put(ReadOnlySpan<short> samples) => queued = Drain() + samples.Length / channels;

        public void Finish() { }

        public void Dispose() { }

        private double Drain()
        {
            if (!isPaused) queued = Math.Max(0, queued - (Time.SinceStart - countedUntil) * frequency);
            countedUntil = Time.SinceStart;
            return queued;
        }
    }
}
