using System.Text;
using VeskNetwork.Api;
using VeskNetwork.Manager;

namespace Game.Tests;

public sealed class CallTests : NetworkTest
{
    private static readonly TestCaseData[] Replies =
    [
        Case("a code with a handler", Refusal("4001"), "own handler"),
        Case("a code without one", Refusal("4002"), "fatal 4002"),
        Case("maintenance", Refusal("1007"), "screen: maintenance"),
        Case("503", Answer(503, ""), "fatal 503"),
        Case("an error page", Answer(500, "<html>"), "fatal parseerror"),
        Case("200 without a body", Answer(200, ""), "fatal parseerror"),
        Case("200 under another key", request => request.Answer(200, Seal("{}", "another")), "fatal parseerror"),
        Case("200 without a key", request => request.Answer(200, Seal("{}", null)), "fatal parseerror"),
        Case("200 with cut-off gzip", Good("{}", gzipBytes: 10), "fatal parseerror"),
        Case("200 of another shape", Good("""{"presents":5}"""), "fatal parseerror"),
        Case("200 with an empty text", Good("\"\""), "success without a record"),
        Case("200", Good("{}"), "success"),
    ];

    [TestCaseSource(nameof(Replies))]
    public void Each_reply_ends_in_exactly_one_group_of_handlers(Action<HttpRequest> reply, string end)
    {
        Session.SharedSecurityKey = "key";
        Wire.Intercept = reply;
        var api = Calls.API_PboxList;
        api.AddGameError("4001", () => Ends.Add("own handler"));
        Watch(api);
        Assert.That((TakeEnds(), Wire.Sent.Count), Is.EqualTo((end, 1)));
    }

    [Test]
    public void An_exception_in_a_success_handler_is_logged_and_runs_the_fatal_handlers_once()
    {
        var api = Calls.API_LoginPrepare;
        api.OnSuccess = _ => throw new InvalidOperationException("our mistake");
        Watch(api);
        Assert.That(TakeEnds(), Is.EqualTo("fatal our mistake"));
        Assert.That(Game.TakeExceptions(), Has.One.Contains("our mistake"));
    }

    [TestCase(false, 99, 60, "screen: time-out", 1)]
    [TestCase(true, 99, 60, "screen: time-out", 113)]       // sent again every 16 frames
    [TestCase(false, 0.05f, 30, "screen: not reachable", 1)]  // lost right after sending, which still leaves the full time
    [TestCase(false, 20, 50, "screen: not reachable", 1)]
    [TestCase(false, 0, 0, "screen: not reachable", 0)]
    public void A_call_without_an_answer_ends_at_its_limit(bool refused, float networkLostAt, float endsAt, string end, int sent)
    {
        Game.Pause(100);
        Wire.Intercept = refused ? Wire.Refuse : Wire.Silence;
        var start = Time.SinceStart;
        Watch(Calls.API_LoginPrepare);
        Game.WaitUntil(() =>
        {
            Wire.IsOnline = Time.SinceStart - start < networkLostAt;
            return Ends.Count > 0;
        });

        Assert.That(Time.SinceStart - start, Is.InRange(endsAt, endsAt + 0.6));
        Assert.That((TakeEnds(), Wire.Sent.Count), Is.EqualTo((end, sent)));
        Assert.That(Wire.Sent.TrueForAll(request => request.IsDone), "A transfer was left open.");
    }

    [Test]
    public void A_draw_whose_answer_is_lost_is_sent_again_as_it_was_and_paid_once_even_across_a_new_login()
    {
        SignUp();
        var before = Call(Calls.API_GetSummary).has_coins;
        Wire.Disturb("/gacha/jewel", Wire.LoseAnswer);
        var draw = Calls.API_GachaJewel;
        (draw.Request.gacha_code, draw.Request.count) = ("jewel_gacha", 1);
        Watch(draw);
        Game.Pause(1);
        LogIn();

        Wire.Intercept = null;
        Assert.That(TakeEnds(), Is.EqualTo("success"));
        var tries = Wire.SentTo("/gacha/jewel").ConvertAll(sent => (Header(sent, "x-requestid"), Header(sent, "x-authtoken"), sent.Upload));
        Assert.That(tries, Has.Count.GreaterThan(3).And.All.EqualTo(tries[0]));
        Assert.That(Call(Calls.API_GetSummary).has_coins, Is.EqualTo(before - Session.cache.responseGacha!.jewel_use).And.LessThan(before));
    }

    [Test]
    public void Before_a_login_a_call_that_needs_the_key_is_not_sent_and_the_others_carry_no_token()
    {
        Session.DebugResetUUID();
        Watch(Calls.API_Home);
        Assert.That((TakeEnds(), Wire.Sent.Count), Is.EqualTo(("fatal 1001", 0)));

        var id = Session.requestId;
        Call(Calls.API_LoginPrepare);
        (string, string)[] headers = [("Content-Type", "application-octet-stream"), ("x-requestid", $"{id + 1}"), ("x-appver", "1.1.2")];
        Assert.That(Wire.Sent.Single().Headers, Is.EqualTo(headers));
    }

    [Test]
    public void The_cipher_never_repeats_itself_and_notices_every_changed_or_missing_byte()
    {
        var frame = SarloUtil.Encrypt([1, 2, 3], "key").GetByteArray();
        Assert.That(SarloUtil.Decrypt(frame, "key").GetByteArray(), Is.EqualTo(new byte[] { 1, 2, 3 }));
        Assert.That(SarloUtil.Encrypt([1, 2, 3], "key").GetByteArray(), Is.Not.EqualTo(frame));
        for (var i = 0; i < frame.Length; i++)
        {
            byte[] changed = [.. frame[..i], (byte)(frame[i] ^ 1), .. frame[(i + 1)..]];
            Assert.That(SarloUtil.Decrypt(changed, "key").m_size + SarloUtil.Decrypt(frame[..i], "key").m_size, Is.Zero);
        }
    }

    [TestCase("1007", "SYS_MAINTENANCE", "メンテナンス中", false)]
    [TestCase("9001", "GACHA_JEWEL_NOT_ENOUGH", "ジュエルが足りません。", false)]
    [TestCase("01001", "UNDEFINED", "未定義のエラーコードが発生しました。\nERROR CODE[01001]", true)]
    public void Error_codes_have_their_text(string code, string name, string text, bool toTitle) =>
        Assert.That(VeskErrorCode.SearchCode(code), Is.EqualTo(new VeskErrorCode.TErrorInfo(name, code, text, toTitle)));

    [Test]
    public void The_game_has_an_answer_to_every_refusal_of_the_server()
    {
        var unknown = Enum.GetValues<Error>().Where(error => VeskErrorCode.SearchCode(VeskErrorCode.CodeOf(error))._m_name == "UNDEFINED");
        Error[] withHandlers = [Error.NameTooShort, Error.NoFirstDraw, Error.QuestRunning];
        Assert.That(unknown, Is.EquivalentTo(withHandlers.Append(Error.Invalid)));
    }

    private static TestCaseData Case(string name, Action<HttpRequest> reply, string end) =>
        new TestCaseData(reply, end).SetArgDisplayNames(name);

    private static Action<HttpRequest> Good(string json, int gzipBytes = int.MaxValue) =>
        request => request.Answer(200, Seal(json, "key", gzipBytes));

    private static byte[] Seal(string json, string? key, int gzipBytes = int.MaxValue) =>
        SarloUtil.Encrypt([.. ApiCaller.CompGzip2Byte(Encoding.UTF8.GetBytes(json)).Take(gzipBytes)], key).GetByteArray();
}
