using VeskNetwork.Api.Request;

namespace Server;

/// <summary>The frame around every call: session, replay, transaction, errors and log. The rules know none of them.</summary>
internal sealed class Api(Services services)
{
    /// <summary>Far more of one player's calls than can end while the game still sends an earlier one again.</summary>
    private const int AnswersToRemember = 50;

    public async Task<Answer> CallAsync(Request request)
    {
        if (Routes.Find(request.Path, services.Options.Dev) is not { } route) return Answer.NotFound;

        return await AnswerAsync(request, async () =>
        {
            Refusal.Unless(!services.Options.Maintenance, Error.Maintenance);
            var (reply, key) = await services.Store.TransactAsync(() => Run(route, new Call(services, request.Path), request));
            return new Answer(Cipher.Seal(reply.Value, key));
        });
    }

    public Task<Answer> OpenSessionAsync(Request request) => AnswerAsync(request, async () =>
    {
        var wish = Json.ReadRequest<RequestDravik>(request.Body);
        return Answer.PlainJson(await services.Store.TransactAsync(() => Accounts.OpenSession(new Call(services, request.Path), wish)));
    });

    private static (Lazy<byte[]> Reply, string? Key) Run(Route route, Call call, Request request)
    {
        // A returning player sends an old token to the paths without a key, so they never look at it.
        if (route is OpenRoute open) return (Pack(open.Handle(call, request.Open(key: null))), null);

        var (nuid, key) = Accounts.SessionOf(call.Store, request.Token) ?? throw new Refusal(Error.Session);
        var json = request.Open(key);
        if (Recall(call, nuid, request) is { } earlier) return (new(earlier), key);

        var player = new Player(call, nuid);
        var reply = Pack(((PlayerRoute)route).Handle(player, json));
        player.Save();
        // A call that changed nothing may run twice, and so costs no write.
        if (call.Store.HasChanges) Remember(call, nuid, request, reply.Value);
        return (reply, key);
    }

    // Lazy, so that it keeps no other call waiting unless the answer must be remembered inside the transaction.
    private static Lazy<byte[]> Pack(object reply) => new(() => Envelope.Zip(reply));

    private static byte[]? Recall(Call call, int nuid, Request request) => call.Store.First(
        "SELECT reply FROM answers WHERE nuid = $1 AND request = $2", row => (byte[])row[0], nuid, request.Fingerprint);

    // Counted and not timed: a laptop's clock jumps when it wakes, and the game may be sending a call again just then.
    private static void Remember(Call call, int nuid, Request request, byte[] reply)
    {
        call.Store.Run("INSERT INTO answers (nuid, request, reply) VALUES ($1, $2, $3)", nuid, request.Fingerprint, reply);
        call.Store.Run(
            "DELETE FROM answers WHERE nuid = $1 AND id <= (SELECT id FROM answers WHERE nuid = $1 ORDER BY id DESC LIMIT 1 OFFSET $2)",
            nuid, AnswersToRemember);
    }

    private static Answer Failure(Error error, int status) =>
        Answer.PlainJson(new RespnoseError { error = error.ToString("D"), msg = error.ToString() }, status);

    private async Task<Answer> AnswerAsync(Request request, Func<Task<Answer>> work)
    {
        var options = services.Options;
        try
        {
            var answer = await work();
            options.Log(request.LogLine("200", withBody: options.Dev));
            return answer;
        }
        catch (Refusal refusal)
        {
            options.Log(request.LogLine($"400 {refusal.Message}", withBody: options.Dev));
            return Failure(refusal.Error, status: 400);
        }
        catch (Exception mistake)
        {
            options.LogMistake($"{request.LogLine("500", withBody: options.Dev)} {mistake}");
            return Failure(Error.Invalid, status: 500);
        }
    }
}
