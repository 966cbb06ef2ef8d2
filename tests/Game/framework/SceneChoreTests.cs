/*
 * Runs three small screens against a fake Wire that can hold back, refuse or deliver answers. Busy
 * shows a list and can be opened alone, Asking needs the member list, and Homesick needs the
 * player pack from the cache. The tests move between them with Go and then check what was sent,
 * what is in the cache, whether the overlay is open and which pictures are shown.
 */
using System.Collections;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>What the base classes do for every screen: calls, the cache, late pictures, lists, and being opened alone.</summary>
public sealed class SceneChoreTests
{
    private const string Path = "/member/list";
    private const string Gate = "2DBg/bg2d_003";
    private const string Roof = "2DBg/bg2d_014";

    private Wire wire = null!;
    private TestGame game = null!;

    private static ApiMemberList Call => ApiFactory.getInstance().API_MemberList;

    private static bool IsCovered => UIConnectionManager.Instance.IsOpen();

    private Busy Screen => game.Scene<Busy>();

    /// <summary>
    /// The scene is opened as "busy_7", which is no class name; the pattern on Busy leads it there.
    /// The wire is kept in a field as well, so that tests can disturb it later.
    /// </summary>
    [SetUp]
    public void Start() => game = TestGame.Start(new TestGame.Setup
    {
        Scene = "busy_7",
        Screens = [typeof(Busy), typeof(Asking), typeof(Homesick)],
        Wire = wire = new Wire(),
    });

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void A_screen_that_is_opened_alone_prepares_itself_once_and_has_home_below_it()
    {
        Assert.That(Screen.Prepared, Is.EqualTo("busy_7 with quests"));
        Go(nameof(Asking));
        game.Scene<Asking>().Pop();
        game.WaitForScene(nameof(Busy));
        // This is a new Busy, reached by going back and not opened alone, so PrepareAlone has not
        // run for it.
        Assert.That(Screen.Prepared, Is.Null);
        Screen.Pop();
        game.WaitForScene(nameof(eSCENE.S100_Home));
    }

    [Test]
    public void An_answer_that_comes_after_its_screen_reaches_only_the_cache_and_leaves_the_next_overlay_alone([Values] bool refused)
    {
        var (call, heard) = (Call, false);
        call.AddGameError("7002", () => heard = true);
        // Silence leaves the request open, so the test can answer it by hand after the screen has
        // gone.
        wire.Disturb(Path, Wire.Silence);
        Screen.SendCovered(call, _ => heard = true, onEnd: () => heard = true);
        Go(nameof(TestGame.Blank));
        Assert.That(IsCovered, Is.False);

        // Plays the overlay of the next screen, which the late answer must not close.
        UIConnectionManager.Instance.Open();
        (refused ? Wire.Refusal("7002") : wire.Deliver)(wire.SentTo(Path).Single());
        game.WaitUntil(() => call.IsApiDone);
        game.Step(2);
        // A delivered answer fills the badges in the cache, while a refusal leaves them null. In
        // neither case is a callback of the departed screen heard.
        Assert.That((heard, IsCovered, ApiCaller.Instance.cache.badges == null), Is.EqualTo((false, true, refused)));
    }

    /// <summary>
    /// No code means a normal answer. 7002 has a handler, 7003 has none, and the handler of 7004
    /// throws. The end is reported in all four cases, and the overlay is closed after it.
    /// </summary>
    [TestCase(null, "answer end")]
    [TestCase("7002", "refusal end")]
    [TestCase("7003", "end")]
    [TestCase("7004", "end")]
    public void The_overlay_covers_a_call_however_it_ends(string? code, string heard)
    {
        var (call, events) = (Call, new List<string>());
        call.AddGameError("7002", () => events.Add("refusal"));
        call.AddGameError("7004", () => throw new InvalidOperationException("our mistake"));
        if (code != null) wire.Disturb(Path, Wire.Refusal(code));

        Screen.SendCovered(call, _ => events.Add("answer"), onEnd: () => events.Add("end"));
        Assert.That(IsCovered, Is.True);
        game.Pause(1);
        Assert.That((string.Join(' ', events), IsCovered), Is.EqualTo((heard, false)));
        Assert.That(game.TakeExceptions(), Has.Count.EqualTo(code == "7004" ? 1 : 0));
    }

