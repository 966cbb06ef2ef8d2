/*
 * Measures whether the numbers that the wardrobe and dyeing screens show agree with the server's
 * after random play. Sums opens a game, has StockUp fill the account, then repeats Act, with a
 * Visit to a random screen before every fifth one. After each action AskServer fetches the truth
 * and Numbers pairs it with what the current screen shows. Visit has to come before Act and
 * Numbers, as both go by the field screen. Requests and clicks run through the one game, so each
 * step waits for its outcome before the next begins.
 */
using Engine;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Benchmarks;

/// <summary>A player who makes, throws away, sells, buys and trades at random, against the real server.</summary>
internal sealed class WardrobeSums(DrawnGame game)
{
    /// <summary>
    /// With a visit at every fifth index (0, 5 … 295), 300 actions make 60 visits.
    /// </summary>
    private const int Actions = 300;
    private const string Cell = "BT_ITEM_002";

    /// <summary>
    /// Act has cases of its own for the first and the two dyeing screens; the other three share its
    /// default branch. A screen added here also needs a look at purses and MAX01 in Numbers.
    /// </summary>
    private static readonly eSCENE[] Screens =
    [
        eSCENE.S902_0_Pattern, eSCENE.S902_1_PatternTop, eSCENE.S902_4_PatternClear, eSCENE.S902_5_PatternSell,
        eSCENE.S903_1_DyeingShop, eSCENE.S903_3_1_DyeingGacha,
    ];

    /// <summary>
    /// The fixed seed repeats the same draws from run to run. Tap draws only when it finds a
    /// button, so a change in what can be pressed shifts every later choice.
    /// </summary>
    private readonly Random random = new(1);
    /// <summary>
    /// Set by Visit alone. The loop visits at index 0, so the default value is not acted on.
    /// </summary>
    private eSCENE screen;

    /// <summary>
    /// Looked up at each use, because Visit replaces the active scene.
    /// </summary>
    private static VeskSceneBase Scene => SceneManager.Instance.GetActiveScene<VeskSceneBase>()!;

    /// <summary>Numbers on the screen that differ from the server's, asked after each action; and how many were compared.</summary>
    [Measures("wardrobe.sums", "wardrobe.sums.compared")]
    public static IEnumerable<Figure> Sums()
    {
        using var game = new DrawnGame(nameof(S902_0_Pattern));
        game.Host.Renderer!.DrawsEveryFrame = false;
        var player = new WardrobeSums(game);
        player.StockUp();
        List<(string Shown, long True)> numbers = [];
        for (var i = 0; i < Actions; i++)
        {
            if (i % 5 == 0) player.Visit();
            player.Act();
            // Numbers is lazy; AddRange reads the screen here, before the next action can change
            // it.
            numbers.AddRange(player.Numbers(player.AskServer()));
        }

        // Compared as text once underscores are gone: "1_250" matches 1250, but "0012" does not
        // match 12.
        var wrong = numbers.Count(number => number.Shown.Replace("_", "") != $"{number.True}");
        return [new("wardrobe.sums", wrong, "numbers"), new("wardrobe.sums.compared", numbers.Count, "numbers")];
    }

    /// <summary>
    /// Gives one text for each part found, in the order found. Numbers pairs by that position.
    /// </summary>
    private static List<string> Read(string part) => ShownParts.FindAll(part).ConvertAll(ShownParts.Read);

