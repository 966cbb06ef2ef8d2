/*
 * Measures the playing of animated templates and the run time of the content builder. Frame sets
 * 100 parts that Animate drives by keys against 100 plain images that a loop sets to the same
 * values, so KeysOf and SetByHand must change together. Content starts the builder as a separate
 * process, first on an empty folder and then on the filled one. Both are iterators, so each
 * measurement runs only when its figure is asked for.
 */
using System.Diagnostics;
using Engine;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.KeyFormat;
using static ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer;

namespace Benchmarks;

/// <summary>What it costs to play templates, and to build them with all other content.</summary>
internal static class TemplateFigures
{
    private const int Parts = 100;
    private const int Frames = 30;

    /// <summary>
    /// Whole frames of the engine in which 100 pictures move, grow and fade by their keys, over a plain loop that works out and sets
    /// the same values; and what such a frame allocates.
    /// </summary>
    [Measures("template.frame", "template.frame.bytes")]
    public static IEnumerable<Figure> Frame()
    {
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = Path.GetTempPath() });
        Animate(new GameObject("Animated"));
        var plain = Enumerable.Range(0, Parts).Select(_ => NewPart(parent: null).AddComponent<Image>()).ToArray();

        // Each side works through 30 frames, which is one full round of the looped animation.
        yield return new Figure("template.frame", Measure.Ratio(Play, SetByHand), "x");
        yield return new Figure("template.frame.bytes", Measure.Bytes(() => host.Step()), "bytes");

        void Play()
        {
            for (var frame = 0; frame < Frames; frame++) host.Step();
        }

        void SetByHand()
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                // Runs from 0 to 29/30 and never reaches 1, as the end key lies on frame 30, where
                // the loop starts over. At frame 15 the tenth picture is at (5, -5), with scale
                // 1.5 and alpha 0.5.
                var share = frame / (float)Frames;
                for (var i = 0; i < plain.Length; i++)
                {
                    plain[i].GameObject.LocalPosition = new Vector3(float.Lerp(0, i + 1, share), float.Lerp(0, -i - 1, share), 0);
                    plain[i].GameObject.LocalScale = new Vector3(float.Lerp(1, 2, share), float.Lerp(1, 2, share), 0);
                    plain[i].Alpha = float.Lerp(1, 0, share);
                }
            }
        }
    }

    /// <summary>The content builder as a program of its own: into an empty folder, and again when nothing has changed.</summary>
    [Measures("content.full", "content.none")]
    public static IEnumerable<Figure> Content()
    {
        var folder = Directory.CreateTempSubdirectory("solumea-content-");
        // Looked up relative to this program's own output folder, so the builder must have been
        // built in release beforehand.
        var builder = Path.Combine(AppContext.BaseDirectory, "..", "..", "ContentBuilder", "release", "ContentBuilder.dll");
        // Must come first: this run fills the folder, and the five runs after it are to find
        // nothing changed.
        yield return new Figure("content.full", Measure.Seconds(Build), "s");
        yield return new Figure("content.none", Measure.Median(Enumerable.Range(0, 5).Select(_ => Measure.Seconds(Build))), "s");
        folder.Delete(recursive: true);

        void Build()
        {
            var start = new ProcessStartInfo("dotnet", [builder, "--out", folder.FullName]) { RedirectStandardError = true };
            using var process = Process.Start(start)!;
            // Read to the end before waiting for the exit. The other way round, a builder with
            // many messages would block on the full pipe while this side waits for it.
            var messages = process.StandardError.ReadToEnd();
            process.WaitForExit();
            // A failed build must not pass for a fast one, so it gives its messages instead of a
            // time.
            if (process.ExitCode != 0) throw new InvalidOperationException(messages);
        }
    }

    private static GameObject NewPart(GameObject? parent) => new("Part", parent) { Size = new Vector2(64) };

    private static void Animate(GameObject root)
    {
        var parts = Enumerable.Range(0, Parts).Select(_ => NewPart(root)).ToList();
        foreach (var part in parts)
        {
            part.AddComponent<SpriteStudioEngineCustomImage>();
            // What the builder gives a part that is moved and scaled.
            part.AddComponent<SpriteStudioEnginePlayer>().SetAttar(ATTR.ROT | ATTR.BLEND, false);
        }

        // The parts are handed over before the animation, which brings one set of keys and one
        // sprite table for each of them, in the same order.
        var manager = root.AddComponent<SpriteStudioEnginePlayerManager>();
        manager.ImportObject(parts);
        manager.ImportAnimation(new AnimData
        {
            frameMax = Frames,
            attrs = [.. Enumerable.Range(1, Parts).Select(KeysOf)],
            sprites = [.. parts.Select(_ => new SpriteTable())],
        });
        manager.PlayAnimation(0, loop: true);
    }

    /// <summary>
    /// Distances start at 1, to match the i + 1 in SetByHand: the first picture moves by 1 and the
    /// last by 100.
    /// </summary>
    private static AttrKeyData KeysOf(int distance) => new()
    {
        _hideList = [new BoolKey()],
        _posXList = Ramp(0, distance),
        _posYList = Ramp(0, -distance),
        _scaleXList = Ramp(1, 2),
        _scaleYList = Ramp(1, 2),
        _opacityList = Ramp(1, 0),
    };

    /// <summary>
    /// The end key lies on frame 30, one past the last frame played, so that the value at a frame
    /// is from + (to - from) * frame / 30, as in SetByHand.
    /// </summary>
    private static FloatKey[] Ramp(float from, float to) =>
        [new FloatKey { value = from, ipType = Define.INTER_KIND.LINEAR }, new FloatKey { frame = Frames, value = to }];
}
