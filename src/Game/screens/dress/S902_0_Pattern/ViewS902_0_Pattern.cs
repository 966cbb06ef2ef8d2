/// <summary>The player's coins and room, and the buttons to make, clear out and sell.</summary>
public sealed class ViewS902_0_Pattern(GameObject root) : WardrobeHomeView(root)
{
    public const string BT_RETURN = "BT_Pattern_Return";
    public const string BT_PATTERN_TOP = "BT_Pattern_PatternTop";
    public const string BT_PATTERN_CLEAR = "BT_Pattern_PatternClear";
    public const string BT_PATTERN_SELL = "BT_Pattern_Patternsell";
    public const string BT_PLUS = "BT_Pattern_Plus";

    public void SetParam(int credit) => CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_01").SetParamCoin(credit);
}
