using ZevLib.SpriteStudioEngine.Utility;
using static UIStatusAllParamBadge004;

/// <summary>A page of four people, each with a member card. Its template part is member_page.</summary>
public sealed class UIStatusAllParamChara001 : TagManager
{
    public const int PAGE_OBJ_MAX = 4;

    /// <summary>Every button of a slot has the slot's number as its id.</summary>
    public void SetParam(TInfoPage page, eMODE mode)
    {
        for (var slot = 0; slot < PAGE_OBJ_MAX; slot++) SetSlot(slot, page._m_members[slot], mode);
    }

    private void SetSlot(int slot, TInfoMember member, eMODE mode)
    {
        var button = $"BT_CharaSelect{slot:D2}";
        SetImage("Shadow", $"Shadow{slot:D2}", member._m_image_character);
        SetImageBt(button, "Chara", "CharaImg", member._m_image_character);
        SetImageBt(button, "Chara", "CharaImgAnim", member._m_image_character);
        SetButtonID(button, slot);
        if (!member._m_open) SetButtonNone(button, false);
        SetActive("Icon", $"Continue_{slot:D2}", mode == eMODE.QUEST && member._m_to_be_continue);

        var card = new UIStatusAllParamBadge004();
        card.BadgeInit(GetGameObject("Badge", $"Badge_Select{slot:D2}"));
        card.SetParam(member, member._m_open ? mode : eMODE.NONE);
        card.GetMainAllParaBadge().SetButtonID(UIStatusAllParamBadge.BUTTON_NAME, slot);
        card.GetSubAllParaBadge().SetButtonID(UIStatusAllParamBadge.BUTTON_NAME, slot);
    }

    /// <summary>The people of one school.</summary>
    public sealed class TInfoPage
    {
        public int _m_schoolID;
        public TInfoMember[] _m_members = [new(), new(), new(), new()];
    }

    /// <summary>One slot of a page; it is open once the player has met the person.</summary>
    public sealed class TInfoMember : TInfo
    {
        public bool _m_open;
        public Sprite? _m_image_character;
        public bool _m_to_be_continue;
    }
}
