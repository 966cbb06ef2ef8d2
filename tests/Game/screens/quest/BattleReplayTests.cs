/*
 * Runs the battle screen against logs of blows and compares what is seen with what was recorded. A
 * test takes the server's own log after ComeToBattle, or has Stage write a short one into the
 * cached quest, and then calls Enter; changes made to the record have to come before that. Watch
 * collects the values a text or gauge passes through until the fight reaches a given point, often
 * the logged "END SCENE". Other tests cover skipping, failed downloads, a lost cache and the
 * opening.
 */
using Packdata;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

public class BattleReplayTests : BattleTest
{
    private bool HasEnded => Game.Logged.Contains("END SCENE");

    [Test]
    public void A_log_of_the_server_is_acted_out_blow_by_blow_with_one_of_the_party_on_stage()
    {
        ComeToBattle(WholeTown);
        // Kept from before the fight, so that the later comparisons do not depend on the place
        // that Status then holds.
        var record = Record;
        Enter();
        var scene = Game.Scene<Battle>();
        // The slots are joined into one string, so two skills shown at once would match no
        // expected entry. The first value, from before any announcement, is skipped below.
        var skills = Watch(() => string.Concat(scene.skillText.Select((text, slot) => text.Value == "" ? "" : $"{slot} {text.Value}")),
            until: () => !scene.skillGroup.IsActive);
        var announced = Quest.members.Append(Quest.follow!.member).SelectMany((member, slot) =>
            member.main_skills.Where(skill => skill.is_available == 1).Select(skill => $"{slot} {skill.master_skill.name}"));
        Assert.That(skills.Skip(1), Is.Not.Empty.And.EqualTo(announced));
        Assert.That(scene.atkText.Value, Is.EqualTo($"味方総ATK {record.ally.Sum(member => member.total_atk)}"));

        List<string> onStage = [];
        // Who is on stage is noted at each change of the gauges, and the first note is the state
        // before any blow. Two figures at once would be joined by "+" and fail the comparison.
        var hp = Watch(() => (Number("PLAYER_NOW"), Number("ENEMY_NOW")), () => HasEnded, () => onStage.Add(string.Join('+', OnStage())));
        // One of the party is in every exchange: the actor, or the target when the enemy strikes.
        // "follow" is index 4 of the allies, and "pt2" is index 2 by its third character.
        var fighters = record.logs.Where(line => line.action == "attack")
            .Select(line => line.actor == "enemy" ? line.target : line.actor)
            .Select(actor => $"{record.ally[actor == "follow" ? 4 : actor[2] - '0'].character_id}");
        Assert.That(onStage.Skip(1), Is.EqualTo(fighters));
        Assert.That(hp[^1], Is.EqualTo((record.final_ally_hp, record.final_enemy_hp)));
        Assert.That(Game.Errors, Is.Empty);
    }

    /// <summary>
    /// Gauges stop at zero, and isWin decides the banner even against them, as in the first case,
    /// where nobody is hurt. In the last case "x" and "-5" take nothing, while the blows of the
    /// unknown pt9 and ptx still count: 1000 - 100 - 1 - 100 - 1 = 798.
    /// </summary>
    [TestCase("", 1, "1000:1000")]
    [TestCase("pt1:300 enemy:5000", 1, "1000:1000 1000:700 0:700")]
    [TestCase("enemy:100 enemy:100 follow:1200", 0, "1000:1000 900:1000 800:1000 800:0")]
    [TestCase("pt0:x pt0:-5 pt9:100 pt0:1 ptx:100 pt2:1", 1, "1000:1000 1000:900 1000:899 1000:799 1000:798")]
    public void The_gauges_follow_whatever_can_be_read_and_the_recorded_outcome_counts(string blows, int isWin, string gauges)
    {
        Stage(blows, isWin);
        // The third of the party has no character here; its blow "pt2:1" must still reach the
        // gauge.
        Record.ally[2].character_id = 0;
        Enter();
        var shown = Watch(() => $"{Number("PLAYER_NOW")}:{Number("ENEMY_NOW")}", () => HasEnded);
        Assert.That(shown[^1], Is.EqualTo(gauges.Split(' ')[^1]));
        // A subset is enough, since a value may pass between two looks; only the last one has to
        // be met exactly.
        Assert.That(shown, Is.SubsetOf(gauges.Split(' ')));
        Assert.That((Game.Read("RESULT/WIN") != null, Game.Read("RESULT/LOSE") != null), Is.EqualTo((isWin == 1, isWin == 0)));
        Game.WaitUntil(() => Music == (isWin == 1 ? "033_win" : "035_lose"));
    }

