/*
 * Sells the badges that lie on a tray of ten places. Drop arranges them, and ShowTray takes price,
 * count and button state from what is placed. The sell button leads through Ask to CbSellOK, which
 * lists the locked badges if there are any, and otherwise lets SellProcess send the ids.
 * CbSuccessOnReceive updates the model, shows the proceeds and clears the tray. isBadgeBuy is set
 * from the request until its onEnd callback, and IsBusy reports it.
 */
using VeskNetwork.Api.Instance;
using static VeskSceneDefine;

/// <summary>The player pulls up to ten badges onto the tray, and sells them for coins.</summary>
public sealed class S600_4_1_BadgeBuy : BadgeTrayScene<S600_4_1_ModelBadgeBuy, ViewS600_4_1_BadgeBuy>
{
    public const int MAX_BADGE_SELL_COUNT = 10;

    private const string Template = "600_4_1_BadgeBuy";

    private bool isBadgeBuy;

    public enum VOICE_TYPE { TYPE_0 = 170, TYPE_1 = 180, TYPE_2 = 190, NOT_SELL = 200, SELL = 210, SELL_OK = 220 }

    protected override bool IsBusy => isBadgeBuy;

    private static DialogManager Dialogs => DialogManager.Instance;

    private int sellPrice => S600_4_1_ModelBadgeBuy.PriceOf(_m_DDEvent.PlacedBadges);

    /// <summary>
    /// Also true for an empty list, since TrueForAll holds when there is nothing to test; a player
    /// with no badges to show hears NOT_SELL too.
    /// </summary>
    private bool IsNotSell => _m_DDEvent.SortBadgeList.TrueForAll(model.IsWorn);

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("600_4_1", "BT_BadgeBuy_Help");
    }

    protected override void LoadFinish()
    {
        var tray = new ViewS600_4_1_BadgeBuy(uiObjTable[Template]);
        _m_DDEvent.SetBadgeLocationList(tray.CreatePlaces());
        SetUp(tray, "BT_SellBadge_");
        if (IsNotSell) Say(VOICE_TYPE.NOT_SELL);
        else Say(VOICE_TYPE.TYPE_0, VOICE_TYPE.TYPE_1, VOICE_TYPE.TYPE_2);
    }

    protected override bool OnPointerClick(string? buttonName)
    {
        switch (buttonName)
        {
            case "BT_BadgeBuy_Return": Pop(); return true;
            case "BT_BadgeBuy_Edit": Next(eSCENE.S600_3_1_BadgeEdit); return true;
            case "BT_BadgeBuy_Sell": Ask(); return true;
            case "BT_BadgeBuy_Sort": OpenSort(); return true;
            default: return false;
        }
    }

    protected override UIStatusAllParamBadge.TInfo IconOf(Packdata.Badge badge)
    {
        var icon = UIStatusAllParamBadge.TInfo.Of(badge);
        icon._m_set = model.IsWorn(badge);
        return icon;
    }

    protected override void Drop(UIDragDropEvent.SetLocationBase? target)
    {
        var origin = _m_DDEvent.DragLocation;
        // A badge pulled from one place onto another that is filled only changes the two places,
        // so the limit of ten does not matter here.
        if (origin != null && target?.setData != null)
        {
            _m_DDEvent.ChangeLocationList(target.locationName, origin.locationName);
            return;
        }

        // One that is moved on the tray goes to the end of the row.
        if (origin != null) _m_DDEvent.RemoveLocationBadge(origin.locationName, putList: true);
        // With nine badges placed, the badge is registered without naming a place. With ten, it
        // goes under the target's name, and a drop outside the places does nothing.
        if (_m_DDEvent.SaveCount < MAX_BADGE_SELL_COUNT) _m_DDEvent.LocationRegister();
        else if (target != null) _m_DDEvent.SetLocationRegister(target.locationName);
    }

    protected override void ShowTray()
    {
        view.SetSellCoin(sellPrice);
        view.SetSellBadgeCount(_m_DDEvent.SaveCount);
        view.SetSellButtonEnable(_m_DDEvent.SaveCount > 0);
    }

    private void Ask()
    {
        Dialogs.OpenDialog600_4_4(model.Coins, sellPrice, _m_DDEvent.PlacedBadges.ConvertAll(IconOf), CbSellOK, Dialogs.CbEventClose);
        Say(VOICE_TYPE.SELL);
    }

    private bool CbSellOK()
    {
        // Locks are checked only once the player has agreed. The question closes, the locked
        // badges are listed in a new dialog, and no request is sent.
        if (!_m_DDEvent.IsContainLockBadge()) return SellProcess();
        CloseDialog();
        Dialogs.OpenDialog600_4_5(_m_DDEvent.PlacedBadges.ConvertAll(IconOf).FindAll(icon => icon._m_lock), Dialogs.CbEventClose);
        return true;
    }

    private bool SellProcess()
    {
        // While a sale is under way, a second confirmation sends nothing.
        if (isBadgeBuy) return false;
        isBadgeBuy = true;
        var api = Calls.API_BadgeSell;
        // Sorting makes the request independent of the places: badges 7, 3 and 5 are sent as 3, 5,
        // 7.
        api.Request.badge_ids = [.. _m_DDEvent.PlacedBadges.Select(badge => (int)badge.master_badge.id).Order()];
        SendCovered(api, CbSuccessOnReceive, onEnd: () => isBadgeBuy = false);
        return true;
    }

    private void CbSuccessOnReceive(ResponseBadgeList reply)
    {
        model.Update(reply);
        // This must come before the tray is cleared, because sellPrice is summed anew from the
        // placed badges at each read. The coins are already those after the update.
        Dialogs.OpenDialog600_4_6(model.Coins, sellPrice, Dialogs.CbEventClose);
        _m_DDEvent.RemoveAllBadgeSource();
        _m_DDEvent.SetSelectBadgeSource(null);
        OnRefresh();
        Say(VOICE_TYPE.SELL_OK);
    }
}
