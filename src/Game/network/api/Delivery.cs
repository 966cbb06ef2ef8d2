using VeskNetwork.Api;

public enum TransferState { Waiting, TimedOut, NotReachable }

/// <summary>The two limits of a transfer, both counted from its start: seconds in all, and seconds on end without a network.</summary>
public sealed class TransferWatch(float timeLimit, float offlineLimit)
{
    private readonly double start = Time.SinceStart;
    private double lastReachable = Time.SinceStart;

    /// <summary>Asked once a frame.</summary>
    public TransferState Check(HttpRequest request)
    {
        if (Time.SinceStart - start > timeLimit) return TransferState.TimedOut;
        if (request.IsReachable) lastReachable = Time.SinceStart;
        return Time.SinceStart - lastReachable > offlineLimit ? TransferState.NotReachable : TransferState.Waiting;
    }

    public string Describe(HttpRequest request) =>
        $"{Time.SinceStart - start:0.00} \n notConnectableTime : {lastReachable:0.00} \nDone : {request.IsDone} "
        + $"\nError : {request.Error} \nResCode : {request.Status}";
}

/// <summary>Sends a request again and again until the server answers or a limit is reached.</summary>
internal static class Delivery
{
    private const float ResendSeconds = 0.5f;

    /// <summary>Ends with exactly one of the three callbacks.</summary>
    public static IEnumerator Run(Func<HttpRequest> send, Action<HttpRequest> onAnswer, Action? onTimeout, Action? onNotReachable)
    {
        var watch = new TransferWatch(Config.ApiTimeout, Config.ApiTimeConnectionError);
        var request = send();
        yield return null;
        while (!request.IsAnswered)
        {
            var failed = request.IsDone;
            if (failed) yield return Wait.Seconds(ResendSeconds);

            var state = watch.Check(request);
            if (state != TransferState.Waiting)
            {
                var timedOut = state == TransferState.TimedOut;
                Log.Warning($"{request.Url.AbsolutePath} {(timedOut ? "Time out" : "ReachableError")} : {watch.Describe(request)}");
                request.Abort();
                (timedOut ? onTimeout : onNotReachable)?.Invoke();
                yield break;
            }

            if (failed) request = send();
            yield return null;
        }

        Log.Info($"{request.Url.AbsolutePath} Access OK: {watch.Describe(request)}");
        onAnswer(request);
    }
}
