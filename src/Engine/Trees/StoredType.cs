using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Engine;

/// <summary>Keeps a property or a non-public field in templates and copies, as public fields are by themselves.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute;

/// <summary>Leaves a public field out of templates and copies.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;

/// <summary>Marks a class of stored records that nobody changes, so that copies of a template share them as they share assets.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SharedAttribute : Attribute;

/// <summary>The stored members of one class, and compiled code that makes and copies it.</summary>
internal sealed class StoredType
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, StoredType> Known = new();
    private static readonly ConcurrentDictionary<Type, Callbacks> KnownCallbacks = new();

    private readonly Type type;
    private readonly List<StoredMember> members = [];
    private readonly Dictionary<string, StoredMember> byName = [];

    private StoredType(Type type)
    {
        this.type = type;
        foreach (var member in Lineage(type).SelectMany(ancestor => ancestor.GetMembers(Own)).Where(IsStored))
        {
            members.Add(new StoredMember(member));
            byName[member.Name] = members[^1];
            byName.TryAdd(char.ToLowerInvariant(member.Name[0]) + member.Name[1..], members[^1]);
        }
    }

    public Func<object> New => field ??= Expression.Lambda<Func<object>>(Expression.New(type)).Compile();

    /// <summary>Copies the stored members from the first to the second, leading references to the twins of what is being copied.</summary>
    public Action<object, object> CopyFields => field ??= CompileCopy();

    public static StoredType Of(Type type) => Known.GetOrAdd(type, static type => new StoredType(type));

    public static Callbacks CallbacksOf(Type type) => KnownCallbacks.GetOrAdd(type, static type =>
        (Overrides(type, nameof(Component.Update)) ? Callbacks.Update : 0)
        | (Overrides(type, nameof(Component.LateUpdate)) ? Callbacks.LateUpdate : 0));

    /// <summary>The element type of an array or a list, else null.</summary>
    public static Type? ElementOf(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : type.GetElementType();

    /// <summary>By its own name, or by that name with a small first letter.</summary>
    public StoredMember? Find(string name) => byName.GetValueOrDefault(name);

    private static IEnumerable<Type> Lineage(Type? type) => type is null ? [] : Lineage(type.BaseType).Append(type);

    private static bool Overrides(Type type, string callback) =>
        type.GetMethod(callback, Own & ~BindingFlags.DeclaredOnly, Type.EmptyTypes)!.DeclaringType != typeof(Component);

    private static bool IsStored(MemberInfo member) => member switch
    {
        FieldInfo { IsPublic: true, IsInitOnly: false } field =>
            !field.FieldType.IsSubclassOf(typeof(Delegate)) && !field.IsDefined(typeof(NotStoredAttribute)),
        FieldInfo or PropertyInfo => member.IsDefined(typeof(StoredAttribute)),
        _ => false,
    };

    private static bool IsShared(Type type) =>
        type.IsValueType || type == typeof(string) || type.IsAssignableTo(typeof(Asset)) || type.IsDefined(typeof(SharedAttribute));

    /// <summary>The code that gives the copy's value for a value of the source.</summary>
    private static Expression Copied(Expression value)
    {
        if (IsShared(value.Type)) return value;
        if (value.Type.IsAssignableTo(typeof(Entity))) return Expression.Call(typeof(StoredType), nameof(TwinOf), [value.Type], value);
        if (ElementOf(value.Type) is not { } element) return Expression.Call(typeof(StoredType), nameof(CopyRecord), [value.Type], value);
        return Expression.Call(typeof(StoredType), value.Type.IsArray ? nameof(CopyArray) : nameof(CopyList), [element], value);
    }

    private static T? TwinOf<T>(T? source) where T : Entity => (T?)source?.Twin ?? source;

    private static T[]? CopyArray<T>(T[]? source) => source is null or [] ? source : Array.ConvertAll(source, Element<T>.Copy);

    private static List<T>? CopyList<T>(List<T>? source) => source?.ConvertAll(Element<T>.Copy);

    private static T? CopyRecord<T>(T? source) where T : class
    {
        if (source is null) return null;
        var stored = Of(source.GetType());
        var copy = stored.New();
        stored.CopyFields(source, copy);
        return (T)copy;
    }

    private Action<object, object> CompileCopy()
    {
        var (from, to) = (Expression.Parameter(typeof(object)), Expression.Parameter(typeof(object)));
        var assignments = members.Select(member => Expression.Assign(Access(to, member), Copied(Access(from, member))));
        return Expression.Lambda<Action<object, object>>(Expression.Block(typeof(void), assignments), from, to).Compile();

        Expression Access(Expression owner, StoredMember member) =>
            Expression.MakeMemberAccess(Expression.Convert(owner, type), member.Info);
    }

    private static class Element<T>
    {
        public static readonly Converter<T, T> Copy = Compile(Expression.Parameter(typeof(T)));

        private static Converter<T, T> Compile(ParameterExpression value) =>
            Expression.Lambda<Converter<T, T>>(Copied(value), value).Compile();
    }
}

/// <summary>A stored field or property.</summary>
internal sealed class StoredMember(MemberInfo info)
{
    public MemberInfo Info => info;

    public Type Type { get; } = info is FieldInfo field ? field.FieldType : ((PropertyInfo)info).PropertyType;

    public Action<object, object?> Set { get; } = info is FieldInfo field ? field.SetValue : ((PropertyInfo)info).SetValue;
}
