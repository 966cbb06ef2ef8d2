using Packdata;
using static UIBattleMainBaseManager;

// The film. It decides nothing: HP only follow the log, and the ending is the recorded one, whatever the gauges say.
public sealed partial class Battle
{
    private const string EnemyActor = "enemy";
    private const int HelperSlot = 4;

    public GameObject deathEffect = null!;

    /// <summary>Holds the copies of the effects for skills and for the defeat.</summary>
    public GameObject effectRoot = null!;

    /// <summary>The flowers on the party's side and on the enemy's. Null where the archive is missing.</summary>
    private GameObject? playerHitEffect;

    /// <inheritdoc cref="playerHitEffect"/>
    private GameObject? enemyHitEffect;

    /// <summary>Everything that it waits for runs inside it, and so stops with it.</summary>
    private FrameTask? replay;

    private BattleData? currentBattleData;

    /// <summary>The one of the party who is on the field.</summary>
    private VeskCharacterController? currentActor;

    /// <summary>The first slot has attacked, so its greeting is done.</summary>
    private bool firstTimeFlag;

    private int hpAlly;
    private int hpEnemy;
    private bool isInCombo;
    private int comboCount;

    private enum Timeline { FirstAttack = 1, Attack = 5, Hit = 7, Win = 8, Lose = 9 }

    private int allyMaxHp => quest?.ally_max_hp ?? btlResult.initial_ally_hp;

    private int enemyMaxHp => NumberOf(btlResult.enemy.hp) ?? 0;

    private static string PathOf(Timeline timeline, int id) => $"BattleData/battledata_{id:000}_{(int)timeline:000}";

    private static int? NumberOf(string? text) => int.TryParse(text, out var number) && number >= 0 ? number : null;

    private static bool IsAttack(BattleLog line) => line.Action == EBattleLogAction.Attack;

    private static int? SlotOf(string actor) =>
        actor.Contains("pt") ? NumberOf(actor.Replace("pt", "")) : actor.Contains("follow") ? HelperSlot : 0;

    private IEnumerator Replay()
    {
        (hpAlly, hpEnemy) = (btlResult.initial_ally_hp, enemyMaxHp);
        mainBase.AnimIn();
        mainBase.SetHp(TYPE.PLAYER, hpAlly, allyMaxHp);
        mainBase.SetHp(TYPE.ENEMY, hpEnemy, enemyMaxHp);
        yield return AnnounceSkills();
        yield return Wait.Seconds(1);

        foreach (var (index, line) in btlResult.logs.Index())
        {
            if (IsAttack(line)) yield return Turn(line, isLast: !btlResult.logs.Skip(index + 1).Any(IsAttack));
            CountCombo(line);
        }

        yield return Wait.Seconds(0.1f);
        if (btlResult.is_win == 1) yield return DefeatEnemy(enemyModel!);
        EndScene();
    }

    /// <summary>A line that makes no sense has no film. Its damage counts if it can be read.</summary>
    private IEnumerator Turn(BattleLog line, bool isLast)
    {
        if (NumberOf(line.value) is not { } damage) yield break;
        var side = line.actor == EnemyActor ? TYPE.ENEMY : TYPE.PLAYER;
        var member = side == TYPE.ENEMY ? currentActor ?? Leader : friendModel.ElementAtOrDefault(SlotOf(line.actor) ?? -1);
        if (member == null)
        {
            TakeDamage(side, damage);
            yield break;
        }

        yield return ShowNextAttack(side, member, damage);
        yield return Wait.Seconds(0.7f);
        if ((side == TYPE.ENEMY || isInCombo || hpEnemy <= 0) && !isLast) Tween.Move(friend, new Vector3(-20, 0, -5), new TweenTime(0.8f));
        mainOneshot.AnimOut();
        OutBaseAnim(side);
        yield return Wait.Seconds(0.5f);
    }

