/*
 * Matches the type and name of each tag below a template against a table built in the constructor,
 * and calls the function stored with the matching entry, which writes into the control on the
 * tag's object. Init and UpDateCheck both go through Fill, SetState and SettingData; they differ
 * in the update flag, which limits the work to entries added with updateAllways. No status is kept
 * here: the functions that need it read StatusManager when they run, so a changed status shows
 * after the next call and not by itself.
 */
using ZevLib.SpriteStudioEngine;

/// <summary>Fills the parts of a new template that show the player's status, which it knows by their tags.</summary>
public sealed class SpriteStudioSetStateManager
{
    private readonly PlayerSettingFuncs _m_pf = new();
    /// <summary>
    /// Holds one list, which the constructor fills. SetState goes through the lists in order, so an
    /// entry in an earlier list would hide one with the same type and name in a later list.
    /// </summary>
    private readonly List<TData>[] CheckingDatas = [[]];

    public SpriteStudioSetStateManager()
    {
        Add(TagTypes.ImageText, "ImageTxt_UserID", _m_pf.SetUserID);
        Add(TagTypes.ImageText, "ImageTxt_UserLv", _m_pf.SetUserLv);
        Add(TagTypes.ImageText, "ImageTxt_UserExp", _m_pf.SetUserExp);
        Add(TagTypes.ImageText, "ImageTxt_UserNextExp", _m_pf.SetUserNextExp);
        // Action points, their gauge and the refresh time carry updateAllways, so UpDateCheck
        // writes them again; the other entries are filled by Init alone.
        Add(TagTypes.ImageText, "ImageTxt_UserAp", _m_pf.SetUserAP, updateAllways: true);
        Add(TagTypes.ImageText, "ImageTxt_UserMaxAP", _m_pf.SetUserMaxAP);
        Add(TagTypes.ImageText, "ImageTxt_UserCoin", _m_pf.SetUserCoin);
        Add(TagTypes.ImageText, "ImageTxt_UserFollowPoint", _m_pf.SetUserFollowPoint);
        Add(TagTypes.ImageText, "ImageTxt_UserCreateDate", _m_pf.SetUserCreateDate);
        Add(TagTypes.ImageText, "ImageTxt_UserLastLogin", _m_pf.SetUserSetLastLogin);
        Add(TagTypes.ImageText, "ImageTxt_Refresh", _m_pf.SetUserRefresh, updateAllways: true);
        Add(TagTypes.ImageText, "ImageTxt_UserStain", _m_pf.SetUserStain);
        Add(TagTypes.Text, "Text_UserName", _m_pf.SetUserName);
        Add(TagTypes.Text, "Text_UserProfile", _m_pf.SetUserProfile);
        Add(TagTypes.Text, "Text_UserFollowCode", _m_pf.SetUserFollowCode);
        Add(TagTypes.Slider, "Slider_UserExp", _m_pf.SetUserExpSlider);
        Add(TagTypes.Slider, "Slider_UserAp", _m_pf.SetUserApSlider, updateAllways: true);
        Add(TagTypes.Image, "Image_UserFavorite", _m_pf.SetUserFavorite);

        // The enum member's name becomes the text that is compared with a tag's TagType.
        void Add(TagTypes type, string tagName, CbFunc func, bool updateAllways = false) =>
            SetTDatas(CheckingDatas[0], type.ToString(), new TagNameArray(tagName, func, updateAllways));
    }

    public delegate void CbFunc(GameObject part);

    /// <summary>
    /// Renaming a member changes which tags are found, because templates hold the type as text and
    /// the comparison is exact.
    /// </summary>
    public enum TagTypes { ImageText, Text, Slider, Image, length }

    /// <summary>Fills the parts that are switched on.</summary>
    public void Init(GameObject root) => Fill(root, update: false);

    /// <summary>Fills only those that change with time.</summary>
    public void UpDateCheck(GameObject root) => Fill(root, update: true);

    /// <summary>
    /// A tag that no list knows is left alone without a message. Unlike Fill, this does not look at
    /// whether the part is on.
    /// </summary>
    public void SetState(SpriteStudioEngineCustomTag tag, bool update = false)
    {
        foreach (var list in CheckingDatas)
        {
            if (SettingData(list, tag, update)) return;
        }
    }

    /// <returns>Whether the list knows the tag.</returns>
    public static bool SettingData(List<TData> list, SpriteStudioEngineCustomTag tag, bool update)
    {
        foreach (var entry in list.Where(data => data.TagType == tag.TagType).SelectMany(data => data.array))
        {
            // The first entry with the name decides; a second one of the same type and name would
            // not be reached.
            if (entry.tagName != tag.TagName) continue;
            if (entry.updateAllways || !update) entry.func(tag.GameObject);
            // A known tag counts as found even when an update skips its function, so SetState
            // stops searching.
            return true;
        }

        return false;
    }

