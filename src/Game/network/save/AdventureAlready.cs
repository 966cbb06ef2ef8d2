namespace LocalData;

/// <summary>Which story scenes of a character were played: one small file each, a JSON text behind its length.</summary>
public static class AdventureAlready
{
    public static string GetFileName(int characterId) => Host.Current.Files.PathOf(NameOf(characterId));

    public static void Save(Data data)
    {
        var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes)) writer.Write(Json.Write(data));
        Host.Current.Files.Save(NameOf(data._m_charaID), bytes.ToArray());
    }

    /// <summary>A character without a file, or without a readable one, gets a new one.</summary>
    public static Data Load(int characterId)
    {
        if (Host.Current.Files.Read(NameOf(characterId), Parse) is { } stored) return stored;
        var data = new Data { _m_charaID = characterId };
        Save(data);
        return data;
    }

    public static void AllDelete() => Host.Current.Files.Delete("AdventureAlready_*.dat");

    private static string NameOf(int characterId) => $"AdventureAlready_{characterId:000}.dat";

    private static Data Parse(byte[] bytes) => Json.Read<Data>(new BinaryReader(new MemoryStream(bytes)).ReadString());

    /// <summary>The played scenes of one character by scenario id, and whether each was viewed again.</summary>
    public sealed class Data
    {
        public int _m_charaID;
        public Dictionary<string, bool> _m_table = [];

        public bool IsCheck(string scenarioId) => _m_table.ContainsKey(scenarioId);

        public void SetCheck(string scenarioId) => _m_table.TryAdd(scenarioId, false);

        public bool IsView(string scenarioId) => _m_table.GetValueOrDefault(scenarioId);

        public void SetView(string scenarioId)
        {
            if (IsCheck(scenarioId)) _m_table[scenarioId] = true;
        }
    }
}
