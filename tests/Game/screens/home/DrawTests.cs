/*
 * Plays draws from payment through the capsule show to the result dialogs and back, and also the
 * show on its own. Start launches a fresh game with a new Wire, kept in a field so that a test can
 * hold back answers and count requests; it has to run before wire or Cache is used. Present goes
 * round the payment by putting a made-up result into the cache and opening the show from home.
 * CloseDialogs closes the result and what follows it. Each test disposes of its game through
 * using.
 */
using Gacha;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

namespace Game.Tests;

/// <summary>The sample player has 1,000 jewels and one ticket.</summary>
public sealed class DrawTests
{
    private const string Paid = nameof(S350_2_GachaInfo);
    private const string Presentation = nameof(S350_3_GachaDirect);

    private Wire wire = null!;

    private static ApiCache Cache => ApiCaller.Instance.cache;

    /// <summary>
    /// Searches the world at each use, so it is null when the show is not there.
    /// </summary>
    private static GachaEffectControler Stage => Host.Current.World.FindComponent<GachaEffectControler>()!;

    /// <summary>
    /// From 1,000 jewels one draw leaves 1000 - 100 = 900 and nine leave 1000 - 800 = 200, while a
    /// ticket leaves the jewels alone. Tickets go to the same server path as jewels, and the bonus
    /// dialog comes with nine badges and not with one.
    /// </summary>
    [TestCase("BT_GACHA_ONCE", "ジュエルを100個消費してレアガチャ", 1, "900", "1")]
    [TestCase("BT_GACHA_9REN", "ジュエルを800個消費して9回レアガチャ", 9, "200", "1")]
    [TestCase("BT_GACHA_TICKET", "ガチャチケットを1枚消費して", 1, "1_000", "0")]
    public void A_draw_is_paid_once_and_leads_to_the_new_totals(string button, string question, int badges, string jewels, string tickets)
    {
        using var game = Start(Paid);
        game.Press(button);
        Assert.That(game.WaitAndRead("Text/TxtPartsC"), Does.StartWith(question));
        PressTwice(game, "BtSP_R");
        game.Press("BT_Skip");
        Assert.That(game.Scene<S350_3_GachaDirect>().Result!.receive_event.success, Has.Count.EqualTo(badges));

        var titles = CloseDialogs(game);
        game.WaitForScene(Paid);
        Assert.That(titles.Contains("ガチャ　おまけボーナス"), Is.EqualTo(badges == 9));
        Assert.That(wire.SentTo("/gacha/jewel"), Has.Count.EqualTo(1));
        Assert.That((game.Read("ImageText/ImageTxt_UserCoin"), game.Read("ImageText/MAXTicket")), Is.EqualTo((jewels, tickets)));
        // The badge pictures loaded for the show must be released by the time the player is back.
        Assert.That(ResourceManager.Instance.Items.Where(item => item.fileName.Contains("b_badge_")), Is.Empty);
    }

    [Test]
    public void The_line_up_begins_with_the_rarest_and_shows_the_chosen_badge()
    {
        using var game = Start(Paid);
        // The expected names come from a model built from the cache, so the test does not depend
        // on particular badges.
        var lineUp = ModelS350_2_GachaInfo.CreateFromLocalCache("jewel_gacha")!.badgeList.ConvertAll(badge => badge.master_badge);
        Assert.That((lineUp[0].rarity, game.Read("Text/Name")), Is.EqualTo((4, lineUp[0].name)));
        game.Press("BadgeRect", id: 5);
        game.Pause(1);

        Assert.That((game.Read("Text/Name"), game.Read("ImageText/HP")), Is.EqualTo((lineUp[5].name, $"{lineUp[5].hp_max}")));
        // All buttons in the world are searched, so a badge that kept its select_on state after
        // losing the choice would be found.
        var chosen = game.Host.World.FindComponents<ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomButton>()
            .Where(button => button.mgr?.PlayAnimName == "select_on");
        Assert.That(chosen.Select(button => button.ButtonID), Is.EqualTo([5]));
    }

    /// <summary>
    /// The bounds lie one point apart: 899 points pay for one draw but not for nine, and 900 pay
    /// for both. With 99 neither button is on, and the clicks must send nothing.
    /// </summary>
    [TestCase(99, false, false)]
    [TestCase(899, true, false)]
    [TestCase(900, true, true)]
    public void The_friend_draw_offers_what_the_points_pay_for_and_a_double_press_asks_once(int points, bool once, bool nine)
    {
        using var game = Start(nameof(S350_2_GachaInfoFP));
        Cache.player_pack!.db_player.follow_point = points;
        // The points were changed behind the open screen, so it has to refresh before the buttons
        // can follow.
        game.Scene<VeskSceneBase>().OnRefresh();
        var view = new ZevLib.SpriteStudioEngine.Utility.TagManager(game.Scene<VeskSceneBase>().uiObjTable[ViweS350_2_GachaInfo.Template]);
        Assert.That((view.IsButtonEnable("BT_GACHA_ONCE"), view.IsButtonEnable("BT_GACHA_9REN")), Is.EqualTo((once, nine)));

        // Silence keeps the first request open while the second click arrives.
        wire.Disturb("/gacha/friend", Wire.Silence);
        game.Click(100, -270);
        game.Click(100, -270);
        Assert.That(wire.SentTo("/gacha/friend"), Has.Count.EqualTo(once ? 1 : 0));
    }

