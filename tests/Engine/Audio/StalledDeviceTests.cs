namespace Engine.Tests;

/// <summary>The device takes no samples, as after headphones have gone over to a phone.</summary>
public sealed class StalledDeviceTests : HostTest, IAudioOutput
{
    private const int Rate = 6000;

    [Test]
    public void A_voice_comes_to_its_end_for_those_who_wait_for_it_and_music_stays()
    {
        var (voice, music) = (Play(loops: false), Play(loops: true));
        Step(30 * 2);
        Assert.That(voice.IsPlaying, "Its device may be late.");
        Step(30 * 2);
        Assert.That((voice.IsPlaying, music.IsPlaying), Is.EqualTo((false, true)));
    }

    public IAudioStream Open(int frequency, int channels)
    {
        var stream = new SilentAudio().Open(frequency, channels);
        stream.SetPaused(true);
        return stream;
    }

    protected override HostOptions Configure(HostOptions options) => options with { Audio = this };

    private static AudioSource Play(bool loops)
    {
        var source = new GameObject("source").AddComponent(new AudioSource { Clip = new AudioClip(new short[2 * Rate], 1, Rate), Loop = loops });
        source.Play();
        return source;
    }
}
