/*
 * Plays a scripted fight as a chain of animations. Start fills the pictures that stay the same
 * from the static tables, which must be dealt before it runs or their defaults count, and then
 * starts Run. Run puts a random fighter into the attack pictures before each exchange and before
 * the finish, and has SetAnim show one animation at a time. IsFlowEnd turns true after the last
 * one and is not set back.
 */
using ZevLib.SpriteStudioEngine;

/// <summary>A short fight of pictures between the teams that <see cref="BattleBegin"/> has dealt: a start, exchanges, a finish.</summary>
public sealed class BattleFlow : Component
{
    private const int battleCount = 3;

    public SpriteStudioEnginePlayerManager battleBegin = null!;
    public SpriteStudioEnginePlayerManager battle01 = null!;
    public SpriteStudioEnginePlayerManager battle02 = null!;
    public SpriteStudioEnginePlayerManager battleFinish = null!;
    public SpriteStudioEnginePlayerManager battleEnd = null!;

    public Sprite[] materialTable = [];
    public Sprite[] cutinMaterialTable = [];
    public Sprite[] cutinDamageMaterialTable = [];

    public Image[] playerMember = [];
    public Image playerSubMember = null!;
    public Image enemyMember = null!;
    public Image[] playerBattleUI = [];
    public Image[] playerCutinBattleUI = [];
    public Image[] enemyBattleUI = [];
    public Image enemyDamageCutinBattleUI = null!;

    /// <summary>Places in the tables of pictures.</summary>
    public static int[] playerTable { get; set; } = [0, 1, 2, 3];

    /// <inheritdoc cref="playerTable"/>
    public static int[] enemyTable { get; set; } = [4, 5, 6, 7];

    /// <inheritdoc cref="playerTable"/>
    public static int[] supportTable { get; set; } = [8, 9];

    public bool IsFlowEnd { get; private set; }

    private SpriteStudioEnginePlayerManager[] uiAnimationList => [battleBegin, battle01, battle02, battleFinish, battleEnd];

    public static int[] GetRandom(int length) => GetRandom(0, length);

    /// <summary>So many numbers from the first on, shuffled.</summary>
    public static int[] GetRandom(int first, int length)
    {
        int[] numbers = [.. Enumerable.Range(first, length)];
        // From the end down, each place swaps with one drawn from 0 to itself, and is then
        // settled. With first 8 and length 2 there is a single step; a length of 0 or 1 skips the
        // loop.
        for (var last = length - 1; last > 0; last--)
        {
            var other = Chance.UpTo(0, last);
            (numbers[other], numbers[last]) = (numbers[last], numbers[other]);
        }

        return numbers;
    }

    public static void Deal(Image[] images, Sprite[] pictures, int[] places)
    {
        // Zip stops at the shorter side, so surplus images keep their picture; a place outside
        // pictures throws.
        foreach (var (image, place) in images.Zip(places)) image.Sprite = pictures[place];
    }

    protected override void Start()
    {
        Deal(playerMember, materialTable, playerTable);
        playerSubMember.Sprite = materialTable[supportTable[0]];
        foreach (var image in enemyBattleUI.Append(enemyMember)) image.Sprite = materialTable[enemyTable[0]];
        enemyDamageCutinBattleUI.Sprite = cutinDamageMaterialTable[enemyTable[0]];
        StartTask(Run());
    }

    private IEnumerator Run()
    {
        yield return SetAnim(battleBegin);
        // The bound is inclusive: index 0 to 3 gives four exchanges, battle01, battle02, battle01,
        // battle02.
        for (var index = 0; index <= battleCount; index++)
        {
            SetRundomBattlePlayer();
            yield return SetAnim(index % 2 == 0 ? battle01 : battle02);
        }

        SetRundomBattlePlayer();
        yield return SetAnim(battleFinish);
        yield return SetAnim(battleEnd);
        IsFlowEnd = true;
    }

    private IWaitable SetAnim(SpriteStudioEnginePlayerManager activeAnim)
    {
        // The chosen animation is switched on before it is played, and the other four go off.
        foreach (var animation in uiAnimationList) animation.GameObject.SetActive(animation == activeAnim);
        activeAnim.PlayAnimation("in", loop: false);
        return Wait.Until(() => activeAnim.PlayEnd);
    }

    private void SetRundomBattlePlayer()
    {
        // Five can be drawn, the party and the first supporter. The same place serves both tables
        // of pictures, and a fighter may come up twice running.
        int[] team = [.. playerTable, supportTable[0]];
        var chosen = team[Chance.UpTo(0, team.Length - 1)];
        foreach (var image in playerBattleUI) image.Sprite = materialTable[chosen];
        foreach (var image in playerCutinBattleUI) image.Sprite = cutinMaterialTable[chosen];
    }
}
