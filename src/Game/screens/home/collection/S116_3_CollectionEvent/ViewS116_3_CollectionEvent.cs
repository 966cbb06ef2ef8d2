/*
 * Fills the replay screen's template and keeps the rows it was given, so that a pressed button can
 * be traced back to what it replays.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A friend's name and picture, and a row for each of their stories or chats.</summary>
public sealed class ViewS116_3_CollectionEvent(GameObject root) : TagManager(root, force: true)
{
    public const string Template = "116_3_CollectionEvent";

    private List<TListItem> _m_list = [];

    public static string GetResourceCharaTex(int characterID) => Portrait.Bust(characterID);

    public static string GetResourceCharaTexL(int characterID) => Portrait.Large(characterID);

    public void SetCharaName(string name) => SetText("Text", "Name", name);

    public void SetCharaImage(Sprite? image) => SetImage("Image", "Chara", image);

    public void SetMessangerText() => SetImageCell("txt_menu_title", ViewUICharacterSelect2.ChatTitleCell);

    /// <summary>
    /// The list is kept as well as shown, because GetScenarioButton reads it by position; its order
    /// must stay that of the rows.
    /// </summary>
    public void SetList(List<TListItem> list) =>
        FillList("List", "List", _m_list = list, (row, entry) => row.As<UIStatusAllParamList017>().SetParam(entry));

    /// <summary>
    /// ID 0 is the first row. An ID outside the list throws, as any does before SetList.
    /// </summary>
    public string GetScenarioButton(int buttonID) => _m_list[buttonID]._m_scenarioID;

    /// <summary>A row, and what it replays.</summary>
    public sealed class TListItem : UIStatusAllParamList017.TInfo
    {
        public string _m_scenarioID = "";
    }
}
