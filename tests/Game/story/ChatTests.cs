/*
 * Runs the messenger screen from an empty porch scene, in real time for pauses, sounds and
 * scrolling, and without pauses for the scripts. Open pushes the screen with a chat's id, and Play
 * then brings the messages by hand and gives the same answer to each question. The helpers look
 * the chat up anew at each use, because each opening builds its own screen.
 */
using Messenger;
using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine.Utility;
using static VeskSceneDefine;

namespace Game.Tests;

public class ChatTests
{
    private const string Screen = nameof(S701_1_Messenger_);

    private TestGame game = null!;

    private Manager Chat => game.Host.World.FindComponent<Manager>()!;

    private List<Message> Shown => Chat.content.GetComponentsBelow<Message>();

    private string Talk => string.Join(' ', Shown.Select(message => message.text.Value));

    private bool Sounds(string effect) =>
        game.Host.World.FindComponents<AudioSource>().Exists(source => source.IsPlaying && source.Clip?.Name == effect);

    [SetUp]
    public void Start() => game = TestGame.Start(nameof(AllScreensTests.Porch), typeof(AllScreensTests.Porch));

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void Messages_come_every_two_seconds_wait_for_the_answer_and_keep_the_place_of_who_scrolled_back()
    {
        Open("chat_005");
        game.WaitUntil(() => Shown.Count == 1);
        game.WaitUntil(() => Sounds("se_0015"), "the sound of a message");
        Assert.That((game.Read("Text/Title"), game.Read("Dropdown/Answers")), Is.EqualTo(("明日の朝", Manager.Typing)));
        Assert.That(Chat.choiceDropdown.Face!.Tint, Is.Not.EqualTo(default(Tint)), "it looks locked");
        // Sending is pressed while the dropdown is locked; it must add nothing, so that the next
        // row is again a message from the script.
        game.Press("BT_Send");
        game.WaitUntil(() => Shown.Count == 2);
        // The wait returns the frames it took: two seconds are 60 frames, give or take one.
        Assert.That(game.WaitUntil(() => Shown.Count == 3), Is.InRange(59, 61));
        // Time enough for five more messages, but the chat has to stand still until an answer is
        // given.
        game.Pause(10);
        Assert.That(Chat.choiceDropdown.Options, Is.EqualTo(["走る", "何時？", "もう寝てた"]));

        game.Press("Dropdown/Answers");
        game.Press("何時？");
        game.Press("BT_Send");
        game.WaitUntil(() => Sounds("se_0016"), "the sound of an answer");
        // Scrolls away from the newest message. The place is noted once the wheel has come to
        // rest, and the messages of the next five seconds must not move it.
        game.Wheel(Vector2.Zero, -2);
        game.Pause(1.6f);
        var place = Shown[0].GameObject.Position;
        game.Pause(5);
        Assert.That(Talk, Does.EndWith("聞くんだった 何時？ 日が出る前！ 日より先に出たら、うちの勝ち 集合、四つ辻ね"));
        Assert.That(Vector3.Distance(Shown[0].GameObject.Position, place), Is.LessThan(0.001f));
        Assert.That(ShownParts.FindAll("Chat/Read"), Has.Count.EqualTo(1));
    }

    [Test]
    public void A_chat_after_midnight_still_knows_the_nickname()
    {
        var nickname = MessageData.ReplaceUserName("○○○○○○");
        ApiCaller.Instance.cache.ForceDeleteCache();
        // Proves that the name came from the cache and is lost with it, so the same check after
        // Open shows that the screen fetched it again.
        Assert.That(MessageData.ReplaceUserName("○○○○○○"), Is.Not.EqualTo(nickname));
        Open("chat_005");
        Assert.That(MessageData.ReplaceUserName("○○○○○○"), Is.EqualTo(nickname));
    }

