using Engine;
using ZevLib;

namespace Benchmarks;

internal static class Visitors
{
    private const int Visits = 10;

    /// <summary>
    /// Steps that take longer than their time, without drawing, while ten visitors are built, called to the front, touched and released.
    /// Everybody has been here once before, so that their archives are cached. Also the longest step.
    /// </summary>
    [Measures("home.visit.lost")]
    public static IEnumerable<Figure> Visit()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        game.Host.Renderer!.DrawsEveryFrame = false;
        var visitor = SceneManager.Instance.GetActiveScene<S100_Home>()!.condition._m_subpartner!;
        MeetEverybody(game, visitor);

        game.StepTimes = [];
        for (var visit = 0; visit < Visits; visit++)
        {
            game.WaitUntil(() => visitor is { IsBuilt: true, Position: { X: > 0.25f and < 0.55f, Y: < 0 } });
            Touch();
            game.WaitUntil(() => visitor.Position == CommunicationCharacter.NODE_SUB._m_position);
            Touch();
            game.WaitUntil(() => !visitor.IsBuilt);
        }

        return
        [
            new("home.visit.lost", game.StepTimes.Sum(seconds => Math.Floor(seconds / Host.StepSeconds)), "steps"),
            new("home.visit.longest", game.StepTimes.Max() * 1000, "ms"),
        ];

        void Touch() => game.Click(visitor.Position.X * Canvas.Size.Y, -120);
    }

    private static void MeetEverybody(DrawnGame game, CommunicationCharacter visitor)
    {
        var others = VeskNetwork.Manager.ApiCaller.Instance.cache.characters!.Count - 1;
        for (HashSet<Packdata.Character> met = []; met.Count < others; game.Step(2))
        {
            game.WaitUntil(() => visitor.IsBuilt);
            met.Add(visitor.CharacterPack!);
            visitor.SetupSub();
        }
    }
}
