/*
 * Tries out dialogs and screen effects by hand. LoadEntry requests the template and the pictures
 * that the wipes and the still need later, LoadFinish fills the list from the sample dialogs, and
 * OnGUIEvent sends each click to a sample or an effect. The samples array ties these together: the
 * tab replaces it and a click on a row indexes it. Two flags remember which way the next press of
 * the blur and still buttons goes.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static ImageEffectFade;

/// <summary>A button for every dialog, with four kinds of sample data, and one for each screen effect.</summary>
public sealed class DialogsScreen : VeskSceneBase
{
    /// <summary>Each takes its dialog's name behind this, for scripts to press it by.</summary>
    private const string SampleButton = "BT_Dialog";

    private const string Sweep = "rule_left_to_right";
    private const string Circle = "rule_circle";
    private const string Blinds = "rule_blinds";
    private const string StillPicture = "2DBg/bg2d_068";
    private const int Backgrounds = 8;
    private const float EffectSeconds = 0.8f;

    private static readonly Color Navy = new Color32(0x35, 0x43, 0x6F);

    private (string Name, Action Open)[] samples = [];
    private bool isBlurred;
    private bool showsStill;

    private static ImageEffectManager Effects => ImageEffectManager.Instance;

    protected override void LoadEntry()
    {
        LoadUI("Dialogs", main: true);
        foreach (var picture in (string[])[Sweep, Circle, Blinds, StillPicture]) Load(picture, isBundle: true);
    }

    protected override void LoadFinish()
    {
        var view = new TagManager(uiObjTable["Dialogs"]);
        // Has to come before FillList, which reads samples as it stands at that moment. The rows
        // are filled once while a later tab replaces the array, so row and sample only match if
        // every data set yields its dialogs in the same order.
        view.InitSwitchTab("Data", 0, tab => samples = new DialogSamples(DialogSampleData.All[tab], Log.Info).All);
        view.FillList("List", "Dialogs", samples, (row, sample) =>
        {
            row.SetButtonText(SampleButton, sample.Name);
            // A sample called "Two Buttons" gets the button name BT_Dialog_Two_Buttons. The shared
            // prefix stays in front because OnGUIEvent recognises the rows by it.
            row.SetButtonName(SampleButton, $"{SampleButton}_{sample.Name.Replace(' ', '_')}");
        });
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        switch (DialogPartsBase.ClickedButton(info))
        {
            case { } button when button.StartsWith(SampleButton): samples[info.buttonID].Open(); return true;
            case "BT_Fade": StartTask(CoverAndReveal(Color.White, rule: null)); return true;
            case "BT_Sweep": StartTask(CoverAndReveal(Navy, Sweep)); return true;
            case "BT_Circle": StartTask(CoverAndReveal(Navy, Circle)); return true;
            case "BT_Blinds": StartTask(CoverAndReveal(Navy, Blinds)); return true;
            case "BT_Blur": Effects.BackgroundBlur = isBlurred = !isBlurred; return true;
            case "BT_Shake": Shake(); return true;
            case "BT_Still": ToggleStill(); return true;
            case "BT_Background": NextBackground(); return true;
            case { } button when IsAnswer(button): CloseDialog(); return true;
            default: return false;
        }
    }

    /// <summary>Many dialogs leave closing to their screen.</summary>
    private static bool IsAnswer(string button) =>
        button is "BT_CLOSE" or "BtCmn" or "BT_Upper" or "BT_Lower" or "BT_TeamSelect"
        || button.StartsWith("BtQs") || button.StartsWith("BtSP") || button.StartsWith("Dialog_BT_Chara");

    /// <summary>
    /// Steps through the ids 1 to 8 and wraps: 7 % 8 + 1 gives 8, and 8 % 8 + 1 gives 1.
    /// </summary>
    private static void NextBackground() => BackgroundManager.Instance.BuildBG(BackgroundManager.Instance._m_bg_id % Backgrounds + 1, null);

    private static void Shake()
    {
        Effects.ShakeCamera(VeskDefine.CAMERA_TYPE.BG, EffectSeconds);
        Effects.ShakeCamera(VeskDefine.CAMERA_TYPE.UI, EffectSeconds);
    }

    /// <summary>
    /// The flag flips inside the argument list, so Play receives the new state and not the one
    /// before the press.
    /// </summary>
    private void ToggleStill() =>
        Effects.Still.Play(ImageEffectStill.StillType.Normal, GetResourceSprite(StillPicture), EffectSeconds, showsStill = !showsStill);

    private IEnumerator CoverAndReveal(Color color, string? rule)
    {
        var picture = GetResourceTexture(rule);
        Effects.Fade.PlayFade(0, 1, EffectSeconds, FadeTarget.Scene, FadeType.Fade_Custom_, color, picture);
        // The cover has to end before the reveal starts, because both run on the same scene fade.
        yield return Wait.Until(() => !Effects.Fade.isSceneFade);
        Effects.Fade.PlayFade(1, 0, EffectSeconds, FadeTarget.Scene, FadeType.Fade_Custom_, color, picture);
    }
}
