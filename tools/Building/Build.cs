using System.Collections.Concurrent;

namespace ContentBuilder;

/// <summary>Brings a content folder up to date: runs the jobs whose inputs changed and removes what no job makes any more.</summary>
internal sealed class Build(Sources sources, string folder)
{
    /// <summary>The code that decides the bytes of every job.</summary>
    internal static readonly string[] Formats = ["tools/Building/Output.cs", "src/Engine/Assets/ArchiveFile.cs"];

    private readonly ConcurrentQueue<string> mistakes = new();

    public IReadOnlyCollection<string> Mistakes => mistakes;

    private string LedgerPath => Path.Combine(folder, "ledger.tsv");

    /// <summary>Exists while the content has passed its checks and nothing was built since.</summary>
    private string CheckedPath => Path.Combine(folder, "checked");

    /// <returns>How many jobs had to run.</returns>
    public int Run(IReadOnlyList<IRecipe> recipes, Progress? progress = null)
    {
        Directory.CreateDirectory(Path.Combine(folder, Output.BuiltInFolder));
        Directory.CreateDirectory(Path.Combine(folder, Output.PackedFolder));
        var known = ReadLedger();
        var present = FilesOnShelves();

        var jobs = ListJobs(recipes);
        if (!mistakes.IsEmpty) return 0;
        var ledger = new ConcurrentDictionary<string, Entry>();
        foreach (var (job, hash) in jobs)
        {
            if (known.GetValueOrDefault(job.Name) is { } entry && entry.Hash == hash && present.IsSupersetOf(entry.Files))
                ledger[job.Name] = entry;
        }

        var stale = jobs.FindAll(job => !ledger.ContainsKey(job.Job.Name));
        if (stale.Count == 0 && ledger.Count == known.Count && File.Exists(CheckedPath)) return 0;

        // Forgotten first: if the build is stopped half-way, what it was writing must not count as made.
        File.Delete(CheckedPath);
        WriteLedger(ledger);
        progress?.Begin(stale.Count);
        var oneByOne = Partitioner.Create(stale, EnumerablePartitionerOptions.NoBuffering);
        Parallel.ForEach(oneByOne, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, job => Attempt(() =>
        {
            progress?.Show(job.Job.Name);
            var output = new Output(folder);
            job.Job.Build(output);
            ledger[job.Job.Name] = new Entry(job.Hash, [.. output.Files.Order()]);
        }));

        RefuseDoubleNames(ledger);
        WriteLedger(ledger);
        if (mistakes.IsEmpty) Finish(recipes, ledger);
        return stale.Count;
    }

    private List<(Job Job, string Hash)> ListJobs(IReadOnlyList<IRecipe> recipes)
    {
        var lists = new List<(Job Job, string Hash)>?[recipes.Count];
        Parallel.For(0, recipes.Count, i => Attempt(() =>
            lists[i] = [.. recipes[i].Jobs(sources).Select(job => (job, sources.Hash([.. Formats, .. job.Inputs], job.Settings)))]));

        var jobs = lists.SelectMany(list => list ?? []).ToList();
        foreach (var (name, _) in jobs.CountBy(job => job.Job.Name).Where(count => count.Value > 1))
            mistakes.Enqueue($"Two sources are called {name}.");
        return jobs;
    }

    private void RefuseDoubleNames(ConcurrentDictionary<string, Entry> ledger)
    {
        var makers = ledger.SelectMany(job => job.Value.Files, (job, file) => (Job: job.Key, Name: Path.ChangeExtension(file, null)));
        foreach (var same in makers.GroupBy(maker => maker.Name, maker => maker.Job).Where(jobs => jobs.Count() > 1).ToList())
        {
            mistakes.Enqueue($"{same.Key} is made twice: by {string.Join(" and ", same.Order())}.");
            foreach (var job in same) ledger.TryRemove(job, out _);
        }
    }

    private void Finish(IReadOnlyList<IRecipe> recipes, ConcurrentDictionary<string, Entry> ledger)
    {
        foreach (var orphan in FilesOnShelves().Except(ledger.Values.SelectMany(entry => entry.Files)))
            File.Delete(Path.Combine(folder, orphan));
        var shelves = new Shelves(folder);
        foreach (var recipe in recipes) Attempt(() => recipe.Check(sources, shelves));
        if (mistakes.IsEmpty) File.WriteAllText(CheckedPath, "");
    }

    private void Attempt(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException)
        {
            mistakes.Enqueue(error.Message);
        }
    }

    private HashSet<string> FilesOnShelves() =>
    [
        .. from shelf in new[] { Output.BuiltInFolder, Output.PackedFolder }
           from path in Directory.EnumerateFiles(Path.Combine(folder, shelf))
           select $"{shelf}/{Path.GetFileName(path)}",
    ];

    private Dictionary<string, Entry> ReadLedger() =>
        (File.Exists(LedgerPath) ? File.ReadLines(LedgerPath) : [])
            .Select(line => line.Split('\t'))
            .ToDictionary(cells => cells[0], cells => new Entry(cells[1], cells[2..]));

    private void WriteLedger(ConcurrentDictionary<string, Entry> ledger)
    {
        var lines = ledger.Select(job => string.Join('\t', [job.Key, job.Value.Hash, .. job.Value.Files]));
        File.WriteAllLines(LedgerPath + ".new", lines.Order());
        File.Move(LedgerPath + ".new", LedgerPath, overwrite: true);
    }

    private sealed record Entry(string Hash, string[] Files);
}
