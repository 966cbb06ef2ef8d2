/*
 * Joins a character with up to two badges into a member, with the attack, HP and skills that
 * Battle reads. Of builds the party that a player asks for and Leader the one member sent to help
 * others. Both choose the badges by their own rules and leave the sums to Member, which takes null
 * for an empty badge slot.
 */
namespace Server;

/// <summary>Puts characters and badges together into members.</summary>
internal static class Party
{
    public const int MaxSize = 4;

    private const int MinHp = 10;
    private const int MinAttack = 1;

    /// <summary>The game's own save may be old, so a badge that cannot be worn counts as none instead of spoiling the start.</summary>
    public static List<Packdata.Member> Of(Player player, List<Packdata.QuestParty> request)
    {
        // A character id of 0 marks an empty slot, and these go before the check for duplicates,
        // which several of them would otherwise fail.
        var chosen = Refusal.Distinct(Refusal.Bounded(request).FindAll(entry => entry.character_id != 0), entry => entry.character_id);
        Refusal.Unless(chosen.Count is > 0 and <= MaxSize);

        HashSet<int> taken = [];
        // All main badges are taken before any sub badge. If the first entry wants badge 7 as sub
        // and the second as main, the second gets it and the first goes without.
        var mains = chosen.ConvertAll(entry => Take(entry.main_badge_id, owner: entry.character_id));
        return [.. chosen.Select((entry, slot) => Member(player.Data, Owned(entry.character_id), mains[slot], Take(entry.sub_badge_id)))];

        Database.Character Owned(int id) => player.Character(id) ?? throw new Refusal(Error.Invalid);

        // Taking the id comes last in the condition, so a badge refused as someone's main stays
        // free for another slot. Only mains have to belong to the character; subs pass no owner.
        Database.Badge? Take(int id, int? owner = null) =>
            player.Badge(id) is { } badge && (owner == null || player.Data.Badges[id].chara_id == owner) && taken.Add(id) ? badge : null;
    }

    /// <summary>Whom a player sends to help others: their partner, with their favourite badges or else their strongest.</summary>
    public static Packdata.Member Leader(Player player)
    {
        var (data, partner) = (player.Data, player.PartnerId);
        var strongest = player.Badges.OrderByDescending(badge => Badges.Status(data, badge).atk).ToList();
        // The favourite wins, then the strongest badge made for the partner, then the strongest of
        // all; a player without badges gets null.
        var main = player.Badge(player.Row.fav_main_badge)
            ?? strongest.Find(badge => data.Badges[badge.item_id].chara_id == partner)
            ?? strongest.FirstOrDefault();
        // The favourite sub is tried first but skipped if it already serves as main, and then the
        // strongest other badge takes its place.
        var sub = strongest.Prepend(player.Badge(player.Row.fav_sub_badge)).FirstOrDefault(badge => badge != null && badge != main);
        return Member(data, player.Character(partner)!, main, sub);
    }

    public static Packdata.Member Member(GameData data, Database.Character character, Database.Badge? main, Database.Badge? sub)
    {
        // Empty slots drop out here. With no badge at all both sums are 0, and the minimums give 1
        // attack and 10 HP.
        var statuses = new[] { main, sub }.OfType<Database.Badge>().Select(badge => Badges.Status(data, badge)).ToList();
        return new()
        {
            db_character = character,
            master_character = data.Characters[character.character_id],
            costume = [.. character.CostumeIDList()],
            db_main_badge = main,
            db_sub_badge = sub,
            master_main_badge = main == null ? null : data.Badges[main.item_id],
            master_sub_badge = sub == null ? null : data.Badges[sub.item_id],
            main_skills = main == null ? [] : Badges.Skills(data, main),
            sub_skills = sub == null ? [] : Badges.Skills(data, sub),
            total_atk = Math.Max(MinAttack, statuses.Sum(status => status.atk)),
            total_hp = Math.Max(MinHp, statuses.Sum(status => status.hp)),
        };
    }
}
