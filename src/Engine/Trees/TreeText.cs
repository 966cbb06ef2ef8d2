/*
 * Turns indented text into a tree of lines and back. Parse goes through the text once, keeps the
 * lines that can still take children on a stack, and gives each remaining line to a LineReader,
 * which eats it from the left and throws at the first mistake. Values nest, so ReadValue and
 * ReadSetting call each other for lists and records. Write goes the other way from one root, with
 * arguments before settings; comments and the original layout are not kept.
 */
using System.Buffers;
using System.Text;

namespace Engine;

/// <summary>
/// Reads and writes the text form of templates, scenes and records. Deeper lines are children, a deeper line that starts with
/// <c>key=</c> continues the line above, and <c>#</c> where a word would begin starts a comment.
/// </summary>
public static class TreeText
{
    public const string Extension = ".tree";

    /// <summary>
    /// A tab ends a word, but only spaces are skipped between words, so a tab outside quotes and
    /// comments is a mistake.
    /// </summary>
    private static readonly SearchValues<char> WordEnds = SearchValues.Create(" \t\r\n=\"[]{}");

    /// <returns>The outermost lines.</returns>
    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public static List<TreeLine> Parse(string text, string fileName)
    {
        List<TreeLine> outermost = [];
        // Depths grow strictly from bottom to top. With 0, 2 and 4 open, a line at depth 2 pops 4
        // and 2 and becomes a child of the line at 0.
        Stack<(int Depth, TreeLine Line)> open = new();
        var number = 0;
        foreach (var range in text.AsSpan().Split('\n'))
        {
            // Counted before blank and comment lines are skipped, so that places in messages match
            // the file.
            number++;
            var whole = text.AsSpan(range).TrimEnd(" \r");
            var content = whole.TrimStart(' ');
            if (content is [] or ['#', ..]) continue;

            var depth = whole.Length - content.Length;
            while (open.Count > 0 && open.Peek().Depth >= depth) open.Pop();
            var parent = open.Count > 0 ? open.Peek().Line : null;
            var reader = new LineReader(content, $"{fileName}:{number}");
            // Without a parent, a line such as "a=1" goes on to ReadLine, which takes "a" as its
            // word and then fails at the "=".
            if (parent != null && reader.AtSetting)
            {
                // The continuation is not pushed, so lines that follow it still find the same
                // parent.
                reader.ReadRest(parent);
                continue;
            }

            var line = reader.ReadLine();
            (parent?.Children ?? outermost).Add(line);
            open.Push((depth, line));
        }

        return outermost;
    }

    /// <summary>The built file for a template, a scene (named <c>Name.scene</c>) or a record.</summary>
    public static AssetFile ToFile(string name, TreeLine root) => new(name + Extension, Encoding.UTF8.GetBytes(Write(root)));

    public static string Write(TreeLine root)
    {
        var text = new StringBuilder();
        WriteLine(root, depth: 0);
        return text.ToString();

        void WriteLine(TreeLine line, int depth)
        {
            // The line's own word goes out unquoted, so it reads back whole only if IsWord holds
            // for it.
            text.Append(' ', 2 * depth).AppendJoin(' ', [line.Word, .. line.Arguments.Select(Write), .. Write(line.Settings)]).Append('\n');
            foreach (var child in line.Children) WriteLine(child, depth + 1);
        }
    }

    /// <summary>
    /// Backslashes are doubled first; later, those added for quotes and line feeds would be doubled
    /// too.
    /// </summary>
    public static string Write(TreeValue value) => value switch
    {
        TreeValue.Quoted { Text: var text } =>
            $"\"{text.Replace("\\", @"\\").Replace("\"", "\\\"").Replace("\n", @"\n").Replace("\t", @"\t")}\"",
        TreeValue.List list => $"[{string.Join(' ', list.Items.Select(Write))}]",
        TreeValue.Record record => $"{{{string.Join(' ', Write(record.Settings))}}}",
        _ => ((TreeValue.Word)value).Text,
    };

    internal static bool IsWord(string text) => text.Length > 0 && !text.AsSpan().ContainsAny(WordEnds);

    private static IEnumerable<string> Write(OrderedDictionary<string, TreeValue> settings) =>
        settings.Select(setting => $"{setting.Key}={Write(setting.Value)}");

    private ref struct LineReader(ReadOnlySpan<char> content, string place)
    {
        private ReadOnlySpan<char> rest = content;

        /// <summary>
        /// True for "size=3", where the first word end is the "=" at 4; false for "a b=1", where a
        /// space comes first.
        /// </summary>
        public readonly bool AtSetting => rest.IndexOfAny(WordEnds) is > 0 and var end && rest[end] == '=';

        public TreeLine ReadLine()
        {
            var line = new TreeLine(ReadWord()) { Place = place };
            ReadRest(line);
            return line;
        }

        public void ReadRest(TreeLine line)
        {
            // Tested only between values, so a "#" inside quotes or brackets is content.
            while ((rest = rest.TrimStart(' ')) is not ([] or ['#', ..]))
            {
                if (AtSetting) ReadSetting(line.Settings);
                else line.Arguments.Add(ReadValue());
            }
        }

        private void ReadSetting(OrderedDictionary<string, TreeValue> settings)
        {
            var key = ReadWord();
            // ReadRest has already seen the "=", but a record has not: "{a b}" fails here.
            if (!Take('=')) throw Mistake($"\"{key}\" needs a value");
            // Continuation lines fill the same settings, so a key repeated there is caught as
            // well.
            if (!settings.TryAdd(key, ReadValue())) throw Mistake($"\"{key}\" is given twice");
        }

        private TreeValue ReadValue()
        {
            if (Take('"')) return new TreeValue.Quoted(ReadQuoted());
            if (Take('['))
            {
                // An unclosed list ends in ReadWord, which throws on an empty rest.
                List<TreeValue> items = [];
                while (!TakeAfterBlanks(']')) items.Add(ReadValue());
                return new TreeValue.List(items);
            }

            if (!Take('{')) return new TreeValue.Word(ReadWord());
            var record = new TreeValue.Record([]);
            while (!TakeAfterBlanks('}')) ReadSetting(record.Settings);
            return record;
        }

        private string ReadWord()
        {
            var length = rest.IndexOfAny(WordEnds) is >= 0 and var end ? end : rest.Length;
            if (length == 0) throw Mistake(rest.IsEmpty ? "the line ends too early" : $"a word is missing before \"{rest}\"");
            var word = rest[..length].ToString();
            rest = rest[length..];
            return word;
        }

        private string ReadQuoted()
        {
            var text = new StringBuilder();
            while (!Take('"'))
            {
                // An escaped quote is consumed in this round, so the loop's test never takes it
                // for the closing one.
                var escaped = Take('\\');
                if (rest.IsEmpty) throw Mistake("the closing quote is missing");
                text.Append((escaped, rest[0]) switch { (true, 'n') => '\n', (true, 't') => '\t', _ => rest[0] });
                rest = rest[1..];
            }

            return text.ToString();
        }

        private bool TakeAfterBlanks(char expected)
        {
            rest = rest.TrimStart(' ');
            return Take(expected);
        }

        private bool Take(char expected)
        {
            if (!rest.StartsWith(expected)) return false;
            rest = rest[1..];
            return true;
        }

        private readonly InvalidDataException Mistake(string what) => new($"{place}: {what}");
    }
}
