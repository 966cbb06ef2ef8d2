/*
 * Fills the shared widgets with sample values chosen so that their different states stand side by
 * side. ShowThings covers orders, faces, items and button marks, and ShowPeople the member page.
 * Both write through view, so it must already wrap the loaded template.
 */
using ZevLib.SpriteStudioEngine.Utility;

// The sheets of the widgets that several screens share.
public sealed partial class PartsScreen
{
    /// <summary>
    /// Also read by LoadEntry, which loads a portrait for each id. ShowThings needs at least two
    /// ids here.
    /// </summary>
    private static readonly int[] People = VeskDefine.SCHOOL_CHARA_TABLE_PLAYABLE[0];

    private void ShowThings()
    {
        var coin = Host.Current.BuiltIn.Load<Sprite>("icon_coin");
        for (var row = 0; row < 2; row++)
        {
            // Row 0 stands at 2 of 3 and row 1 at 3 of 3, one unfinished order and one complete.
            view.CreateParamTag<UIStatusAllParamList002>($"Order_{row}")
                .SetParam(new() { info = "クエストを3回クリアしよう", orderComp = 2 + row, orderCompMax = 3, image = coin });
            view.CreateParamTag($"Face_{row}").LoadImage("Icon", "SD_Chara_Icon", Portrait.Face(People[row]));
        }

        for (var cell = 0; cell < 3; cell++)
        {
            var item = view.CreateParamTag<UIStatusWdItemM001>($"Item_{cell}");
            // The three cells get the types -1, 0 and 1.
            item.SetParam(type: cell - 1, coin, assetID: null);
            item.SetText("コイン×500");
        }

        // Leaves out the first enum value. The tag takes the mark's number, not its name, so the
        // template's buttons must be numbered like the enum.
        foreach (var mark in Enum.GetValues<UIStatusBTSpL001.IconType>()[1..])
            view.CreateParamBt<UIStatusBTSpL001>($"BT_mark_{mark:D}").SetParam(mark);
    }

    private void ShowPeople()
    {
        var page = new UIStatusAllParamChara001.TInfoPage { _m_members = [.. People.Select(Member)] };
        view.CreateParamTag<UIStatusAllParamChara001>("Members").SetParam(page, UIStatusAllParamBadge004.eMODE.MEMBER);

        // Slots 0 to 2 are open and the rest locked. Slot 0 has both badges, slot 1 only the main
        // one, and slot 2 none but the new flag. The stats follow the id: id 3 gives 3600 HP, 1020
        // attack and 9 love.
        static UIStatusAllParamChara001.TInfoMember Member(int id, int slot) => new()
        {
            _m_open = slot < 3,
            _m_name = slot < 3 ? "メンバーの名前" : "？？？",
            _m_image_character = TagManager.GetResourceSprite(Portrait.Whole(id)),
            _m_hp = 1200 * id,
            _m_atk = 340 * id,
            _m_love = 12 - id,
            _m_newFlag = slot == 2,
            _m_badge_main = slot < 2 ? new() { _m_level = 24, _m_rarity = 4 - slot, _m_syuusoku = slot } : null,
            _m_badge_sub = slot < 1 ? new() { _m_level = 8, _m_rarity = 2 } : null,
        };
    }
}
