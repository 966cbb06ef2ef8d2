/*
 * Checks what surrounds the single calls: repeated requests, shared commits, stopping and failing,
 * the switches for maintenance and development, served files, and tables read at the start. Where
 * a request must be repeated or cut in two, client.Write makes a letter with fixed token, id and
 * body, which the test then sends itself. What the server did is read from the player's coins, the
 * stored rows and the log. Tests of bad tables start a second server that must not come up.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using VeskNetwork.Api.Instance;

namespace Server.Tests;

internal sealed class FrameTests : ServerTest
{
    /// <summary>
    /// One draw costs 100 coins and the sample player has 1000, so the coins left tell how often it
    /// was paid: 900 for once, 800 for twice.
    /// </summary>
    private static readonly RequestGacha OneDraw = new() { gacha_code = "jewel_gacha", count = 1 };

    [Test]
    public async Task A_request_that_is_sent_again_is_paid_once_whatever_the_clock_says()
    {
        var client = await Sample();
        var letter = client.Write("/gacha/jewel", OneDraw);
        // Twenty copies arrive at the same time, so the server must also recognise a repeat while
        // the first is still being worked on.
        var replies = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => client.Send(letter)));
        Assert.That(replies.Select(reply => reply.Text).Distinct().Count(), Is.EqualTo(1));
        Assert.That((await PlayerOf(client)).wallet.hasCoins, Is.EqualTo(900));

        // The game's counter starts anew with the game, so the same id with another body is another request.
        await client.Send(client.Write("/gacha/jewel", OneDraw) with { Id = letter.Id });
        Assert.That((await PlayerOf(client)).wallet.hasCoins, Is.EqualTo(800));

        // Age alone does not make an answer forgotten: two days later the letter still gets the
        // first reply.
        Clock.Now += TimeSpan.FromDays(2);
        Assert.That((await client.Send(letter)).Text, Is.EqualTo(replies[0].Text));

        for (var i = 0; i < 60; i++) await client.Do("/player/update", new { msg = $"{i}" });
        // Old answers are dropped by number: after more than 60 calls the table holds 50 rows.
        Assert.That(Ledger.Rows(Options.DataFolder, "SELECT count(*) FROM answers").Single(), Is.EqualTo("50"));
    }

    [Test]
    public async Task A_lost_answer_is_repeated_after_the_server_was_killed()
    {
        // A process of its own, because a server inside the test's process could not be killed
        // without ending the test too.
        using var server = new ServerProcess();
        var client = new Client(server.Address) { Insists = true };
        await client.Register();
        await client.Do("/dbg/skip_tutorial");
        var letter = client.Write("/gacha/jewel", OneDraw);
        var lost = await client.Send(letter);

        server.KillAndRestart();
        // The payment and the answer must have been saved together. If only the payment had
        // survived, the second sending would be paid again and leave 800 coins.
        Assert.That((await client.Send(letter)).Text, Is.EqualTo(lost.Text));
        Assert.That((await PlayerOf(client)).wallet.hasCoins, Is.EqualTo(900));
    }

    [Test]
    public async Task A_press_just_before_the_game_closes_still_counts()
    {
        var client = await Sample();
        var letter = client.Write("/player/update", new { nickname = "にっく" });
        // A bare socket lets the test send the head of the request now and the body later.
        using var socket = new TcpClient(Address.Host, Address.Port);
        using var answer = new StreamReader(socket.GetStream());
        socket.GetStream().Write(Encoding.ASCII.GetBytes(
            $"POST /api{letter.Path} HTTP/1.1\r\nHost: a\r\nx-authtoken: {letter.Token}\r\nx-requestid: {letter.Id}\r\n"
            + $"Content-Length: {letter.Body.Length}\r\nExpect: 100-continue\r\n\r\n"));
        // This reply shows that the server has taken up the call and is waiting for its body.
        Assert.That(await answer.ReadLineAsync(), Is.EqualTo("HTTP/1.1 100 Continue"));

        // Not awaited yet: stopping has to wait for the call in progress, and that call needs the
        // body sent on the next line.
        var restart = Restart(Options, client);
        socket.GetStream().Write(letter.Body);
        await restart;
        Assert.That((await PlayerOf(client)).db_player.nickname, Is.EqualTo("にっく"));
    }

    [Test]
    public async Task A_failure_in_the_middle_of_a_call_undoes_it_and_tells_only_the_log()
    {
        var client = await Sample();
        // The trigger makes the saving of the answer fail, so the draw breaks off within its
        // transaction.
        Ledger.Rows(Options.DataFolder, "CREATE TRIGGER broken BEFORE INSERT ON answers BEGIN SELECT raise(FAIL, 'bad sector'); END");
        var before = Stored();
        var reply = await client.Call("/gacha/jewel", OneDraw);
        // The caller gets a general error without the cause; the words of the database may stand
        // in the log only.
        Assert.That((reply.Status, reply.Text), Is.EqualTo((500, """{"error":"9999","msg":"Invalid"}""")));
        Assert.That(Stored(), Is.EqualTo(before));
        Assert.That(Log, Has.Some.Contains("bad sector"));
        // The server goes on answering after the failure, and the draw has cost nothing.
        Assert.That((await PlayerOf(client)).wallet.hasCoins, Is.EqualTo(1000));
        Log.Clear();
    }

    /// <summary>
    /// In the first case only b breaks, at a table that does not exist, so its own first insert is
    /// undone and a and c are saved. In the second a blob of 9 MB exceeds the limit of the file,
    /// which fails the whole commit: a and c are lost as well and must be told so.
    /// </summary>
    [TestCase("INSERT INTO notes VALUES ('b'); INSERT INTO nowhere VALUES (1)", "a c")]
    [TestCase("INSERT INTO notes VALUES (zeroblob(9000000))", "")]
    public async Task Of_calls_that_share_a_commit_exactly_those_are_saved_that_were_told_so(string failing, string saved)
    {
        // A separate database, so that the page limit and the failures do not touch the server's
        // accounts.
        using var store = new Store(Path.Combine(Options.DataFolder, "other.db"), Log.Enqueue);
        using Barrier gate = new(2);
        // Holds the store while the three calls line up behind it, so that they are carried out
        // together. The test and this call meet at the gate twice: once when the store is held,
        // once when all calls are queued.
        var busy = store.TransactAsync(() =>
        {
            store.Run("CREATE TABLE notes (text); PRAGMA max_page_count = 200");   // the disk is full after 800 kB
            gate.SignalAndWait();
            // This overload returns a bool, which gives the transaction a result; the one without
            // arguments returns nothing.
            return gate.SignalAndWait(Timeout.Infinite);
        });
        // From here on the store is surely busy, and calls made now have to queue.
        gate.SignalAndWait();
        (string Name, string Sql)[] calls =
            [("a", "INSERT INTO notes VALUES ('a')"), ("b", failing), ("c", "INSERT INTO notes VALUES ('c')")];
        // The calls are only started; awaiting one here would block, since the gate is not yet
        // open.
        var ends = Array.ConvertAll(calls, call => store.TransactAsync(() => store.Insert(call.Sql)));
        gate.SignalAndWait();

        // WhenAny ends when all tasks have ended but does not throw for those that failed;
        // awaiting WhenAll itself would stop the test at the failure meant to happen.
        await Task.WhenAny(Task.WhenAll([busy, .. ends]));
        var notes = await store.TransactAsync(() => store.All("SELECT text FROM notes", row => row.GetString(0)));
        // A call was told that it is saved if its task ended without an exception. These names
        // must equal the rows really found.
        var told = calls.Where((_, index) => ends[index].IsCompletedSuccessfully).Select(call => call.Name);
        Assert.That((string.Join(' ', notes), string.Join(' ', told)), Is.EqualTo((saved, saved)));
    }

    [Test]
    public async Task A_chunk_size_beyond_all_bounds_is_a_bad_request()
    {
        using var socket = new TcpClient(Address.Host, Address.Port);
        // The size is 4294967295, more than an int can hold, and only one byte follows. The server
        // has to refuse it from the size alone, without waiting for the rest.
        socket.GetStream().Write("POST /api/home HTTP/1.1\r\nHost: a\r\nTransfer-Encoding: chunked\r\n\r\nffffffff\r\nx"u8);
        Assert.That(await new StreamReader(socket.GetStream()).ReadLineAsync(), Is.EqualTo("HTTP/1.1 400 Bad Request"));
    }

    [Test]
    public async Task Maintenance_refuses_every_call_and_keeps_the_pages_up()
    {
        var client = await Sample();
        await Restart(Options with { Maintenance = true }, client);
        // Takes the paths from the route table, so a new call is covered without a change here.
        foreach (var path in Routes.Game.Keys) Assert.That(await client.ErrorOf(path), Is.EqualTo("1007"), path);
        Assert.That(await Get("content/1/cdn/help_html/maintenance.html"), Does.Contain("メンテナンス中"));
    }

    [Test]
    public async Task Development_paths_answer_only_when_switched_on()
    {
        var client = await Sample();
        Assert.That((await client.Call("/echo", """{"a":1}""")).Text, Is.EqualTo("""{"a":1}"""));
        Assert.That((await Give(client, "cur_fp_70")).success.Single().db_present.amount, Is.EqualTo(70));
        var sample = await Client.Http.GetByteArrayAsync(new Uri(Address, "api/dbg/sarlo"));
        var key = File.ReadAllText(Path.Combine(Options.DataFolder, "test.key"));
        // The sample is enciphered with the key kept in the data folder, so the two must fit
        // together to give the known text.
        Assert.That(Client.Decipher(sample, key), Is.EqualTo("this is test string"u8.ToArray()));

        await Restart(Options with { Dev = false }, client);
        // The last path is not among the keys of Routes.Dev and is added by hand; below it is also
        // asked for with a plain GET.
        foreach (var path in Routes.Dev.Keys.Append("/dbg/sarlo")) Assert.That((await client.Call(path)).Status, Is.EqualTo(404), path);
        Assert.That(await Get("api/dbg/sarlo"), Is.Null);
    }

    /// <summary>
    /// Upper and lower case do not matter, nor does the number after content, as the cases with 1
    /// and 7 show. An encoded ..%2F must not lead out of the folder to the key or the balance, and
    /// null stands for not found.
    /// </summary>
    [TestCase("content/1/cdn/AssetBundles/Android/2DBg/BG2D_001.bundle", "picture")]
    [TestCase("content/7/cdn/AssetBundles/Android/bg2d_001.bundle.manifest", "CRC: 1\n")]
    [TestCase("content/1/cdn/AssetBundles/Android/missing.bundle", null)]
    [TestCase("content/1/cdn/AssetBundles/Android/..%2Fdata%2Fstore.key", null)]
    [TestCase("content/1/cdn/help_html/..%2Fbalance.json", null)]
    [TestCase("content/1/cdn/help_html/", "<h1>ヘルプ")]
    [TestCase("platform/api/information", "</style>")]
    [TestCase("content/1/cdn/help_html/Android/rights.html", "<h1>権利表記")]
    [TestCase("content/1/cdn/help_html/gacha_retio.html", "SR：10％　R：40％")]
    [TestCase("content/1/cdn/help_html/gacha_retio.html", "SR 赤信号の三十秒：")]
    [TestCase("platform/api/information?game_id=1&device=sp", "<h1>お知らせ")]
    [TestCase("platform/ntv/1/update/top?type=", "引き継ぎ")]
    public async Task Files_are_found_by_name_and_nothing_else_is(string address, string? text)
    {
        // Written anew for each case; creating a folder that exists does nothing.
        Directory.CreateDirectory(Options.ArchiveFolder);
        File.WriteAllText(Path.Combine(Options.ArchiveFolder, "bg2d_001.bundle"), "picture");
        File.WriteAllText(Path.Combine(Options.ArchiveFolder, "bg2d_001.bundle.manifest"), "CRC: 1\n");
        Assert.That(await Get(address), text == null ? Is.Null : Does.Contain(text));
    }

    // Only the first rows are changed, and whole cells, so that new content moves nothing here.
    [TestCase("skills.tsv", 3, "id", "1", "skills.tsv:3: id 1 stands twice")]
    [TestCase("orders.tsv", 2, "reward_code", "cur_pf", "orders.tsv:2: cur_pf is unknown")]
    [TestCase("orders.tsv", 2, "order_condition", "folow", "orders.tsv:2: unknown order_condition folow")]
    [TestCase("shop.tsv", 2, "yen", "百二十", "shop.tsv:2: yen is no number")]
    [TestCase("maps.tsv", 3, "parent", "4", "maps.tsv:3: parent 4 must stand above its child")]
    [TestCase("maps.tsv", 2, "type", "goal", "maps.tsv:2: these links do not fit a goal")]
    [TestCase("maps.tsv", 2, "type", "goal", "each route of the map needs one reward")]
    [TestCase("maps.tsv", 2, "type", "talk", "_ is missing")]      // a talk without a story
    [TestCase("materials.tsv", 2, "price", "9999", "dye_red sells for more than it costs")]
    [TestCase("draws.tsv", 2, "rarity1", "99", "draws.tsv:2: the rates must add up to 100")]
    public async Task A_mistake_in_a_table_stops_the_start_and_is_named(string file, int line, string column, string value, string message)
    {
        var options = WithCell(file, line, column, value);
        await Assert.ThatAsync(() => LocalServer.StartAsync(options), Throws.TypeOf<InvalidDataException>().With.Message.Contains(message));
    }

    [Test]
    public async Task A_misspelt_number_of_the_balance_stops_the_start_and_is_named()
    {
        // Only the case of one letter differs, so names must match exactly; otherwise the number
        // would silently go missing.
        var options = WithData("balance.json", text => text.Replace("\"baseAp\"", "\"baseAP\""));
        await Assert.ThatAsync(() => LocalServer.StartAsync(options), Throws.TypeOf<InvalidDataException>().With.Message.Contains("balance.json:"));
    }

    /// <summary>Null for "not found".</summary>
    private async Task<string?> Get(string address)
    {
        using var response = await Client.Http.GetAsync(new Uri(Address, address));
        // Only 404 becomes null. Any other failure throws, so that an error of the server is not
        // taken for a missing file.
        return response.StatusCode == HttpStatusCode.NotFound ? null : await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }
}
