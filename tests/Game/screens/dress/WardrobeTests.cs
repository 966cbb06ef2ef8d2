/*
 * Plays through making costumes from kits, discarding costumes, selling kits and buying room, and
 * holds the helpers that the dye tests share. A test adjusts the sample data in Cache where it
 * needs to, opens a screen through Start or GoTo, and compares counters, rows and dialogs with
 * expected totals. Requests pass through wire, which can hold back an answer; PressTwice uses this
 * to show that a double click sends one request. Room, Chosen and Figures read the game anew at
 * each use, so they reflect the moment of the assertion.
 */
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>Making, throwing away and selling. The sample player has 15 of 40 places taken, and kits for がく, すず (three) and うめ.</summary>
public partial class WardrobeTests : HomeTest
{
    private const string Cell = "BT_ITEM_002";
    private const string Yes = "BtQs_R";
    private const string Kind = "BtFilterChange";

    private static ApiCache Cache => ApiCaller.Instance.cache;

    /// <summary>
    /// Places taken and their limit as the screen shows them, such as 17/40 once two kits are added
    /// to 15 pieces.
    /// </summary>
    private string Room => $"{game.Read("ImageText/NUM00")}/{game.Read("ImageText/MAX00")}";

    private string Chosen => $"{game.Read("ImageText/NUM01")}/{game.Read("ImageText/MAX01")}";

    /// <summary>
    /// Counts colour controllers in the world as a measure of the figures on the stage: 1 while a
    /// piece is shown, 0 after it is discarded.
    /// </summary>
    private int Figures => game.Host.World.FindComponents<VeskColorController>().Count;

    /// <summary>
    /// Marks one kit of each kind and then narrows the list. Chosen must stay at 2/4 although the
    /// filtered list shows no check, and one check returns when a second row does. Making both
    /// gives 15 + 2 = 17 places.
    /// </summary>
    [Test]
    public void Marks_outlast_kind_and_filter_and_each_marked_kit_becomes_one_piece()
    {
        Start(nameof(S902_1_PatternTop));
        Assert.That((Chosen, IsOn("BtOk")), Is.EqualTo(("0/4", false)));
        game.Press(Kind);
        game.Press(Cell, id: 1);
        game.Press(Kind);
        game.Press(Cell, id: 1);
        game.Press("BtFilterChara");
        game.Press("BT_002_010");
        game.Press("BtQs_C");
        Assert.That(Rows("Text/Name"), Is.EqualTo(["がくの浴衣キット"]));
        Assert.That((Chosen, ShownParts.FindAll("ICOM/CHECK").Count), Is.EqualTo(("2/4", 0)));
        game.Press("BtSortNew");
        game.Press("BT_002_029");
        game.Press("BtQs_C");
        Assert.That((Rows("Text/Name").Count, ShownParts.FindAll("ICOM/CHECK").Count), Is.EqualTo((2, 1)));

        game.Press(Kind);
        game.Press("BtOk");
        ExpectDialog("衣装作成数　15　→　17");
        PressTwice(Yes, "/costume/trans_kit");
        ExpectDialog("2着を作成しました");
        Assert.That(Rows("Text/Txt_ItemName"), Is.EqualTo(["すずの浴衣キット", "うめの豆しぼりキット"]));
        Assert.That(Rows("ImageText/MIN"), Is.EqualTo(["1", "2"]));
        Assert.That((Room, Chosen, IsOn("BtOk")), Is.EqualTo(("17/40", "0/3", false)));
    }

    [Test]
    public void A_kit_whose_picture_is_missing_is_made_all_the_same()
    {
        Start();
        // This comes before GoTo so that the screen meets the unknown icon from the start. The
        // missing picture must not hold up the making.
        Cache.materials!.ForEach(stock => stock.master_material.asset_id_icon = "no_such_icon");
        GoTo(eSCENE.S902_1_PatternTop);
        game.Press(Cell, id: 0);
        game.Press("BtOk");
        game.Press(Yes);
        ExpectDialog("1着を作成しました");
    }

