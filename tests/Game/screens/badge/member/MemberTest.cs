/*
 * Gives the member screen tests their scene names, drag gestures and a short text form of the
 * session's team. Go presses a button and waits for the scene it leads to, Agree presses one and
 * answers its question with yes, and Move carries something from one point to another.
 */
using VeskNetwork.Manager;

namespace Game.Tests;

/// <summary>A member screen, with the sample account: it lacks 8, 12 and 15, its team is 5, 6, 7, 9, and nobody wears a badge.</summary>
public abstract class MemberTest : BadgeTest
{
    protected const string Home = nameof(S400_1_1_MemberHome);
    protected const string Profile = nameof(S400_3_1_MemberProfile);
    protected const string TeamEdit = nameof(S400_2_1_TeamEdit);
    protected const string TeamBadges = nameof(S400_5_1_TeamBadgeSet);
    protected const string OwnBadges = nameof(S400_4_1_BadgeChange);
    protected const string AtFirst = "5:0,0 6:0,0 7:0,0 9:0,0";

    protected static ApiCaller Session => ApiCaller.Instance;

    /// <summary>Each of the team in use, with their main and sub badge.</summary>
    protected static string TeamInUse =>
        string.Join(' ', Session.GetQuestPartyList(0).Select(one => $"{one.character_id}:{one.main_badge_id},{one.sub_badge_id}"));

    protected static int Chosen => StatusManager.Instance.SceneData.Member._m_character_id;

    /// <summary>
    /// The part must be visible, as a part without a pixel makes this throw.
    /// </summary>
    protected static Vector2 MiddleOf(GameObject part) => Canvas.ToUnits(HitTest.PixelOf(part)!.Value);

    protected void Go(string button, string scene)
    {
        Game.Press(button);
        Game.WaitForScene(scene);
        Game.Pause(0.5f);
    }

    protected void Agree(string button)
    {
        Game.Press(button);
        Answer("BtQs_R");
    }

    protected bool CanPress(string button) => View.IsButtonEnable(button);

    /// <summary>
    /// The index counts cards in the list and is no character number: card 4 is person 10.
    /// </summary>
    protected Vector2 PersonCard(int index) =>
        MiddleOf(View.GetList("List", "MemberList")!.Content!.Children[index].Children[0].Children[0]);

    protected Vector2 TeamPlace(int index) => MiddleOf(View.GetGameObject("Icon", $"SD_Chara_Icon_0{index}")!.Children[0]);

    /// <summary>
    /// The way first goes 110 units up and then to the target, so even a target at the same height
    /// begins with an upward pull.
    /// </summary>
    protected void Move(Vector2 from, Vector2 to)
    {
        Hold(from, from + new Vector2(0, 110), to);
        LetGo();
    }
}
