using ZevLib;
using static VeskSceneDefine;
using static ViewS600_1_1_BadgeHome;

/// <summary>なお greets the player at the badge counter.</summary>
public sealed class S600_1_1_BadgeHome : BadgeScene<S600_1_1_ModelBadgeHome>
{
    private const string Template = "600_1_1_BadgeHome";

    private readonly string _m_charaName = Portrait.Large(VOICE_CHARA);

    public enum VOICE_TYPE { TYPE_0 = 10, TYPE_1 = 20, TYPE_2 = 30 }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("600_1", "BT_BadgeHome_Help");
        Load(_m_charaName, isBundle: true);
    }

    protected override void LoadFinish()
    {
        ParamUtility.RepairEquipment(model.response.characters, model.response.badges);
        var view = new ViewS600_1_1_BadgeHome(uiObjTable[Template]);
        foreach (var button in Enum.GetValues<BT_TYPE>()) view.SetButtonIcon(button, UIStatusBTSpL001.IconType.NONE);
        view.SetButtonLimit(BT_TYPE.Enhance, "");

        var picture = GetResourceSprite(_m_charaName);
        view.SetCharaImage(picture);
        view.SetCharacterActive(picture != null);
        if (picture == null) OnAssetBundleDownloadError(CbPop);
        Say(VOICE_TYPE.TYPE_0, VOICE_TYPE.TYPE_1, VOICE_TYPE.TYPE_2);
    }

    protected override void InitFinish() => ViewCharacterManager.Instance.SetCharaPosOne(0.3f, vertical: true);

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_VIEW: Push(eSCENE.S600_2_1_BadgeView); return true;
            case BT_ENHANCE: Push(eSCENE.S600_3_1_BadgeEdit); return true;
            case BT_SELL: Push(eSCENE.S600_4_1_BadgeBuy); return true;
            default: return false;
        }
    }
}
