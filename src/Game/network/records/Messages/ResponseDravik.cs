namespace VeskNetwork.Api.Response;

/// <summary>The platform's session and the key of its cipher.</summary>
public sealed class ResponseDravik
{
    public string nativeSessionId = "";
    public string sharedSecurityKey = "";
}
