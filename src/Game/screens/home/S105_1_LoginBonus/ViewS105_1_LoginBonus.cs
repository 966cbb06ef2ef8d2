using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The card of the login bonus: a cell for each day, on which that day's stamp lands.</summary>
public sealed class ViewS105_1_LoginBonus(GameObject root) : ViewWithBalloon(root)
{
    public const string Template = "105_1_LoginBonus";
    public const int MAX_BONUS = 10;

    private const string Cell = "LoginImage";

    /// <summary>The days that were received before today.</summary>
    private int _m_completeNum;

    /// <summary>Fills the card, which then comes in with its screen.</summary>
    public void Show(Packdata.LoginBonus bonus, Func<string, Sprite?> pictureOf)
    {
        Setup(bonus.current - 1, bonus.presents.Count);
        foreach (var (index, present) in bonus.presents.Take(MAX_BONUS).Index())
        {
            SetItemImage(index, pictureOf(present.assetPath));
            Day(index).SetText("Text", "Amount", AmountOf(present));
        }

        if (bonus.getTodaysLoginBonus() is { } gift) SetText("Text", "Today", $"{gift.Name} をプレゼントボックスに届けました");
    }

    public void Setup(int completeNum, int max)
    {
        _m_completeNum = completeNum;
        for (var index = 0; index < MAX_BONUS; index++)
        {
            SetActive(Cell, NameOf(index), index < max);
            Day(index).SetNumber("ImageTxt_Login", index + 1);
            if (index < Math.Min(completeNum, max)) PlayAnim(Cell, NameOf(index), "finishing", loop: true);
        }
    }

    public void SetItemImage(int index, Sprite? image)
    {
        if (index < MAX_BONUS) Day(index).SetImage("Image", "Item", image);
    }

    public void PlayAnimeGetItem()
    {
        if (_m_completeNum < MAX_BONUS) PlayAnim(Cell, NameOf(_m_completeNum), "get_anime", loop: false);
    }

    /// <summary>The partner is out of sight, so the balloon shows their face.</summary>
    public void SetSpeaker(int characterID) => LoadImage("Icon", "SD_Chara_Icon", Portrait.Face(characterID));

    private static string NameOf(int index) => $"Day{index + 1:00}";

    private static string AmountOf(Packdata.Present present) => $"×{ParamUtility.GetCoinText(present.db_present.amount)}";

    private TagManager Day(int index) => CreateParamTag(Cell, NameOf(index));
}
