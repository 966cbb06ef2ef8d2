using StageSelect;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>A running quest for the screens that need one when they are opened alone.</summary>
public static class SampleQuest
{
    public const int ID = 4;

    private const int PartySize = 4;

    private static ApiFactory Calls => ApiFactory.getInstance();

    /// <summary>Gives up whatever runs, and starts with the strongest party that the player can make.</summary>
    public static IEnumerator Start(VeskSceneBase scene, int questID = ID, string helperKey = "") =>
        Begin(scene, questID, helperKey, StrongestParty);

    /// <summary>As <see cref="Start"/>, with a helper, and as if the map had just come to the first battle.</summary>
    public static IEnumerator StartAtBattle(VeskSceneBase scene, int questID)
    {
        var helperKey = "";
        yield return scene.Fetch(Calls.API_FollowList, list => helperKey = list.recommends[0].cache_key);
        yield return Start(scene, questID, helperKey);
        ComeToBattle();
    }

    /// <summary>As <see cref="StartAtBattle"/>, with one friend who cannot win it, and no jewels left to fight it again.</summary>
    public static IEnumerator StartAtDefeat(VeskSceneBase scene, int questID)
    {
        yield return Begin(scene, questID, helperKey: "", list => [new() { character_id = list.characters[0].db_character.character_id }]);
        Pending<ResponseQuestExec> rematch;
        do yield return rematch = ApiCaller.Instance.Ask(Calls.API_QuestContinue);
        while (rematch.Value != null);
        ComeToBattle();
    }

    private static IEnumerator Begin(
        VeskSceneBase scene, int questID, string helperKey, Func<ResponseMemberList, List<Packdata.QuestParty>> chooseParty)
    {
        var start = Calls.API_QuestStart;
        (start.Request.quest_id, start.Request.cache_key) = (questID, helperKey);
        yield return scene.Fetch(Calls.API_QuestRetire);
        yield return scene.Fetch(Calls.API_MemberList, list => start.Request.members = chooseParty(list));
        Manager.Reset();
        yield return scene.Fetch(start, reply => Manager.Status._m_character_id = (int)reply.cache.quest_master.required_character);
    }

    private static void ComeToBattle()
    {
        var quest = ApiCaller.Instance.cache.responseQuestExec!.cache;
        var place = quest.FindQuestNodeFromList(quest.history.First(step => step.battle != null).node_id)!;
        (Manager.Status._m_statusID, Manager.Status._m_actionCount) = (place.node_id, place.IsTalk() ? 2 : 1);
        Manager.Status._m_battle = new(place.battle!);
    }

    private static List<Packdata.QuestParty> StrongestParty(ResponseMemberList list)
    {
        var badges = list.badges.OrderByDescending(badge => badge.status.atk).Select(badge => badge.master_badge).ToList();
        var mains = badges.Where(badge => list.characters.Exists(owned => owned.db_character.character_id == badge.chara_id))
            .DistinctBy(badge => badge.chara_id)
            .Take(PartySize)
            .ToList();
        var subs = badges.Except(mains).Select(badge => (int)badge.id).ToList();
        return [.. mains.Select((main, place) => new Packdata.QuestParty
        {
            character_id = (int)main.chara_id, main_badge_id = (int)main.id, sub_badge_id = subs.ElementAtOrDefault(place),
        })];
    }
}
