/*
 * Measures how reliably a badge can be pulled to the tray, and how smoothly the list is rebuilt
 * after a sort. Both measures open the screen through AtRest, switch off drawing in every frame
 * and then work by simulated touches. The rounds of a measure share one game, so each has to leave
 * the screen as the next one expects it.
 */
using Engine;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine.Utility;

namespace Benchmarks;

/// <summary>The screen on which badges are raised, with the real server and real drawing.</summary>
internal static class BadgeFigures
{
    private const string Screen = "S600_3_1_BadgeEdit";

    /// <summary>Pulls of 6 units a frame from 3 × 7 points of a card to the tray, after which no badge lies there.</summary>
    [Measures("badges.pull.missed")]
    public static IEnumerable<Figure> Pull()
    {
        using var game = AtRest(out var view);
        game.Host.Renderer!.DrawsEveryFrame = false;
        var card = view.GetList("List", "BadgeList")!.Content!.Children[2].Children[0];
        var (middle, tray) = (Canvas.ToUnits(HitTest.PixelOf(card)!.Value), new Vector2(0, 60));
        // With y / 3f running from -1 to 1, the 21 points reach to 2 units inside the card's
        // edges: x = -1 and y = -3 give middle - (Size / 2 - 2).
        var starts =
            from x in Enumerable.Range(-1, 3)
            from y in Enumerable.Range(-3, 7)
            select middle + (card.Size / 2 - new Vector2(2)) * new Vector2(x, y / 3f);
        return [new("badges.pull.missed", starts.Count(IsMissed), "pulls")];

        bool IsMissed(Vector2 start)
        {
            game.Drag(start, tray, frames: (int)(Vector2.Distance(start, tray) / 6));
            var isMissed = !view.IsActive("Badge", "Drop");
            // Takes the badge off the tray again, as one left there would make the next pull count
            // as a hit.
            game.Drag(tray, new Vector2(-400, 60));
            if (view.IsActive("Badge", "Drop")) throw new InvalidOperationException("The tray was not emptied.");
            // A pull may have scrolled the list, while the starting points rest on a middle that
            // was measured once.
            view.GetList("List", "BadgeList")!.NormalizedPosition = Vector2.Zero;
            game.Step();
            return isMissed;
        }
    }

    /// <summary>
    /// Whole steps by which the frames from the sort dialog's OK to the new list of 64 badges run over, drawing left out:
    /// the worst of ten sorts, the first in the process among them.
    /// </summary>
    [Measures("badges.sort.lost", "badges.sort.ms")]
    public static IEnumerable<Figure> Sort()
    {
        using var game = AtRest(out var view);
        var badges = ApiCaller.Instance.cache.badges!;
        foreach (var id in Enumerable.Range(1, 64).Where(id => ParamUtility.GetPackDataBadge(id, badges) == null).ToList())
        {
            // It has to be a copy, since its id and asset are overwritten next: id 45 copies entry
            // 15 and gets badge_00045.
            badges.Add(Json.Copy(badges[id % 30]));
            (badges[^1].master_badge.id, badges[^1].master_badge.asset_id) = ((uint)id, $"Badge/badge_{id:00000}.bundle");
        }

        ZevLib.SceneManager.Instance.GetActiveScene<VeskSceneBase>()!.OnRefresh();
        game.Pause(2);
        game.Host.Renderer!.DrawsEveryFrame = false;
        // ToList runs the ten sorts once, here, so that both figures are taken from the same
        // times.
        var sorts = Enumerable.Range(15, 10).Select(FramesOf).ToList();
        if (view.GetList("List", "BadgeList")!.itemMax != 64) throw new InvalidOperationException("The list lacks badges.");
        // Rounding down counts whole steps: a frame 2.5 steps long adds 2, one shorter than a step
        // adds 0.
        return
        [
            new("badges.sort.lost", sorts.Max(frames => frames.Sum(seconds => Math.Floor(seconds / Host.StepSeconds))), "frames"),
            new("badges.sort.ms", sorts.Max(frames => frames.Max()) * 1000, "ms"),
        ];

        List<double> FramesOf(int order)
        {
            game.Press("BT_BadgeEdit_Sort");
            game.Press($"BT_002_{order:D3}");
            game.Pause(0.5f);
            var ok = HitTest.PixelOf(ShownParts.FindAll("BtQs_C").First())!.Value;
            // Press and release are given by hand, so that the release is first handled within the
            // timed frames.
            game.Host.Input.Press(ok);
            game.Step();
            game.Host.Input.Release(ok);
            var frames = Enumerable.Range(0, 3).Select(_ => Measure.Seconds(() => game.Step())).ToList();
            if (DialogManager.Instance.GetActive()) throw new InvalidOperationException("The dialog is still open.");
            game.Pause(1);
            return frames;
        }
    }

    private static DrawnGame AtRest(out TagManager view)
    {
        var game = new DrawnGame(Screen);
        game.Pause(1);
        view = new TagManager(ZevLib.SceneManager.Instance.GetActiveScene<VeskSceneBase>()!.uiObjTable.GetAt(0).Value);
        return game;
    }
}
