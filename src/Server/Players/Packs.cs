/*
 * Turns a player's rows and the master data into the objects that replies carry. Resources gathers
 * the larger lists by calling the builder of each kind, and supplies, materials and flags share
 * GoodsPacks, which joins each row with its master. Results show the state at the moment of the
 * call, so changes have to be made first, as Stamina.Recover does. Presents take a separate path:
 * Counted puts the item into the slot of its own type, under the name that NameOf gives it.
 */
using System.Globalization;
using MasterData;

namespace Server;

/// <summary>Holdings as the game reads them. A list replaces the game's copy, so it is always whole and in a stable order.</summary>
internal static class Packs
{
    /// <summary>
    /// A reward has no stored row, so one is made up here with just the fields that describe the
    /// item, its amount and the message.
    /// </summary>
    public static Packdata.Present Present(Reward reward) => Present(reward.Item, new()
    {
        category = (int)reward.Item.category,
        item_id = (int)reward.Item.id,
        amount = reward.Amount,
        msg = reward.Message,
    });

    /// <summary>
    /// The same item is offered to every slot, and Counted answers null where the type does not
    /// fit. A supply thus fills supplies and leaves materials null.
    /// </summary>
    public static Packdata.Present Present(Item item, Database.Present row) => new()
    {
        db_present = row,
        supplies = Counted<Supply>(item, row.amount),
        materials = Counted<Material>(item, row.amount),
        badges = Counted<Badge>(item, row.amount),
        flags = Counted<Flag>(item, row.amount),
        costumes = Counted<Costume>(item, row.amount),
        currencies = Counted<Currency>(item, row.amount),
        jewels = Counted<Jewel>(item, row.amount),
        event_materials = Counted<EventMaterial>(item, row.amount),
    };

    /// <summary>Screens and receipts show a present's name and nothing else, so it also says how many there are, or what it is good for.</summary>
    public static string NameOf(Item item, int amount) => item switch
    {
        Flag flag => $"{UseOf(flag)}・{flag.name}",
        _ when amount > 1 => $"{item.name}×{amount:N0}",
        _ => item.name,
    };

    /// <summary>
    /// The type is stored as the name of an enum value, so a name that the enum lacks throws here.
    /// Values without a case of their own count as backgrounds.
    /// </summary>
    private static string UseOf(Flag flag) => Enum.Parse<ConstData.FlagType>(flag.type) switch
    {
        ConstData.FlagType.motion => "動作",
        ConstData.FlagType.facial => "表情",
        ConstData.FlagType.voice => "ボイス",
        ConstData.FlagType.messenger => "メッセージ",
        _ => "背景",
    };

    /// <summary>
    /// Gives null for an item of another type, the master itself when its name needs no change, and
    /// otherwise a renamed copy. Three of a supply come back as a copy named with ×3, a single one
    /// as the master.
    /// </summary>
    private static T? Counted<T>(Item item, int amount) where T : Item
    {
        if (item is not T master || NameOf(item, amount) == item.name) return item as T;
        // The master is shared by all calls, so the new name must go on a copy; set on the master,
        // it would show up in other replies and grow with each present.
        var copy = Json.Copy(master);
        copy.name = NameOf(item, amount);
        return copy;
    }

    extension(Player player)
    {
        // The level itself is dropped from the lookup because PlayerRecord sends it.
        public Packdata.Player Pack()
        {
            var (_, progress, required) = player.Balance.PlayerLevels.At(player.Row.experience);
            return new()
            {
                db_player = player.PlayerRecord(),
                db_user = player.UserRecord(),
                wallet = player.Wallet(),
                next_exp_progress = progress,
                next_exp_required = required,
                max_ap_estimated_ut = player.Row.ap_full_at,
                visible_nuid = (uint)player.Account.visible_nuid,
            };
        }

        public Database.User UserRecord() => new() { nuid = player.Nuid, name = player.Account.name, msg = player.Account.msg };

        // The first amount is the sum of the other two, paid and free jewels, and not the player's
        // coins, which PlayerRecord sends as credit.
        public Packdata.Player.Wallet Wallet() =>
            new() { hasCoins = player.Purse.Jewels, hasPaidCoins = player.Row.paid_jewels, hasFreeCoins = player.Row.free_jewels };

        // AP comes from Stamina, which works it out for the current second; the ap column alone
        // would be out of date while AP recovers. Purchases are cut to a yes or no: none gives 0,
        // five give 1.
        public Database.Player PlayerRecord() => new()
        {
            nuid = player.Nuid,
            nickname = player.Row.nickname,
            level = player.Level,
            experience = player.Row.experience,
            ap = player.Ap.Current,
            max_ap = player.Ap.Max,
            credit = player.Row.coins,
            follow_point = player.Row.follow_points,
            fav_character = player.Row.partner,
            fav_main_badge = player.Row.fav_main_badge,
            fav_sub_badge = player.Row.fav_sub_badge,
            max_costume_weight = player.Row.wardrobe,
            max_follow = player.Balance.NewPlayer.Follows,
            shop_jewel_bought = Math.Min(player.Row.purchases, 1),
            pallet_shop_change_count = DyeShop.PaidChangesLeft(player),
            last_pallet_shop_recovered_datetime =
                player.Call.ToLocal(player.Row.dye_free_at).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture),
        };

