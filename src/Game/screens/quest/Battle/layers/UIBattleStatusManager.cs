/*
 * Fills the overlay from one record, and lights the skill marks from that same record once the
 * overlay is in. Setup stores the record in _m_info and sets pictures, names and numbers; AnimIn
 * then hides the marks and plays "in". When that ends, CbEventAnimEnd starts "default" together
 * with LightMarks, which reports ANIM_FINISH after the enemy's mark.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Both sides with their strength, and marks for the skills, which light up one after another. For parties of 4 or 5.</summary>
public sealed class UIBattleStatusManager : UIBattleBaseManager
{
    public const string BT_BATTLESTART = "BT_BATTLESTART";

    private const string Status = "BATTLE_STATUS";
    private const string EnemyMark = "ENEMY_SKILL_00";
    private const float SecondsBetweenMarks = 0.1f;

    private StatusSetun _m_info = new();

    protected override string sspjName => "300_01_BattleStatus";

    /// <summary>
    /// Reads the stored record, so Setup has to assign _m_info before it uses this. Four members
    /// give PLAYER_4.
    /// </summary>
    private string Party => $"PLAYER_{_m_info._m_playerList.Count}";

    public static string GetTexPath(int characterID) => Portrait.Bust(characterID);

    public void Setup(StatusSetun info)
    {
        _m_info = info;
        _m_TagMgr.SetActive(Status, "PLAYER_4", info._m_playerList.Count == 4);
        _m_TagMgr.SetActive(Status, "PLAYER_5", info._m_playerList.Count == 5);
        var party = _m_TagMgr.CreateParamTag(Status, Party);
        // Pictures are numbered in list order from 00, so a party of 4 fills PLAYER_IMG_00 to
        // PLAYER_IMG_03.
        foreach (var (i, member) in info._m_playerList.Index())
            party.SetImage(Party, $"PLAYER_IMG_{i:00}", "Image", "Chara", member._m_chara_image);
        _m_TagMgr.CreateParamTag(Status, "ENEMY").SetImage("Image", "Chara", info._m_enemyInfo._m_chara_image);
        ShowSide(_m_TagMgr.CreateParamTag(Status, "PLAYER_STATUS"), info._m_playerName, info._m_playerHp, info._m_playerAtk);
        ShowSide(_m_TagMgr.CreateParamTag(Status, "ENEMY_STATUS"), info._m_enemyName, info._m_enemyHp, info._m_enemyAtk);
        HideMarks();
    }

    public override void AnimIn()
    {
        // Marks lit by an earlier showing would otherwise be visible before their turn.
        HideMarks();
        base.AnimIn();
    }

    protected override void setup(SetupInfo? info, GameObject root)
    {
        if (info is StatusSetun status) Setup(status);
    }

    protected override void CbEventAnimEnd()
    {
        // The end of "in" bypasses the base method, which would report ANIM_FINISH before the
        // marks are lit.
        if (_m_UiManager?.PlayAnimName != ANIM_NAME_IN)
        {
            base.CbEventAnimEnd();
            return;
        }

        // No callback is passed here, whereas the base class passes one and so reports the end of
        // "default" too.
        _m_UiManager.PlayAnimation(ANIM_NAME_DEFAULT, loop: false);
        StartTask(LightMarks());
    }

    private static string MarkOf(int member) => $"PLAYER_SKILL_{member:00}";

    private static void ShowSide(TagManager panel, string name, int hp, int attack)
    {
        panel.SetText("Text", "TeamName", name);
        panel.SetImageText("ImageText", "HP", $"{hp}");
        panel.SetImageText("ImageText", "ATK", $"{attack}");
    }

    private void HideMarks()
    {
        for (var i = 0; i < _m_info._m_playerList.Count; i++) _m_TagMgr.SetActive(Party, MarkOf(i), false);
        _m_TagMgr.SetActive("ENEMY", EnemyMark, false);
    }

    private IEnumerator LightMarks()
    {
        foreach (var (i, member) in _m_info._m_playerList.Index())
        {
            Light(Party, MarkOf(i), member);
            // Only a lit mark costs time: two skilled members in a party of 5 delay the enemy's
            // mark by about 0.2 seconds.
            if (member._m_skill_flag) yield return Wait.Seconds(SecondsBetweenMarks);
        }

        Light("ENEMY", EnemyMark, _m_info._m_enemyInfo);
        CallCbFunc(CbEventType.ANIM_FINISH);
    }

    private void Light(string side, string mark, StatusSetun.TMember member)
    {
        _m_TagMgr.SetActive(side, mark, member._m_skill_flag);
        _m_TagMgr.PlayAnim(side, mark, ANIM_NAME_IN, loop: false);
    }

    public sealed class StatusSetun : SetupInfo
    {
        public List<TMember> _m_playerList = [];
        public string _m_playerName = "味方チーム名";
        public int _m_playerHp;
        public int _m_playerAtk;
        public TMember _m_enemyInfo = new();
        public string _m_enemyName = "敵チーム名";
        public int _m_enemyHp;
        public int _m_enemyAtk;

        public sealed record TMember(Sprite? _m_chara_image = null, bool _m_skill_flag = true);
    }
}
