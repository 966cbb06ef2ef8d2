/// <summary>The school pages, whose cards show only names.</summary>
public sealed class ViewUICharacterSelect8(GameObject root) : SchoolPagesView(root, UIStatusAllParamBadge004.eMODE.COMMON)
{
    public const string Template = "106_2_CharaSelect8";

    public void AnimIn() => SlideIn();

    public void AnimOut() => SlideOut();

    public void SetCharacterListActive(bool active) => SetActive("List", "CharaList", active);
}
