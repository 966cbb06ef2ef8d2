namespace Engine;

/// <summary>One line of a <c>.tree</c> text with the lines below it: <c>word argument … key=value …</c>.</summary>
public sealed class TreeLine(string word, params IEnumerable<TreeValue> arguments)
{
    public string Word { get; set; } = word;

    /// <summary>What stands after the word without a key: a name, flags, a sample text.</summary>
    public List<TreeValue> Arguments { get; } = [.. arguments];

    public OrderedDictionary<string, TreeValue> Settings { get; } = [];

    public List<TreeLine> Children { get; } = [];

    /// <summary>File and line, for messages.</summary>
    public string Place { get; init; } = "";

    /// <summary>The first argument.</summary>
    public string Name => Arguments is [TreeValue.Scalar name, ..] ? name.Text : throw Mistake($"\"{Word}\" needs a name");

    /// <summary>A setting, or null. Setting null leaves it out.</summary>
    public TreeValue? this[string key]
    {
        get => Settings.GetValueOrDefault(key);
        set
        {
            if (value is null) Settings.Remove(key);
            else Settings[key] = value;
        }
    }

    /// <summary>Whether a bare word such as <c>hidden</c> follows the name.</summary>
    public bool HasFlag(string flag) => Arguments.LastIndexOf(new TreeValue.Word(flag)) > 0;

    public InvalidDataException Mistake(string what) => new($"{Place}: {what}");
}

/// <summary>A value in a <c>.tree</c> text. What it means is decided by the field that it is given to.</summary>
public abstract record TreeValue
{
    public static implicit operator TreeValue(int number) => new Word($"{number}");

    public static implicit operator TreeValue(float number) => new Word($"{number}");

    public static implicit operator TreeValue(bool truth) => new Word(truth ? "true" : "false");

    public static implicit operator TreeValue(Vector2 v) => new Word($"{v.X},{v.Y}");

    public static implicit operator TreeValue(Vector3 v) => new Word($"{v.X},{v.Y},{v.Z}");

    public static implicit operator TreeValue(Vector4 v) => new Word($"{v.X},{v.Y},{v.Z},{v.W}");

    public static implicit operator TreeValue(Quaternion q) => q.AsVector4();

    public static implicit operator TreeValue(Color color) => color.ToVector();

    /// <summary>As it stands if it is one word, such as <c>$picture</c>; use <see cref="Quoted"/> for texts.</summary>
    public static implicit operator TreeValue(string text) => TreeText.IsWord(text) ? new Word(text) : new Quoted(text);

    public abstract record Scalar(string Text) : TreeValue;

    /// <summary>
    /// <c>12</c>, <c>1136x640</c>, <c>0,1,0</c>, <c>#35436F</c>, <c>true</c>, <c>none</c>, <c>$asset</c>, <c>@object</c>, a name.
    /// </summary>
    public sealed record Word(string Text) : Scalar(Text)
    {
        /// <summary>The numbers of <c>1,2,3</c> or <c>4x5</c>; null if it is anything else.</summary>
        public float[]? Numbers()
        {
            var parts = Text.Split(',', 'x');
            var numbers = new float[parts.Length];
            for (var i = 0; i < parts.Length; i++)
            {
                if (!float.TryParse(parts[i], out numbers[i])) return null;
            }

            return numbers;
        }
    }

    /// <summary><c>"any text"</c>, with <c>\n</c>, <c>\t</c>, <c>\"</c> and <c>\\</c>.</summary>
    public sealed record Quoted(string Text) : Scalar(Text);

    /// <summary><c>[a b c]</c></summary>
    public sealed record List(IReadOnlyList<TreeValue> Items) : TreeValue;

    /// <summary><c>{key=value key=value}</c></summary>
    public sealed record Record(OrderedDictionary<string, TreeValue> Settings) : TreeValue;
}
