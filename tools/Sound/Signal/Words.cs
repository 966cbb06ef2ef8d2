namespace ContentBuilder.Sound;

/// <summary>The words of a score's line or an effect's layer. What is wrong with them is a <see cref="FormatException"/>.</summary>
internal sealed class Words(string line)
{
    public string[] All { get; } = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public string this[int index] => index < All.Length ? All[index] : throw new FormatException($"\"{line}\" ends too early.");

    /// <summary>The number behind "name=".</summary>
    public double Option(string name, double otherwise) =>
        Array.Find(All, word => word.StartsWith(name + "=")) is { } word ? double.Parse(word[(name.Length + 1)..]) : otherwise;

    /// <inheritdoc cref="At{T}"/>
    public static void At(string place, Action work) => At(place, () =>
    {
        work();
        return true;
    });

    /// <summary>Does the work, and reports what is wrong as a mistake at a place in the sources.</summary>
    public static T At<T>(string place, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (FormatException error)
        {
            throw new InvalidDataException($"{place}: {error.Message}");
        }
    }
}
