using static DialogDefine;
using static ParamUtility;

// The dialogs of badges and teams.
public sealed partial class DialogManager
{
    /// <summary>What an enhancement has brought.</summary>
    public void OpenDialog600_3_5(DialogParts_18.TInfo info) => OpenParts(new DialogParts_18().SetParam(info), OkButton());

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

    public void OpenDialogCharaRelease(string name) => OpenText("キャラクター解放", "キャラクターが解放されました\n", null);

    /// <summary>Pages of members, whose buttons are left to the screen.</summary>
    public void OpenDialog400_4_8(IReadOnlyList<DialogParts_05.PARAM> paramList, int count)
    {
        var (members, dots) = (new DialogParts_05().SetParam(paramList), new DialogPartsHeaderCenter { count = count });
        OpenParts(members, dots);
        members.pageIcon = dots.GetPageIcon();
    }
}
