/// <summary>The frame of home: level, AP, the event's banner, and the buttons with their counts.</summary>
public sealed class ViewS100_Home : ViewWithBalloon
{
    /// <summary>
    /// Only this wrapper is kept, for SetQuestBt; the other setters create theirs on each call.
    /// </summary>
    private readonly UIStatusAllBtParam001 apPanel;

    public ViewS100_Home(GameObject root) : base(root)
    {
        apPanel = CreateParamTag<UIStatusAllBtParam001>();
        // Hides the count icon on all eight buttons. Of these, only Presentbox and Home have a
        // setter for a count in this class.
        foreach (var place in new[] { "Home", "Member", "Badge", "Gacha", "Menu", "Presentbox", "Information", "Quest" })
            SetButtonChildActive($"BT_Home_{place}", "ICON", "Num", false);
    }

    public void SetPlayerStatus(int level, int expNow, int expNext) =>
        CreateParamTag<UIStatusAllParam013>().SetParam(level, expNow, expNext);

    public void SetQuestBt(int ap, int maxAp, TimeSpan untilFull, bool isNew) =>
        apPanel.SetParam(ap, maxAp, VeskJ.UI.Define.GetSpanTime(untilFull), isNew);

    /// <summary>
    /// To hide the hint, pass false alone: the three lines then default to null, and SetParam still
    /// receives them.
    /// </summary>
    public void SetGachaText(bool visible, string? top = null, string? center = null, string? bottom = null)
    {
        var hint = CreateParamTag<UIStatusFukidashi03>();
        hint.SetActive(visible);
        hint.SetParam(top, center, bottom);
    }

    public void SetPboxNum(int count) => CreateParamBt<UIStatusCounter>("BT_Home_Presentbox").SetParam(count);

    /// <summary>
    /// The order count belongs to the button named Home, not to the one named Quest.
    /// </summary>
    public void SetOrderNum(int count) => CreateParamBt<UIStatusCounter>("BT_Home_Home").SetParam(count);

    /// <summary>Without a picture there is no banner.</summary>
    public void SetBannerAsset(Sprite? banner)
    {
        // A null sprite hides the banner's frame, and the null is still handed on to SetImage.
        SetActive("BANNER", "BANNER_INFO", banner != null);
        SetImage("BUNNER", "IMAGE", banner);
    }
}
