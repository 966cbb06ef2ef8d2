/*
 * Runs the build against a throwaway repository in a temporary directory and checks how many jobs
 * ran, what lies in the output and which mistakes are reported. MakeRepository writes the sources,
 * each test then changes files and calls Run again, and RemoveRepository deletes the directory.
 * Each Run makes a new Build over the same two folders, so no Build object carries over to the
 * next run.
 */
using Engine;

namespace ContentBuilder.Tests;

public class BuildTests
{
    private DirectoryInfo root = null!;

    private string Shelf => Path.Combine(root.FullName, "built", Output.BuiltInFolder);

    [SetUp]
    public void MakeRepository()
    {
        root = Directory.CreateTempSubdirectory("solumea-test-");
        foreach (var file in Build.Formats.Concat(["notes/a.txt", "notes/b.txt"])) Write(file, "first");
        Write("notes/.DS_Store", "");
        File.SetAttributes(Path.Combine(root.FullName, "notes/.DS_Store"), FileAttributes.Hidden);      // for Windows, a dot hides nothing
    }

    [TearDown]
    public void RemoveRepository() => root.Delete(recursive: true);

    [Test]
    public void Only_what_changed_or_was_lost_is_built_and_what_has_no_source_goes()
    {
        // The tuple is evaluated from left to right: the first run builds both notes, the second
        // finds nothing changed. A job for the hidden .DS_Store would make the first count 3.
        Assert.That((Run().Ran, Run().Ran), Is.EqualTo((2, 0)));
        Write("notes/a.txt", "second");
        Assert.That((Run().Ran, File.ReadAllText(Path.Combine(Shelf, "a.txt"))), Is.EqualTo((1, "second")));
        File.Delete(Path.Combine(Shelf, "b.txt"));
        Assert.That(Run().Ran, Is.EqualTo(1));
        File.Delete(Path.Combine(root.FullName, "notes/b.txt"));
        // The run before has restored b.txt on the shelf, so its absence afterwards is the work of
        // this run.
        Run();
        Assert.That(Directory.GetFiles(Shelf).Select(Path.GetFileName), Is.EqualTo(["a.txt"]));
    }

    /// <summary>
    /// An asset is named after the file name alone, so the subfolder doesn't keep A.txt apart from
    /// a.txt, nor does the capital letter.
    /// </summary>
    [TestCase("notes/more/A.txt", "fine", "builtin/a is made twice")]
    [TestCase("notes/c.txt", "wrong", "notes/c.txt is wrong")]
    public void A_mistake_stops_every_build_until_it_is_mended(string file, string text, string message)
    {
        Write(file, text);
        Assert.That(Run().Mistakes, Does.StartWith(message));
        // Nothing has changed since the last run, yet the mistake must be reported again and not
        // pass for finished work.
        Assert.That(Run().Mistakes, Does.StartWith(message));
        File.Delete(Path.Combine(root.FullName, file));
        Assert.That((Run().Mistakes, File.ReadAllText(Path.Combine(Shelf, "a.txt"))), Is.EqualTo(("", "first")));
    }

    private (int Ran, string Mistakes) Run()
    {
        var build = new Build(new Sources(root.FullName), Path.Combine(root.FullName, "built"));
        // Mistakes is read second, once the run has filled it.
        return (build.Run([new Notes()]), string.Join('\n', build.Mistakes));
    }

    private void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(root.FullName, path));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }

    private sealed class Notes : IRecipe
    {
        /// <summary>
        /// The text is read inside the lambda, so a wrong note fails while its job is being built
        /// and not while the jobs are listed.
        /// </summary>
        public IEnumerable<Job> Jobs(Sources sources) => sources.Files("notes").Select(path => new Job(path, [path], output =>
        {
            if (sources.Text(path) == "wrong") throw new InvalidDataException($"{path} is wrong");
            output.BuiltIn(new AssetFile(Path.GetFileName(path), sources.Bytes(path)));
        }));
    }
}
