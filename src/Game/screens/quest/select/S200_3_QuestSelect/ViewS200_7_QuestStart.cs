/// <summary>The last panel: what was chosen, and the AP before and after.</summary>
public sealed class ViewS200_7_QuestStart(GameObject root) : QuestPanel(root)
{
    public const string Template = "200_7_QuestStart";

    private int cost;

    /// <param name="friend">Null for going without a helper.</param>
    public void SetParam(UIStatusAllParamList015.TInfo quest, UIStatusAllParamList016.TInfo? friend, int ap)
    {
        CreateParamTag<UIStatusAllParamList015>().SetParam(quest);
        CreateParamTag<UIStatusAllParamList016>().SetParam(friend);
        cost = Math.Abs(quest._m_use_ap);
        SetAP(ap);
    }

    /// <summary>AP comes back, or is refilled, while the panel is shown too.</summary>
    public void SetAP(int ap)
    {
        SetNumber("BEGIN", ap);
        SetNumber("END", ap - cost);
    }
}
