/*
 * Deals ten characters at random into two teams of four and a pair of supporters, plays the
 * opening animation with their pictures, then goes on to the battle scene. LoadEntry hides the
 * animation, shuffles the places and leaves them in the static tables of BattleFlow, so that the
 * fight shows the same people. InitFinish starts the animation, and EventUpdate waits for its end.
 */
using ZevLib.SpriteStudioEngine;
using static VeskSceneDefine;

/// <summary>An opening for a battle, with teams that are dealt at random. No road leads here: the map starts its battles itself.</summary>
public sealed class BattleBegin : VeskSceneBase
{
    public Image[] playerImageTable = [];
    public Image[] supportImageTable = [];
    public Image[] enemyImageTable = [];
    public Image[] playerCharaImageTable = [];
    public Image[] enemyCharaImageTable = [];

    /// <summary>0 to 3 are the party's, 4 to 7 the enemy's, 8 and 9 the supporters'.</summary>
    public Sprite[] charaMaterialTable = [];

    /// <inheritdoc cref="charaMaterialTable"/>
    public Sprite[] cutinMaterialTable = [];

    public SpriteStudioEnginePlayerManager player = null!;

    private bool changeScene;
    private bool leadsToSample;

    public static int[] GetRandom(int first, int length) => BattleFlow.GetRandom(first, length);

    protected override IEnumerator PrepareAlone(string name)
    {
        leadsToSample = true;
        yield break;
    }

    protected override void LoadEntry()
    {
        player.GameObject.SetActive(false);
        // This may give party 2, 0, 3, 1, supporters 9, 8 and enemies 5, 7, 4, 6: each range
        // matches its block in the tables of pictures.
        var (party, supporters, enemies) = (GetRandom(0, 4), GetRandom(8, 2), GetRandom(4, 4));
        BattleFlow.Deal(playerImageTable, cutinMaterialTable, party);
        BattleFlow.Deal(supportImageTable, cutinMaterialTable, supporters);
        BattleFlow.Deal(enemyImageTable, cutinMaterialTable, enemies);
        BattleFlow.Deal(playerCharaImageTable, charaMaterialTable, [party[0], party[1], party[3]]);
        BattleFlow.Deal(enemyCharaImageTable, charaMaterialTable, enemies);
        (BattleFlow.playerTable, BattleFlow.supportTable, BattleFlow.enemyTable) = (party, supporters, enemies);

        LoadBG(26);
        ViewMistActive = false;
        SideMenuManager.Instance.Active = false;
    }

    protected override void InitFinish()
    {
        player.GameObject.SetActive(true);
        player.PlayAnimation("in", loop: false);
        changeScene = true;
    }

    protected override void EventUpdate()
    {
        // The flag is false until InitFinish has started the animation, and clearing it keeps
        // later updates from calling Next again.
        if (!changeScene || !player.PlayEnd) return;
        changeScene = false;
        Next(eSCENE.Battle, battle => ((Battle)battle).isTestMode = leadsToSample);
    }
}
