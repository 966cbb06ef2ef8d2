namespace VeskNetwork.Api.Instance;

/// <summary>The content folder, and whether this build is under store review.</summary>
public sealed class ApiCdnVersion : ApiBase<RequestCdnVersion, ResponseCdnVersion>
{
    public override void CacheResult(ResponseCdnVersion res) => (Session.CDNDir, Session.IsJudge) = (res.version, res.is_judge > 0);
}

/// <summary>The content folder alone.</summary>
public sealed class ApiAppVerCheck : ApiBase<RequestAppVerCheck, ResponseAppVerCheck>
{
    public override void CacheResult(ResponseAppVerCheck res) => Session.CDNDir = res.version;
}

/// <summary>The token that the account platform takes.</summary>
public sealed class ApiLoginPrepare : ApiBase<RequestNone, ResponseLoginPrepare>;

/// <summary>The platform exchange by way of the game server; the session asks the platform itself.</summary>
public sealed class ApiLoginVerify : ApiBase<RequestLoginVerify, ResponseLoginVerify>;

/// <summary>Logs in, or registers.</summary>
public sealed class ApiLoginFinal : ApiBase<RequestLoginFinal, ResponseLoginFinal>;

/// <summary>What the support page knows the player by.</summary>
public sealed class ApiInternalID : ApiBase<RequestNone, ResponseInternalID>;

/// <summary>The names of all archives.</summary>
public sealed class ApiAssetBundleList : ApiBase<RequestAssetBundleList, ResponseAssetBundleList>;

/// <summary>A development call whose body is any text.</summary>
public sealed class ApiTest : ApiBase<RequestBase, ResponseBase>
{
    public string? injectionJson;

    public void SetAuthToken(string token) => authToken = token;

    public override string? GetJSON() => injectionJson;

    public override byte[] GetEncryptedPayload(string? json) => base.GetEncryptedPayload(injectionJson);
}
