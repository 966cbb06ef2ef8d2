/// <summary>What stands round a fight: both sides' HP, whose turn it is, the attacker's portrait and the combo's count.</summary>
public sealed class UIBattleMainBaseManager : UIBattleBaseManager
{
    public const string TAG_ATTACK = "ATTACK";
    public const string TAG_CHARA = "CHARA";
    public const string TAG_COMBO = "COMBO";

    public enum TYPE { PLAYER, ENEMY }

    protected override string sspjName => "300_03_BattleMainBase";

    public static string GetTexPath(int id) => Battle.GetTexPath(id);

    /// <summary>How full a gauge is, and the name of its colour. Without a maximum it is empty.</summary>
    public static (float Ratio, string Fill) GaugeOf(int now, int max)
    {
        // The cast comes before the division, so 1 of 4 gives 0.25 and not 0. The clamp turns HP
        // above the maximum into 1 and HP below zero into 0.
        var ratio = max <= 0 ? 0 : Math.Clamp((float)now / max, 0, 1);
        // The arms are tried from the lowest bound up: 25 of 100 gives Gage02, 50 gives Gage01 and
        // 75 gives Gage00.
        return (ratio, ratio switch { < 0.3f => "Gage02", < 0.6f => "Gage01", _ => "Gage00" });
    }

    public void AnimInAttackTurn(TYPE side) => Show(TAG_ATTACK, side, ANIM_NAME_IN);

    public void AnimOutAttackTurn(TYPE side) => Show(TAG_ATTACK, side, ANIM_NAME_OUT);

    public void AnimInCharacter(TYPE side, Sprite? portrait)
    {
        Show(TAG_CHARA, side, ANIM_NAME_IN);
        _m_TagMgr.SetImage(TAG_CHARA, $"{side}", "Image", "Chara", portrait);
    }

    public void AnimOutCharacter(TYPE side) => Show(TAG_CHARA, side, ANIM_NAME_OUT);

    public void AnimInCombo(TYPE side, int count)
    {
        Show(TAG_COMBO, side, ANIM_NAME_IN);
        _m_TagMgr.SetImageText(TAG_COMBO, $"{side}", "ImageText", "NUM", $"{count}");
    }

    public void AnimOutCombo(TYPE side) => Show(TAG_COMBO, side, ANIM_NAME_OUT);

    /// <summary>
    /// The texts show the numbers as they are given; only the gauge is clamped. 120 of 100 reads
    /// 120 beside a full gauge.
    /// </summary>
    public void SetHp(TYPE side, int now, int max)
    {
        var (ratio, fill) = GaugeOf(now, max);
        _m_TagMgr.SetImageText("ImageText", $"{side}_NOW", $"{now}");
        _m_TagMgr.SetImageText("ImageText", $"{side}_MAX", $"{max}");
        _m_TagMgr.SetSliderValue("Slider", $"{side}", ratio);
        _m_TagMgr.SetSliderImageFill("Slider", $"{side}", fill);
    }

    /// <summary>
    /// These three wait for their first AnimIn call. The HP tags are not among them.
    /// </summary>
    protected override void setup(SetupInfo? info, GameObject root) => _m_TagMgr.SetActiveAll(false, TAG_ATTACK, TAG_CHARA, TAG_COMBO);

    private void Show(string tagType, TYPE side, string animName)
    {
        // The name of the enum member is the tag's name, so renaming PLAYER or ENEMY breaks the
        // match with the template. The tag is switched on for "out" as well, since the same path
        // plays both ways.
        _m_TagMgr.SetActive(tagType, $"{side}", true);
        _m_TagMgr.PlayAnim(tagType, $"{side}", animName, loop: false);
    }
}
