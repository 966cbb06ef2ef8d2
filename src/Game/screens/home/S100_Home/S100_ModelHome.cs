using VeskNetwork.Api.Instance;

/// <summary>What the server said when the player came home.</summary>
public sealed class S100_ModelHome(ResponseHome reply)
{
    public readonly ResponseHome player = reply;

    public Packdata.Player Player => player.player_pack;

    public bool HasNewQuest => false;

    public static S100_ModelHome CreateFromResponse(ResponseHome reply) => new(reply);
}
