/*
 * Shows the player's figures: currencies, level, AP, the present box's count and the party's HP.
 * Both currency widgets use the numeric value of eICO_PARA as the cell index in ico_para, so that
 * enum and the cells must keep the same order. UIStatusAllParam001 switches its template between
 * one amount and a pair before writing the text, while UIStatusAllParam018 has only the single
 * amount. UIStatusAllParam007 draws nothing itself and passes its values to the level and AP
 * widgets. No figures are kept here, so callers must fill a widget again when a value changes,
 * including the AP time.
 */
using VeskJ.UI;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The currency panel: an amount of something, or a count out of a limit. Its template part is purse.</summary>
public sealed class UIStatusAllParam001 : TagManager
{
    public const string TAG_USER_COIN = "ImageTxt_UserCoin";
    public const string TAG_USER_AP = "ImageTxt_UserAp";
    public const string TAG_USER_MAX_AP = "ImageTxt_UserMaxAP";
    public const string TAG_SLASH = "Slash";
    public const string TAG_CELL_NAME = "ico_para";

    public override string ParamTagName => "ALL_PARA_001";

    /// <summary>
    /// Shows the single form. The parts of the pair are only hidden and keep their old text, which
    /// is harmless because the pair overload writes both values again.
    /// </summary>
    public void SetParam(eICO_PARA icon, string value)
    {
        SetForm(icon, isPair: false);
        SetImageText("ImageText", TAG_USER_COIN, value);
    }

    /// <summary>
    /// Shows the pair form, with value00 before the slash and value01 after it.
    /// </summary>
    public void SetParam(eICO_PARA icon, string value00, string value01)
    {
        SetForm(icon, isPair: true);
        SetImageText("ImageText", TAG_USER_AP, value00);
        SetImageText("ImageText", TAG_USER_MAX_AP, value01);
    }

    public void SetParam(TInfo info)
    {
        // Only BADGE reads value00 and value01. With any other icon, AP and PICTURE included, the
        // single value is shown, so a pair for those has to go through SetParamAp or
        // SetParamPicture.
        if (info.icon == eICO_PARA.BADGE) SetParam(info.icon, info.value00, info.value01);
        else SetParam(info.icon, info.value);
    }

    /// <summary>
    /// Single amounts are formatted by GetCoinImageText, whereas the pairs below are written as
    /// plain digits.
    /// </summary>
    public void SetParamCoin(int coin) => SetParam(eICO_PARA.COIN, ParamUtility.GetCoinImageText(coin));

    public void SetParamDiamond(int hasCoins) => SetParam(eICO_PARA.DIAMOND, ParamUtility.GetCoinImageText(hasCoins));

    public void SetParamFollow(int follow) => SetParam(eICO_PARA.FOLLOW, ParamUtility.GetCoinImageText(follow));

    public void SetParamTicket(int ticket) => SetParam(eICO_PARA.TICKET, ParamUtility.GetCoinImageText(ticket));

    /// <summary>
    /// A count of 3 out of 10 is passed on as "3" and "10"; the slash is a part of its own that
    /// SetForm switches on.
    /// </summary>
    public void SetParamBadge(int now, int max) => SetParam(eICO_PARA.BADGE, $"{now}", $"{max}");

    public void SetParamAp(int ap, int max) => SetParam(eICO_PARA.AP, $"{ap}", $"{max}");

    public void SetParamPicture(int now, int max) => SetParam(eICO_PARA.PICTURE, $"{now}", $"{max}");

    /// <summary>
    /// The coin text is the opposite of the other three parts, so exactly one form is visible
    /// whichever was shown before. Both SetParam overloads must come through here, or texts of the
    /// two forms could overlap.
    /// </summary>
    private void SetForm(eICO_PARA icon, bool isPair)
    {
        SetActive("ImageText", TAG_USER_COIN, !isPair);
        SetActive("ImageText", TAG_USER_AP, isPair);
        SetActive("ImageText", TAG_SLASH, isPair);
        SetActive("ImageText", TAG_USER_MAX_AP, isPair);
        SetImageCell(TAG_CELL_NAME, (int)icon);
    }

    /// <summary>Only badges are shown as a pair.</summary>
    public sealed class TInfo
    {
        public eICO_PARA icon;
        public string value = "";
        public string value00 = "";
        public string value01 = "";
    }
}

/// <summary>One amount with its icon.</summary>
public sealed class UIStatusAllParam018 : TagManager
{
    public override string ParamTagName => "ALL_PARA_018";

    public void SetParam(eICO_PARA icon, string value)
    {
        SetImageText("ImageText", "NUM", value);
        // Borrows the cell name from the currency panel, so renaming it there changes both
        // widgets.
        SetImageCell(UIStatusAllParam001.TAG_CELL_NAME, (int)icon);
    }

