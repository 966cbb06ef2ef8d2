using System.Diagnostics;

namespace Server.Tests;

/// <summary>The server as a program of its own, which can be killed and comes back on the same port with the same data.</summary>
internal sealed class ServerProcess : IDisposable
{
    private Process process;

    public ServerProcess() => (process, Address) = Start(port: 0);

    public string DataFolder { get; } = Directory.CreateTempSubdirectory("server-").FullName;
    public Uri Address { get; }

    public void KillAndRestart()
    {
        Kill();
        (process, _) = Start(Address.Port);
    }

    public void Dispose()
    {
        Kill();
        Directory.Delete(DataFolder, recursive: true);
    }

    private (Process, Uri) Start(int port)
    {
        string[] arguments = [typeof(LocalServer).Assembly.Location, "--dev", "--port", $"{port}", "--data", DataFolder];
        var started = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var address = new Uri(started.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The server did not start."));
        // Its log must go somewhere, or it stops when the pipe is full.
        _ = started.StandardOutput.BaseStream.CopyToAsync(Stream.Null);
        return (started, address);
    }

    private void Kill()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