    public static void SetTDatas(List<TData> list, string type, TagNameArray entry)
    {
        // TData is a struct and the indexer returns a copy, but the copy refers to the same inner
        // list, so Add still reaches the stored entry.
        if (list.FindIndex(data => data.TagType == type) is var index and >= 0) list[index].array.Add(entry);
        else list.Add(new TData(type, [entry]));
    }

    private void Fill(GameObject root, bool update)
    {
        // Tests the root's own switch, so a template that is off gets nothing and needs another
        // Init once it is on.
        if (!root.ActiveSelf) return;
        foreach (var tag in root.GetComponentsBelow<SpriteStudioEngineCustomTag>()) SetState(tag, update);
    }

    /// <summary>The known tags of one type.</summary>
    public readonly record struct TData(string TagType, List<TagNameArray> array);

    /// <summary>One known tag and what fills its part.</summary>
    public readonly record struct TagNameArray(string tagName, CbFunc func, bool updateAllways);

    /// <summary>What each part is filled with. A part without the right control stays as it is.</summary>
    public sealed class PlayerSettingFuncs
    {
        /// <summary>
        /// Fetched at each use and not stored, so a replaced statusData is picked up at the next
        /// fill.
        /// </summary>
        public UserStatusData manager => StatusManager.Instance.statusData;

        private UserStatusData.StatusDataPlayer Player => manager.GetPlayer;

        /// <summary>In picture digits "_" is the comma. There are two at most.</summary>
        public static string Grouped(int amount)
        {
            var text = $"{amount}";
            // The left mark goes in first, and the second step counts from the new end, so both
            // positions hold: 1234567 becomes 1_234567 and then 1_234_567, while 12345 skips this
            // step and becomes 12_345.
            if (text.Length > 6) text = text.Insert(text.Length - 6, "_");
            return text.Length > 3 ? text.Insert(text.Length - 3, "_") : text;
        }

        public void SetUserID(GameObject part) => SetDigits(part, Player.playerID);

        public void SetUserLv(GameObject part) => SetDigits(part, Player.level);

        public void SetUserExp(GameObject part) => SetDigits(part, Player.exp);

        public void SetUserNextExp(GameObject part) => SetDigits(part, Player.nextExp);

        public void SetUserAP(GameObject part) => SetDigits(part, Player.ap);

        public void SetUserMaxAP(GameObject part) => SetDigits(part, Player.maxAp);

        public void SetUserCoin(GameObject part) => SetDigits(part, Grouped(Player.goldPoint));

        public void SetUserFollowPoint(GameObject part) => SetDigits(part, Player.followPoint);

        public void SetUserCreateDate(GameObject part) => SetDigits(part, Player.createdDays);

        public void SetUserSetLastLogin(GameObject part) => SetDigits(part, Player.lastLoginDay);

        /// <summary>
        /// The remaining time is taken as seconds and formatted by GetSpanTime.
        /// </summary>
        public void SetUserRefresh(GameObject part) =>
            SetDigits(part, VeskJ.UI.Define.GetSpanTime(TimeSpan.FromSeconds(manager.GetApRefreshTime())));

        public void SetUserStain(GameObject part) => SetDigits(part, Player.stainCount);

        /// <summary>Only a sample: whoever shows the name writes it afterwards.</summary>
        public void SetUserName(GameObject part) => SetPlainText(part, "あああああ");

        public void SetUserProfile(GameObject part) => SetPlainText(part, Player.msg);

        public void SetUserFollowCode(GameObject part) => SetPlainText(part, Player.followCode);

        public void SetUserExpSlider(GameObject part) => SetGauge(part, Player.exp, Player.nextExp);

        public void SetUserApSlider(GameObject part) => SetGauge(part, Player.ap, Player.maxAp);

        /// <summary>The picture stays as the template has it.</summary>
        public void SetUserFavorite(GameObject part) { }

        private static void SetDigits<T>(GameObject part, T value) =>
            part.GetComponent<SpriteStudioEngineCustomImageText>()?.text = $"{value}";

        private static void SetPlainText(GameObject part, string? value)
        {
            // Markup is turned off before the value is assigned, as a tuple assigns from left to
            // right, so characters in a profile are not read as markup.
            if (part.GetComponent<Text>() is { } text) (text.RichText, text.Value) = (false, value);
        }

        /// <summary>
        /// The cast comes before the division, which would otherwise drop the fraction: 30 of 120
        /// gives 0.25 and not 0. A maximum of 0 or less gives an empty gauge instead of a division
        /// by zero.
        /// </summary>
        private static void SetGauge(GameObject part, int value, int max) =>
            part.GetComponent<Slider>()?.Value = max > 0 ? (float)value / max : 0;
    }
}
