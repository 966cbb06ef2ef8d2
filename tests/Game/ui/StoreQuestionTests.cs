using VeskNetwork.Store;
using ZevLib;

namespace Game.Tests;

public class StoreQuestionTests
{
    [TestCase("BtSP_R", true)]
    [TestCase("BtSP_L", false)]
    [TestCase(null, false)]
    public void The_store_can_be_answered_while_the_shop_shuts_presses_out_and_never_waits_in_vain(string? button, bool buys)
    {
        using var game = TestGame.Start();
        List<bool> answers = [];
        EventManager.Instance.Disable = true;
        UIConnectionManager.Instance.Open();
        StandInStore.Instance.AskToBuy(new StoreProduct("jewel_1500", "通学かばん", Price: 1800), answers.Add);
        Assert.That(game.WaitAndRead("Text/TxtPartsC"), Does.StartWith("ジュエル「通学かばん」を1,800円で"));

        if (button == null) DialogManager.Instance.OpenText("", "", null);
        else game.Press(button);
        game.Pause(1);
        Assert.That(answers, Is.EqualTo([buys]));
        Assert.That((EventManager.Instance.Disable, UIConnectionManager.Instance.IsOpen()), Is.EqualTo((true, true)));
    }
}
