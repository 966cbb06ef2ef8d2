/*
 * Lets tests buy something without a real store: Prepare opens a payment at the server, and Charge
 * builds the signed request for the id it returned.
 */
using System.Security.Cryptography;
using System.Text;
using VeskNetwork.Api.Instance;

namespace Server.Tests;

/// <summary>Signs receipts as the store inside the game does.</summary>
internal static class StandInStore
{
    /// <summary>
    /// The signature covers the very bytes that are sent in Base64, so the receipt must not be
    /// formatted anew in between. Each call makes a new order id; to submit one receipt twice,
    /// reuse the returned request.
    /// </summary>
    public static RequestPaymentSubmit Charge(string dataFolder, string product, int payment)
    {
        var key = Convert.FromHexString(File.ReadAllText(Path.Combine(dataFolder, "store.key")));
        var receipt = Encoding.UTF8.GetBytes($$"""{"orderId":"{{Guid.NewGuid()}}","productId":"{{product}}"}""");
        return new()
        {
            dravik_tran_id = payment,
            payment_data = Convert.ToBase64String(receipt),
            payment_signature = Convert.ToBase64String(HMACSHA256.HashData(key, receipt)),
        };
    }

    public static async Task<int> Prepare(this Client client, string product) =>
        (await client.Call<ResponsePaymentPrepare>("/payment/prepare", new { product_id = product })).dravik_trans_id;
}
