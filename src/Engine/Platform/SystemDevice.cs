using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>The real machine. Its clipboard needs an open <see cref="Window"/>.</summary>
public sealed class SystemDevice : IDevice
{
    public string Name => $"{SDL_GetPlatform()} {RuntimeInformation.OSArchitecture}";

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public bool CanShare => false;

    /// <summary>Gives the names under which the desktop lists sound and window. It comes before either is opened.</summary>
    public static void Introduce(string program, string title) => SDL_SetAppMetadata(title, "", program);

    /// <summary>Where this system keeps a program's files for its user. The folder is made if it is missing.</summary>
    public static string DataFolder(string program) =>
        SDL_GetPrefPath("", program) ?? throw new IOException($"There is no folder for the player's data: {SDL_GetError()}");

    public void Share(Post post, Action<ShareResult> onResult) => onResult(ShareResult.NotAvailable);

    public bool OpenAddress(string address) => IDevice.IsWebAddress(address, out var uri) && SDL_OpenURL(uri.AbsoluteUri);

    /// <summary>By the program that a Linux desktop has for it.</summary>
    public bool Notify(string title, string text)
    {
        if (!OperatingSystem.IsLinux()) return false;
        try
        {
            using var program = Process.Start("notify-send", ["--", title, text]);
            return true;
        }
        catch (Win32Exception)
        {
            return false;       // it is not installed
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
}
