/// <summary>The body of the main menu: who the player is, above three rows of six buttons.</summary>
public sealed class DialogPartsCenterMenu : DialogPartsCenter
{
    /// <summary>
    /// The number of buttons in one row; COL_NUM is the number of rows.
    /// </summary>
    public const int ROW_NUM = 6;
    public const int COL_NUM = 3;
    public const int MAX_NUM = ROW_NUM * COL_NUM;

    private Packdata.Player? player;
    private ApClock? apClock;

    public override int DialogID => 27;

    public override string TagName => "Menu";

    /// <summary>
    /// Row, then place in the row, both from 0: index 8 gives BT_Menu_12 and the last, 17, gives
    /// BT_Menu_25.
    /// </summary>
    public static string GetButtonName(int index) => $"BT_Menu_{index / ROW_NUM}{index % ROW_NUM}";

    /// <summary>
    /// MainMenuManager calls this after opening its dialog and before SetParam.
    /// </summary>
    public void SetupUI()
    {
        if (_m_obj != null) StatusManager.Instance.SS_SetStateManager.Init(_m_obj);
    }

    /// <summary>Without a player all stays as it is.</summary>
    public void SetParam(Packdata.Player? player)
    {
        // Stored even when null: the texts stay, but Update then no longer moves the clock.
        this.player = player;
        if (player == null) return;
        _m_tagMgr.SetPlainText("Text", "Text_UserName", player.db_user.name);
        _m_tagMgr.SetImageText("ImageText", "ImageTxt_UserCoin", ParamUtility.GetCoinImageText(player.db_player.credit));
        _m_tagMgr.SetImageText("ImageText", "ImageTxt_UserFollowPoint", ParamUtility.GetCoinImageText(player.wallet.hasCoins));

        var status = _m_tagMgr.As<UIStatusAllParam007>();
        status.SetParam(player.db_player.level, player.ViewExpProgress, player.ViewExpRequired);
        // The clock reports through the panel's SetParam, so it is made anew with each player
        // shown.
        apClock = new ApClock(status.SetParam);
        // Run at once, so that the clock's values do not wait for the next frame.
        Update();
    }

    public override void Update()
    {
        if (player != null) apClock?.Update(player);
    }

    public void SetNum(string? btTag, int Num)
    {
        // The tag is null when MainMenuManager finds no entry of that name; there is then no
        // button to number.
        if (btTag != null) _m_tagMgr.CreateParamBt<UIStatusCounter>(btTag).SetParam(Num);
    }

    public void SetButtonSetting(int index, int txtID, int iconID, int sitajiID)
    {
        var button = GetButtonName(index);
        _m_tagMgr.SetImageCellBt(button, "menu_tx", txtID);
        _m_tagMgr.SetImageCellBt(button, "menu_icon", iconID);
        _m_tagMgr.SetImageCellBt(button, "menu_sitaji", sitajiID);
    }

    public void SetActiveButton(string ButtonName, bool active) => _m_tagMgr.SetButtonActive(ButtonName, active);

    public void SetEnableButton(string ButtonName, bool enable) => _m_tagMgr.SetButtonEnable(ButtonName, enable);
}
