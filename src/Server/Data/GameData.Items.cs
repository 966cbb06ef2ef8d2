using System.Globalization;
using MasterData;

namespace Server;

internal sealed partial class GameData
{
    public const string CoinCode = "cur_money";
    public const string FollowPointCode = "cur_fp";
    public const string JewelCode = "cur_crystal";
    public const string FullPotionCode = "sup_ap_full";
    public const string SmallPotionCode = "sup_ap_1";
    public const string RandomDyeCode = "dye_random";

    private readonly Dictionary<(int Category, int Id), Item> itemsById = [];

    /// <summary>Every item, by its code.</summary>
    public Dictionary<string, Item> Items { get; } = [];
    public Dictionary<int, Skill> Skills { get; } = [];
    public Dictionary<int, Badge> Badges { get; } = [];
    public Dictionary<int, Costume> Costumes { get; } = [];
    public Dictionary<int, Material> Materials { get; } = [];
    public List<Event> Events { get; } = [];
    public List<Badge> DrawnBadges { get; } = [];

    /// <summary>Flags that come with their character; those of character 0 come with the player.</summary>
    public List<Flag> FirstFlags { get; } = [];

    public Item? Find(int category, int id) => itemsById.GetValueOrDefault((category, id));

    public Costume? UniformOf(int character) =>
        Costumes.Values.FirstOrDefault(costume => costume.character_id == character && costume.weight == 0);

    public Item? ResourceOf(int eventId, int number) =>
        Items.Values.OfType<EventMaterial>().FirstOrDefault(item => item.GetEventId() == eventId && item.GetResourceIndex() == number);

    private static string Icon(Line line) => $"Icon/Item/{line["icon"]}";

    private Item Named(Line line, string code) => line.Lookup(Items, code, new Supply());

    private T Add<T>(Line line, Category category, T item) where T : Item
    {
        (item.id, item.category, item.code) = (line.UInt("id"), (uint)category, line["code"]);
        (item.name, item.description) = (line["name"], line["description"]);
        if (item.asset_id == "") item.asset_id = Icon(line);
        line.Check(Items.TryAdd(item.code, item), $"code {item.code} stands twice");
        line.Check(itemsById.TryAdd(((int)category, (int)item.id), item), $"id {item.id} stands twice");
        return item;
    }

    private void ReadItems()
    {
        foreach (var line in sheets.Read("../world/currencies.tsv"))
        {
            if (line["kind"] == "jewel") Add(line, Category.Jewel, new Jewel { value = 1 });
            else Add(line, Category.Currency, new Currency { value = 1 });
        }
        foreach (var line in sheets.Read("../world/supplies.tsv")) Add(line, Category.Supply, new Supply());
        foreach (var line in sheets.Read("skills.tsv", "id")) Skills[line.Int("id")] = ReadSkill(line);
        foreach (var line in sheets.Read("../world/badges.tsv")) Badges[line.Int("id")] = ReadBadge(line);
        foreach (var line in sheets.Read("../world/costumes.tsv")) Costumes[line.Int("id")] = ReadCostume(line);
        foreach (var line in sheets.Read("../world/materials.tsv")) Materials[line.Int("id")] = ReadMaterial(line);
        foreach (var line in sheets.Read("../world/flags.tsv")) ReadFlag(line);
        ReadEvents();

        string[] needed = [CoinCode, FollowPointCode, JewelCode, FullPotionCode, SmallPotionCode, RandomDyeCode];
        sheets.Mistakes.AddRange(needed.Where(code => !Items.ContainsKey(code)).Select(code => $"no table has the item {code}"));
        foreach (var character in Enumerable.Range(1, 16).Where(character => UniformOf(character) == null))
        {
            sheets.Mistakes.Add($"costumes.tsv: character {character} has no costume of weight 0");
        }
        foreach (var friend in Friends)
        {
            if (FirstRun.BadgeOf(this, friend, rarity: 2) != null && FirstRun.BadgeOf(this, friend, rarity: 3) != null) continue;
            sheets.Mistakes.Add($"badges.tsv: the first draw needs badges of rarity 2 and 3 for character {friend.id}");
        }
    }

    private static Skill ReadSkill(Line line)
    {
        foreach (var effect in new[] { line["effect1"], line["effect2"] })
        {
            line.Check(effect is "" or Battle.DealUp or Battle.TakeDown, $"unknown effect {effect}");
        }
        return new()
        {
            id = line.UInt("id"),
            name = line["name"],
            description = line["description"],
            target1 = line["target1"],
            effect1 = line["effect1"],
            value1 = line.Int("value1"),
            target2 = line["target2"],
            effect2 = line["effect2"],
            value2 = line.UInt("value2"),
        };
    }

