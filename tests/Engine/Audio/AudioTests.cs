using Engine.Platform;
using static SDL.SDL3;

namespace Engine.Tests;

public sealed class AudioTests : HostTest
{
    private const int Rate = 6000;

    [Test]
    public void A_sound_takes_its_time_without_a_device_and_is_at_0_after_its_end()
    {
        var source = Source(seconds: 6);
        source.Position = 0.5f;
        source.Play();
        Step(15);
        source.Pause();
        Step(300);
        Assert.That((source.IsPlaying, source.Position), Is.EqualTo((false, 1f)));

        source.Resume();
        Step(149);
        Assert.That(source.IsPlaying);
        Step();
        Assert.That((source.IsPlaying, source.Position), Is.EqualTo((false, 0f)));
    }

    [Test]
    public void A_loop_returns_to_its_loop_point()
    {
        var source = Source(seconds: 3, loopStart: 1);
        source.Loop = true;
        source.Play();
        Step(30 * 10);
        Assert.That((source.IsPlaying, source.Position), Is.EqualTo((true, 2f)));
    }

    [Test]
    public void A_missing_clip_has_ended_at_once()
    {
        var source = new GameObject("source").AddComponent(new AudioSource { Loop = true });
        source.Play();
        Assert.That(source.IsPlaying, Is.False);
    }

    [Test]
    public void A_sound_file_keeps_every_sample_and_refuses_to_be_cut_off()
    {
        var random = new Random(1);
        short[] samples = [short.MaxValue, short.MinValue, .. Enumerable.Range(0, 998).Select(_ => (short)random.Next())];
        var file = SoundFile.Write("noise", new AudioClip(samples, channels: 2, Rate, loopStart: 7));

        var clip = Shelf.OfFiles([file]).Load<AudioClip>("noise")!;
        Assert.That(clip.Samples.ToArray(), Is.EqualTo(samples));
        Assert.That((clip.Channels, clip.Frequency, clip.LoopStart), Is.EqualTo((2, Rate, 7)));
        Assert.That(Shelf.OfFiles([file with { Bytes = file.Bytes[..500] }]).Load<AudioClip>("noise"), Is.Null);
    }

    protected override HostOptions Configure(HostOptions options)
    {
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "no such driver", SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
        return options with { Audio = new SdlAudio() };
    }

    private static AudioSource Source(int seconds, int loopStart = 0) => new GameObject("source")
        .AddComponent(new AudioSource { Clip = new AudioClip(new short[seconds * Rate], 1, Rate, loopStart * Rate) });
}
