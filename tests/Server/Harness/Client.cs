/*
 * Lets tests speak to the server over HTTP in the game's message format. Write turns a request
 * into a Letter whose sealed body, id and token are fixed; Send posts it and opens the answer into
 * a Reply. Handshake fetches the key for calls outside /system/, and Register or Login then stores
 * the token for later letters, so one of those two comes before ordinary calls. Reply.As throws on
 * a failure, while Reply.Error hands back the code for tests that expect one.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Api.Request;
using VeskNetwork.Api.Response;

namespace Server.Tests;

/// <summary>A request as it goes out; sending it again is what the game does when no answer came.</summary>
internal sealed record Letter(string Path, byte[] Body, int Id, string Token);

/// <summary>An answer, opened.</summary>
internal sealed record Reply(int Status, byte[] Json)
{
    /// <summary>The game's error code; empty after a success.</summary>
    public string Error => Status == 200 ? "" : JsonSerializer.Deserialize<RespnoseError>(Json, Client.Fields)!.error;

    public string Text => Encoding.UTF8.GetString(Json);

    public T As<T>() => Status == 200
        ? JsonSerializer.Deserialize<T>(Json, Client.Fields)!
        : throw new InvalidOperationException($"{Status} {Text}");
}

/// <summary>Talks to the server as the game does, with a cipher of its own so that a mistake in the server's shows.</summary>
internal sealed class Client(Uri address)
{
    public static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false });

    /// <summary>
    /// Anonymous request objects have nothing but get-only properties and would come out empty with
    /// these options, which is why Write uses Requests.
    /// </summary>
    public static readonly JsonSerializerOptions Fields = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { DropMapTree } },
    };

    private static readonly JsonSerializerOptions Requests = new() { IncludeFields = true };

    private int lastId;

    public Uri Address { get; set; } = address;
    public string Uuid { get; init; } = Guid.NewGuid().ToString();
    public string Token { get; set; } = "";
    public string Key { get; private set; } = "";

    /// <summary>Resends until the server answers, instead of failing.</summary>
    public bool Insists { get; set; }

    /// <summary>
    /// The body is a flag byte and gzip data: 0 for plain, 1 for encrypted, with a 12-byte nonce
    /// before the ciphertext and a 16-byte tag after it. GCM does not pad, so 100 zipped bytes
    /// become 1 + 12 + 100 + 16 = 129.
    /// </summary>
    public static byte[] Seal(byte[] json, string? key)
    {
        using var zipped = new MemoryStream();
        // The gzip stream must be closed before zipped is read, as closing writes its last block
        // and trailer.
        using (var gzip = new GZipStream(zipped, CompressionLevel.Fastest, leaveOpen: true)) gzip.Write(json);
        if (key == null) return [0, .. zipped.ToArray()];

        var (nonce, text, tag) = (RandomNumberGenerator.GetBytes(12), new byte[zipped.Length], new byte[16]);
        using var cipher = Cipher(key);
        cipher.Encrypt(nonce, zipped.ToArray(), text, tag);
        return [1, .. nonce, .. text, .. tag];
    }

    /// <summary>
    /// Undoes the encryption of Seal but leaves the gzip layer on. The 29 bytes are flag, nonce and
    /// tag; a shorter body throws, and so does a wrong key, through the tag check.
    /// </summary>
    public static byte[] Decipher(byte[] body, string key)
    {
        var plain = new byte[body.Length - 29];
        using var cipher = Cipher(key);
        cipher.Decrypt(body[1..13], body[13..^16], body[^16..], plain);
        return plain;
    }

    /// <summary>The session id of the account platform.</summary>
    public async Task<string> Handshake()
    {
        var token = (await Call<ResponseLoginPrepare>("/system/login_prepare")).nativeToken;
        var session = (await OpenSession(token)).As<ResponseDravik>();
        Key = session.sharedSecurityKey;
        return session.nativeSessionId;
    }

    public async Task<Reply> OpenSession(string nativeToken)
    {
        var json = JsonSerializer.Serialize(new RequestDravik { UUID = Uuid, nativeToken = nativeToken }, Fields);
        using var response = await Http.PostAsync(new Uri(Address, "platform/native/session"), new StringContent(json));
        return new((int)response.StatusCode, await response.Content.ReadAsByteArrayAsync());
    }

    public async Task Register(string name = "相席の転校生です")
    {
        // The handshake is over before new_user is sent. The nsid from that answer goes to login,
        // whose own nsid becomes the token.
        var account = await Call<ResponseLoginFinal>("/system/new_user", new { nsid = await Handshake(), name });
        Token = (await Call<ResponseLoginFinal>("/system/login", new { account.nsid })).nsid;
    }

    public async Task Login() => Token = (await Call<ResponseLoginFinal>("/system/login", new { nsid = await Handshake() })).nsid;

    public async Task<T> Call<T>(string path, object? request = null) => (await Call(path, request)).As<T>();

    /// <summary>A call that must succeed, and whose answer does not matter.</summary>
    public Task Do(string path, object? request = null) => Call<ResponseBase>(path, request);

    public async Task<string> ErrorOf(string path, object? request = null) => (await Call(path, request)).Error;

    public Task<Reply> Call(string path, object? request = null) => Send(Write(path, request));

    /// <summary>A text is taken for JSON as it stands.</summary>
    public Letter Write(string path, object? request = null)
    {
        var json = request as string ?? JsonSerializer.Serialize(request ?? new RequestNone(), Requests);
        // Paths under /system/ go out unencrypted, so they work before a handshake; internalid is
        // the exception.
        var hasKey = !path.StartsWith("/system/") || path == "/system/internalid";
        // The id is drawn once per letter, so parallel calls get different ids while a resent
        // letter keeps its own.
        return new(path, Seal(Encoding.UTF8.GetBytes(json), hasKey ? Key : null), Interlocked.Increment(ref lastId), Token);
    }

    public async Task<Reply> Send(Letter letter)
    {
        // Insists allows 600 more tries with 100 ms between them, about a minute of waiting. An
        // HTTP error status is a Reply, not an exception, and ends the loop.
        for (var triesLeft = Insists ? 600 : 0; ; triesLeft--)
        {
            try
            {
                return await SendOnce(letter);
            }
            catch (Exception error) when (triesLeft > 0 && error is HttpRequestException or System.Net.Sockets.SocketException)
            {
                await Task.Delay(100);
            }
        }
    }

    private async Task<Reply> SendOnce(Letter letter)
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, new Uri(Address, "api" + letter.Path));
        message.Content = new ByteArrayContent(letter.Body);
        message.Content.Headers.TryAddWithoutValidation("Content-Type", "application-octet-stream");
        message.Headers.Add("x-authtoken", letter.Token);
        message.Headers.Add("x-requestid", $"{letter.Id}");
        using var response = await Http.SendAsync(message);
        var body = await response.Content.ReadAsByteArrayAsync();
        if (!response.IsSuccessStatusCode) return new((int)response.StatusCode, body);

        // The answer must have the same form as its letter. It is opened with the present Key,
        // even if the letter was sealed before a newer handshake.
        var zipped = letter.Body[0] == 0 ? body[1..] : Decipher(body, Key);
        using var gzip = new GZipStream(new MemoryStream(zipped), CompressionMode.Decompress);
        using var json = new MemoryStream();
        gzip.CopyTo(json);
        return new(200, json.ToArray());
    }

    private static AesGcm Cipher(string key) => new(SHA256.HashData(Encoding.UTF8.GetBytes(key)), 16);

    /// <summary>
    /// Takes map out of the JSON contract, so a map in an answer is skipped on reading; Single
    /// throws if the member is not there.
    /// </summary>
    private static void DropMapTree(JsonTypeInfo type)
    {
        if (type.Type == typeof(Packdata.QuestCache)) type.Properties.Remove(type.Properties.Single(member => member.Name == "map"));
    }
}
