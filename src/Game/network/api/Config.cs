/*
 * Gathers the settings that decide where the game connects and how long it waits. The two
 * configuration objects are built once from the constants, while the API and content addresses are
 * worked out at each read from the session's IsJudge and CDNDir. Those objects call back into
 * Address, which takes the server from the game's options.
 */
using VeskNetwork.Manager;

namespace VeskNetwork.Api;

/// <summary>The addresses and time limits of everything that goes over the network.</summary>
public static class Config
{
    public const float ApiTimeout = 60;
    /// <summary>
    /// Has to stay below ApiTimeout: both limits run from the start of the transfer and the total
    /// is checked first, so a larger value would never be reported.
    /// </summary>
    public const float ApiTimeConnectionError = 30;
    public const float AssetBundleTimeout = 120;
    public const float AssetBundleConnectionError = 60;
    public const bool IsProductionDravik = true;
    public const VeskDefine.Env Env = VeskDefine.Env.Production;
    public const string ApplicationVersion = "1.1.2";
    public const int DeviceType = 2;

    public static DravikConfig DravikConfig { get; } = DravikConfig.Create(DeviceType, IsProductionDravik);

    public static EnvConfig EnvConfig { get; } = EnvConfig.Create(DeviceType, Env);

    public static string ApiBaseURL => EnvConfig.GetApiBaseUrl(ApiCaller.Instance.IsJudge);

    public static string CACHEURL => EnvConfig.GetCacheUrl(ApiCaller.Instance.IsJudge, ApiCaller.Instance.CDNDir);

    public static string DravikBaseURL => DravikConfig.DravikBaseUrl;

    public static string DravikURL => DravikConfig.DravikUrl;

    public static string DravikInformationURL => DravikConfig.DravikInformationUrl;

    public static string DravikTransferURL => DravikConfig.DravikTransferUrl;

    /// <summary>Logins and keys must not cross a network in the clear.</summary>
    public static bool IsUnsafe(Uri? server) => server is { IsLoopback: false } && server.Scheme != Uri.UriSchemeHttps;

    public static string GetBundleURL() => EnvConfig.GetBundleUrl(ApiCaller.Instance.IsJudge, ApiCaller.Instance.CDNDir);

    public static string GetDravikMigrateURL() => DravikConfig.DravikMigrateUrl;

    public static string GetDravikRegisterURL() => DravikConfig.DravikRegisterUrl;

    internal static string Address(string path, bool review = false)
    {
        // Without a review server the ordinary one serves review addresses too.
        var server = (review ? VeskGame.Options.ReviewServer : null) ?? VeskGame.Options.Server;
        // AbsoluteUri of a bare host ends in a slash, which would otherwise be doubled.
        return $"{server.AbsoluteUri.TrimEnd('/')}/{path}";
    }
}
