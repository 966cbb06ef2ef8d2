using static VeskSceneDefine;

// The server does not let everybody in. The stage map, where a quest or the first run would go on, does not exist yet,
// so home clears the way itself: by the title the player would only meet the same refusal again.
public sealed partial class S100_Home
{
    private const string QuestIsRunning = "10010";
    private const string FirstDrawIsDue = "4006";

    private static void CbGameErrorNoUser()
    {
        SceneOffhandClearSet(eSCENE.S106_1_UserName);
        UIConnectionManager.Instance.Close();
    }

    private void CbGameErrorQuestProgress()
    {
        const string question = "中断中のクエストがあります\nつづきは準備中です。リタイアして、ホームに進みますか？";
        UIConnectionManager.Instance.Close();
        DialogManager.Instance.OpenText("クエスト", question, "タイトルへ", CbNextTitle, "リタイア", () =>
        {
            UIConnectionManager.Instance.Open();
            Send(Calls.API_QuestRetire, _ => RequestNetworkAPI());
            return true;
        });
    }

    // With the first of the choices, as the server draws for a newcomer. A second refusal is told as an error, so this cannot loop.
    private void CbGameErrorTutorialBadgeNotDone() => Send(Calls.API_GetTutorialCharaSelectInfo, choices =>
    {
        var draw = Calls.API_TutorialGacha;
        draw.Request.character_id = (int)(choices.character_masters.FirstOrDefault()?.id ?? 0);
        hasDrawn = true;
        Send(draw, _ => RequestNetworkAPI());
    });
}
