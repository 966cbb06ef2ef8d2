/*
 * Walks through the collection: the badge pages, the wheel on which a character is picked, and the
 * lists of stories and chats behind it. SetUp opens the entrance before each test, and the tests
 * go on from there by pressing, or open a list directly for a given character. They share the
 * game's cache and two status objects. Chosen holds the character picked for the collection, while
 * Status carries values from the last quest, and a replayed story must not mix the two up.
 */
using LocalData;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

public class CollectionTests : QuestWalk
{
    private const string Entrance = nameof(S116_1_CollectionHome);
    private const string Wheel = nameof(S116_4_CollectionCharaSelect);
    private const string Stories = nameof(S116_3_CollectionEvent);
    private const string Chats = nameof(S116_5_CollectionEventMessenger);

    private static ApiCache Cache => ApiCaller.Instance.cache;

    private static SceneStatusCollection Chosen => StatusManager.Instance.SceneData.Collection;

    [SetUp]
    public void OpenCollection() => Open(VeskSceneDefine.eSCENE.S116_1_CollectionHome);

    [Test]
    public void Badges_1_2_and_40_make_three_pages_that_turn_by_flick_wheel_and_key()
    {
        Game.Press("BT_Badge");
        Game.WaitUntil(() => Game.Scene<S116_2_CollectionBadge>() is { APIRequestComplete: true });
        var owned = Cache.badges!;
        // The list is trimmed after the request has finished and before the scene runs, so that
        // the pages are built from three badges. The ids are given with 40 first, so a badge's
        // place must follow its id and not its position in the list.
        owned.RemoveRange(3, owned.Count - 3);
        foreach (var (badge, id) in owned.Zip(new uint[] { 40, 1, 2 })) badge.master_badge.id = id;
        Game.WaitForScene(nameof(S116_2_CollectionBadge));

        Assert.That(Page(), Is.EqualTo("1: 1 2"));
        Game.Drag(new(200, 0), new(-200, 0));
        Assert.That(Page(), Is.EqualTo("16: "));
        // Wheel and key follow each other without a pause, yet together they move on by one page,
        // from 16 to 31, the last.
        Game.Wheel(Vector2.Zero, 1);
        Game.Hit(Key.Right);
        Assert.That(Page(), Is.EqualTo("31: 40"));
        Game.Hit(Key.Left);
        Assert.That(Page(), Is.EqualTo("16: "));

        // Gives the number in the first frame, then the numbers of the frames with a visible
        // badge. With 15 frames to a page the first numbers are 1, 16 and 31, and badge 40 falls
        // on the page from 31 to 45. The pause lets a turn finish before anything is read.
        string Page()
        {
            Game.Pause(0.5f);
            var frames = Enumerable.Range(1, 15).Select(place => ShownParts.FindAll($"PARAM/ALL_WAKU_BADGE_003_2_{place:00}").Single());
            var filled = frames.Where(frame => TagManager.SearchGameObject(frame, "Badge", "Image") is { IsActive: true });
            return $"{ShownParts.Read(frames.First())}: {string.Join(' ', filled.Select(ShownParts.Read))}";
        }
    }

    /// <summary>
    /// The click goes to a point on the wheel where a stranger stands, and a second later the wheel
    /// must still be the running scene. Title 11 is expected for chats alone, and the key Up then
    /// leads to school 4 for stories and 1 for chats.
    /// </summary>
    [TestCase("BT_Adventure", false, 4)]
    [TestCase("BT_Messenger", true, 1)]
    public void The_wheel_has_the_guides_school_only_for_chats_and_strangers_cannot_be_picked(string way, bool isChats, int lastSchool)
    {
        Game.Press(way);
        Game.WaitForScene(Wheel);
        Game.Click(70, -50);    // the fourth of the first school
        Game.Pause(1);
        Assert.That(VeskGame.RunningScene, Is.EqualTo(Wheel));
        Assert.That(Game.Read("txt_menu_title") == "11", Is.EqualTo(isChats));
        Game.Hit(Key.Up);
        Assert.That(Status._m_school_id, Is.EqualTo(lastSchool));
    }

