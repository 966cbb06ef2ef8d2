/*
 * Turns tagged text into a tree of nodes in one pass, character by character. Parse gives each
 * text a ParseValue of its own, whose Read feeds Take, and Take hands the character to the method
 * for the present state. Those methods gather characters in one shared buffer, which TakeBuffer
 * empties when a name, a value or a text is complete. An element joins the tree as soon as its
 * name ends, before its attributes are read, and currentNode points at it until it is closed.
 */
using System.Globalization;
using System.Text;

namespace ScenarioWriter.Markup;

/// <summary>Reads tags into a tree. It refuses nothing: an open tag keeps the rest, a stray or unfinished one is dropped.</summary>
public class LightweightMarkupParser
{
    private const char Unquoted = ' ';

    private static readonly Dictionary<string, string> CharacterEntityReferencesTable = new()
    {
        ["amp"] = "&",
        ["apos"] = "'",
        ["quot"] = "\"",
        ["lt"] = "<",
        ["gt"] = ">",
    };

    private enum ParseState { Text, TagName, TagAttributes, TagAttributeName, TagAttributeNameCompleted, TagAttributeValue }

    /// <summary>Otherwise line feeds only shape the source, and lines are broken with <c>&lt;br /&gt;</c>.</summary>
    public bool TreatNewLineAsLineBreak { get; set; }

    public MarkupNode Parse(string? sourceText) => new ParseValue().Read(sourceText ?? "");

    /// <summary>An unknown name gives nothing; a number gives one UTF-16 unit.</summary>
    private static string ResolveCharacterReference(string name) => name switch
    {
        ['#', 'x', .. var digits] => Unit(digits, NumberStyles.HexNumber),
        ['#', .. var digits] => Unit(digits, NumberStyles.Integer),
        _ => CharacterEntityReferencesTable.GetValueOrDefault(name, ""),
    };

    /// <summary>
    /// What is no number, or lies beyond the range of int, gives an empty string. 41 read as
    /// hexadecimal gives A, as does 65 read as decimal.
    /// </summary>
    private static string Unit(string digits, NumberStyles style) => int.TryParse(digits, style, null, out var code) ? $"{(char)code}" : "";

    private static bool IsBlank(char character) => char.IsControl(character) || char.IsWhiteSpace(character);

    private sealed class ParseValue
    {
        private readonly StringBuilder sb = new();
        private ParseState state;
        private char attrValueStart;
        private MarkupNode currentNode = new();
        private string attrName = "";
        /// <summary>
        /// Set by the slash that begins a closing tag and by the one after a blank or an attribute
        /// in a tag that closes itself. InText and EnterElement clear it, so it does not pass to
        /// the next tag.
        /// </summary>
        private bool isCloseTag;

        /// <summary>In the buffer, just after the ampersand of an open reference; −1 without one.</summary>
        private int charRefAmpStart = -1;

        public MarkupNode Read(string source)
        {
            var rootNode = currentNode;
            foreach (var character in source) Take(character);
            // Open elements are already in the tree and need no closing here. In any other state
            // the source ended inside a tag, and what the buffer holds is left out.
            if (state == ParseState.Text) EndText();
            return rootNode;
        }

        private void Take(char character)
        {
            switch (state)
            {
                case ParseState.Text: InText(character); break;
                case ParseState.TagName: InTagName(character); break;
                case ParseState.TagAttributes: InAttributes(character); break;
                case ParseState.TagAttributeName: InAttributeName(character); break;
                case ParseState.TagAttributeNameCompleted: AfterAttributeName(character); break;
                case ParseState.TagAttributeValue: InAttributeValue(character); break;
            }
        }

        private void InText(char character)
        {
            if (character != '<')
            {
                AppendResolving(character);
                return;
            }

            EndText();
            (state, isCloseTag) = (ParseState.TagName, false);
        }

        private void InTagName(char character)
        {
            switch (character)
            {
                case '/' when sb.Length == 0:
                    isCloseTag = true;
                    break;
                case '>' when isCloseTag:
                    // The name must equal that of the innermost open element, case included: with
                    // i open inside b, a closing b changes nothing. At the root the cast gives
                    // null, which no buffer text equals, so the missing parent is not reached.
                    if (TakeBuffer() == (currentNode as Element)?.TagName) currentNode = currentNode.Parent!;
                    state = ParseState.Text;
                    break;
                case '>':
                    EnterElement(ParseState.Text);
                    break;
                case ' ' or '/' or '=':
                    EnterElement(ParseState.TagAttributes);
                    // The sign is read again as that of an attribute without a name: for
                    // color=red, InAttributes supplies the name value, and red is stored under it.
                    if (character == '=') Take(character);
                    break;
                default:
                    sb.Append(character);
                    break;
            }
        }

        private void InAttributes(char character)
        {
            switch (character)
            {
                case '/':
                    isCloseTag = true;
                    break;
                case '=':
                    sb.Append("value");
                    state = ParseState.TagAttributeNameCompleted;
                    break;
                case '>':
                    // The attribute states are reached only through EnterElement, so currentNode
                    // is the element of this very tag and has a parent.
                    if (isCloseTag) currentNode = currentNode.Parent!;
                    state = ParseState.Text;
                    break;
                case var _ when !IsBlank(character):
                    sb.Append(character);
                    state = ParseState.TagAttributeName;
                    break;
            }
        }

        private void InAttributeName(char character)
        {
            if (character == '=' || IsBlank(character)) state = ParseState.TagAttributeNameCompleted;
            else sb.Append(character);
        }

        private void AfterAttributeName(char character)
        {
            attrName = TakeBuffer();
            if (IsBlank(character)) return;
            (state, attrValueStart) = (ParseState.TagAttributeValue, character is '"' or '\'' ? character : Unquoted);
            if (attrValueStart == Unquoted) Take(character);
        }

        private void InAttributeValue(char character)
        {
            // A quoted value ends only at the kind of quote that opened it, so blanks, brackets
            // and the other quote may stand inside.
            var ends = attrValueStart == Unquoted ? character == '>' || IsBlank(character) : character == attrValueStart;
            if (!ends)
            {
                AppendResolving(character);
                return;
            }

            currentNode.Attributes[attrName] = TakeBuffer();
            state = ParseState.TagAttributes;
            // The bracket ends the value and the tag at once, so InAttributes must see it too.
            if (character == '>') Take(character);
        }

        private void AppendResolving(char character)
        {
            if (character != ';' || charRefAmpStart < 0)
            {
                sb.Append(character);
                if (character == '&') charRefAmpStart = sb.Length;
                return;
            }

            var name = sb.ToString(charRefAmpStart, sb.Length - charRefAmpStart);
            // For a&lt; the start is 2 and the name lt: three characters go from index 1 and the
            // bracket is appended. The result opens no new reference, so &amp;lt; becomes the text
            // &lt; and is not resolved twice.
            if (name != "") sb.Remove(charRefAmpStart - 1, name.Length + 1).Append(ResolveCharacterReference(name));
            charRefAmpStart = -1;
        }

        private void EndText()
        {
            if (TakeBuffer() is not "" and var text) currentNode.AppendChild(new TextNode(text));
        }

        private void EnterElement(ParseState next)
        {
            var element = new Element(TakeBuffer());
            currentNode.AppendChild(element);
            (currentNode, isCloseTag, state) = (element, false, next);
        }

        private string TakeBuffer()
        {
            var text = sb.ToString();
            sb.Clear();
            // The index counts within the old buffer. Kept, it would let an ampersand in one text
            // pair with a semicolon in the next.
            charRefAmpStart = -1;
            return text;
        }
    }
}
