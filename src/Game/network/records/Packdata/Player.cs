namespace Packdata;

/// <summary>The player with account, jewels, the way to the next level and the time at which AP is full.</summary>
public sealed class Player
{
    private const float SecondsPerAp = 300;

    public Database.Player db_player;
    public Database.User db_user;
    public Wallet wallet;
    public int next_exp_required;
    public int next_exp_progress;
    public long max_ap_estimated_ut;
    public uint visible_nuid;

    public float NextExpRate => Rate.Of(next_exp_progress, next_exp_required);
    public int ViewExpRequired => next_exp_required;
    public int ViewExpProgress => next_exp_progress;

    /// <summary>AP at the given server time. Up to the maximum it follows from the estimate alone.</summary>
    public int GetCurrentAp(long now)
    {
        if (db_player.ap > db_player.max_ap) return db_player.ap;
        if (max_ap_estimated_ut < now) return db_player.max_ap;
        return db_player.max_ap - (int)MathF.Ceiling((max_ap_estimated_ut - now) / SecondsPerAp);
    }

    public TimeSpan GetTimespanUntilMaxAp(long now) => TimeSpan.FromSeconds(Math.Max(0, (int)max_ap_estimated_ut - (int)now));

    public void CheckString()
    {
        db_player?.CheckString();
        db_user?.CheckString();
    }

    /// <summary>The jewels: all, the bought ones and the given ones.</summary>
    public sealed class Wallet
    {
        public int hasCoins;
        public int hasPaidCoins;
        public int hasFreeCoins;
    }
}

/// <summary>Another player, as the follow list shows them and as they join a quest.</summary>
public sealed class Follow
{
    public int nuid;
    public string cache_key = "";
    public string name = "";
    public string msg = "";
    public Member member;
    public int last_login;
}

internal static class Rate
{
    public static float Of(int progress, int required, float withoutGoal = 0) => required == 0 ? withoutGoal : (float)progress / required;
}
