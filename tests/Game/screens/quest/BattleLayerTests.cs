/*
 * Checks battle layers one at a time on a blank scene, without a quest or a fight. Show adds the
 * layer, hands it its data, waits until it is set up and only then starts its entrance; one more
 * step lets the result be seen. Each test gets a game of its own.
 */
using ZevLib.SpriteStudioEngine.Utility;
using static UIBattleSkillEventManager;
using static UIBattleStatusManager;

namespace Game.Tests;

public sealed class BattleLayerTests
{
    private TestGame game = null!;

    [SetUp]
    public void Start() => game = TestGame.Start();

    [TearDown]
    public void Stop() => game.Dispose();

    /// <summary>
    /// Each character of slots is one text slot, with "-" for an empty one: two members in row
    /// PLAYER_4 fill slots 1 and 2, which reads "-01-".
    /// </summary>
    [TestCase(1, "PLAYER_1", "0")]
    [TestCase(2, "PLAYER_4", "-01-")]
    [TestCase(3, "PLAYER_5", "-012-")]
    [TestCase(5, "PLAYER_5", "01234")]
    public void A_small_party_speaks_from_the_middle_of_its_row(int members, string row, string slots)
    {
        var party = Enumerable.Range(0, members).Select(i => new SkillEventSetun.TMember(null, $"{i}"));
        Show<UIBattleSkillEventManager>(new SkillEventSetun { _m_playerList = [.. party] });
        Assert.That(string.Concat(slots.Select((_, slot) => game.Read($"{row}/PLAYER_TEXT_{slot:00}") ?? "-")), Is.EqualTo(slots));
    }

    [Test]
    public void The_marks_of_those_who_have_a_skill_light_up_before_the_owner_is_told()
    {
        var isFinished = false;
        var sides = new StatusSetun { _m_playerList = [new(), new(null, false), new(), new(null, false)] };
        // Every event overwrites the flag, so it holds only if ANIM_FINISH was the latest.
        Show<UIBattleStatusManager>(sides, (_, type) => isFinished = type == UIBattleBaseManager.CbEventType.ANIM_FINISH);
        Assert.That(Lit(), Is.Empty);
        game.WaitUntil(() => isFinished);
        Assert.That(Lit(), Is.EqualTo([0, 2]));

        IEnumerable<int> Lit() => Enumerable.Range(0, 4).Where(i => ShownParts.FindAll($"PLAYER_4/PLAYER_SKILL_{i:00}") is not []);
    }

    /// <summary>
    /// Show itself waits for IsSetup, so a layer that stalled without its template would not get as
    /// far as the assertion.
    /// </summary>
    [Test]
    public void A_layer_without_its_template_holds_nobody_up() => Assert.That(Show<Missing>(null).IsSetup);

    private T Show<T>(UIBattleBaseManager.SetupInfo? info, UIBattleBaseManager.CbEvent? callback = null) where T : UIBattleBaseManager, new()
    {
        var layer = game.Scene<TestGame.Blank>().GameObject.AddComponent<T>();
        layer.Init(info, callback);
        game.WaitUntil(() => layer.IsSetup);
        layer.AnimIn();
        game.Step();
        return layer;
    }

    private sealed class Missing : UIBattleBaseManager
    {
        protected override string sspjName => "nowhere";
    }
}
