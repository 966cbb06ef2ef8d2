using System.IO.Compression;
using System.Text;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;

namespace VeskNetwork.Manager;

/// <summary>The session: who this installation is, the keys of its login, the server's clock, and the start of every call.</summary>
public sealed partial class ApiCaller : Immortal<ApiCaller>
{
    public const string PlayerPrefsUUIDKey = "ppuuidkey";
    public const string ReplacedUUIDsKey = "replaced_uuids";

    /// <summary>Stands beside a saved UUID until the server has an account for it.</summary>
    private const string NoAccountYetKey = "uuid_without_account";

    private int _reqId;

    /// <summary>Server seconds minus device seconds; 0 until the first home reply.</summary>
    public long ut_offset { get; private set; }

    public ApiCache cache { get; set; } = new();

    public ApiCaller nwm => this;

    /// <summary>The account's password: never log it, never show it whole.</summary>
    public string UUID { get; set; } = "";

    /// <summary>None until the account platform has given one.</summary>
    public string? SharedSecurityKey
    {
        get;
        set => field = value == "" ? null : value;
    }

    /// <summary>The account platform's session id, then the one of the game server's login.</summary>
    public string NativeSessionID { get; set; } = "";

    /// <summary>The build is under store review.</summary>
    public bool IsJudge { get; set; }

    /// <summary>The number of the content folder.</summary>
    public int CDNDir { get; set; }

    /// <summary>Every read gives the next number.</summary>
    public int requestId => _reqId = (_reqId == 0 ? Chance.UpTo(1, 999) : _reqId) + 1;

    internal ApiFactory Factory { get; } = new();

