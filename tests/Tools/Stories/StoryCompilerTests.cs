using ContentBuilder.Stories;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Tests;

public class StoryCompilerTests
{
    private const string Choice = "step|  + NodeSelection|    - jumpTargets";
    private const string Branch = "|step A|  + NodeChunk|  end";

    private static readonly Sources Sources = new(Sources.FindRoot());

    [OneTimeSetUp]
    public void RegisterNodes() => Registry.Add(typeof(VeskGame).Assembly);

    [Test]
    public void A_line_gets_its_ruby_and_a_voice_unless_it_has_no_letter()
    {
        var lines = Load("start|say いと 110 nod \"この竜ヶ浜《りゅうがはま》へ。\"|say いと 110 nod \"…………。\"|end").GetComponentsBelow<NodeSpeak>();

        Assert.That((lines[0].content, lines[0].showTagText), Is.EqualTo(("この竜ヶ浜へ。", true)));
        Assert.That(lines[0].contentwithtag, Is.EqualTo("この<ruby value=\"りゅうがはま\">竜ヶ浜</ruby>へ。"));
        Assert.That(lines[0].voiceNode, Is.SameAs(lines[0].GameObject.Components[1]));
        Assert.That((lines[1].GameObject.Components.Length, lines[1].lipsyncTargetID, lines[1].showTagText), Is.EqualTo((1, 0, false)));
    }

    [TestCase("say いと 110 nod \"あ\"|start|end", 2, "before the start")]
    [TestCase("step|  + NodeStart|end", 2, "NodeKey must follow")]
    [TestCase("start|say だれ 110 nod \"あ\"|end", 3, "nobody in the cast")]
    [TestCase("start|say いと 110 nod \"あの《あの》\"|end", 3, "behind its kanji")]
    [TestCase("start|say いと 110 nod \"０１２３４５６７８９０１２３４５６７８９０１２３４５６７８９０１２３４５６７８９０１２３４５\"|end", 3, "at most 45")]
    [TestCase("start|wait 1|  end", 4, "nothing can stand below")]
    [TestCase("start|dance|end", 3, "no line of a story")]
    [TestCase("start|wait 1", 1, "must end in")]
    [TestCase("start|end|wait 1", 4, "never reached")]
    [TestCase("start|jump @A|step A|  + NodeChunk|  wait 1", 4, "must end in")]
    [TestCase("start|jump @A|step A|  + NodeChunk|  jump @A", 6, "its own path")]
    [TestCase("start|jump @B" + Branch, 3, "no NodeChunk @B")]
    [TestCase("start|step|  + NodeJump", 4, "not complete")]
    [TestCase("start|step|  + NodeSelection", 4, "1 to 4 answers")]
    [TestCase("start|" + Choice + " jumpTitle=あ", 5, "leads nowhere")]
    [TestCase("start|" + Choice + " jumpTitle=主人公です jumpNode=@A" + Branch, 5, "only ○○○○")]
    [TestCase("start|step|  + NodeKey|  + NodeWait|end", 5, "step to itself")]
    [TestCase("start|step 7|end", 3, "bare number")]
    [TestCase("enter いと left|start|enter なお left|end", 4, "いと stands left already")]
    [TestCase("start|leave いと|end", 3, "not on stage")]
    [TestCase("start|" + Choice + " jumpTitle=あ jumpNode=@A|    - jumpTargets jumpTitle=い jumpNode=@B"
        + "|step B|  + NodeChunk|  enter いと left|  jump @A" + Branch, 10, "join with different stages")]
    [TestCase("place bg2d_777|start|end", 2, "has no number 777")]
    [TestCase("start|say いと 110 fly \"あ\"|end", 3, "has no movement fly")]
    [TestCase("start|say いと 110 nod \"あ\" なお=130|end", 3, "なお does not listen")]
    [TestCase("start|closer いと|wait 1|end", 3, "not on stage")]
    [TestCase("start|blur off|wait 1|end", 3, "sharp already")]
    [TestCase("start|music none|end", 3, "no music is called")]
    [TestCase("start|still nothing|end", 3, "no Sprite $nothing")]
    [TestCase("start|sound bell|end", 1, "in fours")]
    [TestCase("start|end", 1, "end in 章", "番外")]
    public void A_mistake_is_refused_with_file_and_line(string lines, int line, string what, string chapter = "序章") =>
        Assert.That(Assert.Throws<InvalidDataException>(() => Load(lines, chapter))!.Message,
            Does.StartWith($"own.story:{line}:").And.Contain(what));

    [TestCase("enter いと left", "point", "motion_pos_00330")]
    [TestCase("enter なお left|enter いと right", "point", "motion_pos_00330")]
    [TestCase("enter なお left|enter たまき centre|enter いと right", "point", "motion_pos_01120")]
    [TestCase("enter なお left|enter たまき centre|enter いと right", "wave", "motion_pos_00510")]
    [TestCase("enter なお left|enter たまき right|enter いと centre", "point", "motion_pos_00390")]
    [TestCase("enter いと left|enter なお right", "point", "motion_pos_01120")]
    [TestCase("enter いと left|enter なお right", "point", "motion_pos_00330", "ほら、ここ")]
    [TestCase("enter いと left|enter なお right", "offer", "motion_pos_01030")]
    [TestCase("enter なお left|enter いと right", "offer", "motion_pos_00310")]
    public void Hands_go_out_to_the_listener_or_a_thing_and_never_through_a_neighbour(
        string entrances, string movement, string motion, string text = "あ")
    {
        var story = Load($"{entrances}|start|say いと 110 {movement} \"{text}\"|end");
        Assert.That(story.GetComponentsBelow<NodePuppetMotion>()[^1].motionName, Is.EqualTo(motion));
    }

