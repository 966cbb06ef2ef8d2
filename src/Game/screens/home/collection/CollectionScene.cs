using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

/// <summary>A screen of the collection that shows the player's friends. It goes home if the day's turn has made it forget them.</summary>
public abstract class CollectionScene : VeskSceneBase
{
    protected static SceneStatusCollection Status => StatusManager.Instance.SceneData.Collection;

    /// <summary>The player is on the way to the chats, or was so last.</summary>
    protected static bool IsForChats => Status._m_sceneEntry == eSCENE.S701_1_Messenger;

    /// <summary>On the way to the chats it has only the friends.</summary>
    protected ModelS116_3_CollectionEvent stories { get; private set; } = null!;

    protected ModelItemFlag flagModel { get; private set; } = null!;

    /// <summary>Whether a story list that the cache still has will do.</summary>
    protected virtual bool TakesCachedStories => true;

    protected virtual bool NeedsStories => !IsForChats;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("ResponseAdventureList result");
        response.Dump();
        stories = stories with { response = (ResponseAdventureList)response };
        APIRequestComplete = true;
    }

    protected sealed override void RequestNetworkAPI()
    {
        if (CachedOrHome(Cache.TryGetPlayerPack()) == null || CachedOrHome(Cache.characters) is not { } held) return;
        (stories, flagModel) = (ModelS116_3_CollectionEvent.CreateModel(new(), held), ModelItemFlag.CreateModel(Cache.flags, held));
        if (NeedsStories) CachedOrSend(TakesCachedStories ? Cache.responseAdventureList : null, Calls.API_AdventureList, CbRequestSuccess);
        else APIRequestComplete = true;
    }
}