    /// <summary>
    /// Colour follows rarity: 4 is gold, the others silver. Pace follows position: the first and
    /// last capsules are normal, those between are fast. The times fit 1 second plus 2.1 for a
    /// normal and 1.5 for a fast capsule, so four take 1 + 2 × 2.1 + 2 × 1.5 = 8.2.
    /// </summary>
    [TestCase(new uint[] { 3 }, "normal silver", 3.1)]
    [TestCase(new uint[] { 4, 1 }, "normal gold, normal silver", 5.2)]
    [TestCase(new uint[] { 1, 4, 3, 2 }, "normal silver, fast gold, fast silver, normal silver", 8.2)]
    public void Each_capsule_has_its_pace_and_colour(uint[] rarities, string reveals, double seconds)
    {
        using var game = Present(rarities);
        game.WaitUntil(() => Stage.SkipButton.ActiveSelf);
        Assert.That(Stage.firstBg.Sprite, Is.SameAs(rarities.Contains(4u) ? Stage.goldFirstBg : Stage.silverFirstBg));

        List<string> seen = [];
        var frames = 0;
        for (; !DialogManager.Instance.GetActive(); frames++)
        {
            game.Step();
            // The window is one animation frame wide, so a capsule is noted once as long as a step
            // moves the animation by one frame. A wider window would list it twice.
            if (Stage.animator.player is { PlayFrame: >= 7.5f and < 8.5f } machine)
                seen.Add($"{machine.PlayAnimName} {(Stage.plate[1].ActiveSelf ? "gold" : "silver")}");
        }

        Assert.That(string.Join(", ", seen), Is.EqualTo(reveals));
        Assert.That(frames / 30.0, Is.EqualTo(seconds).Within(0.1));
    }

    [TestCase(0.2f)]
    [TestCase(1.7f)]
    [TestCase(4.5f)]
    public void Skipping_ends_in_the_colour_of_the_best_badge_with_one_result(float after)
    {
        using var game = Present([1, 4, 2]);
        game.Pause(after);
        PressTwice(game, "BT_Skip");
        var result = DialogManager.Instance.Window;
        // Eight seconds are longer than the whole show of three capsules, about 6.7 by the pace
        // above. A show that ran on after the skip would have replaced the window by then.
        game.Pause(8);

        Assert.That(DialogManager.Instance.Window, Is.Not.Null.And.SameAs(result));
        Assert.That((Stage.finalBg.Sprite, Stage.GachaGO.ActiveSelf), Is.EqualTo((Stage.goldFinalBg, false)));
    }

    /// <summary>
    /// After the error dialog the show must still reach its final background and the result. The
    /// way back ends at home, where Present came from, and the character object of the show must be
    /// gone.
    /// </summary>
    [Test]
    public void A_picture_that_fails_still_leads_to_the_result_and_the_shopkeeper_does_not_stay_behind()
    {
        using var game = Present([1], picture: "Badge/badge_missing.bundle");
        game.Expect("Text/TxtPartsC", "データのダウンロードに失敗しました。");
        game.Press("BtQs_C");
        game.WaitUntil(() => DialogManager.Instance.GetActive() && Stage.finalBg.IsActive);
        CloseDialogs(game);
        game.WaitForScene(nameof(S100_Home));
        Assert.That(GameObject.Find($"Character_{GachaVoice.VOICE_CHARA:D4}"), Is.Null);
    }

    /// <summary>
    /// Without badges the stage is already off and the result open when Present returns.
    /// </summary>
    [Test]
    public void A_draw_without_badges_ends_at_once()
    {
        using var game = Present([]);
        Assert.That((DialogManager.Instance.GetActive(), Stage.GachaGO.ActiveSelf), Is.EqualTo((true, false)));
    }

    [Test]
    public void The_first_run_shows_its_one_badge_and_goes_on_without_a_result()
    {
        using var game = Start(nameof(S350_1_GachaView));
        var tutorial = StatusManager.Instance.SceneData.Tutorial;
        (tutorial.isTutorial, tutorial._m_characterBadge) = (true, Cache.responseGachaList!.list[0].elements[0].master_badge);
        tutorial.Enqueue(eSCENE.S203_1_Adventure, "script_prologue_6");
        game.Scene<VeskSceneBase>().Next(eSCENE.S350_3_GachaDirect);

        game.WaitForScene(nameof(S203_1_Adventure));
        Assert.That(StatusManager.Instance.SceneData.Quest._m_scenarioID, Is.EqualTo("script_prologue_6"));
    }

