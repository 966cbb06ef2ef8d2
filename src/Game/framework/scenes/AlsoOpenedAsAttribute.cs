using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

/// <summary>Further names by which <c>--scene</c> opens a screen, such as those of the stories that it plays.</summary>
/// <param name="pattern">Has to match the whole name.</param>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AlsoOpenedAsAttribute([StringSyntax(StringSyntaxAttribute.Regex)] string pattern) : Attribute
{
    public bool Matches(string name) => Regex.IsMatch(name, $"^(?:{pattern})$");
}
