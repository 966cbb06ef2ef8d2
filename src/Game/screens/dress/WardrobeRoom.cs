using VeskNetwork.Api;
using static VeskSceneDefine;

/// <summary>Buying more room in the wardrobe.</summary>
public static class WardrobeRoom
{
    private const int Price = 100;

    /// <summary>Asks first. With too few jewels it offers the way to the shop.</summary>
    /// <param name="onBought">Gets the player with the larger wardrobe.</param>
    public static void Offer(VeskSceneBase scene, Packdata.Player player, Action<Packdata.Player> onBought)
    {
        DialogManager.Instance.OpenDialogCheckAddCosMax(player.wallet.hasCoins, Price, Close, Buy, GoToShop);

        bool Close()
        {
            scene.CloseDialog();
            return true;
        }

        bool Buy()
        {
            scene.SendCovered(ApiFactory.getInstance().API_CostumeIncreaseCapacity, reply =>
            {
                scene.CloseDialog();
                onBought(reply.player);
            });
            return true;
        }

        bool GoToShop()
        {
            scene.Push(eSCENE.S109_1_Shop);
            return Close();
        }
    }
}
