/*
 * Gives each test a fresh game and ends it afterwards. Build turns the callback of the character
 * manager into a return value by running the game until the answer is there. Visible and Roots
 * search the world each time they are read, so they show the present state.
 */
namespace Game.Tests;

/// <summary>A game with an empty screen, to build characters in.</summary>
public abstract class CharacterTest
{
    protected TestGame Game { get; private set; } = null!;

    /// <summary>Everything that would be drawn.</summary>
    protected List<ModelRenderer> Visible => Game.Host.World.FindComponents<ModelRenderer>().FindAll(part => FadeOf(part) > 0);

    /// <summary>
    /// Includes inactive figures, so that a hidden leftover is found too.
    /// </summary>
    protected List<VeskCharacterController> Roots => Game.Host.World.FindComponents<VeskCharacterController>(includeInactive: true);

    [SetUp]
    public void StartGame() => Game = TestGame.Start();

    [TearDown]
    public void EndGame() => Game.Dispose();

    internal static float FadeOf(ModelRenderer part) => part.Materials[0].GetFloat("_Fade");

    protected static ModelRenderer Part(VeskCharacterController figure, string name) =>
        figure.GameObject.FindBelow(name)!.GetComponent<ModelRenderer>()!;

    /// <returns>Null after a failure.</returns>
    protected VeskCharacterController Build(int id, int costume = 0, int[]? accessories = null, int hair = 0, bool isCostumeChange = false)
    {
        List<GameObject?> answers = [];
        VeskCharacterManager.Instance.BuildCharacter(id, costume, accessories, hair, answers.Add, isCostumeChange: isCostumeChange);
        // A null answer also fills the list, so a failed build ends the wait.
        Game.WaitUntil(() => answers is not []);
        return answers.Single()?.GetComponent<VeskCharacterController>()!;
    }
}
