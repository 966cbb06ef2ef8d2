/// <summary>The ids of all screens.</summary>
public static class VeskSceneDefine
{
    /// <summary>The name of an id is the name of its scene and of its root class; the first six are written in capitals.</summary>
    public enum eSCENE
    {
        // Start-up and system
        BOOT = 0,
        CAUTION,
        TITLE,
        TUTORIAL,
        MAINTENANCE,
        LOGIN,

        // Home, menus, first run, shops, collection
        S100_Home = 6,
        S101_Menu,
        S103_1_UserStatus,
        S104_1_PresentboxHome,
        S105_1_LoginBonus,
        S106_1_UserName,
        S106_1_Nickname,
        S106_2_CharaSelect8,
        S106_3_CharaSelect2,
        S106_9_TutorialGachaResult,
        S106_9_TutorialGachaResult2,
        S109_1_Load,
        S109_1_Shop,
        S110_1_BillingShop,
        S111_Coupon,
        S112_ItemShop,
        S116_1_CollectionHome,
        S116_2_CollectionBadge,
        S116_3_CollectionEvent,
        S116_4_CollectionCharaSelect,
        S116_5_CollectionEventMessenger,
        S120_Option,

        // Battles and quests
        Battle = 28,
        BattleBegin,
        S200_1_QuestHome,
        S200_2_CharacterSelect,
        S200_3_QuestSelect,
        S201_1_StageSelect,
        S201_1_StageSelect_,
        S202_1_StageResult,
        S203_1_Adventure,
        S301_0_BattleResultHome,

        // Draws
        S350_1_GachaView = 38,
        S350_2_GachaInfo,
        S350_2_GachaInfoFP,
        S350_3_GachaDirect,

        // Members, teams, follows
        S400_1_1_MemberHome = 42,
        S400_2_1_TeamEdit,
        S400_5_1_TeamBadgeSet,
        S400_4_1_BadgeChange,
        S400_3_1_MemberProfile,
        S500_1_FollowHome,

        // Badges
        S600_1_1_BadgeHome = 48,
        S600_2_1_BadgeView,
        S600_3_1_BadgeEdit,
        S600_4_1_BadgeBuy,

        // Orders and messenger
        S700_1_OrderHome = 52,
        S701_1_Messenger,
        S701_1_Messenger_,

        // My room, character view, costumes
        S800_1_MyRoomHome = 55,
        S801_1_1_CharaView,
        S801_0_CharaViewMenu,
        S801_0_CharaViewSelect2,
        S801_2_1_SceneView,
        S802_10_Preview,
        S802_1_CostumeChange,
        S803_1_1_EvaluationHome,
        S803_1_2_Evaluation,
        S803_1_7_BeEvaluation,
        S803_2_1_PhotoView,
        S803_2_3_EvaluationView,

        // VR
        S850_VRMenu = 67,
        S851_VRTalkRoom,

        // Dyeing
        S900_1_DyeingHome = 69,
        S901_1_Dyeing,
        S901_4_DyeingEdit,
        S902_0_Pattern,
        S902_1_PatternTop,
        S902_4_PatternClear,
        S902_5_PatternSell,
        S903_1_DyeingShop,
        S903_2_1_DyeingListView,
        S903_3_1_DyeingGacha,

        // Events
        S1000_0_EventTest = 79,
        S1000_1_EventHome,

        // For developers
        DebugRoot = 81,
        DebugAddBadge,
        DebugPresentsBOX,
        TestScene,
        ScenarioScripter,
        UIViewer,
        DialogViewer,
        TestGacha,
        _3DViewer,
        apitester,
        TestVR,
        BattleUISample,
        EffectView,
        TestCharacter,
        TestNavigation,
        TestAchievement,
        TeaRoom,
    }
}
