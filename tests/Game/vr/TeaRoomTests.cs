/*
 * Plays the tea event by turning the head alone: a look at a sign starts it, makes the choices or
 * leads home. SetUp ends with the first line on show. Decide handles the states that wait for the
 * player and NextLine follows the balloon, so a test must call them in the order of the event.
 */
using static VRPairManager.E_EVENT_STATE;

namespace Game.Tests;

public class TeaRoomTests : VrTest
{
    private VRPairManager Director => Game.Host.World.FindComponent<VRPairManager>()!;

    [SetUp]
    public void BeginEvent()
    {
        Start(nameof(TeaRoom));
        LookAt("StartButton");
        Game.WaitUntil(() => Line != null);
    }

    [TestCase("BlackTea", "紅茶派！")]
    [TestCase("RoastedTea", "ほうじ茶派かあ")]
    public void The_event_waits_for_the_gaze_plays_only_the_chosen_branch_and_ends_as_it_began(string button, string answer)
    {
        Assert.That(Vr.IsActivePointer(), Is.False);
        Decide(WAIT_GAZE, "Attention");
        Decide(WAIT_CHOICE, button);

        Assert.That(NextLine(), Does.StartWith(answer));
        Assert.That(NextLine(), Does.StartWith("お湯"));
        // Takes the gaze off the chosen button before the event ends and the start button comes
        // back.
        Head.Angles = Vector3.Zero;
        Assert.That(NextLine(), Is.Null);
        Assert.That((Director.m_objStartButton.IsActive, Vr.IsActivePointer(), Figures.Single().IsActive), Is.EqualTo((true, true, false)));

        Game.Pause(1);
        Assert.That(Vr.GetObjCanvas().FindChild("VR_FadeImage")!.GetComponent<Image>()!.Alpha, Is.Zero);
    }

    [Test]
    public void The_sign_leads_home_in_the_middle_of_a_line_and_leaves_no_figure_or_hidden_ring_behind()
    {
        var figure = Figures.Single();
        LookAt("HomeButton");
        Game.WaitForScene(nameof(S100_Home));

        Assert.That((figure.IsDestroyed, Vr.IsActivePointer(), Vr.IsOn), Is.EqualTo((true, true, false)));
    }

    /// <summary>
    /// First looks straight ahead for three seconds, longer than a sign needs, to show that the
    /// state does not pass by itself. Only then does it look at the button and wait for the state
    /// to change.
    /// </summary>
    private void Decide(VRPairManager.E_EVENT_STATE waiting, string button)
    {
        Game.WaitUntil(() => Director.m_eCurrentState == waiting);
        Head.Angles = Vector3.Zero;
        Game.Pause(3);
        Assert.That((Director.m_eCurrentState, Vr.IsActivePointer()), Is.EqualTo((waiting, true)));
        LookAt(button);
        Game.WaitUntil(() => Director.m_eCurrentState != waiting);
    }

    /// <summary>
    /// Any change counts, also that to null when the balloon goes. The same text twice running
    /// would not be noticed.
    /// </summary>
    private string? NextLine()
    {
        var last = Line;
        Game.WaitUntil(() => Line != last);
        return Line;
    }
}
