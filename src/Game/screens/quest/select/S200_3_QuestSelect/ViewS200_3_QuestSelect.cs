/// <summary>The first panel: the quests, with their cost and rewards.</summary>
public sealed class ViewS200_3_QuestSelect(GameObject root) : QuestListPanel<UIStatusAllParamList015.TInfo>(root)
{
    public const string Template = "200_3_QuestSelect";

    public void SetupList(List<UIStatusAllParamList015.TInfo> rows)
    {
        _m_list = rows;
        FillList("List", "QuestList", rows, (row, quest) => row.As<UIStatusAllParamList015>().SetParam(quest));
        SetActive("Text", "Txt_Empty", rows is []);
        SetStartButton(false);
    }
}
