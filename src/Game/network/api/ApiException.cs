using VeskNetwork.Api;

/// <summary>Why a call failed: the HTTP status or 0, the game's error code if there is one, and a text for the log.</summary>
public class ApiException(int rescode, string? gameerrcode, string msg) : Exception
{
    public int rescode = rescode;
    public string? game_errorcode = gameerrcode;
    public string msg = msg;

    public ApiException() : this(0, null, "") { }

    public override string Message => $"status {rescode}, code {game_errorcode ?? "none"}: {msg}";
}

/// <summary>A reply could not be deciphered, unpacked or mapped onto its record.</summary>
public sealed class ApiParserException : ApiException;

/// <summary>A screen found nothing where it expected a record in the response cache.</summary>
public sealed class ApiInvalidCacheException(string msg = "default") : ApiException(0, null, msg);

/// <summary>A reply without a status.</summary>
public sealed class ApiNotConnectedException : ApiException;

/// <summary>The server is closed for maintenance.</summary>
public sealed class ApiMaintenanceException : ApiException;

/// <summary>A failure of no known kind.</summary>
public sealed class ApiUnknownException : ApiException;

/// <summary>There was no answer: the time was up, or the network away for too long.</summary>
public sealed class NoAnswerException(TransferState state)
    : IOException(state == TransferState.TimedOut ? nameof(ApiBase.OnConnectionError) : nameof(ApiBase.OnNotReachableError))
{
    public TransferState State => state;
}
