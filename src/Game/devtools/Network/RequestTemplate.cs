using VeskNetwork.Api;

namespace VeskAPITester;

/// <summary>The outline of a request, with a blank for each of its own fields, to be filled in by hand.</summary>
public static class RequestTemplate
{
    public static string Of(Type request, int depth = 0)
    {
        var indent = new string(' ', depth);
        var lines =
            from field in request.GetFields()
            where typeof(RequestBase).GetField(field.Name) == null
            select field.FieldType.IsSubclassOf(typeof(RequestBase))
                ? $"{indent}  \"{field.Name}\" : {Of(field.FieldType, depth + 2)}"
                : $"{indent} \"{field.Name}\" : \"#{field.Name}\",\n";
        return $"{indent}{{\n{string.Concat(lines)}{indent}}}\n";
    }
}
