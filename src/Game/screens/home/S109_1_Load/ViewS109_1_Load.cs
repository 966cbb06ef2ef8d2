using ZevLib.SpriteStudioEngine.Utility;

/// <summary>How far the download is: a bar, a percentage and a count. Above them, a tip to read meanwhile.</summary>
public sealed class ViewS109_1_Load(GameObject root) : TagManager(root)
{
    public const string Template = "109_1_Load";

    public enum LOADTYPE { Long, Short }

    public void SetLoadInit(LOADTYPE type)
    {
        SetActive("Parts", "DownLoading", type == LOADTYPE.Long);
        SetActive("Parts", "Loading", type == LOADTYPE.Short);
    }

    public void SetTipsText(string text) => SetText("Text", "TipsImgTxt", text);

    /// <summary>With nothing to download, all is done.</summary>
    public void SetPersent(int done, int total)
    {
        SetImageText("ImageText", "PercentDLTxt", $"{(total > 0 ? 100 * done / total : 100)}%");
        SetImageText("ImageText", "NumDLTxt", $"{done}/{total}");
        SetSliderValue("Slider", "Download", total > 0 ? (float)done / total : 1);
    }
}
