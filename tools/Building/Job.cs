namespace ContentBuilder;

/// <summary>One family of content. Listing its jobs must be cheap: every start of the game does it.</summary>
internal interface IRecipe
{
    IEnumerable<Job> Jobs(Sources sources);

    /// <summary>Looks at the finished shelves after a build that changed something, and throws for what is wrong.</summary>
    void Check(Sources sources, Shelves built) { }
}

/// <summary>A piece of building. Jobs run side by side, and only when what they are made from has changed.</summary>
/// <param name="Name">Unique among all jobs.</param>
/// <param name="Inputs">The files and folders that decide the result, counted from the repository's root: sources and code.</param>
/// <param name="Build">Reports a mistake in a source as an <see cref="InvalidDataException"/> that names file and line.</param>
internal sealed record Job(string Name, IReadOnlyList<string> Inputs, Action<Output> Build)
{
    /// <summary>Whatever else decides the result, such as the one row of a table that the job is about.</summary>
    public string Settings { get; init; } = "";
}
