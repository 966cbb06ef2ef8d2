/// <summary>A person and the two badges that they wear. Their strength is that of the badges, and nothing else.</summary>
public abstract class UIBadgeChange
{
    public string _m_CharaName = "";
    public int _m_CharaID;

    /// <summary>0 for none.</summary>
    public int _m_MainBadgeID;

    public int _m_MainHP;
    public int _m_MainATK;
    public int _m_SubBadgeID;
    public int _m_SubHP;
    public int _m_SubATK;

    public int GetTotalHP => _m_MainHP + _m_SubHP;

    public int GetTotalATK => _m_MainATK + _m_SubATK;

    public void SetMainBadgeState(int id, int hp, int atk) => (_m_MainBadgeID, _m_MainHP, _m_MainATK) = (id, hp, atk);

    public void SetSubBadgeState(int id, int hp, int atk) => (_m_SubBadgeID, _m_SubHP, _m_SubATK) = (id, hp, atk);
}
