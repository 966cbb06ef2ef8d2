using ContentBuilder.Figures;
using ContentBuilder.Sound;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>Who can speak, and the murmurs that one story asks of them.</summary>
/// <remarks>
/// Murmurs take long to make. Each is named after all that decides its sound, so one that the story's last archive holds under the
/// same name is taken from there, whatever else has changed in the source, the compiler or the game.
/// </remarks>
internal sealed class Voices(Sources sources)
{
    private static readonly string[] Code =
    [
        "tools/Sound/Voices",
        "tools/Sound/Signal/Loudness.cs",
        "tools/Sound/Signal/Resampler.cs",
        "tools/Sound/Signal/Tones.cs",
        "tools/Sound/Signal/Wave.cs",
        "src/Engine/Audio/SoundFile.cs",
    ];

    private static readonly byte[] Silence = SoundFile.Write("", new AudioClip([0], channels: 1, frequency: 8000)).Bytes;

    private readonly Dictionary<int, Speaker> speakers = Speaker.Cast(sources);
    private readonly Dictionary<string, int> ids = sources.Table(Cast.Table).ToDictionary(row => row["first"], row => int.Parse(row["id"]));
    private readonly OrderedDictionary<string, (Speaker[] Speakers, string Text, float Seconds)> asked = [];

    /// <summary>What every job that speaks depends on.</summary>
    public static IReadOnlyList<string> Inputs { get; } = [Cast.Table, .. Code];

    /// <summary>The whole town.</summary>
    public Speaker[] All => [.. speakers.Values];

    /// <summary>By the name on the plate; null for one that is nobody's.</summary>
    public Speaker? Find(string name) => ids.TryGetValue(name, out var id) ? speakers[id] : null;

    /// <param name="seconds">A murmur that is shorter ends in silence.</param>
    /// <returns>The name of the sound.</returns>
    public string Ask(Speaker speaker, string text, float seconds = 0) => Ask([speaker], text, seconds);

    /// <summary>They begin together, each at their own pace.</summary>
    public string Ask(Speaker[] together, string text, float seconds = 0)
    {
        var name = "murmur_" + sources.Hash(Code, $"{string.Join<Speaker>(' ', together)} {text}{seconds:#.##}").ToLowerInvariant();
        asked.TryAdd(name, (together, text, seconds));
        return name;
    }

    public IEnumerable<AssetFile> Murmurs(List<AssetFile> reusing) => asked.Select(murmur =>
        reusing.Find(file => file.Name == murmur.Key) ?? SoundFile.Write(murmur.Key, Clip(murmur.Value)));

    public IEnumerable<AssetFile> Silences() => asked.Keys.Select(name => new AssetFile(name + SoundFile.Extension, Silence));

    private static AudioClip Clip((Speaker[] Speakers, string Text, float Seconds) murmur)
    {
        var spoken = Mix(Array.ConvertAll(murmur.Speakers, speaker => speaker.Say(murmur.Text))).ToClip();
        var silence = new short[Math.Max((int)(murmur.Seconds * spoken.Frequency) - spoken.Frames, 0) * spoken.Channels];
        return new AudioClip([.. spoken.Samples, .. silence], spoken.Channels, spoken.Frequency);
    }

    private static Wave Mix(Wave[] waves)
    {
        if (waves is [var only]) return only;
        var sum = new float[waves.Max(wave => wave.Length)];
        foreach (var wave in waves)
        {
            for (var i = 0; i < wave.Length; i++) sum[i] += wave.Channels[0][i];
        }

        return new Wave(waves[0].Rate, [sum]).AtLoudness(Speaker.Lufs);
    }
}
