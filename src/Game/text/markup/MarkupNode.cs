namespace ScenarioWriter.Markup;

/// <summary>A node of a parsed text. The root is a plain one.</summary>
public class MarkupNode
{
    public List<MarkupNode> Children { get; } = [];

    public Dictionary<string, string> Attributes => field ??= new(StringComparer.OrdinalIgnoreCase);

    public MarkupNode? Parent { get; private set; }

    public void AppendChild(MarkupNode node)
    {
        Children.Add(node);
        node.Parent = this;
    }
}

/// <summary>A node whose characters can be read without their tags.</summary>
public interface ITextContentNode
{
    string TextContent { get; }
}

/// <summary>The characters between two tags, with references resolved.</summary>
public sealed class TextNode(string textContent) : MarkupNode, ITextContentNode
{
    public string TextContent => textContent;
}

/// <summary>A tag, named as it was written, and what it encloses.</summary>
public sealed class Element(string tagName) : MarkupNode, ITextContentNode
{
    public string TagName => tagName;

    public string TextContent => string.Concat(Children.OfType<ITextContentNode>().Select(child => child.TextContent));
}

/// <summary>Reads attributes that may be absent.</summary>
public static class MarkupExtensions
{
    public static string GetAttribute(this MarkupNode node, string attrName, string defaultValue = "") =>
        node.Attributes.GetValueOrDefault(attrName, defaultValue);
}
