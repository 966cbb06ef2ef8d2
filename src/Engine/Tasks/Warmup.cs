using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Compiles ahead. The runtime does it at a method's first call, and a frame that calls a hundred new ones is late.</summary>
public static class Warmup
{
    private const BindingFlags OwnMethods =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static Task? compiling;

    /// <summary>Has another core compile the engine and the game, once in the life of the process. Generic code is left out.</summary>
    /// <remarks>No step waits for it, so it is no job for the <see cref="Workers"/>.</remarks>
    public static Task CompileAhead(Assembly game) => compiling ??= Task.Run(() =>
    {
        foreach (var type in typeof(Warmup).Assembly.GetTypes().Concat(game.GetTypes())) Compile(type);
    });

    private static void Compile(Type type)
    {
        foreach (var method in type.GetMethods(OwnMethods).Concat<MethodBase>(type.GetConstructors(OwnMethods)))
        {
            if (!method.ContainsGenericParameters && method.GetMethodBody() != null) RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
