/*
 * Writes finished values into the tagged parts of the status template; all sums and look-ups are
 * done by the caller. The scene fills everything once after loading, with one SetSchoolButton call
 * for each slot. After a rename it calls only SetUserName and SetNickName, which SetUserInfo uses
 * as well.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The player's card beside the partner's, above three school crests.</summary>
public sealed class ViewS103_1_UserStatus(GameObject root) : TagManager(root)
{
    /// <summary>
    /// Names and numbers both matter: Slot01 is 0, and Length gives the count for loops.
    /// </summary>
    public enum School { Slot01, Slot02, Slot03, Length }

    public void SetUserInfo(string name, string nickname, uint visibleID, int level, int expNow, int expNext, int partyHp, int partyAtk)
    {
        SetUserName(name);
        SetNickName(nickname);
        SetText("Text", "USERID", $"{visibleID}");
        SetNumber("USER_LV", level);
        SetGauge("EXP_GAUGE", expNow, expNext);
        SetNumber("EXP", expNow);
        SetNumber("EXP_NEXT", expNext);
        SetNumber("ALLHP", partyHp);
        SetNumber("ALLATK", partyAtk);
    }

    /// <summary>
    /// The two names that players type go through SetPlainText, unlike the partner's name, which
    /// uses SetText.
    /// </summary>
    public void SetUserName(string text) => SetPlainText("Text", "USERNAME", text);

    public void SetNickName(string text) => SetPlainText("Text", "ALIAS", text);

    public void SetCharacterImage(Sprite? image) => SetImage("IMG_CHARA", "Chara", image);

    public void SetPartner(string name, string reading, int love, int hp, int atk)
    {
        SetText("Text", "Name", name);
        SetText("Text", "NAME_KANA", reading);
        SetNumber("HEART", love);
        SetNumber("HP", hp);
        SetNumber("ATK", atk);
    }

    public void SetSchoolButton(School slot, TSchoolBadge crest)
    {
        // For Slot02 this hides the part "Slot02", and the button filled below is "BtSchool01",
        // because the number starts at 0.
        HideIfPresent("SCHOOL", $"{slot}");
        var button = CreateParamBt($"BtSchool{(int)slot:00}");
        // Cells count from 0 and school ids from 1, so school 3 shows cell 2.
        button.SetImageCell("bt_kousyo", crest._m_scoolID - 1);
        button.SetText("Text", "School", VeskDefine.SchoolName(crest._m_scoolID));
        button.SetNumber("SchoolLv", crest._m_level);
    }

    /// <summary>What a crest's button shows.</summary>
    public sealed class TSchoolBadge
    {
        public int _m_scoolID = 1;
        public int _m_level = 1;
    }
}
