namespace Server;

// The rows that no reply carries as they are. Fields are named like their columns and filled by Rows<T>.
#pragma warning disable CS0649

internal sealed class AccountRow
{
    public int id;
    public string uuid_hash = "";
    public int visible_nuid;
    public string name = "";
    public string msg = "";
    public long last_login;
}

internal sealed class PlayerRow
{
    public int id;
    public int nuid;
    public string nickname = "";
    public int experience;
    public int ap;
    public long ap_full_at;
    public int coins;
    public int follow_points;
    public int paid_jewels;
    public int free_jewels;
    /// <summary>The id of a character row.</summary>
    public int partner;
    public int fav_main_badge;
    public int fav_sub_badge;
    public int wardrobe;
    /// <summary>The four badge ids of the first draw, with commas between; empty before it.</summary>
    public string first_draw = "";
    public int login_count;
    public string birth_month = "";
    public int purchases;
    public long dye_free_at;
    /// <summary>The game day for which <see cref="dye_changes"/> counts the paid changes.</summary>
    public int dye_day;
    public int dye_changes;
}

/// <summary>A stock of a supply, a material or an event resource, or a flag.</summary>
internal sealed class GoodsRow
{
    public int id;
    public int nuid;
    public int category;
    public int item_id;
    public int amount;
    public long created_at;
}

internal sealed class OrderRow
{
    public int id;
    public int nuid;
    public int order_id;
    /// <summary>The day or week for which the count holds.</summary>
    public int period;
    public int count;
    public int received;
}

internal sealed class RunRow
{
    public int id;
    public int nuid;
    public byte[] json = [];
}