    [Test]
    public void The_last_free_place_takes_one_kit_and_not_two()
    {
        Start();
        // With 15 places taken, a limit of 16 leaves one. Two kits would need 17 and are refused
        // before a request is sent; one kit brings 16/16.
        Cache.player_pack!.db_player.max_costume_weight = 16;
        GoTo(eSCENE.S902_1_PatternTop);
        game.Press(Cell, id: 0);
        game.Press(Cell, id: 1);
        game.Press("BtOk");
        ExpectDialog("衣装作成数の上限をこえます。\n前の画面で、衣装作成数の横の「＋」を押すか、\n衣装整理で空きを作ってください。");
        game.Press("BtQs_C");
        Assert.That(wire.SentTo("/costume/trans_kit"), Is.Empty);

        // After the refusal this one press leaves a single kit to make, as the dialog below
        // confirms.
        game.Press(Cell, id: 0);
        game.Press("BtOk");
        game.Press(Yes);
        ExpectDialog("1着を作成しました");
        Assert.That(Room, Is.EqualTo("16/16"));
    }

    [Test]
    public void What_is_worn_is_only_shown_and_what_is_thrown_away_leaves_the_stage()
    {
        Start();
        var yukata = Cache.costumes!.Single(holding => holding.master.id == 205);
        // Puts piece 205 on character 5, so that it counts as worn. Pressing it brings a figure
        // onto the stage, but the choice stays at 0/15 and BtOk stays off.
        Cache.characters!.Single(friend => friend.master_character.id == 5).db_character.costume1 = yukata.db.id;
        Cache.characters!.RemoveAll(friend => friend.master_character.id == 9);
        GoTo(eSCENE.S902_4_PatternClear);
        game.Press("BT_Common_02_Item", id: 1);
        Assert.That(Rows("Text/Name"), Is.EqualTo(["みさきの浴衣", "くるみの浴衣", "しおりの浴衣"]));
        game.Press(Cell, id: 0);
        game.WaitUntil(() => Figures == 1);
        Assert.That((Chosen, IsOn("BtOk"), ShownParts.FindAll("ICOM/LOCK").Count), Is.EqualTo(("0/15", false, 1)));

        game.Press(Cell, id: 1);
        // The camera gets two seconds to come to rest, because its position now is the reference
        // for both distance checks.
        game.Pause(2);
        var front = Eye();
        game.Press("BtViewChange");
        Assert.That(game.PixelOf("BtOk"), Is.Null);
        game.Drag(Vector2.Zero, new Vector2(120, 0));
        game.Press("BtViewChange");
        Assert.That(Vector3.Distance(Eye(), front), Is.GreaterThan(0.5f));
        // The piece is already marked, so the first press takes the mark off and the second puts
        // it back. That must return the camera to the front and still leave one piece to discard.
        for (var tap = 0; tap < 2; tap++) game.Press(Cell, id: 1);
        game.Pause(2);
        Assert.That(Vector3.Distance(Eye(), front), Is.LessThan(0.01f));
        game.Press("BtOk");
        PressTwice(Yes, "/costume/delete");
        ExpectDialog("1点を破棄しました");
        Assert.That(Rows("Text/Txt_ItemName").Concat(Rows("Text/Txt_CharaName")), Is.EqualTo(["くるみの浴衣", ""]));
        Assert.That(Rows("Text/Name"), Has.Count.EqualTo(5).And.No.Member("くるみの浴衣"));
        Assert.That((Room, Figures), Is.EqualTo(("14/40", 0)));

        static Vector3 Eye() => LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D).GameObject.Position;
    }

    [Test]
    public void The_counter_stays_within_the_stock_and_a_kit_that_is_rare_or_the_last_chance_is_asked_about_twice()
    {
        const string sale = "/costume/sell_kit";
        Start();
        uint[] made = [206, 406];
        // Two more costumes are held before the selling screen opens. The first sale below goes
        // through after one question, the second needs two.
        Cache.costumes!.AddRange(made.Select(id => new Packdata.Costume { db = new() { id = (int)id }, master = new() { id = id } }));
        GoTo(eSCENE.S902_5_PatternSell);
        game.Press(Cell, id: 1);
        Assert.That((IsOn("SubNum"), IsOn("BtOk"), game.Read("ImageText/MAX01")), Is.EqualTo((false, false, "0")));
        // Three presses reach the stock of three, where the slider reads full at 1 and AddNum goes
        // off. One step back leaves two kits for 600, so 300 apiece. The other kit adds 150, and
        // 600 + 150 is the rise from 100_000 to 100_750.
        for (var i = 0; i < 3; i++) game.Press("AddNum");
        Assert.That((IsOn("AddNum"), game.Read("Slider/NumValue")), Is.EqualTo((false, "1")));
        game.Press("SubNum");
        game.Press(Kind);
        Assert.That((game.Read("ImageText/NUM3"), game.Read("ImageText/MAX01")), Is.EqualTo(((string?)null, "600")));
        game.Press(Cell, id: 0);
        game.Press("AddNum");
        game.Press("BtOk");
        PressTwice(Yes, sale);
        ExpectDialog("2点を売却しました");
        Assert.That(Rows("Text/Txt_ItemName"), Is.EqualTo(["すずの浴衣キット", "がくの豆しぼりキット"]));
        Assert.That(Rows("Text/Txt_Num"), Is.EqualTo(["×2", "×1"]));
        Assert.That(Rows("ImageText/OldMoney").Concat(Rows("ImageText/NewMoney")), Is.EqualTo(["100_000", "100_750"]));
        game.Press("BtQs_C");

        // The cast gives the collection expression a type, which foreach alone does not supply.
        foreach (var row in (int[])[0, 1])
        {
            game.Press(Cell, id: row);
            game.Press("AddNum");
        }

        game.Press("BtOk");
        // The second click must not answer the second question as well. The number of sales sent
        // therefore stays at one until Yes is pressed separately.
        DoubleClick(Yes);
        ExpectDialog("レア作成キットが2点");
        Assert.That(Rows("Text/Txt_ItemName").Concat(Rows("Text/Txt_Num")), Is.EqualTo(["がくの浴衣キット", "すずの浴衣キット", "×1", "×1"]));
        Assert.That(wire.SentTo(sale), Has.Count.EqualTo(1));
        game.Press(Yes);
        ExpectDialog("2点を売却しました");
        // The second sale brings 1300 on top of 100_750.
        Assert.That((Cache.player_pack!.db_player.credit, game.Read("ImageText/MAX01")), Is.EqualTo((102_050, "0")));
        Assert.That(game.Read("Text/Txt_Empty"), Does.Contain("第1章"));
    }

    /// <summary>
    /// The purchase raises the limit from 40 to 45, and the selling screen must show the new limit
    /// too.
    /// </summary>
    [Test]
    public void Room_is_bought_at_the_door_and_a_sale_across_midnight_is_still_told()
    {
        Start(nameof(S902_0_Pattern));
        game.Press("BT_Pattern_Plus");
        PressTwice(Yes, "/costume/increase_capacity");
        game.Expect("ImageText/ImageTxt_UserMaxStain", "45");
        game.Press("BT_Pattern_Patternsell");
        game.Press(Cell, id: 1);
        game.Press("AddNum");
        Assert.That(Room, Is.EqualTo("15/45"));

        // The day changes and the cache expires while the selling screen is open. The sale must
        // still be reported; the new day takes effect on the way back, which ends at Home instead
        // of the door.
        game.Clock.Advance(TimeSpan.FromHours(10));
        Cache.DeleteCacheIfTTL();
        game.Press("BtOk");
        game.Press(Yes);
        ExpectDialog("1点を売却しました");
        game.Press("BtQs_C");
        game.Press("BtReturn");
        game.WaitForScene(Home);
    }

    /// <summary>
    /// Gives one entry for each shown part with this name, and throws if such a part has no button
    /// component.
    /// </summary>
    private static List<bool> Enabled(string button) =>
        ShownParts.FindAll(button).ConvertAll(part => part.GetComponent<SpriteStudioEngineCustomButton>()!.Enable);

    /// <summary>
    /// Single throws when no such button is shown or when there are several, so this suits unique
    /// names; rows of cells need Enabled.
    /// </summary>
    private static bool IsOn(string button) => Enabled(button).Single();

    /// <summary>
    /// Takes the button's place once, after half a second for it to settle. Both clicks go to that
    /// point, so the second lands there even if the button has gone by then.
    /// </summary>
    private void DoubleClick(string button)
    {
        game.WaitUntil(() => game.PixelOf(button) != null);
        game.Pause(0.5f);
        var place = Canvas.ToUnits(game.PixelOf(button)!.Value);
        game.Click(place.X, place.Y);
        game.Click(place.X, place.Y);
    }

    /// <summary>A double click before a slow server, which must hear of it once.</summary>
    private void PressTwice(string button, string path)
    {
        // Earlier requests to this path are skipped, so a test may come here more than once. The
        // answer is held back for a second, in which a second request would show, and Single fails
        // on none as well as on two. The held request is then delivered so that the game can go
        // on.
        var before = wire.SentTo(path).Count;
        wire.Disturb(path, Wire.Silence);
        DoubleClick(button);
        game.Pause(1);
        wire.Intercept = null;
        wire.Deliver(wire.SentTo(path).Skip(before).Single());
    }
}
