using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static VeskSceneDefine;
using Outcome = UIBattleMainResultManager.TYPE;

// The first of the party cheers or laughs it off. A loss is either accepted, which may open another road, or paid to be fought again.
public sealed partial class Battle
{
    private const string Jewels = GameSettings.PaidCurrencyName;

    /// <summary>The ending has begun, by itself or by a press.</summary>
    private bool skip;

    /// <summary>The battle is lost, and what follows from that is not settled yet. Until it is, nobody leaves.</summary>
    private bool owesAnswer;

    private bool awaitsServer;

    private void EndScene()
    {
        if (skip) return;
        skip = true;
        Log.Info("END SCENE");
        replay?.Stop();
        Tween.StopAll(battleCamera);
        skillGroup.SetActive(false);
        effectRoot.SetActive(false);
        HideHitEffects();
        DestroyFighters(but: Leader);
        mainBase.AnimOut();
        mainOneshot.AnimOut();

        var isWon = btlResult.is_win >= 1;
        if (Leader is { } leader)
        {
            leader.GameObject.SetActive(true);
            SetDefaultMotion(leader);
            StartTask(Play(isWon ? Timeline.Win : Timeline.Lose, leader));
        }

        mainResult.Setup(isWon ? Outcome.WIN : Outcome.LOSE);
        mainResult.AnimIn();
        if (isWon) BattleWin();
        else StartTask(BattleLose(btlResult.final_enemy_hp));
    }

    private void BattleWin()
    {
        SoundManager.Instance.playBGM("033_win", volume: 1, fadeIn: false);
        Tween.Move(enemy, new Vector3(20, 0, -5), new TweenTime(0.8f));
    }

    /// <summary>After an answer that led nowhere, such as a call that failed, the question comes again.</summary>
    private IEnumerator BattleLose(int enemyHpLeft)
    {
        SoundManager.Instance.playBGM("035_lose", volume: 1, fadeIn: false);
        owesAnswer = true;
        while (owesAnswer)
        {
            DialogManager.Instance.OpenText(
                "バトルに敗北しました…", $"敵の残りHP={enemyHpLeft}\n {Jewels}１００でコンティニューしますか？",
                "敗北を受け入れる", OnRetireButton, "コンティニュー", OnContinueButton);
            while (DialogManager.Instance.GetActive() || awaitsServer || SceneManager.Instance.IsEntryScene) yield return null;
        }
    }

    private bool OnContinueButton()
    {
        Log.Info("continue!");
        var call = Calls.API_QuestContinue;
        call.AddGameError(Error.TooFewJewelsToContinue, OfferShop);
        Tell(call, CbContinue);
        return true;
    }

    private void CbContinue(ResponseQuestExec reply)
    {
        // The place is kept: past midnight the map asks for the whole walk again, and would begin at its start.
        (Status._m_actionCount, Status._m_battle_continue) = (0, true);
        Status._m_hp = -1;      // the party is healed
        owesAnswer = false;
        Leave();
    }

    private void OfferShop() => DialogManager.Instance.OpenText(
        $"{Jewels}不足", $"所持{Jewels}が不足しています。\nショップに遷移しますか。", "はい", OnShopButton, "いいえ", null);

    private bool OnShopButton()
    {
        Push(eSCENE.S110_1_BillingShop);
        return true;
    }

    private bool OnRetireButton()
    {
        if (quest!.map.FindNode(Status._m_statusID)?.GetLoseNode() is { } road)
        {
            (Status._m_nodeID, owesAnswer) = ($"{road.node_id}", false);
            return true;
        }

        Log.Info("target node not found!");
        Tell(Calls.API_QuestRetire, CbRetireToResult);
        return true;
    }

    private void CbRetireToResult(ResponseQuestExec reply)
    {
        StageSelect.Manager.Reset();
        (nextScene, owesAnswer) = (eSCENE.S100_Home, false);
    }

    private void Tell(ApiBase<RequestNone, ResponseQuestExec> answer, Action<ResponseQuestExec> onSuccess)
    {
        awaitsServer = true;
        SendCovered(answer, onSuccess, onEnd: () => awaitsServer = false);
    }

    private void Leave()
    {
        if (!owesAnswer) Next(nextScene);
    }
}
