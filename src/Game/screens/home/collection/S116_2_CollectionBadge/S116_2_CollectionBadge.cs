using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static ViewS116_2_CollectionBadge;

/// <summary>The badge book: a frame for every number up to the player's highest, and gaps where badges are still missing.</summary>
public sealed class S116_2_CollectionBadge : VeskSceneBase
{
    private S116_2_ModelCollectionBadge model = null!;
    private ViewS116_2_CollectionBadge view = null!;

    public override void CbRequestSuccess(ResponseBase response)
    {
        Log.Info("result");
        model = new S116_2_ModelCollectionBadge((ResponseMemberList)response);
        APIRequestComplete = true;
    }

    /// <summary>Null for a badge that the player lacks.</summary>
    public TBadgeItem? CreateBadgeItem(int badgeID) => model.Find(badgeID) is { } badge
        ? new TBadgeItem { _m_badgeID = badgeID, _m_assetID = badge.asset_id, _m_rarity = (int)badge.rarity }
        : null;

    protected override void RequestNetworkAPI() => Send(Calls.API_MemberList, CbRequestSuccess);

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        view = new ViewS116_2_CollectionBadge(uiObjTable[Template]);
        view.SetBadgeList([.. Enumerable.Range(1, model.HighestID).Select(CreateBadgeItem)]);
    }

    protected override bool OnGUIEvent(EventInfo info) =>
        view.TurnsOn(info) || (info is { type: EventTrigger.Type.PointerClick, buttonName: "BT_Return" } && CbPop());
}