    [Test]
    public void The_debug_switch_lets_a_stranger_be_picked()
    {
        // The switch is set before the wheel opens. The character then picked has no story in the
        // cached list, which is what makes it a stranger here.
        StatusManager.Instance.SceneData.Debug.EventCollectionAllOpen = true;
        Game.Press("BT_Adventure");
        Game.Press("BT_CHARA03");
        Game.WaitForScene(Stories);
        Assert.That(Cache.responseAdventureList!.adventures.Select(story => (int)story.character_id), Has.No.Member(Chosen._m_character_id));
    }

    [Test]
    public void A_replayed_story_counts_for_its_friend_and_leaves_neither_its_node_nor_its_music()
    {
        // Status points at character 9 while the story belongs to 5. The mark of having been read
        // must go to 5; filed by Status, it would land on 9.
        Status._m_character_id = 9;     // whose quest was played last
        Cache.responseAdventureList!.adventures.Find(story => story.character_id == 5)!.asset_id = "limited_3_fork";
        Game.Press("BT_Adventure");
        Game.Press("BT_CHARA00");
        Game.Press("BtItem");
        SkipStory();
        Game.WaitForScene(Stories);
        Assert.That((Status._m_nodeID, Status._m_collectionMode), Is.EqualTo(((string?)null, false)));
        Assert.That(new[] { 5, 9 }.Select(friend => AdventureAlready.Load(friend).IsCheck("limited_3_fork")), Is.EqualTo(new[] { true, false }));
        Assert.That(Game.Scene<VeskSceneBase>().SceneBGM, Is.EqualTo("003_home"));
    }

    [Test]
    public void After_the_chats_a_story_list_that_the_cache_has_dropped_is_asked_for_again()
    {
        Game.Press("BT_Messenger");
        Game.Press("BT_CHARA00");
        Game.Expect("Text/TITLE", "明日の朝");
        Game.Press("BtItem");
        Game.Press("BT_Back");
        Game.Click(-310, 290);      // once more, while the chat fades
        // A second step back would have gone past the chat list. The two seconds give a late one
        // time to show before the test goes on.
        Game.WaitForScene(Chats);
        Game.Pause(2);
        Game.Press("BT_RETURN");
        Game.Press("BT_BACK");
        // The list is dropped while the entrance is still opening. One request is counted there,
        // and the title read at the end shows that the stories are available again.
        Cache.responseAdventureList = null;
        Game.WaitForScene(Entrance);
        Assert.That(Wire.SentTo("/collection/adventure_list"), Has.Count.EqualTo(1));

        Game.Press("BT_Adventure");
        Game.Press("BT_CHARA00");
        Game.Expect("Text/TITLE", "序章　上履きは四足");
    }

    [Test]
    public void After_midnight_it_goes_home()
    {
        // The new day is met at the next press, which leads home instead of to the wheel.
        Game.Clock.Advance(TimeSpan.FromDays(1));
        Game.Press("BT_Adventure");
        Game.WaitForScene(Home);
    }

    [TestCase(VeskSceneDefine.eSCENE.S116_3_CollectionEvent, "会話イベントが１つもありません")]
    [TestCase(VeskSceneDefine.eSCENE.S116_5_CollectionEventMessenger, "メッセンジャーが１つもありません")]
    public void An_empty_list_says_so_and_returns(VeskSceneDefine.eSCENE list, string text)
    {
        // Character 8 has neither stories nor chats. Opening the list directly goes round the
        // wheel, and closing the dialog must lead to the entrance.
        Chosen._m_character_id = 8;
        Open(list);
        Assert.That(Game.WaitAndRead("Text/TxtPartsC"), Does.Contain(text));
        Game.Press("BtQs_C");
        Game.WaitForScene(Entrance);
    }
}
