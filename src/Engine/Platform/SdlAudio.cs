using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The sound device. SDL mixes on a thread of its own, which neither a long frame nor a garbage collection holds up.</summary>
/// <remarks>Dispose it after the host that plays on it.</remarks>
public sealed unsafe class SdlAudio : IAudioOutput, IDisposable
{
    /// <summary>Room for all that sounds together, or the device would cut off the peaks.</summary>
    private const float Headroom = 0.7f;

    private readonly SDL_AudioDeviceID device;

    /// <summary>The samples that the device mixes.</summary>
    private readonly SDL_AudioSpec format;

    /// <summary>Sounds that were cut off and still fade.</summary>
    private readonly List<nint> endings = [];

    /// <summary>Without a device the game runs on in silence.</summary>
    public SdlAudio()
    {
        QuietenAlsa();
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (!HasDevice) Log.Info($"No sound device: {SDL_GetError()}");
        SDL_AudioSpec played = default;
        SDL_GetAudioDeviceFormat(device, &played, null);
        format = played with { format = SDL_AudioFormat.SDL_AUDIO_F32LE };
        SDL_SetAudioDeviceGain(device, Headroom);
    }

    public bool HasDevice => device != 0;

    public IAudioStream Open(int frequency, int channels) =>
        HasDevice ? new Stream(this, frequency, channels) : new SilentAudio().Open(frequency, channels);

    public void Dispose()
    {
        foreach (var ending in endings) SDL_DestroyAudioStream((SDL_AudioStream*)ending);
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

    private SDL_AudioStream* Create(SDL_AudioSpec from)
    {
        var to = format;
        var created = SDL_CreateAudioStream(&from, &to);
        return created != null ? created : throw new InvalidOperationException($"SDL makes no audio stream: {SDL_GetError()}");
    }

    /// <summary>Leaves a stream to the device, until it has played what is queued.</summary>
    private void End(SDL_AudioStream* stream)
    {
        endings.RemoveAll(HasEnded);
        endings.Add((nint)stream);

        static bool HasEnded(nint ending)
        {
            if (SDL_GetAudioStreamQueued((SDL_AudioStream*)ending) > 0) return false;
            SDL_DestroyAudioStream((SDL_AudioStream*)ending);
            return true;
        }
    }

    /// <summary>One sound. What changes at once would click, so volumes glide, and what is cut off or paused fades.</summary>
    /// <remarks>Samples wait just as the device mixes them: they can be taken out, reshaped and put back without a seam.</remarks>
    private sealed class Stream : IAudioStream
    {
        private const float GlideSeconds = 0.12f;
        private const float FadeSeconds = 0.01f;

        /// <summary>A smaller one, as in a slow fade, is not heard.</summary>
        private const float SmallStep = 0.02f;

        /// <summary>Silence to the ear. Samples that were played at a true 0 could not be made louder again.</summary>
        private const float LeastVolume = 1e-4f;

        private readonly SdlAudio output;
        private readonly int frequency;
        private readonly SDL_AudioStream* converter;
        private SDL_AudioStream* queue;
        private float volume = 1;
        private bool isPaused;

        public Stream(SdlAudio output, int frequency, int channels)
        {
            (this.output, this.frequency) = (output, frequency);
            var clip = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = channels, freq = frequency };
            converter = output.Create(clip);
            queue = output.Create(output.format);
            SDL_BindAudioStream(output.device, queue);
        }

        private delegate void Change(Span<float> samples);

        public int QueuedFrames =>
            (int)((long)SDL_GetAudioStreamQueued(queue) / (sizeof(float) * output.format.channels) * frequency / output.format.freq);

        public void SetVolume(float volume)
        {
            var (before, now) = (this.volume, Math.Max(volume, LeastVolume));
            this.volume = now;
            if (Math.Abs(now - before) < SmallStep || QueuedFrames == 0) SDL_SetAudioStreamGain(queue, now);
            else Reshape(samples => Put(queue, Slide(samples, GlideSeconds, before / now, 1)));
        }

        public void SetPaused(bool paused)
        {
            if (isPaused == paused) return;
            isPaused = paused;
            if (paused)
            {
                CutOff();
                return;
            }

            Reshape(samples => Put(queue, Slide(samples, FadeSeconds, from: 0, to: 1)));
            SDL_BindAudioStream(output.device, queue);
        }

        public void Put(ReadOnlySpan<short> samples)
        {
            Put(converter, samples);
            Convert();
        }

        public void Finish()
        {
            SDL_FlushAudioStream(converter);
            Convert();
        }

        public void Dispose()
        {
            SetPaused(true);
            SDL_DestroyAudioStream(queue);
            SDL_DestroyAudioStream(converter);
        }

        private static void Put<T>(SDL_AudioStream* stream, ReadOnlySpan<T> samples) where T : unmanaged
        {
            if (samples.IsEmpty) return;
            fixed (T* first = samples)
            {
                if (!SDL_PutAudioStreamData(stream, (nint)first, samples.Length * sizeof(T)))
                    throw new InvalidOperationException($"The sound device takes no samples: {SDL_GetError()}");
            }
        }

        private void Convert()
        {
            var piece = stackalloc float[4096];
            while (SDL_GetAudioStreamData(converter, (nint)piece, 4096 * sizeof(float)) is > 0 and var length)
                Put(queue, new ReadOnlySpan<float>(piece, length / sizeof(float)));
        }

        /// <summary>The next moment is left to fade, and all behind it waits in a queue of its own.</summary>
        private void CutOff()
        {
            var rest = output.Create(output.format);
            SDL_SetAudioStreamGain(rest, volume);
            Reshape(samples =>
            {
                var fading = Math.Min(samples.Length, (int)(FadeSeconds * output.format.freq) * output.format.channels);
                Put(queue, Slide(samples[..fading], FadeSeconds, from: 1, to: 0));
                Put(rest, samples[fading..]);
            });
            output.End(queue);
            queue = rest;
        }

        /// <summary>Takes out all that is queued, at its full volume. The change puts back what is still to be heard.</summary>
        private void Reshape(Change change)
        {
            SDL_LockAudioStream(queue);
            SDL_SetAudioStreamGain(queue, 1);

            // Where it mixes nothing else, the device may take other samples than floats.
            SDL_AudioSpec heard, own = output.format;
            SDL_GetAudioStreamFormat(queue, null, &heard);
            var queued = new byte[SDL_GetAudioStreamAvailable(queue)];
            fixed (byte* first = queued)
            {
                byte* samples;
                int length = SDL_GetAudioStreamData(queue, (nint)first, queued.Length);
                SDL_ConvertAudioSamples(&heard, first, length, &own, &samples, &length);
                change(new Span<float>(samples, length / sizeof(float)));
                SDL_free((nint)samples);
            }

            SDL_SetAudioStreamGain(queue, volume);
            SDL_UnlockAudioStream(queue);
        }

        /// <summary>Changes their strength evenly over the first seconds.</summary>
        private Span<float> Slide(Span<float> samples, float seconds, float from, float to)
        {
            var length = Math.Min(samples.Length, (int)(seconds * output.format.freq) * output.format.channels);
            for (var i = 0; i < length; i++) samples[i] *= float.Lerp(from, to, (float)i / length);
            return samples;
        }
    }
}
