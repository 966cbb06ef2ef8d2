using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Server;

/// <summary>A call as it has arrived: its path, the headers that matter, and its sealed body.</summary>
internal sealed class Request
{
    private const int MaxIdLength = 20;

    private readonly string id;
    private byte[]? json;

    public Request(string path, IHeaderDictionary headers, byte[] body)
    {
        (Path, Body, Token) = (path, body, headers["x-authtoken"].ToString());
        id = headers["x-requestid"].ToString();
        if (id.Length > MaxIdLength || !id.All(char.IsAsciiDigit)) id = "?";
        Fingerprint = $"{path} {id} {Convert.ToHexString(SHA256.HashData(body))}";
    }

    public string Path { get; }
    public string Token { get; }
    public byte[] Body { get; }

    /// <summary>The same only when the game sends this very request again.</summary>
    public string Fingerprint { get; }

    /// <summary>The JSON inside the body.</summary>
    public byte[] Open(string? key) => json = Envelope.Open(Body, key) ?? throw new Refusal(Error.Session);

    /// <summary>A body is shown only once it has opened, and never with its secrets.</summary>
    public string LogLine(string outcome, bool withBody) => withBody && json != null
        ? $"{Path} #{id} {outcome} {Secrets.Hide(Encoding.UTF8.GetString(json)).ReplaceLineEndings(" ")}"
        : $"{Path} #{id} {outcome}";
}
