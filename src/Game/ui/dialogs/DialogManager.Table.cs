/*
 * Maps dialog ids to delegates that set up the matching dialog on the manager. Open hands its id
 * to SetupByID, which runs the delegate found in Table and reports whether there was one; Open
 * then shows the window. Plain text dialogs are described through Shorthand and its variants
 * Question, Notice and Sheet, and those with a special body through WithCross or WithQuestion.
 * Other rows call the same methods that code with real values uses, passing fixed sample numbers
 * or null callbacks.
 */
using static DialogDefine;
using SetUp = System.Action<DialogManager>;

// The dialogs that screens open by id. They carry no callbacks: the screen answers their buttons by name, and closes them.
public sealed partial class DialogManager
{
    /// <summary>
    /// Built once, when the type is initialised, but it holds delegates, so no dialog part is made
    /// until its id is opened. An id listed twice makes ToDictionary throw during that
    /// initialisation, which leaves the whole class unusable, so check the ids inside multi-id rows
    /// too when adding one.
    /// </summary>
    private static readonly Dictionary<string, SetUp> Table = ById(
        ("104_3", Sheet("受取リストを表示します", title: "受取履歴表示")),
        ("104_4", Notice("プレゼントを受け取りました！")),
        ("104_5", Shorthand(
            "プレゼントボックスの所持上限が近いです\n\nプレゼントボックスに保存されているプレゼントが\n450件以上になりました\n500件を超えると古いものから順番に削除されてしまいます",
            eBT.Cmn001, "プレゼントボックス", cross: true)),
        ("110_8", dialogs => dialogs.OpenDialog110_8("特定商取引法に基づく表示", VeskStringDefine.GetLawInfoText())),
        ("114_1", dialogs => dialogs.SetupTemplate("UI/SpriteStudio/114_1_PatternShop/114_1_PatternShop")),
        ("200_5", Shorthand("クエスト進行中に中断されたデータがあります\nデータを読み込んで前回の続きから\n再開しますか？", eBT.SpS, "最初から", "再開する")),
        ("200_6", Shorthand("連れていく助っ人の選択ダイアログ", eBT.Qs, "決定")),
        ("200_7", Question("このクエストを始めます\nよろしいですか？")),
        ("200_8", WithCross(() => new DialogParts_22())),
        ("200_9", Notice("園枝学院の校章\nレアアイテムドロップ率が5%上昇")),
        ("200_10", dialogs => dialogs.OpenDialog200_10(100, 86, 33, 50, null)),
        ("200_11", dialogs => dialogs.OpenDialog200_11()),
        ("201_2", Sheet("ドロップ確認ダイアログ")),
        ("201_3", Question("クエストから撤退しますか？\n獲得した宝箱は全て破棄されます\n消費されたAPは回復しません")),
        ("201_4", Question("クエストを中断しますか？\n(獲得アイテム等の進行状況は保存されます)")),
        ("201_5", Shorthand("このルートに進みますか？", eBT.Qs, "キャンセル", "OK", icon: eTxtIcon.Clear)),
        ("201_6", Sheet("分岐条件\n・みさきがレア以上のバッジを装備している\n・みさきの親密度が50より高い", title: "１　立ち入り禁止区域/二つの影")),
        ("201_7", Notice("写真がアルバムに追加されました")),
        ("201_8", Sheet("チーム編成確認ダイアログ")),
        ("201_9", Question("探索ポイントが不足しています\n課金通貨を消費して探索ポイントを回復しますか？\n\n消費額", rows: [eCT.Parts, eCT.Parts])),
        ("202_4", Notice("(初クリア報酬を受け取れるのは1回だけです)\n(アイテムはプレゼントボックスに送られます)", title: "獲得ドロップアイテム")),
        ("202_5", Shorthand("(助っ人ユーザーフォロー追加確認ダイアログ)", eBT.SpS, "フォローしない", "フォローする")),
        ("203_7", Question("シーンをスキップします。\nよろしいですか\n(選択肢がある場合は次の選択肢までスキップします)", title: "スキップ")),
        ("400_1_4", Question("チームメンバーとバッジ装備を\n最強の組合せにしますか。\n\nよろしいですか？")),
        ("400_1_5", SaveOrLoad(
            "現在のチーム編成と　チームメンバーに\nセット中のバッジをまとめて保存します", "チームの保存",
            "保存されているチーム編成とバッジを\nまとめて読み込みます", "チームの読み込み")),
        ("400_1_6_Save 400_2_6_Save", WithCross(() => new DialogParts_03 { TitleText = "どちらにチームを保存しますか？" })),
        ("400_1_6_Load 400_2_6_Load", WithCross(() => new DialogParts_03 { TitleText = "どのチームを読み込みますか？" })),
        ("400_1_7", Sheet("キャラクターのプロフィールを表示します")),
        ("400_2_3 400_2_4", Question("チームメンバーを確定します\nよろしいですか？")),
        ("400_2_5", WithQuestion(() => new DialogPartsCenterFilter02())),
        ("400_4_4 400_5_5 600_2_2 600_3_3 600_4_3", WithQuestion(() => new DialogPartsCenterFilter01())),
        ("400_4_5 400_5_6", Question("装備バッジを\n最強の組合せにします\nよろしいですか？")),
        ("400_4_6 400_5_4", Question("装備バッジを決定します\nよろしいですか？")),
        ("400_4_7 400_5_7 400_5_8", Question("装備バッジが変更されています\n変更が破棄されますがよろしいですか？")),
        ("400_4_8 600_2_3", Question("絞り込みメンバー")),
        ("600_3_4", Question("バッジ強化内容の確認\nよろしいですか？")),
        ("600_3_5", Notice(null, title: "強化LVアップ！", rows: [eCT.Suji])),
        ("600_3_6", Question("バッジ売却画面に移動します\n\nよろしいですか？")),
        ("600_4_4", Question("以下のバッジを売却します\nバッジ売却内容の確認\nよろしいですか？", rows: [eCT.Parts, eCT.Suji])),
        ("600_4_5", Notice("売却対象に保護されたバッジが含まれています\n")),
        ("600_4_6", Notice("売却しました！\n", rows: [eCT.Parts, eCT.Suji])),
        ("600_4_7", Question("バッジ強化画面に移動します\n\nよろしいですか？")),
        ("600_5_1", Shorthand("タブ付きのバッジの詳細を表示します", eBT.Qs, "ホロ変更", cross: true)),
        ("600_5_2", Shorthand("バッジの詳細を表示します", eBT.Qs, "ホロ変更", cross: true)),
        ("600_5_3", Question("適用するホロを選択してください")),
        ("601_1", Notice("「〇〇〇〇〇〇」(Lv.1)を入手\n収束されてランクアップしました！")),
        ("802_8", SaveOrLoad(
            "現在のコーディネートの状態を\nまとめて保存します", "コーディネートの保存",
            "保存されているコーディネートを\nまとめて読み込みます", "コーディネートの読み込み")),
        ("999_001", dialogs => dialogs.OpenDialogAgeSelect(null, null)),
        ("999_002", dialogs => dialogs.OpenDialogPayInfomation(100, 200)),
        ("999_998", Error("レベルを上げることができません　：　レベルが最大値です")),
        ("999_999", Error("レベルを上げることができません　：　所持金が足りません")),
        ("9999998", Error("エラーが発生しました")),
        ("9999999", WithCross(() => new DialogParts_03())));

