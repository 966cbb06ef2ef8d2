/*
 * Answers the status screen's questions from the member list reply, the cached emblems and local
 * data set 0. No result is kept: each getter searches the lists again when it is called. The team
 * comes from GetParty, which turns the locally saved character ids into members with their badges.
 * The partner's HP and attack both come from PartnerStrength, which looks at the favourite badges
 * first.
 */
using Localdata;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;

/// <summary>The player, their partner, the team in use and the schools' crests.</summary>
public sealed class ModelS103_1_UserStatus(ResponseMemberList reply, List<Packdata.Emblem>? emblems, LocalDataSet localData)
{
    public Packdata.Player player => reply.player_pack;

    public List<Packdata.Badge> badges => reply.badges;

    public List<Packdata.Character> characters => reply.characters;

    /// <summary>
    /// The cached emblems may be null; GetEmblem then finds nothing, and every crest falls back to
    /// level 1.
    /// </summary>
    public static ModelS103_1_UserStatus CreateFromResponse(ResponseMemberList reply) =>
        new(reply, ApiCaller.Instance.cache.emblems, LocalDataUtilty.LoadDataSet(0));

    public Packdata.Emblem? GetEmblem(int emblemID) => emblems?.Find(emblem => emblem.db_emblem.emblem_id == emblemID);

    public Packdata.Character? GetFavoriteCharacter() => ViewCharacterManager.GetPartnerPack(characters, player.db_player);

    public Packdata.Badge? GetFavoriteMainBadge() => Held(player.db_player.fav_main_badge);

    public Packdata.Badge? GetFavoriteSubBadge() => Held(player.db_player.fav_sub_badge);

    public int GetTotalHp() => PartnerStrength().Hp;

    public int GetTotalAtk() => PartnerStrength().Atk;

    /// <summary>
    /// An id without a matching character gives null, which OfType drops, so the party can have
    /// fewer members than there are saved ids.
    /// </summary>
    public Packdata.Party GetParty() => new()
    {
        members = [.. localData.party.character_ids
            .Select(id => ParamUtility.GetCharacterByID(id, characters)).OfType<Packdata.Character>().Select(WithBadges)],
    };

    /// <summary>A crest that the player does not have yet is at level 1, and does nothing.</summary>
    public DialogParts_29.TInfo GetEmblemInfo(int schoolID)
    {
        var crest = GetEmblem(schoolID) ?? new() { db_emblem = new() { level = 1 } };
        // Every description is followed by a line break, the last one too; without skills the text
        // is empty.
        var skills = string.Concat(crest.skills.Select(skill => skill.master_skill.description + "\n"));
        var name = VeskDefine.SchoolName(schoolID);
        return new(name, schoolID, crest.db_emblem.level, crest.next_exp_progress, crest.next_exp_required, skills);
    }

    /// <summary>Of the favourite badges; while none are set, of those that the partner wears.</summary>
    private (int Hp, int Atk) PartnerStrength()
    {
        var (main, sub) = (GetFavoriteMainBadge()?.status, GetFavoriteSubBadge()?.status);
        // One badge is enough: with no main badge and a sub badge of 30 HP and 12 attack, the
        // result is (30, 12).
        if ((main ?? sub) != null) return ((main?.hp ?? 0) + (sub?.hp ?? 0), (main?.atk ?? 0) + (sub?.atk ?? 0));
        // The "is var" test always matches and only names the member, so (0, 0) comes back just
        // when there is no partner.
        return GetFavoriteCharacter() is { } partner && WithBadges(partner) is var member ? (member.total_hp, member.total_atk) : (0, 0);
    }

    /// <summary>
    /// A row of 0 or less means that no badge is set. A positive row that is not among the badges
    /// gives null as well.
    /// </summary>
    private Packdata.Badge? Held(int row) => row > 0 ? badges.Find(badge => badge.db_badge.id == row) : null;

    private Packdata.Member WithBadges(Packdata.Character character) => ParamUtility.GetComblineCharaData(character, badges, localData);
}
