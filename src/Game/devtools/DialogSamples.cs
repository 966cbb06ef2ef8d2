using VeskNetwork.Api;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static DialogDefine;
using static DialogManager;

/// <summary>Every dialog of the game, ready to be opened with made-up data.</summary>
/// <param name="heard">Is told the name of each callback that a dialog calls.</param>
public sealed partial class DialogSamples(DialogSampleData data, Action<string> heard)
{
    public static string LongText { get; } = string.Join("\n\n", Enumerable.Range(1, 12).Select(number =>
        $"第{number}条　放課後の過ごし方\n部室を使った人は、窓を閉め、机を元の場所に戻してから帰りましょう。おやつは分け合い、最後のひとつはじゃんけんで決めます。"));

    public (string Name, Action Open)[] All => [.. Builders, .. IDs.Select(id => ($"id {id}", (Action)(() => Dialogs.Open(id))))];

    /// <summary>Those that show the data, under their numbers or names. The ids have texts of their own.</summary>
    public (string Name, Action Open)[] Builders => [.. Texts, .. Presents, .. Quests, .. Badges, .. Costumes, .. Leftovers];

    private static DialogManager Dialogs => DialogManager.Instance;

    private CbFuncBtEvent Yes => Tell("yes");

    private CbFuncBtEvent No => Tell("no");

    private CbFuncBtEvent More => Tell("more");

    private (string, Action)[] Texts =>
    [
        ("Text", () => Dialogs.OpenText(IApiErrorScreen.Title, IApiErrorScreen.NotReachable, Yes)),
        ("Text long", () => Dialogs.OpenText("とても長い題でも、札は題に合わせてのびます", LongText, "やめる", No, "つづける", Yes)),
        ("Agreement", () => Dialogs.OpenDialogAgreement(LongText, Yes)),
        ("Agreement list", () => Dialogs.OpenDialogAgreement("法的表記", [new("利用規約", Yes), new("ライセンス", More)])),
        ("110_8", () => Dialogs.OpenDialog110_8("提供割合", data.Skill.Text)),
        ("Store", () => StoreQuestion.Ask(new("sample", "きんちゃく袋 500個", 1200), buys => heard(buys ? "yes" : "no"))),
    ];

    /// <summary>The parts that no builder and no id uses.</summary>
    private static (string, Action)[] Leftovers =>
    [
        ("Ornaments", () => Dialogs.OpenParts(
            new DialogPartsHeaderLeft(),
            new DialogPartsHeaderTitleSchool { TitleText = "放課後の購買部" },
            new DialogPartsFooterParts { text = "所持数　", textImg = "12" },
            new DialogPartsFooterLoad { rate = 0.42f },
            new DialogPartsHeaderBtQsTxt())),
        ("ViewItem01", () => Show(new DialogPartsCenterViewItem01())),
        ("ViewItem02", () => Show(new DialogPartsCenterViewItem02())),
        ("ViewItem04", () => Show(new DialogPartsCenterViewItem04())),
        ("ViewItem05", () => Show(new DialogPartsCenterViewItem05())),
        ("ViewItem06", () => Show(new DialogPartsCenterViewItem06())),
        ("FollowInfo", () => Show(new DialogParts_08_part_001())),
        ("List002", () => Show(new DialogParts_10_002())),
    ];

    /// <summary>What makes the open dialog look cramped: a window that had to be scaled down, texts and numbers that are cut off.</summary>
    public static IEnumerable<string> Cramped()
    {
        if (Dialogs.Window is not { } window) yield break;
        if (ShownParts.FindAll("Window/Base").Exists(body => body.Parent is { LocalScale.X: < 1 })) yield return "the window";
        foreach (var text in window.GetComponentsBelow<Text>().Where(text => !text.FitsItsBox)) yield return $"{text.Value}";
        foreach (var digits in window.GetComponentsBelow<SpriteStudioEngineCustomImageText>())
        {
            if (digits.text.Length > digits.limitNum) yield return digits.text;
        }
    }

    public void Open(string name) => Array.Find(All, sample => sample.Name == name).Open();

    private static void Show(DialogPartsBase part) =>
        Dialogs.OpenParts(part, new DialogPartsHeaderBtQs { txtIconType02 = eStrBtQsText.None });

    private CbFuncBtEvent Tell(string name) => () =>
    {
        heard(name);
        return true;
    };
}
