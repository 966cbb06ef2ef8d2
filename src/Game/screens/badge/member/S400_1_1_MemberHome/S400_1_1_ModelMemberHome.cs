/*
 * Builds what a school page card shows from the player's own character pack, or an unopened
 * placeholder with only the id and a question-mark name when GetCharacterPack finds none.
 */
using static UIStatusAllParamChara001;

/// <summary>What the cards of the school pages say.</summary>
public sealed class S400_1_1_ModelMemberHome : MemberModel
{
    public TInfoMember CardOf(int characterID)
    {
        if (GetCharacterPack(characterID) is not { } character) return new() { _m_charaID = characterID, _m_name = "？？？" };
        var card = UIStatusAllParamBadge004.TInfo.Of<TInfoMember>(MemberOf(character), character.db_character.love_level);
        card._m_open = true;
        // An empty badge place is null and skipped; otherwise the favorite mark is taken off for
        // this card.
        card._m_badge_main?._m_favorite = false;
        card._m_badge_sub?._m_favorite = false;
        return card;
    }
}
