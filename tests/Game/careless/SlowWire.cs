using System.Collections;
using ZevLib;

namespace Game.Tests;

/// <summary>A way to the server on which answers come late. Some are lost, and all if the server stops meanwhile.</summary>
/// <param name="calls">Gets the path and body of each call, once however often the game sends it again.</param>
internal sealed class SlowWire(Random random, HashSet<(string Path, byte[]? Body)> calls) : IHttpTransport
{
    private readonly WebTransport real = new();
    private int underway;
    private int cuts;

    /// <summary>The game waits for no answer.</summary>
    public bool IsQuiet => underway == 0;

    public bool CanReach(Uri address) => true;

    /// <summary>What the server has answered and the game has not heard yet is lost.</summary>
    public void Cut() => cuts++;

    public void Send(HttpRequest request) => GameManager.Instance.StartTask(Deliver(request));

    private IEnumerator Deliver(HttpRequest request)
    {
        underway++;
        calls.Add((request.Url.AbsolutePath, request.Upload));
        var (copy, cutsBefore) = (request.Copy(), cuts);
        real.Send(copy);
        yield return Wait.Seconds(SomeDelay());
        yield return Wait.Until(() => copy.IsDone);

        underway--;
        var isLost = request.Upload != null && random.Next(50) == 0;
        if (copy.IsAnswered && cuts == cutsBefore && !isLost) request.Answer(copy.Status, copy.Body);
        else request.Fail(copy.Error ?? "connection reset");
    }

    /// <summary>Now and then long enough for many presses.</summary>
    private float SomeDelay() => random.Next(20) switch
    {
        < 16 => 0,
        < 19 => random.NextSingle(),
        _ => 8 * random.NextSingle(),
    };
}
