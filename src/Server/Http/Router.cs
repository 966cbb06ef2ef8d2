/*
 * Picks the answer to an HTTP request by its method and the parts of its path, then writes it out
 * whole. For each request Kestrel calls CreateContext, ProcessRequestAsync and DisposeContext in
 * that order. Game calls go on to Api, which turns its own errors into answers, while pages and
 * archives are read from their folders. An exception outside Api, such as one from reading a body,
 * leaves ProcessRequestAsync and is logged in DisposeContext.
 */
using System.Text;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Server;

/// <summary>A status and the bytes that go with it.</summary>
internal sealed record Answer(byte[] Body, string ContentType = "application/octet-stream", int Status = 200)
{
    public static readonly Answer NotFound = new([], Status: 404);

    public static Answer Html(string page) => new(Encoding.UTF8.GetBytes(page), "text/html; charset=utf-8");

    public static Answer PlainJson(object record, int status = 200) => new(Json.Write(record), "application/json", status);
}

/// <summary>Hands each request to the role that its address names.</summary>
internal sealed class Router(Services services) : IHttpApplication<HttpContext>
{
    private readonly Api api = new(services);
    private readonly Pages pages = new(services.Options.GameDataFolder, services.Data);

    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public async Task ProcessRequestAsync(HttpContext context)
    {
        var answer = await AnswerAsync(context.Request);
        // Headers leave with the first bytes of the body, so status, type and length must be set
        // before the write.
        context.Response.StatusCode = answer.Status;
        context.Response.ContentType = answer.ContentType;
        context.Response.ContentLength = answer.Body.Length;
        await context.Response.Body.WriteAsync(answer.Body);
    }

    public void DisposeContext(HttpContext context, Exception? exception)
    {
        if (exception != null) services.Options.Log($"A request broke off: {exception.Message}");
    }

    /// <summary>
    /// The leading slash makes the first part empty: /api/quest/start splits into "", "api",
    /// "quest", "start" and reaches Api as /quest/start. The arms are tried from the top, so the
    /// dbg arm for POST must stand above the general api arm, which would take it too. An address
    /// that ends in help_html/ has an empty last part and gets index.html.
    /// </summary>
    private async Task<Answer> AnswerAsync(HttpRequest request) => (request.Method, request.Path.ToString().Split('/')) switch
    {
        ("POST", ["", "api", "dbg", "sarlo"]) when services.Options.Dev => new Answer(await BodyOf(request)),
        ("GET", ["", "api", "dbg", "sarlo"]) when services.Options.Dev => Development.CipherSample(services),
        ("POST", ["", "api", .. var path]) =>
            await api.CallAsync(new("/" + string.Join('/', path), request.Headers, await BodyOf(request))),
        ("POST", ["", "platform", "native", "session"]) =>
            await api.OpenSessionAsync(new("/native/session", request.Headers, await BodyOf(request))),
        ("GET", ["", "platform", "api", "information"]) => pages.Read("information.html"),
        ("GET" or "POST", ["", "platform", "ntv", _, "reg" or "update", "top"]) => pages.Read("transfer.html"),
        ("GET", ["", "content", _, "cdn", "AssetBundles", .., var name]) => await services.Archives.ReadAsync(name),
        ("GET" or "POST", ["", "content", _, "cdn", "help_html", .., var name]) => pages.Read(name == "" ? "index.html" : name),
        _ => Answer.NotFound,
    };

    private static async Task<byte[]> BodyOf(HttpRequest request)
    {
        // The body is read in full before Api is entered. Its size is bounded by the
        // MaxRequestBodySize that LocalServer sets; Kestrel's own exception for a larger body
        // passes the filter below unchanged.
        using var body = new MemoryStream();
        try
        {
            await request.Body.CopyToAsync(body);
        }
        catch (IOException error) when (error.InnerException is OverflowException)
        {
            // Kestrel answers every other broken chunk with 400 by itself.
            throw new BadHttpRequestException(error.Message, error);
        }
        return body.ToArray();
    }
}
