using VeskNetwork.Api;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>Gives each test the sample player's game, and the wire to its server.</summary>
public abstract class HomeTest
{
    protected const string Home = nameof(S100_Home);
    protected const string Balloon = "Scenario/ScenarioText";

    protected TestGame game = null!;
    protected Wire wire = null!;

    private DirectoryInfo folder = null!;

    protected CommunicationManager People => game.Scene<S100_Home>().condition;

    [SetUp]
    public void MakeFolder() => folder = Directory.CreateTempSubdirectory("solumea-test-");

    [TearDown]
    public void EndGame()
    {
        game?.Dispose();
        game = null!;
        folder.Delete(recursive: true);
    }

    protected static IEnumerable<string> LinesOf(CommunicationCharacter speaker, params string[] tags) =>
        from row in TestGame.Sources.Table("content/world/lines.tsv")
        where row["id"] == $"{speaker._m_charaID}" && tags.Contains(row["tag"])
        select row["line"].Replace("ニックネーム", "dummy");

    /// <summary>Waits for one of the speaker's greetings for the evening.</summary>
    protected void ExpectGreeting(CommunicationCharacter speaker)
    {
        var greetings = LinesOf(speaker, "greet_evening_normal").ToList();
        game.WaitUntil(() => greetings.Contains(game.Read(Balloon) ?? ""), "a greeting");
    }

    /// <summary>A second game of one test finds the files of the first.</summary>
    protected void Start(string scene = Home, Func<TestGame.Setup, TestGame.Setup>? change = null)
    {
        wire = new Wire();
        var setup = new TestGame.Setup { Scene = scene, Folder = folder.FullName, Wire = wire };
        game = TestGame.Start(change?.Invoke(setup) ?? setup);
    }

    protected void GoTo(eSCENE scene)
    {
        game.Scene<VeskSceneBase>().Next(scene);
        game.WaitUntil(() => VeskGame.RunningScene == null);
        game.WaitForScene($"{scene}");
    }

    /// <summary>Answers a path in the server's place.</summary>
    protected void Answer(string path, ResponseBase reply) => wire.Disturb(path, request =>
        request.Answer(200, ApiFactory.getInstance().API_Home.GetEncryptedPayload(Json.Write(reply))));

    /// <summary>Waits for a dialog with these words.</summary>
    protected void ExpectDialog(string words) => game.WaitUntil(
        () => DialogManager.Instance.GetActive() && DialogTexts().Exists(text => text.Contains(words)), $"a dialog with {words}");

    protected static List<string> DialogTexts() =>
        DialogManager.Instance.Window!.GetComponentsBelow<Text>().ConvertAll(text => text.Value ?? "");

    /// <summary>What the rows in view show at this part.</summary>
    protected List<string> Rows(string part)
    {
        game.Pause(1);
        return ShownParts.FindAll(part).ConvertAll(ShownParts.Read);
    }

    protected void ChooseTab(int index) => game.Press(SpriteStudioEngineCustomSwitchTab.TabButtonName, id: index);

    /// <summary>Presses a button that leads to another screen.</summary>
    protected void Go(string button, string scene)
    {
        game.Press(button);
        game.WaitForScene(scene);
    }

    protected void ChooseInMenu(string entry, string scene)
    {
        game.Press("BT_Home_Menu");
        Go(MainMenuManager.GetButtonIndex($"BT_Menu_{entry}")!, scene);
    }

    protected void TouchHead(CommunicationCharacter person) => game.Click(person.Position.X * Canvas.Size.Y, 30);

    protected void TouchBody(CommunicationCharacter person) => game.Click(person.Position.X * Canvas.Size.Y, -120);
}
