using ZevLib;
using static SchoolWheelView;
using static VeskDefine;

/// <summary>The choice of a friend as a wheel, on which a pick is only marked. Nothing leads here.</summary>
public sealed class S106_3_CharaSelect2 : VeskSceneBase
{
    private ViewUICharacterSelect2 view = null!;

    public bool BtCheckCharacter(int buttonID, int place)
    {
        if (buttonID == 0) view.SetBtSelectOn(place);
        return buttonID == 0;
    }

    protected override void LoadEntry()
    {
        LoadUI(ViewUICharacterSelect2.Template, main: true);
        foreach (var id in SCHOOL_CHARA_TABLE_PLAYABLE.SelectMany(school => school)) Load(GetTexPath(id), isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new ViewUICharacterSelect2(uiObjTable[ViewUICharacterSelect2.Template]);
        view.SetupLoopList([.. SCHOOL_TABLE_PLAYABLE.Zip(SCHOOL_CHARA_TABLE_PLAYABLE, (school, ids) =>
            new TListItem(school, [.. ids.Select(id => new TCharaItem(id, GetResourceSprite(GetTexPath(id)), Name: ""))]))]);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (view.TurnsOn(info) || info.type != EventTrigger.Type.PointerClick) return false;
        if (PlaceOf(info.buttonName) is { } place) return BtCheckCharacter(info.buttonID, place);
        return info.buttonName == "BT_BACK" && CbPop();
    }
}
