/*
 * Loads nine badge archives and shows each in a slot of one template. LoadEntry requests the
 * template, the background and the archives, and LoadFinish relies on them being there: it turns
 * each number into a badge, the badge into the widget's info, and gives that to the slot of the
 * same number.
 */
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Nine sample badges, made from their archives and shown by the usual widget.</summary>
public sealed class TestScene : ToolScreen
{
    private const string Template = "TestBadges";

    private static readonly int[] Numbers = [.. Enumerable.Range(1, 9)];

    public List<UIStatusAllParamBadge.TInfo> TEST_BADGE { get; } = [];

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        base.LoadEntry();
        LoadBG(22);
        foreach (var number in Numbers) Load(ArchiveOf(number), isBundle: true);
    }

    protected override void LoadFinish()
    {
        var view = new TagManager(uiObjTable[Template]);
        foreach (var number in Numbers)
        {
            TEST_BADGE.Add(CreateInfo(SampleBadge(number)));
            view.CreateParamTag("Badge", $"{number}").CreateParamTag<UIStatusAllParamBadge>().SetParam(TEST_BADGE[^1]);
        }
    }

    /// <summary>
    /// Number 3 gives Badge/badge_00003.bundle. The same string is the key of the load and the
    /// asset_id by which CreateInfo fetches the sprite, so both must come from here.
    /// </summary>
    private static string ArchiveOf(int number) => $"Badge/badge_{number:D5}.bundle";

    private static Packdata.Badge SampleBadge(int number) => new()
    {
        master_badge = new() { asset_id = ArchiveOf(number), rarity = 1 },
        db_badge = new() { level = 55 },
        status = new() { atk = 1000, hp = 1000 * number },
    };

    private UIStatusAllParamBadge.TInfo CreateInfo(Packdata.Badge badge) => new()
    {
        _m_image = GetResourceSprite(badge.master_badge.asset_id),
        _m_level = badge.db_badge.level,
        _m_rarity = (int)badge.master_badge.rarity,
        _m_syuusoku = badge.db_badge.convergence,
    };
}
