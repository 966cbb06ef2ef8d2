using ZevLib;
using ZevLib.SpriteStudioEngine;
using static DialogDefine;
using static ImageEffectFade;

/// <summary>One button for each kind of dialog and for each screen effect.</summary>
public sealed class DialogsScreen : VeskSceneBase
{
    private const string Sweep = "rule_left_to_right";
    private const string Circle = "rule_circle";
    private const string Blinds = "rule_blinds";
    private const string StillPicture = "2DBg/bg2d_068";
    private const int Backgrounds = 8;
    private const float EffectSeconds = 0.8f;

    private static readonly Color Navy = new Color32(0x35, 0x43, 0x6F);

    /// <summary>For the parts that the manager has no builder for.</summary>
    private readonly DialogInstance ownWindow = new();

    private bool isBlurred;
    private bool showsStill;

    public static string LongText { get; } = string.Join("\n\n", Enumerable.Range(1, 12).Select(number =>
        $"第{number}条　放課後の過ごし方\n部室を使った人は、窓を閉め、机を元の場所に戻してから帰りましょう。おやつは分け合い、最後のひとつはじゃんけんで決めます。"));

    private static DialogManager Dialogs => DialogManager.Instance;

    private static ImageEffectManager Effects => ImageEffectManager.Instance;

    protected override void LoadEntry()
    {
        LoadUI("Dialogs", main: true);
        foreach (var picture in (string[])[Sweep, Circle, Blinds, StillPicture]) Load(picture, isBundle: true);
    }

    protected override void AlwaysUpdate() => ownWindow.Update();

    protected override void Term() => ownWindow.Close();

    protected override bool OnGUIEvent(EventInfo info)
    {
        switch (DialogPartsBase.ClickedButton(info))
        {
            case "BT_Short": Dialogs.OpenNotReady(); return true;
            case "BT_Titled": Dialogs.OpenText("通信エラー", "ネットワークに接続されていません", null); return true;
            case "BT_Question": Dialogs.OpenText("APの回復", "おにぎりを1個使って、APを60回復しますか？", "やめる", null, "回復する", null); return true;
            case "BT_Long": Dialogs.OpenText("とても長い題でも、札は題に合わせてのびます", LongText, null); return true;
            case "BT_Agreement": Dialogs.OpenDialogAgreement(LongText, Dialogs.CbEventClose); return true;
            case "BT_Chained": return CountDown(3);
            case "BT_Choices": ShowChoices(); return true;
            case "BT_Numbers": ShowNumbers(); return true;
            case "BT_Payment": ShowPayment(); return true;
            case "BT_Marked": ShowMarked(); return true;
            case "BT_Ornate": ShowOrnate(); return true;
            case "BT_Pages": ShowPages(); return true;
            case "BT_Store": StoreQuestion.Ask(new("sample", 1200), _ => { }); return true;
            case "BT_Menu": Show(new DialogPartsHeaderRight(), new MenuSample()); return true;
            case "BT_Fade": StartTask(CoverAndReveal(Color.White, rule: null)); return true;
            case "BT_Sweep": StartTask(CoverAndReveal(Navy, Sweep)); return true;
            case "BT_Circle": StartTask(CoverAndReveal(Navy, Circle)); return true;
            case "BT_Blinds": StartTask(CoverAndReveal(Navy, Blinds)); return true;
            case "BT_Blur": Effects.BackgroundBlur = isBlurred = !isBlurred; return true;
            case "BT_Shake": Shake(); return true;
            case "BT_Still": ToggleStill(); return true;
            case "BT_Background": NextBackground(); return true;
            default: return false;
        }
    }

    private static bool CountDown(int left)
    {
        Dialogs.OpenText("つづけて", left == 0 ? "これでおしまいです。" : $"あと{left}回つづきます。", left == 0 ? null : () => CountDown(left - 1));
        return true;
    }

    private static void ShowChoices() => Dialogs.OpenDialogAgreement("AP回復",
    [
        new($"{GameSettings.PaidCurrencyName}を消費する", () => CountDown(0)),
        new("AP全回復薬を消費する  0個保持", null),
    ]);

    private static void NextBackground() => BackgroundManager.Instance.BuildBG(BackgroundManager.Instance._m_bg_id % Backgrounds + 1, null);

    private static void Shake()
    {
        Effects.ShakeCamera(VeskDefine.CAMERA_TYPE.BG, EffectSeconds);
        Effects.ShakeCamera(VeskDefine.CAMERA_TYPE.UI, EffectSeconds);
    }

