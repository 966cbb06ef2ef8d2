using Engine;

namespace ContentBuilder.Templates;

/// <summary>Reads a source line by taking from it: whatever is left in the end is something that its shape does not know.</summary>
internal static class LineReading
{
    private static readonly string[] Flags = ["hidden", "stretch", "blocks", "plain", "nofade", "manual", "nobar", "snap"];

    extension(TreeLine line)
    {
        /// <summary>The line and all below it, to be taken from while the source stays whole.</summary>
        public TreeLine Copy()
        {
            var copy = new TreeLine(line.Word, line.Arguments) { Place = line.Place };
            copy.Inherit(line);
            copy.Children.AddRange(line.Children.Select(child => child.Copy()));
            return copy;
        }

        /// <summary>A line that the builder writes on behalf of this one, and so is blamed on it.</summary>
        public TreeLine Derive(string word, TreeValue? argument = null, params ReadOnlySpan<(string Key, TreeValue? Value)> settings)
        {
            var derived = new TreeLine(word, argument is null ? [] : [argument]) { Place = line.Place };
            foreach (var (key, value) in settings) derived[key] = value;
            return derived;
        }

        /// <summary>As <see cref="Derive"/>, from one line of source text.</summary>
        public TreeLine Write(string text)
        {
            var parsed = TreeText.Parse(text, line.Place)[0];
            var derived = new TreeLine(parsed.Word, parsed.Arguments) { Place = line.Place };
            derived.Inherit(parsed);
            return derived;
        }

        /// <summary>Adds the settings that this line does not have itself.</summary>
        public void Inherit(TreeLine defaults)
        {
            foreach (var (key, value) in defaults.Settings) line.Settings.TryAdd(key, value);
        }

        public TreeValue? Take(string key) => line.Settings.Remove(key, out var value) ? value : null;

        public string? TakeWord(string key) => line.Take(key) switch
        {
            null => null,
            TreeValue.Scalar scalar => scalar.Text,
            _ => throw line.Mistake($"{key} must be one word"),
        };

        public List<string>? TakeWords(string key) => line.Take(key) switch
        {
            null => null,
            TreeValue.List list when list.Items.All(item => item is TreeValue.Scalar) =>
                [.. list.Items.Cast<TreeValue.Scalar>().Select(item => item.Text)],
            _ => throw line.Mistake($"{key} must be a list, as in [a b c]"),
        };

        public float? TakeNumber(string key) => line.TakeWord(key) is { } word ? line.Number(word) : null;

        /// <summary>One number stands for both.</summary>
        public Vector2? TakePair(string key) => line.TakeWord(key) is not { } word ? null : new TreeValue.Word(word).Numbers() switch
        {
            [var both] => new Vector2(both),
            [var x, var y] => new Vector2(x, y),
            _ => throw line.Mistake($"{key}={word} must be two numbers"),
        };

        public float Number(string word) => float.TryParse(word, out var number) ? number : throw line.Mistake($"{word} is no number");

        public bool TakeFlag(string flag) => line.Arguments.Remove(new TreeValue.Word(flag));

        public string? TakeName()
        {
            if (line.Arguments is not [TreeValue.Word name, ..] || Flags.Contains(name.Text)) return null;
            line.Arguments.RemoveAt(0);
            return name.Text;
        }

        /// <summary>The next text in quotes.</summary>
        public string? TakeText()
        {
            var text = line.Arguments.OfType<TreeValue.Quoted>().FirstOrDefault();
            if (text != null) line.Arguments.Remove(text);
            return text?.Text;
        }

        /// <summary>The settings with a capital first letter: the names under which code asks for a style or a picture.</summary>
        public List<(string Name, string Value)> TakeNamed() =>
            [.. line.Settings.Keys.Where(key => char.IsUpper(key[0])).ToList().Select(key => (key, line.TakeWord(key)!))];

        public void RefuseTheRest()
        {
            if (line.Settings.Keys.FirstOrDefault() is { } key) throw line.Mistake($"\"{line.Word}\" has no setting {key}");
            if (line.Arguments is [var argument, ..]) throw line.Mistake($"\"{line.Word}\" cannot use {TreeText.Write(argument)}");
        }
    }

    public static TreeValue.List ListOf(IEnumerable<TreeValue> items) => new([.. items]);

    /// <summary>Settings without a value are left out.</summary>
    public static TreeValue RecordOf(params ReadOnlySpan<(string Key, TreeValue? Value)> settings) =>
        new TreeValue.Record(new TreeLine("").Derive("", null, settings).Settings);
}