    /// <param name="side">The attacker's.</param>
    /// <param name="member">Whoever of the party strikes or is struck.</param>
    private IEnumerator ShowNextAttack(TYPE side, VeskCharacterController member, int damage)
    {
        var (charCtrl, prevCharCtrl) = side == TYPE.PLAYER ? (member, enemyModel!) : (enemyModel!, member);
        BringOn(member);
        mainBase.AnimInAttackTurn(side);
        var portrait = GetTexPath(charCtrl.characterID);
        Log.Info("Character Face " + portrait);
        if (charCtrl.characterID < CharacterTables.LastFriend) mainBase.AnimInCharacter(side, GetResourceSprite(portrait));

        var greets = charCtrl == friendModel[0] && !firstTimeFlag;
        firstTimeFlag |= greets;
        SetDefaultMotion(charCtrl);
        yield return Play(greets ? Timeline.FirstAttack : Timeline.Attack, charCtrl);

        prevCharCtrl.SetIK(headWeight: 0, bodyWeight: 0);
        prevCharCtrl.SetWeaponFade(false);
        Tween.Punch(prevCharCtrl.GameObject, new Vector3(-5, -2, 0), seconds: 0.2f);
        mainOneshot.SetParam(damage, new Vector2(side == TYPE.PLAYER ? 300 : -300, -50));
        mainOneshot.AnimIn();
        TakeDamage(side, damage);
        if (side == TYPE.PLAYER) Log.Info($"chre{enemyID} {prevCharCtrl.GameObject.Name}");
        (side == TYPE.PLAYER ? enemyHitEffect : playerHitEffect)?.SetActive(true);
        yield return Play(Timeline.Hit, prevCharCtrl);

        ShowWeapon(prevCharCtrl);
        yield return null;
    }

    private void BringOn(VeskCharacterController member)
    {
        if (member == currentActor) return;
        currentActor?.GameObject.SetActive(false);
        (currentActor = member).GameObject.SetActive(true);
    }

    private void TakeDamage(TYPE attacker, int damage)
    {
        if (attacker == TYPE.PLAYER) mainBase.SetHp(TYPE.ENEMY, hpEnemy = Math.Max(0, hpEnemy - damage), enemyMaxHp);
        else mainBase.SetHp(TYPE.PLAYER, hpAlly = Math.Max(0, hpAlly - damage), btlResult.ally.Sum(member => member.total_hp));
    }

    /// <summary>The enemy's portrait stays once it has come.</summary>
    private void OutBaseAnim(TYPE side)
    {
        mainBase.AnimOutAttackTurn(side);
        if (side == TYPE.PLAYER) mainBase.AnimOutCharacter(side);
        HideHitEffects();
    }

    private void HideHitEffects()
    {
        playerHitEffect?.SetActive(false);
        enemyHitEffect?.SetActive(false);
    }

    /// <summary>The opening line counts too, so the number is always that of the blow to come.</summary>
    private void CountCombo(BattleLog line)
    {
        isInCombo |= line.Action == EBattleLogAction.ComboStart;
        if (line.Action == EBattleLogAction.ComboEnd)
        {
            (isInCombo, comboCount) = (false, 0);
            mainBase.AnimOutCombo(TYPE.PLAYER);
        }

        if (isInCombo) mainBase.AnimInCombo(TYPE.PLAYER, ++comboCount);
    }

    private IEnumerator DefeatEnemy(VeskCharacterController loser)
    {
        ShowEffect(deathEffect, loser.GameObject.Position + new Vector3(0, 2, 0));
        loser.SetFade(false, 1);
        return Play(Timeline.Lose, loser);
    }

    private IEnumerator Play(Timeline timeline, VeskCharacterController character)
    {
        currentBattleData?.GameObject.DestroyNow();
        currentBattleData = GetResource<GameObject>(PathOf(timeline, character.characterID))!.Copy().GetComponent<BattleData>()!;
        return currentBattleData.Play(character, battleCamera, cameraReverse: character == enemyModel);
    }

    private void ShowEffect(GameObject template, Vector3 position)
    {
        var effect = template.Copy(effectRoot);
        effect.Position = position;
        effect.SetActive(true);
    }
}
