using System.Diagnostics.CodeAnalysis;

namespace Server;

/// <summary>Ends a call with an error code. It is thrown because it must undo whatever the call has changed so far.</summary>
internal sealed class Refusal(Error error) : Exception(error.ToString())
{
    private const int MaxEntries = 100;

    public Error Error => error;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, Error error = Error.Invalid)
    {
        if (!allowed) throw new Refusal(error);
    }

    /// <summary>The list, if it is short enough and names nothing twice.</summary>
    public static List<int> Distinct(List<int> ids) => Distinct(ids, id => id);

    public static List<T> Distinct<T>(List<T> entries, Func<T, int> id)
    {
        Unless(Bounded(entries).DistinctBy(id).Count() == entries.Count);
        return entries;
    }

    public static List<T> Bounded<T>(List<T> entries)
    {
        Unless(entries.Count <= MaxEntries && entries.TrueForAll(entry => entry != null));
        return entries;
    }
}
