using System.Globalization;
using System.Security.Cryptography;
using MasterData;

namespace Server;

/// <summary>Buying jewels: a payment is opened, the store charges, and its receipt is credited exactly once.</summary>
internal static class JewelShop
{
    private const string MonthFormat = "yyyy-MM";

    public static ResponseShopJewel List(Player player) =>
        new() { contents = player.Data.JewelPacks, player_pack = player.Pack(), characters = player.CharacterPacks() };

    public static ResponseGetSummary Summary(Player player) =>
        new() { has_coins = player.Purse.Jewels, has_paid_coins = player.Row.paid_jewels, has_free_coins = player.Row.free_jewels };

    /// <summary>The first month stays: a second answer must not lift the spending limit.</summary>
    public static ResponseBirthMonthUpdate SetBirthMonth(Player player, RequestBirthMonthUpdate request)
    {
        var birth = ParseMonth(request.birth_year_month) ?? throw new Refusal(Error.Invalid);
        Refusal.Unless(birth <= player.Call.LocalNow, Error.BirthInFuture);
        if (player.Row.birth_month == "") player.Row.birth_month = request.birth_year_month;
        return new();
    }

    public static ResponsePaymentPrepare Prepare(Player player, RequestPaymentPrepare request)
    {
        var (store, pack) = (player.Call.Store, PackOf(player, request.product_id));
        var month = player.Call.LocalNow.ToString(MonthFormat, CultureInfo.InvariantCulture);
        store.Run("DELETE FROM payments WHERE nuid = $1 AND receipt IS NULL", player.Nuid);
        var spent = store.Number("SELECT total(yen) FROM payments WHERE nuid = $1 AND month = $2", player.Nuid, month);
        Refusal.Unless(spent + pack.yen <= MonthlyLimit(player) && Fits(player, pack), Error.SpendingLimit);

        var id = store.Insert("INSERT INTO payments VALUES (NULL, $1, $2, $3, $4, NULL)", player.Nuid, pack.product_id, pack.yen, month);
        return new() { dravik_trans_id = id };
    }

    public static ResponsePaymentSubmit Submit(Player player, RequestPaymentSubmit request)
    {
        var (store, receipt) = (player.Call.Store, Verify(player.Call.Services.StoreKey, request));
        Refusal.Unless(store.Number("SELECT count(*) FROM payments WHERE receipt = $1", receipt.orderId) == 0, Error.ReceiptUsed);
        var product = store.First(
            "SELECT product_id FROM payments WHERE id = $1 AND nuid = $2 AND receipt IS NULL",
            row => row.GetString(0), request.dravik_tran_id, player.Nuid);
        var pack = PackOf(player, product ?? throw new Refusal(Error.UnknownPayment));
        Refusal.Unless(receipt.productId == product);
        Refusal.Unless(Fits(player, pack), Error.SpendingLimit);

        store.Run("UPDATE payments SET receipt = $2 WHERE id = $1", request.dravik_tran_id, receipt.orderId);
        player.Purse.AddJewels(Bonus(player, pack), paid: (int)pack.coin_payment);
        player.Row.purchases++;
        return new() { wallet = player.Wallet(), db_player = player.PlayerRecord() };
    }

    private static Receipt Verify(byte[] key, RequestPaymentSubmit request)
    {
        var json = FromBase64(request.payment_data);
        Refusal.Unless(CryptographicOperations.FixedTimeEquals(HMACSHA256.HashData(key, json), FromBase64(request.payment_signature)));
        var receipt = Json.ReadRequest<Receipt>(json);
        Refusal.Unless(receipt.orderId != "");
        return receipt;
    }

    private static byte[] FromBase64(string text)
    {
        var bytes = new byte[text.Length];
        Refusal.Unless(Convert.TryFromBase64String(text, bytes, out var length));
        return bytes[..length];
    }

    // Only the month is known, so a birthday counts once its month is over.
    private static int MonthlyLimit(Player player)
    {
        if (ParseMonth(player.Row.birth_month) is not { } birth) return 0;
        var limits = player.Balance.SpendingLimits.Where(limit => player.Call.LocalNow < birth.AddYears(limit.BelowAge).AddMonths(1));
        return limits.Select(limit => limit.Yen).DefaultIfEmpty(int.MaxValue).Min();
    }

    private static DateTime? ParseMonth(string text) =>
        DateTime.TryParseExact(text, MonthFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var month) ? month : null;

    private static Shop PackOf(Player player, string product) =>
        player.Data.JewelPacks.Find(pack => pack.product_id == product) ?? throw new Refusal(Error.Invalid);

    private static int Bonus(Player player, Shop pack) => (int)(player.Row.purchases == 0 ? pack.coin_free_firsttime : pack.coin_free);

    private static bool Fits(Player player, Shop pack) => player.Purse.HasRoomForJewels(pack.coin_payment + Bonus(player, pack));

    /// <summary>What the store signs.</summary>
    private sealed class Receipt
    {
        public string orderId = "";
        public string productId = "";
    }
}
