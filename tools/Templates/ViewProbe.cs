using System.Collections;
using System.Reflection;
using Engine;
using ZevLib.SpriteStudioEngine.Utility;

namespace ContentBuilder.Templates;

/// <summary>Learns what a view asks its template for, by making one and calling all of its methods with made-up values.</summary>
internal static class ViewProbe
{
    private const int DeepestRecord = 4;

    /// <summary>Reads as a number, and is no piece of any real tag.</summary>
    private const string MadeUpText = "7777";

    /// <summary>The last member of an enumeration that says how many there are.</summary>
    private const string Count = "Length";

    /// <summary>Enough for the views that fill a few places from a list, each by its number.</summary>
    private const int ListLength = 4;

    /// <returns>What the view, its widgets and its rows did not find in the template.</returns>
    public static List<MissingPart> Run(Type view, GameObject template)
    {
        var root = template.Copy();
        // Both ways, since most methods choose by a flag which of their parts they touch.
        foreach (var flag in (bool[])[false, true])
        {
            if (Make(view, root, flag, depth: 0) is not TagManager made) continue;
            if (made.GetRootObject() == null) made.Init(root, force: true);
            foreach (var method in view.GetMethods(BindingFlags.Instance | BindingFlags.Public).Where(IsOwn))
                Attempt(() => method.Invoke(made, Arguments(method, root, flag, depth: 0)));
        }

        root.DestroyNow();
        return MissingParts.Take().FindAll(part => !part.Tag.Contains(MadeUpText));
    }

    private static bool IsOwn(MethodInfo method) => method.DeclaringType!.IsSubclassOf(typeof(TagManager)) && !method.IsGenericMethod;

    private static object?[] Arguments(MethodBase method, GameObject root, bool flag, int depth) =>
        [.. method.GetParameters().Select(parameter => Sample(parameter.ParameterType, root, flag, depth + 1))];

    private static object? Sample(Type type, GameObject root, bool flag, int depth)
    {
        if (type == typeof(GameObject)) return root;
        if (type == typeof(bool)) return flag;
        if (type == typeof(string)) return MadeUpText;
        if (type.IsEnum) return flag ? Enum.Parse(type, Enum.GetNames(type).Last(name => name != Count)) : Enum.GetValues(type).GetValue(0);
        if (type.IsPrimitive) return Convert.ChangeType(flag ? 1 : 0, type);
        if (depth > DeepestRecord) return null;
        if (type.IsArray || type.GenericTypeArguments is [_] && type.IsAssignableTo(typeof(IEnumerable)))
        {
            var element = type.GetElementType() ?? type.GenericTypeArguments[0];
            var items = Array.CreateInstance(element, ListLength);
            for (var i = 0; i < ListLength; i++) items.SetValue(Sample(element, root, flag, depth + 1), i);
            return type.IsInstanceOfType(items) ? items : Attempt(() => Activator.CreateInstance(type, [items]));
        }

        var belongsToEngine = type.IsAssignableTo(typeof(Entity)) || type.Assembly == typeof(Host).Assembly;
        return belongsToEngine || type.IsAssignableTo(typeof(Delegate)) ? null : Make(type, root, flag, depth);
    }

    private static object? Make(Type type, GameObject root, bool flag, int depth) =>
        type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length) is { } fullest
            ? Attempt(() => fullest.Invoke(Arguments(fullest, root, flag, depth)))
            : null;

    /// <summary>Made-up values often do not satisfy a method. What it asked for until then still counts.</summary>
    private static object? Attempt(Func<object?> call)
    {
        try
        {
            return call();
        }
        catch (Exception error) when (error is TargetInvocationException or MemberAccessException)
        {
            return null;
        }
    }
}
