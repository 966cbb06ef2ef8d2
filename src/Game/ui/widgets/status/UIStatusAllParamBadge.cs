using System.Diagnostics.CodeAnalysis;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The one badge icon of the game: picture, rarity ring, level, convergence and marks. Its template part is badge_icon.</summary>
public sealed class UIStatusAllParamBadge : TagManager
{
    public const string TAG_BADGE_IMG = "Image";
    public const string TAG_BADGE_TXT = "Text";
    public const string TAG_Icon = "Icon";
    public const string TAG_Lock = "Lock";
    public const string TAG_Favorite = "Favorite";
    public const string TAG_Check = "Check";
    public const string TAG_BADGE_LV = "BadgeLvImgTxt";
    public const string TAG_BADGE_SHUSOKU = "BadgeShuImgTxt";
    public const string TAG_CELL_NAME = "ico_rea";
    public const string TAG_ICON_NEW = "IcoNew";
    public const string TAG_ICON_EVENT = "IcoEv";
    public const string TAG_LEVEL_TEXT = "LvText";
    public const string BUTTON_NAME = "BadgeRect";

    private const string Badge = "Badge";

    public override string ParamTagName => "ALL_PARA_BADGE";

    /// <summary>Without a record the icon is hidden.</summary>
    public void SetParam(TInfo? info)
    {
        if (!Fill(info)) return;
        SetVisibleLevel(info._m_levelFlag && info._m_level > 0);
        SetImage(info._m_image);
        SetImage(info._m_assetID);
    }

    /// <summary>Leaves the picture and the level's label as they are.</summary>
    public void SetParam(Database.Badge? badge, MasterData.Badge? master, bool activeSetText, bool activeCheckIcon)
    {
        var info = TInfo.Of(badge, master);
        if (info != null) (info._m_set, info._m_chack) = (activeSetText, activeCheckIcon);
        Fill(info);
    }

    /// <inheritdoc cref="SetParam(Database.Badge, MasterData.Badge, bool, bool)"/>
    public void SetParam(Packdata.Badge? badge, bool activeSetText, bool activeCheckIcon) =>
        SetParam(badge?.db_badge, badge?.master_badge, activeSetText, activeCheckIcon);

    public void VisibleSet(bool flag) => SetActive(Badge, TAG_BADGE_TXT, flag);

    public void VisibleLock(bool flag) => SetActive(Badge, TAG_Lock, flag);

    public void VisibleFavorite(bool flag) => SetActive(Badge, TAG_Favorite, flag);

    public void VisibleNew(bool flag) => SetActive(Badge, TAG_ICON_NEW, flag);

    public void VisibleEvent(bool flag) => SetActive(Badge, TAG_ICON_EVENT, flag);

    public void VisibleCheckBox(bool flag) => SetActive(Badge, TAG_Check, flag);

    public void SetVisibleLevel(bool flag)
    {
        SetActive("ImageText", TAG_BADGE_LV, flag);
        SetActive(Badge, TAG_LEVEL_TEXT, flag);
    }

    /// <summary>All but the picture and the level's label.</summary>
    public void VisibleAllParam(bool flag)
    {
        SetActive("ImageText", TAG_BADGE_LV, flag);
        SetActive(TAG_CELL_NAME, flag);
        SetActive("ImageText", TAG_BADGE_SHUSOKU, flag);
        foreach (var mark in (ReadOnlySpan<string>)[TAG_BADGE_TXT, TAG_Lock, TAG_Favorite, TAG_ICON_NEW, TAG_ICON_EVENT, TAG_Check])
            SetActive(Badge, mark, flag);
    }

    public void SetImage(Sprite? image)
    {
        SetImage(Badge, TAG_BADGE_IMG, image);
        SetActive(Badge, TAG_BADGE_IMG, image != null);
    }

    /// <summary>The picture shows when its archive has come, unless the icon was given another meanwhile.</summary>
    public void SetImage(string? assetID)
    {
        if (assetID == null) return;
        LoadImage(Badge, TAG_BADGE_IMG, assetID);
        SetActive(Badge, TAG_BADGE_IMG, true);
    }

    public Sprite? GetImage() => GetImage(Badge, TAG_BADGE_IMG);

    public void SetEnableButton(bool flag) => SetButtonEnable(BUTTON_NAME, flag);

    private bool Fill([NotNullWhen(true)] TInfo? info)
    {
        SetActive(info != null);
        if (info == null) return false;

        SetActiveAll(true, "ImageText", "Text");
        SetNumber(TAG_BADGE_LV, info._m_level);
        SetActive(TAG_CELL_NAME, info._m_rarity > 0);
        SetImageCell(TAG_CELL_NAME, info._m_rarity - 1);
        SetImageText("ImageText", TAG_BADGE_SHUSOKU, $"+{info._m_syuusoku}");
        SetActive("ImageText", TAG_BADGE_SHUSOKU, info._m_syuusoku > 0);
        HideIfPresent(Badge, TAG_Icon);
        VisibleSet(info._m_set);
        VisibleLock(info._m_lock);
        VisibleFavorite(info._m_favorite);
        VisibleNew(info._m_new);
        VisibleEvent(info._m_ev);
        VisibleCheckBox(info._m_chack);
        return true;
    }

    /// <summary>What one icon shows.</summary>
    public class TInfo
    {
        public bool _m_set;
        public bool _m_chack;
        public bool _m_lock;
        public bool _m_favorite;
        public bool _m_new;
        public bool _m_ev;
        public bool _m_levelFlag = true;
        public int _m_level;
        public int _m_syuusoku;
        public int _m_rarity;
        public Sprite? _m_image;
        public string? _m_assetID;

        /// <summary>The marks for set, checked, new and event are left to the screen.</summary>
        [return: NotNullIfNotNull(nameof(badge))]
        public static TInfo? Of(Packdata.Badge? badge) => Of(badge?.db_badge, badge?.master_badge);

        /// <summary>Null unless there are both rows, as for an empty place of a member.</summary>
        public static TInfo? Of(Database.Badge? badge, MasterData.Badge? master) => badge is null || master is null ? null : new()
        {
            _m_level = badge.level,
            _m_syuusoku = badge.convergence,
            _m_lock = badge.is_lock != 0,
            _m_favorite = badge.is_favorite != 0,
            _m_rarity = (int)master.rarity,
            _m_assetID = master.asset_id,
        };

        /// <summary>As others see a badge that is worn: without the marks that its owner has given it.</summary>
        public static TInfo? Unmarked(Database.Badge? badge, MasterData.Badge? master)
        {
            var icon = Of(badge, master);
            if (icon != null) (icon._m_lock, icon._m_favorite) = (false, false);
            return icon;
        }
    }
}

/// <summary>A frame that shows a badge's number.</summary>
public sealed class UIStatusAllParamWakuBadge003 : TagManager
{
    public const string TAG_BADGE_TXT = "TxtBadgeNo";

    public override string ParamTagName => "ALL_WAKU_BADGE_003";

    public void SetParam(int No) => SetNumber(TAG_BADGE_TXT, No);
}
