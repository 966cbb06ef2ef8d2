/*
 * Builds a small page every frame in Update, where each control returns its new state and the
 * fields are written back from it. Reset fills these fields, and the same fields then feed the
 * local round trip and both kinds of network test. A network button hands an unstarted Post or
 * Fetch to Request, which ends the running task and starts the new one only if the URL is a web
 * address. Whatever comes of a press goes into log, which Update draws last.
 */
using System.Text;
using VeskNetwork.Api;

/// <summary>Tries the cipher on a typed text, here and against a test server, outside the way of the game's calls.</summary>
public sealed class SarloTester : Component
{
    private const int StyleSize = 20;

    private static readonly Color StyleColor = new(0, 1, 0);

    public GuiArea area = null!;

    private string server_ip = "";
    private string server_file = "";
    private string secKey = "";
    private string tempValue = "";

    public string log { get; private set; } = "";

    protected override void OnCreated() => Reset();

    protected override void Update()
    {
        area.Row(2);
        area.Label(Host.Current.Options.Device.Name, StyleColor, StyleSize);
        // Stands above the fields, so that they are drawn with the reset values in the same frame.
        if (area.Button("RESET")) Reset();
        server_ip = Field("SERVER_IP", server_ip);
        server_file = Field("SERVER_FILE", server_file);
        secKey = Field("SECRET KEY", secKey, isMasked: true);
        // Joined without a separator, which is why Reset ends the server part with a slash. It
        // comes after both fields, so that an edit counts at once.
        var url = server_ip + server_file;
        area.Label(url, StyleColor, StyleSize);
        tempValue = Field("USER INPUT", tempValue);

        area.Row(2);
        if (area.Button("Local Encrypt Local Decrypt")) log = CipherTests.RoundTrip(tempValue, secKey);
        if (area.Button("Post Raw Data")) Request("Post Data!", url, Post(url, enciphers: false));
        area.Row(2);
        if (area.Button("Post Encrypted Data")) Request("Post Data!", url, Post(url, enciphers: true));
        if (area.Button("Get Encrypted Data")) Request("Get Encrypt Data!", url, Fetch(url + "?mode=dummydata"));
        area.Label("Log");
        area.Label(log, fontSize: 16);
    }

    /// <summary>
    /// Reads the key from disk again each time, so a changed key file is taken up by RESET. Without
    /// a key file, secKey becomes empty.
    /// </summary>
    private void Reset() =>
        (server_ip, server_file, secKey, tempValue, log) =
        (Config.ApiBaseURL + "/", "dbg/sarlo", CipherTests.ReadKey(), "{this is test data}", "");

    private string Field(string label, string text, bool isMasked = false)
    {
        area.Row(2);
        area.Label(label);
        return area.TextField(text, isMasked);
    }

    /// <summary>The report always belongs to the last press.</summary>
    private void Request(string note, string url, IEnumerator task)
    {
        Log.Info(note);
        StopAllTasks();
        // Creating an iterator runs none of its body. With a bad address the task is dropped
        // unstarted, so nothing is sent and log holds only the error.
        if (IDevice.IsWebAddress(url, out _)) StartTask(task);
        else log = $"error += {url} is no address\n";
    }

    private IEnumerator Post(string url, bool enciphers)
    {
        log = $"exec post url = {url}\npl = {tempValue}\n";
        var body = Encoding.UTF8.GetBytes(tempValue);
        if (enciphers)
        {
            // From here on body is the enciphered bytes, so the report and the request show the
            // same data.
            body = SarloUtil.Encrypt(body, secKey).GetByteArray();
            log += $"enc result = {Convert.ToBase64String(body)}\n";
        }

        var post = HttpRequest.Post(url, body);
        yield return post;
        log += $"{CipherTests.ErrorLine(post)}www result = {TextOf(post.Body)}";
    }

    private IEnumerator Fetch(string url)
    {
        log = $"exec get url = {url}\n";
        var fetch = HttpRequest.Get(url);
        yield return fetch;
        // Reads secKey only now that the reply is here, so the key in the field at this moment
        // deciphers it.
        log += CipherTests.DescribeFetch(fetch, secKey);
    }

    /// <summary>The test server sends enciphered bytes back as they came, and those are no text.</summary>
    private static string TextOf(byte[] reply) =>
        System.Text.Unicode.Utf8.IsValid(reply) ? Encoding.UTF8.GetString(reply) : Convert.ToBase64String(reply);
}
