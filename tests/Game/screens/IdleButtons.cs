using System.IO.Enumeration;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>The enabled buttons that, by design, cannot be reached or take no click when their screen has just opened.</summary>
internal static class IdleButtons
{
    /// <summary>One line for each, with its reason, in the order of the screens' names. In a name, * stands for anything.</summary>
    private static readonly (eSCENE Screen, string Button)[] Table =
    [
        (eSCENE.S200_2_CharacterSelect, "BT_START"),    // it looks off until somebody is picked
        (eSCENE.S201_1_StageSelect, "Screen"),      // it has no map to tap
        (eSCENE.S201_1_StageSelect_, "Screen"),     // a tap is heard at its release, and has no button's sound
        (eSCENE.S202_1_StageResult, "*"),           // while the levels count up, any release only ends that
        (eSCENE.S100_Home, "BT_Home_Banner"),      // leads on, and leaves the click to others
        (eSCENE.S105_1_LoginBonus, "BtLoginBonusNext"),        // a sample of the card, which only home closes
        (eSCENE.S400_2_1_TeamEdit, "MemberItemRect"),   // a place answers the press, and is there to be dragged
        (eSCENE.S400_4_1_BadgeChange, "BT_waku_*"),     // they only take drops
        (eSCENE.S400_5_1_TeamBadgeSet, "BT_waku_*"),    // they only take drops
        (eSCENE.S600_3_1_BadgeEdit, "BT_BadgeDrop"),    // it only takes drops
        (eSCENE.S600_4_1_BadgeBuy, "BT_SellBadge_*"),   // they only take drops
        (eSCENE.S901_4_DyeingEdit, "BT_SENSYOKU_ICON"),     // an empty slot only takes drops
        (eSCENE.S350_2_GachaInfoFP, "BT_GACHA_*"),  // it draws without answering the click
        (eSCENE.S903_3_1_DyeingGacha, "BT_Item_On"),    // an empty slot only takes drops
        (eSCENE.TestGacha, "BT_Return"),            // it leaves without answering the click
        (eSCENE.TestScene, "BadgeRect"),            // the badges are only to be looked at
        (eSCENE.UIViewer, "BT_RETURN"),             // they belong to the template on show
        (eSCENE.UIViewer, "BT_HELP"),
    ];

    public static bool Has(eSCENE screen, string button) =>
        Table.Any(idle => idle.Screen == screen && FileSystemName.MatchesSimpleExpression(idle.Button, button, ignoreCase: false));
}
