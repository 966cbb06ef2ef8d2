/*
 * Builds the lists of motion ids, with the labels and categories that writers see beside them.
 * Numbers, given singly or as ranges from Tens, become ids through Named, while CategoryOf and
 * LabelOf lead from an id back to its texts. Lists that need Words are filled on first use, the
 * others when the class is initialised.
 */
namespace CutSceneMaker;

// Each list of motions begins with "keep what plays" and "let go of the layer".
public static partial class VisualEditorData
{
    private const string Keep = "前の動作を引き継ぐ";
    private const string KeepMotion = "前のモーションを引き継ぐ";
    private const string Release = "ブレンド解除";
    private const string Other = "その他";
    private const string Stance = "武器構え";

    /// <summary>The numbers of the <c>motion_pos_</c> rows in each category. Those that are named nowhere are others.</summary>
    private static readonly (string Tag, int[] Numbers)[] Categories =
    [
        ("立ちポーズ", [10, 20, 30, 40, 100, 300, 350, .. Enumerable.Range(40000, 7), 40009]),
        (Other, []),
        ("挨拶　誘う", [120, 130, .. Tens(470, 520)]),
        ("喜", [190, 200, .. Tens(560, 600)]),
        ("怒", [460, 690]),
        ("悩む", [150, .. Tens(730, 770), .. Tens(1040, 1060)]),
        ("哀", [160, 400, 410, 550, .. Tens(780, 810), 1070]),
        ("驚く", [210, 820]),
        ("褒める", [.. Tens(860, 900)]),
        ("同意", [140]),
        ("否定", [430, .. Tens(950, 980)]),
        ("生活", [60, 110, 1020, 1030, 370, 380]),
        ("戦闘", [450, 451, .. Tens(650, 680), .. Tens(700, 720), 1080, 1090, 1110, 1120]),
        ("渡す　受け取る", [.. Tens(990, 1010)]),
        (Stance, [20010, 20020, 20021, 20022, .. Tens(20030, 20170), .. Tens(21010, 21040)]),
        ("使用禁止", [420]),
    ];

    /// <summary>
    /// Categories has to stay above this and the other eager lists, because static initialisers run
    /// in the order of the text.
    /// </summary>
    public static IReadOnlyList<string> MotionTagList { get; } = [Keep, Release, .. Categories.Select(category => category.Tag)];

    /// <summary>Talks in VR name a motion by its place in this list, so its order never changes.</summary>
    public static IReadOnlyList<string> MotionID_Full { get; } =
    [
        "None", "blendOff",
        .. Poses([.. Tens(10, 60), .. Tens(100, 160), .. Tens(190, 210), .. Tens(300, 330), 350, .. Tens(370, 430), 450, 451]),
        .. Poses([.. Tens(460, 1090), 1110, 1120, .. NumbersOf(Stance), .. Enumerable.Range(40000, 7), 40009]),
        .. Acts(Tens(330, 360)),
    ];

    public static IReadOnlyList<string> MotionName_Full => field ??= [KeepMotion, Release, .. MotionID_Full.Skip(2).Select(LabelOf)];

    public static IReadOnlyList<string> MotionTag_Full { get; } = [KeepMotion, Release, .. MotionID_Full.Skip(2).Select(CategoryOf)];

    /// <summary>
    /// 5 stands before 4 and 9 before 8 because MotionName_Head, matched by index, names right
    /// before left.
    /// </summary>
    public static IReadOnlyList<string> MotionID_Head { get; } =
        ["None", "blendOff", .. Named("head", [1, 2, 3, 5, 4, 6, 7, 9, 8, 10, 11, 12, 13, 14, 15])];

    public static IReadOnlyList<string> MotionName_Head { get; } =
    [
        Keep, Release, "正面", "少し上", "少し下", "少し右", "少し左", "上", "下", "右", "左",
        "斜め右上", "斜め左上", "斜め右下", "斜め左下", "首を右に傾ける", "首を左に傾ける",
    ];

    public static IReadOnlyList<string> MotionID_Arm { get; } = ["None", "blendOff", .. Poses(Tens(300, 410))];

    public static IReadOnlyList<string> MotionName_Arm { get; } =
    [
        Keep, Release, "腕を組む", "手を差し出す", "手を差し出す", "指をさす", "腹をさする", "両手を体の前で組む", "やれやれのポーズ",
        "手を叩く", "手を叩く", "片手で指を一本立てる", "片手を口にあてる", "片手を胸にあてる",
    ];

    /// <summary>The older list. One id stands in it twice, so from there on <see cref="MotionName"/> is a row ahead.</summary>
    public static IReadOnlyList<string> MotionID { get; } =
    [
        "None", "blendOff",
        .. Acts([.. Tens(10, 320), .. Tens(320, 360), .. Tens(10010, 10040), .. NumbersOf(Stance).Concat([20161, 21011]).Order()]),
        .. Poses(Tens(10, 440)),
    ];

    /// <summary>
    /// Skip(3) passes the two fixed rows and act 10, whose label is written out here. Distinct
    /// drops the second act 320, so act 330 is at index 35 in MotionID but its label at 34.
    /// </summary>
    public static IReadOnlyList<string> MotionName => field ??= [Keep, Release, "うなずく", .. MotionID.Distinct().Skip(3).Select(LabelOf)];

    /// <summary>
    /// Both ends are included: Tens(10, 60) gives the six numbers 10 to 60.
    /// </summary>
    private static IEnumerable<int> Tens(int first, int last) => Enumerable.Range(0, (last - first) / 10 + 1).Select(i => first + 10 * i);

    private static IEnumerable<string> Named(string kind, IEnumerable<int> numbers) => numbers.Select(n => $"motion_{kind}_{n:00000}");

    private static IEnumerable<string> Poses(IEnumerable<int> numbers) => Named("pos", numbers);

    private static IEnumerable<string> Acts(IEnumerable<int> numbers) => Named("act", numbers);

    private static int[] NumbersOf(string tag) => Array.Find(Categories, category => category.Tag == tag).Numbers;

    /// <summary>
    /// Only pose ids can match, so an act falls to Other even if its number is listed; the first
    /// category that holds the number wins.
    /// </summary>
    private static string CategoryOf(string id) => Array.Find(Categories, category => Poses(category.Numbers).Contains(id)).Tag ?? Other;

    /// <summary>
    /// Named pads numbers to five digits, which is what the slice relies on. A stance is labelled
    /// by its owner, other motions by their row in Words.
    /// </summary>
    private static string LabelOf(string id) => CategoryOf(id) == Stance
        ? Stance + FirstNameOf(OwnerOfStance(int.Parse(id[^5..])))
        : Words.motions.Find(motion => motion.id == id)?.label ?? "未使用";

    /// <summary>
    /// The last digit is a variant and is dropped: 20020 to 20022 all give 2, and 21010 gives 101.
    /// </summary>
    private static int OwnerOfStance(int number) => number >= 21000 ? 100 + (number - 21000) / 10 : (number - 20000) / 10;
}
