/// <summary>The names that the game goes by.</summary>
public static class GameSettings
{
    public const string Title = "ソリュメア";
    public const string ShortTitle = "ソリュメア";
    public const string PaidCurrencyName = "ジュエル";
}
