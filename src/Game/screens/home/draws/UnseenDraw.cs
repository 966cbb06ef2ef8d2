using VeskNetwork.Api.Instance;

/// <summary>What a draw has brought stays on the disk until its result is shown: many a player closes the game during the presentation.</summary>
public static class UnseenDraw
{
    private const string Key = "unseen_draw";

    public static void Keep(ResponseGacha response)
    {
        var note = new ResponseGacha
        {
            receive_event = response.receive_event,
            omake = response.omake,
            player = new() { visible_nuid = response.player.visible_nuid },
        };
        Preferences.Current.SetString(Key, Json.Write(note));
        Preferences.Current.Flush();
    }

    public static void Forget()
    {
        Preferences.Current.Delete(Key);
        Preferences.Current.FlushAfterFrame();
    }

    /// <summary>Null for none, or for that of an account that is lost. It is told of only once more, whatever happens then.</summary>
    public static ResponseGacha? Take(Packdata.Player player)
    {
        if (Preferences.Current.GetString(Key) is not { Length: > 0 } note) return null;
        Forget();
        var draw = Json.Read<ResponseGacha>(note);
        return draw.player?.visible_nuid == player.visible_nuid ? draw : null;
    }
}
