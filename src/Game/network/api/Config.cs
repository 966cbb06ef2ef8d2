using VeskNetwork.Manager;

namespace VeskNetwork.Api;

/// <summary>Where this run of the game finds its server, which is game API, account platform and content server in one.</summary>
public sealed record NetworkSettings
{
    public Uri Server { get; init; } = new("http://127.0.0.1/");

    /// <summary>Takes the place of <see cref="Server"/> for calls and content while the build is under store review.</summary>
    public Uri? ReviewServer { get; init; }

    /// <summary>Where the local server keeps the keys that the stand-in store and the cipher tester share with it.</summary>
    public string ServerDataFolder { get; init; } = "";

    /// <summary>Bodies go to the log, without their secrets.</summary>
    public bool IsDevelopment { get; init; }
}

/// <summary>The addresses and time limits of everything that goes over the network.</summary>
public static class Config
{
    public const float ApiTimeout = 60;
    public const float ApiTimeConnectionError = 30;
    public const float AssetBundleTimeout = 120;
    public const float AssetBundleConnectionError = 60;
    public const bool IsProductionDravik = true;
    public const VeskDefine.Env Env = VeskDefine.Env.Production;
    public const string ApplicationVersion = "1.1.2";
    public const int DeviceType = 2;

    public static NetworkSettings Settings { get; private set; } = new();

    public static DravikConfig DravikConfig { get; } = DravikConfig.Create(DeviceType, IsProductionDravik);

    public static EnvConfig EnvConfig { get; } = EnvConfig.Create(DeviceType, Env);

    public static string ApiBaseURL => EnvConfig.GetApiBaseUrl(ApiCaller.Instance.IsJudge);

    public static string CACHEURL => EnvConfig.GetCacheUrl(ApiCaller.Instance.IsJudge, ApiCaller.Instance.CDNDir);

    public static string DravikBaseURL => DravikConfig.DravikBaseUrl;

    public static string DravikURL => DravikConfig.DravikUrl;

    public static string DravikInformationURL => DravikConfig.DravikInformationUrl;

    public static string DravikTransferURL => DravikConfig.DravikTransferUrl;

    /// <summary>Called whenever a game starts.</summary>
    /// <exception cref="ArgumentException">A server on another machine is not reached by HTTPS.</exception>
    public static void Use(NetworkSettings settings)
    {
        foreach (var server in (Uri?[])[settings.Server, settings.ReviewServer])
        {
            if (server is { IsLoopback: false } && server.Scheme != Uri.UriSchemeHttps)
                throw new ArgumentException($"{server} is not on this machine, so its address must begin with https.");
        }

        Settings = settings;
    }

    public static string GetBundleURL() => EnvConfig.GetBundleUrl(ApiCaller.Instance.IsJudge, ApiCaller.Instance.CDNDir);

    public static string GetDravikMigrateURL() => DravikConfig.DravikMigrateUrl;

    public static string GetDravikRegisterURL() => DravikConfig.DravikRegisterUrl;

    internal static string Address(string path, bool review = false) =>
        $"{((review ? Settings.ReviewServer : null) ?? Settings.Server).AbsoluteUri.TrimEnd('/')}/{path}";
}
