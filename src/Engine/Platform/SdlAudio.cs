using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The sound device. SDL mixes on a thread of its own, which neither a long frame nor a garbage collection holds up.</summary>
/// <remarks>Dispose it after the host that plays on it.</remarks>
public sealed unsafe class SdlAudio : IAudioOutput, IDisposable
{
    private readonly SDL_AudioDeviceID device;

    /// <summary>Without a device the game runs on in silence.</summary>
    public SdlAudio()
    {
        QuietenAlsa();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!HasDevice) Log.Info($"No sound device: {SDL_GetError()}");
    }

    public bool HasDevice => device != 0;

    public IAudioStream Open(int frequency, int channels)
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = channels, freq = frequency };
        var stream = HasDevice ? SDL_CreateAudioStream(&format, null) : null;
        if (stream != null && SDL_BindAudioStream(device, stream)) return new Stream(device, stream, channels);
        if (stream != null) SDL_DestroyAudioStream(stream);
        return new SilentAudio().Open(frequency, channels);
    }

    public void Dispose()
    {
        if (HasDevice) SDL_CloseAudioDevice(device);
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

    private sealed class Stream(SDL_AudioDeviceID device, SDL_AudioStream* stream, int channels) : IAudioStream
    {
        public int QueuedFrames => Math.Max(0, SDL_GetAudioStreamQueued(stream)) / (sizeof(short) * channels);

        public void SetVolume(float volume) => SDL_SetAudioStreamGain(stream, volume);

        public void SetPaused(bool paused)
        {
            if (paused) SDL_UnbindAudioStream(stream);
            else SDL_BindAudioStream(device, stream);
        }

        public void Put(ReadOnlySpan<short> samples)
        {
            fixed (short* first = samples)
            {
                if (!SDL_PutAudioStreamData(stream, (nint)first, samples.Length * sizeof(short)))
                    throw new InvalidOperationException($"The sound device takes no samples: {SDL_GetError()}");
            }
        }

        public void Finish() => SDL_FlushAudioStream(stream);

        public void Dispose() => SDL_DestroyAudioStream(stream);
    }
}
