using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Compiles ahead. The runtime does it at a method's first call, and a frame that calls a hundred new ones is late.</summary>
public static class Warmup
{
    private const BindingFlags OwnMethods =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static readonly HashSet<(Assembly, string?)> Begun = [];

    /// <summary>Has a worker compile the namespace of a class and those below it, once. Generic code is left out.</summary>
    public static void CompileNamespaceOf<T>()
    {
        var (assembly, name) = (typeof(T).Assembly, typeof(T).Namespace);
        if (Begun.Add((assembly, name))) Host.Current.Workers.Run(() => Compile(assembly, name + "."));
    }

    private static int Compile(Assembly assembly, string prefix)
    {
        var methods = (
            from type in assembly.GetTypes()
            where type.FullName!.StartsWith(prefix, StringComparison.Ordinal)
            from method in type.GetMethods(OwnMethods).Concat<MethodBase>(type.GetConstructors(OwnMethods))
            where !method.ContainsGenericParameters && method.GetMethodBody() != null
            select method.MethodHandle).ToList();
        methods.ForEach(RuntimeHelpers.PrepareMethod);
        return methods.Count;
    }
}
