/*
 * Shows an outfit and, on request, the bubbles with words of praise. Each click ends either in Pop
 * or in ChangeTo, after which the base class swaps the two templates.
 */
using ZevLib;

/// <summary>The player chooses a word of praise for an outfit. It is sent nowhere.</summary>
public sealed class S803_1_2_Evaluation() : TwoLayoutScene(Outfit, Words)
{
    private const string Outfit = "803_1_2_Evaluation";
    private const string Words = "803_1_4_EvaluationWordSelect";

    protected override void InitFinish() => PlacePartner(x: 0.1f, fieldOfView: 20);

    protected override bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            // The guarded case must stand first: return leads from the words to the outfit, and
            // only from there out of the screen.
            case "BT_Return" when nowUIName == Words: ChangeTo(Outfit); return true;
            case "BT_Return": Pop(); return true;
            case "BT_Evaluation": ChangeTo(Words); return true;
            case "BT_fukidasi1" or "BT_fukidasi2" or "BT_fukidasi3" or "BT_fukidasi4" or "BT_fukidasi5" or "BT_fukidasi6":
                ChangeTo(Outfit);
                return true;
            default: return info.buttonName is "BT_HideMenu" or "BT_Follow" or "BT_Info";
        }
    }
}