    [Test]
    public void A_combo_of_three_reads_one_two_three_and_a_flower_lands_on_whoever_is_hit()
    {
        Stage("combo_start pt0:1 pt1:1 follow:1 combo_end enemy:1", isWin: 1);
        Enter();
        // A number counts only if it lies below the combo part and has a digit that is not fully
        // transparent, so a hidden one reads as null. Watching ends with the enemy's blow, when
        // the count must be gone again.
        var counts = Watch(() => ShownParts.FindAll("ImageText/NUM").Where(IsInStar).Select(ShownParts.Read).FirstOrDefault(),
            until: () => Number("PLAYER_NOW") < 1000);
        Assert.That(counts, Is.EqualTo(new[] { null, "1", "2", "3", null }));
        Assert.That(Flowers().Select(flower => flower.GameObject.Position.X), Is.EqualTo(new[] { -21 }));

        static bool IsInStar(GameObject number) => ShownParts.FindAll("COMBO/PLAYER").Exists(number.IsBelow) && IsSeen(number);
        static bool IsSeen(GameObject number) => number.GetComponentsBelow<Image>().Exists(digit => digit.Color.A > 0);
    }

    [TestCase("the skills")]
    [TestCase("a hit")]
    [TestCase("the defeat")]
    public void Skipping_clears_the_field_for_the_first_of_the_party_and_ends_once(string during)
    {
        Stage("pt1:1000", isWin: 1);
        Enter();
        if (during != "the skills") Game.WaitUntil(() => Flowers() is [_]);
        if (during == "the defeat") Game.WaitUntil(() => All<BattleEffect>().Exists(effect => effect.sound == "se_0037"));
        Game.Press("Skip");
        // A click straight after the skip, which must not bring about a second ending; the count
        // of "END SCENE" below shows it.
        Game.Click(476, -280);

        Assert.That(All<BattleEffect>(), Is.Empty);
        Assert.That(Game.Scene<Battle>().skillGroup.IsActive, Is.False);
        // Gives anything left running time to put a figure back. Inactive ones are counted too,
        // and the one that stays must be the first of the party although pt1 did the fighting.
        Game.Pause(8);
        Assert.That(All<VeskCharacterController>(includeInactive: true), Has.Count.EqualTo(1));
        Assert.That(OnStage(), Is.EqualTo(new[] { Record.ally[0].character_id }));
        Assert.That(Game.Logged.Count(line => line == "END SCENE"), Is.EqualTo(1));
    }

    [TestCase("chr3d_head_0017", true)]
    [TestCase("battledata_017_007", true)]
    [TestCase("eff_battle_hit_p01", false)]
    public void Without_a_figure_or_a_timeline_there_is_no_fight_but_it_does_without_flowers(string missing, bool isFatal)
    {
        Stage("pt0:1000", isWin: 1);
        // The name 17 makes the battle ask for the files of the cases above. It is set after
        // Stage, which brings the battle into Status, and before Enter, which loads them.
        Status._m_battle!.EnemyName = "17";
        Wire.Intercept = request =>
        {
            if (request.Url.AbsolutePath.Contains(missing)) request.Answer(404, []);
            else Wire.Deliver(request);
        };
        Enter();
        Game.WaitUntil(() => HasEnded || Question != null);
        Assert.That(Game.Read("Text/TxtPartsC"), Is.EqualTo(isFatal ? "データのダウンロードに失敗しました。" : null));
        if (!isFatal) return;

        Game.Press("BtQs_C");
        Game.WaitForScene("TITLE");
        Assert.That(All<BattleEffectMgr>(includeInactive: true), Is.Empty, "a fighter has stayed");
    }

    [Test]
    public void A_quest_that_midnight_took_from_the_cache_is_asked_for_again()
    {
        ComeToBattle(WholeTown);
        // Read first, because Record goes through the cache that the next line empties.
        var enemyHp = int.Parse(Record.enemy.hp);
        ApiCaller.Instance.cache.ForceDeleteCache();
        Enter();
        Assert.That(Number("ENEMY_MAX"), Is.EqualTo(enemyHp));
    }

    [Test]
    public void A_place_without_a_battle_leads_back_to_the_map()
    {
        ComeToBattle(Lane);
        (Status._m_statusID, Status._m_actionCount) = (1, 0);
        // Pushed directly, as Enter would wait for a battle scene, while here the walk has to end
        // up on the map.
        Game.Scene<VeskSceneBase>().Push(eSCENE.Battle);
        Game.WaitForScene(Map);
        Assert.That(Wire.Sent.Select(request => request.Url.AbsolutePath), Has.None.Contains("battledata"));
    }

