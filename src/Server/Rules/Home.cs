using System.Text.RegularExpressions;

namespace Server;

/// <summary>The home screen, the login bonus and the player's own settings.</summary>
internal static partial class Home
{
    // One girl with two names: she speaks as either.
    private const int Koyoi = 16;
    private const int Iyoko = 17;

    private const int Unchanged = -1;

    private const string BirthdayLine = "specified_birthday_character";

    public static ResponseHome Visit(Player player)
    {
        Refusal.Unless(player.Row.first_draw != "", Error.NoFirstDraw);
        Refusal.Unless(player.Runs.Count == 0, Error.QuestRunning);
        var bonusDay = GiveLoginBonus(player);
        return new()
        {
            server_time = player.Now,
            player_pack = player.Pack(),
            login_bonus = new() { current = bonusDay, presents = player.Data.LoginBonus.ConvertAll(Packs.Present) },
            order_count = Orders.ReadyCount(player),
            present_count = PresentBox.Waiting(player).Count,
            communication = LinesOf(player, player.PartnerId),
            characters = player.CharacterPacks(),
            costumes = player.CostumePacks(),
            flags = player.FlagPacks(),
            emblems = player.CrestPacks(),
            supplies = player.SupplyPacks(),
            materials = player.MaterialPacks(),
            events = player.EventPacks(),
        };
    }

    public static ResponseHomeCommunication Communication(Player player, RequestHomeCommunication request) =>
        new() { communication = LinesOf(player, request.character_id) };

    /// <summary>Nobody sits with strangers only. The first draw brings three friends at least who come to some meeting.</summary>
    public static ResponseHomeVrTalk VrTalks(Player player) => new()
    {
        vr_talks = [.. player.Data.VrTalks.Where(entry => entry.Friends.Exists(id => player.Character(id) != null)).Select(entry => entry.Talk)],
    };

    public static ResponseMemberList Members(Player player) =>
        new() { player_pack = player.Pack(), characters = player.CharacterPacks(), badges = player.BadgePacks() };

    public static ResponsePlayerUpdate UpdatePlayer(Player player, RequestPlayerUpdate request)
    {
        if (request.name != "") player.Account.name = Names.UserName(player.Data, request.name);
        if (request.msg != "") player.Account.msg = Names.Message(player.Data, request.msg);
        if (request.nickname != "") player.Row.nickname = Names.Nickname(player.Data, request.nickname);
        if (request.fav_main_badge != Unchanged) player.Row.fav_main_badge = OwnedOrNone(request.fav_main_badge);
        if (request.fav_sub_badge != Unchanged) player.Row.fav_sub_badge = OwnedOrNone(request.fav_sub_badge);
        if (request.fav_character != Unchanged)
        {
            Refusal.Unless(player.Characters.Any(character => character.id == request.fav_character));
            player.Row.partner = request.fav_character;
        }
        return new() { playerdb = player.PlayerRecord(), user = player.UserRecord() };

        int OwnedOrNone(int badge) => badge == 0 || player.Badge(badge) != null ? badge : throw new Refusal(Error.Invalid);
    }

    /// <summary>The day of the calendar, from 1; 0 when today's bonus was given before.</summary>
    private static int GiveLoginBonus(Player player)
    {
        if (!Orders.TakeLoginBonus(player)) return 0;

        var index = player.Row.login_count++ % player.Data.LoginBonus.Count;
        player.Account.last_login = player.Now;
        PresentBox.Put(player, player.Data.LoginBonus[index]);
        Orders.Count(player, Deed.Login);
        return index + 1;
    }

    // Home shows a line as markup and fills in no names by itself.
    private static List<Packdata.Communication> LinesOf(Player player, int character) =>
    [
        .. player.Data.Lines
            .Where(line => line.character_id == character || (character, line.character_id) == (Koyoi, Iyoko))
            .Where(line => line.tag != BirthdayLine || HasBirthday(player, line.character_id))
            .Select(line => new Packdata.Communication
            {
                id = line.id,
                tag = line.tag,
                character_id = line.character_id,
                voice_id = line.voice_id,
                motion_id = line.motion_id,
                facial_id = line.facial_id,
                line = Placeholder().Replace(line.line, match => match.Value == "主人公" ? player.Account.name : player.Row.nickname)
                    .Replace("&", "&amp;").Replace("<", "&lt;"),
            }),
    ];

    private static bool HasBirthday(Player player, int character) =>
        player.Data.Characters[character].birth == $"{DateOnly.FromDayNumber(player.Call.Day):M月d日}";

    [GeneratedRegex("主人公|ニックネーム")]
    private static partial Regex Placeholder();
}
