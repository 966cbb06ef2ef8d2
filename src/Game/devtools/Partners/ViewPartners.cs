/*
 * Fills one row per friend and can be called again to move the disabled button to a new partner.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The player's friends, of whom the partner cannot be picked again.</summary>
public sealed class ViewPartners(GameObject root) : TagManager(root)
{
    public const string Template = "Partners";

    public void Show(List<Packdata.Character> friends, int partnerID) => FillList("List", "Friends", friends, (row, friend) =>
    {
        row.SetText("Text", "Name", friend.master_character.name);
        // The portrait goes by the master id, while the partner is matched by the db id below; the
        // two must not be swapped.
        row.LoadImage("IMAGE", "Face", Portrait.Small((int)friend.master_character.id));
        row.SetButtonEnable("BT_Friend", friend.db_character.id != partnerID);
    });
}
