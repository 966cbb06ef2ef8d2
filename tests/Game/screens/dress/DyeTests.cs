using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>The three screens of the dye works, as the sample player uses them.</summary>
public class DyeTests : HomeTest
{
    private const string Door = nameof(S900_1_DyeingHome);
    private const string Choice = nameof(S901_1_Dyeing);
    private const string Editor = nameof(S901_4_DyeingEdit);
    private const string Piece = "BT_ITEM_M_001";
    private const string Dye = "BT_SENSYOKU_ICON";
    private const string DyeCall = "/costume/dye";
    private const string Bare = "-";
    private const string Red = "C4473A";
    private const string Sky = "8CC7DA";
    private const string Dots = "pallet_pattern_0000001_tex";
    private const string Questions = "pallet_color_0000011_tex";

    private static readonly Vector2 Stage = new(-420, 60);

    private static ApiCache Cache => ApiCaller.Instance.cache;

    private static Camera Camera => LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);

    private List<VeskColorController> Models => game.Host.World.FindComponents<VeskColorController>();

    /// <summary>What the yukata's four parts show: a colour, whether it comes from a tile or not, or the name of a tile.</summary>
    private string[] Shown => [.. Enumerable.Range(1, 4).Select(id => LookOf(Models.Single(), id))];

    private bool IsOkOn => Buttons("BtOk").Single().Enable;

    private IEnumerable<bool> DyesOn => Cards(Dye).Select(card => card.Enable);

    [Test]
    public void A_piece_is_chosen_tried_and_dyed_and_looks_the_same_at_home()
    {
        Start(nameof(S100_Home));
        var (yukata, friend) = (Holding(205), Cache.characters!.Single(friend => friend.master_character.id == 5));
        game.Press("BT_Home_Menu");
        game.Press(MainMenuManager.GetButtonIndex("BT_Menu_Dyeing")!);
        Go("BT_DyeingHome_DyeingTop", Choice);
        Assert.That(IsOkOn, Is.False);
        Pull(Piece, 0, Stage);
        Go("BtOk", Editor);
        game.Pause(1);

        Assert.That((Cards(Dye).Count, IsOkOn), Is.EqualTo((6, false)));
        Pull(Dye, 0, Slot(3));
        game.Press("BtAppoint");
        Pull(Dye, 0, Slot(0));
        game.Press("BtPattern");
        Pull(Dye, 0, Slot(2));
        Assert.That(Shown, Is.EqualTo([Red, Bare, Dots, Questions]));

        Camera.HalfHeight = 0.5f;      // as left by a closer look
        Confirm();
        ExpectDialog("みさきの浴衣・赤 を\n染色しました！");
        Assert.That(Camera.HalfHeight, Is.EqualTo(1));
        Assert.That(DialogManager.Instance.Window!.GetComponentBelow<RawImage>()!.Texture, Is.SameAs(Camera.Target));
        var dyed = Shown;
        Assert.That(dyed[..3], Is.EqualTo([Red, Bare, Dots]));
        Assert.That(dyed[3], Does.Match("^[0-9A-F]{6}$"));
        Go("BtSP_R", Choice);
        Pull(Piece, 0, Stage);
        game.Pause(1);
        Assert.That(Enumerable.Range(0, 4).Select(part => ShownParts.FindAll($"STAMP/Parts0{part}").Count), Is.EqualTo([1, 0, 1, 1]));
        Assert.That((game.Read("Text/Parts02"), game.Read("Text/Parts04")), Is.EqualTo(("帯", "設定不可")));

        var wear = VeskNetwork.Api.ApiFactory.getInstance().API_CustomUpdate;
        (wear.Request.character_id, wear.Request.costume_ids) = (friend.db_character.id, [yukata.db.id]);
        game.Scene<VeskSceneBase>().Send(wear, _ => game.Scene<VeskSceneBase>().Next(eSCENE.S100_Home));
        game.WaitForScene(nameof(S100_Home));
        Assert.That(Shown, Is.EqualTo(dyed));
        Assert.That(Camera.Target, Is.Null);
    }

    [Test]
    public void Each_part_shows_the_dye_in_its_slot_or_else_its_own()
    {
        Start(Choice);
        (Holding(205).db.color_1, Holding(205).db.tex_2) = (0x112233FF, 1);
        Pull(Piece, 0, Stage);
        Go("BtOk", Editor);
        game.Press("BtAppoint");
        game.Pause(1);
        Assert.That(Shown, Is.EqualTo(["112233", Dots, Bare, Bare]));

        // The row is red, red, three yellows and sky.
        Pull(Dye, 0, Slot(4));
        Assert.That(IsOkOn, Is.False, "the yukata has no fifth part");
        Pull(Dye, 2, Slot(0));
        Pull(Dye, 0, Slot(0));
        Pull(Dye, 5, Slot(1));
        Assert.That(Shown, Is.EqualTo([Red, Sky, Bare, Bare]));
        game.Drag(Slot(0), Slot(1));
        Assert.That(Shown, Is.EqualTo([Sky, Red, Bare, Bare]));
        game.Drag(Slot(1), Slot(2));
        Assert.That(Shown, Is.EqualTo([Sky, Dots, Red, Bare]));
        game.Press("BtRandom");
        game.Press("BtAppoint");
        game.Pause(0.2f);
        Assert.That(DyesOn, Is.EqualTo([false, true, true, true, true, false]));

        game.Drag(Slot(0), Slot(0) + new Vector2(0, 80));
        Assert.That(Shown[0], Is.EqualTo(Sky));
        game.Drag(Slot(0), Slot(0) + new Vector2(0, 81));
        Assert.That((Shown[0], IsOkOn), Is.EqualTo(("112233", true)));
        game.Drag(Slot(2), Stage);
        Assert.That((IsOkOn, DyesOn.All(on => on)), Is.EqualTo((false, true)));
    }

    [Test]
    public void A_dye_that_is_dropped_before_the_model_has_come_is_shown_on_it()
    {
        Start(Choice);
        var preview = new DyeViewCharacter();
        preview.Setup(Camera);
        Holding(305).db.tex_1 = 2;
        preview.Load(Holding(305));
        preview.Load(Holding(205));
        preview.SetCustomColor(2, VeskDefine.CreatePatternAssetPath(1));
        game.Pause(1);
        Assert.That(Shown, Is.EqualTo([Bare, Bare, Dots, Bare]));
        preview.Release();
    }

    [Test]
    public void An_accessory_stands_alone_at_its_own_size_with_the_dye_that_it_has()
    {
        Start(Choice);
        Holding(405).db.tex_2 = 1;
        game.Press("BtFilterChange");
        Pull(Piece, 0, Stage);
        Go("BtOk", Editor);
        game.Press("BtAppoint");
        Pull(Dye, 0, Slot(0));
        Assert.That(Shown[..2], Is.EqualTo([Red, Dots]));
        Assert.That(Camera.HalfHeight, Is.EqualTo(0.115).Within(0.001));
        Assert.That(game.Host.World.FindComponents<VeskCharacterController>(), Is.Empty);
    }

    [Test]
    public void A_model_that_cannot_be_had_leaves_the_stage_empty_and_its_piece_can_still_be_dyed([Values] bool isAccessory)
    {
        Start(Choice);
        Holding(isAccessory ? 405 : 205).master.asset_id_model += "9";
        if (isAccessory) game.Press("BtFilterChange");
        Pull(Piece, 0, Stage);
        Go("BtOk", Editor);
        Pull(Dye, 0, Slot(0));
        game.Pause(1);
        Assert.That(Models, Is.Empty);
        Confirm();
        Go("BtSP_R", Choice);
    }

    [Test]
    public void A_slow_dyeing_is_sent_once_with_part_ids_and_a_stranger_has_no_room()
    {
        Start(Choice);
        var master = Holding(205).master;
        (master.part1, master.part2) = (2, 1);
        Cache.characters!.RemoveAll(friend => friend.master_character.id == 5);
        Pull(Piece, 0, Stage);
        Go("BtOk", Editor);
        Pull(Dye, 0, Slot(0));

        wire.Disturb(DyeCall, Wire.Silence);
        game.Press("BtOk");
        game.Pause(1);
        var ok = Canvas.ToUnits(game.PixelOf("BtQs_R")!.Value);
        game.Click(ok.X, ok.Y);
        game.Click(ok.X, ok.Y);
        game.Pause(2);
        wire.Deliver(wire.SentTo(DyeCall).Single());
        game.WaitUntil(() => game.PixelOf("BtSP_R") != null);
        Assert.That((Holding(205).db.IsSetup(0), Holding(205).db.IsSetup(1)), Is.EqualTo((false, true)));
        Assert.That(Buttons("BtSP_L").Single().Enable, Is.False);
    }

    [Test]
    public void A_refused_dyeing_leaves_the_slots_filled()
    {
        Start(Editor);
        Pull(Dye, 0, Slot(1));
        wire.Disturb(DyeCall, Wire.Refusal("8003"));
        game.Press("BtOk");
        game.Press("BtQs_R");
        game.WaitUntil(() => game.PixelOf("BtQs_C") != null);
        Assert.That((Shown[1], IsOkOn, Holding(205).db.IsSetup(1)), Is.EqualTo((Questions, true, false)));
    }

    [Test]
    public void The_result_leads_to_the_room_of_the_pieces_owner()
    {
        Start(Choice);
        Pull(Piece, 2, Stage);
        Go("BtOk", Editor);
        Pull(Dye, 0, Slot(0));
        Confirm();
        Go("BtSP_L", nameof(eSCENE.S400_3_1_MemberProfile));
        Assert.That(ViewCharacterManager.Instance.GetCharaMain.Controller!.characterID, Is.EqualTo(9));
    }

    [Test]
    public void Only_a_drop_on_the_stage_chooses_and_ten_quick_ones_leave_one_model()
    {
        Start(Choice);
        Pull(Piece, 0, new(0, 100));
        game.Press(Piece, id: 1);
        Assert.That((IsOkOn, Models.Count), Is.EqualTo((false, 0)));

        for (var drop = 0; drop < 10; drop++) game.Drag(PlaceOf(Piece, drop % 2), Stage + new Vector2(100, 0), frames: 2);
        game.Pause(1);
        Assert.That(game.Host.World.FindComponents<VeskCharacterController>().Single().costumeID, Does.StartWith("chr3d_body_20005"));

        game.Press("BT_Common_02_Item", id: 2);
        game.Pause(0.2f);
        Assert.That(Cards(Piece).Select(card => card.Enable), Is.EqualTo([false, true, true]));
        game.Press("BtFilterChange");
        Filter("BT_002_013");
        Assert.That((game.Read("BtFilterChara"), game.Read("Text/StampTxt"), Cards(Piece).Count), Is.EqualTo(("くるみ", "くるみの花かざり", 3)));
        Filter("BT_002_011");
        Assert.That(game.Read("Text/NoClothes"), Does.Contain("キット"));
    }

    [Test]
    public void The_large_stage_turns_and_zooms_within_limits_and_the_rest_of_the_screen_sleeps()
    {
        Start(Editor);
        game.Pause(1);
        Zoom(-2);
        Assert.That(Camera.HalfHeight, Is.EqualTo(1));

        game.Press("BtViewChange");
        game.Pause(0.2f);
        Assert.That((game.PixelOf("BtReturn"), SideMenuManager.Instance.Active), Is.EqualTo(((Vector2?)null, false)));
        Zoom(-2);
        Zoom(13);
        Assert.That(Camera.HalfHeight, Is.EqualTo(0.9).Within(0.001));

        var level = Camera.GameObject.Position.Y;
        game.Drag(new(0, 200), new(90, -200));
        game.Pause(2);
        Assert.That(Vector3.Distance(Camera.GameObject.Position, new(-2, level + 1, 0)), Is.LessThan(0.05));
        game.Press("BtViewChange");
        Go("BtReturn", nameof(S100_Home));

        void Zoom(float notches)
        {
            game.Wheel(Vector2.Zero, notches);
            game.Step(2);
        }
    }

    [Test]
    public void Room_is_bought_for_jewels_and_without_them_the_shop_is_offered()
    {
        Start(Door);
        game.Press("BT_Plus");
        game.Press("BtQs_R");
        game.Expect("ImageText/ImageTxt_UserMaxStain", "45");
        Assert.That((game.Read("ImageText/ImageTxt_UserStain"), Cache.player_pack!.wallet.hasCoins), Is.EqualTo(("15", 900)));

        Cache.player_pack.wallet = new();
        game.Press("BT_Plus");
        Go("BtQsTxt_R", nameof(S109_1_Shop));
    }

    private static Packdata.Costume Holding(int masterID) => Cache.costumes!.Single(holding => holding.master.id == masterID);

    private static Vector2 Slot(int number) => new(-100 + 380 * (number % 2), 150 - 72 * (number / 2));

    private static string LookOf(VeskColorController model, int id)
    {
        var (material, channel) = (model.GetMaterial(id)![0]!, "RGB"[(id - 1) % 3]);
        if (material.GetFloat($"_{channel}_isTexture") == 1 && material.GetTexture($"_Texture_{channel}") is { } tile)
        {
            var colors = tile.Pixels.Chunk(4).Select(pixel => Convert.ToHexString(pixel, 0, 3)).Distinct().ToList();
            return colors is [var plain] ? plain : tile.Name;
        }

        var color = material.GetColor($"_Color_{channel}");
        return color.A == 0 ? Bare : Hex(color.R) + Hex(color.G) + Hex(color.B);

        static string Hex(float share) => $"{(int)MathF.Round(255 * share):X2}";
    }

    private List<SpriteStudioEngineCustomButton> Buttons(string name) =>
        game.Host.World.FindComponents<SpriteStudioEngineCustomButton>().FindAll(button => button.buttonName == name);

    private List<SpriteStudioEngineCustomButton> Cards(string name) =>
        Buttons(name).FindAll(button => button.GameObject.GetComponentAbove<ScrollView>() != null);

    /// <summary>Near its left edge, by which the last card of the row looks in.</summary>
    private Vector2 PlaceOf(string name, int card) => new Vector2(-60, 0) + LayerManager.Instance.WorldToScreenPoint(
        VeskDefine.CAMERA_TYPE.UI, Cards(name).Single(button => button.ButtonID == card).GameObject.Position);

    private void Pull(string name, int card, Vector2 to)
    {
        game.Pause(0.2f);
        game.Drag(PlaceOf(name, card), to);
    }

    private void Confirm()
    {
        game.Press("BtOk");
        game.Press("BtQs_R");
        game.WaitUntil(() => game.PixelOf("BtSP_R") != null);
    }

    private void Filter(string choice)
    {
        game.Press("BtFilterChara");
        game.Press(choice);
        game.Press("BtQs_C");
        game.Pause(1);
    }
}