    /// <summary>
    /// Turns a request with a callback into a plain call: it sends through the active scene and
    /// lets the game run until the reply has been stored.
    /// </summary>
    private TResponse Call<TRequest, TResponse>(ApiBase<TRequest, TResponse> api)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        TResponse? answer = null;
        Scene.Send(api, reply => answer = reply);
        game.WaitUntil(() => answer != null);
        return answer!;
    }

    /// <summary>
    /// Puts goods into the present box, receives them as a player would, and then loads home.
    /// </summary>
    private void StockUp()
    {
        var calls = ApiFactory.getInstance();
        // Friends 5 to 16 with two kits each make 24 codes, from kit_cos_005 to kit_acc_016. With
        // ten lots of dye and one of crystals, goods has 35 entries.
        var kits = Enumerable.Range(5, 12).SelectMany(friend => (string[])[$"kit_cos_{friend:000}", $"kit_acc_{friend:000}"]);
        (string, int)[] goods = [.. kits.Select(kit => (kit, 4)), .. Enumerable.Repeat(("dye_random", 10), 10), ("cur_crystal", 5000)];
        foreach (var (code, amount) in goods)
        {
            var present = calls.DebugAPI_InsertPreset;
            // With two dollar signs, single braces are JSON and double ones are filled in:
            // {"code":"kit_cos_005","amount":4}.
            present.injectionJson = $$"""{"code":"{{code}}","amount":{{amount}}}""";
            Call(present);
        }

        var box = Call(calls.API_PboxList).presents.Select(present => present.db_present);
        var receive = calls.API_PboxReceive;
        receive.Request.present_ids = [.. box.Where(present => present.received_at == 0).Select(present => present.id)];
        // More than 35 is fine, since the box may have held other presents. Fewer would leave the
        // random play short of goods, so it stops here.
        if (Call(receive).success.Count < goods.Length) throw new InvalidOperationException("The stock has not come.");
        Call(calls.API_Home);
    }

    /// <summary>The cache is put back as it was, so that asking mends nothing.</summary>
    private ResponseHome AskServer()
    {
        var cache = ApiCaller.Instance.cache;
        // Holds what the cache refers to, without copying contents. Putting it back undoes a
        // replacement by the home reply, not a change made inside the old objects.
        var before = (cache.player_pack, cache.characters, cache.costumes, cache.materials);
        var truth = Call(ApiFactory.getInstance().API_Home);
        (cache.player_pack, cache.characters, cache.costumes, cache.materials) = before;
        return truth;
    }

    private void Visit()
    {
        Scene.Next(screen = Screens[random.Next(Screens.Length)]);
        // The draw may pick the screen that is already running. Without first waiting for it to
        // stop, the next wait would be over at once, on the old scene.
        game.WaitUntil(() => VeskGame.RunningScene == null);
        game.WaitForScene($"{screen}");
    }

    private void Act()
    {
        // Each branch draws its chances anew, and a Tap that finds nothing is no error, so an
        // action may change nothing.
        switch (screen)
        {
            case eSCENE.S902_0_Pattern:
                if (random.Next(4) == 0) Tap("BT_Pattern_Plus");
                break;
            case eSCENE.S903_1_DyeingShop:
                if (random.Next(3) == 0) Tap(SpriteStudioEngineCustomSwitchTab.TabButtonName);
                // Three times in four it tries an item; otherwise it presses BtChange00, or
                // BtChange01 if the former cannot be pressed.
                if (random.Next(4) > 0) Tap("BT_Item_On");
                else if (!Tap("BtChange00")) Tap("BtChange01");
                break;
            case eSCENE.S903_3_1_DyeingGacha:
                // Drags four or five cards up into their slots, depending on whether i starts at 1
                // or 0. For i = 4 the drag goes from x 212 to x 202.
                for (var i = random.Next(2); i < 5; i++) game.Drag(new(-428 + 160 * i, -215), new(-454 + 164 * i, 72));
                if (!Tap("BtOk")) Tap("BtSort");
                break;
            default:
                if (random.Next(2) == 0) Tap("BtFilterChange");
                // Up to two rounds, each choosing a random cell and then AddNum. It ends early
                // when no cell can be pressed.
                for (var taps = random.Next(3); taps > 0 && Tap(Cell); taps--) Tap("AddNum");
                Tap("BtOk");
                break;
        }

        // Mostly yes. Whoever is short of money cancels.
        while (DialogManager.Instance.GetActive())
        {
            // The chain stops at the first button that works, so a pass presses one at most. The
            // loop goes on while a dialog is active, which covers one that follows from the
            // answer.
            var isAnswered = (random.Next(5) > 0 && Tap("BtQs_R")) || Tap("BtQs_C") || Tap("BtQs_L") || Tap("BtQsTxt_L");
            if (!isAnswered) throw new InvalidOperationException($"A dialog of {screen} cannot be answered.");
        }
    }

    /// <summary>Clicks any button of that name that can be pressed, and waits for what follows.</summary>
    private bool Tap(string button)
    {
        var enabled = ShownParts.FindAll(button).Where(part => part.GetComponent<EventTrigger>()!.Enable);
        // PixelOf gives null for a part that cannot be hit, and OfType drops those. With none left
        // there is no click and no draw.
        if (enabled.Select(HitTest.PixelOf).OfType<Vector2>().ToList() is not [_, ..] found) return false;
        var place = Canvas.ToUnits(found[random.Next(found.Count)]);
        game.Click(place.X, place.Y);
        game.Pause(1);
        return true;
    }

    /// <summary>
    /// Pairs each shown text with the server's value for it. A part that is not on the screen adds
    /// no pair, which is why the number compared is reported too.
    /// </summary>
    private IEnumerable<(string Shown, long True)> Numbers(ResponseHome truth)
    {
        var (player, jewels) = (truth.player_pack.db_player, truth.player_pack.wallet.hasCoins);
        var pieces = truth.costumes.FindAll(piece => piece.Dye);
        var kits = truth.materials.FindAll(stock => stock.master_material.type.StartsWith("kit_"));
        // The order must be that in which the purses are found on the screen: credit before jewels
        // in the dyeing shop.
        long[] purses = screen switch
        {
            eSCENE.S903_1_DyeingShop => [player.credit, jewels],
            eSCENE.S903_3_1_DyeingGacha => [jewels],
            _ => [player.credit],
        };
        (string Part, IEnumerable<long> Values)[] parts =
        [
            ("ImageTxt_UserCoin", purses),
            ("ImageTxt_UserStain", [pieces.Sum(piece => piece.master.weight)]),
            ("NUM00", [pieces.Sum(piece => piece.master.weight)]),
            ("ImageTxt_UserMaxStain", [player.max_costume_weight]),
            ("MAX00", [player.max_costume_weight]),
            ("MAX01", screen switch { eSCENE.S902_1_PatternTop => [kits.Count], eSCENE.S902_4_PatternClear => [pieces.Count], _ => [] }),
            ("MIN", Read("Text/Name").Select(name => Held(stock => stock.name == name))),
        ];
        // Zip ends with the shorter side, so an empty value list, such as MAX01 on most screens,
        // compares nothing.
        var numbers = parts.SelectMany(part => Read($"ImageText/{part.Part}").Zip(part.Values));
        if (screen != eSCENE.S903_3_1_DyeingGacha) return numbers;
        // The gacha shows its stock as cards, so the length of the list stands against the amount
        // of random dye held.
        var cards = new TagManager(Scene.uiObjTable.GetAt(0).Value).GetList("List", "ItemList")!.itemMax;
        return numbers.Append(($"{cards}", Held(stock => stock.type == MasterData.Material.TYPE_RANDOM)));

        // Adds up all matching stocks; none gives 0.
        long Held(Func<MasterData.Material, bool> isMeant) =>
            truth.materials.Where(stock => isMeant(stock.master_material)).Sum(stock => stock.db_material.amount);
    }
}
