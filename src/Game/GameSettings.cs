/// <summary>The names that the game goes by.</summary>
public static class GameSettings
{
    public const string Title = "ソリュメア";
    public const string ShortTitle = "ソリュメア";
    public const string Hashtag = "ソルメ";
    public const string PaidCurrencyName = "ジュエル";

    /// <summary>The small print on the title.</summary>
    public const string RightsLine = "登場する人物・学校・町は、すべて架空のものです";

    /// <summary>Where "お問い合わせ" leads: a whole address, or the name of one of the server's help pages.</summary>
    public const string InquiryPage = "inquiry.html";

    /// <summary>Where the round mark on the title leads, given in the same way.</summary>
    public const string PublicSite = "about.html";
}
