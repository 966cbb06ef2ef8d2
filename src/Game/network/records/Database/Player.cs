using System.Globalization;
using System.Text.Json.Serialization;

namespace Database;

/// <summary>The account, with the name that other players see.</summary>
public sealed class User
{
    public int nuid;
    public int dbid;
    public string name = "";
    public string msg = "";

    /// <summary>Replaces a name that cannot be shown; only this copy changes.</summary>
    public void CheckString()
    {
        if (NameCheck.HasMarkup(name) || NameCheck.HasMultiUnitCharacter(name)) name = "ユーザー名";
    }
}

/// <summary>The player's level, purse and choices.</summary>
public sealed class Player
{
    public int nuid;
    public int level;
    public int experience;
    public int ap;
    public int max_ap;
    [JsonIgnore] public DateTime max_ap_estimated;
    public int credit;
    public int follow_point;
    public string follow_code = "";
    public int tutorial_progress;
    /// <summary>The partner's <see cref="Character.id"/>, which is not the master id.</summary>
    public int fav_character;
    public int fav_main_badge;
    public int fav_sub_badge;
    [JsonIgnore] public DateTime created_at;
    [JsonIgnore] public DateTime last_login;
    public int max_costume_weight;
    public string nickname = "";
    public int shop_jewel_bought;
    public int max_follow;
    public int pallet_shop_change_count;
    public string last_pallet_shop_recovered_datetime = "";
    public string last_pallet_shop_change = "";

    /// <summary>When the dye shop's line-up can be changed for free, in local time; long ago when the text is no date.</summary>
    public DateTime GetPalletShopLastTime() =>
        DateTime.TryParse(last_pallet_shop_recovered_datetime, CultureInfo.InvariantCulture, out var time) ? time : default;

    /// <summary>Replaces a nickname that cannot be shown; only this copy changes.</summary>
    public void CheckString()
    {
        if (NameCheck.HasMarkup(nickname) || NameCheck.HasMultiUnitCharacter(nickname)) nickname = "ニックネーム";
    }
}

/// <summary>That one player follows another.</summary>
public sealed class Follow
{
    public int id;
    public int nuid;
    public int follow_nuid;
    [JsonIgnore] public DateTime created_at;
}

/// <summary>A payment; the game reads nothing of it.</summary>
public sealed class Paylog;
