using Desktop;
using Engine;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using ItemEvent = ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect.ItemEvent;

namespace Benchmarks;

/// <summary>The list of 300 badges, among the resident managers and without drawing.</summary>
internal static class Lists
{
    private const int Rows = ListsScreen.Badges;

    /// <summary>
    /// Making, filling and showing all rows, over only copying the row as often; both then throw the rows of the round before away.
    /// The frames lost are those of the first fill in the process, in which nothing is compiled or warm yet.
    /// </summary>
    [Measures("list.fill", "list.fill.lost")]
    public static IEnumerable<Figure> Fill() => WithList((host, list) =>
    {
        var slowestFrame = Math.Max(Measure.Seconds(StartFill), Measure.Seconds(() => host.Step()));
        var holder = new GameObject("copies");
        holder.SetActive(false);
        var ratio = Measure.Ratio(WholeFill, CopyAlone, rounds: 100);
        return [new("list.fill", ratio, "x"), new("list.fill.lost", Math.Floor(slowestFrame / Host.StepSeconds), "frames")];

        void StartFill()
        {
            list.CreateList(Rows, FillRow);
            host.Step();
        }

        void WholeFill()
        {
            StartFill();
            host.Step();
        }

        void CopyAlone()
        {
            holder.DeleteAllChildNow();
            for (var i = 0; i < Rows; i++) list.item!.Copy(holder);
        }
    });

    /// <summary>What a frame allocates while the wheel runs the list up and down, once every row has been seen.</summary>
    [Measures("list.scroll.bytes")]
    public static IEnumerable<Figure> Scroll() => WithList((host, list) =>
    {
        const int FramesEachWay = 120;
        list.CreateList(Rows, FillRow);
        host.Input.Move(Canvas.ToPixels(new Vector2(150, 0)));
        var farthest = 1f;
        var bytes = Measure.Bytes(Frame, rounds: 4 * FramesEachWay);
        if (farthest > 0) throw new InvalidOperationException("The list did not reach its end.");
        return [new("list.scroll.bytes", bytes, "bytes")];

        void Frame()
        {
            host.Input.Turn(new Vector2(0, Time.Frame / FramesEachWay % 2 == 0 ? -1 : 1));
            host.Step();
            farthest = Math.Min(farthest, list.NormalizedPosition.Y);
        }
    });

    private static void FillRow(ItemEvent happened, int index, GameObject row)
    {
        if (happened == ItemEvent.Create) ListsScreen.FillBadge(new TagManager(row), index);
    }

    private static Figure[] WithList(Func<Host, SpriteStudioEngineCustomScrollRect, Figure[]> measure)
    {
        var folder = Directory.CreateTempSubdirectory("solumea-bench-");
        try
        {
            using var host = new Host(new HostOptions { BuiltInFolder = Folders.BuiltIn, DataFolder = folder.FullName });
            if (VeskGame.Start(host, new GameOptions { Server = new Uri("http://127.0.0.1:9/") }) is { } problem)
                throw new InvalidOperationException(problem);
            host.World.FindComponent<BootSetup>()!.DestroyNow();
            var screen = LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, host.BuiltIn.Load<GameObject>("Lists")!, copy: true);
            host.Step();
            return measure(host, new TagManager(screen).GetList("List", "Badges")!);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
