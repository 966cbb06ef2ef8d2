using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The schools as a wheel, each with four faces. Only the one in front takes a pick. Its part is school_wheel.</summary>
public abstract class SchoolWheelView(GameObject root) : WheelView<SchoolWheelView.TListItem>(root)
{
    public const int SCHOOL_LIST_MAX = Slots;
    public const int SCHOOL_MEMBER_MAX = 4;

    protected const int Nobody = -1;

    protected int _m_selectCharaID { get; set; } = Nobody;

    public static string GetTexPath(int characterID) => Portrait.Face(characterID);

    /// <summary>Which of a school's faces a button is; null for any other button.</summary>
    public static int? PlaceOf(string? buttonName) =>
        buttonName is "BT_CHARA00" or "BT_CHARA01" or "BT_CHARA02" or "BT_CHARA03" ? buttonName[^1] - '0' : null;

    public void ChangeSchoolSimbol()
    {
        if (Front is not { _m_schoolID: var school }) return;
        SetImageCell("ico_schoolSimbol", school - 1);
        StatusManager.Instance.SceneData.Quest._m_school_id = school;
    }

    /// <returns>Who is picked now. Somebody who is closed leaves that as it was.</returns>
    public virtual int SetBtSelectOn(int place)
    {
        if (Front?._m_charaTable[place] is not { _m_open: true } picked) return _m_selectCharaID;
        for (var other = 0; other < SCHOOL_MEMBER_MAX; other++) _m_activeTag.PlayAnim("ITEM", $"Chara{other:00}", "defalt", loop: true);
        _m_activeTag.PlayAnim("ITEM", $"Chara{place:00}", "on", next: "select_on");
        return _m_selectCharaID = picked._m_charaID;
    }

    public bool IsStartButton() => _m_selectCharaID != Nobody;

    public int GetSelectCharaID() => _m_selectCharaID;

    protected override void OnTurned() => ChangeSchoolSimbol();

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

    /// <summary>One of its four; somebody who is closed has no name.</summary>
    public sealed record TCharaItem(int _m_charaID, Sprite? _m_image, string? Name, string _m_text = "")
    {
        public bool _m_open => Name != null;
    }
}
