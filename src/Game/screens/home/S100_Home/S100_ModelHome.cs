using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>What the server said when the player came home.</summary>
public sealed class S100_ModelHome(ResponseHome reply)
{
    public readonly ResponseHome player = reply;

    public Packdata.Player Player => player.player_pack;

    public bool HasEvent => ApiCaller.Instance.cache.HasEvent;

    public bool HasNewQuest => false;

    public static S100_ModelHome CreateFromResponse(ResponseHome reply) => new(reply);

    /// <summary>The banner of the first event; null if there is none.</summary>
    public string? GetEventAssetID() => ApiCaller.Instance.cache.events?.FirstOrDefault()?.master_event.banner_main;
}
