using VeskNetwork.Manager;
using static VrModeManager;

namespace Benchmarks;

internal static class VrRoom
{
    /// <summary>
    /// The median frame of the twin view over that of the single one, in turns while three figures talk. Then the frames of the single
    /// view that take over three times their median, from the end of that talk to the first line of one whose cast is new.
    /// </summary>
    [Measures("vr.twin", "vr.stalls")]
    public static IEnumerable<Figure> Talks()
    {
        using var game = new DrawnGame(nameof(S851_VRTalkRoom));
        var director = game.Host.World.FindComponent<VRTalkManager>()!;
        var talks = ApiCaller.Instance.cache.responseHomeVrTalk!.vr_talks;
        talks.RemoveAll(talk => talk.asset_id.EndsWith("vrtalk_002", StringComparison.Ordinal));     // the talk of two
        director.SetNextState(VRTalkManager.E_EVENT_STATE.END);
        game.WaitUntil(IsLineShown);

        List<double> single = [], twin = [], between = [];
        for (var turn = 0; turn < 4; turn++)
        {
            twin.AddRange(FramesOf(VR_TYPE.TWIN));
            single.AddRange(FramesOf(VR_TYPE.SINGLE));
        }

        game.WaitUntil(() => !director.isPlaying());
        game.FinishPixels();
        while (!IsLineShown())
        {
            game.Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30));      // stepped time waits for loads, which a player's frame does not
            between.Add(Measure.Seconds(game.StepAndFinish));
        }

        var median = Measure.Median(between);
        return
        [
            new("vr.twin", Measure.Median(twin) / Measure.Median(single), ""),
            new("vr.stalls", between.Count(frame => frame > 3 * median), $"of {between.Count} frames"),
        ];

        bool IsLineShown() => game.Host.World.FindComponent<VrBalloon>() != null;

        List<double> FramesOf(VR_TYPE view)
        {
            VrModeManager.Instance.SetVRType(view);
            VrModeManager.Instance.SetVRMode(true);
            return [.. Enumerable.Range(0, 30).Select(_ => Measure.Seconds(game.StepAndFinish))];
        }
    }
}
