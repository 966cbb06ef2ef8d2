using MasterData;

namespace Server;

/// <summary>One fight, decided at once and written down for the game to replay.</summary>
internal sealed class Battle(Balance.Fighting rules, QuestRun run, Enemie enemy, int enemyFullHp, int startHp, Random random)
{
    public const string DealUp = "deal_up";
    public const string TakeDown = "take_down";

    // However many skills come together, a hit is still felt.
    private const int MaxGuardPercent = 60;

    private readonly List<Packdata.Member> allies = run.Allies;
    private readonly List<Packdata.BattleLog> log = [];
    private readonly int enemyStartHp = int.Parse(enemy.hp);
    private int allyHp;
    private int enemyHp;
    private int attacks;
    private int turn;

    // The opponent begins fresh and tires, while a party takes some turns to find together.
    private int Rhythm => rules.RhythmPercent * (turn - rules.Turns / 2);

    public static Skill CrestSkill(int level) => new()
    {
        name = "校章",
        target1 = "school",
        effect1 = DealUp,
        value1 = level,
        description = $"この学校のメンバーの与えるダメージ＋{level}％",
    };

    public Packdata.QuestBattleResult Fight()
    {
        (allyHp, enemyHp) = (startHp, enemyStartHp);
        for (turn = 1; allyHp > 0 && enemyHp > 0; turn++)
        {
            // The last turn ends with a finishing blow by the side that has the larger share of its HP left.
            var isLast = turn >= rules.Turns;
            var isAhead = (long)allyHp * enemyStartHp >= (long)enemyHp * startHp;
            // A party that falls behind pulls together.
            var comboPercent = isAhead ? rules.ComboPercent : rules.RescuePercent;
            if (turn > 1 && !isLast && allies.Count > 1 && random.Next(100) < comboPercent) Combo();
            else Attack(finishing: isLast && isAhead);
            if (enemyHp > 0) EnemyAttack(finishing: isLast);
        }
        return new()
        {
            enemy = enemy,
            logs = log,
            is_win = enemyHp == 0 ? 1 : 0,
            initial_ally_hp = startHp,
            final_ally_hp = allyHp,
            final_enemy_hp = enemyHp,
        };
    }

    private void Combo()
    {
        var leader = ActorOf(attacks % allies.Count);
        log.Add(new() { actor = leader, action = "combo_start" });
        for (var i = Math.Min(rules.ComboLength, allies.Count); i > 0 && enemyHp > 0; i--) Attack(finishing: false);
        log.Add(new() { actor = leader, action = "combo_end" });
    }

    private void Attack(bool finishing)
    {
        var slot = attacks++ % allies.Count;
        var member = allies[slot];
        var crest = slot < run.Members.Count ? run.CrestLevels.GetValueOrDefault((int)member.master_character.school_id) : 0;
        var bonus = crest + Effect(member, "self", DealUp) + allies.Sum(ally => Effect(ally, "party", DealUp));
        Hit(ActorOf(slot), "enemy", ref enemyHp, enemyFullHp, Damage(member.total_atk, 100 + bonus, Rhythm), finishing);
    }

    private void EnemyAttack(bool finishing)
    {
        var guard = Math.Min(MaxGuardPercent, allies.Sum(ally => Effect(ally, "party", TakeDown)));
        var damage = Damage(int.Parse(enemy.atk), 100 - guard, -Rhythm);
        // Even the strongest party sees its gauge move.
        damage = Math.Max(damage, run.MaxHp * rules.MinHitPercent / 100);
        Hit("enemy", ActorOf((attacks - 1) % allies.Count), ref allyHp, run.MaxHp, damage, finishing);
    }

    private void Hit(string actor, string target, ref int hp, int fullHp, int damage, bool finishing)
    {
        // No single hit ends a contest that has only begun.
        damage = Math.Min(damage, fullHp * rules.MaxHitPercent / 100);
        damage = Math.Max(1, damage * random.Next(100 - rules.SpreadPercent, 101 + rules.SpreadPercent) / 100);
        if (finishing) damage = Math.Max(damage, hp);
        hp = Math.Max(0, hp - damage);
        log.Add(new() { actor = actor, target = target, action = "attack", value = $"{damage}" });
    }

    private static int Damage(int attack, int percent, int rhythm) => attack * percent / 100 * (100 + rhythm) / 100;

    // The game takes "follow" for the fifth slot, so the helper of a smaller party goes by number.
    private static string ActorOf(int slot) => slot == Party.MaxSize ? "follow" : $"pt{slot}";

    private static int Effect(Packdata.Member member, string target, string effect) => member.main_skills.Concat(member.sub_skills)
        .Where(skill => skill.is_available == 1)
        .Select(skill => skill.master_skill)
        .Sum(skill =>
            (skill.target1 == target && skill.effect1 == effect ? skill.value1 : 0) +
            (skill.target2 == target && skill.effect2 == effect ? (int)skill.value2 : 0));
}
