namespace CutSceneMaker;

/// <summary>The words of the vocabulary that are content: the builder takes them from the tables of cast, motions and places.</summary>
public sealed class VisualEditorWords : Asset
{
    public const string AssetName = "vocabulary";

    /// <summary>In the order of their numbers.</summary>
    public List<Person> cast = [];

    /// <summary>What each motion shows.</summary>
    public List<Entry> motions = [];

    public List<Entry> places = [];

    public sealed class Person
    {
        public int id;
        public string name = "";
        public string first = "";
    }

    public sealed class Entry
    {
        public string id = "";
        public string label = "";
    }
}

/// <summary>What those who write stories choose from: colours, motions, faces, speakers and places.</summary>
public static partial class VisualEditorData
{
    public static readonly IReadOnlyList<ColorState> COLORS =
    [
        new("", "FFFFFF", ""),
        new("898989", "000000", ""),
        new("F29B76", "E60012", "910000"),
        new("F6AD3C", "F39800", ""),
        new("FFF67F", "FFF100", ""),
        new("89C997", "009944", "006428"),
        new("D3EDFB", "00A0E9", "0075A9"),
        new("BBCCE9", "0068B7", "004077"),
        new("8F82BC", "1D2088", "080059"),
        new("C490BF", "920783", "5D0053"),
        new("F19EC2", "E4007F", "91004F"),
    ];

    public static readonly IReadOnlyList<int> FacialID = [0, 110, 120, 130, 140, 150];

    public static readonly IReadOnlyList<string> FacialName =
    [
        "none", "喜ぶ", "怒る", "悲しい", "楽しい", "通常", "嘲り", "戒める", "不愉快", "嘲り２", "嘲り３", "諦念", "困る", "心配", "驚き",
        "にっこり笑顔", "ウィンク笑顔", "目を閉じる", "口を開けて笑う", "偉そうに語る", "目を閉じる",
    ];

    /// <summary>The masked one has no full name, and comes last among the speakers.</summary>
    private const int Stranger = 201;

    public static IReadOnlyList<string> CharaFullName => field ??= ["？？？", .. Known.Select(person => person.name)];

    /// <summary>As the name plate shows them. Two are also known by their office.</summary>
    public static IReadOnlyList<string> CharaFirstName => field ??=
        [.. Known.Select(person => person.first), "鐘の当番", "保健の先生", FirstNameOf(Stranger)];

    public static IReadOnlyList<int> CharaFirstNameID => field ??= [.. Known.Select(person => person.id), 101, 104, Stranger];

    public static IReadOnlyList<string> CharaFirstNameForSpeaker => field ??= ["手入力", .. CharaFirstName];

    public static IReadOnlyList<string> backGround2DID => field ??= ["None", .. Words.places.Select(place => place.id)];

    public static IReadOnlyList<string> backGround2DName => field ??= ["なし", .. Words.places.Select(place => place.label)];

    private static VisualEditorWords Words => field ??= Host.Current.BuiltIn.Load<VisualEditorWords>(VisualEditorWords.AssetName) ?? new();

    private static IEnumerable<VisualEditorWords.Person> Known => Words.cast.Where(person => person.id != Stranger);

    /// <returns>0 for a name that is nobody's.</returns>
    public static int CharaIDOf(string speaker) => CharaFirstName.Zip(CharaFirstNameID).FirstOrDefault(row => row.First == speaker).Second;

    private static string FirstNameOf(int id) => Words.cast.Find(person => person.id == id)?.first ?? "";

    /// <summary>Each six hexadecimal digits, or empty.</summary>
    public sealed record ColorState(string lightColor, string normalColor, string deepColor);
}
