using MasterData;

namespace Server;

/// <summary>What the developer tools ask for.</summary>
internal static class Development
{
    private const int MaxCopies = 9_999;

    private static readonly (string Prefix, string Code)[] AmountCodes =
        [("cur_crystal_", GameData.JewelCode), ("cur_fp_", GameData.FollowPointCode), ("cur_money_", GameData.CoinCode)];

    public static ResponseBase Present(Player player, PresentRequest request)
    {
        var (code, amount) = (request.code, request.amount);
        if (AmountCodes.FirstOrDefault(entry => code.StartsWith(entry.Prefix, StringComparison.Ordinal)) is (not null, _) and var named)
        {
            Refusal.Unless(int.TryParse(code[named.Prefix.Length..], out amount));
            code = named.Code;
        }
        var item = code == "" ? player.Data.Find(request.category, request.item_id) : player.Data.Items.GetValueOrDefault(code);
        Refusal.Unless(item != null && amount > 0 && (item is Currency or Jewel || amount <= MaxCopies));
        PresentBox.Put(player, new(item, amount, request.msg));
        return new();
    }

    /// <summary>The tools send a bare word when they have no JSON.</summary>
    public static byte[] Echo(Player _, byte[] json) => json.AsSpan().SequenceEqual("emptyjson"u8) ? [.. "{}"u8] : json;

    public static Answer CipherSample(Services services) => new(Cipher.Seal([.. "this is test string"u8], services.TestKey));

    /// <summary>Names an item by its code, or by category and id.</summary>
    public sealed class PresentRequest
    {
        public string code = "";
        public int category = 0;
        public int item_id = 0;
        public int amount = 1;
        public string msg = "開発用のプレゼントです。";
    }
}
