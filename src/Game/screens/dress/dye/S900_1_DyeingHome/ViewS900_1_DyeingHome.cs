/// <summary>The keeper of the dye works, the player's money and room, and the buttons.</summary>
public sealed class ViewS900_1_DyeingHome(GameObject root) : WardrobeHomeView(root)
{
    public const string BT_RETURN = "BT_DyeingHome_Return";
    public const string BT_DYEING = "BT_DyeingHome_DyeingTop";
    public const string BT_COSTUME = "BT_DyeingHome_Costume";
    public const string BT_PATTERN = "BT_DyeingHome_Pattern";
    public const string BT_PATTERM_LIST = "BT_DyeingHome_PatternListView";
    public const string BT_TRADE = "BT_DyeingHome_Trade";
    public const string BT_PLUS = "BT_Plus";

    public void SetParam(int credit, int paid)
    {
        CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_01").SetParamCoin(credit);
        CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_02").SetParamDiamond(paid);
    }
}
