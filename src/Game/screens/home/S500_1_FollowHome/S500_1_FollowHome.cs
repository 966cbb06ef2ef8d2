using VeskJ.UI;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static ViewS500_1_FollowHome;

/// <summary>Other players: the player follows them from a recommendation or by their number, and lets them go again.</summary>
public sealed class S500_1_FollowHome : VeskSceneBase
{
    private const string Template = "500_1_FollowHome";

    private ModelS500_1_FollowHome model = null!;
    private ViewS500_1_FollowHome view = null!;

    protected override void RequestNetworkAPI() => Send(Calls.API_FollowList, reply => APIRequestComplete = TakeReply(reply));

    protected override void LoadEntry() => LoadUI(Template, main: true);

    protected override void LoadFinish()
    {
        view = new ViewS500_1_FollowHome(uiObjTable[Template]);
        view.SearchEntered += () => StartRequestSearch(view.GetInputID());
        UpdateView();
        for (var tab = TabType.FOLLOW_LIST; tab <= TabType.SEARCH; tab++) view.SetTabIconVis(tab, false);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_FollowHome_Return": Pop(); return true;
            case "BT_SelectUser": view.SelectListItem(info.buttonID); return true;
            case BT_FOLLOW: StartRequestFollow(); return true;
            case "BT_FollowHome_Search": StartRequestSearch(view.GetInputID()); return true;
            case "BT_FollowHome_Copy":
                ClipboardHelper.clipBoard = view.FolilowID;
                view.ShowCopied(true);
                return true;
            default: return false;
        }
    }

    private static List<FollowItem> ConvertSpriteStudioListFromModel(List<Packdata.Follow> players) =>
        players.ConvertAll(player => new FollowItem
        {
            _m_followID = player.nuid,
            name = player.name,
            loginDate = Define.GetTime((uint)player.last_login),     // without a sign, its 32 bits last until 2106
            hp = player.member.total_hp,
            atk = player.member.total_atk,
            info = UIStatusAllParamBadge.TInfo.Unmarked(player.member.db_main_badge, player.member.master_main_badge),
        });

    /// <returns>False after the day's turn, when the screen has left for home.</returns>
    private bool TakeReply(ResponseFollowList reply)
    {
        if (CachedOrHome(Cache.TryGetPlayerPack()) is not { } player) return false;
        model = new(reply, player);
        return true;
    }

    private void UpdateScene(ResponseFollowList reply)
    {
        if (TakeReply(reply)) UpdateView();
    }

    private void UpdateView()
    {
        view.SetMyID($"{model.playerPack.visible_nuid}");
        view.SetFollowList(ConvertSpriteStudioListFromModel(model.response.follows));
        view.SetRecommendList(ConvertSpriteStudioListFromModel(model.response.recommends));
        view.SetFollowNum(model.response.follows.Count, model.playerPack.db_player.max_follow);
        view.SelectTab(TabType.FOLLOW_LIST);
    }

    private void StartRequestFollow()
    {
        if (view.GetTabType() == TabType.RECOMMEND) ApiCallNewFollow(view.GetListRecommendID());
        else ApiCallRemoveFollow(view.GetListFollowID());
    }

    private void ApiCallNewFollow(List<int> ids)
    {
        var api = Calls.API_FollowNew;
        api.Request.follow_ids = ids;
        SendCovered(api, UpdateScene);
    }

    private void ApiCallRemoveFollow(List<int> ids)
    {
        var api = Calls.API_FollowRemove;
        api.Request.follow_ids = ids;
        SendCovered(api, UpdateScene);
    }

    private void StartRequestSearch(string? text) => ApiCallSearchUser(ModelS500_1_FollowHome.ParseID(text));

    private void ApiCallSearchUser(uint id)
    {
        if (id == model.playerPack.visible_nuid)
        {
            DialogManager.Instance.OpenText("検索エラー", "入力されたIDは自分のIDです。", null);
            return;
        }

        var api = Calls.API_PlayerFind;
        api.Request.visible_nuid = id;
        api.AddGameError(Error.NoPlayer, () => DialogManager.Instance.OpenText("検索失敗", "当該IDのユーザーは存在しません。", null));
        SendCovered(api, CbSearchUserSuccess);
    }

    private void CbSearchUserSuccess(ResponsePlayerFind reply) =>
        DialogManager.Instance.OpenText("ID検索結果", TextMarkup.Escape(reply.target.name), "フォローしない", null, "フォローする", () =>
        {
            ApiCallNewFollow([reply.target.nuid]);
            return true;
        });
}
