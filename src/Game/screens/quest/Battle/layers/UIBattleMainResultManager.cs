/// <summary>The ribbon that says who has won, and the button that leaves the battle.</summary>
public sealed class UIBattleMainResultManager : UIBattleBaseManager
{
    public const string BT_NEXT = "Next";

    public enum TYPE { WIN, LOSE }

    protected override string sspjName => "300_06_BattleMainResult";

    public void Setup(TYPE type)
    {
        _m_TagMgr.SetActive("RESULT", "WIN", type == TYPE.WIN);
        _m_TagMgr.SetActive("RESULT", "LOSE", type == TYPE.LOSE);
        _m_TagMgr.SetActive("RESULT", "HUKIDASI", false);
    }

    protected override void setup(SetupInfo? info, GameObject root) => Setup(TYPE.WIN);
}
