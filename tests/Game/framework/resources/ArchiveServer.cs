using System.IO.Hashing;
using System.Text;

namespace Game.Tests;

/// <summary>Answers for the archives that a test puts on it, as well or as badly as the test likes. All else goes its usual way.</summary>
public sealed class ArchiveServer : IHttpTransport
{
    private readonly List<HttpRequest> heldBack = [];
    private IHttpTransport usual = null!;

    /// <summary>By file name. Null is a 404.</summary>
    public Dictionary<string, byte[]?> Files { get; } = [];

    /// <summary>The file names asked for, in order.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>Files whose name ends so get no answer until <see cref="Answer"/>.</summary>
    public string? HoldsBack { get; set; }

    public bool IsOffline { get; set; }

    public TestGame StartGame() => TestGame.Start(new TestGame.Setup
    {
        Host = options =>
        {
            usual = options.Transport;
            return options with { Transport = this };
        },
    });

    public void Put(AssetFile file)
    {
        var archive = Files[file.Name + ".bundle"] = ArchiveFile.Write([file]);
        Files[file.Name + ".bundle.manifest"] = Encoding.UTF8.GetBytes($"CRC: {Crc32.HashToUInt32(archive)}\nSize: {archive.Length}\n");
    }

    public void Answer()
    {
        HoldsBack = null;
        heldBack.ForEach(Reply);
    }

    bool IHttpTransport.CanReach(Uri address) => !IsOffline;

    void IHttpTransport.Send(HttpRequest request)
    {
        var name = request.Url.Segments[^1];
        if (!Files.ContainsKey(name))
        {
            usual.Send(request);
            return;
        }

        Asked.Add(name);
        if (HoldsBack != null && name.EndsWith(HoldsBack)) heldBack.Add(request);
        else Reply(request);
    }

    private void Reply(HttpRequest request)
    {
        var bytes = Files[request.Url.Segments[^1]];
        request.Answer(bytes == null ? 404 : 200, bytes ?? []);
    }
}
