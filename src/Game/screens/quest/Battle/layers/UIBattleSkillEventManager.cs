/// <summary>One to five members side by side, each with a balloon.</summary>
public sealed class UIBattleSkillEventManager : UIBattleBaseManager
{
    /// <summary>By the number of members: the slots of their row, the used ones first. Two and three stand in its middle.</summary>
    private static readonly Dictionary<int, int[]> TABLE = new()
    {
        [1] = [0],
        [2] = [1, 2, 0, 3],
        [3] = [1, 2, 3, 0, 4],
        [4] = [0, 1, 2, 3],
        [5] = [0, 1, 2, 3, 4],
    };

    public SkillEventSetun? _m_info { get; private set; }

    protected override string sspjName => "300_02_BattleSkillEvent";

    public static string GetTexPath(int characterID) => Portrait.Large(characterID);

    /// <summary>Any other number of members shows nobody.</summary>
    public void Setup(SkillEventSetun info)
    {
        _m_info = info;
        var slots = TABLE.GetValueOrDefault(info._m_playerList.Count, []);
        foreach (var size in (int[])[1, 4, 5]) _m_TagMgr.SetActive("BATTLE_STATUS", $"PLAYER_{size}", size == slots.Length);

        var row = $"PLAYER_{slots.Length}";
        foreach (var (position, slot) in slots.Index())
        {
            var (image, balloon) = ($"PLAYER_IMG_{slot:00}", $"PLAYER_TEXT_{slot:00}");
            var member = info._m_playerList.ElementAtOrDefault(position);
            _m_TagMgr.SetActive(row, image, member != null);
            _m_TagMgr.SetActive(row, balloon, member != null);
            _m_TagMgr.SetImage(row, image, member?._m_chara_image);
            _m_TagMgr.SetText(row, balloon, "Text", "HUKIDASI", member?._m_skill_text);
        }
    }

    protected override void setup(SetupInfo? info, GameObject root)
    {
        if (info is SkillEventSetun skills) Setup(skills);
    }

    public sealed class SkillEventSetun : SetupInfo
    {
        public List<TMember> _m_playerList = [];

        public sealed record TMember(Sprite? _m_chara_image = null, string _m_skill_text = "");
    }
}
