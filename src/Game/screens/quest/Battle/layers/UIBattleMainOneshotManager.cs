/// <summary>The number that flies up from a hit.</summary>
public sealed class UIBattleMainOneshotManager : UIBattleBaseManager
{
    protected override string sspjName => "300_04_BattleMainOneshot";

    public void SetParam(int damage, Vector2 position)
    {
        _m_TagMgr.GetRootObject()?.LocalPosition = new Vector3(position, 0);
        _m_TagMgr.SetImageText("ImageText", "NUM", $"{damage}");
    }
}
