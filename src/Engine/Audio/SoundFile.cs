using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The bytes of a built sound, packed without loss: a loop's seam stays as exact as it was made.</summary>
/// <remarks>
/// Each sample is guessed from the ones before it. The misses are small, so their low and their high bytes, kept apart, pack well.
/// </remarks>
public static class SoundFile
{
    public const string Extension = ".sound";

    /// <summary>Twenty minutes of stereo. A damaged head must not ask for all memory.</summary>
    private const int MostSamples = 20 * 60 * 48000 * 2;

    public static AssetFile Write(string name, AudioClip clip)
    {
        var samples = clip.Samples;
        var misses = new byte[2 * samples.Length];
        for (var i = 0; i < samples.Length; i++)
        {
            var miss = (short)(samples[i] - Guess(samples, i, clip.Channels));
            var folded = miss << 1 ^ miss >> 15;        // 0, −1, 1, −2 … become 0, 1, 2, 3 …
            (misses[i], misses[samples.Length + i]) = ((byte)folded, (byte)(folded >> 8));
        }

        var bytes = new MemoryStream();
        bytes.Write(MemoryMarshal.AsBytes([new Head(clip.Channels, clip.Frequency, clip.Frames, clip.LoopStart)]));
        var options = new ZLibCompressionOptions { CompressionStrategy = ZLibCompressionStrategy.RunLengthEncoding };
        using (var packer = new ZLibStream(bytes, options)) packer.Write(misses);
        return new AssetFile(name + Extension, bytes.ToArray());
    }

    internal static unsafe AudioClip Read(byte[] bytes)
    {
        if (!MemoryMarshal.TryRead(bytes, out Head head) || !head.IsSound) throw Damaged();
        var samples = GC.AllocateUninitializedArray<short>(head.Frames * head.Channels);
        // A piece of music has megabytes of them. As garbage, they would soon halt the whole game to be collected.
        var memory = NativeMemory.Alloc((nuint)samples.Length, sizeof(short));
        try
        {
            var misses = new Span<byte>(memory, sizeof(short) * samples.Length);
            using var unpacker = new ZLibStream(new MemoryStream(bytes, sizeof(Head), bytes.Length - sizeof(Head)), CompressionMode.Decompress);
            if (unpacker.ReadAtLeast(misses, misses.Length, throwOnEndOfStream: false) < misses.Length) throw Damaged();

            for (var i = 0; i < samples.Length; i++)
            {
                var folded = misses[i] | misses[samples.Length + i] << 8;
                samples[i] = (short)(Guess(samples, i, head.Channels) + (folded >> 1 ^ -(folded & 1)));
            }
        }
        finally
        {
            NativeMemory.Free(memory);
        }

        return new AudioClip(samples, head.Channels, head.Frequency, head.LoopStart);
    }

    /// <summary>Goes on along the curve through the last three samples of the same channel.</summary>
    private static int Guess(ReadOnlySpan<short> samples, int at, int channels) =>
        at < 3 * channels ? 0 : 3 * (samples[at - channels] - samples[at - 2 * channels]) + samples[at - 3 * channels];

    private static InvalidDataException Damaged() => new("the sound is damaged");

    private readonly record struct Head(int Channels, int Frequency, int Frames, int LoopStart)
    {
        public bool IsSound =>
            Channels is 1 or 2 && Frequency is >= 4000 and <= 192000
            && Frames <= MostSamples / Channels && LoopStart >= 0 && LoopStart < Frames;
    }
}
