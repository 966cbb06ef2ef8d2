namespace VeskNetwork.Api.Instance;

/// <summary>Asks for the content version at start.</summary>
public sealed class RequestCdnVersion : RequestBase
{
    public string app_ver = "";
}

/// <summary>The content version, and whether this build is under store review.</summary>
public sealed class ResponseCdnVersion : ResponseBase
{
    public int version;
    public int is_judge;
}

/// <summary>Asks for the content version from the title.</summary>
public sealed class RequestAppVerCheck : RequestBase
{
    public string app_ver = "";
}

/// <summary>The content version.</summary>
public sealed class ResponseAppVerCheck : ResponseBase
{
    public int is_judge;
    public int version;
}

/// <summary>The token that the account platform takes.</summary>
public sealed class ResponseLoginPrepare : ResponseBase
{
    public string nativeToken = "";
}

/// <summary>The platform exchange as an API call; the session talks to the platform itself instead.</summary>
public sealed class RequestLoginVerify : RequestBase
{
    public string nativeToken = "";
    public string uuid = "";
    public int deviceType;
}

/// <summary>The answer to <see cref="RequestLoginVerify"/>.</summary>
public sealed class ResponseLoginVerify : ResponseBase
{
    public string nativeSessionId = "";
    public string sharedSecurityKey = "";
}

/// <summary>Logs in, or registers under a name.</summary>
public sealed class RequestLoginFinal : RequestBase
{
    public string nsid = "";
    public int device_type;
    public string name = "";
}

/// <summary>The token of all later calls.</summary>
public sealed class ResponseLoginFinal : ResponseBase
{
    public string nsid = "";
}

/// <summary>Two values for the support page.</summary>
public sealed class ResponseInternalID : ResponseBase
{
    public string tagname = "";
    public string k = "";
}

/// <summary>Asks for the names of all archives.</summary>
public sealed class RequestAssetBundleList : RequestBase
{
    public int device_type;
}

/// <summary>The names of all archives.</summary>
public sealed class ResponseAssetBundleList : ResponseBase
{
    public List<string> asset_bundles = [];
}
