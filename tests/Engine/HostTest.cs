/*
 * Starts a fresh host before a test and takes it down afterwards. Note sorts what is logged
 * meanwhile into exceptions and the rest, and StopHost demands that no exception is left. A test
 * that expects one calls TakeExceptions; Step drives the host frame by frame.
 */
namespace Engine.Tests;

/// <summary>Gives each test an engine without window or content. A logged exception fails the test unless it is taken.</summary>
public abstract class HostTest
{
    private readonly List<string> exceptions = [];
    private DirectoryInfo folder = null!;

    protected Host Host { get; private set; } = null!;

    protected List<string> Logged { get; } = [];

    [SetUp]
    public void StartHost()
    {
        Logged.Clear();
        exceptions.Clear();
        Log.Written += Note;
        folder = Directory.CreateTempSubdirectory("solumea-test-");
        Host = new Host(Configure(new HostOptions { BuiltInFolder = "", DataFolder = folder.FullName, Seed = 1 }));
    }

    [TearDown]
    public void StopHost()
    {
        // The host goes first, so that exceptions logged while it closes still count. The check
        // comes last, or a failure would skip the clean-up.
        Host.Dispose();
        Log.Written -= Note;
        folder.Delete(recursive: true);
        Assert.That(exceptions, Is.Empty);
    }

    protected static GameObject Template(string tree) => (GameObject)TreeLoader.Load(TreeText.Parse(tree, "test.tree"), Shelf.OfFiles([]));

    protected static GameObject NewCanvas(int cameraOrder)
    {
        var camera = new GameObject("Camera").AddComponent(new Camera { Order = cameraOrder });
        return new GameObject("Canvas").AddComponent(new Canvas { Camera = camera }).GameObject;
    }

    protected virtual HostOptions Configure(HostOptions options) => options;

    protected void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            // Background work is finished before a frame begins, so its results do not depend on
            // timing; a worker stuck for 30 seconds fails the test.
            Assert.That(Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30)), "A worker does not finish.");
            Host.Step();
        }
    }

    /// <summary>The exceptions logged so far, which then no longer fail the test.</summary>
    protected List<string> TakeExceptions()
    {
        List<string> taken = [.. exceptions];
        exceptions.Clear();
        return taken;
    }

    private void Note(LogLevel level, string text) => (level == LogLevel.Exception ? exceptions : Logged).Add(text);
}
