/// <summary>Tables of fixed data, read from built-in texts with lines such as <c>Item^3^name,Sword</c>.</summary>
/// <remarks>What is missing or malformed is logged, and reads as an empty text or as 0.</remarks>
public sealed class FDManager : MasterChildBase
{
    public const string newLineTag = "<BR>";
    public const string KeyMaxRow = "max_row";
    public const string CSVDir = "csv";

    // Built files have their names in lower case.
    private readonly Dictionary<string, Dictionary<string, string>> masterDict = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The column names of each table.</summary>
    public Dictionary<string, List<string>> keyListDict { get; } = new(StringComparer.OrdinalIgnoreCase);

    public List<string> loadedFD { get; } = [];

    /// <summary>Notes the key's column.</summary>
    /// <returns>Whether it is the one that counts as a row.</returns>
    public static bool AnalyzeKey(List<string> columns, string key)
    {
        var column = key[(key.LastIndexOf('^') + 1)..];
        if (!columns.Contains(column)) columns.Add(column);
        return column == "id";
    }

    public override void InitializeMasterChild()
    {
        Log.Info("Initialize FixedDataManager");
        Init();
        LoadFDs();
        OnEndOfInitializeMasterChild();
    }

    public void Init()
    {
        masterDict.Clear();
        keyListDict.Clear();
        loadedFD.Clear();
    }

    public void LoadFDs() => Host.Current.BuiltIn.LoadAll<TextAsset>(CSVDir).ForEach(LoadCSV);

    public void LoadCSV(TextAsset file)
    {
        var name = AssetName.WithoutFolder(file.Name);
        var table = masterDict[name] = [];
        var columns = keyListDict[name] = [];
        var rows = 0;
        foreach (var line in file.Text.Split('\n'))
        {
            if (line.Split(',') is not [var key, var value, ..]) continue;
            if (!table.TryAdd(key, value)) Log.Error($"{file.Name} has the key {key} twice; the first counts.");
            else if (AnalyzeKey(columns, key)) rows++;
        }

        table[KeyMaxRow] = rows.ToString();
        loadedFD.Add(name);
    }

    public string GetFDValue(string table, int id, string column) => Find(table, $"{table}^{id}^{column}").Replace(newLineTag, "\n");

    public int GetFDValueAsInt(string table, int id, string column)
    {
        var value = GetFDValue(table, id, column);
        if (!int.TryParse(value, out var number) && value != "") Log.Warning($"FormatError{table}{id}{column}");
        return number;
    }

    /// <summary>From "3-5", or from a single number.</summary>
    public FDRange GetFDValueAsRange(string table, int id, string column)
    {
        var parts = GetFDValue(table, id, column).Split('-');
        var last = parts.ElementAtOrDefault(1) ?? parts[0];
        if (int.TryParse(parts[0], out var min) && int.TryParse(last, out var max)) return new FDRange(min, max);
        Log.Warning(parts is [""] ? "FDRange null not allowed" : "FormatError" + parts[0]);
        return new FDRange(0, 0);
    }

    public int GetMaxRow(string table) => int.TryParse(Find(table, KeyMaxRow), out var rows) ? rows : 0;

    private string Find(string table, string key)
    {
        if (masterDict.GetValueOrDefault(table)?.GetValueOrDefault(key) is { } value) return value;
        Log.Warning(masterDict.ContainsKey(table) ? " NO SUCH A KEY => " + key : "NO FD DATA =>" + table);
        return "";
    }
}

/// <summary>Whole numbers from one to another, both included.</summary>
public sealed record FDRange(int min, int max)
{
    public static int GetRandomValue(FDRange range) => Chance.UpTo(range.min, range.max);
}
