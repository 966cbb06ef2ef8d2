using VeskNetwork.Api;
using static VeskSceneDefine;

/// <summary>A screen of the collection that shows the player's friends. It goes home if the day's turn has made it forget them.</summary>
public abstract class CollectionScene : VeskSceneBase
{
    protected static SceneStatusCollection Status => StatusManager.Instance.SceneData.Collection;

    /// <summary>The player is on the way to the chats, or was so last.</summary>
    protected static bool IsForChats => Status._m_sceneEntry == eSCENE.S701_1_Messenger;

    protected List<Packdata.Character> characters { get; private set; } = [];

    /// <summary>Empty on the way to the chats.</summary>
    protected List<MasterData.Adventure> adventures { get; private set; } = [];

    protected ModelItemFlag flagModel { get; private set; } = null!;

    /// <summary>Whether a story list that the cache still has will do.</summary>
    protected virtual bool TakesCachedStories => true;

    protected virtual bool NeedsStories => !IsForChats;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("ResponseAdventureList result");
        response.Dump();
        adventures = ((VeskNetwork.Api.Instance.ResponseAdventureList)response).adventures;
        APIRequestComplete = true;
    }

    /// <summary>Empty for somebody whom the player has not met.</summary>
    protected string NameOf(int characterID) => ViewCharacterManager.GetCharacterPack(characters, characterID)?.master_character.name ?? "";

    protected sealed override void RequestNetworkAPI()
    {
        if (CachedOrHome(Cache.TryGetPlayerPack()) == null || CachedOrHome(Cache.characters) is not { } held) return;
        (characters, flagModel) = (held, ModelItemFlag.CreateModel(Cache.flags, held));
        if (NeedsStories) CachedOrSend(TakesCachedStories ? Cache.responseAdventureList : null, Calls.API_AdventureList, CbRequestSuccess);
        else APIRequestComplete = true;
    }
}