        /// <summary>Screens group neighbours by school, and the guides' school comes last.</summary>
        public List<Packdata.Character> CharacterPacks() =>
        [
            .. player.Characters.Select(player.CharacterPack)
                .OrderBy(pack => (pack.master_character.school_id == 1, pack.master_character.school_id, pack.master_character.id)),
        ];

        // The costume list holds ids of the player's own costume rows, not master ids. Each must
        // still have its row, since First throws when there is none.
        public Packdata.Character CharacterPack(Database.Character row)
        {
            var (_, progress, required) = player.Balance.AffectionLevels.At(row.love_exp);
            return new()
            {
                db_character = row,
                master_character = player.Data.Characters[row.character_id],
                costume = [.. row.CostumeIDList().Select(id => player.CostumePack(player.Costumes.First(costume => costume.id == id)))],
                next_exp_progress = progress,
                next_exp_required = required,
            };
        }

        // Sorted by master id; badges with the same one keep the order of their rows, as OrderBy
        // is stable.
        public List<Packdata.Badge> BadgePacks() => [.. player.Badges.OrderBy(row => row.item_id).Select(row => Badges.Pack(player, row))];

        public List<Packdata.Costume> CostumePacks() => [.. player.Costumes.Select(player.CostumePack)];

        // In this record the master id travels as value, while a material has it as item_id.
        public List<Packdata.Supply> SupplyPacks() =>
            player.GoodsPacks(Category.Supply, (GoodsRow row, Supply master) => new Packdata.Supply
            {
                db_supply = new() { id = row.id, nuid = row.nuid, value = row.item_id, amount = row.amount },
                master_supply = master,
            });

        // A goods row keeps no time of its last change, so the time of creation serves for both
        // fields.
        public List<Packdata.Material> MaterialPacks() =>
            player.GoodsPacks(Category.Material, (GoodsRow row, Material master) => new Packdata.Material
            {
                db_material = new() { id = row.id, nuid = row.nuid, item_id = row.item_id, amount = row.amount },
                master_material = master,
                created_at_ut = row.created_at,
                updated_at_ut = row.created_at,
            });

        // The master names the flag's type as text and the record wants its number, hence the
        // parse. No amount is sent.
        public List<Packdata.Flag> FlagPacks() => player.GoodsPacks(Category.Flag, (GoodsRow row, Flag master) => new Packdata.Flag
        {
            db_flag = new() { id = row.id, type = (int)Enum.Parse<ConstData.FlagType>(master.type), value = row.item_id },
            master_flag = master,
        });

        public List<Packdata.Emblem> CrestPacks() => [.. player.Crests.Select(player.CrestPack)];

        // Covers every event in the master data, also those the player has not touched: Stock
        // gives 0 for a resource without a row.
        public List<Packdata.Event> EventPacks() => player.Data.Events.ConvertAll(master => new Packdata.Event
        {
            master_event = master,
            event_status = 1,
            db_event = new()
            {
                nuid = (uint)player.Nuid,
                event_id = master.id,
                ev_res_1 = (uint)player.Stock(player.Data.ResourceOf((int)master.id, Quests.ResourceForAp)!),
                ev_res_2 = (uint)player.Stock(player.Data.ResourceOf((int)master.id, Quests.ResourceForWins)!),
            },
        });

        // Event resources are goods too, but they are not in here; EventPacks carries their
        // amounts.
        public Packdata.UserResources Resources() => new()
        {
            player_pack = player.Pack(),
            characters = player.CharacterPacks(),
            badges = player.BadgePacks(),
            costumes = player.CostumePacks(),
            flags = player.FlagPacks(),
            emblems = player.CrestPacks(),
            supplies = player.SupplyPacks(),
            materials = player.MaterialPacks(),
        };

        private Packdata.Costume CostumePack(Database.Costume row)
        {
            // Player.AddCostume writes this text in the same "u" format, in UTC, so both places
            // must change together. "1970-01-01 00:01:00Z" gives 60.
            var made = DateTimeOffset.ParseExact(row.created_at, "u", CultureInfo.InvariantCulture).ToUnixTimeSeconds();
            return new() { db = row, master = Dyeing.Named(player.Data, row), created_at_ut = made, updated_at_ut = made };
        }

        private Packdata.Emblem CrestPack(Database.Emblem row)
        {
            // Progress is looked up from the experience, but the skill is built from the level
            // stored in the row, so whoever adds experience has to keep the two in step.
            var (_, progress, required) = player.Balance.CrestLevels.At(row.experience);
            var skill = new Packdata.Skill { master_skill = Battle.CrestSkill(row.level), is_available = 1 };
            return new() { db_emblem = row, skills = [skill], next_exp_progress = progress, next_exp_required = required };
        }

        // The category and TMaster must belong together, because the master found is cast to
        // TMaster and a mismatch throws. Sorting by item id keeps the list's order free of the
        // order in which rows were added.
        private List<TPack> GoodsPacks<TMaster, TPack>(Category category, Func<GoodsRow, TMaster, TPack> pack) where TMaster : Item =>
        [
            .. player.Goods.Where(row => row.category == (int)category).OrderBy(row => row.item_id)
                .Select(row => pack(row, (TMaster)player.Data.Find(row.category, row.item_id)!)),
        ];
    }
}
