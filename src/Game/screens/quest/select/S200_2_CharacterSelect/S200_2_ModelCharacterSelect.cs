/*
 * Sorts the player's characters into a table by school and place, each with the quests that
 * require them. CreateFromResponse gives a filled model: it sets both replies, then runs
 * BuildMemberList, without which GetMember finds nobody.
 */
using VeskNetwork.Api.Instance;

/// <summary>The characters whom the player has met, by school and place, each with their quests.</summary>
public sealed class S200_2_ModelCharacterSelect
{
    private const int Places = ViewS200_2_CharacterSelect.SCHOOL_MEMBER_MAX;

    /// <summary>
    /// Runs parallel to localMember: the same index holds a school's id and its row. An unknown
    /// school has index -1, for which GetMember returns null.
    /// </summary>
    private readonly List<int> schoolList = [];
    private readonly List<TMemberInfo?[]> localMember = [];

    public required ResponseMemberList memberList { get; init; }

    public required ResponseQuestList questList { get; init; }

    public static S200_2_ModelCharacterSelect CreateFromResponse(ResponseMemberList members, ResponseQuestList quests)
    {
        var model = new S200_2_ModelCharacterSelect { memberList = members, questList = quests };
        model.BuildMemberList();
        return model;
    }

    /// <summary>Null for somebody not yet met.</summary>
    public TMemberInfo? GetMember(int schoolID, int place) => localMember.ElementAtOrDefault(schoolList.IndexOf(schoolID))?[place];

    private static List<Packdata.Quest> CreateQuestList(uint characterID, List<Packdata.Quest> quests) =>
        quests.FindAll(quest => quest.master_quest.required_character == characterID);

    private void BuildMemberList()
    {
        foreach (var school in memberList.characters.GroupBy(character => (int)character.master_character.school_id))
        {
            var places = new TMemberInfo?[Places];
            foreach (var character in school)
            {
                var id = character.master_character.id;
                // Id 1 lands on place 0, id Places on the last, and Places + 1 on 0 again. Within
                // one school, a later character with the same place replaces the earlier.
                places[(id - 1) % Places] = new TMemberInfo(
                    ParamUtility.GetConvertCharaData(character),
                    CreateQuestList(id, questList.new_quests),
                    CreateQuestList(id, questList.progress));
            }

            schoolList.Add(school.Key);
            localMember.Add(places);
        }
    }

    /// <summary>A character with their quests: those never finished, and the others.</summary>
    public sealed record TMemberInfo(Packdata.Member member, List<Packdata.Quest> questList_New, List<Packdata.Quest> questList_Pro);
}
