/// <summary>The values that the well-known status tags of a template show when nobody fills them.</summary>
public sealed class UserStatusData
{
    /// <summary>
    /// STATUS_TYPE values serve as indexes here, so the entries must stand in the order of the
    /// enum: PLAYER is 0 and finds the StatusDataPlayer. A new type needs its entry at the same
    /// position.
    /// </summary>
    private readonly StatusDataBase[] statusDataTable = [new StatusDataPlayer()];

    public UserStatusData() => Init();

    public enum STATUS_TYPE { PLAYER }

    /// <summary>
    /// The null-forgiving mark holds only while the entry at PLAYER is a StatusDataPlayer.
    /// </summary>
    public StatusDataPlayer GetPlayer => GetStatusData<StatusDataPlayer>(STATUS_TYPE.PLAYER)!;

    public void Init()
    {
        foreach (var status in statusDataTable) status.Init();
    }

    /// <summary>
    /// Asking for a T that the entry is not gives null, while a type beyond the end of the table
    /// throws.
    /// </summary>
    public T? GetStatusData<T>(STATUS_TYPE type) where T : StatusDataBase => statusDataTable[(int)type] as T;

    /// <summary>In seconds; negative once the time has passed.</summary>
    public double GetApRefreshTime() => (StatusManager.Instance.debugtime - Time.LocalNow).TotalSeconds;

    public abstract class StatusDataBase
    {
        public abstract void Init();
    }

    /// <summary>Sample values: the server never fills it.</summary>
    public sealed class StatusDataPlayer : StatusDataBase
    {
        public int playerID;
        public string? name, nickName, msg;
        public int level, exp, nextExp, ap, maxAp;
        public string? createdDays, lastLoginDay;
        public int loginCount, goldPoint, payCrystal, freeCrystal;
        public string? lastPayment;
        public int maxBadgeCount, stainCount;
        public string? code;
        public int releasedFeature, tutorialProgress, followPoint;
        public string? followCode;

        /// <summary>
        /// Sets just these six values; the other fields keep what they hold, so a second Init does
        /// not clear a name or a login count.
        /// </summary>
        public override void Init() => (stainCount, level, exp, nextExp, ap, maxAp) = (125, 9, 250, 1000, 100, 300);
    }

    public sealed class StatusMasterCharacter
    {
        public int character_id, name, name_alphabet, school, school_year, birthday, zodiac, blood_type, height, position, weapon;
        public int favorite_costume;
    }
}
