using ZevLib;
using static VeskSceneDefine;

/// <summary>Leads to giving praise and to getting it.</summary>
public sealed class S803_1_1_EvaluationHome() : MyRoomScene("803_1_1_EvaluationHome")
{
    protected override void LoadFinish() => HideMarks("BT_EvaluationHome_Evaluation", "BT_EvaluationHome_BeEvaluation");

    protected override void InitFinish() => PlacePartner(x: 0.2f);

    protected override bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_EvaluationHome_Return": Pop(); return true;
            case "BT_EvaluationHome_Evaluation": Push(eSCENE.S803_1_2_Evaluation); return true;
            case "BT_EvaluationHome_BeEvaluation": Push(eSCENE.S803_1_7_BeEvaluation); return true;
            default: return false;
        }
    }
}
