using System.Globalization;
using Localdata;
using VeskNetwork.Manager;

/// <summary>Puts the server's characters and badges together with the saved equipment.</summary>
public static class ParamUtility
{
    /// <summary>Takes the badges that the player no longer owns off everybody, and saves.</summary>
    public static void RepairEquipment(List<Packdata.Character> characters, List<Packdata.Badge> badges)
    {
        foreach (var character in characters) SetFirstLoaclData((int)character.master_character.id, badges);
        ApiCaller.Instance.SaveLocaldata();
    }

    /// <summary>As <see cref="RepairEquipment"/> for one character, without saving.</summary>
    public static void SetFirstLoaclData(int characterId, List<Packdata.Badge> badges)
    {
        var equip = LocalDataUtilty.LoadDataSet(0).GetOrCreateEquip(characterId);
        ApiCaller.Instance.SetEquipData(characterId, IfOwned(equip.main_badge), IfOwned(equip.sub_badge), index: 0);

        int IfOwned(int id) => GetPackDataBadge(id, badges) != null ? id : 0;
    }

    /// <summary>The character as a member without badges.</summary>
    public static Packdata.Member GetConvertCharaData(Packdata.Character character) => new()
    {
        db_character = character.db_character,
        master_character = character.master_character,
        costume = [.. character.db_character.CostumeIDList()],
    };

    /// <summary>The character with the badges that the set gives them. A badge in both slots counts once, as the main one.</summary>
    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(set))]
    public static Packdata.Member? GetComblineCharaData(Packdata.Character character, List<Packdata.Badge> badges, LocalDataSet? set)
    {
        if (set == null) return null;
        var equip = set.GetOrCreateEquip((int)character.master_character.id);
        var main = GetPackDataBadge(equip.main_badge, badges);
        var sub = equip.sub_badge == equip.main_badge ? null : GetPackDataBadge(equip.sub_badge, badges);

        var member = GetConvertCharaData(character);
        (member.db_main_badge, member.master_main_badge) = (main?.db_badge ?? new(), main?.master_badge);
        (member.db_sub_badge, member.master_sub_badge) = (sub?.db_badge ?? new(), sub?.master_badge);
        member.total_atk = (main?.status.atk ?? 0) + (sub?.status.atk ?? 0);
        member.total_hp = (main?.status.hp ?? 0) + (sub?.status.hp ?? 0);
        return member;
    }

    public static Packdata.Badge? GetPackDataBadge(int id, List<Packdata.Badge> badges) =>
        id < 0 ? null : badges.Find(badge => badge.master_badge.id == id);

    public static Packdata.Character? GetCharacterByID(int id, List<Packdata.Character> characters) =>
        id < 0 ? null : characters.Find(character => character.master_character.id == id);

    public static string GetCoinText(int amount) => amount.ToString("#,0", CultureInfo.InvariantCulture);

    /// <summary>For digit pictures, whose separator is "_".</summary>
    public static string GetCoinImageText(int amount) => GetCoinText(amount).Replace(',', '_');
}
