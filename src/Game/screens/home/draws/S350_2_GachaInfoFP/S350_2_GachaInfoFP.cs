/*
 * Draws for follow points at a fixed price of 100 each. LoadFinish sets up the view in its FP form
 * and calls OnRefresh, which enables the two draw buttons by the player's points. A press goes
 * straight to CallGachaApi, with no dialog between.
 */
using ZevLib;

/// <summary>The draw for follow points, which asks no question before it draws.</summary>
public sealed class S350_2_GachaInfoFP : DrawScreen
{
    public const int VOICE_NUM = 80;

    private const int GreetingCategory = 3;
    private const int Price = 100;

    protected override string DrawCode => S350_1_GachaView.FriendDraw;

    public override void OnRefresh()
    {
        if (CachedOrHome(Cache.TryGetPlayerPack()) is not { } player) return;
        var points = player.db_player.follow_point;
        view.SetParam(points, player.wallet.hasCoins);
        // The ticket numbers are fixed and not the player's own; the view's constructor has
        // switched the ticket button off for this type.
        view.SetButton(Price, Multi * Price, ticketUse: 3, ticketsOwned: 55);
        view.EnableButtonOnce(points >= Price);
        // At 99 points both buttons are disabled. At 100 the single draw opens, while this one
        // needs Multi times as much.
        view.EnableButtonMulti(points >= Multi * Price);
        ShowLineUp(model.gachaPack.elements);
        // A refresh puts the choice back on the first badge.
        view.SelectBadge(0);
    }

    protected override void LoadFinish()
    {
        MakeView(ViweS350_2_GachaInfo.eTYPE.FP, ticket: null);
        view.SetButtonActive("BT_GACHA_INFO", false);
        SoundManager.Instance.playSystemVoice(GreetingCategory, VOICE_NUM, volume: 1);
        OnRefresh();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_BACK": Pop(); return true;
            case "BadgeRect": view.SelectBadge(info.buttonID); return false;
            case "BT_GACHA_ONCE": CallGachaApi(count: 1); return false;
            case "BT_GACHA_9REN": CallGachaApi(Multi); return false;
            default: return false;
        }
    }

    private void CallGachaApi(int count)
    {
        var api = Calls.API_GachaFp;
        api.Request.count = count;
        SendCovered(api, CbGachaSuccess);
    }
}
