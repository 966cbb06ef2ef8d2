using System.Globalization;

namespace Server;

/// <summary>Reads tab-separated tables and gathers their mistakes, so that one start names all of them.</summary>
internal sealed class Sheets(string folder)
{
    public List<string> Mistakes { get; } = [];

    /// <param name="unique">Columns in which no value may stand twice.</param>
    public List<Line> Read(string file, params string[] unique)
    {
        var name = Path.GetFileName(file);
        var rows = File.ReadAllLines(Path.Combine(folder, file)).Index().Where(row => row.Item is not ("" or ['#', ..])).ToList();
        var columns = rows[0].Item.Split('\t');
        var lines = rows[1..].ConvertAll(row => new Line(columns, row.Item.Split('\t'), $"{name}:{row.Index + 1}", Mistakes));
        foreach (var column in unique)
        {
            HashSet<string> seen = [];
            foreach (var line in lines) line.Check(seen.Add(line[column]), $"{column} {line[column]} stands twice");
        }
        return lines;
    }
}

/// <summary>One row of a table. A cell that cannot be read is noted as a mistake and counts as empty.</summary>
internal sealed class Line(string[] columns, string[] cells, string place, List<string> mistakes)
{
    public string this[string column]
    {
        get
        {
            var index = Array.IndexOf(columns, column);
            return Check(index >= 0, $"no column {column}") && index < cells.Length ? cells[index] : "";
        }
    }

    public int Signed(string column)
    {
        var number = 0;
        Check(this[column] == "" || int.TryParse(this[column], CultureInfo.InvariantCulture, out number), $"{column} is no number");
        return number;
    }

    public int Int(string column, int min = 0, int max = int.MaxValue)
    {
        var number = Signed(column);
        return Check(number >= min && number <= max, $"{column} {number} is out of range") ? number : min;
    }

    public uint UInt(string column) => (uint)Int(column);

    /// <summary>Reads <c>talk_battle</c> as <c>TalkBattle</c>, and an empty cell as the first member.</summary>
    public T Word<T>(string column) where T : struct, Enum
    {
        T word = default;
        var known = this[column] == "" || Enum.TryParse(this[column].Replace("_", ""), ignoreCase: true, out word);
        Check(known, $"unknown {column} {this[column]}");
        return word;
    }

    /// <summary>The row of another table that this one names; a blank one if there is none.</summary>
    public T Lookup<TKey, T>(IReadOnlyDictionary<TKey, T> table, TKey key, T blank) =>
        Check(table.TryGetValue(key, out var found), $"{key} is unknown") ? found! : blank;

    public bool Check(bool holds, string mistake)
    {
        if (!holds) mistakes.Add($"{place}: {mistake}");
        return holds;
    }
}
