using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The real machine. Its clipboard needs an open <see cref="Window"/>.</summary>
public sealed unsafe class SystemDevice : IDevice
{
    private const int ParentProcess = -1;
    private const int ErrorIcon = 0x10;

    public string Name => $"{SDL_GetPlatform()} {RuntimeInformation.OSArchitecture}";

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool CanShare => false;

    /// <summary>Gives the names under which the desktop lists sound and window. It comes before either is opened.</summary>
    public static void Introduce(string program, string title) => SDL_SetAppMetadata(title, "", program);

    /// <summary>On Windows the program has no console of its own, and prints into the one that it was started from, if any.</summary>
    public static void JoinConsole()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(ParentProcess);
    }

    /// <summary>Says what is wrong without a window of the game, and waits until the player has closed it.</summary>
    /// <param name="content">The folder of the built-in content, with the fonts.</param>
    public static void ShowMessage(string title, string text, string content)
    {
        // Players forget to unpack the folder, and then SDL is missing too.
        if (OperatingSystem.IsWindows()) MessageBox(0, text, title, ErrorIcon);
        else if (OperatingSystem.IsMacOS()) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
        else ShowInOwnLetters(title, text, Shelf.OfFolder(content));
    }

    /// <summary>Where this system keeps a program's files for its user. The folder is made if it is missing.</summary>
    public static string DataFolder(string program)
    {
        // SDL would take an empty path for / and begin a relative one wherever the game was started.
        if (!Path.IsPathRooted(Environment.GetEnvironmentVariable("XDG_DATA_HOME")))
            SDL_UnsetEnvironmentVariable(SDL_GetEnvironment(), "XDG_DATA_HOME");

        return SDL_GetPrefPath("", program) ?? throw new IOException($"There is no folder for the player's data: {SDL_GetError()}");
    }

    public void Share(Post post, Action<ShareResult> onResult) => onResult(ShareResult.NotAvailable);

    public bool OpenAddress(string address) => IDevice.IsWebAddress(address, out var uri) && SDL_OpenURL(uri.AbsoluteUri);

    /// <summary>By the program that most Linux desktops have for it, or else by SDL. macOS takes notices only from a bundle.</summary>
    public bool Notify(string title, string text)
    {
        if (!OperatingSystem.IsLinux()) return !OperatingSystem.IsMacOS() && ShowNotification(title, text);
        try
        {
            using var program = Process.Start("notify-send", ["--", title, text]);
            return true;
        }
        catch (Win32Exception)
        {
            // It is not installed. SDL waits up to 25 s for a desktop that does not answer, and the game must not.
            var shown = Task.Run(() => ShowNotification(title, text));
            return !shown.Wait(millisecondsTimeout: 100) || shown.Result;
        }
    }

    public long FreeSpace(string folder)
    {
        try
        {
            return new DriveInfo(Directory.CreateDirectory(folder).FullName).AvailableFreeSpace;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return long.MaxValue;       // such as a folder on the network, which has no drive
        }
    }

    /// <summary>On many a Linux, the box that SDL opens has no Japanese letters.</summary>
    private static void ShowInOwnLetters(string title, string text, Shelf content)
    {
        try
        {
            if (content.NamesOf(Typeface.Extension).Any() && new MessageWindow(new Font(content), text).Show(title)) return;
        }
        catch (Exception error) when (error.GetBaseException() is DllNotFoundException)
        {
            // That may be just what the message is about.
        }

        new SystemDevice().Notify(title, text);
    }

    private static bool ShowNotification(string title, string text)
    {
        try
        {
            return SDL_ShowNotification(title, text, image: 0, actions: 0, actionCount: 0) != 0;
        }
        catch (TypeLoadException)
        {
            return false;       // SDL is missing, which may be just what the notice is about, or older than this
        }
    }

    [DllImport("SDL3")]
    private static extern uint SDL_ShowNotification(
        [MarshalAs(UnmanagedType.LPUTF8Str)] string title,
        [MarshalAs(UnmanagedType.LPUTF8Str)] string text,
        nint image,
        nint actions,
        int actionCount);

    [DllImport("kernel32")]
    private static extern int AttachConsole(int process);

    [DllImport("user32", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, int kind);
}
