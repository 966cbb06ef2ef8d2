namespace Server;

/// <summary>AP. Up to the maximum it follows from the second at which it is full, which is how the game computes it too.</summary>
internal readonly struct Stamina(Player player)
{
    private const int SecondsPerPoint = 300;
    private const int Limit = 999;
    private const int RecoveryPrice = 100;

    public int Max => player.Balance.BaseAp + player.Level;

    public int Current => player.Row.ap > Max ? player.Row.ap : Max - (int)((SecondsToFull + SecondsPerPoint - 1) / SecondsPerPoint);

    /// <summary>The second at which AP would be full if the wait since its last change began now.</summary>
    public long LatestFull => player.Now + Math.Max(0, Max - player.Row.ap) * SecondsPerPoint;

    private long SecondsToFull => Math.Max(0, player.Row.ap_full_at - player.Now);

    public static ResponseApRecovery Recover(Player player, RequestApRecovery request)
    {
        Refusal.Unless(request.use_rj is 0 or RecoveryPrice);
        var (ap, items) = (player.Ap, player.Data.Items);
        var isSmall = request.use_rj == 0 && player.Stock(items[GameData.FullPotionCode]) == 0;
        if (request.use_rj > 0) player.Purse.PayJewels(RecoveryPrice, Error.TooFewJewelsForAp);
        else player.UseStock(items[isSmall ? GameData.SmallPotionCode : GameData.FullPotionCode], 1, Error.NoPotion);

        var recovered = ap.Current + (isSmall ? 1 : ap.Max);
        Refusal.Unless(recovered <= Limit, Error.ApAtLimit);
        ap.Set(recovered);
        return new() { player_pack = player.Pack(), supplies = player.SupplyPacks() };
    }

    public void Spend(int points)
    {
        Refusal.Unless(points <= Current, Error.TooLittleAp);
        Set(Current - points);
    }

    /// <summary>A new level raises the maximum and fills AP; what was above it stays.</summary>
    public void AddExperience(int amount)
    {
        var (level, points) = (player.Level, Current);
        player.Row.experience += amount;
        if (player.Level > level) Set(Math.Max(points, Max));
    }

    // The seconds already waited for the next point are kept.
    private void Set(int points)
    {
        var wait = points >= Max ? 0 : SecondsToFull + (Math.Min(Current, Max) - points) * SecondsPerPoint;
        (player.Row.ap, player.Row.ap_full_at) = (points, player.Now + wait);
    }
}
