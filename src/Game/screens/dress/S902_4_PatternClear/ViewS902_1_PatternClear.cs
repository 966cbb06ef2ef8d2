/// <summary>The clothes, beside the stage. It shares its template with the making of clothes.</summary>
public sealed class ViewS902_1_PatternClear : WardrobeListView<ModelCostumeDye.Model>
{
    public const string Template = ViewS902_1_PatternTop.Template;

    public ViewS902_1_PatternClear(GameObject root) : base(root)
    {
        SetText("Text", "TITLE", "衣装整理");
        SetText("Text", "SELECT_NUM", "選択数");
        SetText("Text", "Advice", "選んだ物を手放して、空きを作ります");
        SetText("Text", "Txt_Empty", "あてはまる物がありません。\n衣装もアクセも、「作成キット登録」で作れます。");
    }
}
