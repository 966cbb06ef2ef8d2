namespace Engine;

/// <summary>A file that has just been written, and is to take its place. The server has this class too.</summary>
internal static class NewFile
{
    /// <summary>Flushes or moves it. On Windows neither works while a virus scanner has it open, as it does for a moment.</summary>
    /// <param name="use">Is tried again for up to a second. A full disk and a forbidden folder show earlier, in the writing.</param>
    public static void WhenFree(Action use)
    {
        for (var triesLeft = 20; ; triesLeft--)
        {
            try
            {
                use();
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && triesLeft > 0 && error is IOException or UnauthorizedAccessException)
            {
                Task.Delay(50).Wait();
            }
        }
    }
}
