namespace ContentBuilder;

/// <summary>Builds nothing, and fails the build if a name that the game always asks for has no source.</summary>
internal sealed class FixedNamesCheck : IRecipe
{
    public IEnumerable<Job> Jobs(Sources sources) => [];

    public void Check(Sources sources, Shelves built)
    {
        if (FixedNames.MissingOn(built.BuiltIn) is { } missing) throw new InvalidDataException(missing);
    }
}