    /// <summary>
    /// The home request after the draw is either refused or left without an answer. In both cases
    /// the character dialog must come and the connection error must not.
    /// </summary>
    [TestCase(true)]        // a quest runs
    [TestCase(false)]       // the server is lost
    public void What_was_paid_for_is_shown_even_if_home_cannot_tell_the_rest(bool isAnswered)
    {
        using var game = Start(Paid);
        wire.Disturb("/home", isAnswered ? Wire.Refusal("10010") : Wire.Silence);
        game.Press("BT_GACHA_9REN");
        game.Press("BtSP_R");
        var paid = Time.SinceStart;
        game.Press("BT_Skip");
        // The way to the skip button must not wait long for the silent home request.
        Assert.That(Time.SinceStart - paid, Is.LessThan(10));
        Assert.That(CloseDialogs(game), Has.Member("キャラクター解放").And.No.Member("通信エラー"));
        game.WaitForScene(Paid);
        Assert.That(wire.SentTo("/home"), Is.Not.Empty);
    }

    /// <summary>
    /// Runs with and without a refused home request. The new character must be usable straight from
    /// the draw's answer, so the costume screen has to open for it either way.
    /// </summary>
    [Test]
    public void A_friend_who_came_with_a_draw_can_be_dressed_at_once([Values] bool besideQuest)
    {
        using var game = Start(Paid);
        if (besideQuest) wire.Disturb("/home", Wire.Refusal("10010"));
        game.Press("BT_GACHA_9REN");
        game.Press("BtSP_R");
        game.Press("BT_Skip");
        var friend = game.Scene<S350_3_GachaDirect>().Result!.receive_event.new_character[0].id;

        StatusManager.Instance.SceneData.Member._m_character_id = (int)friend;
        CloseDialogs(game);
        game.WaitForScene(Paid);
        game.Scene<VeskSceneBase>().Push(eSCENE.S400_1_1_MemberHome);
        game.WaitForScene(nameof(S400_1_1_MemberHome));
        game.Scene<VeskSceneBase>().Push(eSCENE.S802_1_CostumeChange);
        game.WaitForScene(nameof(S802_1_CostumeChange));
        Assert.That(game.Read("Text/StampTxt"), Does.EndWith("制服"));
    }

    [Test]
    public void After_midnight_the_result_is_still_shown_and_the_way_back_leads_home()
    {
        using var game = Start(Paid);
        game.Press("BT_GACHA_ONCE");
        game.Press("BtSP_R");
        // The cache is dropped only after the draw's answer has arrived, so the result has to
        // outlast it. Going back then leads home, not to the draw screen.
        game.WaitUntil(() => Cache.responseGacha != null);
        Cache.ForceDeleteCache();

        game.Press("BT_Skip");
        CloseDialogs(game);
        game.WaitForScene(nameof(S100_Home));
    }

    [Test]
    public void A_wheel_without_draws_says_so()
    {
        using var game = Start(nameof(S350_1_GachaView));
        var template = game.Scene<VeskSceneBase>().uiObjTable[ViweS350_1_GachaView.Template];
        // The sample data has draws, so the empty list is handed to the view directly.
        new ViweS350_1_GachaView(template).SetupLoopList([]);
        Assert.That(game.Read("Text/Txt_Empty"), Is.EqualTo("いま回せるガチャはありません"));
    }

    /// <summary>
    /// Finds the button's place once and clicks it twice, so the second click does not depend on
    /// the button still being there. The callers check that one request or one window came of it.
    /// </summary>
    private static void PressTwice(TestGame game, string button)
    {
        game.WaitUntil(() => game.PixelOf(button) != null);
        game.Pause(0.3f);
        var point = Canvas.ToUnits(game.PixelOf(button)!.Value);
        game.Click(point.X, point.Y);
        game.Click(point.X, point.Y);
    }

    /// <returns>The titles of the result and of what followed it.</returns>
    private static List<string?> CloseDialogs(TestGame game)
    {
        List<string?> titles = [];
        // The pause comes before each check, because the next dialog may need a moment to open
        // after the last one closes. The loop ends when none is open after half a second.
        for (game.Pause(0.5f); DialogManager.Instance.GetActive(); game.Pause(0.5f))
        {
            titles.Add(game.Read("Text/Title"));
            game.Press("BtQs_C");
        }

        return titles;
    }

    private TestGame Start(string scene) =>
        TestGame.Start(new TestGame.Setup { Scene = scene, Wire = wire = new Wire() });

    private TestGame Present(uint[] rarities, string picture = "Badge/badge_00001.bundle")
    {
        var game = Start(nameof(S100_Home));
        var presents = rarities.Select(rarity => new Packdata.Present { badges = new() { rarity = rarity, asset_id = picture } });
        Cache.responseGacha = new() { receive_event = new() { success = [.. presents] } };
        game.Scene<VeskSceneBase>().Push(eSCENE.S350_3_GachaDirect);
        // The show is ready once its skip button is visible. An empty draw may never show that
        // button, so a running scene is accepted as well; otherwise the wait might not end.
        game.WaitUntil(() => Host.Current.World.FindComponent<GachaEffectControler>() is { } stage && stage.SkipButton.ActiveSelf
            || VeskGame.RunningScene == Presentation);
        return game;
    }
}