    public void SetParamCoin(int coin) => SetAmount(eICO_PARA.COIN, coin);

    public void SetParamDiamond(int hasCoins) => SetAmount(eICO_PARA.DIAMOND, hasCoins);

    public void SetParamFollow(int follow) => SetAmount(eICO_PARA.FOLLOW, follow);

    public void SetParamTicket(int ticket) => SetAmount(eICO_PARA.TICKET, ticket);

    /// <summary>
    /// Shows the current count without a limit, as does SetParamAp, and neither uses the coin
    /// formatting.
    /// </summary>
    public void SetParamBadge(int now) => SetParam(eICO_PARA.BADGE, $"{now}");

    public void SetParamAp(int ap) => SetParam(eICO_PARA.AP, $"{ap}");

    private void SetAmount(eICO_PARA icon, int amount) => SetParam(icon, ParamUtility.GetCoinImageText(amount));
}

/// <summary>The player's level and the way to the next. Its template part is level.</summary>
public sealed class UIStatusAllParam013 : TagManager
{
    public override string ParamTagName => "ALL_PARA_013";

    /// <summary>
    /// nextExp is the full length of the gauge, not the amount still missing: 30 and 120 fill a
    /// quarter of it.
    /// </summary>
    public void SetParam(int level, int nowExp, int nextExp)
    {
        SetNumber("ImageTxt_UserLv", level);
        SetNumber("ImageTxt_UserExp", nowExp);
        SetNumber("ImageTxt_UserNextExp", nextExp);
        SetGauge("Slider_UserExp", nowExp, nextExp);
    }

    /// <summary>
    /// Takes the progress and requirement computed by the player object, so the numbers and the
    /// gauge share the same basis.
    /// </summary>
    public void SetParam(Packdata.Player player) => SetParam(player.db_player.level, player.ViewExpProgress, player.ViewExpRequired);
}

/// <summary>The player's AP and the time until it is full. Its template part is ap.</summary>
public sealed class UIStatusAllBtParam001 : TagManager
{
    public override string ParamTagName => "ALL_BT_PARA_001";

    /// <summary>
    /// Does not touch NEW_ICON; the overload with newIcon calls this one and then sets the icon
    /// either way.
    /// </summary>
    public void SetParam(int ap, int apMax, string timeText)
    {
        SetNumber("ImageTxt_UserAp", ap);
        SetNumber("ImageTxt_UserMaxAP", apMax);
        SetImageText("ImageText", "ImageTxt_Refresh", timeText);
        SetGauge("Slider_UserAp", ap, apMax);
    }

    public void SetParam(int ap, int apMax, string timeText, bool newIcon)
    {
        SetParam(ap, apMax, timeText);
        SetActive("PARAM_BT", "NEW_ICON", newIcon);
    }

    /// <summary>As of now, by the server's clock.</summary>
    public void SetParam(Packdata.Player player) =>
        SetParam(player.ShownAp, player.db_player.max_ap, Define.GetSpanTime(player.GetTimespanUntilMaxAp()));
}

/// <summary>Level and AP together, as the quest screens show them.</summary>
public sealed class UIStatusAllParam007 : TagManager
{
    public override string ParamTagName => "ALL_PARA_007";

    /// <summary>
    /// Views this panel as the level widget, so a change to that widget's part names or gauge
    /// applies to the quest screens as well.
    /// </summary>
    public void SetParam(int level, int exp, int next_exp) => As<UIStatusAllParam013>().SetParam(level, exp, next_exp);

    /// <summary>
    /// Takes a time span and formats it here, because the AP widget's matching overload expects
    /// finished text.
    /// </summary>
    public void SetParam(int ap, int apMax, TimeSpan span) => As<UIStatusAllBtParam001>().SetParam(ap, apMax, Define.GetSpanTime(span));
}

/// <summary>How full the present box is.</summary>
public sealed class UIStatusAllParam009 : TagManager
{
    public override string ParamTagName => "ALL_PARA_009";

    /// <summary>
    /// Writes count and limit as one text, such as "12/100"; neither number is clamped, so an
    /// overfull box shows as it is.
    /// </summary>
    public void SetParam(int num, int max) => SetImageText("ImageText", "NumImgTxt", $"{num}/{max}");
}

/// <summary>The party's HP on the stage map.</summary>
public sealed class UIStatusAllParam021 : TagManager
{
    public override string ParamTagName => "ALL_PARA_021";

    /// <summary>
    /// The name HP serves both the number and the gauge, which are set by different calls.
    /// </summary>
    public void SetParam(int hp, int hpMax)
    {
        SetNumber("HP", hp);
        SetNumber("HP_MAX", hpMax);
        SetGauge("HP", hp, hpMax);
    }
}
