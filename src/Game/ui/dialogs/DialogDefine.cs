/// <summary>The words in which dialogs are described.</summary>
public static class DialogDefine
{
    /// <summary>The mark beside a title.</summary>
    public enum eTxtIcon { None, New, Clear }

    /// <summary>A row of the body: a text, a changing number, a percentage.</summary>
    public enum eCT { Parts, Suji, Load }

    /// <summary>A row of buttons: a pair with free labels, cancel and OK, a single one.</summary>
    public enum eBT { None, SpS, Qs, Cmn001 }

    /// <summary>The icon beside a value. Diagram is the paid currency, Point is AP.</summary>
    public enum eStrTxtIcon { None, Coin, Diagram, Badge, Point }

    public enum eStrParaIcon { None, Up, Down }

    public enum eStrBTName { BtSP_L, BtSP_R, BtQs_R, BtQs_L, BtQs_C, BtCmn }

    public enum eStrBtQsText { None, Cancel, OK, Decision }

    public enum LayoutType { HeadT, HeadL, HeadR, FooterSpS, FooterQs, FooterCmn001 }
}
