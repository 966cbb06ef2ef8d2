using ZevLib.SpriteStudioEngine.Utility;

/// <summary>What the doors to dye works and wardrobe both show: their keeper, how full the wardrobe is, and the ways on.</summary>
public abstract class WardrobeHomeView(GameObject root) : TagManager(root, force: true)
{
    public static readonly string Keeper = Portrait.Large(3);

    public void SetCharaImage(Sprite? image) => SetImage("IMAGE", "CHARA", image);

    public void SetCostumeParam(int weight, int max)
    {
        SetNumber("ImageTxt_UserStain", weight);
        SetNumber("ImageTxt_UserMaxStain", max);
    }

    public void SetButton(string buttonName, UIStatusBTSpL001.IconType icon, bool enable)
    {
        if (!HasButton(buttonName)) return;
        CreateParamBt<UIStatusBTSpL001>(buttonName).SetParam(icon);
        SetButtonEnable(buttonName, enable);
    }
}
