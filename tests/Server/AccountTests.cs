/*
 * Checks how an account is made, named, logged in and kept, by calling the server as the game
 * does. The first run has a fixed order, handshake, registration, player and first draw, and a
 * call made too early is answered with an error code that names the missing step. Time is moved
 * through Clock, not waited for. The last test reads the log and the data folder to see what they
 * reveal.
 */
using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class AccountTests : ServerTest
{
    [Test]
    public async Task The_first_run_leads_step_by_step_to_a_home_that_is_still_there_after_a_restart()
    {
        var client = new Client(Address);
        // A handshake alone makes no user, so login gives 2001; below, a user without a player
        // gets 4001 and a player without the first draw 4006.
        Assert.That(await client.ErrorOf("/system/login", new { nsid = await client.Handshake() }), Is.EqualTo("2001"));
        await client.Register("あいうえおかきく");
        Assert.That(await client.ErrorOf("/home"), Is.EqualTo("4001"));
        await client.Do("/player/new_player");
        Assert.That(await client.ErrorOf("/home"), Is.EqualTo("4006"));

        var draw = await client.Call<ResponsePboxReceive>("/tutorial/gacha", new { character_id = 10 });
        Assert.That(draw.new_character[0].id, Is.EqualTo(10));
        // The chosen character comes first; the schools of all four are compared in any order, the
        // rarities in the given one.
        Assert.That(draw.new_character.Select(character => character.school_id), Is.EquivalentTo(new[] { 2, 3, 3, 4 }));
        Assert.That(draw.success.Select(present => present.badges!.rarity), Is.EqualTo(new[] { 3, 2, 2, 2 }));

        await Restart(Options, client);
        // Goes through the first run again with another name and another character. Nothing may
        // change: the draw returns the badges of the first one, and home still shows the old name
        // and character 10.
        await client.Register("べつの名前");
        await client.Do("/player/new_player");
        var again = await client.Call<ResponsePboxReceive>("/tutorial/gacha", new { character_id = 5 });
        Assert.That(again.new_badge_ids, Is.EqualTo(draw.new_badge_ids));

        await client.Login();
        var home = await client.Call<ResponseHome>("/home");
        var player = home.player_pack.db_player;
        // The user keeps all eight characters of the name, while the nickname is made from the
        // first six.
        Assert.That((home.player_pack.db_user.name, player.nickname), Is.EqualTo(("あいうえおかきく", "あいうえおか")));
        Assert.That((player.ap, player.credit, home.player_pack.wallet.hasCoins, home.present_count), Is.EqualTo((21, 3000, 300, 7)));
        Assert.That(home.characters.Select(pack => pack.master_character.school_id), Is.EqualTo(new[] { 2, 3, 3, 4, 1, 1, 1, 1 }));
        // fav_character holds the id of the player's own row, not that of the master character, so
        // it is looked up through the packs.
        Assert.That(home.characters.Single(pack => pack.db_character.id == player.fav_character).master_character.id, Is.EqualTo(10));
    }

    /// <summary>
    /// 1005 is for a name too short or made of wide spaces only. 1003 is for the others refused: 17
    /// characters, markup, an emoji, a line break, a word for the operators, invisible or direction
    /// marks, a separate voicing mark. Half-width kana pass, and so does a lone &lt; with quotes
    /// and dashes, as it opens no tag.
    /// </summary>
    [TestCase("あ", "1005")]
    [TestCase("　　　", "1005")]
    [TestCase("あいうえおかきくけこさしすせそたち", "1003")]
    [TestCase("<b>ふとい", "1003")]
    [TestCase("ねこ🐈", "1003")]
    [TestCase("二\n行", "1003")]
    [TestCase("運営です", "1003")]
    [TestCase("\u200B\u200B\u200B", "1003")]
    [TestCase("さかさ\u202Eま", "1003")]
    [TestCase("二\u2028行", "1003")]
    [TestCase("か\u3099くと", "1003")]
    [TestCase("ｶﾞｸﾄ", "")]
    [TestCase("a<b'; --", "")]
    public async Task A_name_must_be_one_that_other_players_can_be_shown(string name, string error)
    {
        var client = new Client(Address);
        Assert.That(await client.ErrorOf("/system/new_user", new { nsid = await client.Handshake(), name }), Is.EqualTo(error));
    }

    [Test]
    public async Task A_native_token_belongs_to_its_first_uuid_for_ten_minutes()
    {
        var client = new Client(Address);
        var token = (await client.Call<ResponseLoginPrepare>("/system/login_prepare")).nativeToken;
        var first = await client.OpenSession(token);
        // The same client may ask again with the token and gets the very same answer, while
        // another client is refused.
        Assert.That((first.Status, (await client.OpenSession(token)).Text), Is.EqualTo((200, first.Text)));
        Assert.That((await new Client(Address).OpenSession(token)).Error, Is.EqualTo("1001"));
        Assert.That((await client.OpenSession("made up")).Error, Is.EqualTo("1001"));
        // The limit itself is already too late: at exactly ten minutes the token is refused.
        Clock.Now += TimeSpan.FromMinutes(10);
        Assert.That((await client.OpenSession(token)).Error, Is.EqualTo("1001"));
    }

    [Test]
    public async Task The_last_five_tokens_stay_valid()
    {
        var client = await Newcomer();
        // Written once with the first token and sent unchanged after each login. Four logins make
        // five tokens with this one among them; the fifth pushes it out.
        var old = client.Write("/member/list");
        for (var logins = 1; logins <= 5; logins++)
        {
            await client.Do("/system/login", new { nsid = client.Token });
            Assert.That((await client.Send(old)).Error, Is.EqualTo(logins < 5 ? "" : "1001"));
        }
    }

    /// <summary>
    /// The log line ends after the status, or in development goes on with the body, where the birth
    /// month is blanked.
    /// </summary>
    [TestCase(false, "")]
    [TestCase(true, """ {"birth_year_month":""}""")]
    public async Task Neither_the_log_nor_the_file_gives_an_account_away(bool dev, string body)
    {
        await Restart(Options with { Dev = dev });
        var client = await Newcomer();
        await client.Do("/system/login", new { nsid = client.Token });
        await client.Do("/birthmonth/update", new { birth_year_month = "1990-03" });
        Assert.That(Log, Has.Some.Matches($@"^/birthmonth/update #\d+ 200{body}$"));
        Assert.That(Log, Has.None.Matches($"{client.Uuid}|{client.Token}|{client.Key}|1990"));
        // The accounts must be found without the uuid or the token standing in the file in plain
        // form.
        Assert.That(Ledger.Dump(Options.DataFolder), Has.None.Matches($"{client.Uuid}|{client.Token}"));
        // Windows has no Unix file modes, and asking for them there would throw. Elsewhere only
        // the owner may read and write each file.
        if (OperatingSystem.IsWindows()) return;
        foreach (var file in Directory.GetFiles(Options.DataFolder))
        {
            Assert.That(File.GetUnixFileMode(file), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite), file);
        }
    }
}
