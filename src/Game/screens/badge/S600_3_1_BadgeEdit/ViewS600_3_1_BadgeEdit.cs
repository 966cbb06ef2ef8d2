/*
 * Shows the tray's place and the state of the three level buttons. SetLVUPButtonEnable takes the
 * steps that the model works out, or null for an empty tray, and derives buttons, prices, shine
 * and advice from them.
 */
using static S600_3_1_ModelBadgeEdit;

/// <summary>The tray with its one place, and the three steps with their prices.</summary>
public sealed class ViewS600_3_1_BadgeEdit(GameObject root) : BadgeTrayView(root, "BT_BadgeEdit_Sort")
{
    /// <summary>
    /// Must keep the order of CreateLVUPState, because one index picks the button, its step and its
    /// text, Cost0 to Cost2.
    /// </summary>
    public static readonly string[] LVUP_BUTTON_NAME = ["BT_BadgeEdit_LvUp1", "BT_BadgeEdit_LvUp5", "BT_BadgeEdit_LvUpMax"];

    public UIStatusAllParamBadge CreatePlace() => CreateParamTag<UIStatusAllParamBadge>("Badge", "Drop");

    /// <param name="steps">Null while the tray is empty.</param>
    public void SetLVUPButtonEnable(LvUpState[]? steps)
    {
        foreach (var (index, button) in LVUP_BUTTON_NAME.Index())
        {
            var step = steps?[index];
            SetConfirmEnable(button, step?.Refusal == Refusal.None);
            // The price depends on the level alone, so it still shows when the coins are too few
            // and the button is disabled.
            SetText("Text", $"Cost{index}", step is { isOK_PlusLevel: true } ? $"{ParamUtility.GetCoinText(step.cost)} コイン" : "―");
        }

        SetActive("Icon", "Shine", steps != null);
        // The +1 step alone decides the advice: with coins enough for +1 but not for +5, it still
        // asks how far to go.
        SetText("Text", "Advice", steps?[0].Refusal switch
        {
            null => "育てたいバッジを、ここへドラッグ",
            Refusal.TopLevel => "このバッジは最大レベルです",
            Refusal.TooFewCoins => "コインが足りません",
            _ => "どれだけ育てますか？",
        });
    }
}
