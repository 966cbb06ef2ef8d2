/// <summary>
/// A stand-in for a virus scanner, which opens each new file for a moment, and at the start the saves and their lock. A program
/// loads it by this name if <c>DOTNET_STARTUP_HOOKS</c> names this assembly, and has the folder as its last argument.
/// </summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        var folder = Environment.GetCommandLineArgs()[^1];
        string[] files = ["running.lock", "server.db", "preferences.json"];
        foreach (var path in files.Select(name => Path.Combine(folder, name)).Where(File.Exists)) HoldUntilMissed(path);
        new Thread(() => Scan(folder)) { IsBackground = true }.Start();
    }

    private static void HoldUntilMissed(string path)
    {
        var file = File.OpenHandle(path, share: FileShare.None);
        AppDomain.CurrentDomain.FirstChanceException += (_, thrown) =>
        {
            if (thrown.Exception.Message.Contains($"{Path.GetFileName(path)}'")) file.Dispose();
        };
    }

    private static void Scan(string folder)
    {
        while (true)
        {
            foreach (var path in Directory.GetFiles(folder, "*.new"))
            {
                try
                {
                    using (File.OpenHandle(path, share: FileShare.ReadWrite)) Thread.Sleep(100);
                    Console.WriteLine($"Scanned {path}");
                    while (File.Exists(path)) Thread.Yield();
                }
                catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                {
                    // It has taken its place already.
                }
            }

            Thread.Sleep(1);
        }
    }
}
