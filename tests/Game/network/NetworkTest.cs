using System.Text;
using VeskNetwork.Api;
using VeskNetwork.Manager;

namespace Game.Tests;

/// <summary>A game with its server on an empty screen, which notes the errors that it is asked to show.</summary>
public abstract class NetworkTest
{
    private DirectoryInfo folder = null!;

    protected static ApiCaller Session => ApiCaller.Instance;

    protected static ApiFactory Calls => ApiFactory.getInstance();

    protected TestGame Game { get; private set; } = null!;

    protected Wire Wire { get; private set; } = null!;

    /// <summary>The handlers that ran: those of <see cref="Watch"/>, and the screen's.</summary>
    protected List<string> Ends => Game.Scene<ErrorScreen>().Ends;

    [SetUp]
    public void StartGame()
    {
        folder = Directory.CreateTempSubdirectory("solumea-test-");
        Start();
    }

    [TearDown]
    public void StopGame()
    {
        Game.Dispose();
        folder.Delete(recursive: true);
    }

    protected static string? Header(HttpRequest request, string name) =>
        request.Headers.FirstOrDefault(header => header.Name == name).Value;

    protected static Action<HttpRequest> Answer(int status, string text) => request => request.Answer(status, Encoding.UTF8.GetBytes(text));

    protected static Action<HttpRequest> Refusal(string code) => Answer(400, $$"""{"error":"{{code}}","msg":"x"}""");

    /// <summary>Ends game and server, and starts both again on the same files.</summary>
    protected void Restart(Action? meanwhile = null)
    {
        Game.Dispose();
        meanwhile?.Invoke();
        Start();
    }

    /// <summary>Registers, and becomes the sample player.</summary>
    protected void SignUp()
    {
        Session.GenerateUUID();
        Session.RegisterChain(_ => Ends.Add("in"), null, null, null, "転校生");
        Assert.That(TakeEnds(), Is.EqualTo("in"));
        Call(Calls.API_NewPlayer);
        Call(Calls.DebugAPI_TutorialCharacterInsert);
    }

    protected void LogIn()
    {
        Session.LoginChain(_ => Ends.Add("in"));
        Assert.That(TakeEnds(), Is.EqualTo("in"));
    }

    /// <summary>A call that must succeed.</summary>
    protected TResponse Call<TRequest, TResponse>(ApiBase<TRequest, TResponse> api, Action<TRequest>? fill = null)
        where TRequest : RequestBase, new() where TResponse : ResponseBase
    {
        TResponse response = null!;
        fill?.Invoke(api.Request);
        api.OnSuccess = reply => response = reply;
        Watch(api);
        Assert.That(TakeEnds(), Is.EqualTo("success"));
        return response;
    }

    /// <summary>Starts a call whose success and fatal handlers note that they ran.</summary>
    protected void Watch<TRequest, TResponse>(ApiBase<TRequest, TResponse> api)
        where TRequest : RequestBase, new() where TResponse : ResponseBase
    {
        api.OnSuccess = reply => Ends.Add(reply == null ? "success without a record" : "success");
        api.OnFatalError = error => Ends.Add($"fatal {error.game_errorcode ?? error.msg}");
        Session.ExecAPI(api);
    }

    /// <summary>Waits for a handler, and long enough after it that a second one would show.</summary>
    protected string TakeEnds()
    {
        Game.WaitUntil(() => Ends.Count > 0);
        Game.Pause(1);
        var ends = string.Join(", ", Ends);
        Ends.Clear();
        return ends;
    }

    private void Start()
    {
        Wire = new Wire();
        Game = TestGame.Start(new TestGame.Setup
        {
            Scene = nameof(ErrorScreen),
            Screens = [typeof(ErrorScreen)],
            Folder = folder.FullName,
            Server = options => options with { DataFolder = Path.Combine(folder.FullName, "a server of its own") },
            Wire = Wire,
        });
        Wire.Sent.Clear();
    }

    private sealed class ErrorScreen : TestGame.Blank, IApiErrorScreen
    {
        public List<string> Ends { get; } = [];

        public void OnConnectionErrror() => Ends.Add("screen: time-out");

        public void OnNotReachableError() => Ends.Add("screen: not reachable");

        public void OnMaintenanceError() => Ends.Add("screen: maintenance");

        public void CbRequestFatalError(ApiException error) => Ends.Add($"screen: fatal {error.game_errorcode ?? error.msg}");
    }
}
