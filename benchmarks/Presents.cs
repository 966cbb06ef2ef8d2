/*
 * Counts how many rows the present box makes for its presents. Fills first puts the presents in
 * one by one through the debug call, then adds a Tally to the row that the list copies, and last
 * presses the buttons and reads the count. The Tally must be in place before the box opens.
 */
using Engine;
using VeskNetwork.Api;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Benchmarks;

internal static class Presents
{
    private const int FullBox = S104_1_ModelPresentboxHome.pboxLimit;

    /// <summary>Rows made for each of 100 presents, when the box opens or when its order changes: the higher of the two.</summary>
    [Measures("presents.fills")]
    public static IEnumerable<Figure> Fills()
    {
        using var game = new DrawnGame(nameof(S100_Home));
        game.Host.Renderer!.DrawsEveryFrame = false;
        for (var i = 0; i < FullBox; i++)
        {
            var api = ApiFactory.getInstance().DebugAPI_InsertPreset;
            api.injectionJson = """{"code":"cur_money_10"}""";
            var call = SceneManager.Instance.GetActiveScene<S100_Home>()!.Fetch(api);
            game.WaitUntil(() => call.IsDone);
        }

        var template = ResourceManager.Instance.Load("UI/SpriteStudio/104_1_PresentboxHome/104_1_PresentboxHome", false);
        game.WaitUntil(() => template.IsComplete);
        new TagManager(template.GetResource<GameObject>()).GetList("List", "PresentList")!.item!.AddComponent<Tally>();
        // Arguments run from left to right, so the box is open when its order changes. The cast
        // keeps fractions: 150 rows for 100 presents give 1.5.
        return [new("presents.fills", Math.Max(RowsAfter("BT_Home_Presentbox"), RowsAfter("BT_New")) / (double)FullBox, "x")];

        int RowsAfter(string button)
        {
            // Adding the Tally to the row has itself counted one, and the opening counts before
            // the change of order.
            Tally.Made = 0;
            game.Press(button);
            game.WaitForScene(nameof(S104_1_PresentboxHome));
            game.Pause(1);
            return Tally.Made;
        }
    }

    /// <summary>Counts the copies of the object that it is on.</summary>
    private sealed class Tally : Component
    {
        public Tally() => Made++;

        public static int Made { get; set; }
    }
}
