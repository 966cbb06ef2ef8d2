/// <summary>How many of the player's jewels were bought, and how many were given.</summary>
public sealed class DialogParts_32() : DialogPartsContent(32, "PayInfomation")
{
    private const string Jewel = GameSettings.PaidCurrencyName;

    public int _m_toll;
    public int _m_free;

    protected override Vector2 ExtraRoom => new(0, 80);

    protected override bool Stacked => true;

    public DialogParts_32 SetParam(int toll, int free)
    {
        (_m_toll, _m_free) = (toll, free);
        return this;
    }

    public override void Build()
    {
        _m_tagMgr.SetText("Text", "Txt_Info", $"あなたの所持する{Jewel}の内訳は\n以下の通りとなります\n※{Jewel}は無償入手分から消費されます。");
        _m_tagMgr.SetText("Text", "Txt_NumToll", $"{ParamUtility.GetCoinText(_m_toll)}{Jewel}");
        _m_tagMgr.SetText("Text", "Txt_NumFree", $"{ParamUtility.GetCoinText(_m_free)}{Jewel}");
        base.Build();
    }
}
