/*
 * Builds the questions asked before kits are turned into clothes, thrown away or sold, and the
 * notices shown afterwards. Callers pass the one total they have, and CountFrom, CountTo or Sold
 * works out the other from it and from the list length or the price. Nothing here changes a count
 * or a balance, so the numbers are only as right as the caller's total.
 */
using static DialogParts_08_part_003.PARAM_TYPE;
using KitList = DialogParts_08_part_003;
using Kits = System.Collections.Generic.IReadOnlyList<UIStatusAllParamList018.TInfo>;

// Making clothes from kits, throwing them away and selling kits. A question leaves closing to its callbacks; a result closes first.
public sealed partial class DialogManager
{
    public void OpenDialog902_6(int oldCreateCount, Kits infoList, CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc) =>
        OpenSelfClosing(CountFrom(oldCreateCount, infoList.Count, "着を作成しますか？", infoList), CancelAndOk(lfunc, rfunc));

    public void OpenDialog902_7(int newCreateCount, Kits infoList, CbFuncBtEvent? cfunc) =>
        OpenSelfClosing(CountTo(newCreateCount, infoList.Count, "着を作成しました", infoList), OkButton(cfunc));

    /// <summary>
    /// The list length goes in negated, so 10 clothes and 3 kits read 10 → 7.
    /// </summary>
    public void OpenDialog902_11(int oldCreateCount, Kits infoList, CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc) =>
        OpenSelfClosing(CountFrom(oldCreateCount, -infoList.Count, "点を破棄しますか？", infoList), CancelAndOk(lfunc, rfunc));

    /// <param name="oldCreateCount">The count now, after throwing away.</param>
    public void OpenDialog902_12(int oldCreateCount, Kits infoList, CbFuncBtEvent? cfunc) =>
        OpenSelfClosing(CountTo(oldCreateCount, -infoList.Count, "点を破棄しました", infoList), OkButton(cfunc));

    public void OpenDialog902_13(int sellMoney, int oldMoney, Kits infoList, CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc) =>
        OpenSelfClosing(Sold("点を売却しますか？", infoList, sellMoney, oldMoney), CancelAndOk(lfunc, rfunc));

    /// <summary>
    /// The text counts the whole list as rare, so pass only the rare kits, not all that are being
    /// sold.
    /// </summary>
    public void OpenDialog902_14(Kits infoList, CbFuncBtEvent? lfunc, CbFuncBtEvent? rfunc) => OpenSelfClosing(
        new KitList().SetParam(NotMoney2, $"売却対象にレア作成キットが{infoList.Count}点含まれています", "それでも売却しますか？", infoList),
        CancelAndOk(lfunc, rfunc));

    /// <summary>
    /// newMoney already includes the sale. With sellMoney 300 and newMoney 1300 the balance before
    /// is 1000, which makes Sold show the same figures as the question did.
    /// </summary>
    public void OpenDialog902_15(int sellMoney, int newMoney, Kits infoList, CbFuncBtEvent? cfunc) =>
        OpenSelfClosing(Sold("点を売却しました", infoList, sellMoney, newMoney - sellMoney), OkButton(cfunc));

    private static KitList CountFrom(int before, int change, string question, Kits kits) =>
        new KitList().SetParam(NotMoney2, $"{kits.Count}{question}", CountLine(before, before + change), kits);

    /// <summary>
    /// Works backwards from the count after the change: after 7 with change -3 gives 7 - (-3) = 10,
    /// so the line reads 10 → 7.
    /// </summary>
    private static KitList CountTo(int after, int change, string result, Kits kits) =>
        new KitList().SetParam(NotMoney1, $"{kits.Count}{result}", CountLine(after - change, after), kits);

    private static string CountLine(int before, int after) => $"衣装作成数　{before}　→　{after}";

    /// <summary>
    /// Here before is the balance without the sale, and the new balance is before + price.
    /// </summary>
    private static KitList Sold(string words, Kits kits, int price, int before) =>
        new KitList().SetParam(Money, $"{kits.Count}{words}", "", kits).SetMoney(price, before + price, before);
}
