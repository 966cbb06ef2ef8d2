namespace Server;

/// <summary>Other players: the sample ones, and the accounts of this server.</summary>
internal static class Follows
{
    private const int Recommended = 5;
    private const int SecondsBetweenSampleLogins = 47 * 60;

    // Keeps the sample players near a newcomer's strength: they help, and the player's own team wins.
    private const int SampleLevelsPerBadgeLevel = 3;

    public static ResponseFollowList List(Player player)
    {
        var samples = player.Data.SamplePlayers.ToArray();
        new Random(player.Call.Day * 7919 + player.Nuid).Shuffle(samples);
        var strangers = samples.Where(other => !IsFollowing(player, other.Nuid));
        return new()
        {
            follows = [.. player.Follows.Select(row => Profile(player, row.follow_nuid)).OfType<Packdata.Follow>()],
            recommends = [.. strangers.Take(Recommended).Select(other => Pack(player, other))],
        };
    }

    public static ResponsePlayerFind Find(Player player, RequestPlayerFind request)
    {
        var nuid = player.Data.SamplePlayers.Find(other => other.VisibleNuid == request.visible_nuid)?.Nuid
            ?? player.Call.Store.Number("SELECT id FROM accounts WHERE visible_nuid = $1", request.visible_nuid);
        return new() { target = Profile(player, nuid) ?? throw new Refusal(Error.NoPlayer) };
    }

    public static ResponseFollowList Add(Player player, RequestFollowNew request)
    {
        foreach (var nuid in Refusal.Distinct(request.follow_ids))
        {
            Refusal.Unless(nuid != player.Nuid, Error.FollowsSelf);
            Refusal.Unless(Profile(player, nuid) != null, Error.UnknownFollow);
            Refusal.Unless(!IsFollowing(player, nuid), Error.FollowedAlready);
            Refusal.Unless(player.Follows.Count < player.Balance.NewPlayer.Follows, Error.FollowsFull);
            player.Follows.Add(new() { follow_nuid = nuid });
            Orders.Count(player, Deed.Follow);
        }
        return List(player);
    }

    public static ResponseFollowList Remove(Player player, RequestFollowRemove request)
    {
        var ids = Refusal.Distinct(request.follow_ids);
        player.Follows.RemoveAll(row => ids.Contains(row.follow_nuid));
        return List(player);
    }

    public static bool IsFollowing(Player player, int nuid) => player.Follows.Any(row => row.follow_nuid == nuid);

    /// <summary>Any sample player may help, because the day can turn between the list and the start.</summary>
    public static Packdata.Follow Helper(Player player, string key)
    {
        var nuids = player.Data.SamplePlayers.Select(other => other.Nuid).Concat(player.Follows.Select(row => row.follow_nuid));
        return Profile(player, nuids.FirstOrDefault(nuid => KeyOf(nuid) == key)) ?? throw new Refusal(Error.Invalid);
    }

    private static string KeyOf(int nuid) => $"helper_{nuid}";

    private static Packdata.Follow? Profile(Player player, int nuid)
    {
        if (player.Data.SamplePlayers.Find(sample => sample.Nuid == nuid) is { } sample) return Pack(player, sample);

        var other = new Player(player.Call, nuid);
        if (!other.Exists || other.Row.first_draw == "") return null;
        return new()
        {
            nuid = nuid,
            cache_key = KeyOf(nuid),
            name = other.Account.name,
            msg = other.Account.msg,
            last_login = (int)other.Account.last_login,
            member = Party.Leader(other),
        };
    }

    private static Packdata.Follow Pack(Player player, SamplePlayer sample)
    {
        var level = sample.Level / SampleLevelsPerBadgeLevel;
        var character = new Database.Character { nuid = sample.Nuid, character_id = sample.Character, love_level = 1 };
        return new()
        {
            nuid = sample.Nuid,
            cache_key = KeyOf(sample.Nuid),
            name = sample.Name,
            msg = sample.Message,
            last_login = (int)player.Now - sample.Nuid * SecondsBetweenSampleLogins,
            member = Party.Member(player.Data, character, Badges.Specimen(sample.Main, level), Badges.Specimen(sample.Sub, level)),
        };
    }
}
