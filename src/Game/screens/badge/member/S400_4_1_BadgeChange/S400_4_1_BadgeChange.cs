/*
 * Lets the player change the main and sub badge of a single character by handing EquipScene a list
 * of one wearer. LoadEntry puts the chosen character's id into model.Wearers and LoadFinish passes
 * the new view to SetUp. Clicks are then sent on to inherited actions or to the view, and
 * ShowWearers redraws the person from the model.
 */
using ZevLib;
using static VeskSceneDefine;

/// <summary>The player gives one person their two badges.</summary>
public sealed class S400_4_1_BadgeChange : EquipScene<S400_4_1_ModelBadgeChange>
{
    private const string Template = "400_4_1_BadgeChange";

    private ViewS400_4_1_BadgeChange view = null!;

    protected override string LeaveDialog => "400_4_7";

    public override void MenuPop()
    {
        base.MenuPop();
        // Looks at the scene stack after base.MenuPop has run. The fade is set only if the profile
        // screen is on top of it then; an empty stack gives false.
        NextSceneFade = SceneManager.Instance.sceneName.TryPeek(out var below) && below == S400_3_1_MemberProfile.CLASS_NAME;
    }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("400_4_1", "BT_BadgeChange_Help");
        // Must come before the next line, since setCharacterID reads Wearers[0].
        model.Wearers = [(int)TakeChosenCharacter().master_character.id];
        Load(Portrait.Face(model.setCharacterID), isBundle: true);
    }

    /// <summary>
    /// The argument assigns view before SetUp runs, so ShowWearers can already use it if called
    /// from there.
    /// </summary>
    protected override void LoadFinish() => SetUp(view = new ViewS400_4_1_BadgeChange(uiObjTable[Template]));

    protected override bool OnPointerClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_BadgeChange_Return": MenuPop(); return true;
            case "BT_BadgeChange_BadgeEdit": MenuPush(eSCENE.S600_3_1_BadgeEdit); return true;
            case "BT_BadgeChange_Skill": view.ChangeViewSkillName(); return true;
            case "BT_BadgeChange_AutoSelect": AskForStrongest(); return true;
            case "BT_BadgeChange_Set": OpenDialogCheck("400_4_6", FixBadge); return true;
            case "BT_BadgeChange_Sort": OpenSort(); return true;
            default: return false;
        }
    }

    protected override void ShowWearers() => view.SetInfoCharacter(model.charaInfo);
}
