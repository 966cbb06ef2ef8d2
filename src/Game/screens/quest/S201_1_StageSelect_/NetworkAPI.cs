/*
 * Fetches quest data as Pending results for the caller to wait on. The server calls meet in Ask,
 * which wraps a cached response in a Pending that is already finished, or else sends the request
 * through ApiCaller. LocalQuestCacheAsync stays off the network and reads a response from JSON
 * that the caller supplies.
 */
using System.Text.Json;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

namespace StageSelect;

/// <summary>
/// What the map asks of the server. The screen tells the player about network trouble, which fails a result with a
/// <see cref="NoAnswerException"/>; every other error is left to the caller.
/// </summary>
public static class NetworkAPI
{
    private static ApiFactory Calls => ApiFactory.getInstance();

    private static ApiCache Cache => ApiCaller.Instance.cache;

    public static Pending<ResponseQuestExec> QuestCacheAsync() => Ask(Calls.API_QuestCache, Cache.TryGetResponseQuestExec());

    public static Pending<ResponseAdventureList> AdventureListAsync() => Ask(Calls.API_AdventureList, Cache.responseAdventureList);

    /// <summary>
    /// Passes no cached response, so each call is sent.
    /// </summary>
    public static Pending<ResponseQuestExec> Retire() => Ask(Calls.API_QuestRetire);

    public static Pending<ResponseQuestExec> QuestResumeAsync(int nodeID)
    {
        var api = Calls.API_QuestResume;
        // The local holds one request object, so the node is set on the very one that Ask sends.
        api.Request.resume_node = nodeID;
        return Ask(api);
    }

    public static Pending<ResponseQuestExec> LocalQuestCacheAsync(string json)
    {
        var result = new Pending<ResponseQuestExec>();
        try
        {
            result.Finish(Json.Read<ResponseQuestExec>(json));
        }
        catch (JsonException error)
        {
            // Only a JsonException ends up in the result; another exception leaves this method
            // directly.
            result.Finish(null, error);
        }

        return result;
    }

    private static Pending<TResponse> Ask<TRequest, TResponse>(ApiBase<TRequest, TResponse> api, TResponse? cached = null)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        if (cached == null)
        {
            api.SetupDefaultHandler();
            return ApiCaller.Instance.Ask(api);
        }

        var result = new Pending<TResponse>();
        result.Finish(cached);
        return result;
    }
}
