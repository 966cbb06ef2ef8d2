/*
 * Starts the server from the command line and keeps it up until a signal asks it to stop. Main
 * parses the options, starts the server, prints its address and waits; leaving the try block
 * disposes the server before the process ends. The exit code is 0 after a requested stop, and 1
 * with a message on the error stream for the exceptions caught here.
 */
using System.Runtime.InteropServices;

namespace Server;

/// <summary>Runs the server alone, so that it can be restarted under a game or shared by several.</summary>
internal static class Program
{
    private const string Usage = "usage: [--port N] [--data DIR] [--dev] [--maintenance]";

    private static async Task<int> Main(string[] args)
    {
        try
        {
            await using var server = await LocalServer.StartAsync(Parse(args));
            // Runs up to its first await before the address is printed, so whoever reads the
            // address can already send the signal.
            var stop = UntilAskedToStop();
            Console.WriteLine(server.Address);
            await stop;
            return 0;
        }
        catch (Exception error) when (error is ArgumentException or IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    private static ServerOptions Parse(string[] args)
    {
        var options = ServerOptions.Alone() with { Log = Console.WriteLine };
        var words = new Queue<string>(args);
        while (words.TryDequeue(out var word))
        {
            // The guards take an option's value off the queue as they test it. A missing value or
            // a port outside 0 to 65535 falls through to the usage error; of a repeated option the
            // last one counts.
            options = word switch
            {
                "--port" when words.TryDequeue(out var text) && ushort.TryParse(text, out var port) => options with { Port = port },
                "--data" when words.TryDequeue(out var folder) => options with { DataFolder = folder },
                "--dev" => options with { Dev = true },
                "--maintenance" => options with { Maintenance = true },
                _ => throw new ArgumentException(Usage),
            };
        }
        return options;
    }

    private static async Task UntilAskedToStop()
    {
        // Without this option the rest of Main could run inside the signal handler's call to
        // TrySetResult.
        var asked = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        await asked.Task;

        void Stop(PosixSignalContext signal)
        {
            // Cancels the default handling, which would end the process before the server is
            // disposed.
            signal.Cancel = true;
            // A second signal finds the result already set, and TrySetResult lets that pass where
            // SetResult would throw.
            asked.TrySetResult();
        }
    }
}
