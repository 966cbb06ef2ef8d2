using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>On the list of draws, of which there are three.</summary>
public sealed class WheelTests
{
    private static readonly Vector2 Front = new(100, -36);

    private static readonly TestCaseData[] Turns =
    [
        Turn("Nothing", "012012", 3, _ => { }),
        Turn("A flick up from the front button", "120120", 3, game => game.Drag(Front, Front + new Vector2(0, 40))),
        Turn("A flick down from the first", "012012", 2, game => game.Drag(Front, Front - new Vector2(0, 40))),
        Turn("A flick sideways", "012012", 3, game => game.Drag(Front, Front + new Vector2(60, 40))),
        Turn("The mouse wheel, twice in haste", "120120", 3, game =>
        {
            game.Wheel(Front, 1);
            game.Wheel(Front, 1);
        }),
        Turn("A long swipe over a touchpad", "120120", 3, game =>
        {
            for (var frame = 0; frame < 40; frame++) game.Wheel(Front, 0.3f);
        }),
        Turn("A flick under a dialog", "012012", 3, game =>
        {
            DialogManager.Instance.OpenText("", "", null);
            game.Pause(0.5f);
            game.Drag(new Vector2(480, -250), new Vector2(480, -150));
        }),
    ];

    [TestCaseSource(nameof(Turns))]
    public void The_wheel_turns_by_one_and_presses_nothing(Action<TestGame> act, string order, int front)
    {
        using var game = TestGame.Start("S350_1_GachaView");
        var (scene, draws) = (game.Scene<VeskSceneBase>(), ApiCaller.Instance.cache.responseGachaList!.list);
        var view = new TagManager(scene.uiObjTable[ViweS350_1_GachaView.Template]);
        var slots = Enumerable.Range(0, 6).ToList();

        act(game);
        game.Pause(1);

        Assert.That(StatusManager.Instance.SceneData.Gacha._m_gachaID, Is.Null);
        var shown = slots.Select(slot => view.CreateParamTag("LIST", $"Item0{slot}").GetImage("IMAGE", "BANNER"));
        Assert.That(shown, Is.EqualTo(order.Select(index => scene.GetResourceSprite(draws[index - '0'].banner_url))));
        Assert.That(slots.Where(slot => view.IsButtonEnable($"BT_ITEM0{slot}")), Is.EqualTo([front]));
        Assert.That(view.GetPosition("LIST", $"Item0{front}"), Is.EqualTo(Vector2.Zero));
    }

    [TestCase(0)]
    [TestCase(1)]
    public void With_fewer_than_two_draws_the_other_cards_are_empty_and_nothing_turns(int count)
    {
        using var game = TestGame.Start("S350_1_GachaView");
        var view = new ViweS350_1_GachaView(game.Scene<VeskSceneBase>().uiObjTable[ViweS350_1_GachaView.Template]);
        var banner = view.CreateParamTag("LIST", "Item03").GetImage("IMAGE", "BANNER");
        view.SetupLoopList([.. Enumerable.Repeat(new ViweS350_1_GachaView.TListItem("only", "", banner), count)]);
        view.PlayAnimeNext();

        var slots = Enumerable.Range(0, 6).ToList();
        var shown = slots.Select(slot => view.CreateParamTag("LIST", $"Item0{slot}").GetImage("IMAGE", "BANNER"));
        Assert.That(shown.Count(picture => picture == banner), Is.EqualTo(count));
        Assert.That(slots.Count(slot => view.IsButtonEnable($"BT_ITEM0{slot}")), Is.EqualTo(count));
        Assert.That((view.GetIsAnim, view.IsActive("SWIPE", "UP")), Is.EqualTo((false, false)));
    }

    private static TestCaseData Turn(string name, string order, int front, Action<TestGame> act) =>
        new TestCaseData(act, order, front).SetArgDisplayNames(name);
}
