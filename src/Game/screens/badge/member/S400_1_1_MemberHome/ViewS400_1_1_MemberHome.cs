/// <summary>The school pages, whose cards show strength and badges.</summary>
public sealed class ViewS400_1_1_MemberHome : SchoolPagesView
{
    public ViewS400_1_1_MemberHome(GameObject root) : base(root, UIStatusAllParamBadge004.eMODE.MEMBER) =>
        SetActive("PARAM", "ALL_PARA_002", false);
}
