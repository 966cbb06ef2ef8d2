/// <summary>Finds a class by name, among those that stored data may name and nowhere else.</summary>
public static class WrapClass
{
    /// <param name="name">With or without its namespace.</param>
    public static Type? GetType(string name) =>
        Registry.Find(name[(name.LastIndexOf('.') + 1)..]) is { } found && (name == found.Name || name == found.FullName) ? found : null;
}
