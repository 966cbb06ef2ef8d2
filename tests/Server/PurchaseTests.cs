namespace Server.Tests;

internal sealed class PurchaseTests : ServerTest
{
    public enum Break { Nowhere, BeforeTheCharge, AfterTheCharge, AfterTheChargeLosingThePayment, AfterAnotherPrepare, AfterTheCredit }

    [Test]
    public async Task A_purchase_broken_off_at_any_step_is_credited_exactly_once([Values] Break at)
    {
        var client = await Buyer("1990-03");
        if (at == Break.BeforeTheCharge) await client.Prepare("jewel_500");
        var receipt = StandInStore.Charge(Options.DataFolder, "jewel_500", await client.Prepare("jewel_500"));
        if (at == Break.AfterTheChargeLosingThePayment) receipt.dravik_tran_id = 0;
        if (at == Break.AfterAnotherPrepare) await client.Prepare("jewel_100");
        if (at == Break.AfterTheCredit) await client.Do("/payment/submit", receipt);
        if (at != Break.Nowhere)
        {
            await Restart(Options, client);
            await client.Login();
        }

        // What the game does with a purchase that the store hands over.
        var error = await client.ErrorOf("/payment/submit", receipt);
        if (error == "12003")
        {
            receipt.dravik_tran_id = await client.Prepare("jewel_500");
            error = await client.ErrorOf("/payment/submit", receipt);
        }

        Assert.That(error, Is.EqualTo(at == Break.AfterTheCredit ? "12001" : ""));
        var player = await PlayerOf(client);
        Assert.That((player.wallet.hasPaidCoins, player.wallet.hasFreeCoins), Is.EqualTo((500, 400)));
        Assert.That(player.db_player.shop_jewel_bought, Is.EqualTo(1));
    }

    [Test]
    public async Task A_receipt_counts_only_with_its_signature_its_product_and_the_buyers_own_payment()
    {
        var (client, other) = (await Buyer("1990-03"), await Buyer("1990-03"));
        var payment = await client.Prepare("jewel_4000");
        var cheap = StandInStore.Charge(Options.DataFolder, "jewel_100", payment);
        var real = StandInStore.Charge(Options.DataFolder, "jewel_4000", payment);
        var forged = new { real.dravik_tran_id, real.payment_data, cheap.payment_signature };
        Assert.That(await client.ErrorOf("/payment/submit", cheap), Is.EqualTo("9999"));
        Assert.That(await client.ErrorOf("/payment/submit", forged), Is.EqualTo("9999"));
        Assert.That(await other.ErrorOf("/payment/submit", real), Is.EqualTo("12003"));

        await client.Do("/payment/submit", real);
        real.dravik_tran_id = await other.Prepare("jewel_4000");
        Assert.That(await other.ErrorOf("/payment/submit", real), Is.EqualTo("12001"));
        Assert.That((await PlayerOf(other)).wallet.hasCoins, Is.EqualTo(300));
    }

    // It is April 2026, and a pack costs 4,800 yen.
    [TestCase("2010-04", 1)]
    [TestCase("2010-03", 6)]
    [TestCase("2006-04", 6)]
    [TestCase("2006-03", 8)]
    public async Task Age_limits_what_a_month_may_cost(string birth, int packs)
    {
        var client = await Buyer(birth);
        await client.Do("/birthmonth/update", new { birth_year_month = "1950-01" });
        var bought = 0;
        while (bought < 8 && await client.ErrorOf("/payment/prepare", new { product_id = "jewel_4000" }) != "12002")
        {
            await client.Do("/payment/submit", StandInStore.Charge(Options.DataFolder, "jewel_4000", await client.Prepare("jewel_4000")));
            bought++;
        }
        Assert.That(bought, Is.EqualTo(packs));
        Assert.That((await PlayerOf(client)).wallet.hasFreeCoins, Is.EqualTo(300 + 1200 + 600 * (packs - 1)));

        Clock.Now = Clock.Now.AddMonths(1);
        Assert.That(await client.Prepare("jewel_4000"), Is.Positive);
    }

    private async Task<Client> Buyer(string birth)
    {
        var client = await Newcomer();
        await client.Do("/birthmonth/update", new { birth_year_month = birth });
        return client;
    }
}
