/*
 * Writes records as JSON and reads them back under one shared set of options, which also lets Copy
 * make a separate record by way of the text.
 */
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Server;

/// <summary>Records as JSON: public fields by name, without those that are null.</summary>
internal static class Json
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        RespectNullableAnnotations = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    public static byte[] Write(object record) => JsonSerializer.SerializeToUtf8Bytes(record, record.GetType(), Options);

    public static void Write(object record, Stream target) => JsonSerializer.Serialize(target, record, record.GetType(), Options);

    /// <summary>
    /// The text "null" parses without an error, so it is turned into the same exception as broken
    /// JSON.
    /// </summary>
    public static T Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("null");

    /// <summary>
    /// Api answers a Refusal with 400 and other exceptions with 500, so unreadable JSON from the
    /// game has to become a Refusal here.
    /// </summary>
    public static T ReadRequest<T>(byte[] json)
    {
        try
        {
            return Read<T>(json);
        }
        catch (JsonException)
        {
            throw new Refusal(Error.Invalid);
        }
    }

    public static T Copy<T>(T record) where T : notnull => Read<T>(Write(record));

    private static void KeepFields(JsonTypeInfo type)
    {
        // Only members backed by a FieldInfo stay. The list is copied first because the loop
        // removes from it.
        foreach (var property in type.Properties.Where(member => member.AttributeProvider is not FieldInfo).ToList())
        {
            type.Properties.Remove(property);
        }
    }
}
