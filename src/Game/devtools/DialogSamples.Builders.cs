using static DialogDefine;

// A call of each builder.
public sealed partial class DialogSamples
{
    private static readonly string[] Schools = ["園枝学院", "竜ヶ浜学園", "芽吹野高校", "朝月学院"];

    private (string, Action)[] Presents =>
    [
        ("104_3", () => Dialogs.OpenDialog104_3(data.Many(Present))),
        ("AgeSelect", () => Dialogs.OpenDialogAgeSelect(Yes, No)),
    ];

    private (string, Action)[] Quests =>
    [
        ("AP choice", () => Dialogs.OpenAPRecovery(Yes, No, More)),
        ("AP short", () => Dialogs.OpenAPRecoveryNotEnough(Yes, No, More)),
        ("AP question", () => Dialogs.OpenAPRecovery("AP回復確認", "「AP全回復薬」を消費してAPを全回復しますか？", 8, 40, "キャンセル", No, "決定", Yes)),
        ("AP result", () => Dialogs.OpenAPRecovery("AP回復結果", "APが回復しました。", 8, 40)),
        ("200_8", () => Dialogs.OpenDialog200_8(Quest)),
        ("200_10", () => Dialogs.OpenDialog200_10(data.Jewels, data.Price, 8, 40, Yes)),
        ("202_5", () => Dialogs.OpenDialog202_5(default, Yes, No)),
        ("202_7", () => Dialogs.OpenDialog202_7([.. data.Many(Crest, atMost: Schools.Length)])),
        ("301_2", () => Dialogs.OpenDialog301_2(data.Level - 1, 31, data.Jewels - 25, data.Level, 32, data.Jewels, Yes)),
    ];

    private (string, Action)[] Badges =>
    [
        ("400_4_8", () => Dialogs.OpenDialog400_4_8([], 1)),
        ("600_3_5", () => Dialogs.OpenDialog600_3_5(Enhancement)),
        ("600_4_6", () => Dialogs.OpenDialog600_4_6(data.Coins, data.Price / 2, Yes)),
        ("600_4_6 収束", () => Dialogs.OpenDialog600_4_6(data.Badge, data.Level, 1, 18, 6)),
        ("CharaRelease", () => Dialogs.OpenDialogCharaRelease(data.Person)),
        ("Sort", () => Show(new FilterSample(DialogPartsFilterChoice.Badges, heard) { func = Yes })),
    ];

    private (string, Action)[] Costumes =>
    [
        ("801_2_3", () => Dialogs.OpenDialog801_2_3(data.Many(Photo, atMost: 6), No, Posted("post"), Posted("tweet"), Posted("share"))),
        ("801_2_4", () => Dialogs.OpenDialog801_2_4(data.HasPictures ? Photo(0) : null, Yes)),
        ("802_2", () => Dialogs.OpenDialog802_2(Yes, No)),
        ("901_7", () => Dialogs.OpenDialog901_7(data.Item, No, Yes)),
        ("903_1_3 coins", () => Purchase(eStrTxtIcon.Coin, data.Coins)),
        ("903_1_3 jewels", () => Purchase(eStrTxtIcon.Diagram, data.Jewels)),
        ("903_1_4", () => Dialogs.OpenDialog903_1_4(data.Item, data.Count, data.Count + 1, data.ItemPicture(), Yes)),
        ("903_1_7", () => Dialogs.OpenDialog903_1_7(Yes)),
        ("903_1_8", () => Dialogs.OpenDialog903_1_8(data.Price, data.Jewels, 10, No, Yes, More)),
        ("903_3_5", () => Dialogs.OpenDialog903_3_5(data.Item, data.ItemPicture(), Yes)),
        ("CheckAddCosMax", () => Dialogs.OpenDialogCheckAddCosMax(data.Jewels, data.Price, No, Yes, More)),
        ("ResponceCosMax", () => Dialogs.OpenDialogResponceCosMax(25, 5, Yes)),
        ("DyeSort", () => Show(new FilterSample(DialogPartsFilterChoice.Dyes, heard) { func = Yes })),
    ];

    private Packdata.Quest Quest => new()
    {
        master_quest = new() { main_title = data.Quest.Title, sub_title = data.Quest.Subtitle, required_ap = 10 },
        db_quest = data.Count == 0 ? null : new() { quest_end = 1, count = data.Count },
    };

    private DialogParts_18.TInfo Enhancement => new()
    {
        badgeName = data.Badge,
        badgeRarity = 3,
        badgeLevel = data.Level,
        badgeHP = data.Strength,
        badgeATK = data.Strength / 3,
        addLV = Math.Min(data.Count, 59),
        addHP = data.Count * 24,
        addATK = data.Count * 8,
        coin = data.Coins,
        spendCoin = -data.Count * 20,
    };

    /// <summary>Each gains one level more than the one before.</summary>
    private static DialogParts_30.TInfo Crest(int index) =>
        new(Schools[index], index + 1, 3, 50, 100, 3 + index, 140, 200, 530, 620 + 500 * index);

    /// <summary>A sky that is the bluer the later it was taken.</summary>
    private static Texture Photo(int index) =>
        new(1, 2, [(byte)(150 - 20 * index), 190, 240, 255, 255, (byte)(240 - 12 * index), 210, 255], new PictureInfo(Scale: 1));

    private Packdata.Present Present(int index) => new()
    {
        db_present = new() { category = (int)ConstData.PresentItemCategory.Material },
        materials = new() { name = data.Item },
        received_at_ut = Time.UtcNow.AddHours(index - data.Count).ToUnixTimeSeconds(),
    };

    private DialogParts_20_2.CbSetTexture Posted(string where) => _ => heard(where);

    private void Purchase(eStrTxtIcon currency, int held) =>
        Dialogs.OpenDialog903_1_3(data.Item, data.ItemPicture(), currency, data.Price, held, No, Yes, More);
}