    private void ShowNumbers()
    {
        ownWindow.Setup("売却", eTxtIcon.None, BtBatsu: true, [eCT.Parts, eCT.Suji, eCT.Suji, eCT.Load], eBT.Qs, "キャンセル", "OK");
        ownWindow.SetPartsTextC(0, "バッジを3個売却しますか？", title: false);
        ownWindow.SetSujiParam(1, eStrTxtIcon.Coin, "128_500", "130_000", null, eStrParaIcon.Up);
        ownWindow.SetSujiParam(2, eStrTxtIcon.Diagram, "80", null, "所持金がたりません", eStrParaIcon.None);
        ownWindow.SetLoadParam(3, 0.42f);
        ownWindow.eventCallback = CloseOnAnyButton;
        ownWindow.Open();
    }

    private void ShowPayment() => Show(
        new DialogPartsFooterPalette
        {
            q_text = "50 を消費して商品を入れ替えますか？\n(あと3回入れ替えができます)",
            oldMoney = 1250,
            newMoney = 1200,
            icon = eStrTxtIcon.Diagram,
        },
        new DialogPartsHeaderBtQsTxt { txtIconType02 = $"{GameSettings.PaidCurrencyName}\n購入" });

    private void ShowMarked() => Show(
        new DialogPartsHeaderIcon { IconType = eTxtIcon.Clear },
        new DialogPartsFooterParts { text = "このルートに進みますか？", title = false },
        new DialogPartsHeaderBtCommon { buttonName = "プレゼントボックス" });

    private void ShowOrnate() => Show(
        new DialogPartsHeaderLeft(),
        new DialogPartsHeaderTitleSchool { TitleText = "放課後の購買部" },
        new DialogPartsFooterParts
        {
            text = "300 で桜色の染料\nを購入しますか？",
            center = DialogPartsFooterParts.TEXT_TYPE.LEFT_TOP,
            icon = eStrTxtIcon.Coin,
            title = false,
        },
        new DialogPartsFooterParts { text = "所持数　", textImg = "12" },
        new DialogPartsFooterBtSpll { buttonNameC = "プレゼントボックスにいく" });

    private void ShowPages()
    {
        var dots = new DialogPartsHeaderCenter { count = 4 };
        Show(dots, new DialogPartsFooterParts { text = "四ページのうちの、一ページめです。", title = false }, new DialogPartsHeaderBtQs());
        dots.GetPageIcon()?.CreateItem(dots.count, SpriteStudioEngineCustomPageIcon.ItemEvent.Create, null);
        dots.GetPageIcon()?.SettingPage(0);
    }

    private void Show(params DialogPartsBase[] parts)
    {
        ownWindow.Setup(parts, CloseOnAnyButton);
        ownWindow.Open();
    }

    private bool CloseOnAnyButton(EventInfo info)
    {
        if (DialogPartsBase.ClickedButton(info) == null) return false;
        ownWindow.Close();
        return true;
    }

    private void ToggleStill() =>
        Effects.Still.Play(ImageEffectStill.StillType.Normal, GetResourceSprite(StillPicture), EffectSeconds, showsStill = !showsStill);

    private IEnumerator CoverAndReveal(Color color, string? rule)
    {
        var picture = GetResourceTexture(rule);
        Effects.Fade.PlayFade(0, 1, EffectSeconds, FadeTarget.Scene, FadeType.Fade_Custom_, color, picture);
        yield return Wait.Until(() => !Effects.Fade.isSceneFade);
        Effects.Fade.PlayFade(1, 0, EffectSeconds, FadeTarget.Scene, FadeType.Fade_Custom_, color, picture);
    }

    /// <summary>The main menu's grid, filled with made-up values.</summary>
    private sealed class MenuSample : DialogPartsCenter
    {
        private static readonly int[] Cells = [0, 1, 2, 4, 5, 6, 8, 10, 12, 13, 14, 15, 16, 17, 19, 21, 22];

        public override int DialogID => 27;

        public override string TagName => "Menu";

        public override void Build()
        {
            _m_tagMgr.SetText("Text", "Text_UserName", "ゆうき");
            for (var i = 0; i < Cells.Length; i++)
            {
                _m_tagMgr.SetImageCellBt($"BT_Menu_{i / 6}{i % 6}", "menu_tx", Cells[i]);
                _m_tagMgr.SetImageCellBt($"BT_Menu_{i / 6}{i % 6}", "menu_icon", Cells[i]);
            }

            _m_tagMgr.SetButtonChildActive("BT_Menu_05", "ICON", "Num", true);
            _m_tagMgr.SetButtonActive("BT_Menu_25", false);
            base.Build();
        }
    }
}
