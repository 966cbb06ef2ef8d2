using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>What the server said when it closed the quest.</summary>
public sealed class S202_1_ModelStageResult
{
    private S202_1_ModelStageResult(ResponseQuestExec response)
    {
        questCache = response;
        var owner = StatusManager.Instance.SceneData.Quest._m_character_id;
        int[] candidates =
        [
            owner,
            LocalDataUtilty.LoadDataSet(0).party.character_ids.FirstOrDefault(),
            partyMembers.FirstOrDefault()?.db_character.character_id ?? 0,
        ];
        stage_Character_ID = Array.Find(candidates, id => id != 0);
    }

    public enum RESULT_TYPE { Clear = 0, RetReat = 3 }

    public ResponseQuestExec questCache { get; }

    public Packdata.QuestResult? updateResult => questCache.update_result;

    public List<Packdata.Character> partyMembers => updateResult?.members_now ?? [];

    public RESULT_TYPE result_Type => RESULT_TYPE.Clear;

    /// <summary>Who is pictured: the quest's character, or else the first of the party.</summary>
    public int stage_Character_ID { get; }

    public Packdata.Player? playerPack { get; set; } = ApiCaller.Instance.cache.TryGetPlayerPack();

    /// <summary>Of the pictured character; 0 for one who belongs to none.</summary>
    public int SchoolID => (int?)partyMembers.Concat(questCache.user_resources?.characters ?? [])
        .FirstOrDefault(character => character.db_character.character_id == stage_Character_ID)?.master_character.school_id ?? 0;

    /// <exception cref="ApiInvalidCacheException">There is no reply.</exception>
    public static S202_1_ModelStageResult CreateFromResponse(ResponseQuestExec? response) =>
        new(response ?? throw new ApiInvalidCacheException("response invalid"));
}
