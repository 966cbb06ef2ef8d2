/*
 * Works the API tester scene as a user would, by pressing entries, typing into fields and sending,
 * and checks the requests on the wire and the text in the log. Start puts a fresh Wire under a new
 * game before each test. Send empties the list of sent requests first, so its result belongs to
 * the button just pressed. Write addresses fields by their place on the page, counted from the
 * top.
 */
using VeskAPITester;
using VeskNetwork.Api;
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class ApiTesterTests
{
    private TestGame game = null!;
    private Wire wire = null!;

    [SetUp]
    public void Start()
    {
        // The log is static and outlives a game, so text of an earlier test could otherwise
        // satisfy a check.
        Logger.Delete();
        wire = new Wire();
        game = TestGame.Start(new TestGame.Setup { Scene = nameof(apitester), Wire = wire });
    }

    [TearDown]
    public void End() => game.Dispose();

    [Test]
    public void Each_entry_gets_the_answer_of_its_path()
    {
        (string Entry, string[] Rows, int Status)[] cases =
        [
            ("test", [], 404),
            ("dbg/quest/inject", [], 200),
            ("dbg/present", ["7", "3", "5", "hello"], 200),
            ("home", [], 200),
            ("pbox/list", [], 200),
            ("pbox/receive", ["1,2,3"], 200),
            ("dbg/skip_tutorial", [], 200),
            ("player/new_player", ["someone"], 200),
            ("quest/start", [], 200),
        ];
        // The query is lazy: pages are opened and requests sent when ToList runs it below, one
        // entry after the other. Enumerating it a second time would send everything again.
        var answers = cases.Select(each =>
        {
            game.Press(each.Entry);
            // Field 0 holds the address, so the rows of an entry start at field 1.
            foreach (var (i, row) in each.Rows.Index()) Write(field: 1 + i, row);
            if (game.PixelOf("Dump Json") != null) game.Press("Dump Json");
            return (each.Entry, Send("ExecAPI").Status);
        });

        Assert.That(answers.ToList(), Is.EqualTo(cases.Select(each => (each.Entry, each.Status))));
        Assert.That(Logger.resultText, Does.Contain("hello").And.Contain("player_pack"));
    }

    [Test]
    public void A_template_is_edited_over_several_lines_and_comes_back_on_clear()
    {
        const string template = "{\n  \"hogeclass\" :   {\n   \"hoge\" : \"#hoge\",\n  }\n}\n";
        game.Press("test");
        Assert.That(Fields[1].Value, Is.EqualTo(template));

        Write(field: 1, "ab");
        game.Hit(Key.Enter);
        game.Type("cd");
        // The caret stands behind "cd" in column 2 and moves up to column 2 of "ab", which is why
        // the "!" ends the first line.
        game.Hit(Key.Up);
        game.Type("!");
        Assert.That(Fields[1].Value, Is.EqualTo("ab!\ncd"));

        game.Press("Clear");
        Assert.That(Fields[1].Value, Is.EqualTo(template));
    }

    [TestCase("http://example.org/api/home")]
    [TestCase("no address")]
    public void No_call_leaves_for_a_foreign_address(string url)
    {
        game.Press("home");
        Write(field: 0, url);
        // Drops what opening the page may have sent, so that the check below speaks of the button
        // alone.
        wire.Sent.Clear();
        game.Press("ExecAPI");
        // Gives a call that did leave the time to turn up on the wire.
        game.Pause(1);

        Assert.That(wire.Sent, Is.Empty);
        Assert.That(Logger.logText, Does.StartWith("not sent"));
    }

    [Test]
    public void The_cipher_page_works_against_the_server_and_no_page_shows_a_secret()
    {
        var session = ApiCaller.Instance;
        game.Press("dbg/sarlo");
        Send("receive encrypeted");
        Assert.That(Logger.logText, Does.Contain("decrypt result = this is test string"));
        Assert.That((Send("send encrypted").Status, Send("sarlo full tset").Status), Is.EqualTo((200, 200)));

        game.Press("rawJsonAPI");
        Write(field: 0, Config.ApiBaseURL + "/echo");
        Write(field: 1, """{"nsid":"a-token"}""");
        Send("ExecAPI");
        Assert.That(Logger.resultText, Is.EqualTo("""{"nsid":""}""" + "\n"));

        game.Press("ApiCaller");
        var oldToken = session.NativeSessionID;
        game.Press("Login Chain");
        // The token may be empty for a while during the login, so being different from the old one
        // is not enough.
        game.WaitUntil(() => session.NativeSessionID != "" && session.NativeSessionID != oldToken);
        var shown = string.Join('\n', game.Host.World.FindComponents<Text>().Select(text => text.Value).Concat(game.Logged));
        // The last four characters of the UUID may be shown, while the check below forbids the
        // whole of it.
        Assert.That(shown, Does.Contain("…" + session.UUID[^4..]));
        string[] secrets = [session.UUID, oldToken, session.NativeSessionID, session.SharedSecurityKey!, CipherTests.ReadKey()];
        Assert.That(secrets.Where(shown.Contains), Is.Empty);
    }

    /// <summary>
    /// Looked up anew at each use, because pressing an entry can change the fields. The highest one
    /// on the page comes first.
    /// </summary>
    private List<InputField> Fields => [.. game.Host.World.FindComponent<Tester>()!.page.GameObject.GetComponentsBelow<InputField>()
        .OrderByDescending(each => each.GameObject.AnchoredPosition.Y)];

    private void Write(int field, string text)
    {
        Fields[field].Focus();
        game.Type(text);
    }

    /// <summary>
    /// The press has to cause exactly one request, since the wait matches a list of one finished
    /// entry. The three extra frames let the page take in the answer before the caller reads the
    /// log.
    /// </summary>
    private HttpRequest Send(string button)
    {
        wire.Sent.Clear();
        game.Press(button);
        game.WaitUntil(() => wire.Sent is [{ IsDone: true }]);
        game.Step(3);
        return wire.Sent[0];
    }
}
