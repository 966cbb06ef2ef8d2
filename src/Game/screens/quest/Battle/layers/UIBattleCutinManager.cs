/// <summary>The band that calls out a contest.</summary>
public sealed class UIBattleCutinManager : UIBattleBaseManager
{
    public enum TYPE { VS, SEARCH }

    protected override string sspjName => "300_00_BattleCutin";

    public void SetType(TYPE type)
    {
        // An undefined value returns early and leaves the picture as it was. Otherwise both tags
        // are set from the same test, so switching VS on switches SEARCH off, and the reverse.
        if (!Enum.IsDefined(type)) return;
        _m_TagMgr.SetActive("CUTIN", "VS", type == TYPE.VS);
        _m_TagMgr.SetActive("CUTIN", "SEARCH", type == TYPE.SEARCH);
    }

    protected override void setup(SetupInfo? info, GameObject root)
    {
        if (info is CutinSetun cutin) SetType(cutin._m_type);
    }

    public sealed class CutinSetun : SetupInfo
    {
        public TYPE _m_type;
    }
}
