using System.Globalization;
using MasterData;

namespace Server;

/// <summary>All that one account holds, for the length of one call.</summary>
internal sealed class Player(Call call, int nuid)
{
    private static readonly long Release = new DateTimeOffset(2026, 4, 1, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    private readonly Rows<AccountRow> account = new(call.Store, "accounts", nuid, owner: "id");
    private readonly Rows<PlayerRow> player = new(call.Store, "players", nuid);

    public Rows<Database.Character> Characters { get; } = new(call.Store, "characters", nuid);
    public Rows<Database.Badge> Badges { get; } = new(call.Store, "badges", nuid);
    public Rows<Database.Costume> Costumes { get; } = new(call.Store, "costumes", nuid);
    public Rows<Database.Emblem> Crests { get; } = new(call.Store, "crests", nuid);
    public Rows<GoodsRow> Goods { get; } = new(call.Store, "goods", nuid);
    public Rows<Database.Present> Presents { get; } = new(call.Store, "presents", nuid);
    public Rows<Database.Quest> Quests { get; } = new(call.Store, "quests", nuid);
    public Rows<RunRow> Runs { get; } = new(call.Store, "runs", nuid);
    public Rows<OrderRow> Orders { get; } = new(call.Store, "orders", nuid);
    public Rows<Database.Trade> Trades { get; } = new(call.Store, "trades", nuid);
    public Rows<Database.PalletShops> DyeShop { get; } = new(call.Store, "dye_shop", nuid);
    public Rows<Database.Follow> Follows { get; } = new(call.Store, "follows", nuid);

    public Call Call => call;
    public int Nuid => nuid;
    public long Now => call.Now;
    public GameData Data => call.Services.Data;
    public Balance Balance => Data.Balance;
    public Random Random => call.Services.Random;

    /// <summary>An account logs in once before it has a player.</summary>
    public bool Exists => player.Count > 0;

    public AccountRow Account => field ??= account.Single();
    public PlayerRow Row { get => field ??= player.Single(); private set; }
    public Purse Purse => new(this);
    public Stamina Ap => new(this);
    public int Level => Balance.PlayerLevels.At(Row.experience).Level;
    public int PartnerId => Characters.First(character => character.id == Row.partner).character_id;
    public int WardrobeRoom => Row.wardrobe - Costumes.Sum(costume => (int)Data.Costumes[costume.item_id].weight);

    private IRows[] Tables =>
        [player, Characters, Badges, Costumes, Crests, Goods, Presents, Quests, Runs, Orders, Trades, DyeShop, Follows];

    /// <summary>Gives the account a player with nothing, in place of the one it may have.</summary>
    public void StartOver()
    {
        if (Exists)
        {
            foreach (var table in Tables) table.Clear();
            call.Store.Run("DELETE FROM ledger WHERE nuid = $1", nuid);
            call.Store.Run("DELETE FROM paid_periods WHERE nuid = $1", nuid);
        }
        Row = player.Add(new());
    }

    /// <summary>
    /// The clock is the player's own. When it is set back, the waits start anew instead of growing by as much; and what it gave a date
    /// from before the game's release, it dates again as soon as it shows a possible one.
    /// </summary>
    public void FollowClock()
    {
        // Every call leaves AP full within hours, so a date this old means that the last call came on such a clock.
        if (Row.ap_full_at < Release && Now >= Release)
        {
            foreach (var present in Presents.Where(present => present.created_at < Release)) present.created_at = (int)Now;
            Row.ap_full_at = Release;
        }
        Row.ap_full_at = Math.Min(Row.ap_full_at, Ap.LatestFull);
        Row.dye_free_at = Math.Min(Row.dye_free_at, Server.DyeShop.NextFreeChange(this));
    }

    public void Save()
    {
        account.Save();
        foreach (var table in Tables) table.Save();
    }

    public Database.Character? Character(int masterId) => Characters.Find(row => row.character_id == masterId);

    public Database.Badge? Badge(int masterId) => Badges.Find(row => row.item_id == masterId);

    public bool HasCleared(int questId) => Quests.Find(row => row.quest_id == questId)?.quest_end % 2 == 1;

    /// <summary>A character comes in uniform and with their first flags.</summary>
    public Database.Character Meet(int masterId)
    {
        var uniform = AddCostume(Data.UniformOf(masterId)!);
        foreach (var flag in Data.FirstFlags.Where(flag => flag.character_id == masterId && Stock(flag) == 0)) AddStock(flag, 1);
        return Characters.Add(new() { character_id = masterId, love_level = 1, costume1 = uniform.id });
    }

    public Database.Costume AddCostume(Costume costume) => Costumes.Add(new()
    {
        item_id = (int)costume.id,
        created_at = DateTimeOffset.FromUnixTimeSeconds(Now).ToString("u", CultureInfo.InvariantCulture),
    });

    public int Stock(Item item) => GoodsOf(item)?.amount ?? 0;

    public void AddStock(Item item, int amount)
    {
        if (GoodsOf(item) is { } goods) goods.amount += amount;
        else Goods.Add(new() { category = (int)item.category, item_id = (int)item.id, amount = amount, created_at = Now });
    }

    public void UseStock(Item item, int amount, Error whenShort)
    {
        Refusal.Unless(amount > 0);
        var goods = GoodsOf(item);
        Refusal.Unless(goods != null && goods.amount >= amount, whenShort);
        goods.amount -= amount;
        if (goods.amount == 0) Goods.Remove(goods);
    }

    private GoodsRow? GoodsOf(Item item) => Goods.Find(row => row.category == item.category && row.item_id == item.id);
}
