using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The sound device. SDL mixes on a thread of its own, which neither a long frame nor a garbage collection holds up.</summary>
/// <remarks>Dispose it after the host that plays on it.</remarks>
public sealed unsafe partial class SdlAudio : IAudioOutput, IDisposable
{
    /// <summary>Room for all that sounds together, or the device would cut off the peaks.</summary>
    private const float Headroom = 0.7f;

    /// <summary>Sounds that were cut off and still fade.</summary>
    private readonly List<nint> endings = [];

    private SDL_AudioDeviceID device;

    /// <summary>The samples that the device mixes.</summary>
    private SDL_AudioSpec format;

    /// <summary>Without a device the game runs on in silence, until a sound finds one.</summary>
    public SdlAudio()
    {
        QuietenAlsa();
        // When PipeWire starts anew, only PulseAudio's interface goes on taking samples. Or no voice would end, and stories wait for them.
        if (OperatingSystem.IsLinux())
            SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "pulseaudio,pipewire,alsa", SDL_HintPriority.SDL_HINT_DEFAULT);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) || !FindDevice()) Log.Info($"No sound device: {SDL_GetError()}");
    }

    public bool HasDevice => device != 0;

    public IAudioStream Open(int frequency, int channels)
    {
        var stream = HasDevice || FindDevice() ? new Stream(this, frequency, channels) : null;
        if (stream is { IsHeard: true }) return stream;
        stream?.Dispose();
        return new SilentAudio().Open(frequency, channels);
    }

    /// <summary>What was cut off may fade first, so that a game doesn't end with a click.</summary>
    public void Dispose()
    {
        // A busy machine plays a fade more slowly than it lasts. A device that has stopped is not waited for.
        int before;
        do before = QueuedBytes();
        while (!SpinWait.SpinUntil(ClearEndings, TimeSpan.FromSeconds(2 * Stream.LongestFadeSeconds)) && QueuedBytes() < before);

        foreach (var ending in endings) SDL_DestroyAudioStream((SDL_AudioStream*)ending);

        // A device that stands still does not close, and would keep the program from ending and so from starting again.
        if (!HasDevice || Task.Run(() => SDL_CloseAudioDevice(device)).Wait(TimeSpan.FromSeconds(1)))
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Where it finds no card, ALSA fills the terminal with its search.</summary>
    private static void QuietenAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var alsa)) return;
        if (!NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Ignore() { }
    }

    private bool FindDevice()
    {
        device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!HasDevice) return false;
        SDL_AudioSpec played;
        SDL_GetAudioDeviceFormat(device, &played, null);
        format = played with { format = SDL_AudioFormat.SDL_AUDIO_F32LE };
        SDL_SetAudioDeviceGain(device, Headroom);
        return true;
    }

    private SDL_AudioStream* Create(SDL_AudioSpec from)
    {
        var to = format;
        var created = SDL_CreateAudioStream(&from, &to);
        return created != null ? created : throw new InvalidOperationException($"SDL makes no audio stream: {SDL_GetError()}");
    }

    /// <summary>Leaves a stream to the device, until it has played what is queued.</summary>
    private void End(SDL_AudioStream* stream)
    {
        ClearEndings();
        endings.Add((nint)stream);
    }

    private int QueuedBytes() => endings.Sum(ending => SDL_GetAudioStreamQueued((SDL_AudioStream*)ending));

    /// <summary>Lets go of what has faded.</summary>
    /// <returns>Whether that is all.</returns>
    private bool ClearEndings()
    {
        endings.RemoveAll(HasEnded);
        return endings.Count == 0;

        static bool HasEnded(nint ending)
        {
            if (SDL_GetAudioStreamQueued((SDL_AudioStream*)ending) > 0) return false;
            SDL_DestroyAudioStream((SDL_AudioStream*)ending);
            return true;
        }
    }
}
