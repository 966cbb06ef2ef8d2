using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;
using VeskNetwork.Api.Request;

namespace Server;

/// <summary>The frame around every call: session, replay, transaction, errors and log. The rules know none of them.</summary>
internal sealed class Api(Services services)
{
    private const int SecondsToRemember = 600;
    private const int MaxRequestIdLength = 20;

    public async Task<Answer> CallAsync(string path, IHeaderDictionary headers, byte[] body)
    {
        if (Routes.Find(path, services.Options.Dev) is not { } route) return Answer.NotFound;

        var token = headers["x-authtoken"].ToString();
        var id = headers["x-requestid"].ToString();
        if (id.Length > MaxRequestIdLength || !id.All(char.IsAsciiDigit)) id = "?";
        return await AnswerAsync($"{path} #{id}", async () =>
        {
            Refusal.Unless(!services.Options.Maintenance, Error.Maintenance);
            var (reply, key) = await services.Store.TransactAsync(() => Run(route, new Call(services, path), token, id, body));
            return new Answer(Envelope.Seal(reply.Value, key));
        });
    }

    public Task<Answer> OpenSessionAsync(byte[] body) => AnswerAsync("/native/session", async () =>
    {
        var request = Json.ReadRequest<RequestDravik>(body);
        return Answer.PlainJson(await services.Store.TransactAsync(() => Accounts.OpenSession(new Call(services, ""), request)));
    });

    private static (Lazy<byte[]> Reply, string? Key) Run(Route route, Call call, string token, string id, byte[] body)
    {
        // A returning player sends an old token to the paths without a key, so they never look at it.
        if (route is OpenRoute open) return (Pack(open.Handle(call, Open(body, key: null))), null);

        var (nuid, key) = Accounts.SessionOf(call.Store, token) ?? throw new Refusal(Error.Session);
        var json = Open(body, key);
        var fingerprint = $"{call.Path} {id} {Convert.ToHexString(SHA256.HashData(body))}";
        if (Recall(call, nuid, fingerprint) is { } earlier) return (new(earlier), key);

        var player = new Player(call, nuid);
        var reply = Pack(((PlayerRoute)route).Handle(player, json));
        player.Save();
        // A call that changed nothing may run twice, and so costs no write.
        if (call.Store.HasChanges) Remember(call, nuid, fingerprint, reply.Value);
        return (reply, key);
    }

    private static byte[] Open(byte[] body, string? key) => Envelope.Open(body, key) ?? throw new Refusal(Error.Session);

    // Lazy, so that it happens outside the transaction unless the answer must be remembered inside it.
    private static Lazy<byte[]> Pack(object reply) => new(() => Envelope.Zip(reply as byte[] ?? Json.Write(reply)));

    private static byte[]? Recall(Call call, int nuid, string fingerprint) => call.Store.First(
        "SELECT reply FROM answers WHERE nuid = $1 AND request = $2 AND expires_at > $3",
        row => (byte[])row[0], nuid, fingerprint, call.Now);

    private static void Remember(Call call, int nuid, string fingerprint, byte[] reply)
    {
        call.Store.Run("DELETE FROM answers WHERE expires_at <= $1", call.Now);
        call.Store.Run("INSERT INTO answers VALUES ($1, $2, $3, $4)", nuid, fingerprint, call.Now + SecondsToRemember, reply);
    }

    private async Task<Answer> AnswerAsync(string request, Func<Task<Answer>> work)
    {
        try
        {
            var answer = await work();
            services.Options.Log($"{request} 200");
            return answer;
        }
        catch (Refusal refusal)
        {
            services.Options.Log($"{request} 400 {refusal.Message}");
            return Failure(refusal.Error, status: 400);
        }
        catch (Exception mistake)
        {
            services.Options.LogMistake($"{request} 500 {mistake}");
            return Failure(Error.Invalid, status: 500);
        }
    }

    private static Answer Failure(Error error, int status) =>
        Answer.PlainJson(new RespnoseError { error = error.ToString("D"), msg = error.ToString() }, status);
}
