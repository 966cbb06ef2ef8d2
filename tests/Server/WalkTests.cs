/*
 * Checks the map walker, the stories of talk branches and the battle arithmetic directly on the
 * game data, without a client. The walking test gives RandomRun's parties to Walk, follows random
 * roads to an end and hands each battle on the way to Replay, which recomputes the result from the
 * log. The other tests compare the story files with the maps and single hits with fixed numbers.
 */
using System.Text.RegularExpressions;

namespace Server.Tests;

internal sealed class WalkTests
{
    /// <summary>
    /// Folder must stand before Data, since static fields are initialised in the order of the text.
    /// </summary>
    private static readonly string Folder = ServerOptions.Alone().GameDataFolder;
    private static readonly GameData Data = GameData.Of(Folder);

    [Test]
    public void Every_node_of_every_map_is_reached_by_some_party_with_battles_that_the_game_can_replay()
    {
        var random = new Random(1);
        foreach (var quest in Data.QuestRules.DistinctBy(quest => quest.Map))
        {
            HashSet<int> reached = [];
            for (var round = 0; round < 600; round++)
            {
                var walk = new Walk(Data, RandomRun(quest, random));
                walk.Begin();
                while (!walk.Stop.IsEnd)
                {
                    // No open road from the last step means a rematch, repeated until a road opens
                    // or the walk ends.
                    var roads = walk.ChoicesAt(walk.Run.History[^1]);
                    if (roads.Count > 0) walk.Choose(random.Pick(roads).Id);
                    else walk.Rematch();
                }
                foreach (var battle in walk.Run.History.Select(step => step.battle).OfType<Packdata.QuestBattleResult>()) Replay(battle);
                // Every step must be a child of the one before: a history of 1, 2, 5 needs Parent
                // 1 for node 2 and Parent 2 for node 5.
                Assert.That(walk.Run.History.Skip(1).Select(step => quest.Node(step.node_id).Parent),
                    Is.EqualTo(walk.Run.History.SkipLast(1).Select(step => step.node_id)));
                Assert.That(walk.Run.History.Select(step => step.hp), Is.All.Positive, "nobody walks on with 0 HP");
                reached.UnionWith(walk.Run.History.Select(step => step.node_id));
            }
            Assert.That(reached, Is.EquivalentTo(quest.Map.Select(node => node.Id)), quest.Master.map_id);
        }
        Assert.That(Data.QuestRules.SelectMany(quest => quest.Map).DistinctBy(node => node.Type).Count(), Is.EqualTo(13));
    }

    // Without such an ending the map would wait on the branch for ever.
    [Test]
    public void The_story_of_a_talk_branch_ends_on_each_of_its_roads()
    {
        var forks = from quest in Data.QuestRules from node in quest.Map where node.Type == NodeType.TalkBranch select (quest, node);
        Assert.That(forks, Is.Not.Empty);
        foreach (var (quest, node) in forks)
        {
            var story = File.ReadAllText(Path.Combine(Folder, "../world/stories", $"{quest.Story}{node.Story}.story"));
            // A bare end line matches without filling group 1 and so yields an empty string, as
            // does an empty id. Neither equals a link's id, so each road needs exactly one ending
            // that names it.
            var endings = Regex.Matches(story, """NextScenarioID="(\d*)"|^\s*end$""", RegexOptions.Multiline);
            Assert.That(endings.Select(end => end.Groups[1].Value), Is.EquivalentTo(quest.LinksOf(node).Select(link => $"{link.Id}")));
        }
    }

    [TestCase(0, 0, 100, 100)]
    [TestCase(2, 99, 150, 100)]    // the most that one hit can take
    [TestCase(2, 0, 150, 100)]
    [TestCase(8, 3, 133, 90)]
    [TestCase(10, 0, 125, 90)]
    public void Skills_and_crests_change_the_damage_by_their_percent(int skill, int crest, int dealt, int taken)
    {
        var member = new Packdata.Member { total_atk = 100, total_hp = 500, master_character = Data.Characters[5] };
        // This skill is marked unavailable and crest 3 has level 50 below, yet the first case
        // expects plain hits of 100, so neither may have an effect.
        member.main_skills = [new() { master_skill = Data.Skills[7], is_available = 0 }];
        if (skill > 0) member.sub_skills = [new() { master_skill = Data.Skills[skill], is_available = 1 }];
        var run = new QuestRun { Members = [member], CrestLevels = new() { [2] = crest, [3] = 50 } };
        // Without spread and rhythm the damage can be compared exactly.
        var rules = Data.Balance.Battle with { SpreadPercent = 0, RhythmPercent = 0 };
        var log = new Battle(rules, run, new() { hp = "500", atk = "100" }, enemyFullHp: 500, startHp: 500, new(1)).Fight().logs;
        Assert.That(log.Take(2).Select(line => int.Parse(line.value)), Is.EqualTo(new[] { dealt, taken }));
    }

    /// <summary>
    /// Draws one to four members with consecutive ids between 1 and 15 and badges of a single
    /// rarity, so that weak and strong parties both occur.
    /// </summary>
    private static QuestRun RandomRun(QuestRule quest, Random random)
    {
        var rarity = random.Next(1, 6);
        var badges = Data.Badges.Values.Where(badge => badge.rarity == rarity).ToList();
        Packdata.Member Member(int character) => Party.Member(
            Data, new() { character_id = character }, Badges.Specimen(random.Pick(badges), random.Next(60)), sub: null);
        return new()
        {
            QuestId = quest.Id,
            Seed = random.Next(),
            WasCleared = random.Next(4) > 0,
            Members = [.. Enumerable.Range(random.Next(1, 13), random.Next(1, 5)).Select(Member)],
            Helper = random.Next(2) == 0 ? null : new() { member = Member(1) },
        };
    }

    private static void Replay(Packdata.QuestBattleResult battle)
    {
        int DamageBy(bool enemy) =>
            battle.logs.Where(line => line.action == "attack" && line.actor == "enemy" == enemy).Sum(line => int.Parse(line.value));
        // The last hit may exceed the HP left: 130 damage to 100 HP must end at 0, not at -30.
        Assert.That(battle.final_enemy_hp, Is.EqualTo(Math.Max(0, int.Parse(battle.enemy.hp) - DamageBy(enemy: false))));
        Assert.That(battle.final_ally_hp, Is.EqualTo(Math.Max(0, battle.initial_ally_hp - DamageBy(enemy: true))));
        // A win needs the enemy at 0 and the party above it, a loss the reverse, so the two can
        // neither stand nor fall together.
        Assert.That((battle.final_enemy_hp == 0, battle.final_ally_hp > 0), Is.EqualTo((battle.is_win == 1, battle.is_win == 1)));

        var shape = string.Concat(battle.logs.Select(line =>
            line.action switch { "combo_start" => '(', "combo_end" => ')', _ => line.actor == "enemy" ? 'e' : 'p' }));
        // The party strikes first; then, up to seven times, the enemy is answered by one strike or
        // a combo of one to three. So pe(pp)e passes and ppe does not.
        Assert.That(shape, Does.Match(@"^p(e(p|\(p{1,3}\))){0,7}e?$"));
    }
}
