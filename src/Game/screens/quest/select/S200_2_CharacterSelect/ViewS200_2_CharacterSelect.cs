using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The schools as a wheel, each with four faces. Only the school in front takes a pick, and a turn drops it.</summary>
public sealed class ViewS200_2_CharacterSelect(GameObject root) : WheelView<ViewS200_2_CharacterSelect.TListItem>(root)
{
    public const string Template = "200_2_CharacterSelect";
    public const int SCHOOL_LIST_MAX = Slots;
    public const int SCHOOL_MEMBER_MAX = 4;

    private const int Nobody = -1;

    private int _m_selectCharaID = Nobody;

    public static string GetTexPath(int characterID) => Portrait.Face(characterID);

    public override void SetupLoopList(List<TListItem> list)
    {
        base.SetupLoopList(list);
        OnTurned();
    }

    public void ChangeSchoolSimbol()
    {
        if (Front is not { _m_schoolID: var school }) return;
        SetImageCell("ico_schoolSimbol", school - 1);
        StatusManager.Instance.SceneData.Quest._m_school_id = school;
    }

    public void SetBtSelectOn(int place)
    {
        if (Front?._m_charaTable[place] is not { _m_open: true } picked) return;
        for (var other = 0; other < SCHOOL_MEMBER_MAX; other++) _m_activeTag.PlayAnim("ITEM", $"Chara{other:00}", "defalt", loop: true);
        _m_activeTag.PlayAnim("ITEM", $"Chara{place:00}", "on", next: "select_on");
        _m_selectCharaID = picked._m_charaID;
        SetStartButton(true);
    }

    /// <summary>Off also forgets the pick. The button only looks off: the screen asks <see cref="IsStartButton"/>.</summary>
    public void SetStartButton(bool isOn)
    {
        SetImageCellBt("BT_START", "menu_qs", isOn ? 0 : 2);
        if (!isOn) _m_selectCharaID = Nobody;
    }

    public bool IsStartButton() => _m_selectCharaID != Nobody;

    public int GetSelectCharaID() => _m_selectCharaID;

    protected override void OnTurned()
    {
        SetStartButton(false);
        ChangeSchoolSimbol();
    }

    protected override void FillSlot(TagManager slot, TListItem? entry, int number, int front)
    {
        if (entry == null) return;
        slot.SetImageCell("ico_gakuen", entry._m_schoolID - 1);
        foreach (var (place, character) in entry._m_charaTable.Index())
        {
            var (face, button) = (slot.CreateParamTag("ITEM", $"Chara{place:00}"), $"BT_CHARA{place:00}");
            face.SetText("Text", "Story", character._m_text);
            face.SetText("Text", "Name", character.Name ?? "？？？");
            face.SetImage("IMAGE", "SHADOW", character._m_image);
            face.SetImage("IMAGE", "CHARACTER", character._m_image);
            face.SetButtonNone(button, character._m_open);
            face.SetButtonEnableFlag(button, character._m_open && number == front);
            face.SetButtonID(button, number % front);
            face.PlayAnim("defalt", loop: true);
        }
    }

    /// <summary>A school.</summary>
    public sealed record TListItem(int _m_schoolID, TCharaItem[] _m_charaTable);

    /// <summary>One of its four; somebody not yet met has no name.</summary>
    public sealed record TCharaItem(int _m_charaID, Sprite? _m_image, string? Name, string _m_text = "")
    {
        public bool _m_open => Name != null;
    }
}
