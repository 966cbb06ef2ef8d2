/*
 * Registers the name from the inherited entry window as the player's nickname and then branches on
 * the tutorial question. Submit sends the player update; only its success closes the window and
 * opens the dialog, and each answer writes the shared tutorial status before it asks for the next
 * scene.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

/// <summary>A newcomer types what their friends are to call them, and chooses whether to play the tutorial.</summary>
public sealed class S106_1_Nickname() : NameEntryScene(
    "ニックネームを登録", "友だちには、なんと呼ばれたいですか？", VeskDefine.NICKNAME_LEN_MIN, VeskDefine.NICKNAME_LEN_MAX)
{
    protected override void Submit(string name) => CbEventChangeNickName(name);

    private void CbEventChangeNickName(string nickname)
    {
        var api = Calls.API_PlayerUpdate;
        api.Request.nickname = nickname;
        api.AddGameError(Error.NameTooShort, () => FuncGameErrorNameTooShort(viewInput));
        Send(api, CbNickNameSuccess);
    }

    private void CbNickNameSuccess(ResponsePlayerUpdate response)
    {
        viewInput.AnimOut();
        UIConnectionManager.Instance.Close();
        Log.Info("change scene to character select");
        DialogManager.Instance.OpenText(
            "チュートリアル", "チュートリアルをスキップしますか？", "スキップしない", CbTutorialNoSkip, "スキップする", CbTutorialSkip);
    }

    private bool CbTutorialNoSkip()
    {
        // Keeping the tutorial leads to stage select, so the flag and the stage manager are set
        // before the change; skipping goes to character select instead.
        StatusManager.Instance.SceneData.Tutorial.isTutorial = true;
        StageSelect.Manager.Rewind();
        Next(eSCENE.S201_1_StageSelect_);
        return true;
    }

    private bool CbTutorialSkip()
    {
        StatusManager.Instance.SceneData.Tutorial.GiveUp();
        Next(eSCENE.S106_2_CharaSelect8);
        return true;
    }
}
