/*
 * Shows one draw with its prices, its list of badges and the details of the chosen badge. SetList
 * stores the data, and the scroll list then reports each new row to FuncListItemEvent, which binds
 * an icon to it. SelectBadge may come before or after that, because selectIndex remembers the
 * choice and Highlight is repeated when the matching row appears. The pressed look needs a second
 * step: Highlight sets changeStart, and ButtonAnimChange_OnGUIEvent uses it up.
 */
using VeskJ.UI;
using ZevLib.SpriteStudioEngine.Utility;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

/// <summary>One draw: its banner, its prices, the badges that it can give, and the details of the chosen one.</summary>
public sealed class ViweS350_2_GachaInfo : TagManager
{
    public const string Template = "350_2_GachaInfo";

    private const string BadgeButton = UIStatusAllParamBadge.BUTTON_NAME;

    /// <summary>
    /// Icons in the order in which their rows were created. SelectedIcon looks them up by badge
    /// index, so rows have to be created from index 0 upwards.
    /// </summary>
    private readonly List<UIStatusAllParamBadge> tagList = [];
    private readonly Sprite? gachaTicket;
    private List<TListInfo> paramBadgelist = [];
    /// <summary>
    /// At -1, before a first choice, SelectedIcon is null and the calls on it do nothing.
    /// </summary>
    private int selectIndex = -1;

    /// <summary>A badge was chosen, whose press would otherwise end in the resting look.</summary>
    private bool changeStart;

    public ViweS350_2_GachaInfo(GameObject root, eTYPE type, Sprite? ticket) : base(root, force: true)
    {
        gachaTicket = ticket;
        HideIfPresent("DECO", "DECO_KOSYO");
        if (type == eTYPE.FP) SetActive("BUTTON", "Ticket", false);
        foreach (var frame in (ReadOnlySpan<string>)["Once", "Same"])
        {
            SetImageCell("BUTTON", frame, "ico_para", (int)(type == eTYPE.FP ? eICO_PARA.FOLLOW : eICO_PARA.DIAMOND));
            // The enum value itself is the cell number: RJ picks cell 0 and FP cell 1. Reordering
            // eTYPE would swap the pictures.
            SetImageCell("BUTTON", frame, "txt_rj", (int)type);
        }
    }

    /// <summary>What the draw is paid with: jewels or follow points.</summary>
    public enum eTYPE { RJ, FP }

    private UIStatusAllParamBadge? SelectedIcon => tagList.ElementAtOrDefault(selectIndex);

    public static string GetBannerGacha(int number) => ViweS350_1_GachaView.GetBannerGacha(number);

    /// <summary>Only the paid currency is shown.</summary>
    public void SetParam(int followPoints, int jewels)
    {
        HideIfPresent("PARAM", "PARA01");
        CreateParamTag<UIStatusAllParam001>("PARA00").SetParamDiamond(jewels);
    }

    public void SetList(List<TListInfo> list)
    {
        // Stored before the list is built, since FuncListItemEvent reads the badge of each new row
        // from here. The selection is left as it is, so a rebuilt list highlights the same index
        // again.
        paramBadgelist = list;
        tagList.Clear();
        SetList("List", "BadgeList", list.Count, FuncListItemEvent);
    }

    public void SetBanner(Sprite? image) => SetImage("IMAGE", "BANNER", image);

    public void SetCharacter(Sprite? image) => SetImage("IMAGE", "CHARA", image);

    public void SetBannerActive(bool active) => SetActive("IMAGE", "BANNER", active);

    public void SetCharacterActive(bool active) => SetActive("IMAGE", "CHARA", active);

    public void SetButton(int single, int multi, int ticketUse, int ticketsOwned)
    {
        SetNumber("USE1Shot", single);
        SetNumber("USE9Shot", multi);
        SetNumber("USETicket", ticketUse);
        SetNumber("MAXTicket", ticketsOwned);
    }

    public void EnableButtonOnce(bool enable) => SetButtonEnable("BT_GACHA_ONCE", enable);

    public void EnableButtonMulti(bool enable) => SetButtonEnable("BT_GACHA_9REN", enable);

    public void EnableButtonTicket(bool enable) => SetButtonEnable("BT_GACHA_TICKET", enable);

    /// <summary>Puts the golden ticket on the ticket button.</summary>
    public void ConfirmSSRTicket() => SetImage("BUTTON", "Ticket", "IMAGE", "ICO_PARA_001", gachaTicket);

    /// <summary>Also before the list has made that row. An index that it will never have changes nothing.</summary>
    public void SelectBadge(int index)
    {
        // Tested before anything is touched, so a bad index leaves the old highlight and the old
        // details in place.
        if (paramBadgelist.ElementAtOrDefault(index) is not { } badge) return;
        // The old icon must be reset before selectIndex changes, because SelectedIcon follows that
        // field.
        SelectedIcon?.SetStatusDefault(BadgeButton);
        selectIndex = index;
        Highlight();

        SetText("Text", "Name", badge._m_name);
        SetNumber("HP", badge._m_hp);
        SetNumber("ATK", badge._m_atk);
        // Index 0 fills Skill01 and SkillDes01. A badge with one skill still has an empty second
        // entry, which clears the text that the previous badge left there.
        for (var i = 0; i < badge._m_skillName.Length; i++)
        {
            SetText("Text", $"Skill0{i + 1}", badge._m_skillName[i]);
            SetText("Text", $"SkillDes0{i + 1}", badge._m_skillDesc[i]);
        }
    }

    /// <summary>For the screen to call in each frame.</summary>
    public void ButtonAnimChange_OnGUIEvent()
    {
        if (!changeStart) return;
        // Cleared at once, so the animation is queued a single time for each highlight and not in
        // every frame.
        changeStart = false;
        SelectedIcon?.GetButtonObject(BadgeButton)?.GetPlayerManager()?.SetNextAnimation("select_on");
    }

    private void Highlight()
    {
        SelectedIcon?.SetStatusOn(BadgeButton);
        SelectedIcon?.SetActive("Badge", "LvAnim", false);
        // Set even if the row does not exist yet. The flag may then be used up without effect, but
        // the creation of the row calls Highlight again.
        changeStart = true;
    }

    private void FuncListItemEvent(ItemEvent happened, int index, GameObject row)
    {
        if (happened != ItemEvent.Create) return;
        var icon = Bind<UIStatusAllParamBadge>(row);
        icon.SetButtonID(BadgeButton, index);
        icon.SetParam(paramBadgelist[index]);
        // Added before the comparison below, since Highlight finds the icon through tagList.
        tagList.Add(icon);
        if (index == selectIndex) Highlight();
    }

    /// <summary>A badge of the line-up, with the numbers of its highest level.</summary>
    public sealed class TListInfo : UIStatusAllParamBadge.TInfo
    {
        public string _m_name = "";
        public int _m_hp;
        public int _m_atk;
        public string[] _m_skillName = ["", ""];
        public string[] _m_skillDesc = ["", ""];

        public static TListInfo AtHighestLevel(Packdata.Badge badge)
        {
            var master = badge.master_badge;
            var info = new TListInfo
            {
                _m_assetID = master.asset_id, _m_name = master.name, _m_hp = (int)master.hp_max, _m_atk = (int)master.atk_max,
            };
            // The arrays and the view have room for two skills; a third would run past the end of
            // the arrays.
            foreach (var (i, skill) in badge.skills.Take(2).Index())
                (info._m_skillName[i], info._m_skillDesc[i]) = (skill.master_skill.name, skill.master_skill.description);
            return info;
        }
    }
}