    [TestCase("think", "あ", "motion_pos_00300")]
    [TestCase("point", "あ", "motion_pos_00390")]
    [TestCase("point", "ほら、ここ", "motion_pos_00330")]    // something is there to be pointed at
    [TestCase("point", "…………。", "motion_pos_00330")]    // the next line says at what
    [TestCase("nod", "お願いします", "motion_pos_00130")]
    public void Nobody_repeats_a_gesture_and_greetings_come_with_a_bow(string movement, string text, string motion)
    {
        var story = Load($"enter いと left|start|say いと 110 {movement} \"あ\"|say いと 110 {movement} \"{text}\"|end");
        Assert.That(story.GetComponentsBelow<NodePuppetMotion>()[^1].motionName, Is.EqualTo(motion));
    }

    [TestCase("draw", true)]
    [TestCase("cheer", false)]
    public void Only_whoever_draws_has_the_tool_of_a_contest_in_hand(string movement, bool isArmed)
    {
        var story = Load($"enter いと left|start|say いと 110 {movement} \"あ\"|end");
        Assert.That(story.GetComponentsBelow<NodePuppetMotion>()[^2].isWeaponVisible, Is.EqualTo(isArmed));
    }

    [Test]
    public void The_body_between_two_others_is_still_while_they_talk()
    {
        const string talk = "say なお 110 nod \"たまき\"|say たまき 110 nod \"なお\"|";
        var story = Load($"enter なお left|enter いと centre|enter たまき right|start|{talk}{talk}say いと 110 nod \"なお\"|end");
        var turns = story.GetComponentsBelow<NodePuppetMove>().Where(node => node.targetpuppetID == 2).Select(node => node.rotate.Y);
        Assert.That(turns, Is.EqualTo(new[] { 26 }));
    }

    [Test]
    public void Music_is_there_before_a_voice_begins_and_comes_from_another_place_each_time()
    {
        const string cue = "say いと 110 nod \"あ\"|music story_touching|flash|";
        var nodes = Load($"start|{cue}{cue}say いと 110 nod \"あ\"|end").GetComponentsBelow<NodeBase>();
        var music = nodes.OfType<NodeBackGroundMusic>().ToList();
        Assert.That(music.Select(node => node.startSec), Is.Unique);
        Assert.That(
            music.ConvertAll(nodes.IndexOf).Select(place => (nodes[place - 1].GetType(), nodes[place + 1].GetType())),
            Is.All.EqualTo((typeof(NodeKey), typeof(NodeSpeak))));
    }

    [TestCase("", "0")]
    [TestCase("enter たまき right|", "0.4 -0.4")]
    [TestCase("enter なお left|enter たまき right|", "0 0.5 -0.5")]
    [TestCase("enter なお left|enter たまき right|wait 1|leave なお|", "0.4 -0.4")]
    public void People_share_the_picture_and_make_way(string changes, string places)
    {
        var story = Load($"enter いと centre|start|{changes}say いと 110 nod \"あ\"|end");
        var last = story.GetComponentsBelow<NodePuppetCreater>().ToDictionary(node => node.puppetID, node => node.position.X);
        foreach (var way in story.GetComponentsBelow<NodePuppetMove>()) last[way.targetpuppetID] = way.toPos.X;
        foreach (var gone in story.GetComponentsBelow<NodePuppetDeleter>()) last.Remove(gone.targetpuppetID);
        Assert.That(string.Join(' ', last.Values.Select(x => $"{x:0.#}")), Is.EqualTo(places));
    }

    [Test]
    public void Listeners_look_at_whoever_speaks_and_a_speaker_at_the_reader_who_is_meant()
    {
        const string lines = "say いと 110 nod \"あ\" なお=130|say なお 150 nod \"ニックネームさん\"";
        var motions = Load($"enter いと left|enter なお right|start|{lines}|end").GetComponentsBelow<NodePuppetMotion>();
        var told = motions.Select(node => (node.targetpuppetIDs[0], node.faceanimid, node.motionNameHead, node.isHeadTargetCamera));
        Assert.That(told, Is.EqualTo(new[]
        {
            (2, 130, "motion_head_00005", false), (1, 110, "blendOff", false), (1, 0, "None", false),
            (1, 150, "motion_head_00004", false), (2, 150, "blendOff", true), (2, 0, "None", true),
        }));
    }

    [Test]
    public void Only_a_murmur_whose_line_has_changed_is_made_again()
    {
        var old = Murmurs("start|say いと 110 nod \"あ\"|say いと 110 nod \"い\"|end", reusing: []);
        var next = Murmurs("start|wait 1|say いと 140 wave \"あ\"|say なお 110 nod \"い\"|end", old);

        Assert.That(next.Select(old.Contains), Is.EqualTo(new[] { true, false }));

        static List<AssetFile> Murmurs(string lines, List<AssetFile> reusing)
        {
            var voices = new Voices(Sources);
            new StoryCompiler(Sources, voices).Compile(Source(lines, "序章"), "own.story");
            return [.. voices.Murmurs(reusing)];
        }
    }

    private static string Source(string lines, string chapter) => $"story own chapter={chapter}\n  {lines.Replace("|", "\n  ")}";

    private static GameObject Load(string lines, string chapter = "序章") =>
        StoryRecipe.Load(Sources, Source(lines, chapter), "own.story", Shelf.OfFiles([]));
}
