/*
 * Gives the view tests a running game, a wire whose requests they can hold or refuse, and short
 * ways to the head, the figures and the line on show. A test has to call Start before it uses
 * them, since they read the current game, and TearDown disposes of it.
 */
using static VrModeManager;

namespace Game.Tests;

/// <summary>A game with a wire to disturb, and a player who looks at things.</summary>
public abstract class VrTest
{
    protected TestGame Game { get; private set; } = null!;

    protected Wire Wire { get; private set; } = null!;

    protected static VrModeManager Vr => VrModeManager.Instance;

    protected static GameObject Head => Vr.GetObjCamera();

    protected List<VeskCharacterController> Figures => Game.Host.World.FindComponents<VeskCharacterController>(includeInactive: true);

    /// <summary>Null while no balloon is shown.</summary>
    protected string? Line => Game.Host.World.FindComponent<VrBalloon>()?.words.Value;

    [TearDown]
    public void EndGame() => Game.Dispose();

    /// <summary>
    /// The wire exists before the game and is handed to it, so even the first requests pass through
    /// it.
    /// </summary>
    protected void Start(string scene)
    {
        Wire = new Wire();
        Game = TestGame.Start(new TestGame.Setup { Scene = scene, Wire = Wire });
    }

    protected void Start(string scene, VR_TYPE view)
    {
        Start(scene);
        Vr.SetVRType(view);
        Vr.SetVRMode(true);
    }

    /// <summary>
    /// The angles are worked out from where the head is now; the object must exist by that name.
    /// </summary>
    protected static void LookAt(string name) => Head.Angles = Angles.Facing(GameObject.Find(name)!.Position - Head.Position);
}
