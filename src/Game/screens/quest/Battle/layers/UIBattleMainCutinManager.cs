/// <summary>A band across the screen: "VS", or the large portrait of whoever is out. A battle holds it ready, but never shows it.</summary>
public sealed class UIBattleMainCutinManager : UIBattleBaseManager
{
    public enum TYPE { PLAYER, ENEMY }

    protected override string sspjName => "300_05_BattleMainCutin";

    public static string GetTexPath(int id) => Portrait.Large(id);

    public void SetupVS()
    {
        _m_TagMgr.SetActive("VS", "COMMON", true);
        _m_TagMgr.SetActiveAll(false, "DOWN");
    }

    public void SetupDamage(TYPE side, Sprite? portrait)
    {
        _m_TagMgr.SetActiveAll(false, "VS", "DOWN");
        _m_TagMgr.SetActive("DOWN", $"{side}", true);
        _m_TagMgr.SetImage($"{side}", "IMAGE", portrait);
    }

    protected override void setup(SetupInfo? info, GameObject root) => SetupVS();
}
