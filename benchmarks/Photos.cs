using Engine;

namespace Benchmarks;

/// <summary>The photo studio, with real drawing.</summary>
internal static class Photos
{
    /// <summary>
    /// The longest step of a scene in which six shots are taken, over drawing and reading back one main picture alone. The two take
    /// turns; the first scene only warms up.
    /// </summary>
    [Measures("photo.stall")]
    public static IEnumerable<Figure> Stall()
    {
        using var game = new DrawnGame(nameof(S801_1_1_CharaView));
        var album = game.Host.World.FindComponents<SaveRenderTexture>().Single();
        var cameras = album.GameObject.Parent!.GetComponentsBelow<Camera>(includeInactive: true);
        var times = Enumerable.Range(0, 8).Select(_ => (LongestStep(), PictureAlone())).ToList();
        return [new("photo.stall", Measure.Ratio(times[1..]), "x")];

        double LongestStep()
        {
            game.Press("BT_Play");
            game.Pause(0.4f);
            game.Press("BT_ControllPlay");
            var steps = game.StepTimes = [];
            for (var shot = 0; shot < SaveRenderTexture.m_cnShotMax; shot++) game.Press("BT_Shooting");
            game.Pause(0.4f);
            game.StepTimes = null;
            game.Press("BT_Return");
            game.Press("BT_D_Return");
            game.Pause(0.4f);
            return steps.Max();
        }

        double PictureAlone() => Measure.Median(Enumerable.Range(0, 3).Select(_ =>
        {
            game.StepAndFinish();
            cameras.ForEach(camera => camera.Enabled = true);
            var seconds = Measure.Seconds(() => game.Host.Photograph(album.m_renderTextureRefMain));
            cameras.ForEach(camera => camera.Enabled = false);
            return seconds;
        }));
    }
}
