namespace Engine;

/// <summary>A file that another program may have open for a moment. The server has this class too.</summary>
internal static class BusyFile
{
    /// <summary>Opens, reads, flushes or moves it. On Windows none of these works while a backup or a virus scanner has it for itself.</summary>
    /// <param name="use">Is tried again for up to a second, so it must be quick to fail.</param>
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
                // It blocks on purpose: whoever calls cannot go on without the file.
                Task.Delay(50).Wait();
            }
        }
    }
}
