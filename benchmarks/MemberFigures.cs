using Engine;
using ZevLib.SpriteStudioEngine;

namespace Benchmarks;

/// <summary>The school pages, with the real server.</summary>
internal static class MemberFigures
{
    /// <summary>
    /// Whole steps by which the frames run over while the pages are turned to the last for the first time. The frames are worked out,
    /// with their new letters and pictures, but not painted. Also the longest frame.
    /// </summary>
    [Measures("members.turn.lost", "members.turn.ms")]
    public static IEnumerable<Figure> Turn()
    {
        using var game = new DrawnGame("S400_1_1_MemberHome");
        game.Host.Renderer = new Renderer(null);
        game.Pause(1);
        var pages = game.Host.World.FindComponents<SpriteStudioEngineCustomScrollPageRect>().Single();
        var frames = game.StepTimes = [];
        for (var page = 1; page < pages.ItemCount; page++)
        {
            pages.Perform("NextPage");
            game.Step(20);
        }

        if (pages.PageNum != 3) throw new InvalidOperationException("The last page was not reached.");
        return
        [
            new("members.turn.lost", frames.Sum(seconds => Math.Floor(seconds / Host.StepSeconds)), "frames"),
            new("members.turn.ms", frames.Max() * 1000, "ms"),
        ];
    }
}
