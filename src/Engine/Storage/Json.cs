using System.Collections;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Engine;

/// <summary>
/// Maps records to compact JSON by their public fields, and by private ones marked <see cref="JsonIncludeAttribute"/>.
/// Unknown keys are ignored, absent and null values keep their default, numbers may come as text, dates are left out.
/// </summary>
public static class Json
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    /// <summary>Base fields come first. A text or list that is none is written empty.</summary>
    public static string Write(object record) => JsonSerializer.Serialize(record, Options);

    /// <summary>As <see cref="Write"/>, in UTF-8.</summary>
    public static byte[] WriteBytes(object record) => JsonSerializer.SerializeToUtf8Bytes(record, Options);

    /// <exception cref="JsonException">It is no JSON, or not of that shape.</exception>
    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options) ?? throw NoRecord();

    /// <inheritdoc cref="Read{T}(string)"/>
    public static T Read<T>(ReadOnlySpan<byte> utf8) => JsonSerializer.Deserialize<T>(utf8, Options) ?? throw NoRecord();

    /// <summary>A deep copy of all that would be written.</summary>
    public static T Copy<T>(T record) where T : notnull => Read<T>(WriteBytes(record));

    private static JsonException NoRecord() => new("The text holds no record.");

    private static void KeepFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        foreach (var member in type.Properties.ToList())
        {
            if (member.AttributeProvider is not FieldInfo field || field.FieldType == typeof(DateTime))
            {
                type.Properties.Remove(member);
                continue;
            }

            member.Order = Depth(field.DeclaringType);
            if (EmptyOf(field.FieldType) is { } empty && member.Get is { } get) member.Get = record => get(record) ?? empty;
            if (!field.FieldType.IsValueType && member.Set is { } set)
            {
                member.Set = (record, value) =>
                {
                    if (value != null) set(record, value);
                };
            }
        }
    }

    private static int Depth(Type? type) => type == null ? 0 : 1 + Depth(type.BaseType);

    private static object? EmptyOf(Type type)
    {
        if (type == typeof(string)) return "";
        if (type.IsArray) return Array.CreateInstanceFromArrayType(type, 0);
        return type.IsAssignableTo(typeof(IList)) ? Activator.CreateInstance(type) : null;
    }
}
