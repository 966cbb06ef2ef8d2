using static DialogDefine;
using static ParamUtility;

// The dialogs of badges and teams.
public sealed partial class DialogManager
{
    /// <summary>The badges of a draw. It closes before it calls back.</summary>
    public void OpenDialog350_3(IReadOnlyList<UIStatusAllParamBadge.TInfo> listInfo, CbFuncBtEvent? func) =>
        OpenParts(new DialogParts_28().SetParam(listInfo, func), OkButton());

    /// <summary>The three saved teams. Their cards and the cross are left to the screen.</summary>
    public void OpenDialob400_1_6(IReadOnlyList<UIStatusTeam001.TInfo> paramList, bool isSave) =>
        OpenParts(new DialogParts_03 { TeamParams = paramList, TitleText = isSave ? "どちらにチームを保存しますか？" : "どのチームを読み込みますか" }, Cross());

    /// <summary>A badge's details.</summary>
    /// <param name="cbFunc">Changes the lock of <paramref name="info"/>.</param>
    public void OpenDialog600_5_2(UIStatusAllParamBadge.TInfo info, DialogParts_08_part_002.TInfo dialogInfo, CbFuncBtEvent? cbFunc) =>
        OpenParts(new DialogParts_08_part_002().SetParam(info, dialogInfo, cbFunc), Cross());

    /// <summary>Asks before an enhancement. Cancel closes it; OK leaves that to the callback.</summary>
    /// <param name="spend">The cost, as a negative number.</param>
    public void OpenDialog600_3_4(UIStatusAllParamBadge.TInfo info, int newLv, int coin, int spend, CbFuncBtEvent? cbRightFunc) =>
        OpenParts(new DialogParts_04_part_002().SetParam(info, newLv, coin, spend, cbRightFunc), CancelAndOk());

    /// <summary>What an enhancement has brought.</summary>
    public void OpenDialog600_3_5(DialogParts_18.TInfo info) => OpenParts(new DialogParts_18().SetParam(info), OkButton());

    /// <summary>Asks before a sale. Its buttons leave closing to their callbacks.</summary>
    public void OpenDialog600_4_4(
        int money, int addMoney, IReadOnlyList<UIStatusAllParamBadge.TInfo> infos, CbFuncBtEvent? rfunc, CbFuncBtEvent? lfunc) =>
        OpenParts(new DialogPartsCenterViewItem03().SetParam(new(money, addMoney, infos), NotMoneyState: false), CancelAndOk(lfunc, rfunc));

    /// <summary>The protected badges that stand in the way of a sale. Its button leaves closing to the callback.</summary>
    public void OpenDialog600_4_5(IReadOnlyList<UIStatusAllParamBadge.TInfo> infos, CbFuncBtEvent? cfunc) =>
        OpenParts(new DialogPartsCenterViewItem03().SetParam(new(0, 0, infos), NotMoneyState: true), OkButton(cfunc));

    /// <summary>What a sale has brought. Its button leaves closing to the callback.</summary>
    public void OpenDialog600_4_6(int newMoney, int addMoney, CbFuncBtEvent? func)
    {
        var coins = new DialogPartsFooterSujiChange();
        coins.SetSujiParam(eStrTxtIcon.Coin, GetCoinImageText(newMoney - addMoney), GetCoinImageText(newMoney), null, eStrParaIcon.Up);
        var title = new DialogPartsHeaderTitleSchool { TitleText = $"売却しました！\n\n売却額　{GetCoinText(addMoney)}", TitleBG = false };
        OpenParts(title, coins, OkButton(func));
    }

    /// <summary>A badge has come a second time, and made the first one stronger.</summary>
    public void OpenDialog600_4_6(string name, int level, int syusoku, int addHp, int addAtk) =>
        OpenText("収束", $"「{name}」(Lv.{level})を入手\n収束 +{syusoku}　HP +{addHp}　ATK +{addAtk}", null);

    /// <summary>Filter and order of a list of badges. OK applies them and closes it before it calls back.</summary>
    /// <param name="data">Who wears what; null for the team in use.</param>
    public void OpenDialogSort(BadgeDragDropEvent ddEvent, CbFuncBtEvent? func, Localdata.LocalDataSet? data) =>
        OpenParts(new DialogParts_02().SetParam(ddEvent, func, data), OkButton());

    public void OpenDialogCharaRelease(string name) => OpenText("キャラクター解放", "キャラクターが解放されました\n", null);

    /// <summary>Pages of members, whose buttons are left to the screen.</summary>
    public void OpenDialog400_4_8(IReadOnlyList<DialogParts_05.PARAM> paramList, int count)
    {
        var (members, dots) = (new DialogParts_05().SetParam(paramList), new DialogPartsHeaderCenter { count = count });
        OpenParts(members, dots);
        members.pageIcon = dots.GetPageIcon();
    }
}
