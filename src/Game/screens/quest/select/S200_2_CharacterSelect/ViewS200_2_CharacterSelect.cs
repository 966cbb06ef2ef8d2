/// <summary>The wheel of schools with a start button, which a pick lights. A turn drops the pick.</summary>
public sealed class ViewS200_2_CharacterSelect(GameObject root) : SchoolWheelView(root)
{
    public const string Template = "200_2_CharacterSelect";

    public override void SetupLoopList(List<TListItem> list)
    {
        base.SetupLoopList(list);
        OnTurned();
    }

    public override int SetBtSelectOn(int place)
    {
        SetStartButton(base.SetBtSelectOn(place) != Nobody);
        return _m_selectCharaID;
    }

    /// <summary>Off also forgets the pick. The button only looks off: the screen asks whether there is one.</summary>
    public void SetStartButton(bool isOn)
    {
        SetImageCellBt("BT_START", "menu_qs", isOn ? 0 : 2);
        if (!isOn) _m_selectCharaID = Nobody;
    }

    protected override void OnTurned()
    {
        SetStartButton(false);
        base.OnTurned();
    }
}
