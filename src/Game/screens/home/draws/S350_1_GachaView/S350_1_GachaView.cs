/*
 * Asks the server for the list of draws, loads a banner for each, and puts them on a wheel beside
 * the player's points and coins. A press on an item opens the draw in front, whose codes go into
 * the shared gacha status before the next screen is pushed.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static VeskSceneDefine;

/// <summary>The player turns the wheel of draws, and opens the one in front.</summary>
public sealed class S350_1_GachaView : VeskSceneBase
{
    /// <summary>
    /// The server's code for the friend draw. Open compares it exactly to choose the screen.
    /// </summary>
    public const string FriendDraw = "friend_gacha";

    private ResponseGachaList model = null!;
    private ViweS350_1_GachaView view = null!;

    private static SceneStatusGacha Status => StatusManager.Instance.SceneData.Gacha;

    public override void CbRequestSuccess(ResponseBase response) => (model, APIRequestComplete) = ((ResponseGachaList)response, true);

    protected override void RequestNetworkAPI() => Send(Calls.API_GachaList, CbRequestSuccess);

    protected override void LoadEntry()
    {
        LoadUI(ViweS350_1_GachaView.Template, main: true);
        ViewMistActive = false;
        // The reply is in model by now, and UpdateView fetches the sprites by the same addresses.
        foreach (var draw in model.list) Load(draw.banner_url, isBundle: true);
    }

    protected override void LoadFinish()
    {
        Status.Init();
        // Without a player in the cache there are no points or coins to show, so no view is made.
        if (CachedOrHome(Cache.TryGetPlayerPack()) is not { } player) return;
        view = new ViweS350_1_GachaView(uiObjTable[ViweS350_1_GachaView.Template]);
        UpdateView(player);
        GachaVoice.PlayWelcomVoice();
        view.SetButtonActive("BT_HELP", false);
        view.SetButtonActive("BT_INFO", false);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // The wheel gets every event before clicks are sorted out, and one that turns it opens
        // nothing.
        if (view.TurnsOn(info) || info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_BACK": Pop(); return true;
            case "BT_INFO": OpenLawInfoDialog(); return true;
            // The name only has to begin with BT_ITEM: which item was pressed does not matter, as
            // the wheel's selection decides. With nothing selected the click falls through to
            // false.
            case { } name when name.StartsWith("BT_ITEM") && view.GetSelectGachaInfo() is { } draw: Open(draw); return true;
            default: return false;
        }
    }

    private void UpdateView(Packdata.Player player)
    {
        view.SetParam(player.db_player.follow_point, player.wallet.hasCoins);
        // Each item carries its draw code and ticket code along, so Open needs no second look at
        // the reply.
        view.SetupLoopList([.. model.list.Select(draw =>
            new ViweS350_1_GachaView.TListItem(draw.gacha_code, draw.costs.supply_use, GetResourceSprite(draw.banner_url)))]);
    }

    private void Open(ViweS350_1_GachaView.TListItem draw)
    {
        (Status._m_gachaID, Status._m_ticketCode) = (draw._m_gachaID, draw._m_ticketCode);
        // "friend_gacha" leads to S350_2_GachaInfoFP, any other code, such as "jewel_gacha", to
        // S350_2_GachaInfo.
        Push(draw._m_gachaID == FriendDraw ? eSCENE.S350_2_GachaInfoFP : eSCENE.S350_2_GachaInfo);
    }

    private void OpenLawInfoDialog() => OpenDialog("110_8");
}
