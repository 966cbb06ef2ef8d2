namespace Engine.Tests;

public sealed class PositionedSoundTests : HostTest, IAudioOutput
{
    private Tap tap = null!;

    [TestCase(0, 2, 0, 1000, 1000)]
    [TestCase(2, 0, 0, 200, 1000)]
    [TestCase(0, 2, 90, 1000, 200)]      // the listener turns to the right while it sounds
    [TestCase(0, 10, 0, 500, 500)]
    public void A_sound_comes_from_where_its_source_stands(float x, float z, float turn, int left, int right)
    {
        var listener = new GameObject("ears").AddComponent<AudioListener>();
        var clip = new AudioClip([.. Enumerable.Repeat((short)1000, 16000)], channels: 1, frequency: 8000);
        new GameObject("mouth") { Position = new Vector3(x, 0, z) }.AddComponent(new AudioSource { Clip = clip, MinDistance = 5 }).Play();
        Step(5);
        listener.GameObject.Angles = new Vector3(0, turn, 0);
        Step(5);

        Assert.That(tap.LastFrame, Is.EqualTo((left, right)).Within(1));
    }

    public IAudioStream Open(int frequency, int channels) => tap = new Tap(new SilentAudio().Open(frequency, channels));

    protected override HostOptions Configure(HostOptions options) => options with { Audio = this };

    private sealed class Tap(IAudioStream queue) : IAudioStream
    {
        public (int Left, int Right) LastFrame { get; private set; }

        public int QueuedFrames => queue.QueuedFrames;

        public void Put(ReadOnlySpan<short> samples)
        {
            queue.Put(samples);
            LastFrame = (samples[^2], samples[^1]);
        }

        public void SetVolume(float volume) { }

        public void SetPaused(bool paused) { }

        public void Finish() { }

        public void Dispose() { }
    }
}
