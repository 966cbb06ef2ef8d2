/// <summary>The headings of the two tabs. Before the slots stand one for all costumes, and two that act on the accessories.</summary>
public static class ModelS802_1_CostumeChange
{
    public const int TakeOffAll = 0;
    public const int MatchCostume = 1;
    public const int FirstAccessorySlot = 2;

    private static readonly string[] StrCostumeCategory = ["すべて"];
    private static readonly string[] StrAccessoryCategory = ["アクセ\n全てはずす", "服に\n合わせる"];

    public static string[] GetCostumeCategory(List<string> slots) => [.. StrCostumeCategory, .. slots];

    public static string[] GetAccessoryCategory(List<string> slots) => [.. StrAccessoryCategory, .. slots];
}
