using VeskNetwork.Api;
using VeskNetwork.Api.Instance;

/// <summary>A screen about the player's people. Each begins with the member list.</summary>
public abstract class MemberScene<TModel> : VeskSceneBase where TModel : MemberModel, new()
{
    protected const int VOICE_CATEGORY = 3;

    protected TModel model { get; private set; } = null!;

    protected static SceneStatusMember Record => StatusManager.Instance.SceneData.Member;

    public override void CbRequestSuccess(ResponseBase response)
    {
        response.Dump();
        model = new TModel { response = (ResponseMemberList)response, localData = LocalDataUtilty.LoadDataSet(0).Copy() };
        APIRequestComplete = true;
    }

    protected override void RequestNetworkAPI() => CachedOrSend(Cache.TryGetResponseMemberList(), Calls.API_MemberList, CbRequestSuccess);

    /// <summary>Whom the screen before has chosen. If that is nobody whom the player has, the partner is chosen from now on.</summary>
    protected Packdata.Character TakeChosenCharacter()
    {
        var character = model.CharacterOrPartner(Record._m_character_id);
        Record._m_character_id = (int)character.master_character.id;
        return character;
    }
}
