using VeskNetwork.Api.Instance;

/// <summary>What the screens of the badge counter know: the player's badges and coins, and who wears what.</summary>
public abstract class BadgeModel
{
    public ResponseMemberList response { get; init; } = null!;

    /// <summary>The team in use.</summary>
    public Localdata.LocalDataSet localData { get; init; } = null!;

    public Packdata.Player playerPack => response.player_pack;

    public int Coins => playerPack.db_player.credit;

    /// <summary>Takes over what a call has made of badges and coins.</summary>
    public void Update(ResponseBadgeList reply)
    {
        reply.Dump();
        (response.badges, playerPack.db_player) = (reply.badges, reply.db_player);
    }

    public UIStatusAllParam008.TInfo CreateBadgeInfo(Packdata.Badge badge)
    {
        var info = UIStatusAllParam008.TInfo.Of(badge, response.characters, "名無しの権兵衛");
        info.skillName = SkillTexts(badge, skill => skill.name);
        return info;
    }

    /// <summary>One for each of the two skills; empty for one that the badge cannot use yet.</summary>
    public static string[] SkillTexts(Packdata.Badge badge, Func<MasterData.Skill, string> text) =>
    [
        .. Enumerable.Range(0, 2).Select(index =>
            badge.skills.ElementAtOrDefault(index) is { is_available: 1 } skill ? text(skill.master_skill) : ""),
    ];
}
