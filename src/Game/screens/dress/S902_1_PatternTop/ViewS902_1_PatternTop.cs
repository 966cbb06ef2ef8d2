/// <summary>The kits, and the picture of the one that was tapped last.</summary>
public sealed class ViewS902_1_PatternTop : WardrobeListView<ModelMaterial.ModelMaterialData>
{
    public const string Template = "902_1_PatternTop";

    public ViewS902_1_PatternTop(GameObject root) : base(root)
    {
        SetText("Text", "TITLE", "作成キット登録");
        SetText("Text", "SELECT_NUM", "作成キット数");
        SetText("Text", "Advice", "選んだキットから、1着ずつ作ります");
        SetText("Text", "Txt_Empty", "あてはまるキットがありません。\n友だちのストーリー第1章や、イベントの交換で手に入ります。");
        SetActive("ROOT", "ViewChange", false);
        SetActive("RawImage", "Image", false);
        // With no picture yet, this hides the item image and turns on the advice in its place, so
        // the screen opens with advice until a picture is set.
        SetImage(null);
    }
}
