/*
 * Pairs names with actions that each open one dialog on the sample data, in four tables that are
 * joined into Builders. Reading a table opens nothing: the data is turned into arguments only when
 * an action runs, and anew each time. Open takes the first sample whose name fits, so a second
 * sample of the same dialog needs a name of its own, as "350_3 nine" has. Buttons get Yes, No or
 * More, which report their name to heard and return true.
 */
using static DialogDefine;

// A call of each builder.
public sealed partial class DialogSamples
{
    /// <summary>
    /// Half of the price is a whole number, rounded down: 50 of the usual 100, but 49,999 of the
    /// longest 99,999.
    /// </summary>
    private (string, Action)[] Presents =>
    [
        ("104_3", () => Dialogs.OpenDialog104_3(data.Many(Present))),
        ("104_4", () => Dialogs.OpenDialog104_4(Received(data.Item), Yes)),
        ("700_3", () => Dialogs.OpenDialog700_3(Received(data.Order))),
        ("700_5", () => Dialogs.OpenDialog700_5(Order)),
        ("AgeSelect", () => Dialogs.OpenDialogAgeSelect(Yes, No)),
        ("PayInfomation", () => Dialogs.OpenDialogPayInfomation(data.Jewels, data.Price)),
        ("200_9", () => Dialogs.OpenDialog200_9(new(VeskDefine.SchoolName(2), 2, data.Level, data.Price / 2, data.Price, data.Skill.Text))),
    ];

    /// <summary>
    /// 202_7 is held to the number of schools because Crest uses its index to pick one; Count 100
    /// would run past the end. 301_2 gets the figures of one level earlier first: usually 11, 31
    /// and 1,225, then 12, 32 and 1,250.
    /// </summary>
    private (string, Action)[] Quests =>
    [
        ("AP choice", () => Dialogs.OpenAPRecovery(Yes, No, More)),
        ("AP short", () => Dialogs.OpenAPRecoveryNotEnough(Yes, No, More)),
        ("AP question", () => Dialogs.OpenAPRecovery("AP回復確認", "「AP全回復薬」を消費してAPを全回復しますか？", 8, 40, "キャンセル", No, "決定", Yes)),
        ("AP result", () => Dialogs.OpenAPRecovery("AP回復結果", "APが回復しました。", 8, 40)),
        ("200_7", () => Dialogs.OpenDialog200_7(Quest, null)),
        ("200_8", () => Dialogs.OpenDialog200_8(Quest)),
        ("200_10", () => Dialogs.OpenDialog200_10(data.Jewels, data.Price, 8, 40, Yes)),
        ("202_4", () => Dialogs.OpenDialog202_4(data.Many(Reward), Yes)),
        ("202_5", () => Dialogs.OpenDialog202_5(default, Yes, No)),
        ("202_7", () => Dialogs.OpenDialog202_7([.. data.Many(Crest, atMost: Schools.Length)])),
        ("301_2", () => Dialogs.OpenDialog301_2(data.Level - 1, 31, data.Jewels - 25, data.Level, 32, data.Jewels, Yes)),
    ];

    /// <summary>
    /// 350_3 starts at Drawn(3) because that is the first index marked as new. Its larger sample
    /// has three badges for each of Count, up to 12: 9 usually, 3 for Short, none for Empty. The
    /// negative half price in 600_3_4 rounds toward zero, so 99,999 gives -49,999.
    /// </summary>
    private (string, Action)[] Badges =>
    [
        ("350_3", () => Dialogs.OpenDialog350_3([Drawn(3)], Yes)),
        ("350_3 nine", () => Dialogs.OpenDialog350_3([.. Enumerable.Range(0, Math.Min(3 * data.Count, 12)).Select(Drawn)], Yes)),
        ("400_1_6", () => Dialogs.OpenDialob400_1_6(data.Many(Team), isSave: true)),
        ("400_4_8", () => Dialogs.OpenDialog400_4_8([], 1)),
        ("600_3_4", () => Dialogs.OpenDialog600_3_4(Badge(0), data.Level + 1, data.Coins, -data.Price / 2, Yes)),
        ("600_3_5", () => Dialogs.OpenDialog600_3_5(Enhancement)),
        ("600_4_4", () => Dialogs.OpenDialog600_4_4(data.Coins - data.Price / 2, data.Price / 2, data.Many(Badge), Yes, No)),
        ("600_4_5", () => Dialogs.OpenDialog600_4_5(data.Many(ProtectedBadge), Yes)),
        ("600_4_6", () => Dialogs.OpenDialog600_4_6(data.Coins, data.Price / 2, Yes)),
        ("600_4_6 収束", () => Dialogs.OpenDialog600_4_6(data.Badge, data.Level, 1, 18, 6)),
        ("600_5_2", ShowDetails),
        ("CharaRelease", () => Dialogs.OpenDialogCharaRelease(data.Person)),
        ("Sort", ShowSort),
    ];

