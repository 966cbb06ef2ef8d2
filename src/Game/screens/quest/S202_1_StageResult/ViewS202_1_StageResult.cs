/*
 * Draws the quest's result and animates the levels from their old to their new state. SetUI_UserLv
 * and SetUI_MemberState store both ends and draw the old one, so they come before StartLevelUp,
 * which runs CountUp as a task of the scene. For each frame CountUp turns the time left into a
 * rate from 0 to 1, and ShowLevels draws the levels at that rate and compares them with the last
 * frame's to notice a rise. SkipLevelup works both ways: the scene sets it to cut the count short,
 * and CountUp sets it when done.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The result of a quest: its ending, its finds, and the levels, which count up.</summary>
public sealed class ViewS202_1_StageResult : TagManager
{
    public const int MAX_MEMBER = 4;

    private const float CountSeconds = 2;

    private readonly UIStatusAllParamList007[] memberParam;
    /// <summary>
    /// Null marks a row without a member, which ShowLevels passes over.
    /// </summary>
    private readonly TLevelUpInfo?[] _m_memberLv = new TLevelUpInfo?[MAX_MEMBER];

    /// <summary>As shown in the last frame; so is <see cref="_m_userLvTemp"/>.</summary>
    private readonly TLevelInfo[] _m_memberLvTemp = new TLevelInfo[MAX_MEMBER];

    private List<TItemInfo> itemList = [];
    private TLevelUpInfo _m_userLv;
    private TLevelInfo _m_userLvTemp;
    private int oldExp;
    private int nowExp;
    private FuncLevelupEventEnd? _m_func;

    public ViewS202_1_StageResult(GameObject root) : base(root)
    {
        memberParam = [.. Enumerable.Range(0, MAX_MEMBER).Select(i => CreateParamTag<UIStatusAllParamList007>($"PARAM_007_{i}"))];
        foreach (var row in memberParam) row.SetActive(false);
        SetActive("Result", "UserLevelUp", false);
        HideIfPresent("DECO", "DECO_KOSYO");
    }

    public delegate void FuncLevelupEventEnd();

    /// <summary>
    /// The values are cell numbers of the image txt_result, so the order must match its cells.
    /// CLEAR and RETREAT must also stay 0 and 3, because SetBustUpChara casts a RESULT_TYPE to this
    /// type.
    /// </summary>
    public enum eResultType { CLEAR, WIN, LOSE, RETREAT, STEGECLEAR, ROOTCLEAR, WITHDRAWAL }

    /// <summary>Set once the count is over. Setting it earlier ends the count.</summary>
    public bool SkipLevelup { get; set; }

    public void SetBustUpChara(Sprite? image, S202_1_ModelStageResult.RESULT_TYPE type)
    {
        SetImage("CHARA", "favoriteChara", image);
        SetResultType((eResultType)type);
    }

    public void SetResultType(eResultType type) => SetImageCell("txt_result", (int)type);

    /// <param name="cell">Below 0 for no crest.</param>
    public void SetSchoolSimbol(int cell)
    {
        SetActive("ico_schoolSimbol", cell >= 0);
        SetImageCell("ico_schoolSimbol", cell);
    }

    public void SetUI_Money(int credits, int added)
    {
        SetImageText("ImageText", "ImgTxt_BeforeCoin", ParamUtility.GetCoinImageText(credits));
        SetImageText("ImageText", "ImgTxt_AfterCoin", ParamUtility.GetCoinImageText(credits + added));
    }

    public void SetUI_UserLv(TLevelUpInfo level, int expBefore, int expNow)
    {
        (_m_userLv, _m_userLvTemp, oldExp, nowExp) = (level, level._m_before, expBefore, expNow);
        // Draws the old state at once, so the old figures already stand there before the count
        // begins.
        SetupViewUserLv(level._m_before, levelUp: false, rate: 0);
    }

    /// <summary>A row that is given no member stays hidden.</summary>
    public void SetUI_MemberState(int index, TLevelUpInfo level, string name, Sprite? image)
    {
        (_m_memberLv[index], _m_memberLvTemp[index]) = (level, level._m_before);
        memberParam[index].SetActive(true);
        memberParam[index].SetParam(name, image);
        memberParam[index].SetParam(level._m_before._m_level, level._m_before._m_exp_progress, levelup: false);
    }

    public void SetList(List<TItemInfo> items)
    {
        itemList = items;
        SetActive("Text", "NoFinds", items is []);
        FillList("List", "StageResultList", items, (row, item) =>
            row.CreateParamTag<UIStatusWdItemM001>().SetParam(UIStatusWdItemM001.NoStamp, item.image, assetID: null));
    }

    /// <summary>
    /// Expects an index into the list last given to SetList; one outside it throws.
    /// </summary>
    public TItemInfo GetListItem(int buttonID) => itemList[buttonID];

    public void StartLevelUp(Component scene, FuncLevelupEventEnd? onEnd)
    {
        (_m_func, SkipLevelup) = (onEnd, false);
        scene.StartTask(CountUp());
    }

    private IEnumerator CountUp()
    {
        for (var left = CountSeconds; left > 0;)
        {
            // A skip empties the time left instead of leaving the loop, so this pass still draws
            // the final state. The floor of 0 keeps the rate from running past its end.
            left = SkipLevelup ? 0 : MathF.Max(left - Time.Delta, 0);
            // The sine starts fast and slows down: with 1 of 2 seconds left the rate is about
            // 0.71, and at 0 left it is 1. The sound plays once a frame, however many rise in it.
            if (ShowLevels(MathF.Sin((1 - left / CountSeconds) * MathF.PI / 2))) SoundManager.Instance.playSE("se_0034", loop: false, 1);
            yield return null;
        }

        SkipLevelup = true;
        _m_func?.Invoke();
    }

    /// <returns>Whether somebody has passed a level.</returns>
    private bool ShowLevels(float rate)
    {
        var user = _m_userLv.GetLeap(rate);
        // Compared before the next line overwrites the last frame's level. A frame that jumps
        // several levels still counts as one rise.
        var anyRose = user._m_level != _m_userLvTemp._m_level;
        SetupViewUserLv(_m_userLvTemp = user, anyRose, rate);
        for (var i = 0; i < MAX_MEMBER; i++)
        {
            if (_m_memberLv[i]?.GetLeap(rate) is not { } member) continue;
            var rose = member._m_level != _m_memberLvTemp[i]._m_level;
            memberParam[i].SetParam(member._m_level, member._m_exp_progress, rose);
            _m_memberLvTemp[i] = member;
            anyRose |= rose;
        }

        return anyRose;
    }

    private void SetupViewUserLv(TLevelInfo level, bool levelUp, float rate)
    {
        SetNumber("ImgTxt_UserLV", level._m_level);
        SetNumber("ImgTxt_ExpNext_User", nowExp);
        // Runs from the old to the new experience while the figure above stays at the new one.
        // From 100 to 300, a rate of 0.5 shows 200; fractions are cut off.
        SetNumber("ImgTxt_Exp_User", (int)double.Lerp(oldExp, nowExp, rate));
        SetSliderValue("Slider", "UserGage", level._m_exp_progress);
        // A frame without a rise leaves the sign alone, so it stays visible and its animation is
        // not cut off by the next frame.
        if (!levelUp) return;
        SetActive("Result", "UserLevelUp", true);
        PlayAnim("Result", "UserLevelUp", "levelup", next: "defalt");
    }

    /// <param name="_m_exp_progress">How far it is to the next level, from 0 to 1.</param>
    public readonly record struct TLevelInfo(int _m_level, float _m_exp_progress);

    public readonly record struct TLevelUpInfo(TLevelInfo _m_before, TLevelInfo _m_now)
    {
        public int AddLevel => _m_now._m_level - _m_before._m_level;

        public TLevelInfo GetLeap(float rate)
        {
            var (level, fill) = new LevelClimb(_m_before._m_level, _m_before._m_exp_progress, _m_now._m_level, _m_now._m_exp_progress)
                .At(rate);
            return new(level, fill);
        }
    }

    /// <summary>
    /// Despite its name, itemID holds the whole present, which the scene needs to tell about the
    /// find when its row is clicked.
    /// </summary>
    public sealed record TItemInfo(Packdata.Present itemID, Sprite? image);
}
