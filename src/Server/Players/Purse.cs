/*
 * Changes a player's balances and notes each change in the ledger. Payments check the balance
 * first and then add a negative amount, so all changes end in Book. The struct holds nothing but
 * the player, so every copy works on the same row. Book sets the balance on that row, which
 * Player.Save writes later, but runs the ledger insert at once.
 */
namespace Server;

/// <summary>The only way to change coins, follow points and jewels, so that the ledger adds up to what the player has.</summary>
internal readonly struct Purse(Player player)
{
    public const int MaxJewels = 999_999;

    private const int MaxAmount = 999_999_999;

    public int Jewels => Row.paid_jewels + Row.free_jewels;

    private PlayerRow Row => player.Row;

    /// <summary>
    /// AddJewels does not look at this limit, so a caller asks here first.
    /// </summary>
    public bool HasRoomForJewels(long amount) => Jewels + amount <= MaxJewels;

    public void AddCoins(long amount) => Book(ref Row.coins, "coins", amount);

    public void AddFollowPoints(long amount) => Book(ref Row.follow_points, "follow_points", amount);

    public void AddJewels(int free, int paid = 0)
    {
        Book(ref Row.free_jewels, "free_jewels", free);
        Book(ref Row.paid_jewels, "paid_jewels", paid);
    }

    public void PayCoins(long price)
    {
        Refusal.Unless(price <= Row.coins, Error.TooFewCoins);
        AddCoins(-price);
    }

    public void PayFollowPoints(int price)
    {
        Refusal.Unless(price <= Row.follow_points, Error.TooFewFollowPoints);
        AddFollowPoints(-price);
    }

    /// <summary>Free jewels go first.</summary>
    public void PayJewels(int price, Error whenShort = Error.TooFewJewels)
    {
        Refusal.Unless(price <= Jewels, whenShort);
        var free = Math.Min(price, Row.free_jewels);
        // With 300 free jewels, a price of 500 books -300 free and -200 paid.
        AddJewels(-free, paid: free - price);
    }

    private void Book(ref int balance, string currency, long amount)
    {
        // The ledger gets what was really added: 500 on top of 999,999,900 books 99. Negative
        // amounts pass unchanged.
        var change = (int)Math.Min(amount, MaxAmount - balance);
        // A price met by free jewels alone books 0 paid ones, which needs no ledger row.
        if (change == 0) return;
        balance += change;
        var call = player.Call;
        call.Store.Run("INSERT INTO ledger VALUES ($1, $2, $3, $4, $5)", player.Nuid, currency, change, call.Path, call.Now);
    }
}
