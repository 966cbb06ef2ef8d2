using VeskNetwork.Manager;

public enum SET_BADGE_TYPE { Main, Sub }

/// <summary>One of a person's two places for a badge.</summary>
public readonly record struct BadgePlace(int CharacterID, SET_BADGE_TYPE Type)
{
    /// <summary>The main place takes only the person's own badges.</summary>
    public bool Takes(Packdata.Badge? badge) => badge == null || Type == SET_BADGE_TYPE.Sub || badge.master_badge.chara_id == CharacterID;
}

/// <summary>The rules by which some people's badges are changed. No badge is ever worn twice.</summary>
public abstract class EquipModel : MemberModel
{
    /// <summary>The ids of those whose badges are being changed.</summary>
    public IReadOnlyList<int> Wearers { get; set; } = [];

    /// <summary>All main places, then all sub places.</summary>
    public List<BadgePlace> Places =>
        [.. Enum.GetValues<SET_BADGE_TYPE>().SelectMany(type => Wearers.Select(id => new BadgePlace(id, type)))];

    public Packdata.Badge? BadgeIn(BadgePlace place) => ParamUtility.GetPackDataBadge(IdIn(place), badges);

    public Packdata.Badge? MainOf(int characterID) => BadgeIn(new(characterID, SET_BADGE_TYPE.Main));

    public Packdata.Badge? SubOf(int characterID) => BadgeIn(new(characterID, SET_BADGE_TYPE.Sub));

    /// <summary>Such a badge cannot be used here.</summary>
    public bool IsWornByOthers(Packdata.Badge badge) =>
        localData.equip.Exists(entry => entry.Holds(IdOf(badge)) && !Wearers.Contains(entry.character_id));

    /// <summary>What lay in the target goes where the badge came from: another place, or the list.</summary>
    /// <returns>False if nothing has changed.</returns>
    public bool Put(Packdata.Badge badge, BadgePlace target)
    {
        var occupant = BadgeIn(target);
        var origins = Places.FindAll(place => IdIn(place) == IdOf(badge));
        if (occupant == badge || !target.Takes(badge) || !origins.TrueForAll(origin => origin.Takes(occupant))) return false;
        foreach (var origin in origins) Wear(origin, occupant);
        Wear(target, badge);
        return true;
    }

    public void TakeOff(BadgePlace place) => Wear(place, null);

    /// <summary>Each place in turn gets the strongest badge that is left for it; of equal ones, the first.</summary>
    public void SetTotalMore()
    {
        var free = badges.Where(badge => TotalOf(badge) > 0 && !IsWornByOthers(badge)).OrderByDescending(TotalOf).ToList();
        foreach (var place in Places)
        {
            var best = free.Find(badge => place.Takes(badge));
            Wear(place, best);
            if (best != null) free.Remove(best);
        }

        static int TotalOf(Packdata.Badge badge) => badge.status.atk + badge.status.hp;
    }

    /// <summary>Stores the wearers' badges in the team in use.</summary>
    public void FixBadge()
    {
        foreach (var id in Wearers) ApiCaller.Instance.SetEquipData(id, IdOf(MainOf(id)), IdOf(SubOf(id)), index: 0);
        ApiCaller.Instance.SaveLocaldata();
    }

    public UIStatusAllParamBadge.TInfo CreateBadgeInfo(Packdata.Badge badge)
    {
        var icon = UIStatusAllParamBadge.TInfo.Of(badge);
        icon._m_set = IsWornByOthers(badge);
        return icon;
    }

    protected T CreateCharacterInfo<T>(int id) where T : UIBadgeChange, new()
    {
        var (main, sub) = (MainOf(id), SubOf(id));
        var info = new T { _m_CharaID = id, _m_CharaName = GetCharacterPack(id)?.master_character.name ?? "" };
        info.SetMainBadgeState(IdOf(main), main?.status.hp ?? 0, main?.status.atk ?? 0);
        info.SetSubBadgeState(IdOf(sub), sub?.status.hp ?? 0, sub?.status.atk ?? 0);
        return info;
    }

    private static int IdOf(Packdata.Badge? badge) => (int)(badge?.master_badge.id ?? 0);

    private ref int IdIn(BadgePlace place)
    {
        var entry = localData.GetOrCreateEquip(place.CharacterID);
        return ref place.Type == SET_BADGE_TYPE.Main ? ref entry.main_badge : ref entry.sub_badge;
    }

    private void Wear(BadgePlace place, Packdata.Badge? badge) => IdIn(place) = IdOf(badge);
}