    /// <summary>Every id that <see cref="Open"/> knows.</summary>
    public static IEnumerable<string> IDs => Table.Keys;

    private bool SetupByID(string? dialogID)
    {
        // Null is tested first because a dictionary lookup throws on a null key. Returning before
        // any set-up leaves the shown dialog untouched, and false keeps Open from showing it
        // again.
        if (dialogID == null || !Table.TryGetValue(dialogID, out var setUp)) return false;
        setUp(this);
        return true;
    }

    private void SetupTemplate(string path)
    {
        // When the load gives null, Setup is skipped and the instance keeps what it had.
        if (Host.Current.BuiltIn.Load<GameObject>(path) is { } template) _m_instance.Setup(template);
    }

    /// <summary>
    /// One row can serve several ids, separated by single spaces: "400_2_3 400_2_4" becomes two
    /// keys that share one delegate. A doubled space would add an empty string as a key.
    /// </summary>
    private static Dictionary<string, SetUp> ById(params (string IDs, SetUp SetUp)[] rows) =>
        rows.SelectMany(row => row.IDs.Split(' ').Select(id => (id, row.SetUp))).ToDictionary();

    private static SetUp Question(string text, string? title = null, eCT[]? rows = null) =>
        Shorthand(text, eBT.Qs, "キャンセル", "OK", title, rows);

    /// <summary>
    /// Uses the same button kind as Question; the null second label is what marks it as having OK
    /// alone.
    /// </summary>
    private static SetUp Notice(string? text, string? title = null, eCT[]? rows = null) => Shorthand(text, eBT.Qs, "OK", null, title, rows);

    /// <summary>Has a cross and no other button.</summary>
    private static SetUp Sheet(string text, string? title = null) => Shorthand(text, eBT.None, title: title, cross: true);

    /// <summary>
    /// Goes through OpenText, so unlike the Shorthand rows it closes itself when OK is clicked,
    /// without help from the screen.
    /// </summary>
    private static SetUp Error(string text) => dialogs => dialogs.OpenText("エラー", text, null);

    /// <summary>
    /// The save text belongs to the button labelled by bt_text_U, the load text to the one labelled
    /// by bt_text_L.
    /// </summary>
    private static SetUp SaveOrLoad(string saveText, string save, string loadText, string load) =>
        WithCross(() => new DialogParts_09 { text_H = saveText, bt_text_U = save, text_F = loadText, bt_text_L = load });

    /// <summary>
    /// Takes a factory, not a finished part, so each opening gets a new body and nothing carries
    /// over from the last one.
    /// </summary>
    private static SetUp WithCross(Func<DialogPartsContent> body) => dialogs => dialogs._m_instance.Setup([body(), Cross()]);

    /// <summary>
    /// CancelAndOk is called without arguments, so both buttons lack callbacks and OK is enabled.
    /// </summary>
    private static SetUp WithQuestion(Func<DialogPartsContent> body) => dialogs => dialogs._m_instance.Setup([body(), CancelAndOk()]);

    /// <summary>
    /// Returns a delegate that captures these arguments; they are applied on each opening. A rows
    /// array that is passed in is therefore shared by all openings of that id.
    /// </summary>
    private static SetUp Shorthand(
        string? text, eBT buttons, string? first = null, string? second = null,
        string? title = null, eCT[]? rows = null, bool cross = false, eTxtIcon icon = eTxtIcon.None) => dialogs =>
    {
        // Without rows the dialog gets a single Parts row, which is where the text goes.
        dialogs._m_instance.Setup(title, icon, cross, rows ?? [eCT.Parts], buttons, first, second);
        // Has to follow Setup, which lays out the rows. The text goes into row 0, so a row list
        // with a text needs eCT.Parts first, as in 600_4_4; 600_3_5 starts with Suji and passes
        // null.
        dialogs._m_instance.SetPartsTextC(0, text, title: false);
    };
}