    /// <summary>
    /// The limit of 6 also keeps the colours that Photo works out from its index within a byte.
    /// Where coins are paid out, 902_13 gets the sum before the gain and 902_15 the sum after it:
    /// usually 128,450 and 128,500, with a gain of 50.
    /// </summary>
    private (string, Action)[] Costumes =>
    [
        ("801_2_3", () => Dialogs.OpenDialog801_2_3(data.Many(Photo, atMost: 6), No, Posted("post"), Posted("tweet"), Posted("share"))),
        ("801_2_4", () => Dialogs.OpenDialog801_2_4(data.HasPictures ? Photo(0) : null, Yes, data.HasPictures ? "Pictures" : null)),
        ("802_2", () => Dialogs.OpenDialog802_2(Yes, No)),
        ("901_6", () => Dialogs.OpenDialog901_6(data.Item, data.Many(DyedPart, atMost: 6), No, Yes)),
        ("901_7", () => Dialogs.OpenDialog901_7(data.Item, No, Yes)),
        ("902_6", () => Dialogs.OpenDialog902_6(20, Kits, No, Yes)),
        ("902_7", () => Dialogs.OpenDialog902_7(120, Kits, Yes)),
        ("902_11", () => Dialogs.OpenDialog902_11(120, Kits, No, Yes)),
        ("902_12", () => Dialogs.OpenDialog902_12(20, Kits, Yes)),
        ("902_13", () => Dialogs.OpenDialog902_13(data.Price / 2, data.Coins - data.Price / 2, SoldKits, No, Yes)),
        ("902_14", () => Dialogs.OpenDialog902_14(SoldKits, No, Yes)),
        ("902_15", () => Dialogs.OpenDialog902_15(data.Price / 2, data.Coins, SoldKits, Yes)),
        ("903_1_3 coins", () => Purchase(eStrTxtIcon.Coin, data.Coins)),
        ("903_1_3 jewels", () => Purchase(eStrTxtIcon.Diagram, data.Jewels)),
        ("903_1_4", () => Dialogs.OpenDialog903_1_4(data.Item, data.Count, data.Count + 1, data.ItemPicture(), Yes)),
        ("903_1_7", () => Dialogs.OpenDialog903_1_7(Yes)),
        ("903_1_8", () => Dialogs.OpenDialog903_1_8(data.Price, data.Jewels, 10, No, Yes, More)),
        ("903_3_5", () => Dialogs.OpenDialog903_3_5(data.Item, data.ItemPicture(), Yes)),
        ("CheckAddCosMax", () => Dialogs.OpenDialogCheckAddCosMax(data.Jewels, data.Price, No, Yes, More)),
        ("ResponceCosMax", () => Dialogs.OpenDialogResponceCosMax(25, 5, Yes)),
        ("DyeSort", () => Dialogs.OpenDialogDyeSort(
            (filter, sort) => heard($"{filter:D} by {sort:D}"), MaterialSort.FilterType.Default, MaterialSort.SortType.CharaID, Yes)),
    ];

    private void ShowDetails()
    {
        // Kept in a local because Badge makes a new object at each call; the dialog and the
        // callback have to share this one.
        var badge = Badge(1);
        Dialogs.OpenDialog600_5_2(badge, Details, () =>
        {
            // Turns the lock around at each call, so a second press brings back the first state.
            badge._m_lock = !badge._m_lock;
            return Yes();
        });
    }

    private void ShowSort()
    {
        // Made before the dialog opens, so that the callback can read from the same object what
        // was chosen.
        var list = new BadgeDragDropEvent();
        Dialogs.OpenDialogSort(list, data: null, func: () =>
        {
            // Read when the callback runs, not when the dialog opens; D writes the values as
            // numbers.
            heard($"{list.filterType:D} by {list.sortType:D}");
            return Yes();
        });
    }

    /// <summary>
    /// Ignores what the dialog hands over and reports only the given name, which tells the three
    /// buttons apart.
    /// </summary>
    private DialogParts_20_2.CbSetTexture Posted(string where) => _ => heard(where);

    /// <summary>
    /// Both currencies share the price, so with Short either sample holds 99 against a price of
    /// 100.
    /// </summary>
    private void Purchase(eStrTxtIcon currency, int held) =>
        Dialogs.OpenDialog903_1_3(data.Item, data.ItemPicture(), currency, data.Price, held, No, Yes, More);
}
