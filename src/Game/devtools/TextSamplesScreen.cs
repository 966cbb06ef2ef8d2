/*
 * Shows sample texts with ruby, nested colours and awkward line ends on cards in three columns.
 * The method onInit builds the page with its bar and cards and collects the text components in a
 * list, and OnGUIEvent goes through that list to start each text afresh. The page hangs below the
 * UI layer's root and not below this object, so OnDestroyed has to remove it.
 */
using ScenarioWriter.Brelk.Components;
using ZevLib;

/// <summary>A dozen texts that are hard to set, in boxes fourteen letters wide. A press lets them appear again.</summary>
public sealed class TextSamplesScreen : SceneRootBase
{
    /// <summary>
    /// A line of fourteen letters thus takes 0.7 seconds.
    /// </summary>
    private const float SecondsPerLetter = 0.05f;

    private static readonly Color Ink = new Color32(0x35, 0x32, 0x4A);
    private static readonly Color SoftInk = new Color32(0x6B, 0x64, 0x78);

    /// <summary>
    /// Twelve samples fill four rows of three, and a thirteenth would open a fifth row at y -386.
    /// The two about fitting have exactly fourteen and fifteen characters, so a change of wording
    /// spoils them. The player's name contains a tag on purpose: escaped, it must appear as plain
    /// letters.
    /// </summary>
    private static readonly (string Caption, string Text)[] Samples =
    [
        ("短い字に長いルビ", "<ruby=こころざし>志</ruby>は高く、と先生は言った。たしかに<ruby=うけたまわ>承</ruby>りました。"),
        ("長い語に短いルビ", "<ruby=ソリュメア>潮見坂学園</ruby>の<ruby=きょう>今日</ruby>の空は、青く<ruby=す>澄</ruby>みわたっていた。"),
        ("行末のルビ", "坂をのぼりきると、そこには<ruby=あじさい>紫陽花</ruby>が咲いていた。"),
        ("ルビのあとの句点", "ふたりで見あげたのは、あの<ruby=そら>空</ruby>。夏がはじまる。"),
        ("色と大きさの入れ子", "<color=#2E6F9E>海の<size=30>向<color=#C2412D>こう</color></size>まで</color>、<size=18>そっと</size>"
            + "<ruby value='とど' color='#C2412D'>届</ruby>け。"),
        ("かっこの中のかっこ", "「あの子ね、小さな声でね、『ありがとう』って言ったの」"),
        ("半角と全角", "Lv.12になったよ！　ＡＰも50回復、ﾗｯｷｰ♪ (18:30まで)"),
        ("めずらしい字", "草<ruby=なぎ>彅</ruby>さんと<ruby=たか>髙</ruby>橋さんは、<ruby=ばら>薔薇</ruby>と<ruby=レモン>檸檬</ruby>がお好き。"),
        ("ちょうど入る", "あしたも、きっと晴れますね。"),
        ("一字だけ入らない", "あしたも、きっと晴れますよね。"),
        ("小さな字と長音", "ねえ、放課後にみんなでパーティーしない？　……だめ？"),
        ("プレイヤーの名前", $"<color=#2C7A62>{TextMarkup.Escape("<size=99>&ゆう")}</color>さん、おかえり。今日はどうだった？"),
    ];

    private readonly List<ScenarioWriterText> texts = [];
    private GameObject page = null!;

    protected override SceneBase? CreateSceneSubName(int subID) => null;

    protected override void onInit()
    {
        page = Picture(LayerManager.Instance.GetLayerRoot(VeskDefine.Layer.UI), "ui_paper", Vector2.Zero, Canvas.Size);
        var bar = Picture(page, "ui_bar", new Vector2(0, 280), new Vector2(1136, 80));
        Label(bar, new Text { Value = "文字組みの見本", FontSize = 28, Style = FontStyle.Bold, Alignment = TextAlignment.MiddleLeft }, y: 14);
        Label(bar, new Text { Value = "画面を押すと、一文字ずつ表示します", FontSize = 20, Alignment = TextAlignment.MiddleRight }, y: 14);
        foreach (var (index, sample) in Samples.Index()) AddCard(index, sample.Caption, sample.Text);
        EventActive = true;
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // Only the release counts, so one press restarts the texts once. Other events are left to
        // whoever comes next.
        if (info.type != EventTrigger.Type.PointerUp) return false;
        foreach (var text in texts) text.ShowText(text.Text, SecondsPerLetter);
        return true;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        page?.Destroy();
    }

    /// <summary>
    /// Returns the object and not the image, so that it can serve as the parent of what is placed
    /// on it.
    /// </summary>
    private static GameObject Picture(GameObject parent, string name, Vector2 at, Vector2 size) =>
        new GameObject(name, parent) { Size = size, AnchoredPosition = at }
            .AddComponent(new Image { Sprite = Host.Current.BuiltIn.Load<Sprite>(name) }).GameObject;

    /// <summary>
    /// The label is 38 units narrower than its parent: on a card of 374 that makes 336, the same
    /// width as the sample's box.
    /// </summary>
    private static void Label(GameObject parent, Text text, float y) =>
        new GameObject("Label", parent) { Size = new Vector2(parent.Size.X - 38, 32), AnchoredPosition = new Vector2(0, y) }
            .AddComponent(text);

    private void AddCard(int index, string caption, string text)
    {
        // Index 4 gives row 1 and column 1, which is x 0 and y 40. The middle column is the
        // centre, and rows go downwards.
        var (row, column) = Math.DivRem(index, 3);
        var card = Picture(page, "ui_card", new Vector2((column - 1) * 374, 182 - row * 142), new Vector2(374, 142));
        Label(card, new Text { Value = caption, FontSize = 16, Color = SoftInk, Alignment = TextAlignment.MiddleLeft }, y: 47);
        // The width of 14 * 24 is 336 units, room for fourteen letters of 24 units each.
        texts.Add(new GameObject("Sample", card) { Size = new Vector2(14 * 24, 84), AnchoredPosition = new Vector2(0, -15) }
            .AddComponent(new ScenarioWriterText { Text = text, Color = Ink, IsLineHeightFixed = true, LineHeight = 1.65f }));
    }
}
