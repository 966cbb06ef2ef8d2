using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The classes that stored data may name: components, and assets that are written as records.</summary>
public static class Registry
{
    private static readonly ConcurrentDictionary<string, Type?> Classes = new();
    private static readonly HashSet<Assembly> Added = [];

    static Registry() => Add(typeof(Registry).Assembly);

    /// <summary>
    /// Enters an assembly's public components and assets, once: each under its full name, and under its name without namespace
    /// unless two of them share that.
    /// </summary>
    /// <remarks>The engine's classes always keep their short names, like those without a namespace.</remarks>
    public static void Add(Assembly assembly)
    {
        lock (Added)
        {
            if (!Added.Add(assembly)) return;
            foreach (var type in assembly.GetExportedTypes())
                if (!type.IsAbstract && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(Asset)))) Enter(type);
        }
    }

    public static Type? Find(string name) => Classes.GetValueOrDefault(name);

    private static void Enter(Type type)
    {
        Classes[type.FullName!] = type;
        if (Classes.GetOrAdd(type.Name, type) is { Namespace: not (null or nameof(Engine)) } other && other != type)
            Classes[type.Name] = null;
    }
}
