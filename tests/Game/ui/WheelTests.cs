using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>On the list of draws, whose three banners are number 2, 3 and 1.</summary>
public sealed class WheelTests
{
    private static readonly Vector2 Front = new(100, -36);

    private static readonly TestCaseData[] Turns =
    [
        Turn("Nothing", "231231", 3, _ => { }),
        Turn("A flick up from the front button", "312312", 3, game => game.Drag(Front, Front + new Vector2(0, 40))),
        Turn("A flick down from the first", "231231", 2, game => game.Drag(Front, Front - new Vector2(0, 40))),
        Turn("A flick sideways", "231231", 3, game => game.Drag(Front, Front + new Vector2(60, 40))),
        Turn("The mouse wheel, twice in haste", "312312", 3, game =>
        {
            game.Wheel(Front, 1);
            game.Wheel(Front, 1);
        }),
        Turn("A flick under a dialog", "231231", 3, game =>
        {
            DialogManager.Instance.OpenNotReady();
            game.Pause(0.5f);
            game.Drag(new Vector2(480, -250), new Vector2(480, -150));
        }),
    ];

    [TestCaseSource(nameof(Turns))]
    public void The_wheel_turns_by_one_and_presses_nothing(Action<TestGame> act, string banners, int front)
    {
        using var game = TestGame.Start("S350_1_GachaView");
        var view = new TagManager(game.Scene<VeskSceneBase>().uiObjTable[ViweS350_1_GachaView.Template]);
        var slots = Enumerable.Range(0, 6).ToList();

        act(game);
        game.Pause(1);

        Assert.That(StatusManager.Instance.SceneData.Gacha._m_gachaID, Is.Null);
        var shown = slots.Select(slot => view.CreateParamTag("LIST", $"Item0{slot}").GetImage("IMAGE", "BANNER")!.Name[^1]);
        Assert.That(string.Concat(shown), Is.EqualTo(banners));
        Assert.That(slots.Where(slot => view.IsButtonEnable($"BT_ITEM0{slot}")), Is.EqualTo([front]));
        Assert.That(view.GetPosition("LIST", $"Item0{front}"), Is.EqualTo(Vector2.Zero));
    }

    private static TestCaseData Turn(string name, string banners, int front, Action<TestGame> act) =>
        new TestCaseData(act, banners, front).SetArgDisplayNames(name);
}