    [Test]
    public void The_opponents_camera_is_the_mirror_image_and_only_those_without_a_mask_shout()
    {
        Enter(aloneAs: "battle_5_201");
        var camera = Game.Scene<Battle>().battleCamera;
        Game.WaitUntil(() => Game.Read("ATTACK/PLAYER") != null);
        Game.Pause(0.9f);
        Assert.That((camera.Position.X > 0, camera.Angles.Y > 180, SoundManager.Instance.isPlayVoice()), Is.EqualTo((true, true, true)));

        Game.WaitUntil(() => Game.Read("ATTACK/ENEMY") != null);
        Game.Pause(0.8f);
        Assert.That((camera.Position.X > 0, camera.Angles.Y > 180, SoundManager.Instance.isPlayVoice()), Is.EqualTo((false, false, false)));
        Assert.That(Game.Read("CHARA/ENEMY"), Is.Null);
    }

    [Test]
    public void The_opening_plays_its_fight_of_pictures_to_the_end_and_leads_to_the_battle()
    {
        Game.Scene<VeskSceneBase>().Push(eSCENE.BattleBegin, VeskSceneBase.Alone(nameof(BattleBegin)));
        Game.WaitForScene(nameof(BattleBegin));
        int[] dealt = [.. BattleFlow.playerTable, .. BattleFlow.enemyTable, .. BattleFlow.supportTable];
        // The three tables together must deal each number from 0 to 9 exactly once, in whatever
        // order.
        Assert.That(dealt, Is.EquivalentTo(Enumerable.Range(0, 10)));
        var flow = All<BattleFlow>().Single();
        Game.WaitUntil(() => flow.IsFlowEnd);
        Game.WaitForScene(nameof(Battle));
    }

    /// <summary>Gives the quest's battle another log, such as "pt0:300 combo_end", and both sides 1000 HP.</summary>
    private void Stage(string lines, int isWin)
    {
        // The record changed here is the one in the quest's cache, which the battle reads later,
        // so Enter has to follow and the cache must not be dropped in between.
        ComeToBattle(Lane);
        var record = Record;
        (record.is_win, record.initial_ally_hp, record.enemy.hp) = (isWin, 1000, "1000");
        record.ally.ForEach(member => member.main_skills = []);
        record.logs = [.. lines.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(LineOf)];

        // "pt0:300" becomes an attack by pt0 worth 300. Text without a colon, such as "combo_end",
        // becomes a bare action with neither actor nor value.
        static BattleLog LineOf(string text) =>
            text.Split(':') is [var actor, var value] ? new() { actor = actor, action = "attack", value = value } : new() { action = text };
    }

    private List<BattleEffect> Flowers() => All<BattleEffect>().FindAll(effect => effect.sound == "se_0031");

    /// <summary>The values that something takes, one after the other.</summary>
    private List<T> Watch<T>(Func<T> value, Func<bool> until, Action? onChange = null)
    {
        List<T> seen = [];
        // Looks at the value each time the wait checks its condition and keeps it only if it
        // differs from the last one: 5, 5, 4, 5 gives 5, 4, 5. The first look is kept even if it
        // is null, and onChange runs for it too. The end is tested after the value is stored, so
        // the closing value is included.
        Game.WaitUntil(() =>
        {
            var now = value();
            if (seen is [.., var last] && Equals(last, now)) return until();
            seen.Add(now);
            onChange?.Invoke();
            return until();
        });
        return seen;
    }
}

public class BattleGaugeTests
{
    /// <summary>
    /// The ratio stays within 0 and 1, so 150 of 100 is full, and a maximum of zero gives 0.
    /// Exactly 0.6 and 0.3 still belong to the upper colour.
    /// </summary>
    [TestCase(150, 100, 1, "Gage00")]
    [TestCase(60, 100, 0.6f, "Gage00")]
    [TestCase(59, 100, 0.59f, "Gage01")]
    [TestCase(30, 100, 0.3f, "Gage01")]
    [TestCase(29, 100, 0.29f, "Gage02")]
    [TestCase(5, 0, 0, "Gage02")]
    public void A_gauge_changes_its_colour_below_six_and_three_tenths(int now, int max, float ratio, string fill) =>
        Assert.That(UIBattleMainBaseManager.GaugeOf(now, max), Is.EqualTo((ratio, fill)));
}
