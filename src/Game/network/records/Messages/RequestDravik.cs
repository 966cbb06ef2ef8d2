namespace VeskNetwork.Api.Request;

/// <summary>Asks the account platform for a session. The UUID is the account's password.</summary>
public sealed class RequestDravik
{
    public string UUID = "";
    public int deviceType = 2;
    public string nativeToken = "";
}
