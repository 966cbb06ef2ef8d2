/// <summary>The names and numbers that the sample dialogs are filled with.</summary>
public sealed record DialogSampleData
{
    public static DialogSampleData Usual { get; } = new();

    /// <summary>No name of the game is longer, and no number larger.</summary>
    public static DialogSampleData Longest { get; } = new()
    {
        Person = "月夜野 いよこ",
        Item = "みさきの紙かんむりキット",
        Badge = "だれも頼んでない棚",
        Skill = ("となり、あいてる", "遠回りのぶん、元気が出る。全員の与えるダメージ＋15％、受けるダメージ－15％"),
        Quest = ("本日のアジ、はにかみ屋です", "かくれてるんじゃなくて、測ってるんす。"),
        Order = "五の市のために、クエストを50回終える",
        Count = 100,
        Level = 99,
        Strength = 9_999,
        Coins = 999_999_999,
        Jewels = 999_999,
        Price = 99_999,
    };

    /// <summary>
    /// Count 0 makes Many give an empty list, and without pictures ItemPicture gives null; names,
    /// level and coins stay as usual.
    /// </summary>
    public static DialogSampleData Empty { get; } = new() { Count = 0, HasPictures = false };

    /// <summary>One coin and one jewel too few.</summary>
    public static DialogSampleData Short { get; } = new() { Count = 1, Coins = 99, Jewels = 99 };

    /// <summary>
    /// Static initializers run in the order they are written, so this has to stay below the four
    /// records; above them it would hold nulls.
    /// </summary>
    public static IReadOnlyList<DialogSampleData> All { get; } = [Usual, Longest, Empty, Short];

    public string Person { get; init; } = "舟越 みさき";

    public string Item { get; init; } = "あかねの赤";

    public string Badge { get; init; } = "バトンの温度";

    public (string Name, string Text) Skill { get; init; } = ("せーの", "声がそろうと、なぜか強い。全員の与えるダメージ＋5％");

    public (string Title, string Subtitle) Quest { get; init; } = ("待っている背中", "ふり向かないで、待つんだよ。");

    public string Order { get; init; } = "クエストを3回終える";

    /// <summary>How many things a list holds.</summary>
    public int Count { get; init; } = 3;

    public int Level { get; init; } = 12;

    /// <summary>HP and ATK.</summary>
    public int Strength { get; init; } = 860;

    public int Coins { get; init; } = 128_500;

    public int Jewels { get; init; } = 1_250;

    /// <summary>
    /// Short counts on this 100: its 99 coins and 99 jewels fall one below it.
    /// </summary>
    public int Price { get; init; } = 100;

    public bool HasPictures { get; init; } = true;

    /// <summary>
    /// Calls make with 0, 1 and so on, as often as the smaller of Count and atMost says: Count 100
    /// with atMost 6 gives indexes 0 to 5, Count 0 an empty list.
    /// </summary>
    public List<T> Many<T>(Func<int, T> make, int atMost = int.MaxValue) => [.. Enumerable.Range(0, Math.Min(Count, atMost)).Select(make)];

    /// <summary>
    /// Repeats after six: index 0 gives item_0101, 5 gives item_0106 and 6 gives item_0101 again.
    /// </summary>
    public string? ItemPicture(int index = 0) => HasPictures ? $"Icon/Item/item_{101 + index % 6:0000}" : null;
}
