/*
 * Plays a new account from the tutorial to a costume that it has dyed itself. The presents come
 * first, because the patterns and dyes used later are taken from that box. The costume is then
 * dyed, put on a figure, and looked for both in the cached data and among the figures standing in
 * home. It shares the running game and the walking helper with the rest of the class.
 */
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

public partial class RoadTests
{
    [Test]
    public void A_new_player_gets_from_the_welcomes_kit_to_wearing_a_dyed_yukata()
    {
        BeginTutorial();
        WalkUntil(() => VeskGame.RunningScene == Home);
        Visit(eSCENE.S104_1_PresentboxHome);
        Press("BT_CLOSE", "BT_AllGet", "BtQs_C");       // first its help

        Visit(eSCENE.S900_1_DyeingHome);
        Press("BT_DyeingHome_Costume", "BT_Pattern_PatternTop", "BT_ITEM_002", "BtOk", "BtQs_R", "BtQs_C", "BtReturn");
        Press("BT_Pattern_Return", "BT_DyeingHome_DyeingTop");
        game.Pull("BT_ITEM_M_001", id: 0, to: new(-420, 60));
        Press("BtOk");
        game.Pull("BT_SENSYOKU_ICON", id: 2, to: new(-100, 150));
        Press("BtOk", "BtQs_R", "BtSP_L", "BT_Clothes");
        game.Pull("BT_ITEM_M_001", id: 1, to: new(0, 120));
        Press("BT_Costume_OK");
        game.Pause(1);

        Visit(eSCENE.S100_Home);
        // Single throws unless exactly one costume is dyed, so this also proves that the dyeing
        // made one and no more.
        var yukata = ApiCaller.Instance.cache.costumes!.Single(holding => holding.Dye);
        var figures = game.Host.World.FindComponents<VeskCharacterController>();
        Assert.That(figures.Select(figure => figure.costumeID), Does.Contain("chr3d_body_10005_l"));
        Assert.That(yukata.db.IsSetup(0));

        void Visit(eSCENE scene)
        {
            // Next takes the enum member and the wait takes its name, so each member must be
            // spelled like its scene.
            game.Scene<VeskSceneBase>().Next(scene);
            game.WaitForScene($"{scene}");
        }

        void Press(params string[] buttons) => Array.ForEach(buttons, button => game.Press(button));
    }
}
