namespace ContentBuilder.Sound;

/// <summary>One player of a piece.</summary>
/// <param name="Instruments">All of them play each note.</param>
/// <param name="Level">In decibels.</param>
/// <param name="Room">The share that goes into the hall.</param>
/// <param name="Late">How many milliseconds behind the beat this player feels at home.</param>
/// <param name="Pedal">Notes ring until the chord changes.</param>
/// <param name="Wide">It sounds like several.</param>
internal sealed record Part(string Name, string[] Instruments, double Level, double Pan, double Room, double Late, bool Pedal, bool Wide)
{
    public bool IsDrums => Instruments is [Sound.Instruments.Drums];
}

/// <param name="Share">Of its bar's time.</param>
internal readonly record struct Sign(string Text, double Share);

/// <summary>A piece of music as it is written. README.md beside the scores explains the text.</summary>
internal sealed class Score
{
    public const string Folder = "content/sound/scores";

    private readonly Dictionary<string, Dictionary<string, List<string>>> sections = [];
    private Dictionary<string, List<string>> section = [];

    /// <summary>The lines that the section being read has written itself, and not taken over from another.</summary>
    private readonly HashSet<string> ownLines = [];

    private string[] order = [];
    private double swing;
    private double breath;

    private Score(string path) => Path = path;

    public string Path { get; }

    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public double Tempo { get; private set; } = 90;

    public int BeatsInBar { get; private set; } = 4;

    /// <summary>Scores are written in C; this many half tones move them.</summary>
    public int Key { get; private set; }

    public int Seed { get; private set; } = 1;

    /// <summary>The bar to which the end returns, counted from 0.</summary>
    public int LoopBar { get; private set; }

    public List<Part> Parts { get; } = [];

    /// <summary>In the order of playing: for each bar, the signs of every line that has some there.</summary>
    public List<Dictionary<string, Sign[]>> Bars { get; } = [];

    /// <summary>The seconds at which stories begin it, in turn. A piece that has none always begins at its start.</summary>
    public List<float> Entrances { get; } = [];

    public double Beats => Bars.Count * BeatsInBar;

    public static IEnumerable<string> Files(Sources sources) => sources.Files(Folder, "*.score");

    public static Score Parse(string text, string path)
    {
        var score = new Score(path);
        foreach (var (index, line) in text.Split('\n').Index())
            Words.At($"{path}:{index + 1}", () => score.Read(line.Split(" #")[0].Trim()));
        Words.At(path, score.AddBarsInOrder);
        if (score.Bars.Count <= score.LoopBar) throw new InvalidDataException($"{path}: \"play\" names too few bars.");
        return score;
    }

    /// <summary>With swing, the second half of a beat comes late; with breath, phrases of four bars start and end more slowly.</summary>
    public double Seconds(double beats)
    {
        var within = beats % 1;
        var swung = Math.Floor(beats) + (within < 0.5 ? within * (1 + 2 * swing) : 1 - (1 - within) * (1 - 2 * swing));
        var phrase = 4 * BeatsInBar / Math.Tau;
        return (swung + breath * phrase * Math.Sin(swung / phrase)) * 60 / Tempo;
    }

    private static Part ReadPart(Words words)
    {
        var instruments = words[2].Split('+');
        if (instruments.FirstOrDefault(name => !Instruments.ByName.ContainsKey(name)) is { } unknown)
            throw new FormatException($"There is no instrument called \"{unknown}\".");
        var (level, pan, room) = (words.Option("level", 0), words.Option("pan", 0), words.Option("room", 0.25));
        return new Part(words[1], instruments, level, pan, room, words.Option("late", 0), words.All.Contains("pedal"), words.All.Contains("wide"));
    }

    /// <summary>All signs of a bar last equally long. Those in round brackets share the time of one.</summary>
    private static Sign[] SignsOf(string bar)
    {
        List<List<string>> shares = [];
        var isOpen = false;
        foreach (var word in new Words(bar).All)
        {
            if (!isOpen) shares.Add([]);
            isOpen = (isOpen || word[0] == '(') && word[^1] != ')';
            shares[^1].Add(word.Trim('(', ')'));
        }

        if (isOpen) throw new FormatException($"A bracket stays open in \"{bar}\".");
        return [.. from share in shares from sign in share select new Sign(sign, 1.0 / shares.Count / share.Count)];
    }

    private void Read(string line)
    {
        if (line is "" or ['#', ..]) return;
        if (line[0] == '[') BeginSection(line.Trim('[', ']').Split(" like "));
        else if (line.Contains('|')) AddBars(line.Split('|', StringSplitOptions.TrimEntries));
        else Set(new Words(line));
    }

    private void BeginSection(string[] names)
    {
        section = sections[names[0]] = names is [_, var model] ? Section(model).ToDictionary() : [];
        ownLines.Clear();
    }

    private void AddBars(string[] cells)
    {
        if (cells.Length < 3 || cells[1..^1].Contains("")) throw new FormatException("A bar is empty.");
        if (ownLines.Add(cells[0])) section[cells[0]] = [];
        section[cells[0]].AddRange(cells[1..^1]);
    }

    private void Set(Words words)
    {
        switch (words[0])
        {
            case "tempo": Tempo = double.Parse(words[1]); break;
            case "swing": swing = double.Parse(words[1]); break;
            case "breath": breath = double.Parse(words[1]); break;
            case "beats": BeatsInBar = int.Parse(words[1]); break;
            case "key": Key = int.Parse(words[1]); break;
            case "seed": Seed = int.Parse(words[1]); break;
            case "play": order = words.All[1..]; break;
            case "loop": LoopBar = int.Parse(words[1]) - 1; break;
            case "part": Parts.Add(ReadPart(words)); break;
            default: throw new FormatException($"\"{words[0]}\" means nothing here.");
        }
    }

    private void AddBarsInOrder()
    {
        foreach (var name in order)
        {
            if (name.EndsWith('*')) Entrances.Add((float)Seconds(Beats));
            Bars.AddRange(BarsOf(name.TrimEnd('*')));
        }
    }

    private Dictionary<string, List<string>> Section(string name) =>
        sections.GetValueOrDefault(name) ?? throw new FormatException($"There is no section [{name}].");

    /// <summary>A section is as long as its chords. Shorter lines are repeated.</summary>
    private IEnumerable<Dictionary<string, Sign[]>> BarsOf(string name)
    {
        var lines = Section(name);
        var count = lines.GetValueOrDefault("chords")?.Count ?? throw new FormatException($"[{name}] has no chords.");
        if (lines.Keys.FirstOrDefault(line => count % lines[line].Count != 0) is { } odd)
            throw new FormatException($"[{name}]: the bars of \"{odd}\" don't fit into {count}.");
        return Enumerable.Range(0, count)
            .Select(bar => lines.ToDictionary(line => line.Key, line => SignsOf(line.Value[bar % line.Value.Count])));
    }
}
