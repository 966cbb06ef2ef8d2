/*
 * Plays out what follows a battle, from the win that sends the walk onward to the loss with its
 * question. The tests of a loss get there through Lose, which takes a quest to its battle, or
 * through GoShoppingAfterLoss, which opens the battle alone and goes on into the shop. Accepting
 * the loss retires the quest or takes another road; continuing costs jewels and leads to a
 * rematch, or to the shop when they are short. What the server hears is checked through Wire, and
 * the course of the quest through Status and Record.
 */
using Desktop;
using VeskNetwork.Manager;
using static VeskSceneDefine;

namespace Game.Tests;

public class BattleEndingTests : BattleTest
{
    private const string Lost = "バトルに敗北しました…";
    /// <summary>
    /// Both names belong to a place in the window, not to an answer: when jewels are short, BtSP_L
    /// leads to the shop and BtSP_R back to the question about the loss.
    /// </summary>
    private const string Accept = "BtSP_L";
    private const string Continue = "BtSP_R";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("solumea-test-");

    [OneTimeTearDown]
    public void DeleteFolder() => folder.Delete(recursive: true);

    [Test]
    public void The_map_leads_into_its_battle_and_walks_on_after_a_win()
    {
        ComeToBattle(Lane);
        // Taken before the walk starts, since Record is looked up by the place in Status, which
        // moves on after the win.
        var (place, hpLeft) = (Status._m_statusID, Record.final_ally_hp);
        (Status._m_actionCount, Status._m_battle) = (1, null);      // the story before it has been read
        Enter(eSCENE.S201_1_StageSelect_);
        Assert.That(All<VeskCharacterController>().Single().characterID, Is.EqualTo(4));

        Game.Press("Skip");
        Game.Press("Next");
        Game.WaitForScene(Map);
        Assert.That(Number("HP"), Is.EqualTo(hpLeft));
        Status._m_auto = true;
        Game.WaitUntil(() => Status._m_statusID > place);
    }

    [Test]
    public void An_accepted_loss_ends_the_quest_and_nobody_leaves_before_the_server_has_agreed()
    {
        Lose();
        Assert.That(Game.Read("Text/TxtPartsC"), Does.StartWith($"敵の残りHP={Record.final_enemy_hp}\n ジュエル１００でコンティニューしますか？"));
        // While the reply is held back, Next must stay out of sight. The same request is then
        // refused, which has to bring the question back without resetting the action count.
        Wire.Disturb("/quest/retire", Wire.Silence);
        Game.Press(Accept);
        Game.Pause(1);
        Assert.That(Game.PixelOf("Next"), Is.Null);

        Wire.Intercept = null;
        Refuse(Wire.SentTo("/quest/retire")[^1]);
        Game.Press("BtQs_C");
        Game.Expect("Text/Title", Lost);
        Assert.That(Status._m_actionCount, Is.Positive);

        Game.Press(Accept);
        Game.Press("Next");
        Game.WaitForScene(Home);
        Assert.That(Status._m_actionCount, Is.Zero);
    }

    [Test]
    public void An_accepted_loss_opens_the_other_road_where_there_is_one()
    {
        Restart(Home, DataWithRoadForLosers());
        Lose();
        // Empties the list so that the counts below hold only what the accepted loss sends: one
        // resume and no retire.
        Wire.Sent.Clear();
        Game.Press(Accept);
        Game.Press("Next");
        Game.WaitForScene(Map);
        Assert.That((Wire.SentTo("/quest/resume").Count, Wire.SentTo("/quest/retire").Count), Is.EqualTo((1, 0)));
        Status._m_auto = true;
        Game.WaitUntil(() => Place == 18);
    }

    [Test]
    public void A_continue_heals_the_party_and_fights_what_is_left_of_the_enemy_without_the_story_before()
    {
        Lose();
        var (hpLeft, fullHp) = (Record.final_enemy_hp, Quest.ally_max_hp);
        // With zero stored here, the full number on the map can only come from the continue.
        Status._m_hp = 0;
        Game.Press(Continue);
        Game.WaitUntil(() => Game.Read("ImageText/HP") == $"{fullHp}");
        Game.WaitForScene(nameof(Battle));
        Assert.That((Number("PLAYER_NOW"), Number("ENEMY_NOW"), Number("ENEMY_MAX")), Is.EqualTo((fullHp, hpLeft, hpLeft)));
    }

    [Test]
    public void Without_jewels_the_shop_is_offered_and_on_the_way_back_the_question_comes_again()
    {
        GoShoppingAfterLoss();
        Game.Press("BtQsTxt_L");        // a first visit asks for the month of birth, and ends without one
        Game.WaitForScene(nameof(Battle));
        Assert.That(Question, Is.EqualTo(Lost));

        Game.Press(Continue);
        Game.Expect("Text/Title", "ジュエル不足");
        Game.Press("BtSP_R");
        Game.Expect("Text/Title", Lost);
        Game.Press(Accept);
        Game.Press("Next");
        Game.WaitForScene(Home);
    }

    [Test]
    public void Jewels_that_were_bought_after_a_loss_pay_for_the_rematch_also_past_midnight()
    {
        GoShoppingAfterLoss();
        foreach (var button in (string[])["Dropdown/Year", "2025", "BtQsTxt_R", "BT_Item", "BtSP_R"]) Game.Press(button);
        Confirm("購入完了");
        // Drops the loaded quest between the purchase and the return, as midnight would, so the
        // battle has to come back without it.
        ApiCaller.Instance.cache.ForceDeleteCache();
        Game.Press("BT_BillingShop_Return");
        Game.WaitForScene(nameof(Battle));
        Game.Press(Continue);
        Game.WaitForScene(Map);
        Game.WaitForScene(nameof(Battle));
        Assert.That((Question, Ask(Calls.API_ShopJewel).player_pack.wallet.hasCoins), Is.EqualTo(((string?)null, 20)));
    }

    private void GoShoppingAfterLoss()
    {
        Enter(aloneAs: $"defeat_{WholeTown}");
        Game.Press("Skip");
        Game.Press(Continue);
        Game.Expect("Text/Title", "ジュエル不足");
        Game.Press("BtSP_L");
        Game.WaitForScene(nameof(S110_1_BillingShop));
    }

    private void Lose()
    {
        ComeToBattle(WholeTown);
        Enter();
        Game.Press("Skip");
        Game.Expect("Text/Title", Lost);
    }

    /// <summary>In the real maps, such a road lies behind a quest that has been cleared once.</summary>
    private string DataWithRoadForLosers()
    {
        // GetFiles does not look into subfolders, so world/stories is listed beside world.
        string[] parts = ["server", "world", "world/stories", "characters"];
        foreach (var part in parts)
        {
            var copy = folder.CreateSubdirectory($"content/{part}").FullName;
            foreach (var file in Directory.GetFiles(Path.Combine(Folders.GameData, "..", part)))
                File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }

        // Place 3 gets the branching type; the ninth column then says "won" for the row at 88, 16
        // and "lost" for the added place 18. Replace changes nothing, and does not complain, if
        // the table's text differs, and the added row needs the table to end in a line break.
        var maps = Path.Combine(folder.FullName, "content/server/maps.tsv");
        File.WriteAllText(maps, File.ReadAllText(maps)
            .Replace("whole_town\t3\t2\ttalk_battle\t", "whole_town\t3\t2\ttalk_battle_branch\t")
            .Replace("88\t16\tclose\t\t", "88\t16\tclose\t\twon") + "whole_town\t18\t3\tend\t80\t-40\t\t\tlost\t\t1\t\n");
        return Path.GetDirectoryName(maps)!;
    }
}