    [Test]
    public void Every_answer_of_every_chat_leads_to_its_end_and_every_message_fits_its_row()
    {
        // As long as the six-sign placeholder in the scripts, so that rows with the name are
        // measured at that width.
        ApiCaller.Instance.cache.player_pack!.db_player.nickname = "あいうえおか";
        foreach (var path in TestGame.Sources.Files("content/world/chats"))
        {
            var script = ScenarioData.FromJson(TestGame.Sources.Text(path))!;
            // Entries without a speaker make no row, so the last one with a speaker has to be the
            // last row shown, whichever branch was taken.
            var last = script.MessageList.FindLast(data => data.Speaker.Type != SpeakerType.None)!;
            for (var answer = 0; answer < 3; answer++)
            {
                Open(Path.GetFileNameWithoutExtension(path));
                Assert.That(Play(answer), $"{path} stops after answer {answer + 1}");
                Assert.That(Shown[^1].text.Value, Is.EqualTo(last.Lines ?? ""), path);
                Assert.That(Shown.Where(row => !row.text.FitsItsBox || row.textBG.GameObject.Size.Y > 150), Is.Empty, path);
                Chat.backButton.OnClick();
                game.WaitForScene(nameof(AllScreensTests.Porch));
            }
        }

        Assert.That(game.Errors, Is.Empty);
    }

    // Each entry is a speaker and, after a colon, the lines.
    [TestCase("5:a -11:x -12:y -21 5:b -22 5:c -20 5:d", 0, "a x b d", true)]
    [TestCase("5:a -11:x -12:y -21 5:b -20 5:d", 1, "a y d", true)]
    [TestCase("-11:x -12:y -21 5:b -22 5:c", 0, "x b", true)]
    [TestCase("-10 5:a -11:x -12:y", 1, "a y", false)]
    [TestCase("-1:○○○○○○ ?:a -30:b", 0, "<b>ひな", true)]
    public void An_odd_script_goes_as_far_as_it_can(string entries, int answer, string talk, bool ends)
    {
        // In the first case answer 0 shows a, x, b, d: the entry after -21 belongs to the first
        // answer, the one after -22 to the second, and from -20 on both go on together. An answer
        // without its part goes straight on, and a missing -20 lets the chat end with the branch.
        // Unknown speakers are passed over.
        ApiCaller.Instance.cache.player_pack!.db_player.nickname = "<b>ひな";
        var script = new Messenger.Packdata.ScenarioData();
        // An entry such as -21 has no colon and gets null for its lines.
        foreach (var entry in entries.Split(' ').Select(entry => entry.Split(':')))
            script.message_list.Add(new() { speaker_id = entry[0], lines = entry.ElementAtOrDefault(1) });
        // The callback hands the script over while the screen is being set up. The large dueTime
        // leaves it to Play to bring the messages.
        game.Scene<VeskSceneBase>().Push(eSCENE.S701_1_Messenger_, root =>
        {
            var chat = ((S701_1_Messenger_)root).chat.GetComponent<Manager>()!;
            (chat.unitTest, chat.unitTestJsonAsset, chat.dueTime) = (true, new TextAsset(Json.Write(script)), 60);
        });
        game.WaitForScene(Screen);
        Assert.That(game.Read("Dropdown/Answers"), Is.EqualTo(entries.StartsWith("-10") ? "" : Manager.Typing));
        Assert.That((Play(answer), Talk), Is.EqualTo((ends, talk)));
        // The nickname begins with a tag, which has to appear as plain letters.
        Assert.That(Shown.Where(message => message.text.RichText), Is.Empty);
    }

    [Test]
    public void A_chat_that_cannot_be_loaded_says_so_and_returns()
    {
        // The screen itself still opens; the error comes when its script is asked for.
        Open("chat_999");
        game.Expect("Text/Title", "通信エラー");
        game.Press("BtQs_C");
        game.WaitForScene(nameof(AllScreensTests.Porch));
    }

    private void Open(string id)
    {
        game.Scene<VeskSceneBase>().Push(eSCENE.S701_1_Messenger_, VeskSceneBase.Alone(id));
        game.WaitForScene(Screen);
    }

    /// <summary>Steps through the chat without its pauses, with the same answer to each question.</summary>
    /// <returns>Whether it went on after each answer.</returns>
    private bool Play(int answer)
    {
        var (chat, hasEnded) = (Chat, false);
        // Subscribed before the first message, so that an end in the very first step is noticed.
        Manager.OnCompleted += () => hasEnded = true;
        while (!hasEnded)
        {
            chat.NextMessage();
            // An inactive send button means that no question is open, so the next message can
            // follow.
            if (!chat.sendButton.Active) continue;
            chat.choiceDropdown.Value = answer;
            chat.sendButton.OnClick();
            // A chat that stops right after an answer would keep the loop waiting for its end, as
            // in the case that closes with -12:y.
            if (!chat.IsRunning) return false;
        }

        return true;
    }
}
