namespace Engine.Tests;

/// <summary>A program for a test to kill. It counts up in the preferences of a folder, and prints each number once it is saved.</summary>
internal static class EndlessSaver
{
    private static void Main(string[] args)
    {
        using var claim = PlayerFiles.Claim(args[0]);
        using var host = new Host(new HostOptions { BuiltInFolder = "", DataFolder = args[0] });
        host.Preferences.SetString("ballast", new string('x', 1 << 20));   // so that a kill mostly falls into the writing
        while (true)
        {
            var count = host.Preferences.GetInt("count") + 1;
            host.Preferences.SetInt("count", count);
            var saved = host.Preferences.Flush();
            host.Workers.WaitUntilIdle(Timeout.InfiniteTimeSpan);
            host.Step();
            if (!saved.Value) return;
            Console.WriteLine(count);
        }
    }
}
