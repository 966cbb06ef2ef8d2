using System.Diagnostics.CodeAnalysis;

namespace Engine;

public enum SocialNetwork { Twitter, Facebook }

public enum ShareResult { Success, NotAvailable, Error }

/// <summary>A picture for a network's own program to send.</summary>
public sealed record Post(SocialNetwork Network, string ImageFile, string Message = "", string Link = "");

/// <summary>The small services of the machine that the game runs on.</summary>
public interface IDevice
{
    /// <summary>The kind of machine. It names neither the machine itself nor its owner.</summary>
    string Name { get; }

    string Clipboard { get; set; }

    /// <summary>Whether the machine has any way to <see cref="Share"/>.</summary>
    bool CanShare { get; }

    /// <summary>Calls back once, perhaps inside this call.</summary>
    void Share(Post post, Action<ShareResult> onResult);

    /// <summary>Shows a page in the player's browser. False if that fails, or for anything but an http or https address.</summary>
    bool OpenAddress(string address);

    /// <summary>Shows a notice on the desktop, where it is seen while the player does something else. False if the system has no way to.</summary>
    bool Notify(string title, string text);

    /// <summary>The bytes that still fit on the drive of a folder; no end of them if the system does not say.</summary>
    long FreeSpace(string folder);

    /// <summary>Addresses come from servers, and the system would run whatever program another scheme names.</summary>
    static bool IsWebAddress(string address, [NotNullWhen(true)] out Uri? uri) =>
        Uri.TryCreate(address, UriKind.Absolute, out uri) && uri.Scheme is "http" or "https";
}

/// <summary>A device that only remembers what it is told, for runs without a window.</summary>
public sealed class MemoryDevice : IDevice
{
    public string Name => "Headless";

    public string Clipboard { get; set; } = "";

    public List<string> OpenedAddresses { get; } = [];

    public List<string> Notices { get; } = [];

    public long FreeBytes { get; set; } = long.MaxValue;

    public long FreeSpace(string folder) => FreeBytes;

    public bool CanShare { get; set; }

    public ShareResult ShareAnswer { get; set; } = ShareResult.NotAvailable;

    public List<Post> Posts { get; } = [];

    public void Share(Post post, Action<ShareResult> onResult)
    {
        Posts.Add(post);
        onResult(ShareAnswer);
    }

    public bool OpenAddress(string address)
    {
        if (!IDevice.IsWebAddress(address, out var uri)) return false;
        OpenedAddresses.Add(uri.AbsoluteUri);
        return true;
    }

    public bool Notify(string title, string text)
    {
        Notices.Add($"{title}: {text}");
        return true;
    }
}
