using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The partner, the balance, and up to five large buttons.</summary>
public sealed class ViewS109_1_Shop : TagManager
{
    public const string Template = "109_1_Shop";

    public ViewS109_1_Shop(GameObject root) : base(root, force: true) => HideIfPresent("GACHA_INFO", "ALL");

    /// <summary>Each is also the name of its button.</summary>
    public enum eTYPE { BT_Button00, BT_Button01, BT_Button02, BT_Button03, BT_Button04 }

    public void SetCrystal(int amount) => CreateParamTag<UIStatusAllParam001>("ALL_PARA_001_01").SetParamDiamond(amount);

    /// <summary>The number is not shown.</summary>
    public void SetTicket(int count) => HideIfPresent("PARAM", "ALL_PARA_001_02");

    /// <inheritdoc cref="SetTicket"/>
    public void SetFollowPoint(int points) => HideIfPresent("PARAM", "ALL_PARA_001_03");

    public void SetCharaImage(Sprite? image) => SetImage("IAMGE", "CHARA", image);

    public void SetButtonActive(eTYPE type, bool active) => SetButtonActive($"{type}", active);

    public void SetButtonText(eTYPE type, string text) => SetButtonText($"{type}", text);

    public void SetupButton(eTYPE type, string text, bool isNew)
    {
        SetButtonActive(type, true);
        SetButtonText(type, text);
        var marks = CreateParamBt<UIStatusBTSpLL001>($"{type}");
        marks.SetIconAll(false);
        marks.SetNew(isNew);
    }
}