    public static byte[] CompGzip2Byte(byte[] data)
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionMode.Compress)) gzip.Write(data);
        return packed.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no gzip data, or not all of it.</exception>
    public static byte[] DecompGzip2Byte(byte[] data)
    {
        var plain = new MemoryStream();
        using (var gzip = new GZipStream(new MemoryStream(data), CompressionMode.Decompress)) gzip.CopyTo(plain);

        // The stream takes data that is cut off for a short text. Whole data ends with the length of what it holds.
        const int shortestMember = 18;
        var isWhole = data.Length == 0 || (data.Length >= shortestMember && BitConverter.ToUInt32(data.AsSpan(^4)) == plain.Length);
        return isWhole ? plain.ToArray() : throw new InvalidDataException("The gzip data is cut off.");
    }

    /// <inheritdoc cref="DecompGzip2Byte"/>
    public static string DecompGzip(byte[] data) => Encoding.UTF8.GetString(DecompGzip2Byte(data));

    public static DateTime GetUnitxEpoch() => DateTime.UnixEpoch;

    /// <summary>Starts a call. It goes on when the screen that asked for it has ended.</summary>
    /// <returns>Done when its handlers have run.</returns>
    public IWaitable ExecAPI(IApi api) => StartTask(Exec(api));

    /// <summary>Starts a call for someone who needs to know how it ends.</summary>
    /// <returns>
    /// Done after the call's own handlers: with the reply, an <see cref="ApiException"/> or a <see cref="NoAnswerException"/>.
    /// A refusal that has a handler, such as maintenance, leaves neither value nor error.
    /// </returns>
    public Pending<TResponse> Ask<TRequest, TResponse>(ApiBase<TRequest, TResponse> api)
        where TRequest : RequestBase, new()
        where TResponse : ResponseBase
    {
        var end = new Pending<TResponse>();
        TResponse? reply = null;
        Exception? error = null;
        api.OnSuccess = answer => reply = answer;
        api.OnFatalError = refusal => error = refusal;
        api.OnConnectionError = () => error = new NoAnswerException(TransferState.TimedOut);
        api.OnNotReachableError = () => error = new NoAnswerException(TransferState.NotReachable);
        StartTask(Run());
        return end;

        IEnumerator Run()
        {
            try
            {
                yield return Exec(api);
            }
            finally
            {
                end.Finish(reply, error);       // also when a handler throws, or whoever waits would wait for ever
            }
        }
    }

    public bool IsPlayerPrefHasKeyUUID() => Preferences.Current.Has(PlayerPrefsUUIDKey);

    /// <summary>So data may be lost if the server does not know the UUID.</summary>
    public static bool HadAccount() => !Preferences.Current.Has(NoAccountYetKey);

    public void LoadUUID()
    {
        if (!IsPlayerPrefHasKeyUUID())
        {
            GenerateUUID();
            return;
        }

        UUID = Preferences.Current.GetString(PlayerPrefsUUIDKey);
        Log.Info("uuid loaded");
    }

    /// <summary>In memory only: a registration saves it.</summary>
    public void GenerateUUID() => UUID = Guid.NewGuid().ToString();

    /// <summary>A key that it replaces is kept beside it, since nothing else opens that account.</summary>
    public Pending<bool> SaveUUID()
    {
        var preferences = Preferences.Current;
        if (!IsPlayerPrefHasKeyUUID()) preferences.SetInt(NoAccountYetKey, 1);
        if (preferences.GetString(PlayerPrefsUUIDKey) is [_, ..] earlier && earlier != UUID)
            preferences.SetString(ReplacedUUIDsKey, $"{preferences.GetString(ReplacedUUIDsKey)} {earlier}".Trim());
        preferences.SetString(PlayerPrefsUUIDKey, UUID);
        return preferences.Flush();
    }

    public void SaveUUIDonMigrate() => SaveUUID();

    public void OnRegisterSuccess() => SaveUUID();

    public void DebugRegenerateUUID()
    {
        GenerateUUID();
        Log.Info("UUID Genrated:");
    }

    public void DebugResetUUID() => (UUID, NativeSessionID, SharedSecurityKey) = ("", "", null);

    public long GetCurrentLocalUT() => Time.UtcNow.ToUnixTimeSeconds();

    public long GetCurrentServerUT() => GetCurrentLocalUT() + ut_offset;

    /// <param name="askedAt">On the device's clock; by default just now.</param>
    public void CalibrateServerTime(ResponseHome? home, long askedAt = long.MaxValue)
    {
        if (home == null) return;

        // The answer may have waited for hours, until the computer was opened again. Every offset between these two fits it.
        var ifAnsweredNow = home.server_time - GetCurrentLocalUT();
        ut_offset = Math.Clamp(ut_offset, ifAnsweredNow, Math.Max(ifAnsweredNow, home.server_time - askedAt));
    }

    /// <summary>A date on the server's clock. One that is not marked as UTC is the device's local time.</summary>
    public long DateTimeToUT(DateTime date)
    {
        var wallClock = DateTime.SpecifyKind(date, DateTimeKind.Unspecified);
        var zone = date.Kind == DateTimeKind.Utc ? TimeZoneInfo.Utc : Time.Zone;

        // Where summer time ends at midnight, an hour comes twice. Its first time counts, or the day would begin in the future.
        var offset = zone.IsAmbiguousTime(wallClock) ? zone.GetAmbiguousTimeOffsets(wallClock).Max() : zone.GetUtcOffset(wallClock);
        return new DateTimeOffset(wallClock, offset).ToUnixTimeSeconds() + ut_offset;
    }

    /// <summary>When the game's day ends: one second after midnight.</summary>
    public DateTime GetTodaysRefreshTime()
    {
        // At 00:00:00 it is still yesterday. Otherwise a reply of that second would be stale before its screen has read it.
        var today = Time.LocalNow.AddSeconds(-1).Date;
        return DateTime.SpecifyKind(today.AddDays(1).AddSeconds(1), DateTimeKind.Local);
    }

    public bool IsNeedToRefresh(long lastUpdate) => lastUpdate < DateTimeToUT(GetTodaysRefreshTime().AddDays(-1));

    protected override void OnCreated()
    {
        base.OnCreated();
        LoadUUID();
    }

    private IEnumerator Exec(IApi api)
    {
        NoteCall(api);
        Log.Info($"try call api:{api.GetURL()}");
        return api.ExecApi();
    }
}
