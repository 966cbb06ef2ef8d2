using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Platform;
using static SDL.SDL3;

namespace Engine.Tests;

/// <summary>The real mixer, with a file in place of the loudspeakers.</summary>
public sealed class SdlAudioTests : HostTest
{
    private const int Rate = 22050;

    private string recording = "";
    private SdlAudio audio = null!;

    [Test]
    public void A_loop_goes_round_without_a_gap_and_a_single_sound_comes_to_its_end()
    {
        // A level that never changes, so that any gap shows as a dip.
        var clip = new AudioClip([.. Enumerable.Repeat((short)8000, Rate / 20)], 1, Rate, loopStart: 100);
        var loop = new GameObject("loop").AddComponent(new AudioSource { Clip = clip, Loop = true, Volume = 0.5f });
        var timer = new GameObject("timer").AddComponent(new AudioSource { Clip = new AudioClip(new short[Rate / 2], 1, Rate) });
        loop.Play();
        timer.Play();
        Assert.That(SpinWait.SpinUntil(() => !timer.IsPlaying, TimeSpan.FromSeconds(30)));
        loop.Stop();
        timer.Stop();

        var heard = Recording()[2000..40000];       // before it fades
        Assert.That(new[] { heard.Min(), heard.Max() }, Is.All.EqualTo(2800).Within(20));
    }

    [Test]
    public void Nothing_clicks_that_changes_its_volume_pauses_or_is_cut_off()
    {
        var source = Tone();
        Action[] changes = [source.Play, () => source.Volume = 0.3f, () => source.Volume = 1, source.Pause, source.Resume];
        foreach (var change in changes)
        {
            change();
            if (source.IsPlaying) Hear(source, seconds: 0.2f);
            else Thread.Sleep(100);
        }

        source.Stop();
        var heard = Recording();
        Assert.That(heard.Max(), Is.EqualTo(7000).Within(20));
        Assert.That(SharpestBend(heard), Is.LessThan(60));
        Assert.That(heard[^1], Is.Zero.Within(60), "The end of the game cuts it off.");
    }

    [Test]
    public void A_sound_that_is_cut_off_by_the_end_of_the_game_fades_on_a_slow_device_too()
    {
        UseSlowDevice(timescale: 4);
        Begin(Open9Seconds()).Dispose();
        Assert.That(Recording()[^1], Is.Zero.Within(60));
    }

    [Test]
    public void What_was_cut_off_while_the_device_stood_still_is_not_heard_when_it_goes_on()
    {
        UseSlowDevice(timescale: 20);
        Begin(Open9Seconds(level: 0));      // the next samples are due after half a second
        for (var i = 0; i < 3; i++) Open9Seconds().Dispose();
        Begin(Open9Seconds()).SetPaused(true);
        Assert.That(Recording().Max(), Is.EqualTo(5600).Within(15).Percent, "One sound is heard.");
    }

    [Test]
    public void A_device_that_stands_still_does_not_hold_up_the_end()
    {
        UseSlowDevice(timescale: 300);      // for seven seconds
        Open9Seconds();
        var ending = Stopwatch.StartNew();
        audio.Dispose();
        Assert.That(ending.Elapsed.TotalSeconds, Is.LessThan(4));
    }

    [Test]
    public void However_quickly_its_volume_changes_a_sound_neither_roars_nor_clicks_and_comes_to_the_last_one()
    {
        var source = Tone();
        source.Volume = 0.3f;
        source.Play();
        foreach (var volume in (float[])[0, 0.1f, 0, 0.4f, 0, 0.05f, 0.3f, 0, 0.5f])
        {
            source.Volume = volume;
            Hear(source, seconds: 0.04f);
        }

        Hear(source, seconds: 0.3f);
        source.Pause();
        foreach (var unheard in (float[])[1, 0.4f])
        {
            source.Volume = unheard;
            Step();
        }

        source.Resume();
        Hear(source, seconds: 0.1f);
        source.Volume = 0;
        Step();
        source.Stop();

        var heard = Recording();
        Assert.That(heard.Max(), Is.EqualTo(3500).Within(20));
        Assert.That(SharpestBend(heard), Is.LessThan(60));
    }

    [Test]
    public void A_device_that_comes_later_is_heard_from_the_next_sound_on()
    {
        audio.Dispose();
        var folder = Path.Combine(Host.Options.DataFolder, "later");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, Path.Combine(folder, "mix.raw"));
        audio = new SdlAudio();
        audio.Open(Rate, 1).Dispose();
        Assert.That(audio.HasDevice, Is.False);

        Directory.CreateDirectory(folder);
        audio.Open(Rate, 1).Dispose();
        Assert.That(audio.HasDevice);
        audio.Dispose();
    }

    private static AudioSource Tone()
    {
        short[] wave = [.. Enumerable.Range(0, 9 * Rate).Select(i => (short)(10000 * Math.Sin(Math.Tau * 100 * i / Rate)))];
        return new GameObject("tone").AddComponent(new AudioSource { Clip = new AudioClip(wave, 1, Rate) });
    }

    private static int SharpestBend(short[] heard) =>
        Enumerable.Range(2, heard.Length - 4).Max(i => Math.Abs(heard[i - 2] - 2 * heard[i] + heard[i + 2]));

    private void UseSlowDevice(int timescale)
    {
        audio.Dispose();
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, $"{timescale}");
        audio = new SdlAudio();
        SDL_ResetHint(SDL_HINT_AUDIO_DISK_TIMESCALE);
    }

    private IAudioStream Open9Seconds(short level = 8000)
    {
        var sound = audio.Open(Rate, 1);
        sound.Put([.. Enumerable.Repeat(level, 9 * Rate)]);
        return sound;
    }

    private static IAudioStream Begin(IAudioStream sound)
    {
        Assert.That(SpinWait.SpinUntil(() => sound.QueuedFrames < 8.99 * Rate, TimeSpan.FromSeconds(10)));
        return sound;
    }

    private void Hear(AudioSource source, float seconds)
    {
        var end = source.Position + seconds;
        Assert.That(SpinWait.SpinUntil(IsHeard, TimeSpan.FromSeconds(10)));

        bool IsHeard()
        {
            Host.Step(seconds: 0);      // the device takes its own time
            return source.Position >= end;
        }
    }

    private short[] Recording()
    {
        audio.Dispose();
        return MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(recording)).Trim((short)0).ToArray();
    }

    protected override HostOptions Configure(HostOptions options)
    {
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "disk", SDL.SDL_HintPriority.SDL_HINT_OVERRIDE);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, recording = Path.Combine(options.DataFolder, "mix.raw"));
        SDL_SetHint(SDL_HINT_AUDIO_FORMAT, "S16");
        return options with { Audio = audio = new SdlAudio() };
    }
}
