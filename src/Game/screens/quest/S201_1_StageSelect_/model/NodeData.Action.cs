using StageSelect.Sound;

namespace StageSelect;

// What happens at a place.
public sealed partial class NodeData
{
    /// <summary>In a history entry, it marks a place that is passed without a visit.</summary>
    private const string NoStory = "0";

    private const float BannerSeconds = 1.5f;

    /// <summary>What a visit asks of the walk.</summary>
    public enum ActionResult { None, ChangingScene, DisplayTalkOptions }

    private static S201_1_StageSelect_ Scene => S201_1_StageSelect_.Instance!;

    /// <summary>One call of the visit to the present place. A talk with a battle takes two.</summary>
    public ActionResult Action()
    {
        if (result.chests is [] && !HasBattle && result.scenario_id == NoStory) return ActionResult.None;

        var place = CurrentData;
        Status._m_actionCount++;
        (Status._m_statusID, Status._m_enemyID, Status._m_scenarioID) = (place.node_id, place.enemy_id, place.scenario_id);
        Status._m_battle = new SceneStatusQuest.Battle(place.battle ?? new());
        if (place.scenario_id == S203_1_Adventure.FirstStory) StatusManager.Instance.SceneData.Tutorial.Setup();

        prevActinType = Current.GetActinType(Status._m_actionCount);
        return prevActinType switch
        {
            Node.ActinType.Talk => Talk(),
            Node.ActinType.Battle => Battle(),
            Node.ActinType.Present => Present(),
            Node.ActinType.HPRecovery => Recover(),
            Node.ActinType.End or Node.ActinType.Goal => Finish(),
            // The story has named no road, and the server waits for one.
            _ when place.Type == NodeType.TalkBranch && resultHistory.Count == 0 => ActionResult.DisplayTalkOptions,
            _ => Done(),
        };
    }

    private ActionResult Done()
    {
        // Its roads are shown only to those who come from the battle.
        if (!CurrentData.IsBattleBranch()) Manager.NotePlace();
        return ActionResult.None;
    }

    private static void ShowEffect(string name, Node node) => Manager.Instance!.MapEffect.Create(name, node.GameObject.LocalPosition);

    private static IEnumerator LeaveAfterBanner()
    {
        yield return Wait.Seconds(BannerSeconds);
        Scene.ChangeSceneToResult();
    }

    private ActionResult Talk()
    {
        ShowEffect(MapEffect.Talk, Current);
        SE.Play(SE.Talk);
        // The first run goes on from its story, and has no button to leave.
        var mayPass = Setting.SkipReadTalk && !StatusManager.Instance.SceneData.Tutorial.isTutorial;
        if (mayPass && Manager.AlreadyRead(Status._m_character_id, CurrentData.scenario_id))
            return CurrentData.Type == NodeType.TalkBranch ? ActionResult.DisplayTalkOptions : ActionResult.None;

        Scene.ChangeSceneToTalk();
        return ActionResult.ChangingScene;
    }

    private ActionResult Battle()
    {
        var branchesByResult = CurrentData.links.Exists(link => link.condition.required_battle_result > 0);
        Debug.Log($"battleBranchNode: {branchesByResult}");
        (Status._m_hp, Status._m_battle_loss_check) = (result.hp, !branchesByResult);
        SE.Play(SE.Battle);
        Scene.ChangeSceneToBattle();
        return ActionResult.ChangingScene;
    }

    private ActionResult Present()
    {
        ShowEffect(MapEffect.Present, Current);
        SE.Play(SE.Find);
        SystemVoice.Play(SystemVoice.Present);
        return ActionResult.None;
    }

    private ActionResult Recover()
    {
        Scene.SetHP(Status._m_hp = result.hp);
        ShowEffect(MapEffect.Recovery, Current);
        SE.Play(SE.Find);
        return ActionResult.None;
    }

    private ActionResult Finish()
    {
        var manager = Manager.Instance!;
        Manager.Reset();
        manager.player.GameObject.SetActive(false);
        manager.ShowLoopEffect($"#{CurrentData.hierarchy:D4}");
        SE.Play(SE.Goal);
        manager.StartTask(LeaveAfterBanner());
        return ActionResult.ChangingScene;
    }
}
