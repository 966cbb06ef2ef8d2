namespace VeskNetwork.Api;

/// <summary>The base of every request. The server reads neither of its fields.</summary>
public class RequestBase
{
    public string current_time = "";
    public string device = "";
}

/// <summary>A request that has nothing to say.</summary>
public sealed class RequestNone : RequestBase;

/// <summary>A request with a nested record, for trying the JSON mapper.</summary>
public sealed class RequestTest : RequestBase
{
    public RequestTestChild hogeclass;
}

/// <summary>The nested record of <see cref="RequestTest"/>.</summary>
public sealed class RequestTestChild : RequestBase
{
    public string hoge = "";
}

/// <summary>The base of every reply.</summary>
public class ResponseBase
{
    public virtual bool IsValid() => true;
}

/// <summary>The plain body of a reply that is not a 200; <c>error</c> is the game's error code.</summary>
public sealed class RespnoseError : ResponseBase
{
    public string error = "";
    public string msg = "";
}
