/*
 * Builds the addresses of the game API, the downloadable content and the account platform on the
 * server that Config.Address chooses. Create picks a subclass, but the subclasses only pass on a
 * fixed Env or game id, so another environment changes no address here, while another game id
 * changes the platform paths that contain it. Addresses are put together at each read; only the
 * bundle suffix is settled in the constructor.
 */
namespace VeskNetwork.Api;

/// <summary>The game API and the content of one environment. Which machine that is, the game is told when it starts.</summary>
public abstract class EnvConfig(int deviceType, VeskDefine.Env env)
{
    public static string JudgeApiBaseUrl => Config.Address("api", review: true);

    public static string JudgeCacheUrl => Config.Address("content/", review: true);

    public VeskDefine.Env Env => env;

    public int DeviceType { get; } = deviceType;

    /// <summary>
    /// Chosen while the object is built, so an unsupported device type fails in Create and not at
    /// the first download.
    /// </summary>
    public string BundleUrlSuffix { get; } = deviceType switch
    {
        1 => "iOS/",
        2 => "Android/",
        _ => throw new NotImplementedException($"There are no archives for device type {deviceType}."),
    };

    public string ApiBaseUrl => Config.Address("api");

    public string CacheUrl => Config.Address("content/");

    public static EnvConfig Create(int deviceType, VeskDefine.Env env) => env switch
    {
        VeskDefine.Env.Local => new LocalEnvConfig(deviceType),
        VeskDefine.Env.MaBoDev => new MaBoDevEnvConfig(deviceType),
        VeskDefine.Env.Qa => new QaEnvConfig(deviceType),
        VeskDefine.Env.Check => new CheckEnvConfig(deviceType),
        VeskDefine.Env.Cbt => new CbtEnvConfig(deviceType),
        VeskDefine.Env.Production => new ProductionEnvConfig(deviceType),
        _ => throw new NotImplementedException($"There is no configuration for {env}."),
    };

    public string GetApiBaseUrl(bool isJudge) => isJudge ? JudgeApiBaseUrl : ApiBaseUrl;

    /// <summary>
    /// The server part already ends in a slash, so directory 7 gives content/7/, and the closing
    /// slash lets GetBundleUrl append directly.
    /// </summary>
    public string GetCacheUrl(bool isJudge, int cdnDir) => $"{(isJudge ? JudgeCacheUrl : CacheUrl)}{cdnDir}/";

    /// <summary>
    /// Directory 7 on device type 2 gives content/7/cdn/AssetBundles/Android/.
    /// </summary>
    public string GetBundleUrl(bool isJudge, int cdnDir) => $"{GetCacheUrl(isJudge, cdnDir)}cdn/AssetBundles/{BundleUrlSuffix}";
}

internal sealed class LocalEnvConfig(int deviceType) : EnvConfig(deviceType, VeskDefine.Env.Local);

internal sealed class MaBoDevEnvConfig(int deviceType) : EnvConfig(deviceType, VeskDefine.Env.MaBoDev);

internal sealed class QaEnvConfig(int deviceType) : EnvConfig(deviceType, VeskDefine.Env.Qa);

internal sealed class CheckEnvConfig(int deviceType) : EnvConfig(deviceType, VeskDefine.Env.Check);

internal sealed class CbtEnvConfig(int deviceType) : EnvConfig(deviceType, VeskDefine.Env.Cbt);

internal sealed class ProductionEnvConfig(int deviceType) : EnvConfig(deviceType, VeskDefine.Env.Production);

/// <summary>The addresses of the account platform.</summary>
public abstract class DravikConfig(int deviceType, int gameId)
{
    public int DeviceType => deviceType;

    public int DravikGameId => gameId;

    public string DravikBaseUrl => Config.Address("platform");

    public string DravikUrl => $"{DravikBaseUrl}/native/session";

    /// <summary>
    /// Stops at type= without a value, which the user of the address must append, as
    /// DravikMigrateUrl does: game 1 on device type 2 gives ntv/1/update/top?type=2.
    /// </summary>
    public string DravikTransferUrl => $"{DravikBaseUrl}/ntv/{gameId}/update/top?type=";

    public string DravikMigrateUrl => $"{DravikTransferUrl}{deviceType}";

    public string DravikRegisterUrl => $"{DravikBaseUrl}/ntv/{gameId}/reg/top?type={deviceType}";

    public string DravikInformationUrl => $"{DravikBaseUrl}/api/information?game_id={gameId}&device=sp";

    public static DravikConfig Create(int deviceType, bool isProductionDravik) =>
        isProductionDravik ? new ProductionDravikConfig(deviceType) : new TestDravikConfig(deviceType);
}

internal sealed class ProductionDravikConfig(int deviceType) : DravikConfig(deviceType, gameId: 1);

/// <summary>
/// Uses the same server as the production variant; only the game id in the paths and query tells
/// the two apart.
/// </summary>
internal sealed class TestDravikConfig(int deviceType) : DravikConfig(deviceType, gameId: 2);
