using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The player's friends, of whom the partner cannot be picked again.</summary>
public sealed class ViewPartners(GameObject root) : TagManager(root)
{
    public const string Template = "Partners";

    public void Show(List<Packdata.Character> friends, int partnerID) => FillList("List", "Friends", friends, (row, friend) =>
    {
        row.SetText("Text", "Name", friend.master_character.name);
        row.LoadImage("IMAGE", "Face", $"2DCharacter/Character_s/chara_s_{friend.master_character.id:000}");
        row.SetButtonEnable("BT_Friend", friend.db_character.id != partnerID);
    });
}