    [Test]
    public void After_midnight_a_screen_asks_again_or_leads_home()
    {
        Go(nameof(Asking));
        Go(nameof(Homesick));
        Go(nameof(Asking));
        // Asking was visited twice on the same day, and the second visit was served from the
        // cache.
        Assert.That(wire.SentTo(Path), Has.Count.EqualTo(1));

        game.Clock.Advance(TimeSpan.FromDays(1));
        Go(nameof(Busy));
        Go(nameof(Asking));
        Assert.That(wire.SentTo(Path), Has.Count.EqualTo(2));

        game.Clock.Advance(TimeSpan.FromDays(1));
        // The pack in the cache is out of date by now and Homesick does not ask for a new one, so
        // the push ends at home instead.
        Go(nameof(Homesick), arrivesAt: nameof(eSCENE.S100_Home));
    }

    /// <summary>
    /// The second request replaces the first even if it yields nothing: with a missing name or
    /// null, the picture set before stays.
    /// </summary>
    [TestCase(Gate, Roof, Roof)]
    [TestCase(Gate, "no_such_picture", null)]
    [TestCase(Gate, null, null)]
    public void The_picture_that_was_asked_for_last_wins_and_goes_with_the_screen(string first, string? second, string? shown)
    {
        var (badge, own) = (Screen.Rows[0], Host.Current.BuiltIn.Load<Sprite>("icon_ap"));
        badge.SetImage("Badge", "Image", own);
        wire.Disturb($"{AssetName.Of(first)}.bundle", Wire.Silence);
        badge.LoadImage("Badge", "Image", first);
        badge.LoadImage("Badge", "Image", second);
        game.Pause(1);
        wire.Deliver(wire.SentTo($"{AssetName.Of(first)}.bundle").Single());
        // Waits until the late first picture has really loaded; otherwise the check below would
        // pass just because it had not arrived.
        game.WaitUntil(() => TagManager.GetResourceSprite(first) != null);

        Assert.That(badge.GetImage("Badge", "Image"), Is.SameAs(shown == null ? own : TagManager.GetResourceSprite(shown)));
        Go(nameof(TestGame.Blank));
        Assert.That(ResourceManager.Instance.GetItem(first), Is.Null);
    }

    [Test]
    public void The_buttons_of_a_row_carry_its_index() =>
        Assert.That(Screen.Rows.Select(row => row.GetButtonObject("BadgeRect")!.ButtonID), Is.EqualTo([0, 1, 2]));

    private void Go(string screen, string? arrivesAt = null)
    {
        // Pushes from whichever screen is running. Give arrivesAt when the pushed screen is
        // expected to lead elsewhere.
        game.Scene<VeskSceneBase>().Push(VeskSceneManager.Instance.FindScene(screen)!.Value);
        game.WaitForScene(arrivesAt ?? screen);
    }

    [AlsoOpenedAs(@"busy_\d")]
    public sealed class Busy : VeskSceneBase
    {
        public string? Prepared { get; private set; }

        public List<TagManager> Rows { get; } = [];

        protected override IEnumerator PrepareAlone(string name)
        {
            // The quest list has to be fetched before the next line reads the cache; the suffix in
            // Prepared proves that it was.
            yield return Fetch(Calls.API_QuestList);
            Prepared = Cache.TryGetResponseQuestList() == null ? name : $"{name} with quests";
        }

        protected override void LoadEntry() => LoadUI("Lists", main: true);

        protected override void LoadFinish() =>
            new TagManager(uiObjTable["Lists"]).FillList("List", "Badges", ["a", "b", "c"], (row, _) => Rows.Add(row));
    }

    public sealed class Asking : VeskSceneBase
    {
        /// <summary>
        /// Does not call the base method, so the screen sets APIRequestComplete itself once it has
        /// its member list.
        /// </summary>
        protected override void RequestNetworkAPI() =>
            CachedOrSend(Cache.TryGetResponseMemberList(), Calls.API_MemberList, _ => APIRequestComplete = true);
    }

    public sealed class Homesick : VeskSceneBase
    {
        protected override void RequestNetworkAPI() => APIRequestComplete = CachedOrHome(Cache.TryGetPlayerPack()) != null;
    }
}