    private Badge ReadBadge(Line line)
    {
        var (rules, rarity, owner) = (Balance.Badge, line.Int("rarity", min: 1, max: 5), line.Int("character", max: 16));
        var badge = Add(line, Category.Badge, new Badge
        {
            asset_id = $"Badge/badge_{line.Int("id"):00000}.bundle",
            chara_id = (uint)owner,
            rarity = (uint)rarity,
            max_level = (uint)(rules.BaseLevels + rules.LevelsPerRarity * rarity),
            atk_base = (uint)(rules.AttackPerRarity * rarity),
            atk_max = (uint)(rules.AttackPerRarity * rarity * rules.TopStrengthPercent / 100),
            hp_base = (uint)(rules.HpPerRarity * rarity),
            hp_max = (uint)(rules.HpPerRarity * rarity * rules.TopStrengthPercent / 100),
            max_convergence = (uint)rules.MaxConvergence,
            skill1 = line.Lookup(Skills, line.Int("skill1"), new()).id,
            skill2 = line.Lookup(Skills, line.Int("skill2"), new()).id,
            skill1_unlock = 1,
            skill2_unlock = (uint)rules.SecondSkillLevel,
        });
        line.Check(rules.SalePerLevel <= rules.LevelCost, "a level sells for more than it costs");
        if (line["source"] == "draw") DrawnBadges.Add(badge);
        return badge;
    }

    private Costume ReadCostume(Line line)
    {
        var costume = new Costume
        {
            type = line["type"],
            tag_name = line["tag_name"],
            character_id = line.Lookup(Characters, line.Int("character"), new()).id,
            group_id = line.UInt("group_id"),
            weight = line.UInt("weight"),
            asset_id_model = line["model"],
            camera_dis = (uint)line.Int("camera_dis", min: 1),
        };
        (costume.part1, costume.part1_name) = Part(1);
        (costume.part2, costume.part2_name) = Part(2);
        (costume.part3, costume.part3_name) = Part(3);
        (costume.part4, costume.part4_name) = Part(4);
        (costume.part5, costume.part5_name) = Part(5);
        (costume.part6, costume.part6_name) = Part(6);
        return Add(line, Category.Costume, costume);

        // A part's id is the dye target of the model, and those are numbered like the columns.
        (uint Id, string Name) Part(uint number) => line[$"part{number}_name"] is { Length: > 0 } name ? (number, name) : (0, "");
    }

    private Material ReadMaterial(Line line)
    {
        var material = new Material
        {
            type = line["type"],
            price = line.UInt("price"),
            character_id = line.UInt("character"),
            asset_id_icon = Icon(line),
        };
        // A dye's own asset is the tile that the editor tries on the cloth.
        if (material.type is Material.TYPE_FIX or Material.TYPE_RANDOM)
            material.asset_id = $"Pallet/pallet_color_{line.Int("id"):0000000}_tex.bundle";
        switch (material.type)
        {
            case Material.TYPE_FIX:
                var isColour = uint.TryParse(line["value"].TrimStart('#') + "FF", NumberStyles.HexNumber, null, out material.value);
                line.Check(isColour && line["value"].Length == 7, "value is no colour like #C4473A");
                break;
            case Material.TYPE_PATTERN:
                material.value = (uint)line.Int("value", min: 1);
                material.asset_id = $"Pallet/pallet_pattern_{material.value:0000000}_tex.bundle";
                break;
            case Material.TYPE_KIT_COS or Material.TYPE_KIT_ACCE:
                material.value = line.Lookup(Costumes, line.Int("value"), new()).id;
                break;
            default:
                line.Check(material.type == Material.TYPE_RANDOM, $"unknown type {material.type}");
                break;
        }
        return Add(line, Category.Material, material);
    }

    private void ReadFlag(Line line)
    {
        var (owner, asset) = (line.UInt("character"), line["asset"]);
        var flag = Add(line, Category.Flag, new Flag
        {
            type = line["type"],
            character_id = owner,
            asset_id_icon = Icon(line),
            asset_id = line.Word<ConstData.FlagType>("type") switch
            {
                ConstData.FlagType.motion => line.Lookup(motions, asset, asset),
                ConstData.FlagType.voice => $"Sound/Voice/system/{owner:000}/s{owner:000}_flag_{line["code"].Split('_')[^1]}",
                ConstData.FlagType.bg => $"2DBg/{asset}",
                _ => asset,
            },
        });
        if (line["source"] != "quest") FirstFlags.Add(flag);
    }

    private void ReadEvents()
    {
        var lines = sheets.Read("../world/events.tsv");
        foreach (var line in lines.Where(line => line["kind"] == "resource"))
        {
            Add(line, Category.EventMaterial, new EventMaterial { type = line.UInt("type"), value = 1 });
        }
        foreach (var line in lines.Where(line => line["kind"] == "event"))
        {
            var id = line.Int("id", min: 1);
            var (first, second) = (ResourceOf(id, Quests.ResourceForAp), ResourceOf(id, Quests.ResourceForWins));
            if (!line.Check(first != null && second != null, "an event needs its resources 1 and 2")) continue;
            Events.Add(new()
            {
                id = (uint)id,
                name = line["name"],
                start_end_string = line["period"],
                bg = $"2DBg/{line["background"]}",
                tutorial_data = $"mini_tutorial_data_event_{id}",
                banner_main = $"Banner/banner_event_{id}_main",
                banner_gacha = $"Banner/banner_event_{id}_gacha",
                banner_explain = $"Banner/banner_event_{id}_explain",
                res1_name = first!.name,
                res1_asset = first.asset_id,
                res2_name = second!.name,
                res2_asset = second.asset_id,
            });
        }
    }
}
