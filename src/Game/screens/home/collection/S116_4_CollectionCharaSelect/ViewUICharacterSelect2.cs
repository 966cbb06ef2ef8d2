/// <summary>The wheel of schools under a title. A pick outlasts a turn.</summary>
public sealed class ViewUICharacterSelect2 : SchoolWheelView
{
    public const string Template = "106_3_CharaSelect2";

    /// <summary>In the set txt_menu_title.</summary>
    public const int ChatTitleCell = 11;

    public ViewUICharacterSelect2(GameObject root) : base(root) => SetButtonActive("BT_HELP", false);

    public void SetMessangerText() => SetImageCell("txt_menu_title", ChatTitleCell);

    public void SetListActive(bool active) => _m_listTag.SetActive(active);
}
