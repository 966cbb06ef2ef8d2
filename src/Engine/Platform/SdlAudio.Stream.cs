using System.Buffers;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

public sealed unsafe partial class SdlAudio
{
    /// <summary>One sound. What changes at once would click, so volumes glide, and what is cut off or paused fades.</summary>
    /// <remarks>Samples wait just as the device mixes them: they can be taken out, reshaped and put back without a seam.</remarks>
    private sealed class Stream : IAudioStream
    {
        private const float GlideSeconds = 0.12f;
        private const float FadeSeconds = 0.01f;

        /// <summary>Music and long voices that are cut off have more time to go.</summary>
        public const float LongestFadeSeconds = 0.4f;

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

        /// <summary>All bytes that were ever queued. Once fewer wait, the device has begun.</summary>
        private long queuedInAll;

        /// <summary>The bytes that were queued behind the last glide, played or not. It is under way while more than these wait.</summary>
        private long behindGlide;

        public Stream(SdlAudio output, int frequency, int channels)
        {
            (this.output, this.frequency) = (output, frequency);
            var clip = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = channels, freq = frequency };
            converter = output.Create(clip);
            queue = output.Create(output.format);
            IsHeard = SDL_BindAudioStream(output.device, queue);
        }

        private delegate void Change(Span<float> samples);

        /// <summary>False if the device has refused it: it would never come to its end.</summary>
        public bool IsHeard { get; }

        public int QueuedFrames =>
            (int)((long)SDL_GetAudioStreamQueued(queue) / (sizeof(float) * output.format.channels) * frequency / output.format.freq);

        /// <summary>A glide comes to its end first: what it has made stronger for a low volume would roar at a higher one.</summary>
        public void SetVolume(float volume)
        {
            var (before, now) = (this.volume, Math.Max(volume, LeastVolume));
            if (now == before || SDL_GetAudioStreamQueued(queue) > behindGlide) return;
            this.volume = now;
            if (Math.Abs(now - before) < SmallStep || isPaused || QueuedFrames == 0) SDL_SetAudioStreamGain(queue, now);
            else GlideFrom(before / now);
        }

        public void SetPaused(bool paused)
        {
            if (isPaused == paused) return;
            isPaused = paused;
            if (paused)
            {
                CutOff(FadeSeconds);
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
            SDL_FlushAudioStream(queue);        // matters once the player has moved to a device with another rate
        }

        public void Dispose()
        {
            // What has not begun needs no fade, or a device that stood still would play those of many sounds at once.
            var hasBegun = SDL_GetAudioStreamQueued(queue) < queuedInAll;
            if (hasBegun && !isPaused) CutOff(Math.Clamp(0.1f * QueuedFrames / frequency, FadeSeconds, LongestFadeSeconds));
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
            {
                Put(queue, new ReadOnlySpan<float>(piece, length / sizeof(float)));
                behindGlide += length;
                queuedInAll += length;
            }
        }

        /// <summary>Apart from <see cref="SetVolume"/>, which is called each frame: it must leave no garbage.</summary>
        private void GlideFrom(float strength) => Reshape(samples =>
        {
            Put(queue, Slide(samples, GlideSeconds, strength, 1));
            behindGlide = sizeof(float) * Math.Max(0, samples.Length - LengthOf(GlideSeconds));
        });

        /// <summary>The next moment is left to fade, and all behind it waits in a queue of its own.</summary>
        private void CutOff(float seconds)
        {
            var rest = output.Create(output.format);
            SDL_SetAudioStreamGain(rest, volume);
            Reshape(samples =>
            {
                var fading = Math.Min(samples.Length, LengthOf(seconds));
                Put(queue, Slide(samples[..fading], seconds, from: 1, to: 0));
                Put(rest, samples[fading..]);
            });
            SDL_FlushAudioStream(queue);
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
            var length = SDL_GetAudioStreamAvailable(queue);
            var queued = ArrayPool<byte>.Shared.Rent(length);
            fixed (byte* first = queued)
            {
                byte* samples;
                length = SDL_GetAudioStreamData(queue, (nint)first, length);
                SDL_ConvertAudioSamples(&heard, first, length, &own, &samples, &length);
                change(new Span<float>(samples, length / sizeof(float)));
                SDL_free((nint)samples);
            }

            ArrayPool<byte>.Shared.Return(queued);
            SDL_SetAudioStreamGain(queue, volume);
            SDL_UnlockAudioStream(queue);
        }

        private int LengthOf(float seconds) => (int)(seconds * output.format.freq) * output.format.channels;

        /// <summary>Changes their strength evenly over the first seconds.</summary>
        private Span<float> Slide(Span<float> samples, float seconds, float from, float to)
        {
            var length = Math.Min(samples.Length, LengthOf(seconds));
            for (var i = 0; i < length; i++) samples[i] *= float.Lerp(from, to, (float)i / length);
            return samples;
        }
    }
}
