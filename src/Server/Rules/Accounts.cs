using System.Security.Cryptography;
using System.Text;
using VeskNetwork.Api.Request;
using VeskNetwork.Api.Response;

namespace Server;

/// <summary>From a UUID to a token: prepare, open a platform session, then register or log in. UUIDs and tokens are kept hashed.</summary>
internal static class Accounts
{
    /// <summary>Lower ids belong to the sample players.</summary>
    public const int FirstNuid = 1001;

    /// <summary>From here on, public ids belong to the sample players.</summary>
    public const int VisibleNuidLimit = 200_000_000;

    private const int FirstVisibleNuid = 100_000_000;
    private const int HandshakeSeconds = 600;

    // Requests under an older token may still be on their way.
    private const int TokensKept = 5;

    public static ResponseLoginPrepare PrepareLogin(Call call)
    {
        var token = NewSecret();
        call.Store.Run("DELETE FROM handshakes WHERE expires_at <= $1", call.Now);
        call.Store.Run("INSERT INTO handshakes (native_token, expires_at) VALUES ($1, $2)", token, call.Now + HandshakeSeconds);
        return new() { nativeToken = token };
    }

    /// <summary>The first UUID to come with a token keeps it, and gets the same answer when it asks again.</summary>
    public static ResponseDravik OpenSession(Call call, RequestDravik request)
    {
        Refusal.Unless(!string.IsNullOrWhiteSpace(request.UUID));
        var uuid = Hash(request.UUID);
        call.Store.Run(
            "UPDATE handshakes SET uuid_hash = $2, session_id = $3, key = $4 WHERE native_token = $1 AND uuid_hash IS NULL",
            request.nativeToken, uuid, NewSecret(), NewSecret());
        var session = call.Store.First(
            "SELECT session_id, key FROM handshakes WHERE native_token = $1 AND uuid_hash = $2 AND expires_at > $3",
            row => new ResponseDravik { nativeSessionId = row.GetString(0), sharedSecurityKey = row.GetString(1) },
            request.nativeToken, uuid, call.Now);
        return session ?? throw new Refusal(Error.Session);
    }

    public static ResponseLoginFinal Register(Call call, RequestLoginFinal request)
    {
        var (uuid, key) = Handshake(call, request.nsid) ?? throw new Refusal(Error.Session);
        var name = Names.UserName(call.Services.Data, request.name);
        var nuid = AccountOf(call, uuid) ?? call.Store.Insert(
            "INSERT INTO accounts VALUES ((SELECT coalesce(max(id) + 1, $1) FROM accounts), $2, $3, '', '', 0)",
            FirstNuid, uuid, FreeVisibleNuid(call));
        call.Store.Run("UPDATE accounts SET name = $2 WHERE id = $1 AND NOT EXISTS (SELECT 1 FROM players WHERE nuid = $1)", nuid, name);
        return IssueToken(call, nuid, key);
    }

    /// <summary>Takes a platform session or, right after registering, a token. The login screen knows no error but this one.</summary>
    public static ResponseLoginFinal Login(Call call, RequestLoginFinal request)
    {
        var (nuid, key) = Handshake(call, request.nsid) is var (uuid, newKey) && AccountOf(call, uuid) is { } known
            ? (known, newKey)
            : SessionOf(call.Store, request.nsid) ?? throw new Refusal(Error.NoAccount);
        return IssueToken(call, nuid, key);
    }

    public static (int Nuid, string Key)? SessionOf(Store store, string token) => store.First<(int, string)?>(
        "SELECT nuid, key FROM tokens WHERE hash = $1", row => (row.GetInt32(0), row.GetString(1)), Hash(token));

    public static ResponseInternalID SupportIds() => new() { tagname = NewSecret(), k = NewSecret() };

    private static (string Uuid, string Key)? Handshake(Call call, string sessionId) => call.Store.First<(string, string)?>(
        "SELECT uuid_hash, key FROM handshakes WHERE session_id = $1 AND expires_at > $2",
        row => (row.GetString(0), row.GetString(1)), sessionId, call.Now);

    private static int? AccountOf(Call call, string uuid) =>
        call.Store.First<int?>("SELECT id FROM accounts WHERE uuid_hash = $1", row => row.GetInt32(0), uuid);

    private static ResponseLoginFinal IssueToken(Call call, int nuid, string key)
    {
        var token = NewSecret();
        call.Store.Run("INSERT INTO tokens VALUES (NULL, $1, $2, $3)", nuid, Hash(token), key);
        call.Store.Run(
            "DELETE FROM tokens WHERE id IN (SELECT id FROM tokens WHERE nuid = $1 ORDER BY id DESC LIMIT -1 OFFSET $2)", nuid, TokensKept);
        call.Store.Run("UPDATE accounts SET last_login = $2 WHERE id = $1", nuid, call.Now);
        return new() { nsid = token };
    }

    private static int FreeVisibleNuid(Call call)
    {
        while (true)
        {
            var candidate = call.Services.Random.Next(FirstVisibleNuid, VisibleNuidLimit);
            if (call.Store.Number("SELECT count(*) FROM accounts WHERE visible_nuid = $1", candidate) == 0) return candidate;
        }
    }

    private static string NewSecret() => RandomNumberGenerator.GetHexString(48, lowercase: true);

    private static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
