using VeskNetwork.Api.Instance;

namespace VeskNetwork.Manager;

/// <summary>The last known state of the player. The getters first drop what was only good for a day that has ended.</summary>
public sealed class ApiCache
{
    /// <summary>Server seconds; 0 for none.</summary>
    public long lastUpdateUt;

    public Packdata.Player? player_pack;
    public List<Packdata.Character>? characters;
    public List<Packdata.Badge>? badges;

    // These outlast the day.
    public List<Packdata.Flag>? flags;
    public List<Packdata.Costume>? costumes;
    public List<Packdata.Emblem>? emblems;
    public List<Packdata.Supply>? supplies;
    public List<Packdata.Material>? materials;
    public List<Packdata.Event>? events;

    private const string UnseenBonusKey = "unseen_login_bonus";

    /// <summary>
    /// The day's login bonus, until home has shown it. The server tells of it once, to whichever screen asks, so its number also stays on
    /// the disk: the game may be closed before.
    /// </summary>
    public Packdata.LoginBonus? unseenBonus
    {
        get;
        set
        {
            if (field?.current == value?.current) return;
            field = value;
            Preferences.Current.SetInt(UnseenBonusKey, value?.current ?? 0);
            Preferences.Current.Flush();
        }
    }

    /// <summary>The number of the bonus that home has not shown yet; 0 for none.</summary>
    public int notedBonus => Preferences.Current.GetInt(UnseenBonusKey);

    public ResponseQuestList? responseQuestList;
    public ResponseQuestExec? responseQuestExec;
    public ResponseGachaList? responseGachaList;
    public ResponseGacha? responseGacha;
    public ResponseAdventureList? responseAdventureList;
    public ResponseHomeVrTalk? responseHomeVrTalk;

    /// <summary>The running event comes first.</summary>
    public bool HasEvent => events is [{ event_status: 1 }, ..];

    private ApiCache Today
    {
        get
        {
            DeleteCacheIfTTL();
            return this;
        }
    }

    public void UpdateCacheTime(long updatedUt) => lastUpdateUt = updatedUt;

    public void DeleteCacheIfTTL()
    {
        if (!ApiCaller.Instance.IsNeedToRefresh(lastUpdateUt)) return;
        if (lastUpdateUt != 0) Log.Warning("DELETE CACHE");
        ForceDeleteCache();
    }

    public void ForceDeleteCache()
    {
        DeleteCacheOnGachaExec();
        responseGachaList = null;
    }

    public void DeleteCacheOnGachaExec()
    {
        lastUpdateUt = 0;
        player_pack = null;
        characters = null;
        badges = null;
        responseQuestList = null;
        responseQuestExec = null;
        responseGacha = null;
        responseAdventureList = null;
        responseHomeVrTalk = null;
    }

    public Packdata.Player? TryGetPlayerPack() => Today.player_pack;

    public List<Packdata.Character>? TryGetCharacterPacks() => Today.characters;

    public ResponseQuestList? TryGetResponseQuestList() => Today.responseQuestList;

    public ResponseQuestExec? TryGetResponseQuestExec() => Today.responseQuestExec;

    /// <summary>Like the call that it stands in for, it repairs the saved teams.</summary>
    public ResponseMemberList? TryGetResponseMemberList()
    {
        if (TryGetPlayerPack() is not { } player || characters == null || badges == null) return null;
        ApiCaller.Instance.CreatePartyData(characters);
        return new ResponseMemberList { player_pack = player, characters = characters, badges = badges };
    }

    public Packdata.Character? TryGetFavoriteCharacter() =>
        TryGetPlayerPack() is { } player ? characters?.Find(pack => pack.db_character.id == player.db_player.fav_character) : null;

    internal void Stamp() => UpdateCacheTime(ApiCaller.Instance.GetCurrentServerUT());
}
