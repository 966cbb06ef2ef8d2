/*
 * Lists one job for each score, each speaker and each effect. A job names source paths and holds
 * the work that computes its waves and packs them. Jobs are yielded one by one, and a sound is
 * computed only inside its job's work.
 */
using Engine;

namespace ContentBuilder.Sound;

/// <summary>All music, effects and voices. Nothing is recorded: each is computed from a score or a row of a table.</summary>
internal sealed class SoundRecipe : IRecipe
{
    private static readonly string[] Shared = ["tools/Sound/SoundRecipe.cs", "tools/Sound/Signal", "src/Engine/Audio/SoundFile.cs"];

    public IEnumerable<Job> Jobs(Sources sources)
    {
        foreach (var path in Score.Files(sources))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            // The score's text is read when the job runs, not when it is listed.
            yield return new Job($"music {name}", [path, "tools/Sound/Music", .. Shared], output =>
                Pack(output, name, Band.Play(Arrangement.Of(sources.Text(path), path))));
        }

        foreach (var lines in VoiceLine.All(sources).GroupBy(line => line.Speaker))
        {
            // Settings holds the lines as text, so a changed word shows in the job although the
            // paths name only code.
            yield return new Job($"voice {lines.Key.Id}", ["tools/Sound/Voices", .. Shared], output =>
            {
                foreach (var line in lines) Pack(output, line.Name, line.Speaker.Say(line.Text));
            })
            { Settings = string.Join('\n', lines) };
        }

        foreach (var effect in Effect.All(sources))
        {
            yield return new Job(effect.Name, ["tools/Sound/Effects", .. Shared], output => Pack(output, effect.Name, effect.Play()))
            {
                Settings = $"{effect.Loud} {effect.Layers}",
            };
        }
    }

    private static void Pack(Output output, string name, Wave wave) => output.Packed(SoundFile.Write(name, wave.ToClip()));
}
