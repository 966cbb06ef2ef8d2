// What the builders are given.
public sealed partial class DialogSamples
{
    /// <summary>
    /// Crest takes its name from here by index, and the length limits how many crests are made; a
    /// name added here adds a crest.
    /// </summary>
    private static readonly string[] Schools = ["園枝学院", "竜ヶ浜学園", "芽吹野高校", "朝月学院"];

    /// <summary>
    /// Progress is Count out of 100: 3 usually, and just complete with Longest.
    /// </summary>
    private ViewS700_1_OrderHome.ItemInfo Order =>
        new() { info = data.Order, itemName = data.Item, orderComp = data.Count, orderCompMax = 100, assetID = data.ItemPicture() };

    /// <summary>
    /// The highest level is at least 40 and never below the badge's own: 12 gives 40, 99 gives 99.
    /// Count decides how many of the two skills are filled: none at 0, the first from 1 to 3, both
    /// from 4 on. An unfilled one is an empty text, not null.
    /// </summary>
    private DialogParts_08_part_002.TInfo Details => new()
    {
        badgeName = data.Badge,
        maxLV = Math.Max(40, data.Level),
        hp = data.Strength,
        atk = data.Strength / 3,
        skillName = [data.Count > 0 ? data.Skill.Name : "", data.Count > 3 ? data.Skill.Name : ""],
        skillInfo = [data.Count > 0 ? data.Skill.Text : "", data.Count > 3 ? data.Skill.Text : ""],
    };

    private List<UIStatusAllParamList018.TInfo> Kits => KitRows(pieces: 0);

    /// <summary>
    /// Each row carries Count pieces, so the usual data gives three rows of 3. Empty has no rows at
    /// all, whatever the lower limit of 1 says.
    /// </summary>
    private List<UIStatusAllParamList018.TInfo> SoldKits => KitRows(pieces: Math.Max(1, data.Count));

    /// <summary>
    /// With Count 0 there is no player's record, so Empty also tries a quest whose db_quest is
    /// null.
    /// </summary>
    private Packdata.Quest Quest => new()
    {
        master_quest = new() { main_title = data.Quest.Title, sub_title = data.Quest.Subtitle, required_ap = 10 },
        db_quest = data.Count == 0 ? null : new() { quest_end = 1, count = data.Count },
    };

    /// <summary>
    /// The gains grow with Count: 3 gives 3 levels, 72 HP, 24 ATK and -60 coins. Only the levels
    /// are capped, so 100 gives 59 levels, but 2,400 HP and -2,000 coins.
    /// </summary>
    private DialogParts_18.TInfo Enhancement => new()
    {
        badgeName = data.Badge,
        badgeImage = Badge(1)._m_assetID,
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
    private DialogParts_04_part_006.TInfo DyedPart(int index) =>
        new("えりとそで口", "むらさきいもの紫", data.HasPictures ? Icon("icon_dye") : null, (UISensyokuzai.TOPIC)(1 + index % 3));

    /// <summary>
    /// Eight bytes make two pixels of four. The first byte falls from 150 to 50 over indexes 0 to
    /// 5; from index 8 on it would drop below zero, so callers have to limit the index.
    /// </summary>
    private static Texture Photo(int index) =>
        new(1, 2, [(byte)(150 - 20 * index), 190, 240, 255, 255, (byte)(240 - 12 * index), 210, 255], new PictureInfo(Scale: 1));

    /// <summary>
    /// Received Count minus index hours ago: with Count 3 the rows are 3, 2 and 1 hours old, the
    /// oldest first.
    /// </summary>
    private Packdata.Present Present(int index) => new()
    {
        db_present = new() { category = (int)ConstData.PresentItemCategory.Material },
        materials = new() { name = data.Item },
        received_at_ut = Time.UtcNow.AddHours(index - data.Count).ToUnixTimeSeconds(),
    };

    private List<DialogParts_10_001.TInfo> Received(string text) =>
        data.Many(index => new DialogParts_10_001.TInfo { text = text, imagePath = data.ItemPicture(index) });

    private List<UIStatusAllParamList018.TInfo> KitRows(int pieces) => data.Many(_ => new UIStatusAllParamList018.TInfo
    {
        _m_charaName = data.Person,
        _m_charaImage = Face(0),
        _m_itemName = data.Item,
        _m_itemImage = Icon("icon_costume"),
        _m_num = pieces,
    });

    /// <summary>
    /// The index is added to the name to tell the rows apart.
    /// </summary>
    private DialogParts_10_003.TInfo Reward(int index) => new() { itemName = $"{data.Item} {index}", assetID = data.ItemPicture(index) };

    /// <summary>
    /// Gives a new object at each call, which callers may change. Rarity runs through 2, 3 and 4,
    /// and the picture repeats after 30: index 0 and index 30 both give badge_00001.
    /// </summary>
    private UIStatusAllParamBadge.TInfo Badge(int index) => new()
    {
        _m_level = data.Level,
        _m_rarity = 2 + index % 3,
        _m_syuusoku = index % 3,
        _m_assetID = data.HasPictures ? $"Badge/badge_{1 + index % 30:00000}.bundle" : null,
    };

    /// <summary>
    /// Every fourth is new: 3, 7, 11.
    /// </summary>
    private UIStatusAllParamBadge.TInfo Drawn(int index)
    {
        var badge = Badge(index);
        (badge._m_syuusoku, badge._m_new) = (0, index % 4 == 3);
        return badge;
    }

    private UIStatusAllParamBadge.TInfo ProtectedBadge(int index)
    {
        var badge = Badge(index);
        badge._m_lock = true;
        return badge;
    }

    /// <summary>
    /// Each team takes the faces that follow those of the team before, until Face starts over after
    /// twelve.
    /// </summary>
    private UIStatusTeam001.TInfo Team(int index) => new()
    {
        teamName = $"チーム{index + 1}",
        images = [.. Enumerable.Range(index * UIStatusTeam001.MAX_TEAM_MEMBER, UIStatusTeam001.MAX_TEAM_MEMBER).Select(Face)],
        totalHP = 8 * data.Strength,
        totalATK = 3 * data.Strength,
    };

    private static Sprite? Face(int index) => Icon(Portrait.Face(5 + index % 12));

    /// <summary>
    /// Null if no such texture is found.
    /// </summary>
    private static Sprite? Icon(string name) => Host.Current.BuiltIn.Load<Texture>(name)?.Sprite;
}
