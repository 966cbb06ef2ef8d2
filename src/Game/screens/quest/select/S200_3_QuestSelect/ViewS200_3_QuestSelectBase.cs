/// <summary>What stays while the panels change: the character with their crest, and the player's level and AP.</summary>
public sealed class ViewS200_3_QuestSelectBase : QuestStatusView
{
    public const string Template = "200_4_QuestSelectBase";

    public ViewS200_3_QuestSelectBase(GameObject root) : base(root) => HideIfPresent("DECO", "DECO_KOSYO");

    public void SetCharaImage(Sprite? image) => SetImage("IMAGE", "CHARA", image);

    public void SetCharaName(string? name) => SetText("Text", "CharaName", name);

    public void ChangeSchoolSimbol(int schoolID) => SetImageCell("ico_schoolSimbol", schoolID - 1);
}
