using StageSelect;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;

/// <summary>A running quest for the screens that need one when they are opened alone.</summary>
public static class SampleQuest
{
    public const int ID = 4;

    private const int PartySize = 4;

    private static ApiFactory Calls => ApiFactory.getInstance();

    /// <summary>Gives up whatever runs, and starts with the strongest party that the player can make.</summary>
    public static IEnumerator Start(VeskSceneBase scene, int questID = ID)
    {
        var start = Calls.API_QuestStart;
        start.Request.quest_id = questID;
        yield return scene.Fetch(Calls.API_QuestRetire);
        yield return scene.Fetch(Calls.API_MemberList, list => start.Request.members = StrongestParty(list));
        Manager.Reset();
        yield return scene.Fetch(start, reply => Manager.Status._m_character_id = (int)reply.cache.quest_master.required_character);
    }

    private static List<Packdata.QuestParty> StrongestParty(ResponseMemberList list)
    {
        var badges = list.badges.OrderByDescending(badge => badge.status.atk).Select(badge => badge.master_badge).ToList();
        var mains = badges.Where(badge => list.characters.Exists(owned => owned.db_character.character_id == badge.chara_id))
            .DistinctBy(badge => badge.chara_id)
            .Take(PartySize)
            .ToList();
        return [.. mains.Zip(badges.Except(mains), (main, sub) =>
            new Packdata.QuestParty { character_id = (int)main.chara_id, main_badge_id = (int)main.id, sub_badge_id = (int)sub.id })];
    }
}
