using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>A screen of the badge counter, with the sample account: 30 badges, number 1 at its top level, number 3 protected.</summary>
public abstract class BadgeTest
{
    protected static readonly Vector2 Tray = new(0, 60);

    protected static ApiCache Cache => ApiCaller.Instance.cache;

    protected static int Coins => Cache.player_pack!.db_player.credit;

    protected static bool IsDialogOpen => DialogManager.Instance.GetActive();

    protected TestGame Game { get; private set; } = null!;

    protected Wire Wire { get; private set; } = null!;

    protected TagManager View => new(Game.Scene<VeskSceneBase>().uiObjTable.GetAt(0).Value);

    protected SpriteStudioEngineCustomScrollRect List => View.GetList("List", "BadgeList")!;

    /// <summary>The copy under the pointer: the one icon that lies directly on the layer.</summary>
    protected static GameObject? Copy =>
        LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI).Children.SingleOrDefault(child => child.Name.StartsWith("ALL_PARA_BADGE"));

    [TearDown]
    public void StopGame() => Game.Dispose();

    protected static Packdata.Badge? Owned(int id) => ParamUtility.GetPackDataBadge(id, Cache.badges!);

    /// <summary>The badge whose picture an icon shows; 0 for a hidden icon.</summary>
    protected static int IdOf(UIStatusAllParamBadge icon) => icon.GetRootObject() is not { ActiveSelf: true } ? 0
        : (int)Cache.badges!.Single(badge => Shows(icon, badge)).master_badge.id;

    protected static UIStatusAllParamBadge IconOn(GameObject? root)
    {
        var icon = TagManager.Bind<UIStatusAllParamBadge>(root);
        icon.InitButton(root);
        return icon;
    }

    protected static Vector2 PointOf(TagManager icon) =>
        Canvas.ToUnits(HitTest.PixelOf(icon.GetButtonGameObject(UIStatusAllParamBadge.BUTTON_NAME)!)!.Value);

    protected void Start(string scene)
    {
        Wire = new Wire();
        Game = TestGame.Start(new TestGame.Setup { Scene = scene, Wire = Wire });
        Game.Pause(1);
    }

    protected UIStatusAllParamBadge Card(int index) => IconOn(List.Content!.Children[index].Children[0]);

    protected UIStatusAllParamBadge CardOf(int id) =>
        Enumerable.Range(0, List.itemMax).Select(Card).Single(card => Shows(card, Owned(id)!));

    /// <summary>Scrolls to a card and pulls it straight up, and then to a point.</summary>
    protected void Pull(UIStatusAllParamBadge card, Vector2? to = null)
    {
        var index = card.GetButtonObject(UIStatusAllParamBadge.BUTTON_NAME)!.ButtonID;
        List.NormalizedPosition = new Vector2(index / (List.itemMax - 1f), 0);
        Game.Step(2);
        var from = PointOf(card);
        Hold(from, from + new Vector2(0, 100), to ?? Tray);
        LetGo();
    }

    /// <summary>Presses at the first point and moves through the others.</summary>
    protected void Hold(params Vector2[] way)
    {
        Game.Host.Input.Press(Canvas.ToPixels(way[0]));
        Game.Step();
        MoveTo(way[1..]);
    }

    protected void MoveTo(params Vector2[] way)
    {
        foreach (var point in way)
        {
            Game.Host.Input.Move(Canvas.ToPixels(point));
            Game.Step();
        }
    }

    protected void LetGo()
    {
        Game.Host.Input.Release(Game.Host.Input.PointerPosition);
        Game.Step(2);
    }

    protected void Sort(string button, params int[] choices)
    {
        Game.Press(button);
        foreach (var choice in choices) Game.Press($"BT_002_{choice:D3}");
        Answer("BtQs_C");
    }

    protected void Answer(string button)
    {
        Game.Press(button);
        Game.Pause(1);
    }

    private static bool Shows(UIStatusAllParamBadge icon, Packdata.Badge badge) =>
        icon.GetImage() is { } picture && picture == TagManager.GetResourceSprite(badge.master_badge.asset_id);
}
