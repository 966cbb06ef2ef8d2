namespace Engine.Tests;

public sealed class OneShotTests : HostTest, IAudioOutput
{
    private readonly List<IAudioStream> streams = [];

    public IAudioStream Open(int frequency, int channels)
    {
        streams.Add(new SilentAudio().Open(frequency, channels));
        return streams[^1];
    }

    [Test]
    public void A_one_shot_sounds_to_its_end_beside_the_clip_that_plays()
    {
        var source = new GameObject("source").AddComponent(new AudioSource { Clip = Silence(seconds: 9) });
        source.Play();
        source.PlayOneShot(Silence(seconds: 6));
        Step(30 * 5);
        Assert.That((source.Position, streams[1].QueuedFrames), Is.EqualTo((5f, 6000)));
    }

    protected override HostOptions Configure(HostOptions options) => options with { Audio = this };

    private static AudioClip Silence(int seconds) => new(new short[seconds * 6000], channels: 1, frequency: 6000);
}
