using VeskNetwork.Manager;
using static DialogDefine;

// The dialogs around quests, and the AP that they cost.
public sealed partial class DialogManager
{
    private const int JewelChoice = 0;
    private const int PotionChoice = 2;

    /// <summary>The ways to more AP. Each closes the dialog before it calls back.</summary>
    /// <param name="itemFunc1">The small potion has no button.</param>
    public void OpenAPRecovery(CbFuncBtEvent? coinFunc, CbFuncBtEvent? itemFunc1, CbFuncBtEvent? itemFuncFull) => OpenParts(
        Title("AP回復"),
        Cross(CbEventClose),
        Choice($"{Jewel}を消費する", JewelChoice, coinFunc),
        Potion("AP全回復薬を消費する", itemFuncFull));

    /// <inheritdoc cref="OpenAPRecovery(CbFuncBtEvent, CbFuncBtEvent, CbFuncBtEvent)"/>
    public void OpenAPRecoveryNotEnough(CbFuncBtEvent? coinFunc, CbFuncBtEvent? itemFunc1, CbFuncBtEvent? itemFuncFull) => OpenParts(
        Title("APが足りません"),
        Cross(CbEventClose),
        Words($"APが足りないためクエストを開始できません。\nアイテムや{Jewel}を使用してAPを回復させますか？"),
        Choice($"{Jewel}で回復する", JewelChoice, coinFunc),
        Potion("AP全回復薬で回復する", itemFuncFull));

    /// <summary>Asks before a potion is used. It closes before it calls back.</summary>
    public void OpenAPRecovery(
        string title, string text, int ap, int apNew,
        string button01, CbFuncBtEvent? btEvent01, string button02, CbFuncBtEvent? btEvent02) =>
        OpenSilently(title, Words(text + "\n"), Change(eStrTxtIcon.Point, ap, apNew), Pair(button01, btEvent01, button02, btEvent02));

    /// <summary>Tells how much AP there is now.</summary>
    public void OpenAPRecovery(string title, string text, int ap, int apNew) =>
        OpenSilently(title, Words(text + "\n"), Change(eStrTxtIcon.Point, ap, apNew), OkButton(CbEventClose));

    /// <summary>Asks before jewels are spent on AP. OK is off while there are too few, and leaves closing to its callback.</summary>
    public void OpenDialog200_10(int nowPoint, int subPoint, int ap, int apNew, CbFuncBtEvent? okFunc) => OpenParts(
        Words($"{Jewel}を使用してAPを回復しますか？"),
        Change(eStrTxtIcon.Diagram, nowPoint, nowPoint - subPoint),
        Change(eStrTxtIcon.Point, ap, apNew),
        CancelAndOk(CbEventClose, okFunc, okEnable: nowPoint >= subPoint));

    public void OpenDialog200_11() =>
        OpenParts(Words("課金通過が足りません"), new DialogPartsHeaderBtCommon { buttonName = "キャンセル", buttonEventType01 = CbEventClose });

    /// <summary>Offers to follow the helper of a quest, whose profile it does not show. It closes before it calls back.</summary>
    public void OpenDialog202_5(TFollowDialogInfo info, CbFuncBtEvent? YesFunc, CbFuncBtEvent? NoFunc) =>
        OpenText("フォロー追加確認", "助っ人ユーザーをフォローしますか？", "フォローしない", NoFunc, "フォローする", YesFunc);

    public void OpenDialog200_7(Packdata.Quest quest, Packdata.Follow? follow) =>
        OpenParts(new DialogParts_16().SetParam(quest, follow), CancelAndOk());

    public void OpenDialog200_8(Packdata.Quest quest) => OpenParts(new DialogParts_22().Setup(quest), Cross());

    /// <summary>The rewards for a first clear. It closes before it calls back.</summary>
    public DialogParts_10_003 OpenDialog202_4(IReadOnlyList<DialogParts_10_003.TInfo> itemInfo, CbFuncBtEvent? func)
    {
        var rewards = new DialogParts_10_003().SetParam(itemInfo, func);
        OpenParts(Title("獲得ドロップアイテム"), rewards, OkButton());
        return rewards;
    }

    /// <summary>What the schools' crests have gained.</summary>
    public void OpenDialog202_7(DialogParts_30.TInfo[] infoList) =>
        OpenParts([Title("校章経験値"), .. infoList.Select(info => new DialogParts_30().SetParam(info)), Cross()]);

    /// <summary>The player's new level. It closes before it calls back.</summary>
    public void OpenDialog301_2(int oldLV, int oldPoint, int oldFollow, int newLV, int newPoint, int newFollow, CbFuncBtEvent? func) =>
        OpenParts(new DialogParts_17().SetParam(oldLV, oldPoint, oldFollow, newLV, newPoint, newFollow, func), OkButton());

    private static DialogPartsCenterBtSpLL Potion(string text, CbFuncBtEvent? func)
    {
        var held = ModelSupply.CreateModel(ApiCaller.Instance.cache.supplies ?? []).SupApMaxPotionCount;
        return Choice($"{text}  {held}個保持", PotionChoice, held == 0 ? null : func);
    }
}
