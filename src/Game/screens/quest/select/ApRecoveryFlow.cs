using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>The dialogs in which the player refills AP, for jewels or a potion. The screen tells of a call that fails.</summary>
/// <param name="shownPlayer">The player as the screen shows them, for when the day's turn has emptied the cache.</param>
/// <param name="ApiSuccessEvent">Gets the refilled player, before the result is told.</param>
public sealed class ApRecoveryFlow(VeskSceneBase scene, Func<Packdata.Player> shownPlayer, Action<Packdata.Player> ApiSuccessEvent)
{
    private const int ByPotion = 0;

    private Packdata.Player player = null!;
    private int ap;
    private int apMax;

    private static DialogManager Dialogs => DialogManager.Instance;

    public void StartDialog()
    {
        TakePlayer();
        if (player.GetCurrentAp() < player.db_player.max_ap) OpenAPRecoverySelectDialog();
        else Dialogs.OpenText("AP回復警告", "現在のAPが最大値以上ありますが回復しますか？", "キャンセル", null, "回復", OpenAPRecoverySelectDialog);
    }

    public void StartDialogNotEnough()
    {
        TakePlayer();
        Dialogs.OpenAPRecoveryNotEnough(OpenAPRecoveryJewelDialog, itemFunc1: null, OpenAPRecoveryItemMaxDialog);
    }

    private void TakePlayer() => player = ApiCaller.Instance.cache.TryGetPlayerPack() ?? shownPlayer();

    private bool OpenAPRecoverySelectDialog()
    {
        Dialogs.OpenAPRecovery(OpenAPRecoveryJewelDialog, itemFunc1: null, OpenAPRecoveryItemMaxDialog);
        return true;
    }

    private bool OpenAPRecoveryJewelDialog()
    {
        Forecast();
        Dialogs.OpenDialog200_10(player.wallet.hasCoins, VeskDefine.AP_RECOVER_RJ, ap, apMax, APRecoveryFuncJewel);
        return true;
    }

    private bool OpenAPRecoveryItemMaxDialog()
    {
        Forecast();
        Dialogs.OpenAPRecovery("AP回復確認", "「AP全回復薬」を消費してAPを全回復しますか？", ap, apMax, "キャンセル", null, "決定", APRecoveryFuncItemMax);
        return true;
    }

    /// <summary>A refill adds the maximum to what is left.</summary>
    private void Forecast()
    {
        ap = player.ShownAp;
        apMax = ap + player.db_player.max_ap;
    }

    private bool APRecoveryFuncJewel() => APRecoveryFunc(VeskDefine.AP_RECOVER_RJ);

    private bool APRecoveryFuncItemMax() => APRecoveryFunc(ByPotion);

    private bool APRecoveryFunc(int use_rj)
    {
        Dialogs.Close();
        if (player.ShownAp != ap)
        {
            StartDialog();      // AP have come back by themselves since the question was asked
            return true;
        }

        var api = ApiFactory.getInstance().API_ApRecovery;
        api.Request.use_rj = use_rj;
        scene.SendCovered(api, CbAPRecoverySuccess);
        return true;
    }

    private void CbAPRecoverySuccess(ResponseApRecovery reply)
    {
        ApiSuccessEvent(reply.player_pack);
        Dialogs.OpenAPRecovery("AP回復結果", "APが回復しました。", ap, apMax);
    }
}
