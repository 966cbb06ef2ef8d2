using static DialogDefine;
using static ParamUtility;

// The dialogs of photo studio, wardrobe, dye works and dye shop. Cancel and OK leave closing to their callbacks.
public sealed partial class DialogManager
{
    private const int PlacesPerPurchase = 5;

    /// <summary>Lets the player choose one of the photos, and what to do with it.</summary>
    public void OpenDialog801_2_3(
        IReadOnlyList<Texture> list, CbFuncBtEvent? retFunc, DialogParts_20_2.CbSetTexture? postFunc,
        DialogParts_20_2.CbSetTexture? twitterFunc, DialogParts_20_2.CbSetTexture? FaceBookFunc) =>
        OpenParts(Title("投稿先とスクリーンショットの選択"), new DialogParts_20_2().SetParam(list, retFunc, postFunc, twitterFunc, FaceBookFunc));

    /// <summary>The chosen photo. It calls back first, and then closes.</summary>
    /// <param name="folder">Where its file is; null if that could not be written.</param>
    public void OpenDialog801_2_4(Texture? tex, CbFuncBtEvent? func, string? folder = null) =>
        OpenParts(Title("投稿結果"), new DialogParts_04_part_001().SetParam(tex, func, folder), OkButton());

    public void OpenDialog802_2(CbFuncBtEvent? okFunc, CbFuncBtEvent? cancelFunc) =>
        OpenSelfClosing(Words("衣装が変更されています\n変更が破棄されますがよろしいですか？\n"), CancelAndOk(cancelFunc, okFunc));

    public void OpenDialogDyeSort(
        DialogParts_02_03.CbGetType getType, MaterialSort.FilterType filter, MaterialSort.SortType sort, CbFuncBtEvent? func) =>
        OpenParts(new DialogParts_02_03().SetParam(getType, filter, sort, func), OkButton());

    /// <summary>Asks before a piece is dyed.</summary>
    public void OpenDialog901_6(
        string itemName, IReadOnlyList<DialogParts_04_part_006.TInfo> list, CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc) =>
        OpenSelfClosing(
            new DialogParts_04_part_006().SetParam(itemName, $"{itemName} を染色します\nよろしいですか？", list), CancelAndOk(lfunc, rfunc));

    /// <param name="lfunc">Null switches the way to the room off.</param>
    public void OpenDialog901_7(string dyeText, CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc)
    {
        var ways = Pair("部屋へ", lfunc, "パレット対象選択\nに戻る", rfunc);
        ways.enableL = lfunc != null;
        OpenSelfClosing(Words($"{dyeText} を\n染色しました！\n"), ways);
    }

    /// <summary>Asks before a dye is bought.</summary>
    /// <param name="type">Coin or Diagram.</param>
    /// <param name="rfunc_notSell">Leads to the shop for jewels, when there are too few.</param>
    public void OpenDialog903_1_3(
        string itemName, string? image, eStrTxtIcon type, int money, int haveMoney,
        CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc, CbFuncBtEvent? rfunc_notSell)
    {
        var price = new Price(type, money, haveMoney);
        var question = new DialogPartsFooterParts();
        question.SetPartsTextLeftTop($"{GetCoinText(money)} で{itemName}\nを購入しますか？", type);
        OpenSelfClosing(Item(image), question, price.Row(), price.Buttons(lfunc, rfunc, rfunc_notSell));
    }

    public void OpenDialog903_1_4(string itemName, int oldHave, int newHave, string? image, CbFuncBtEvent? cfunc) =>
        OpenSelfClosing(Item(image), Words($"\n「{itemName}」の購入が完了しました\n所持数　{oldHave}　→　{newHave}\n"), OkButton(cfunc));

    public void OpenDialog903_1_7(CbFuncBtEvent? func) => OpenSelfClosing(
        Words("\n所持数が上限を超えているため\n商品はプレゼントボックスに送られます\n"),
        new DialogPartsFooterBtSpll { buttonNameC = "プレゼントボックスにいく", buttonLEventC = func },
        Cross());

    /// <summary>Asks before jewels are spent on other goods in the shop.</summary>
    public void OpenDialog903_1_8(
        int useJewel, int haveMoney, int count, CbFuncBtEvent? noFunc, CbFuncBtEvent? yesFunc, CbFuncBtEvent? notEnoughFunc)
    {
        var price = new Price(eStrTxtIcon.Diagram, useJewel, haveMoney);
        var question = new DialogPartsFooterPalette();
        question.SetParam($"{GetCoinText(useJewel)} を消費して商品を入れ替えますか？\n(あと{count}回入れ替えができます)", haveMoney, price.Left, price.Icon);
        OpenSelfClosing(question, price.Buttons(noFunc, yesFunc, notEnoughFunc));
    }

    public void OpenDialog903_3_5(string itemName, string? image, CbFuncBtEvent? func) =>
        OpenSelfClosing(Item(image), Words($"\n「{itemName}」を入手しました！\n"), OkButton(func));

    /// <summary>Offers a larger wardrobe for jewels.</summary>
    public void OpenDialogCheckAddCosMax(int haveValue, int value, CbFuncBtEvent? noFunc, CbFuncBtEvent? yesFunc, CbFuncBtEvent? notBuyFunc)
    {
        var price = new Price(eStrTxtIcon.Diagram, value, haveValue);
        OpenSelfClosing(
            Words($"\n{Jewel}を{GetCoinText(value)}個消費して衣装作成可能数を{PlacesPerPurchase}増やしますか？\n"),
            price.Row(),
            price.Buttons(noFunc, yesFunc, notBuyFunc));
    }

    public void OpenDialogResponceCosMax(int nowCount, int addCount, CbFuncBtEvent? func) =>
        OpenSelfClosing(Words($"\n最大所持数が増えました！\n所持数　{nowCount - addCount}　→　{nowCount}\n"), OkButton(func), Cross());

    private static DialogParts_04_part_005 Item(string? image) => new DialogParts_04_part_005().SetParam(null, image, null);

    /// <summary>What something costs, against what the player holds.</summary>
    private readonly record struct Price(eStrTxtIcon Icon, int Cost, int Held)
    {
        public int Left => Held - Cost;

        public DialogPartsFooterSujiChange Row() =>
            Left >= 0 ? Change(Icon, Held, Left) : new() { icon = Icon, param1 = GetCoinImageText(Held), param2 = null, text = "所持金がたりません" };

        /// <summary>Missing jewels can be bought; for missing coins OK is off.</summary>
        public DialogPartsFooter Buttons(CbFuncBtEvent? cancel, CbFuncBtEvent? pay, CbFuncBtEvent? getMore) =>
            Left < 0 && Icon == eStrTxtIcon.Diagram ? CancelAnd("課金通貨\n購入", cancel, getMore) : CancelAndOk(cancel, pay, Left >= 0);
    }
}
