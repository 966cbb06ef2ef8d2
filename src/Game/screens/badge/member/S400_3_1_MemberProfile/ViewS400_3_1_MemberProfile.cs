/*
 * Drives three templates: a frame with the lasting buttons, a profile panel and a room panel. The
 * constructor hides the profile and plays the room panel in, and SetParam then fills in the
 * person's data. ChangeProfile flips isOpenProfile and plays one panel in while the other goes
 * out. PlayOutAnim reads the same flag to send away whichever panel is showing, so the flag must
 * keep step with the panels.
 */
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The buttons that always stay, and two panels that take turns: the profile, and the things to do in the room.</summary>
public sealed class ViewS400_3_1_MemberProfile
{
    public const string BT_RETURN = "BT_Return";
    public const string BT_HELP = "BT_Help";
    public const string BT_SET_PARTNER = "BT_SetPartner";
    public const string BT_CHANGE_BADGE = "BT_ChangeBadge";
    public const string BT_PROFILE_CHANGE = "BT_ProfileChange";
    public const string BT_PHOTO = "BT_Photo";
    public const string BT_CLOTH = "BT_Clothes";
    public const string BT_MESSANGER = "BT_Messanger";
    public const string TAG_PARAM_PROFILE = "Profile";
    public const string TAG_IMGTXT_LOVE = "ImgTxt_Love";
    public const string TAG_BADGE_MAIN = "Badge_Main";
    public const string TAG_BADGE_SUB = "Badge_Sub";
    public const string TAG_IMGTXT_HP = "ImgTxt_HP";
    public const string TAG_IMGTXT_ATK = "ImgTxt_ATK";

    private const string RoomPanel = "MyRoom";

    /// <summary>
    /// Indexed by the panel's state: 0 offers to show the profile while it is closed, 1 offers to
    /// hide it while it is open.
    /// </summary>
    private static readonly string[] CHANGE_TEXT = ["プロフィール\n表示", "プロフィール\n表示を消す"];

    private readonly TagManager baseMgr;
    private readonly TagManager profileMgr;
    private readonly TagManager myroomMgr;
    /// <summary>
    /// Starts false, which matches the constructor: room panel shown, profile hidden, button text
    /// 0.
    /// </summary>
    private bool isOpenProfile;

    public ViewS400_3_1_MemberProfile(GameObject frame, GameObject profile, GameObject room)
    {
        (baseMgr, profileMgr, myroomMgr) = (new(frame, force: true), new(profile, force: true), new(room, force: true));
        // Switched off directly and not through Play, which would first turn the panel on to
        // animate it.
        profileMgr.SetActive("PARAM", TAG_PARAM_PROFILE, false);
        Play(myroomMgr, RoomPanel, isShown: true);
        foreach (var button in (string[])[BT_PHOTO, BT_CLOTH, BT_MESSANGER])
            myroomMgr.CreateParamBt<UIStatusBTSpL001>(button).SetParam(UIStatusBTSpL001.IconType.NONE);
        baseMgr.SetButtonText(BT_PROFILE_CHANGE, CHANGE_TEXT[0]);
        baseMgr.SetButtonActive(BT_HELP, false);
    }

    public void SetParam(ParamInfo info)
    {
        info.ShowOn(profileMgr);
        profileMgr.SetNumber(TAG_IMGTXT_LOVE, info.love);
        profileMgr.SetNumber(TAG_IMGTXT_HP, info.hp);
        profileMgr.SetNumber(TAG_IMGTXT_ATK, info.atk);
        profileMgr.CreateParamTag<UIStatusAllParamBadge>("Badge", TAG_BADGE_MAIN).SetParam(info.main);
        profileMgr.CreateParamTag<UIStatusAllParamBadge>("Badge", TAG_BADGE_SUB).SetParam(info.sub);
        // The name also goes on the room panel, so it can be read while the profile is closed.
        myroomMgr.SetText("Text", ProfileTexts.TAG_TXT_CHARA_NAME, info.name);
    }

    public void SetButtonMessangerEnable(bool enable) => myroomMgr.SetButtonEnable(BT_MESSANGER, enable);

    public void ChangeProfile()
    {
        // Flipped before the calls below, which all read the new state. From closed, it becomes
        // true: the profile plays "in", the room plays "out" and the button takes text 1.
        isOpenProfile = !isOpenProfile;
        Play(profileMgr, TAG_PARAM_PROFILE, isOpenProfile);
        Play(myroomMgr, RoomPanel, !isOpenProfile);
        baseMgr.SetButtonText(BT_PROFILE_CHANGE, CHANGE_TEXT[isOpenProfile ? 1 : 0]);
    }

    /// <summary>
    /// Only the panel that is showing is played out; playing the other would make it appear first.
    /// </summary>
    public void PlayOutAnim() =>
        Play(isOpenProfile ? profileMgr : myroomMgr, isOpenProfile ? TAG_PARAM_PROFILE : RoomPanel, isShown: false);

    private static void Play(TagManager template, string panel, bool isShown)
    {
        // The panel has to be active for its animation to be seen, even when it is on its way out.
        // The callback then sets the final state: after "out" with isShown false, the panel is
        // switched off.
        template.SetActive("PARAM", panel, true);
        template.GetComponent<SpriteStudioEnginePlayerManager>("PARAM", panel)
            ?.PlayAnimation(isShown ? "in" : "out", loop: false, () => template.SetActive("PARAM", panel, isShown), child: false);
    }

    /// <summary>What the profile panel shows.</summary>
    public sealed record ParamInfo : ProfileTexts
    {
        public int love;
        public UIStatusAllParamBadge.TInfo? main;
        public UIStatusAllParamBadge.TInfo? sub;
        public int hp;
        public int atk;

        /// <summary>
        /// Passes the master record to ProfileTexts; the numbers and badges are set by the object
        /// initializer in ProfileOf.
        /// </summary>
        public ParamInfo(MasterData.Characters person) : base(person)
        {
        }
    }
}
